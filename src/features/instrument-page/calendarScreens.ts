/*
 * Registers the calendar's three screens: the details of an instrument's event, the details of an
 * economic event, and the economic calendar itself. The contents are imported lazily, while the
 * header parts are imported right away. The calendar's layout names the economic details screen by
 * its id, so the two strings have to change together.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { DatePickerHandle, EconomicCalendarFilterIcon } from './calendar/calendarButtons';
import { EconomicCalendarEventDetailsHeaderTitle, InstrumentCalendarEventDetailsHeaderTitle } from './calendar/calendarHeaderTitles';
import type { CalendarEvent } from './calendarEvents';
import type { InstrumentScreenParams } from './instrumentScreen';

/** An event on an instrument's page. */
export const instrumentCalendarEventDetailsScreen = registerScreen<{ event: CalendarEvent; ticker: string }>({
  id: 'instrumentCalendarEventDetails',
  header: {
    TitleComponent: InstrumentCalendarEventDetailsHeaderTitle,
    // The title component draws the date of the event; this label is a fixed text that needs no
    // event.
    getLabel: (translate) => translate('instrument.upcoming-events.section.title'),
  },
  content: lazy(() =>
    import('./calendar/InstrumentCalendarEventDetailsContent').then((module) => module.InstrumentCalendarEventDetailsContent),
  ),
});

/**
 * Only the id of the event travels here, and the header looks the event up in the store. All three
 * params are listed as persistable below, so a new one needs a decision there too. The
 * instrument's screen takes the whole event instead and lists none.
 */
export type EconomicCalendarEventDetailsParams = {
  eventId: number;
  sourceUI: string;
  instrumentScreenMode: InstrumentScreenParams['mode'];
};

/** An event of the economic calendar. */
export const economicCalendarEventDetailsScreen = registerScreen<EconomicCalendarEventDetailsParams>({
  id: 'economicCalendarEventDetails',
  header: { TitleComponent: EconomicCalendarEventDetailsHeaderTitle, getLabel: (translate) => translate('ECalendar.title') },
  layouts: LayoutPresets.SingleColumn(InstrumentScreenIds),
  content: lazy(() => import('./calendar/CalendarEventDetailsScreenContent').then((module) => module.CalendarEventDetailsScreenContent)),
  persistableParams: ['eventId', 'sourceUI', 'instrumentScreenMode'],
});

/** What economies publish, day by day. */
export const economicCalendarScreen = registerScreen({
  id: 'economicCalendar',
  header: {
    getTitle: (translate) => translate('ECalendar.title'),
    buttons: [DatePickerHandle, EconomicCalendarFilterIcon],
  },
  layouts: LayoutPresets.ShortModal(['economicCalendarEventDetails']),
  content: lazy(() => import('./calendar/EconomicCalendarEventList').then((module) => module.EconomicCalendarEventList)),
});
