import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { EmptyArray } from '@/core/util/empty';
import { type CalendarEvent, useGetCalendarEventsForInstrument } from '../calendarEvents';

/** Of one instrument, with the figures that come out meanwhile: what is on display is read again twice a minute. */
export function useInstrumentCalendarEvents(ticker: string): readonly CalendarEvent[] {
  const { data } = useGetCalendarEventsForInstrument({ path: { languageCode: useTranslationLanguageCode() }, query: { ticker } });
  return data ?? EmptyArray;
}
