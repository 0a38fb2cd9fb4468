import { useCallback, useSyncExternalStore } from 'react';
import { registerAppStatusChangeListener } from './appState';
import { ServerTime } from './serverTime';
import { Time } from './time';

/** Gives the milliseconds since now, at every call. */
export type GetElapsed = () => number;

/** Counts on when somebody sets the clock back, and while the device sleeps, when the steadier one of the two may stand still. */
export function startTiming(): GetElapsed {
  const [start, startOnClock] = [performance.now(), Date.now()];
  return () => Math.max(performance.now() - start, Date.now() - startOnClock);
}

/** A connection that comes back at once is no news. */
const OLD_AFTER = 5 * Time.SECOND;

/** For "As of 14:05": when it was that old things were true, in the service's time. Nothing for the first seconds. */
export function useOldSince(getAge: GetElapsed | undefined): number | undefined {
  const subscribe = useCallback(
    (draw: () => void) => {
      if (!getAge) return () => {};
      let timer: ReturnType<typeof setTimeout>;
      const check = () => {
        clearTimeout(timer);
        const wait = OLD_AFTER - getAge();
        if (wait > 0) timer = setTimeout(check, wait);
        else draw();
      };
      check();
      // Timers stand still while the device sleeps.
      const stopFollowing = registerAppStatusChangeListener(check);
      return () => {
        clearTimeout(timer);
        stopFollowing();
      };
    },
    [getAge],
  );
  const isOld = useSyncExternalStore(subscribe, () => !!getAge && getAge() >= OLD_AFTER);
  return isOld && getAge ? ServerTime.now() - getAge() : undefined;
}
