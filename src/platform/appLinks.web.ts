/** In a browser a path of the app's address is such a link: "/portfolio" stands for "zelvio://portfolio". */
export function listenToAppLinks(scheme: string, listener: (link: string) => void): void {
  const { pathname, search, hash } = window.location;
  if (/^\/(?:index\.html)?$/.test(pathname)) return;
  // Followed once, not at every reload; and it may hold a token.
  window.history.replaceState(null, '', '/');
  listener(`${scheme}:/${pathname}${search}${hash}`);
}

/** The app's own scheme leads nowhere in a browser. */
export const getReturnAddress = (_scheme: string, path: string): string => `${window.location.origin}/${path}`;
