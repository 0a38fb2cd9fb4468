/*
 * Ties the calendar's actions to their handlers, which are imported on demand through `load`.
 */
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { economicCalendarEventsSlice } from './economicCalendarEventsSlice';

const { group, global } = economicCalendarEventsSlice.actions;
const load = () => import('./economicCalendarEvents');

export const economicCalendarWorkflows = [
  createWorkflow({ on: group.fetch, policy: 'latest', load: async () => (await load()).onFetch }),
  createWorkflow({
    on: group.fetchEvent,
    policy: 'latest-per-id',
    // Different events can load side by side; the policy applies within one id.
    getId: ({ groupId }) => groupId,
    load: async () => (await load()).onFetchEvent,
  }),
  createWorkflow({
    on: [group.cacheForDate, global.resetSelectedDatesCache],
    policy: 'every',
    scope: 'app',
    // One handler for both actions: it tells them apart by the groupId, without which it lets go
    // of all the days it holds.
    load: async () => (await load()).keepRecentDays,
  }),
  createWorkflow({
    on: [global.hydrateFilters, global.setImpactFilters, global.setCurrencyFilters],
    policy: 'every',
    scope: 'app',
    load: async () => (await load()).keepFilters,
  }),
];
