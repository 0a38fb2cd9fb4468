import { readMoment } from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';

/** For what turns old at given times: how long an answer of `updatedAt` holds. At least a minute, should the service be late. */
export function getStaleAfterTime(times: readonly (string | null)[] | undefined, updatedAt: number): number | 'never' {
  const ends = (times ?? []).flatMap((time) => readMoment(time)?.getTime() ?? []);
  return ends.length === 0 ? 'never' : Math.max(Math.min(...ends) - updatedAt, Time.MINUTE);
}
