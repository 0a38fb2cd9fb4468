import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { CfdInstrumentSettingsSchema } from '@/core/schemas/orders';

/** What a point of the instrument's price is worth of one unit, in the account's currency. */
const InstrumentProfitLossSchema = z.object({ profit: z.number(), loss: z.number() });
export type InstrumentProfitLoss = z.infer<typeof InstrumentProfitLossSchema>;

/** In the order of the tickers. */
export const useGetCfdInstrumentProfitLoss = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdInstrumentProfitLoss',
      method: 'POST',
      path: '/rest/v2/trading/profit-losses',
      payload: { body: z.array(z.string()) },
      response: z.object({ data: z.array(InstrumentProfitLossSchema) }),
    },
  },
  options: { staleAfterMs: 0 },
});

/** As the service last said of just this instrument. */
export const getCfdInstrumentProfitLoss = (ticker: string): InstrumentProfitLoss | undefined =>
  useGetCfdInstrumentProfitLoss.getData({ body: [ticker] })?.data[0];

/** What an order may come to. `targetPrice`: what a pending one waits for. */
export const useGetCfdInstrumentSettings = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdInstrumentSettings',
      method: 'POST',
      path: '/rest/v3/cfd-trading/account/instruments/settings',
      payload: { body: z.object({ ticker: z.string(), targetPrice: z.number().optional() }) },
      response: CfdInstrumentSettingsSchema,
    },
  },
  options: { staleAfterMs: 0 },
});

const costNames = [
  'buyMargin',
  'buySwap',
  'buySwapDailyRate',
  'buyFxFee',
  'sellMargin',
  'sellSwap',
  'sellSwapDailyRate',
  'sellFxFee',
  'totalClosingCost',
] as const;
const quantityNames = ['buyValue', 'sellValue', 'spread'] as const;
const valueNames = ['buyQuantity', 'buySpread', 'sellQuantity', 'sellSpread'] as const;

type Shape<Names extends readonly string[], Field> = { [Name in Names[number]]: Field };
const shape = <const Names extends readonly string[], Field>(names: Names, field: Field) =>
  Object.fromEntries(names.map((name) => [name, field])) as Shape<Names, Field>;

const CfdInstrumentTradingAdditionalInfoBaseSchema = z.object(shape(costNames, z.number().optional()));
export const CfdInstrumentTradingAdditionalInfoForQuantitySchema = CfdInstrumentTradingAdditionalInfoBaseSchema.extend(
  shape(quantityNames, z.number()),
);
export const CfdInstrumentTradingAdditionalInfoForValueSchema = CfdInstrumentTradingAdditionalInfoBaseSchema.extend(
  shape(valueNames, z.number()),
);
export type CfdQuantityInfo = z.infer<typeof CfdInstrumentTradingAdditionalInfoForQuantitySchema>;
export type CfdValueInfo = z.infer<typeof CfdInstrumentTradingAdditionalInfoForValueSchema>;

/** Nothing costs nothing: nobody is asked. */
const answerZero =
  (amountName: 'quantity' | 'value', answer: object): Interceptor =>
  async ({ query: request }, context) =>
    request?.[amountName] === 0 ? context.ok(answer) : context.continue();

/** `positionId`: the position that the order changes; empty for a new one. */
const query = { instrumentCode: z.string(), positionId: z.string(), targetPrice: z.number().optional() };

/** What an order of that quantity costs, either way. */
export const useGetTradingAdditionalInfoForQuantity = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTradingAdditionalInfoForQuantity',
      method: 'GET',
      path: '/rest/v2/trading-additional-info',
      payload: { query: { ...query, quantity: z.number() } },
      response: CfdInstrumentTradingAdditionalInfoForQuantitySchema,
    },
    options: { retryAttempts: 2 },
    interceptors: [answerZero('quantity', shape([...costNames, ...quantityNames], 0))],
  },
  options: { staleAfterMs: 0 },
});

export const useGetTradingAdditionalInfoForValue = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTradingAdditionalInfoForValue',
      method: 'GET',
      path: '/rest/v2/value/trading-additional-info',
      payload: { query: { ...query, value: z.number() } },
      response: CfdInstrumentTradingAdditionalInfoForValueSchema,
    },
    options: { retryAttempts: 2 },
    interceptors: [answerZero('value', shape([...costNames, ...valueNames], 0))],
  },
  options: { staleAfterMs: 0 },
});
