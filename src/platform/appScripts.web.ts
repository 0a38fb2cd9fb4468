import type * as phone from './appScripts';

export const canScriptsBeMissing: typeof phone.canScriptsBeMissing = true;

/** A server may answer with a page in place of the script: that loads, and holds no modules. */
export const isMissingScript: typeof phone.isMissingScript = (error) =>
  error instanceof Error && (error.name === 'AsyncRequireError' || /^Chunk .* did not finish/.test(error.message));

const RETRY_PAUSE = 300;

/** Called by every `import()`. */
type Loader = { __loadBundleAsync?: (paths: unknown) => Promise<void> };

export const retryLostScripts: typeof phone.retryLostScripts = () => {
  const page = globalThis as Loader;
  const load = page.__loadBundleAsync;
  if (!load) return;
  const loadOrRetry = (paths: unknown) =>
    load(paths).catch(async (error) => {
      if (!isMissingScript(error) || !navigator.onLine) throw error;
      await new Promise((resolve) => setTimeout(resolve, RETRY_PAUSE));
      return load(paths);
    });
  // It also tells what is there already.
  page.__loadBundleAsync = Object.assign(loadOrRetry, load);
};

export const listenToMissingScripts: typeof phone.listenToMissingScripts = (listener) =>
  window.addEventListener(
    'error',
    ({ target, error }) => {
      const isOwnScript = target instanceof HTMLScriptElement && target.src.startsWith(window.location.origin);
      if (isOwnScript || error instanceof SyntaxError) listener();
    },
    // What an element reports doesn't rise to the window.
    true,
  );

/** The script that a page begins with changes its name with every version. */
const findFirstScript = (page: string) => /<script src="([^"]*\/index-[^"]+)"/.exec(page)?.[1];

export const isNewVersionOut: typeof phone.isNewVersionOut = async () => {
  const own = findFirstScript(document.body.innerHTML);
  if (!own) return false;
  try {
    const answer = await fetch('/', { cache: 'no-store' });
    const newest = answer.ok ? findFirstScript(await answer.text()) : undefined;
    return newest !== undefined && newest !== own;
  } catch {
    return false;
  }
};
