import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { type TradingType, TradingTypeSchema } from '@/core/schemas/accountKinds';
import { tolerantArray } from '@/core/schemas/tolerant';
import { reportError } from '@/core/util/reportError';
import { Time } from '@/core/util/time';
import { CfdInstrumentDeprecatedSchema, type Instrument, InstrumentSchema, InstrumentTradingStatusesSchema } from './instrument';
import { parseInstruments, updateDisabledInstruments, updateInstruments } from './instrumentsStore';

let isReported = false;

/** A record that can't be read costs itself, not the catalogue. */
export const readInstruments = (records: readonly unknown[]): Instrument[] =>
  records.flatMap((record) => {
    const result = InstrumentSchema.safeParse(record);
    if (result.success) return [result.data];
    if (!isReported) reportError(result.error, 'Record of the catalogue');
    isReported = true;
    return [];
  });

const answerNoTickers: Interceptor = async ({ body }, context) => ((body as string[]).length > 0 ? context.continue() : context.ok([]));

/** The catalogue keeps what it brings: read from there, and fetch with `fetchInstrumentsByTickers`. */
export const useGetInstrumentsByTickers = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsByTickers',
      method: 'POST',
      path: '/instrumentarium/v2/instruments/find',
      payload: { body: z.array(z.string()) },
      response: z.array(z.unknown()).transform(readInstruments),
    },
    interceptors: [answerNoTickers],
    options: { isForEverybody: true },
  },
  writeTo(records, { body }) {
    const catalogue = parseInstruments(records);
    updateInstruments(catalogue);
    const unknown = body.filter((ticker) => !Object.hasOwn(catalogue.instrumentsByTicker, ticker));
    updateDisabledInstruments({ isInstrumentDisabledByTicker: Object.fromEntries(unknown.map((ticker) => [ticker, true])) });
  },
  // An answer kept here as well would stand in the way of fetching it again.
  options: { staleAfterMs: 0 },
});

export const useGetCfdInstrumentsByTickersDeprecated = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdInstrumentsByTickersDeprecated',
      method: 'POST',
      path: '/rest/instruments/ALL/0',
      payload: { body: z.array(z.string()) },
      response: tolerantArray(CfdInstrumentDeprecatedSchema),
    },
    interceptors: [answerNoTickers],
  },
  writeTo: (records) => updateInstruments(parseInstruments(records)),
  options: { staleAfterMs: 0 },
});

/** Whether it is suspended, or just open for closing positions; both are rare. */
export const useGetInstrumentTradingStatuses = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentTradingStatuses',
      method: 'GET',
      path: '/instrumentarium/v1/instrument-trading-statuses',
      payload: { query: { ticker: z.string() } },
      response: InstrumentTradingStatusesSchema,
    },
    options: { retryAttempts: 2 },
  },
  // A restriction may have ended by the next look, and while somebody looks.
  options: { staleAfterMs: ({ data }) => (data?.suspended || data?.closeOnly ? 0 : 5 * Time.MINUTE), pollingIntervalMs: Time.MINUTE },
});

const tradingTypesInOrder: readonly TradingType[] = ['EQUITY', 'ISA', 'CASH_ISA', 'CRYPTO', 'CFD', 'SIPP'];

const TwinInstrumentSchema = z.object({ ticker: z.string(), tradingType: TradingTypeSchema });
export type TwinInstrument = z.infer<typeof TwinInstrumentSchema>;

/** The same instrument as other kinds of account trade it. */
export const useGetInstrumentTwinInstruments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentTwinInstruments',
      method: 'GET',
      path: '/rest/instrumentarium/v1/twin-instruments',
      payload: { query: { ticker: z.string(), countryCode: z.string().optional() } },
      response: z.object({
        twinInstruments: z
          .array(TwinInstrumentSchema)
          .transform((twins) => tradingTypesInOrder.flatMap((type) => twins.filter(({ tradingType }) => tradingType === type))),
      }),
    },
  },
});

/** The tickers of which there is a written summary. */
export const useGetSummarySupportedInstruments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSummarySupportedInstruments',
      method: 'GET',
      path: '/rest/instrument-analyses/v1/summaries/supported-tickers',
      response: z.array(z.string()),
    },
    options: { retryAttempts: 2 },
  },
  persistence: { key: 'getSummarySupportedInstruments' },
  globalCacheResetLevel: 'never',
  options: { staleAfterMs: 20 * Time.MINUTE },
});

/** What has changed since a version of the catalogue, a page at a time. */
export const getInstrumentUpdates = createEndpoint({
  access: 'read',
  route: {
    name: 'getInstrumentUpdates',
    method: 'GET',
    path: '/instrumentarium/v2/instruments/updates/:version',
    payload: { path: { version: z.number() } },
    response: z.object({
      /** With this page. */
      version: z.number(),
      instruments: z.array(z.unknown()).transform(readInstruments),
      hasMore: z.boolean(),
    }),
  },
  logging: { debugVerbosity: 'basic' },
  options: { isForEverybody: true },
});
