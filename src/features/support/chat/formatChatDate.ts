import { DateFormatters } from '@/core/l10n/dateFormatters';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { getCalendarDateParts, toCalendarDate } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { useToday } from '@/core/util/timers';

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

/** The same for a chat that stays open: the next day it says so. */
export function useChatDateFormatter(): (date: number, withTime?: boolean) => string {
  const languageCode = useTranslationLanguageCode();
  useToday();
  return (date, withTime) => formatChatDate(languageCode, date, withTime);
}
