/*
 * Lists what is still to come for one instrument, soonest first, and shortened until the customer
 * asks for all. Each event is first given the date that counts for it, which decides whether it is
 * listed and where. Rows of other than economic events also print that date, so a dividend past
 * its ex-date appears with its payment day. A press on a row opens the details.
 */
import { useState } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getToday, readCalendarDate, toCalendarDate } from '@/core/util/calendarDate';
import { sortBy } from '@/core/util/collections';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal, MaxItemsPerInstrumentScreenSection } from '@/features/instruments/instrumentSections';
import type { CalendarEvent } from '../calendarEvents';
import { instrumentCalendarEventDetailsScreen } from '../calendarScreens';
import {
  calendarEventKeyExtractor,
  formatEconomicCalendarEventDate,
  getCalendarEventDate,
  getCalendarEventName,
} from './calendarEventTexts';
import { CalendarEventValues, EconomicCalendarEventTilePriority } from './CalendarEventValues';
import { useInstrumentCalendarEvents } from './useInstrumentCalendarEvents';

/** A dividend is still to be paid when its ex-date is past. */
function getNextDate(event: CalendarEvent) {
  const date = getCalendarEventDate(event);
  // With today at 2026-12-23, an ex-date of 2026-12-20 and payment on 2027-01-11 give 2027-01-11.
  // An ex-date of today still counts as the next date, as the comparison is strict.
  return event.type === 'DIVIDEND' && date && date < getToday() ? readCalendarDate(event.context.payableDate) : date;
}

/** The next first; what is past isn't listed. */
function getUpcomingEvents(events: readonly CalendarEvent[]): CalendarEvent[] {
  // Read once, so all events are measured against the same day.
  const today = getToday();
  const dated = events.flatMap((event) => {
    const date = getNextDate(event);
    // A date is either a calendar day as text or a moment. Both are brought to a day, which can be
    // compared as text.
    const day = date && (typeof date === 'string' ? date : toCalendarDate(date));
    // Only days are compared, so an event from earlier today stays. Events without a date are
    // dropped. The key is the day followed by the moment, if there is one: '2026-12-23 ' sorts
    // before '2026-12-23 2026-12-23T07:00:00.000Z', which puts whole-day events ahead of timed
    // ones on the same day.
    return day && day >= today ? [{ event, order: `${day} ${typeof date === 'string' ? '' : date?.toISOString()}` }] : [];
  });
  return sortBy(dated, ({ order }) => order).map(({ event }) => event);
}

/** What will soon move the price of an instrument, or pay its holders. */
export function InstrumentCalendarEventsSection({ instrument: { ticker } }: { instrument: Instrument }) {
  const translate = useTranslate();
  // Goes one way: once opened, the list stays complete until the section is mounted anew.
  const [showsAll, setShowsAll] = useState(false);
  const events = getUpcomingEvents(useInstrumentCalendarEvents(ticker));
  const shown = showsAll ? events : events.slice(0, MaxItemsPerInstrumentScreenSection);
  // Without events there is no section, not even its title. The return comes after the hooks, so
  // their order doesn't change when events arrive.
  if (events.length === 0) return null;
  // The handler for showing all is passed only while something is hidden.
  return (
    <InstrumentScreenSection
      sectionId="upcomingEvents"
      title={translate('instrument.upcoming-events.section.title')}
      onRightTextPress={events.length > shown.length ? () => setShowsAll(true) : undefined}
    >
      <CoreView
        marginHorizontal={InstrumentScreenPaddingHorizontal}
        paddingHorizontal={24}
        paddingVertical={3}
        borderWidth={1}
        borderColor="stroke"
        borderRadius={20}
      >
        {shown.map((event, index) => (
          <CoreView key={calendarEventKeyExtractor(event)}>
            {index > 0 && <HorizontalSeparator />}
            <Event event={event} ticker={ticker} />
          </CoreView>
        ))}
      </CoreView>
    </InstrumentScreenSection>
  );
}

/**
 * A component for each row, because opening the details takes a hook, and hooks can't be called in
 * a loop of changing length.
 */
function Event({ event, ticker }: { event: CalendarEvent; ticker: string }) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const formatDay = useDateFormatter('1 Jan');
  // Economic events have their own date text, which can include a time. The `NaN` covers a missing
  // date, and events without one have already been dropped by `getUpcomingEvents`.
  return (
    <CoreView paddingVertical={15} gap={10} onPress={instrumentCalendarEventDetailsScreen.useOpen({ event, ticker })}>
      <CoreRow gap={7}>
        {event.type === 'ECONOMIC' && <EconomicCalendarEventTilePriority priority={event.context.priority} />}
        <CoreText.DescriptionStrong plain flex={1} lineHeight="compact" numberOfLines={1}>
          {getCalendarEventName(event, translate)}
        </CoreText.DescriptionStrong>
        <CoreText.FinePrint lineHeight="compact" color="text2">
          {event.type === 'ECONOMIC'
            ? formatEconomicCalendarEventDate(event, languageCode, translate)
            : formatDay(getNextDate(event) ?? NaN)}
        </CoreText.FinePrint>
      </CoreRow>
      <CalendarEventValues event={event} size="compact" />
    </CoreView>
  );
}
