/*
 * Repeats an action on clock boundaries through a chain of single timeouts, each measured anew
 * from the present time, so lateness doesn't add up.
 */
import { useEffect, useMemo, useRef } from 'react';
import { useEventCallback } from '@/core/util/hooks';

/** Calls the action at each whole multiple of the interval, counted from 1970, and a little later: at 10:01:00, 10:02:00 and so on. */
export function useIntervalActionHandler(action: () => void, interval: number, extraDelay = 0): { start: () => void; stop: () => void } {
  const call = useEventCallback(action);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const handler = useMemo(() => {
    const stop = () => {
      clearTimeout(timer.current);
      timer.current = undefined;
    };
    const start = () => {
      stop();
      // With an interval of 60000, a start at 10:00:42 waits 18 seconds; exactly on a boundary it
      // waits a full minute.
      timer.current = setTimeout(
        () => {
          call();
          start();
        },
        interval - (Date.now() % interval) + extraDelay,
      );
    };
    return { start, stop };
  }, [call, interval, extraDelay]);

  const current = useRef(handler);
  useEffect(() => {
    const isRunning = timer.current !== undefined;
    // A changed interval or delay restarts a timer that runs, but doesn't start one that was
    // stopped.
    if (isRunning && current.current !== handler) handler.start();
    current.current = handler;
  }, [handler]);
  useEffect(() => () => clearTimeout(timer.current), []);
  return handler;
}
