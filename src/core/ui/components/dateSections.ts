import { useCallback } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { addDays, readMoment, toCalendarDate } from '@/core/util/calendarDate';
import { useToday } from '@/core/util/timers';
import type { GetSectionHeaderText } from './useSections';

type DateValue = string | number | Date;

/** "Today", "Yesterday", or the date. */
export function useDailySectionFormatter(): (date: DateValue) => string {
  const translate = useTranslate();
  const format = useDateFormatter('1 Jan 1970');
  const today = useToday();
  return useCallback(
    (value) => {
      const date = readMoment(value);
      if (!date) return '';
      const day = toCalendarDate(date);
      if (day === today) return translate('Date.today');
      return day === addDays(today, -1) ? translate('Date.yesterday') : format(date);
    },
    [translate, format, today],
  );
}

const DIGITS = { day: 'YYYY-MM-DD'.length, month: 'YYYY-MM'.length };

/** A header wherever the day, or the month, of the items' field changes. They come sorted by it. */
export function useGroupedByDateSectionHeaderText<Key extends string>({
  period,
  compareBy,
}: {
  period: 'day' | 'month';
  compareBy: Key;
}): GetSectionHeaderText<Readonly<Record<Key, DateValue>>> {
  const formatDay = useDailySectionFormatter();
  const { format: formatMonth } = useDateFormatter('custom', { month: 'long' });
  return useCallback(
    (previous, item) => {
      const getPeriod = (value: DateValue) => toCalendarDate(readMoment(value) ?? 0).slice(0, DIGITS[period]);
      if (previous && getPeriod(previous[compareBy]) === getPeriod(item[compareBy])) return undefined;
      return period === 'day' ? formatDay(item[compareBy]) : formatMonth(readMoment(item[compareBy]) ?? 0);
    },
    [period, compareBy, formatDay, formatMonth],
  );
}
