import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { Pie } from '@/core/schemas/pies';
import { uniq } from '@/core/util/collections';
import { extractPieSlicesTickers } from './pieFacts';
import { getAnnualReturnRates, piesSlice } from './piesSlice';

const RequestSchema = z.object({ tickers: z.array(z.string()) });

export const InstrumentReturnSchema = z.object({
  ticker: z.string(),
  /** In percent. */
  value: z.number(),
});

const askOnlyForMissing: Interceptor = async (request, context) => {
  const rates = getReduxState(getAnnualReturnRates);
  const tickers = (request.body as z.infer<typeof RequestSchema>).tickers.filter((ticker) => rates[ticker] === undefined);
  if (tickers.length === 0) return context.ok([]);
  request.body = { tickers };
  return context.continue();
};

/** What instruments have returned a year. The answers are read from the slice of the pies, where each is asked for once. */
export const useGetAnnualAverageReturnRates = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAnnualAverageReturnRates',
      method: 'POST',
      path: '/rest/instruments/data/return-rates',
      payload: { body: RequestSchema },
      response: z.array(InstrumentReturnSchema),
    },
    interceptors: [askOnlyForMissing],
  },
  writeTo: (rates) => dispatch(piesSlice.actions.setAnnualReturnRatesForInstruments(rates)),
});

export function fetchAnnualReturnRatesOfPies(pies: readonly Pie[]): void {
  const tickers = uniq(pies.flatMap(extractPieSlicesTickers));
  if (tickers.length > 0) void useGetAnnualAverageReturnRates.execute({ body: { tickers } });
}
