import { toCalendarDate, readMoment } from '@/core/util/calendarDate';
import { round } from '@/core/util/rounding';
import type { EquityHistoryRecord } from '../historyRecords';

/** Of days that brought nothing but interest. */
export type JoinedInterest = EquityHistoryRecord & { days: number };
export type HistoryItem = EquityHistoryRecord | JoinedInterest;

const getDay = ({ date }: EquityHistoryRecord): string => toCalendarDate(readMoment(date) ?? 0);
const getMonth = (record: EquityHistoryRecord): string => getDay(record).slice(0, 7);
/** What is still to come, or never came, belongs to no sum. */
const isPaidInterest = ({ detailsPath, status, amount }: EquityHistoryRecord): boolean =>
  detailsPath.startsWith('interest/') && status === 'COMPLETED' && !!amount;
const getKind = ({ heading, amount }: EquityHistoryRecord): string => `${heading.key} ${amount?.currency}`;

/**
 * Interest comes every day, on each currency: a month's days that brought only that become a row for each, with its sum. Of the last day
 * more may follow.
 */
export function joinInterest(records: readonly EquityHistoryRecord[], isComplete: boolean): HistoryItem[] {
  const items: HistoryItem[] = [];
  let day: EquityHistoryRecord[] = [];
  let month = '';
  /** Of the rows that the next such day goes on with. */
  const places = new Map<string, number>();
  const addDay = () => {
    const isJoined = day.every(isPaidInterest) && new Set(day.map(getKind)).size === day.length;
    if (!isJoined || (day[0] && getMonth(day[0]) !== month)) places.clear();
    if (!isJoined) return void items.push(...day);
    for (const record of day) {
      month = getMonth(record);
      const place = places.get(getKind(record));
      if (place === undefined) {
        places.set(getKind(record), items.length);
        items.push({ ...record, days: 1 });
        continue;
      }
      const row = items[place] as JoinedInterest;
      const amount = round(row.amount!.amount + record.amount!.amount, 8);
      items[place] = { ...row, days: row.days + 1, amount: { ...row.amount!, amount } };
    }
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
