import { useCallback, useEffect, useRef, useState } from 'react';
import { startTiming } from '@/core/util/elapsed';
import { Time } from '@/core/util/time';

const COOLDOWN_SECONDS = 60;

/** How many seconds to wait before the next e-mail. */
export function calculateRemainingEmailResendCooldown(lastSentDate: Date | undefined): number {
  if (!lastSentDate) return 0;
  const remaining = Math.round(COOLDOWN_SECONDS - (Date.now() - lastSentDate.getTime()) / Time.SECOND);
  // The device's clock may have been set back since.
  return Math.min(Math.max(0, remaining), COOLDOWN_SECONDS);
}

export const concatTextWithTimer = (text: string, seconds: number): string => (seconds > 0 ? `${text} (${seconds})` : text);

/** Counts on below 0 until it is cancelled. */
export function useEmailVerificationCountdownTimer() {
  const [remainingCooldown, setRemainingCooldown] = useState(0);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const cancelCounter = useCallback(() => {
    if (!timer.current) return;
    clearInterval(timer.current);
    timer.current = undefined;
    setRemainingCooldown(0);
  }, []);
  const startCounter = useCallback(
    (seconds: number) => {
      cancelCounter();
      setRemainingCooldown(seconds);
      // A phone that is looking for the e-mail doesn't count here.
      const getElapsed = startTiming();
      timer.current = setInterval(() => setRemainingCooldown(seconds - Math.round(getElapsed() / Time.SECOND)), Time.SECOND);
    },
    [cancelCounter],
  );
  useEffect(() => () => clearInterval(timer.current), []);
  return { remainingCooldown, startCounter, cancelCounter };
}
