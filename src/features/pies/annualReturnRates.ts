import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import type { Need } from '@/core/api/joinNeeds';
import { dispatch, getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { Pie } from '@/core/schemas/pies';
import { uniq } from '@/core/util/collections';
import { extractPieSlicesTickers } from './pieFacts';
import { calculatePieAar } from './pieProjection';
import { selectAnnualReturnRates, piesSlice } from './piesSlice';

const RequestSchema = z.object({ tickers: z.array(z.string()) });

export const InstrumentReturnSchema = z.object({
  ticker: z.string(),
  /** In percent. */
  value: z.number(),
});

const askOnlyForMissing: Interceptor = async (request, context) => {
  const rates = getReduxState(selectAnnualReturnRates);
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
    // Goals are judged by them in lists, where nothing offers another try.
    options: { retryAttempts: 2 },
  },
  writeTo: (rates) => dispatch(piesSlice.actions.setAnnualReturnRatesForInstruments(rates)),
});

export type AverageReturn = Need & { data: number | undefined };

/** In percent a year, of all slices together; asked for where nobody has. Nothing for who holds an instrument without a known return. */
export function useAverageReturn(slices: Parameters<typeof calculatePieAar>[1]): AverageReturn {
  const data = calculatePieAar(useReduxState(selectAnnualReturnRates), slices);
  const tickers = uniq(slices.map(({ ticker }) => ticker));
  const { error, isLoading, isLoadingWithNoData, refresh } = useGetAnnualAverageReturnRates(
    data === undefined && tickers.length > 0 ? { body: { tickers } } : null,
  );
  return { data, error, isLoading, isLoadingWithNoData, refresh };
}

export function fetchAnnualReturnRatesOfPies(pies: readonly Pie[]): void {
  const tickers = uniq(pies.flatMap(extractPieSlicesTickers));
  if (tickers.length > 0) void useGetAnnualAverageReturnRates.execute({ body: { tickers } });
}
