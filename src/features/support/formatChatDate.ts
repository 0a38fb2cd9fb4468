import { DateFormatters } from '@/core/l10n/dateFormatters';
import { getCalendarDateParts, toCalendarDate } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';

const time = { hour: 'numeric', minute: 'numeric' } as const;

/** As short as it can be told: today's by its time, this week's by its day. */
export function formatChatDate(languageCode: string, date: number, withTime = false): string {
  const now = ServerTime.now();
  const format = (options: Parameters<typeof DateFormatters.localised.custom>[1]) =>
    DateFormatters.localised.custom(languageCode, options).format(date);
  const [day, today] = [toCalendarDate(date), toCalendarDate(now)];
  if (day >= today) return format(time);
  const more = withTime ? time : {};
  if (date >= now - Time.WEEK) return format({ weekday: 'short', ...more });
  const isOfAnotherYear = getCalendarDateParts(day).year < getCalendarDateParts(today).year;
  return format({ day: 'numeric', month: 'short', ...(isOfAnotherYear && { year: 'numeric' }), ...more });
}
