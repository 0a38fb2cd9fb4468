import type * as phone from './appScripts';

export const canScriptsBeMissing: typeof phone.canScriptsBeMissing = true;

/** A server may answer with a page in place of the script: that loads, and holds no modules. */
export const isMissingScript: typeof phone.isMissingScript = (error) =>
  error instanceof Error && (error.name === 'AsyncRequireError' || /^Chunk .* did not finish/.test(error.message));

const RETRY_PAUSE = 300;
/** Of those that nobody waits for. A browser asks for few at a time, and those of a press mustn't queue behind hundreds. */
const SIDE_BY_SIDE = 3;

let isBehindOthers = false;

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
  let awaited: Promise<unknown> = Promise.resolve();
  const loadAtOnce = (paths: unknown) => {
    const loading = loadOrRetry(paths);
    awaited = Promise.all([awaited, loading.catch(() => {})]).then(() => {});
    return loading;
  };
  const loadOneByOne = async (paths: readonly unknown[]) => {
    const missing = paths.values();
    const loadNext = async () => {
      for (const path of missing) {
        await awaited;
        await loadOrRetry([path]);
      }
    };
    await Promise.all(Array.from({ length: SIDE_BY_SIDE }, loadNext));
  };
  // It also tells what is there already.
  page.__loadBundleAsync = Object.assign(
    (paths: unknown) => (isBehindOthers && Array.isArray(paths) ? loadOneByOne(paths) : loadAtOnce(paths)),
    load,
  );
};

export const loadBehindOthers: typeof phone.loadBehindOthers = (load) => {
  isBehindOthers = true;
  try {
    return load();
  } finally {
    isBehindOthers = false;
  }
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
