import type { ComponentType } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { CoreTextProps } from '@/core/ui/CoreText';
import { addDays, toCalendarDate } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { useToday } from '@/core/util/timers';

type Options = {
  /** For a list that names the day. */
  timeOfDayOnly?: boolean;
  withRelativeMinutes?: boolean;
};

export function useTransactionDateText(date: Date | undefined, { timeOfDayOnly, withRelativeMinutes }: Options): string {
  const t = useTranslate();
  const formatTime = useDateFormatter('00:00');
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  const today = useToday();
  if (!date) return '';
  const age = ServerTime.now() - date.getTime();
  if (age < Time.MINUTE) return t('relative-date.now');
  if (age < Time.HOUR && withRelativeMinutes) return t('cards.relative-date.minutes-ago', { value: String(Math.floor(age / Time.MINUTE)) });
  if (timeOfDayOnly) return formatTime(date);
  const day = toCalendarDate(date);
  if (day === today) return `${t('Date.today')}, ${formatTime(date)}`;
  return day === addDays(today, -1) ? `${t('Date.yesterday')}, ${formatTime(date)}` : formatDate(date);
}

/** When money moved. */
export function TransactionRelativeDate({
  date,
  TextComponent: Text,
  ...options
}: Options & { date: Date | undefined; TextComponent: ComponentType<CoreTextProps> }) {
  useUpdateOnInterval(() => (date && ServerTime.now() - date.getTime() <= Time.HOUR ? Time.MINUTE : null));
  return <Text>{useTransactionDateText(date, options)}</Text>;
}
