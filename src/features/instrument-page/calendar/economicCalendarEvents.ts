/*
 * Handles the calendar's actions: loads days and single events into the store, holds on to
 * recently viewed days, and keeps the filters in local storage. A loaded day is added to its group
 * and then announced with cacheForDate, which leads to keepRecentDays. `readAt` and `recent` live
 * outside the store, for as long as the module does.
 */
import type { Action } from '@reduxjs/toolkit';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, pause, put, select, spawn, underLoader } from '@/core/centralStore/effects';
import { getCalendarEventLoader, getFetchEconomicCalendarEventDetails } from '@/core/centralStore/loaders';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import type { CalendarDate } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { useGetCalendarEvent } from '../calendarEvents';
import { readCalendarDay } from './calendarDays';
import { isFigureDue } from './calendarEventTexts';
import { type EconomicCalendarRoot, economicCalendarEventsSlice, selectCalendarResets } from './economicCalendarEventsSlice';

const {
  selectors: { selectEntities, selectEntity, selectGroupState },
  actions: { group, global },
} = economicCalendarEventsSlice;

const selectGroup =
  (groupId: string) =>
  ({ economicCalendarEvents }: EconomicCalendarRoot) =>
    selectGroupState(economicCalendarEvents, groupId);

/** Who leafs through the days waits for the last one only. */
export function* onFetch({ groupId }: { groupId: string }) {
  yield* pause(300);
  // The day after next doesn't stop it.
  yield* spawn(fetchDay, groupId);
}

/** When each day was last read. */
const readAt = new Map<string, number>();

function* fetchDay(groupId: string) {
  const events = yield* select(({ economicCalendarEvents }: EconomicCalendarRoot) => selectEntities(economicCalendarEvents, groupId));
  // An empty day is loaded under the loader. A day with events is read again quietly, and only if
  // one of its figures is due.
  if (!events?.length) yield* underLoader(getCalendarEventLoader(groupId), () => readDay(groupId));
  else if (events.some((event) => isFigureDue(event.date, event.current_value, readAt.get(groupId)))) yield* readDay(groupId, true);
}

function* readDay(groupId: string, isKnown = false) {
  const day = yield* select(selectGroup(groupId));
  if (!day) return;
  if (day.streamType === 'date') {
    // Taken before the request, so that a figure published while it runs doesn't count as read.
    const now = ServerTime.now();
    const result = yield* call(readCalendarDay, DateFormatters.universal['1970-01-01'](day.dateTimestamp ?? NaN) as CalendarDate);
    // The group may have gone during the request; nothing is written then.
    if (!(yield* select(selectGroup(groupId)))) return;
    // A failed second read leaves the known events and their status alone. `readAt` stays as it
    // was too, so the next fetch can try again.
    if (!result.ok) return isKnown ? undefined : yield* put(group.setFetchStatus(groupId, 'fail'));
    readAt.set(groupId, now);
    yield* put(group.addMany(groupId, result.data));
    yield* put(group.cacheForDate(groupId));
  }
  yield* put(group.setFetchStatus(groupId, 'success'));
}

export function* onFetchEvent({ groupId }: { groupId: string }) {
  // Group ids are text and event ids are numbers, hence the parsing. An event that is already in
  // the store, perhaps from its day, isn't fetched again.
  const isNeeded = yield* select(
    (state: EconomicCalendarRoot) =>
      !!selectGroup(groupId)(state) && !selectEntity(state.economicCalendarEvents, Number.parseInt(groupId, 10)),
  );
  if (!isNeeded) return;
  yield* underLoader(getFetchEconomicCalendarEventDetails(groupId), function* () {
    const result = yield* call(useGetCalendarEvent.execute, { path: { eventId: groupId } });
    if (result.ok) yield* put(group.addOne(groupId, result.data));
    yield* put(group.setFetchStatus(groupId, result.ok ? 'success' : result.error.statusCode === 404 ? 'gone' : 'fail'));
  });
}

const MOST_RECENT_DAYS = 10;
/** The oldest first. */
const recent = { days: [] as string[], resets: 0 };

export function keepRecentDays(action: Action & { groupId?: string }): void {
  const resets = getReduxState(selectCalendarResets);
  // A reset took the groups, and with them these holds.
  if (recent.resets !== resets) Object.assign(recent, { days: [], resets });
  const { groupId } = action;
  if (groupId === undefined) {
    // splice(0) empties the list before the first unref goes out.
    for (const day of recent.days.splice(0)) dispatch(group.unref(day));
    return;
  }
  if (recent.days.includes(groupId) || !getReduxState(selectGroup(groupId))) return;
  recent.days.push(groupId);
  dispatch(group.ref(groupId));
  // The eleventh day pushes out the oldest. A day that is viewed again keeps its old place in the
  // list.
  if (recent.days.length > MOST_RECENT_DAYS) dispatch(group.unref(recent.days.shift()!));
}

export function keepFilters(action: Action): void {
  if (global.setImpactFilters.match(action)) {
    void appLocalStorage.set('economicCalendarImpactFilters', [...action.payload]);
  } else if (global.setCurrencyFilters.match(action)) {
    void appLocalStorage.set('economicCalendarCurrencyFilters', [...action.payload]);
  } else {
    // Left for hydrateFilters. What is dispatched here comes back to this function as a set action
    // and is stored once more, unchanged. Empty lists are skipped.
    const impacts = appLocalStorage.get('economicCalendarImpactFilters');
    const currencies = appLocalStorage.get('economicCalendarCurrencyFilters');
    if (impacts?.length) dispatch(global.setImpactFilters(impacts));
    if (currencies.length > 0) dispatch(global.setCurrencyFilters(currencies));
  }
}
