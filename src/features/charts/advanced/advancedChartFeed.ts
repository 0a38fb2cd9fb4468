import { weakMapMemoize } from '@reduxjs/toolkit';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getQuote, getUsesExtendedQuotesRoom } from '@/core/socket/quotes';
import { Dash } from '@/core/util/symbols';
import { Time } from '@/core/util/time';
import {
  type Candle,
  ChartCandleNextPageSize,
  type ChartCandlesState,
  type ChartCandlesStateByPeriod,
  type ChartPeriod,
  ChartPeriodSchema,
  createInitialChartCandlesStateByPeriod,
  getAreCandlesWithClosePricesOnly,
  hasMissingCandles,
} from '@/features/instruments/candles';
import { type ExchangesRoot, getExchange } from '@/features/instruments/exchangesSlice';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrumentChartDataByPeriod, getInstrumentsGroupInitialState, instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { getInstrument, getTickerForUppercaseTicker } from '@/features/instruments/instrumentsStore';
import { selectHasExtendedCandles } from '@/features/instruments/marketStatus';
import type {
  AdvancedChartInstrumentInfo,
  AdvancedChartMessage,
  AdvancedChartQuote,
  AdvancedChartRef,
  TradingViewBar,
} from '../chartProtocol';
import { getShouldHideTradingButtonsForInstrument } from '../shouldHideTradingButtons';

export const PeriodByTradingViewResolution: Readonly<Record<string, ChartPeriod>> = {
  '1': 'ONE_MINUTE',
  '5': 'FIVE_MINUTES',
  '10': 'TEN_MINUTES',
  '15': 'FIFTEEN_MINUTES',
  '30': 'THIRTY_MINUTES',
  '60': 'ONE_HOUR',
  '240': 'FOUR_HOURS',
  '1D': 'ONE_DAY',
  '1W': 'ONE_WEEK',
  '1M': 'ONE_MONTH',
};

const RETRY_PAUSE = 5 * Time.SECOND;

type Root = Parameters<typeof getInstrumentChartDataByPeriod>[0];
type Wanted = { to: number; count: number };
type Cached = Omit<ChartCandlesState, 'candles'> & { period: ChartPeriod; candles: readonly Candle[] };

/** The end is told by an empty answer alone. */
export function getCachedCandlesForPeriod(
  ticker: string,
  period: ChartPeriod,
  direction: TradingDirection,
  { to, count }: Wanted,
): Cached | undefined {
  const series = getReduxState((state: Root) => getInstrumentChartDataByPeriod(state, ticker))?.[direction][period];
  if (!series || getAreCandlesWithClosePricesOnly(series.candles)) return undefined;
  const extHours = getReduxState((state: ExchangesRoot) =>
    selectHasExtendedCandles(state, getInstrument(ticker), period, getUsesExtendedQuotesRoom()),
  );
  if (series.extHours !== extHours) return undefined;
  const { candles, latestFetchedCandleTimestamp, hasReachedEnd } = series;
  const last = candles.findLastIndex(({ timestamp }) => timestamp <= to);
  if (last === -1) return hasReachedEnd ? { period, candles: [], latestFetchedCandleTimestamp, hasReachedEnd } : undefined;
  const first = Math.max(last - Math.max(count, ChartCandleNextPageSize), 0);
  return { period, candles: candles.slice(first, last + 1), latestFetchedCandleTimestamp, hasReachedEnd: false };
}

type WantedSeries = Partial<Record<ChartPeriod, readonly TradingDirection[]>>;

const pickOhlcSeries = weakMapMemoize((data: ChartCandlesStateByPeriod, wanted: WantedSeries): ChartCandlesStateByPeriod => {
  const picked = createInitialChartCandlesStateByPeriod();
  for (const direction of ['buy', 'sell'] as const) {
    for (const period of ChartPeriodSchema.options) {
      const series = data[direction][period];
      const isWanted = series && wanted[period]?.includes(direction);
      if (isWanted && !getAreCandlesWithClosePricesOnly(series.candles)) picked[direction][period] = series;
    }
  }
  return picked;
});

