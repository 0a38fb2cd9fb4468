import { createGroupSlice } from '@/core/centralStore/createGroupSlice';
import type { CalendarEventPriority, EconomicCalendarEvent } from '@/core/schemas/economicCalendar';
import { getToday, toDeviceDate } from '@/core/util/calendarDate';

/** "gone": of one event, which can't be tried again. */
type FetchStatus = 'success' | 'fail' | 'gone';

export type EconomicCalendarGroup = {
  /** Absent until the first load has ended. */
  fetchStatus?: FetchStatus;
  /** A group without it holds the one event that it is named after. */
  streamType?: 'date';
  dateTimestamp?: number;
};

type Global = {
  /** Empty ones let everything through. */
  impactFilters: readonly CalendarEventPriority[];
  currencyFilters: readonly string[];
  /** Null until the customer chooses a day: today, also in an app that was started yesterday. */
  selectedDateTimestamp: number | null;
};

const initialGlobalState: Global = { impactFilters: [], currencyFilters: [], selectedDateTimestamp: null };

/** Economic events by the day, or by the details page, that they were loaded for. */
export const economicCalendarEventsSlice = createGroupSlice<EconomicCalendarEvent, EconomicCalendarGroup>('id')({
  name: 'economicCalendarEvents',
  initialGlobalState,
  reducers: {
    group: {
      fetch() {},
      fetchEvent() {},
      /** Keeps a day that was looked at, so that going back to it is instant. */
      cacheForDate() {},
      setFetchStatus(group, { payload }: { payload: FetchStatus }) {
        group.fetchStatus = payload;
      },
    },
    global: {
      hydrateFilters() {},
      setImpactFilters(global, { payload }: { payload: readonly CalendarEventPriority[] }) {
        global.impactFilters = [...payload];
      },
      setCurrencyFilters(global, { payload }: { payload: readonly string[] }) {
        global.currencyFilters = [...payload];
      },
      setSelectedDateTimestamp(global, { payload }: { payload: number }) {
        global.selectedDateTimestamp = payload;
      },
      resetSelectedDatesCache() {},
    },
  },
});

export type EconomicCalendarRoot = { economicCalendarEvents: ReturnType<typeof economicCalendarEventsSlice.reducer> };

export const selectCalendarGlobal = ({ economicCalendarEvents }: EconomicCalendarRoot) => economicCalendarEvents.global;
export const selectCalendarDay = (root: EconomicCalendarRoot): number =>
  selectCalendarGlobal(root).selectedDateTimestamp ?? toDeviceDate(getToday()).getTime();
export const selectCalendarResets = ({ economicCalendarEvents }: EconomicCalendarRoot) => economicCalendarEvents.resets;
