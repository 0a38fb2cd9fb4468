import { useRef } from 'react';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';

const FIRST_PAUSE = 5 * Time.SECOND;
const LONGEST_PAUSE = 2 * Time.MINUTE;

/** Asks for messages that couldn't be loaded, after ever longer pauses, as long as the screen waits for them. */
export function useFetchAgain(isMissing: boolean, fetch: () => void): void {
  const pause = useRef(FIRST_PAUSE);
  const ask = useEventCallback(fetch);
  useFocusEffect(() => {
    if (!isMissing) return;
    const timer = setTimeout(() => {
      pause.current = Math.min(2 * pause.current, LONGEST_PAUSE);
      ask();
    }, pause.current);
    return () => clearTimeout(timer);
  }, [isMissing, ask]);
}
