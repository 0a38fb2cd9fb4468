import { useRef } from 'react';
import { useEventCallback, useForceUpdate } from '@/core/util/hooks';
import { useFocusEffect } from './screenFocus';

/** In milliseconds, or worked out from the present time; null for no ticks. */
type Interval = number | null | ((now: number) => number | null);

/**
 * Calls on the whole multiples of the interval, so on every full minute, while the screen has the focus. A tick that fell outside of it
 * is made up for at its return.
 */
export function useExecuteOnInterval(
  interval: Interval,
  callback: () => void,
  { disableIntervalSyncing = false, shouldExecuteOnNextFocus = true } = {},
): void {
  const call = useEventCallback(callback);
  const getPeriod = useEventCallback((now: number) => (typeof interval === 'function' ? interval(now) : interval));
  const due = useRef<number | null>(null);

  useFocusEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const schedule = (now: number) => {
      const period = getPeriod(now);
      if (period === null) due.current = null;
      if (period === null) return;
      due.current ??= now + (disableIntervalSyncing ? period : period - (now % period));
      timer = setTimeout(tick, due.current - now);
    };
    const tick = () => {
      // A timer may end a little early.
      const now = Math.max(Date.now(), due.current ?? 0);
      due.current = null;
      schedule(now);
      call();
    };
    const isMissed = due.current !== null && due.current <= Date.now();
    if (isMissed) due.current = null;
    schedule(Date.now());
    if (isMissed && shouldExecuteOnNextFocus) call();
    return () => clearTimeout(timer);
    // What needed no ticks may need them now: a date that has come, or a newer one.
  }, [typeof interval === 'function' ? interval(Date.now()) === null : interval]);
}

/** Draws the component again with every tick. */
export const useUpdateOnInterval = (interval: Interval): void => useExecuteOnInterval(interval, useForceUpdate());
