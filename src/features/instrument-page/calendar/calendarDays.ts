/*
 * Reads the events of a day, sets the chosen day and applies the filters. The search for the next
 * events combines all three, so it skips days whose events the filters would hide.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { localisationStore } from '@/core/l10n/localisationStore';
import type { EconomicCalendarEvent } from '@/core/schemas/economicCalendar';
import { type CalendarDate, addDays, toCalendarDate, toDeviceDate } from '@/core/util/calendarDate';
import { continuePress } from '@/core/util/unansweredPresses';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { useGetCalendarEvents } from '../calendarEvents';
import { economicCalendarEventsSlice, selectCalendarDay, selectCalendarGlobal } from './economicCalendarEventsSlice';

/**
 * Language and time zone are read at each call; UTC is used if the device gives no zone.
 */
export const readCalendarDay = (date: CalendarDate) =>
  useGetCalendarEvents.execute({
    path: { language: localisationStore.getState().currentTranslationLanguageCode, date },
    query: { timeZone: getDeviceTimeZone() ?? 'UTC' },
  });

export function selectCalendarDate(date: CalendarDate): void {
  dispatch(economicCalendarEventsSlice.actions.global.setSelectedDateTimestamp(toDeviceDate(date).getTime()));
}

type Filters = Pick<ReturnType<typeof selectCalendarGlobal>, 'impactFilters' | 'currencyFilters'>;

export function filterCalendarEvents(
  events: readonly EconomicCalendarEvent[],
  { impactFilters, currencyFilters }: Filters,
): readonly EconomicCalendarEvent[] {
  if (impactFilters.length === 0 && currencyFilters.length === 0) return events;
  // An empty filter doesn't restrict. Impact [3] alone keeps that priority in any currency; with
  // ['EUR'] added, both must match.
  return events.filter(
    ({ priority, currency }) =>
      (impactFilters.length === 0 || impactFilters.includes(priority)) &&
      (currencyFilters.length === 0 || currencyFilters.includes(currency)),
  );
}

/** Goes to the next day that has something to show, or on by a week. */
export async function showNextEvents(): Promise<void> {
  const shown = getReduxState(selectCalendarDay);
  const days = [1, 2, 3, 4, 5, 6, 7].map((count) => addDays(toCalendarDate(shown), count));
  // The days are asked for together, and the answers keep their order, so an index fits both
  // arrays.
  const answers = await continuePress(Promise.all(days.map(readCalendarDay)));
  const failure = answers.find((answer) => !answer.ok);
  // One failed day ends the search, since the next events might be on it.
  if (failure && !failure.ok) return failure.error.handle();
  // The customer has chosen another day during the wait, and that choice stands.
  if (getReduxState(selectCalendarDay) !== shown) return;
  const filters = getReduxState(selectCalendarGlobal);
  const next = answers.findIndex((answer) => answer.ok && filterCalendarEvents(answer.data, filters).length > 0);
  // If nothing is found the index is -1, and `at(-1)` gives the seventh day.
  selectCalendarDate(days.at(next)!);
}
