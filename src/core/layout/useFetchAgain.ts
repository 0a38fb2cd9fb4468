import { useRef } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { useFocusEffect } from './screenFocus';

const LONGEST_PAUSE = Time.MINUTE;

/** What a store misses is asked for again, less and less often, while the screen that shows it is looked at. */
export function useFetchAgain(isMissing: boolean, ask: () => unknown): void {
  const pause = useRef<number>(5 * Time.SECOND);
  const call = useEventCallback(ask);
  useFocusEffect(() => {
    if (!isMissing) return;
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      timer = setTimeout(() => {
        pause.current = Math.min(2 * pause.current, LONGEST_PAUSE);
        wait();
        call();
      }, pause.current);
    };
    wait();
    return () => clearTimeout(timer);
  }, [isMissing]);
}
