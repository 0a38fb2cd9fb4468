import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { CoreText, type CoreTextProps } from '../CoreText';

const units = [
  [Time.YEAR, 'relative-date.years-ago'],
  [Time.MONTH, 'relative-date.months-ago'],
  [Time.DAY, 'relative-date.days-ago'],
  [Time.HOUR, 'relative-date.hours-ago'],
  [Time.MINUTE, 'relative-date.minutes-ago'],
] as const;

type Props = Pick<CoreTextProps, 'fontSize' | 'lineHeight' | 'weight' | 'color' | 'monospacedDigits' | 'marginLeft'> & {
  /** In milliseconds since 1970. */
  timestamp: number;
};

/** How long ago something was. */
export function RelativeDate({ timestamp, fontSize = 12, lineHeight = 20, weight = 350, color, ...props }: Props) {
  const translate = useTranslate();
  const getAge = () => ServerTime.now() - timestamp;
  useUpdateOnInterval(() => (getAge() < Time.WEEK ? Time.MINUTE : null));
  const age = getAge();
  const [unit, key] = units.find(([length]) => age >= length) ?? [1, 'relative-date.now'];
  return (
    <CoreText.Master
      {...props}
      numberOfLines={1}
      flexShrink={0}
      fontSize={fontSize}
      lineHeight={lineHeight}
      weight={weight}
      color={color ?? 'text2'}
    >
      {translate(key, { value: String(Math.floor(age / unit)) })}
    </CoreText.Master>
  );
}