/** Of the wanted series those that have more than closing prices. */
export function selectOhlcCandlesByPeriod(state: Root, ticker: string, wanted: WantedSeries): ChartCandlesStateByPeriod | undefined {
  const data = getInstrumentChartDataByPeriod(state, ticker);
  return data && pickOhlcSeries(data, wanted);
}

export const mapCandleToTradingViewBar = ({ timestamp, open = 0, high = 0, low = 0, close, volume }: Candle): TradingViewBar => ({
  time: timestamp * Time.SECOND,
  open,
  high,
  low,
  close,
  volume,
});

export function getAdvancedChartQuote(ticker: string): AdvancedChartQuote {
  const quote = getQuote(ticker);
  return quote ? { ask: quote.sell, bid: quote.buy, spread: quote.sell - quote.buy } : {};
}

/** Always answered: without news from the service, with what is held. */
export function onCandlesRequested({ data }: AdvancedChartMessage<'candlesRequested'>, chart: AdvancedChartRef): void {
  const { resolution, direction, to, count, firstDataRequest } = data;
  const ticker = getTickerForUppercaseTicker(data.ticker);
  const period = PeriodByTradingViewResolution[resolution];
  if (!period) return;
  const { createIfNotExists, fetchCandles } = instrumentsSlice.actions.group;
  dispatch(createIfNotExists(ticker, { state: getInstrumentsGroupInitialState() }));
  // The device's clock may be behind: the newest are always wanted first.
  const read = () => getCachedCandlesForPeriod(ticker, period, direction, { to: firstDataRequest ? Infinity : to, count });
  const answer = (cached: Cached | undefined) =>
    chart.current?.setBars(
      data.ticker,
      resolution,
      direction,
      (cached?.candles ?? []).map(mapCandleToTradingViewBar),
      getAdvancedChartQuote(ticker),
      cached?.hasReachedEnd ?? false,
    );
  const cached = read();
  const isEnough = !!cached && !(firstDataRequest && hasMissingCandles(cached));
  if (isEnough) answer(cached);
  // Nobody has followed the running candle while another series was on display: how high and low it has been comes later.
  if (isEnough && !firstDataRequest) return;
  dispatch(
    fetchCandles(ticker, {
      period,
      direction,
      chartType: 'CandleStick',
      count: Math.max(count, ChartCandleNextPageSize),
      to: firstDataRequest ? undefined : to,
      extendedHours: getUsesExtendedQuotesRoom(),
      completion(hasFailed) {
        const held = isEnough ? undefined : read();
        if (!isEnough) answer(held);
        // The page asks again where it has none, but doesn't know that the newest are missing.
        if (hasFailed && firstDataRequest && held?.candles.length) setTimeout(() => chart.current?.reloadBars(), RETRY_PAUSE);
      },
    }),
  );
}

/** As soon as the catalogue has it: the page orders nothing of what it doesn't know. */
export async function getAdvancedChartInstrumentInfoFromTicker(ticker: string): Promise<AdvancedChartInstrumentInfo | null> {
  if (!getInstrument(ticker)) await fetchInstrumentsByTickers([ticker]);
  const instrument = getInstrument(ticker);
  if (!instrument) return null;
  const { fullName, shortName, quantityPrecision, exchangeId, digitsPrecision = 0, category } = instrument;
  return {
    full_name: fullName,
    name: shortName,
    ticker,
    description: fullName,
    quantityPrecision,
    exchange: getReduxState((state: ExchangesRoot) => getExchange(state, exchangeId))?.readableCaption ?? Dash,
    listed_exchange: '-',
    session: '24x7',
    has_intraday: true,
    has_weekly_and_monthly: true,
    format: 'price',
    minmov: 1,
    pricescale: 10 ** digitsPrecision,
    tradable: !getShouldHideTradingButtonsForInstrument(instrument),
    tradingType: category === 'EQUITY' ? 'EQ' : category,
  };
}
