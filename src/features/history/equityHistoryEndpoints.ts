import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import {
  type EquityHistoryRecord,
  EquityHistoryRecordSchema,
  HistoryDetailsResponseSchema,
  HistorySummaryRowSchema,
  createRecordsReader,
} from './historyRecords';

const readRecords = createRecordsReader(EquityHistoryRecordSchema, 'history');

const PageSchema = z.object({
  data: z.array(EquityHistoryRecordSchema),
  hasNext: z.boolean(),
  /** What all records of the kind come to. */
  header: z.array(HistorySummaryRowSchema).nullish().catch(undefined),
});

type Page = Omit<z.output<typeof PageSchema>, 'data'> & {
  data: EquityHistoryRecord[];
  /** Of the last record, readable or not: the next page goes on from there. */
  oldest?: string;
};

export const EquityHistoryResponseSchema = PageSchema.extend({ data: z.array(z.unknown()) }).transform((page): Page => ({
  ...page,
  data: readRecords(page.data),
  oldest: page.data.map((record) => (record as { date?: unknown } | null)?.date).findLast((date) => typeof date === 'string'),
})) as unknown as z.ZodType<Page, z.input<typeof PageSchema>>;

const limit = 20;

export const useGetEquityHistoryForAccountAndType = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getEquityHistoryForAccountAndType',
      method: 'GET',
      path: '/rest/history/v2/:type',
      payload: {
        meta: { path: { type: z.string() }, query: { instrumentCode: z.string().optional() } },
        pagination: { query: { limit: z.number(), olderThan: z.string().optional() } },
      },
      response: EquityHistoryResponseSchema,
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    getNextPagePayload: ({ hasNext, oldest }) => (hasNext && oldest ? { query: { limit, olderThan: oldest } } : null),
  },
  entities: {
    extractEntitiesFromResponse: ({ data }) => data,
    extractEntityId: ({ detailsPath, date }) => `${detailsPath}/${date}`,
  },
});

export const useGetEquityHistoryRecordDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEquityHistoryRecordDetails',
      method: 'GET',
      path: '/rest/history/:type/:id',
      payload: { path: { type: z.string(), id: z.string() } },
      response: HistoryDetailsResponseSchema,
    },
  },
});
oldAfterMovedMoney(useGetEquityHistoryForAccountAndType, useGetEquityHistoryRecordDetails);
