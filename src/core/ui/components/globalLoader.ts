import { createAppStore } from '@/core/util/stores';
import { coverUnlessAnswered } from '@/core/util/unansweredPresses';

/** With a mask that dims the screen, or over the screen as it is. Either way nothing can be pressed meanwhile. */
export type GlobalLoaderKind = 'with-mask' | 'without-mask';

type GlobalLoaderStore = Record<GlobalLoaderKind, boolean> & { setLoader: (kind: GlobalLoaderKind, value: boolean) => void };

export const useGlobalLoaderStore = createAppStore<GlobalLoaderStore>('Whoever starts a loader stops it', (set) => ({
  'with-mask': false,
  'without-mask': false,
  setLoader: (kind, value) => set({ [kind]: value }),
}));

/** One stop ends any number of starts. */
export const startGlobalLoader = (kind: GlobalLoaderKind): void => useGlobalLoaderStore.getState().setLoader(kind, true);
export const stopGlobalLoader = (kind: GlobalLoaderKind): void => useGlobalLoaderStore.getState().setLoader(kind, false);

/** Starts after a while, so that a quick answer shows no loader at all. The returned function says whether one was shown. */
export function startGlobalLoaderDebounced(kind: GlobalLoaderKind, delayMs: number): () => 'canceled' | 'stopped' {
  let timer: ReturnType<typeof setTimeout> | undefined = setTimeout(() => {
    timer = undefined;
    startGlobalLoader(kind);
  }, delayMs);
  let isCanceled = false;
  return () => {
    isCanceled ||= timer !== undefined;
    clearTimeout(timer);
    if (isCanceled) return 'canceled';
    stopGlobalLoader(kind);
    return 'stopped';
  };
}

/**
 * For what a press waits for where nothing beside it says so. A quick answer shows no loader, nor does a slow one once the customer has
 * gone on to something else.
 */
export function coverWhileSlow<Result>(work: Promise<Result>): Promise<Result> {
  coverUnlessAnswered(() => work);
  return work;
}

/** For a write during which nobody may go back, or open something over its form. */
export async function holdWhile<Result>(work: Promise<Result>): Promise<Result> {
  startGlobalLoader('without-mask');
  try {
    return await work;
  } finally {
    stopGlobalLoader('without-mask');
  }
}
