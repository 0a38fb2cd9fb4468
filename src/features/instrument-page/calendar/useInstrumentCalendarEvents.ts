import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { EmptyArray } from '@/core/util/empty';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { type CalendarEvent, useGetCalendarEventsForInstrument } from '../calendarEvents';
import { isFigureDue } from './calendarEventTexts';

/** Of one instrument, with the figures that come out meanwhile. */
export function useInstrumentCalendarEvents(ticker: string): readonly CalendarEvent[] {
  const { data, refresh } = useGetCalendarEventsForInstrument({ path: { languageCode: useTranslationLanguageCode() }, query: { ticker } });
  const events: readonly CalendarEvent[] = data ?? EmptyArray;
  useExecuteOnInterval(Time.MINUTE, () => {
    const lastRead = ServerTime.now() - Time.MINUTE;
    if (events.some(({ type, date, context }) => type === 'ECONOMIC' && isFigureDue(date, context.currentValue, lastRead))) void refresh();
  });
  return events;
}
