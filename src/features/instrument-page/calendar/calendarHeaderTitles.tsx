/*
 * Draws the header titles of the two event details screens: the date, then the time if there is
 * one. One title gets the whole event as a prop. The other gets an id, looks the event up in the
 * store and follows its changes there.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import type { CalendarEvent } from '../calendarEvents';
import {
  formatEconomicCalendarEventTime,
  formatLegacyEconomicCalendarEventTime,
  getCalendarEventDate,
  getLegacyEventDate,
} from './calendarEventTexts';
import { type EconomicCalendarRoot, economicCalendarEventsSlice } from './economicCalendarEventsSlice';

const { selectEntity } = economicCalendarEventsSlice.selectors;

export const useEconomicEvent = (eventId: number) =>
  useReduxState(({ economicCalendarEvents }: EconomicCalendarRoot) => selectEntity(economicCalendarEvents, eventId));

/**
 * An empty time counts as none, so a tentative event shows its date without a trailing hyphen.
 */
const Title = ({ date, time }: { date: string; time?: string }) => (
  <CoreText.ContentTitle
    role="heading"
    aria-level={1}
    numberOfLines={1}
    adjustsFontSizeToFit
    maxFontSizeMultiplier={MostFontScaleInBars}
    minWidth="100%"
    textAlign="center"
  >
    {time ? `${date} - ${time}` : date}
  </CoreText.ContentTitle>
);

export function InstrumentCalendarEventDetailsHeaderTitle({ event }: { event: CalendarEvent }) {
  const translate = useTranslate();
  const date = useDateFormatter('Thu, 01 Jan 1970')(getCalendarEventDate(event) ?? NaN);
  // Without this check an all-day event would get the words for "all day" behind its date.
  const hasTime = event.type === 'ECONOMIC' && !event.context.allDay;
  return <Title date={date} time={hasTime ? formatEconomicCalendarEventTime(event, translate) : undefined} />;
}

export function EconomicCalendarEventDetailsHeaderTitle({ eventId }: { eventId: number }) {
  const translate = useTranslate();
  const format = useDateFormatter('Thu, 01 Jan 1970');
  const event = useEconomicEvent(eventId);
  // The title stays empty until the event is in the store. Hooks have to stay above this return.
  if (!event) return null;
  return (
    <Title
      date={format(getLegacyEventDate(event) ?? NaN)}
      time={event.all_day ? undefined : formatLegacyEconomicCalendarEventTime(event, translate)}
    />
  );
}
