/*
 * Defines the requests of crypto history: the paginated search, the details of a record and the
 * lists behind the filters, each with a schema for its response. The search does the most with its
 * answer, reading the records apart from the page around them and working out the cursor that the
 * next request carries.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import {
  type CryptoHistoryRecord,
  CryptoHistoryRecordSchema,
  HistoryDetailsResponseSchema,
  HistoryPredefinedPeriodsSchema,
  HistorySummaryRowSchema,
  createRecordsReader,
} from './historyRecords';

const readRecords = createRecordsReader(CryptoHistoryRecordSchema, 'crypto history');

/**
 * A summary that does not parse becomes undefined instead of failing the whole page.
 */
const PageSchema = z.object({
  data: z.array(CryptoHistoryRecordSchema),
  /** What the chosen filters come to. */
  header: z.array(HistorySummaryRowSchema).nullish().catch(undefined),
});

type Page = Omit<z.output<typeof PageSchema>, 'data'> & {
  data: CryptoHistoryRecord[];
  /** The last record's id, where another page may follow. */
  cursor?: number;
};

/**
 * Both the page size asked for and the measure of a full page. The two must agree: if fewer were
 * asked for than are tested against, paging would stop after the first page.
 */
const limit = 20;

/**
 * The records are let through as unknown, so an odd one does not fail the page here, and
 * `readRecords` deals with them afterwards. The cast restores the strict input type that this
 * loosening loses.
 */
export const CryptoHistoryResponseSchema = PageSchema.extend({ data: z.array(z.unknown()) }).transform((page): Page => {
  // Taken from the raw records, so the cursor does not depend on what `readRecords` makes of them.
  // An entry may be null, hence the `?.`.
  const ids = page.data.map((record) => (record as { id?: unknown } | null)?.id);
  // With 20 records ending in id 481 the cursor is 481; if that last id is not a number, the
  // nearest one before it that is serves. With 19 records there is no cursor and paging ends. A
  // history of exactly 20 costs one more request, whose empty page ends it.
  const cursor = page.data.length < limit ? undefined : ids.findLast((id) => typeof id === 'number');
  return { ...page, data: readRecords(page.data), cursor };
}) as unknown as z.ZodType<Page, z.input<typeof PageSchema>>;

/**
 * Optional like the rest of the body, so `{}` is valid: it is the search without filters.
 */
const texts = z.array(z.string()).optional();

export const useSearchCryptoHistory = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'searchCryptoHistory',
      method: 'POST',
      path: '/rest/crypto-history/v1/search',
      payload: {
        meta: {
          body: z.object({
            types: texts,
            statuses: texts,
            tickers: texts,
            periodStart: z.string().optional(),
            periodEnd: z.string().optional(),
          }),
        },
        pagination: { query: { limit: z.number(), cursor: z.number().optional() } },
      },
      response: CryptoHistoryResponseSchema,
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    // Null ends the paging. The test is against undefined, so an id of 0 would still count as a
    // cursor.
    getNextPagePayload: ({ cursor }) => (cursor === undefined ? null : { query: { limit, cursor } }),
  },
  entities: { extractEntitiesFromResponse: ({ data }) => data, extractEntityId: ({ id }) => id },
});

export const useGetCryptoHistoryRecordDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoHistoryRecordDetails',
      method: 'GET',
      path: '/rest/crypto-history/v1/records/:id',
      payload: { path: { id: z.number() } },
      response: HistoryDetailsResponseSchema,
    },
  },
});
// Must come after both definitions, as a `const` cannot be used before it is set. The lists for
// the filters are not included.
oldAfterMovedMoney(useSearchCryptoHistory, useGetCryptoHistoryRecordDetails);

export const useGetCryptoHistoryAvailablePeriods = createUseEndpoint({
  endpoint: {
    route: {
      name: 'useGetCryptoHistoryAvailablePeriods',
      method: 'GET',
      path: '/rest/crypto-history/v1/available-periods',
      response: HistoryPredefinedPeriodsSchema,
    },
  },
});

/** The label is the key of a text. */
export const HistoryFilterSchema = z.object({
  label: z.string(),
  value: z.string(),
  context: z
    .record(z.string(), z.string())
    .nullish()
    .transform((context) => context ?? undefined),
});
/**
 * The output type, in which the transform has already turned a null `context` into undefined.
 */
export type HistoryFilter = z.output<typeof HistoryFilterSchema>;

/** By name: "TYPE" or "STATUS". */
export const useGetCryptoHistoryFilters = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoHistoryFilters',
      method: 'GET',
      path: '/rest/crypto-history/v1/filters/:filterName',
      payload: { path: { filterName: z.string() } },
      response: z.array(HistoryFilterSchema),
    },
  },
});

/**
 * `ticker` is the value a filter holds, `prettyName` is for display.
 */
const CoinSchema = z.object({ prettyName: z.string(), ticker: z.string() });
export type CryptoHistoryCoin = z.output<typeof CoinSchema>;

export const useGetCryptoHistoryTickersForAccount = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoHistoryTickersForAccount',
      method: 'GET',
      path: '/rest/crypto-history/v1/tickers',
      response: z.array(CoinSchema),
    },
  },
});
