/*
 * Describes what the pie history service answers and makes the hooks that ask it: a paginated
 * search, a short preview, the details of one event, and the choices for the two filters. Events
 * pass through a reader of their own on the way in, for the search and the preview alike. The
 * schemas also give the types that the rows and screens work with.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { RoundUpsTransactionSchema } from '@/core/schemas/roundUps';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { HistoryDetailsRowSchema, HistoryLocalizedTextSchema, HistoryPredefinedPeriodsSchema, createRecordsReader } from './historyRecords';

/** A type that this version doesn't know has a plain icon. */
export const PieHistoryEventSchema = z.object({
  id: z.number(),
  type: z.string(),
  hasAdditionalDetails: z.boolean(),
  mainInfo: HistoryLocalizedTextSchema.optional(),
  date: z.string(),
  /** One that can't be read costs its page, not the event. */
  metadata: RoundUpsTransactionSchema.optional().catch(undefined),
});
/**
 * The type after parsing, in which metadata that couldn't be read is already undefined.
 */
export type PieHistoryEvent = z.output<typeof PieHistoryEventSchema>;

/**
 * The service's mark for the next page is left unknown, since it is only sent back as it came.
 */
const AnswerSchema = z.object({ historyEvents: z.array(PieHistoryEventSchema), nextPage: z.unknown().optional() });
type Answer = z.output<typeof AnswerSchema>;
const readEvents = createRecordsReader(PieHistoryEventSchema, 'history of a pie');
/**
 * The events are first let through as unknown, so one at odds with its schema doesn't fail the
 * answer at this step; readEvents then reads them. The cast gives back the input type that the
 * extension widened to a list of unknowns.
 */
const SearchAnswerSchema = AnswerSchema.extend({ historyEvents: z.array(z.unknown()) }).transform((answer): Answer => ({
  ...answer,
  historyEvents: readEvents(answer.historyEvents),
})) as unknown as z.ZodType<Answer, z.input<typeof AnswerSchema>>;

/**
 * Shared by the search and the preview. The preview sends neither filters nor a page, and its
 * caller sets the limit.
 */
const SEARCH_PATH = '/rest/pies-history/pies/:pieId/v1/events/search';
const path = { pieId: z.number() };
const limit = 40;

/**
 * The payload has two parts. What the caller passes, the pie and the filters, is meta and holds
 * for all pages; the limit and the page mark are pagination, and are filled in by the functions
 * below.
 */
export const useSearchPieHistory = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'searchPieHistory',
      method: 'POST',
      path: SEARCH_PATH,
      payload: {
        meta: {
          path,
          body: z.object({
            types: z.array(z.string()).optional(),
            periodStart: z.string().optional(),
            periodEnd: z.string().optional(),
          }),
        },
        pagination: { query: { limit: z.number() }, body: z.object({ page: z.unknown().optional() }) },
      },
      response: SearchAnswerSchema,
    },
  },
  pagination: {
    firstPagePayload: { query: { limit }, body: {} },
    // A missing or otherwise falsy mark ends the list. Each further request repeats the limit of
    // 40 in the query and carries the mark in its body.
    getNextPagePayload: ({ nextPage }) => (nextPage ? { query: { limit }, body: { page: nextPage } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ historyEvents }) => historyEvents, extractEntityId: ({ id }) => id },
});
oldAfterMovedMoney(useSearchPieHistory);

/** A pie's latest events. @public */
export const useGetPieHistoryPreview = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieHistoryPreview',
      method: 'POST',
      path: SEARCH_PATH,
      payload: { path, query: { limit: z.number() } },
      response: SearchAnswerSchema,
    },
  },
});

/**
 * One holding touched by an event. Only the heading and the avatar's ticker are certain to be
 * there for display, so the other texts and the share need a check before use.
 */
const InstrumentRowSchema = z.object({
  id: z.number(),
  type: z.string(),
  hasAdditionalDetails: z.boolean(),
  heading: HistoryLocalizedTextSchema,
  subHeading: HistoryLocalizedTextSchema.optional(),
  mainInfo: HistoryLocalizedTextSchema.optional(),
  additionalInfo: HistoryLocalizedTextSchema.optional(),
  avatar: z.object({ ticker: z.string(), currentShare: z.number().optional() }),
});
export type PieHistoryInstrumentRow = z.output<typeof InstrumentRowSchema>;

/**
 * The type decides which fields a section has. A new kind of section needs a member here, as the
 * union rejects a type it doesn't list, and the whole answer with it.
 */
export const PieHistoryEventDetailsSchema = z.object({
  sections: z.array(
    z.discriminatedUnion('type', [
      z.object({ type: z.literal('INFO'), rows: z.array(HistoryDetailsRowSchema) }),
      z.object({
        type: z.literal('INSTRUMENTS'),
        subsections: z.array(z.object({ title: HistoryLocalizedTextSchema.optional(), rows: z.array(InstrumentRowSchema) })),
      }),
    ]),
  ),
});

/**
 * Needs the event's id beside the pie's, and the kind of details in the query.
 */
export const useGetPieHistoryDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieHistoryDetails',
      method: 'GET',
      path: '/rest/pies-history/pies/:pieId/v1/events/:eventId/additional-details',
      payload: { path: { ...path, eventId: z.number() }, query: { additionalDetailsType: z.string() } },
      response: PieHistoryEventDetailsSchema,
    },
  },
});

/**
 * Asked for each pie, unlike the types below, which take no path.
 */
export const useGetPiesHistoryPeriods = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPiesHistoryPeriods',
      method: 'GET',
      path: '/rest/pies-history/pies/:pieId/v1/periods/available',
      payload: { path },
      response: HistoryPredefinedPeriodsSchema,
    },
  },
});

/**
 * Gives a key, not a text: BUY_STOCKS becomes pies-history.event.BUY_STOCKS. Titles of rows and
 * labels of filters both use it, so an event is called the same in both places, and whoever shows
 * it must translate it first.
 */
export const getPieHistoryEventTypeTranslationText = (type: string): string => `pies-history.event.${type}`;

/** The same for every pie. */
export const useGetPiesHistoryTypes = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPiesHistoryTypes',
      method: 'GET',
      path: '/rest/pies-history/v1/filters/available',
      response: z.array(z.string().transform((value) => ({ label: getPieHistoryEventTypeTranslationText(value), value }))),
    },
  },
});
