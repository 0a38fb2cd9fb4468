/** Every web link in a text. A full stop at its end belongs to the sentence around it, as does a bracket that the link doesn't open. */
export const URL_REGEXP = /\b(?:https?:\/\/|www\.)(?:\([^\s<>"'()]*\)|[.,;:!?()[\]{}]*[^\s<>"'.,;:!?()[\]{}])+/gi;

const SCHEME = /^[a-z][a-z\d+.-]*:/i;

export function getUrlObject(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

export function getUrlPathLastPart(url: string): string | undefined {
  return getUrlObject(url)?.pathname.split('/').filter(Boolean).at(-1);
}

export function decodeUrlPart(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    // "100%.pdf"
    return text;
  }
}

export function addSchemeToUrlIfNeeded(url: string): string {
  // "localhost:80" and "shop.com:8080" have a port, not a scheme.
  return SCHEME.test(url) && !/^[^/?#]*:\d/.test(url) ? url : `https://${url}`;
}

export function isUrlToPdfFile(url: string): boolean {
  return /\.pdf$/i.test(getUrlObject(url)?.pathname ?? url.replace(/[?#].*$/, ''));
}

export function getQueryParamsFromUrl<Name extends string>(url: string, names: readonly Name[]): Partial<Record<Name, string>> {
  const query = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1]);
  return Object.fromEntries(names.filter((name) => query.has(name)).map((name) => [name, query.get(name)])) as Partial<
    Record<Name, string>
  >;
}

/** @public */
export function webGetQueryParamValue(name: string): string | undefined {
  if (__WEB_BUNDLE__) return new URLSearchParams(window.location.search).get(name) ?? undefined;
  if (__DEV__) console.warn('Called webGetQueryParamValue() in a non-web environment. This is a no-op.');
  return undefined;
}
