/*
 * Declares the requests for the CFD history: paged lists, a tax total, single records and the move
 * between dealers. Lists by page number share one factory and go on while the response names a
 * next page; the others build a cursor from their last raw records. In both kinds the rows pass
 * through a records reader, so an unreadable row leaves the rest of its page usable, and the
 * cursor is taken from the rows as they came. At load, the lists, the tax total and a position's
 * steps are also handed to `oldAfterMovedMoney`.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import type { EndpointDescription } from '@/core/api/endpointTypes';
import { TradingDirectionSchema } from '@/core/schemas/tradingDirection';
import { ServerTime } from '@/core/util/serverTime';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { CfdHistoryDealerMigrationResponseSchema } from './cfd/cfdHistoryDealerMigration';
import {
  CfdHistoryDividendSchema,
  CfdHistoryDividendsResponseSchema,
  CfdHistoryOrderSchema,
  CfdHistoryOrdersResponseSchema,
  CfdHistoryOvernightHoldingFeeResponseSchema,
  CfdHistoryPositionSchema,
  CfdHistoryPositionsResponseSchema,
  CfdHistoryTransactionsResponseSchema,
} from './cfdHistorySchemas';
import { createRecordsReader } from './historyRecords';

/**
 * Both the size asked for and the measure of a full page in `listWithCursor`: if a list asked for
 * fewer than this, its first page would look like its last.
 */
const limit = 20;

/** The list of records in a page, of which one that can't be read costs itself alone. */
function readable<Schema extends z.ZodType>(schema: Schema, name: string) {
  const read = createRecordsReader(schema as z.ZodType<z.output<Schema>>, name);
  // The array is read as unknown values first, so a bad row can't fail the page's schema; the
  // casts then give back the row types that this hides.
  return z.array(z.unknown()).transform(read) as unknown as z.ZodType<z.output<Schema>[], z.input<Schema>[]>;
}

/** An account from before a move to another dealer is named; without one it is the current account. */
const ofAccount = { migratedAccountId: z.number().optional() };

/**
 * The optional account and event type belong to `meta`, apart from the page numbers, so going to
 * the next page changes the `pagination` part alone.
 */
function createNumberedPages<Page extends { data: { id: string }[]; nextPage?: number }, Input>(
  name: string,
  path: string,
  response: z.ZodType<Page, Input>,
  interceptors?: EndpointDescription['interceptors'],
) {
  return createUsePaginatedEndpoint({
    endpoint: {
      route: {
        name,
        method: 'GET',
        path,
        payload: {
          meta: { query: { ...ofAccount, eventType: z.literal('closed').optional() } },
          pagination: { query: { page: z.number(), perPage: z.number() } },
        },
        response,
      },
      interceptors,
    },
    pagination: {
      firstPagePayload: { query: { page: 1, perPage: limit } },
      // A missing `nextPage` ends the list. The schema has already turned 0 and unreadable values
      // into undefined, and a link such as "/orders?size=20&page=4" into 4, which asks for page 4
      // with 20 rows.
      getNextPagePayload: ({ nextPage }) => (nextPage ? { query: { page: nextPage, perPage: limit } } : null),
    },
    entities: { extractEntitiesFromResponse: ({ data }): Page['data'][number][] => data, extractEntityId: ({ id }) => id },
  });
}

/** What each closing brought, also of a part. With the event type "closed" it is one record for each position, with all it has brought. */
export const useGetCfdHistoryPositions = createNumberedPages(
  'getCfdHistoryPositions',
  '/rest/reports/v2/positions',
  CfdHistoryPositionsResponseSchema.extend({ data: readable(CfdHistoryPositionSchema, 'closed CFD positions') }),
);

export const useGetCfdHistoryOrders = createNumberedPages(
  'getCfdHistoryOrders',
  '/rest/reports/orders',
  CfdHistoryOrdersResponseSchema.extend({ data: readable(CfdHistoryOrderSchema, 'CFD orders') }),
  [
    async (request, context) => {
      // Worked out for each request, not once at load, so that the end follows the server's clock;
      // the start is 1970-01-01T00:00:00.000Z.
      const period = { from: new Date(0).toISOString(), to: new Date(ServerTime.now()).toISOString() };
      // Spread first, the query keeps its page and account, while `filter`, `from` and `to`
      // replace any of the same name.
      request.query = { ...request.query, filter: 'all', ...period };
      return context.continue();
    },
  ],
);

export const useGetCfdHistoryDividends = createNumberedPages(
  'getCfdHistoryDividends',
  '/rest/reports/v2/dividends',
  CfdHistoryDividendsResponseSchema.extend({ data: readable(CfdHistoryDividendSchema, 'CFD dividend adjustments') }),
);

/**
 * The row schema is taken out of the response's array, so the two forms of a fee, one amount or
 * gross and net, stay defined in one place.
 */
