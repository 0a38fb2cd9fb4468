/*
 * Describes the calendar's endpoints and the events of an instrument, whose types are derived from
 * the zod schemas. Responses are checked against these schemas, so a changed field has to be
 * changed here first. Instrument events are one union of three kinds, while the economic
 * calendar's own events use a separate, flat schema.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import {
  CalendarEventPrioritySchema,
  EconomicCalendarEventIndicatorSchema,
  EconomicCalendarEventSchema,
} from '@/core/schemas/economicCalendar';
import { tolerantArray } from '@/core/schemas/tolerant';

/**
 * Spread into each kind of event below, so these can be read without looking at `type`.
 */
const common = {
  id: z.number(),
  date: z.string(),
  name: z.string().nullish(),
  /** Names of texts, which come before what the service wrote. */
  nameLocalizationKey: z.string().nullish(),
  description: z.string().nullish(),
  descriptionLocalizationKey: z.string().nullish(),
  currency: z.string().nullish(),
  /** Tickers. */
  impactedInstruments: z.array(z.string()),
};

/**
 * Checking `type` narrows `context` to the fields of that kind. An event of another type doesn't
 * parse. `allDay` and `tentative` are numbers that readers take as flags, with 0 for no.
 */
export const CalendarEventSchema = z.discriminatedUnion('type', [
  z.object({
    ...common,
    type: z.literal('ECONOMIC'),
    context: z.object({
      countryName: z.string(),
      priority: CalendarEventPrioritySchema,
      allDay: z.number(),
      /** Its time isn't fixed yet. */
      tentative: z.number(),
      currentValue: z.string(),
      previousValue: z.string(),
      estimatedValue: z.string(),
      indicatorId: z.number(),
      hasChart: z.boolean(),
    }),
  }),
  z.object({
    ...common,
    type: z.literal('DIVIDEND'),
    /** The amount is that of one share. */
    context: z.object({ exDate: z.string(), payableDate: z.string(), grossAmount: z.number() }),
  }),
  z.object({ ...common, type: z.literal('ADR_FEE'), context: z.object({ feeRate: z.number() }) }),
]);
export type CalendarEvent = z.output<typeof CalendarEventSchema>;
export type EconomicEvent = Extract<CalendarEvent, { type: 'ECONOMIC' }>;

export const useGetCalendarEventsForInstrument = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCalendarEventsForInstrument',
      method: 'GET',
      path: '/rest/calendar-events/v2/by-instrument/:languageCode',
      payload: { path: { languageCode: z.string() }, query: { ticker: z.string() } },
      response: tolerantArray(CalendarEventSchema),
    },
    options: { retryAttempts: 2 },
  },
});

/**
 * A plain array, unlike the tolerant ones for events: one entry that doesn't fit fails the whole
 * response.
 */
export const useGetEconomicEventIndicatorData = createUseEndpoint({
  endpoint: {
    route: {
      name: 'useGetEconomicEventIndicatorData',
      method: 'GET',
      path: '/ecalendar/events/indicator-history',
      payload: { query: { indicator_id: z.number() } },
      response: z.array(EconomicCalendarEventIndicatorSchema),
    },
  },
});

/** The central store is these events' home. */
const options = { staleAfterMs: 0, garbageCollectAfterMs: 0 };

/**
 * The events of one day in the flat shape that the store's slice holds, without a `context`.
 */
export const useGetCalendarEvents = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCalendarEvents',
      method: 'GET',
      path: '/ecalendar/events/:language/:date',
      payload: { path: { language: z.string(), date: z.string() }, query: { timeZone: z.string() } },
      response: tolerantArray(EconomicCalendarEventSchema),
    },
  },
  options,
});

/**
 * The id is text because onFetchEvent passes its groupId on as it is. That caller uses `execute`
 * and puts the result into the store itself.
 */
export const useGetCalendarEvent = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCalendarEvent',
      method: 'GET',
      path: '/ecalendar/event/:eventId',
      payload: { path: { eventId: z.string() } },
      response: EconomicCalendarEventSchema,
    },
  },
  options,
});
