import { useCallback } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import type { GetSectionHeaderText } from '@/core/ui/components/useSections';
import { readMoment, toCalendarDate } from '@/core/util/calendarDate';
import { useToday } from '@/core/util/timers';

type Dated = { date: string };
const MONTH = 'YYYY-MM'.length;

/** By day, or by month: one of another year says which. */
export function useHistorySections(period: 'day' | 'month'): GetSectionHeaderText<Dated> {
  const getDay = useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'date' });
  const { format: formatMonth } = useDateFormatter('custom', { month: 'long' });
  const { format: formatMonthOfYear } = useDateFormatter('custom', { month: 'long', year: 'numeric' });
  const thisYear = useToday().slice(0, 4);
  const getMonth = useCallback(
    (previous: Dated | undefined, { date }: Dated) => {
      const getDate = (text: string) => toCalendarDate(readMoment(text) ?? 0);
      const day = getDate(date);
      if (previous && getDate(previous.date).slice(0, MONTH) === day.slice(0, MONTH)) return undefined;
      return (day.slice(0, 4) === thisYear ? formatMonth : formatMonthOfYear)(day);
    },
    [formatMonth, formatMonthOfYear, thisYear],
  );
  return period === 'day' ? getDay : getMonth;
}
