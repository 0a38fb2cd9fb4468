import { useEffect, useState } from 'react';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreText } from '@/core/ui/CoreText';
import { useEventCallback } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { callAt } from '@/core/util/timers';

const toTwoDigits = (value: number) => String(value).padStart(2, '0');

/** "04:07" */
export const formatTimeLeft = (ms: number): string => {
  const seconds = Math.max(0, Math.round(ms / Time.SECOND));
  return `${toTwoDigits(Math.floor(seconds / 60))}:${toTwoDigits(seconds % 60)}`;
};

/** Counts down from `start` to `end`, as the service's clock has them. */
export function Timer({ start, end, onTimerFinished }: { start: number; end: number; onTimerFinished: () => void }) {
  const getLeft = () => Math.min(end - start, Math.max(0, end - ServerTime.now()));
  const [left, setLeft] = useState(getLeft);
  const tick = useEventCallback(() => setLeft(getLeft()));
  const finish = useEventCallback(onTimerFinished);
  useEffect(() => {
    tick();
    const timer = setInterval(tick, Time.SECOND);
    const cancel = callAt(end, () => {
      tick();
      finish();
    });
    return () => {
      clearInterval(timer);
      cancel();
    };
  }, [start, end, tick, finish]);
  return (
    <ProgressRing size={120} width={7} trackWidth={4} share={end > start ? left / (end - start) : 0} duration={Time.SECOND}>
      <CoreText.Master fontSize={22} weight={500} lineHeight={40} monospacedDigits numberOfLines={1} adjustsFontSizeToFit role="timer">
        {formatTimeLeft(left)}
      </CoreText.Master>
    </ProgressRing>
  );
}
