import { type ReactNode, createContext, useCallback, useContext, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { type Condition, always, useNestedCondition } from './nestedCondition';

const SightContext = createContext(always);

/** Says whether what is inside can be seen at all: a tab that was left can't, nor what lies beneath another screen. */
export function SightProvider({ isInSight, children }: { isInSight: boolean; children?: ReactNode }) {
  const [sight, change] = useNestedCondition(useContext(SightContext), isInSight);
  // Before it is painted: nobody sees what was true when it was left.
  useLayoutEffect(() => change(isInSight), [isInSight, change]);
  return <SightContext.Provider value={sight}>{children}</SightContext.Provider>;
}

export function useIsInSight(): boolean {
  const sight = useContext(SightContext);
  return useSyncExternalStore(sight.subscribe, sight.get);
}

type Drawn<Value> = { value: Value; read: () => Value };
const isAbsent = (value: unknown): boolean => value === undefined || value === null;
/** Figures and lists can wait until somebody looks. */
const isRecord = (value: unknown): boolean => isAbsent(value) || (typeof value === 'object' && !Array.isArray(value));
const hasComeOrGone = <Value,>(drawn: Drawn<Value> | undefined): boolean =>
  !!drawn && isRecord(drawn.value) && isAbsent(drawn.value) !== isAbsent(drawn.read());

/**
 * `useSyncExternalStore` for what moves all day, as prices do. Out of sight nothing is drawn for it, unless a record comes or goes:
 * a screen may close with what it is about.
 */
export function useMovingValue<Value>(subscribe: Condition['subscribe'], read: () => Value): Value {
  const sight = useContext(SightContext);
  const last = useRef<Drawn<Value>>(undefined);
  const follow = useCallback(
    (listener: () => void) => {
      const stops = [
        sight.subscribe(listener),
        subscribe(() => {
          if (sight.get() || hasComeOrGone(last.current)) listener();
        }),
      ];
      return () => stops.forEach((stop) => stop());
    },
    [sight, subscribe],
  );
  const value = useSyncExternalStore(follow, read);
  last.current = { value, read };
  return value;
}
