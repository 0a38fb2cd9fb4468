import { useEffect, useState } from 'react';

type Options = {
  /** Names what the screen shows; with another one it starts over. */
  key?: unknown;
  screenData: unknown;
  isLoading: boolean;
  /** Nothing is loaded now. */
  skip?: boolean;
};

/**
 * When a screen shows its placeholder and when it offers to try again. The placeholder also covers the moment before the first load
 * starts; the offer stays while the next try runs, until there is data.
 */
export function useScreenInitialLoadingAndRetry({ key, screenData, isLoading, skip = false }: Options) {
  const hasData = screenData != null;
  const start = () => ({ key, shouldShowRetry: false, shouldShowInitialLoading: !skip && !hasData });
  const [state, setState] = useState(start);
  if (!Object.is(state.key, key)) setState(start);

  const { shouldShowRetry, shouldShowInitialLoading } = state;
  useEffect(() => {
    const hasEnded = !isLoading && !shouldShowInitialLoading;
    const next = {
      shouldShowInitialLoading: shouldShowInitialLoading && !isLoading,
      shouldShowRetry: shouldShowRetry ? !hasData || isLoading : hasEnded && !hasData && !skip,
    };
    if (next.shouldShowInitialLoading !== shouldShowInitialLoading || next.shouldShowRetry !== shouldShowRetry) {
      setState((latest) => ({ ...latest, ...next }));
    }
  }, [hasData, isLoading, skip, shouldShowInitialLoading, shouldShowRetry]);
  return { shouldShowRetry, shouldShowInitialLoading };
}
