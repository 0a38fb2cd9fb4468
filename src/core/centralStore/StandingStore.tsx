import { type ReactNode, useLayoutEffect, useMemo } from 'react';
import { Provider, useStore } from 'react-redux';
import { always, useNestedCondition } from '@/core/util/nestedCondition';

/** For what stays drawn while nobody sees it. The central store stands still there meanwhile, and nothing is drawn for it. */
export function StandingStore({ isStanding, children }: { isStanding: boolean; children?: ReactNode }) {
  const store = useStore();
  const [isFollowing, change] = useNestedCondition(always, !isStanding);
  const view = useMemo(() => {
    let seen = store.getState();
    return {
      ...store,
      getState: () => (isFollowing.get() ? (seen = store.getState()) : seen),
      subscribe(listener: () => void) {
        const stops = [isFollowing.subscribe(listener), store.subscribe(() => isFollowing.get() && listener())];
        return () => stops.forEach((stop) => stop());
      },
    };
  }, [store, isFollowing]);
  // Before it is painted.
  useLayoutEffect(() => change(!isStanding), [isStanding, change]);
  return <Provider store={view}>{children}</Provider>;
}
