/*
 * Combines a flag of a component's own with an outer condition, so that conditions can be stacked
 * to any depth. The flag and its listeners sit in one lasting object outside React's state, so
 * changing it draws nothing by itself; whoever subscribed is called and reads get again.
 */
import { useCallback, useMemo, useRef } from 'react';

export type Condition = { get: () => boolean; subscribe: (listener: () => void) => () => void };

export const always: Condition = { get: () => true, subscribe: () => () => {} };

/** Holds while the outer condition does and its own, which the returned function changes: in an effect, since listeners draw. */
export function useNestedCondition(outer: Condition, initially: boolean): [condition: Condition, change: (holds: boolean) => void] {
  // Later values of "initially" are ignored, as the ref keeps its first object.
  const own = useRef({ holds: initially, listeners: new Set<() => void>() }).current;
  const condition = useMemo<Condition>(
    () => ({
      get: () => own.holds && outer.get(),
      subscribe(listener) {
        // Changes on either side can alter the result, so a listener joins both.
        const unsubscribe = outer.subscribe(listener);
        own.listeners.add(listener);
        return () => {
          own.listeners.delete(listener);
          unsubscribe();
        };
      },
    }),
    [outer, own],
  );
  const change = useCallback(
    (holds: boolean) => {
      if (own.holds === holds) return;
      // Set before the listeners run, as they call get.
      own.holds = holds;
      // Goes through a copy, since a listener may subscribe or unsubscribe meanwhile.
      for (const listener of [...own.listeners]) listener();
    },
    [own],
  );
  return [condition, change];
}
