import { useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';

/** Days, rounded down, and below two of them hours, minutes and seconds, by the service's clock. It stops at 0. */
export function Countdown({ until, name }: { until: Date; name: string | undefined }) {
  const translate = useTranslate();
  const [now, setNow] = useState(ServerTime.now);
  const left = Math.max(0, Number(until) - now);
  const isOver = left === 0;
  useEffect(() => {
    if (isOver) return undefined;
    const timer = setInterval(() => setNow(ServerTime.now()), Time.SECOND);
    return () => clearInterval(timer);
  }, [isOver]);
  const clock = [Time.HOUR, Time.MINUTE, Time.SECOND].map((unit, index) =>
    String(Math.floor(left / unit) % (index === 0 ? 48 : 60)).padStart(2, '0'),
  );
  const key = left >= 2 * Time.DAY ? 'invite-a-friend.days-left' : 'invite-a-friend.time-left';
  const values = { days: Math.floor(left / Time.DAY), time: clock.join(':') };
  return (
    <CoreText.Heading role="timer" textAlign="center" lineHeight="compact" monospacedDigits>
      {name ? translate(`${key}.name`, { ...values, name }) : translate(key, values)}
    </CoreText.Heading>
  );
}
