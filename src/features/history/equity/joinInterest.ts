import { toCalendarDate, readMoment } from '@/core/util/calendarDate';
import { round } from '@/core/util/rounding';
import type { EquityHistoryRecord } from '../historyRecords';

/** Of days that brought nothing but interest. */
export type JoinedInterest = EquityHistoryRecord & { days: number };
export type HistoryItem = EquityHistoryRecord | JoinedInterest;

const getDay = ({ date }: EquityHistoryRecord): string => toCalendarDate(readMoment(date) ?? 0);
const isInterest = ({ detailsPath }: EquityHistoryRecord): boolean => detailsPath.startsWith('interest/');

/** Interest comes every day: a month's days that brought only that become one row with their sum. Of the last day more may follow. */
export function joinInterest(records: readonly EquityHistoryRecord[], isComplete: boolean): HistoryItem[] {
  const items: HistoryItem[] = [];
  let day: EquityHistoryRecord[] = [];
  const addDay = () => {
    const [only, ...others] = day;
    const last = items.at(-1);
    // What is still to come, or never came, belongs to no sum.
    if (only && others.length === 0 && isInterest(only) && only.status === 'COMPLETED' && only.amount) {
      const { amount, currency } = only.amount;
      const isSameMonth = last && getDay(last).slice(0, 7) === getDay(only).slice(0, 7);
      if (isSameMonth && 'days' in last && last.amount?.currency === currency && last.heading.key === only.heading.key) {
        items[items.length - 1] = { ...last, days: last.days + 1, amount: { amount: round(last.amount.amount + amount, 8), currency } };
        return;
      }
      items.push({ ...only, days: 1 });
      return;
    }
    items.push(...day);
  };
  for (const record of records) {
    if (day[0] && getDay(day[0]) !== getDay(record)) {
      addDay();
      day = [];
    }
    day.push(record);
  }
  if (isComplete) addDay();
  else items.push(...day);
  return items;
}
