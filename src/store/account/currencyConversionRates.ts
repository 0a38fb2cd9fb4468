import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { getCurrencyPairsConversionRate } from '@/core/api/sessionCalls';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { uniq } from '@/core/util/collections';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';

/** By source and target currency. */
type ByPair<Value> = Record<string, Record<string, Value>>;
type CurrencyPair = { fromCurrency: string; toCurrency: string };

export const currencyConversionRatesSlice = createSlice({
  name: 'currencyConversionRates',
  initialState: { rates: {} as ByPair<number>, lastFetchedAt: {} as ByPair<number> },
  reducers: {
    /** Asks the workflow for those that are older than ten seconds. */
    fetchRates(_state, _action: PayloadAction<readonly CurrencyPair[]>) {},
    /** Other pairs stay. */
    setRates(state, { payload }: PayloadAction<ByPair<{ rate: number; timestamp: number }>>) {
      for (const [source, targets] of Object.entries(payload)) {
        for (const [target, { rate, timestamp }] of Object.entries(targets)) {
          (state.rates[source] ??= {})[target] = rate;
          (state.lastFetchedAt[source] ??= {})[target] = timestamp;
        }
      }
    },
  },
});
const { fetchRates, setRates } = currencyConversionRatesSlice.actions;

async function fetchOldRates({ payload }: PayloadAction<readonly CurrencyPair[]>): Promise<void> {
  const { lastFetchedAt } = getReduxState(currencyConversionRatesSlice.selectSlice);
  const isOld = ({ fromCurrency, toCurrency }: CurrencyPair) =>
    ServerTime.now() - (lastFetchedAt[fromCurrency]?.[toCurrency] ?? 0) > 10 * Time.SECOND;
  const pairs = uniq(payload.filter(isOld).map(({ fromCurrency, toCurrency }) => fromCurrency + toCurrency));
  if (pairs.length === 0) return;
  const result = await getCurrencyPairsConversionRate.execute({ path: { direction: 'buy' }, query: { pairs } });
  if (!result.ok) return;
  const timestamp = ServerTime.now();
  const mapValues = <From, To>(record: Record<string, From>, map: (value: From) => To) =>
    Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value)]));
  dispatch(setRates(mapValues(result.data, (targets) => mapValues(targets, (rate) => ({ rate, timestamp })))));
}

export const currencyConversionRatesWorkflow = createWorkflow({
  on: fetchRates,
  policy: 'every',
  load: async () => fetchOldRates,
  scope: 'app',
});
