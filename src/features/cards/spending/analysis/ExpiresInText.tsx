import { useTimeLeftDateFormatter } from '@/core/l10n/timeLeft';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { CoreText } from '@/core/ui/CoreText';
import { Time } from '@/core/util/time';

const keys = {
  days: 'expiration-time.days-hours-minutes',
  hours: 'expiration-time.hours-minutes',
  minutes: 'expiration-time.minutes',
};

/** How long an analysis is still good for. */
export function ExpiresInText({ expirationTimestamp }: { expirationTimestamp: number }) {
  useUpdateOnInterval(Time.MINUTE);
  const time = useTimeLeftDateFormatter(false, keys)(expirationTimestamp);
  return (
    <CoreText.FinePrint color="text2" lineHeight="compact" marginTop={5}>
      {useTranslate()('cards.spending-analysis.new-in', { time })}
    </CoreText.FinePrint>
  );
}
