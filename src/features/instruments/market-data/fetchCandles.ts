import { getReduxState } from '@/core/centralStore/centralStore';
import { call, put } from '@/core/centralStore/effects';
import { last } from '@/core/util/collections';
import { ServerTime } from '@/core/util/serverTime';
import { getCandles } from '../candleEndpoints';
import {
  type CandleType,
  type ChartCandlesState,
  ChartCandlesInitialPageSize,
  ChartIntervalByChartPeriod,
  ChartIntervalProperties,
  type ChartPeriod,
  ChartTypeToCandleType,
  TradingToPriceDirection,
  getAreCandlesWithClosePricesOnly,
  shouldUpdateCandles,
} from '../candles';
import { type PeriodDeviation, deviationsSlice } from '../deviationsSlice';
import type { ExchangesRoot } from '../exchangesSlice';
import { type FetchCandlesOptions, getInstrumentChartDataByPeriod, instrumentsSlice } from '../instrumentsSlice';
import { getInstrument } from '../instrumentsStore';
import { getIsMarketClosedForInstrument, selectHasExtendedCandles } from '../marketStatus';

type Chart = Parameters<typeof getInstrumentChartDataByPeriod>[0];

const getHeld = (ticker: string, { direction, period }: FetchCandlesOptions): ChartCandlesState | undefined =>
  getReduxState((state: Chart) => getInstrumentChartDataByPeriod(state, ticker))?.[direction][period];

/** What to ask the service for; nothing when what is held will do. */
export function getCandlesRequestQueryParams(ticker: string, candleType: CandleType, options: FetchCandlesOptions) {
  const instrument = getInstrument(ticker);
  if (!instrument) return undefined;
  const { direction, period, count, to = Infinity, extendedHours, refresh } = options;
  const extHours = getReduxState((state: ExchangesRoot) => selectHasExtendedCandles(state, instrument, period, extendedHours));
  const query = { priceType: instrument.category === 'CFD' ? TradingToPriceDirection[direction] : undefined, extHours };
  const held = getHeld(ticker, options);
  const end = Math.min(ServerTime.nowInSeconds(), to);
  const [oldest] = held?.candles ?? [];
  const isTooCoarse = candleType === 'ohlc' && !!held && getAreCandlesWithClosePricesOnly(held.candles);
  if (!held || !oldest || isTooCoarse || held.extHours !== extHours || refresh) return { ...query, size: ChartCandlesInitialPageSize };

  const { candles, latestFetchedCandleTimestamp, hasReachedEnd } = held;
  if (latestFetchedCandleTimestamp < end) {
    return shouldUpdateCandles({ candleType, period, latestFetchedCandleTimestamp })
      ? { ...query, from: latestFetchedCandleTimestamp }
      : undefined;
  }
  const missing = count - candles.filter(({ timestamp }) => timestamp < end).length;
  return hasReachedEnd || missing <= 0 ? undefined : { ...query, size: missing, to: oldest.timestamp };
}

/** How far the price has come over the span of history that goes with the period. */
function getPeriodDeviation({ candles }: ChartCandlesState, period: ChartPeriod): PeriodDeviation | undefined {
  const latest = last(candles);
  const interval = ChartIntervalByChartPeriod[period];
  if (!latest || !interval) return undefined;
  const start = latest.timestamp - ChartIntervalProperties[interval].duration;
  const before = candles.findLast(({ timestamp }) => timestamp <= start) ?? candles[0]!;
  return { from: before.close, to: latest.close };
}

export function* onFetchCandles({ groupId: ticker, payload: options }: { groupId: string; payload: FetchCandlesOptions }) {
  const { direction, period, chartType, completion } = options;
  const candles = getHeld(ticker, options)?.candles ?? [];
  // Whole candles stay whole, though this chart would do with less.
  const candleType = candles[0] && !getAreCandlesWithClosePricesOnly(candles) ? 'ohlc' : ChartTypeToCandleType[chartType];
  const { startedFetchingCandles, stoppedFetchingCandles, addCandles } = instrumentsSlice.actions.group;
  const query = getCandlesRequestQueryParams(ticker, candleType, options);
  if (!query) return void completion?.(false);
  let hasFailed = false;
  yield* put(startedFetchingCandles(ticker));
  try {
    const result = yield* call(getCandles.execute, { path: { candleType }, query: { ticker, period, ...query } });
    if (!result.ok) {
      // A refusal would only come again.
      hasFailed = (result.error.statusCode ?? 500) >= 500;
      return;
    }
    yield* put(addCandles(ticker, { direction, period, page: result.data, request: query }));
    const held = getHeld(ticker, options);
    const deviation = held && direction === 'buy' && getPeriodDeviation(held, period);
    if (!deviation) return;
    const isClosed = getReduxState((state: ExchangesRoot) => getIsMarketClosedForInstrument(state, getInstrument(ticker)));
    const info = { deviations: { [period]: deviation }, wasMarketClosedWhenFetched: isClosed };
    yield* put(deviationsSlice.actions.setDeviations([{ ticker, info }]));
  } finally {
    yield* put(stoppedFetchingCandles(ticker));
    completion?.(hasFailed);
  }
}