export const useGetCfdHistoryOvernightHoldingFees = createNumberedPages(
  'getCfdHistoryOvernightHoldingFee',
  '/rest/reports/overnight-holding-fee',
  CfdHistoryOvernightHoldingFeeResponseSchema.extend({
    data: readable(CfdHistoryOvernightHoldingFeeResponseSchema.shape.data.element, 'overnight holding fees'),
  }),
);

/**
 * The row schema carries the transform that signs the amounts, so rows that come out of this list
 * are already negative where money left.
 */
export const useGetCfdHistoryTransactions = createNumberedPages(
  'getCfdHistoryTransactions',
  '/rest/reports/transactions',
  CfdHistoryTransactionsResponseSchema.extend({
    data: readable(CfdHistoryTransactionsResponseSchema.shape.data.element, 'CFD transactions'),
  }),
);

// Lists that go on from their last record, readable or not

const findLast = (records: readonly unknown[], key: string): unknown =>
  records.map((record) => (record as Record<string, unknown> | null)?.[key]).findLast((value) => value !== undefined);

/**
 * Serves both as a row of the list and as the answer of the details request, so a field made
 * required here is demanded of both.
 */
export const CfdHistoryInterestOnCashDetailsSchema = z.object({
  id: z.string(),
  executionDate: z.number(),
  interestGrossAmount: z.number(),
  interestNetAmount: z.number(),
  withholdTax: z.number().optional(),
  taxRate: z.number().optional(),
  description: z.string(),
  currency: z.string(),
  tax: z.number().optional(),
  taxEUR: z.number().optional(),
  isTaxPending: z.boolean().optional(),
});
export type CfdHistoryInterestOnCash = z.output<typeof CfdHistoryInterestOnCashDetailsSchema>;

const InterestPageSchema = z.object({
  interests: z.array(CfdHistoryInterestOnCashDetailsSchema),
  hasNext: z.boolean(),
  /** Of all pages. */
  sum: z.number(),
});
type InterestPage = z.output<typeof InterestPageSchema> & { oldest?: number };
const readInterests = createRecordsReader(CfdHistoryInterestOnCashDetailsSchema, 'interest on CFD cash');

/**
 * With 20 rows of which the last has a bad amount but an execution date of 500, 19 come out and
 * the next page still asks for `olderThan` 500. A cursor from the readable rows would fetch the
 * last one again.
 */
export const useGetCfdHistoryInterestOnCashData = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getCfdHistoryInterestOnCashData',
      method: 'GET',
      path: '/rest/reports/interest/v2',
      payload: { meta: {}, pagination: { query: { limit: z.number(), olderThan: z.number().optional() } } },
      response: InterestPageSchema.extend({ interests: z.array(z.unknown()) }).transform((page) => ({
        ...page,
        interests: readInterests(page.interests),
        oldest: findLast(page.interests, 'executionDate'),
      })) as unknown as z.ZodType<InterestPage, z.input<typeof InterestPageSchema>>,
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    // `hasNext` alone is not enough: without a date the query would be that of the first page
    // again, and the list might not end.
    getNextPagePayload: ({ hasNext, oldest }) => (hasNext && oldest !== undefined ? { query: { limit, olderThan: oldest } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ interests }) => interests, extractEntityId: ({ id }) => id },
});

/** `next` is absent after the last page. */
function listWithCursor<Schema extends z.ZodType, Cursor extends object>(
  schema: Schema,
  name: string,
  getCursor: (records: readonly unknown[]) => Cursor,
) {
  const read = createRecordsReader(schema as z.ZodType<z.output<Schema>>, name);
  // The length is taken from the raw records: 20 received with one unreadable give 19 rows and a
  // cursor, while 19 received are the last page. A list of exactly 20 costs one more request,
  // which brings nothing and so ends it.
  const page = z
    .array(z.unknown())
    .transform((records) => ({ records: read(records), next: records.length < limit ? undefined : getCursor(records) }));
  return page as unknown as z.ZodType<{ records: z.output<Schema>[]; next?: Cursor }, z.input<Schema>[]>;
}

const TaxEventSchema = z.object({
  /** Opens the income that was taxed. */
  incomeId: z.string(),
  taxEventId: z.number(),
  type: z.string(),
  amount: z.number(),
  currency: z.string(),
  time: z.string(),
  direction: TradingDirectionSchema.optional(),
  code: z.string().optional(),
  quantity: z.number().optional(),
});
export type CfdHistoryTaxEvent = z.output<typeof TaxEventSchema>;

/**
 * Two cursors go together, the time and the id of the last event. Their casts are not checked at
 * run time, since they are read from raw records.
 */
export const useGetCfdHistoryTaxesData = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getCfdHistoryTaxesData',
      method: 'GET',
      path: '/rest/reports/taxes',
      payload: {
        meta: {},
        pagination: { query: { limit: z.number(), dateTimeCursor: z.string().optional(), idCursor: z.number().optional() } },
      },
      response: listWithCursor(TaxEventSchema, 'taxes of a CFD account', (events) => ({
        dateTimeCursor: findLast(events, 'time') as string,
        idCursor: findLast(events, 'taxEventId') as number,
      })),
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    getNextPagePayload: ({ next }) => (next ? { query: { limit, ...next } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ records }) => records, extractEntityId: ({ taxEventId }) => taxEventId },
});

