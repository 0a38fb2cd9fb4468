import { createContext, type DependencyList, type ReactNode, type RefObject, useContext, useEffect, useMemo, useState } from 'react';
import { getCurrentAppState, registerAppStatusChangeListener } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { type Condition, always, useNestedCondition } from '@/core/util/nestedCondition';

/** Whether the surrounding screen has the focus. The layout provides one for each screen; without one, what is drawn counts as focused. */
export type FocusSource = Condition;

type FocusOptions = { ignoreAppStateChanges?: boolean };

const FocusContext = createContext<FocusSource>(always);

export const FocusSourceProvider = FocusContext.Provider;

/** Adds one more condition for everything inside: a row in view, the active page of a tab view. */
export function FocusExtensionProvider({ isFocused, children }: { isFocused: boolean; children?: ReactNode }) {
  const [source, change] = useNestedCondition(useContext(FocusContext), isFocused);
  useEffect(() => change(isFocused), [isFocused, change]);
  return <FocusContext.Provider value={source}>{children}</FocusContext.Provider>;
}

/** A source that also follows the app into the background, unless told not to. */
function useFocusSource({ ignoreAppStateChanges = false }: FocusOptions = {}): FocusSource {
  const screen = useContext(FocusContext);
  return useMemo(
    () =>
      ignoreAppStateChanges
        ? screen
        : {
            get: () => getCurrentAppState() === 'active' && screen.get(),
            subscribe(listener) {
              const removers = [screen.subscribe(listener), registerAppStatusChangeListener(listener)];
              return () => removers.forEach((remove) => remove());
            },
          },
    [screen, ignoreAppStateChanges],
  );
}

/** Runs the effect while the screen has the focus; its cleanup when the focus goes, a dependency changes or the component does. */
export function useFocusEffect(effect: () => void | (() => void), dependencies: DependencyList = [], options?: FocusOptions): void {
  const source = useFocusSource(options);
  const run = useEventCallback(effect);
  useEffect(() => {
    let isFocused = false;
    let cleanUp: void | (() => void);
    const follow = () => {
      const next = source.get();
      if (next === isFocused) return;
      isFocused = next;
      if (next) {
        cleanUp = run();
      } else {
        cleanUp?.();
        cleanUp = undefined;
      }
    };
    follow();
    const unsubscribe = source.subscribe(follow);
    return () => {
      unsubscribe();
      cleanUp?.();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- the caller's dependencies decide when the effect runs anew
  }, [source, run, ...dependencies]);
}

export function useIsFocused(options?: FocusOptions): boolean {
  const source = useFocusSource(options);
  const [isFocused, setIsFocused] = useState(source.get);
  useEffect(() => {
    const follow = () => setIsFocused(source.get());
    follow();
    return source.subscribe(follow);
  }, [source]);
  return isFocused;
}

/** Reads the focus without drawing again when it changes. */
export function useIsFocusedRef(options?: FocusOptions): Readonly<RefObject<boolean>> {
  const source = useFocusSource(options);
  return useMemo(
    () => ({
      get current() {
        return source.get();
      },
    }),
    [source],
  );
}

export function useIsFocusedOnMount(options?: FocusOptions): boolean {
  const source = useFocusSource(options);
  return useState(source.get)[0];
}

/** For class components, which have no hooks. @public */
export function FocusListener({ onFocus, onUnfocus }: { onFocus?: () => void; onUnfocus?: () => void }): null {
  const unfocus = useEventCallback(() => onUnfocus?.());
  useFocusEffect(() => {
    onFocus?.();
    return unfocus;
  });
  return null;
}

/** Reports how long, in seconds, each time of being focused with the same dependencies lasted. */
export function useMeasureFocusedTimeEffect(report: (seconds: number) => void, dependencies: DependencyList): void {
  useFocusEffect(() => {
    const start = Date.now();
    return () => report((Date.now() - start) / 1000);
  }, dependencies);
}