export const useGetCfdHistoryTaxesTotal = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdHistoryTaxesTotal',
      method: 'GET',
      path: '/rest/reports/taxes/total-amount',
      response: z.object({ totalAmount: z.number(), currency: z.string() }),
    },
  },
});

/**
 * `time` is required for more than display: it is also the cursor from which the next page goes
 * on.
 */
const PositionStepSchema = z.object({
  id: z.string(),
  type: z.string(),
  time: z.string(),
  direction: TradingDirectionSchema.optional(),
  quantity: z.number().optional(),
  price: z.number().optional(),
  amount: z.number().optional(),
});
export type CfdPositionStep = z.output<typeof PositionStepSchema>;

/** All that has happened to one position. */
export const useGetCfdPositionHistory = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getCfdPositionHistory',
      method: 'GET',
      path: '/rest/reports/v2/positions/:positionId/history',
      payload: {
        meta: { path: { positionId: z.string() }, query: ofAccount },
        pagination: { query: { limit: z.number(), fromExclusive: z.string().optional() } },
      },
      response: listWithCursor(PositionStepSchema, 'history of a CFD position', (steps) => ({
        fromExclusive: findLast(steps, 'time') as string,
      })),
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    getNextPagePayload: ({ next }) => (next ? { query: { limit, ...next } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ records }) => records, extractEntityId: ({ id }) => id },
});

// Runs once when the module loads and must stay below the hooks it names, as a `const` used before
// its line throws. The hooks for one record and for the dealer migration are not passed.
oldAfterMovedMoney(
  useGetCfdHistoryPositions,
  useGetCfdHistoryOrders,
  useGetCfdHistoryTransactions,
  useGetCfdHistoryDividends,
  useGetCfdHistoryOvernightHoldingFees,
  useGetCfdHistoryInterestOnCashData,
  useGetCfdHistoryTaxesData,
  useGetCfdHistoryTaxesTotal,
  useGetCfdPositionHistory,
);

// One record

export const useGetCfdHistoryPosition = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdHistoryPosition',
      method: 'GET',
      path: '/rest/reports/v2/positions/:id',
      payload: { path: { id: z.string() }, query: { ...ofAccount, eventId: z.string().optional() } },
      response: CfdHistoryPositionSchema,
    },
  },
});

/**
 * The record goes through its plain schema, not a records reader, as there are no other rows to
 * save. `method` and `payload` stand after the spread, so a route can't replace them.
 */
const createDetailsEndpoint = <Response extends z.ZodType>(route: { name: string; path: string; response: Response }) =>
  createUseEndpoint({ endpoint: { route: { ...route, method: 'GET', payload: { path: { id: z.string() } } } } });

export const useGetCfdHistoryDividendDetails = createDetailsEndpoint({
  name: 'getCfdHistoryDividendDetails',
  path: '/rest/reports/v2/dividends/:id',
  response: CfdHistoryDividendSchema,
});

export const useGetCfdHistoryOrderDetails = createDetailsEndpoint({
  name: 'getCfdHistoryOrderDetails',
  path: '/rest/reports/orders/:id',
  response: CfdHistoryOrderSchema,
});

/**
 * Amounts must be numbers here; text such as "7 EUR", which the rows of the list accept, fails.
 * The position's id is a number too, while dividends have it as text.
 */
const OvernightHoldingFeeDetailsSchema = z.object({
  positionId: z.number(),
  displayId: z.string(),
  ticker: z.string(),
  timeCreated: z.string(),
  positionSize: z.number(),
  direction: TradingDirectionSchema,
  incomeTaxes: z.number().optional(),
  incomeTaxesCorrection: z.number().optional(),
  rateInstrumentCurrency: z.number().optional(),
  totalInterestInstrumentCurrency: z.number().optional(),
  totalInterestAccountCurrency: z.number(),
  fxRate: z.number().optional(),
});
export type CfdHistoryOvernightHoldingFeeDetails = z.output<typeof OvernightHoldingFeeDetailsSchema>;

export const useGetCfdHistoryOvernightHoldingFeeDetails = createDetailsEndpoint({
  name: 'getCfdHistoryOvernightHoldingFeeDetails',
  path: '/rest/reports/overnight-holding-fee/:id/details',
  response: OvernightHoldingFeeDetailsSchema,
});

export const useGetCfdHistoryInterestOnCashDetails = createDetailsEndpoint({
  name: 'getCfdHistoryInterestOnCashDetails',
  path: '/rest/reports/v2/interests/:id',
  response: CfdHistoryInterestOnCashDetailsSchema,
});

/** The account that the customer had before they moved to another dealer, if they did. */
export const useGetCfdHistoryDealerMigration = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdHistoryDealerMigration',
      method: 'GET',
      path: '/rest/reports/dealer-migration',
      response: CfdHistoryDealerMigrationResponseSchema.optional(),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
