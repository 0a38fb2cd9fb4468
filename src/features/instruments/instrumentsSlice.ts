import { createGroupSlice } from '@/core/centralStore/createGroupSlice';
import type { ChartCandlesResponse } from '@/core/schemas/chartCandles';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { Quote } from '@/core/socket/quotes';
import {
  type Candle,
  type CandlePageRequest,
  type ChartCandlesStateByPeriod,
  type ChartPeriod,
  ChartTypeToCandleType,
  type ChartType,
  createInitialChartCandlesStateByPeriod,
  getAreCandlesWithClosePricesOnly,
  mergeCandlePage,
  mutateCandlesWithQuote,
} from './candles';

type Series = { direction: TradingDirection; period: ChartPeriod };

export type FetchCandlesOptions = Series & {
  chartType: ChartType;
  /** How many are wanted before `to`. */
  count: number;
  /** In seconds, the newest that is wanted; now when absent. */
  to?: number;
  extendedHours: boolean;
  /** Asks for the newest page whatever is held. */
  refresh?: boolean;
  /** Called when all is done, also after a failure: what the store holds then is the answer. True where another try may bring more. */
  completion?: (hasFailed: boolean) => void;
};

export type InstrumentGroup = {
  candlesByPeriod: ChartCandlesStateByPeriod;
  runningRequests: number;
};

export const getInstrumentsGroupInitialState = (): InstrumentGroup => ({
  candlesByPeriod: createInitialChartCandlesStateByPeriod(),
  runningRequests: 0,
});

/** The candles of each instrument, by ticker. A chart holds its group with `useGroup`, and without a holder it goes. */
export const instrumentsSlice = createGroupSlice<{ ticker: string }, InstrumentGroup>('ticker')({
  name: 'instruments',
  initialGlobalState: null,
  reducers: {
    group: {
      fetchCandles: (_group, _action: { payload: FetchCandlesOptions }) => {},
      startedFetchingCandles(group) {
        group.runningRequests += 1;
      },
      stoppedFetchingCandles(group) {
        group.runningRequests -= 1;
      },
      addCandles(
        { candlesByPeriod },
        { payload: { direction, period, page, request } }: { payload: Series & { page: ChartCandlesResponse; request: CandlePageRequest } },
      ) {
        candlesByPeriod[direction][period] = mergeCandlePage(candlesByPeriod[direction][period], page, request);
      },
      /** Each chart names its series, since there may be two beside each other. One that is on none is brought up to date later. */
      updateCandlesWithQuote({ candlesByPeriod }, { payload: { quote, direction, period } }: { payload: Series & { quote: Quote } }) {
        const candles = candlesByPeriod[direction][period]?.candles;
        if (candles) mutateCandlesWithQuote({ candles, period, quote, direction, increaseVolume: true });
      },
    },
    global: {
      /** Explains what the current account may look at and not trade. */
      openViewOnlyInstrumentFlyout: (_global, _action: { payload: string }) => {},
    },
  },
});

type Root = { instruments: ReturnType<typeof instrumentsSlice.reducer> };

const { selectGroupProp } = instrumentsSlice.selectors;

export const getInstrumentChartDataByPeriod = ({ instruments }: Root, ticker: string): ChartCandlesStateByPeriod | undefined =>
  selectGroupProp(instruments, ticker, 'candlesByPeriod');

/** Nothing until there are candles that this chart can draw; none when the instrument has none. */
export function getInstrumentLightweightChartCandles(
  state: Root,
  ticker: string,
  period: ChartPeriod,
  chartType: ChartType,
): Candle[] | undefined {
  const candles = getInstrumentChartDataByPeriod(state, ticker)?.buy[period]?.candles;
  const isTooCoarse = ChartTypeToCandleType[chartType] === 'ohlc' && !!candles && getAreCandlesWithClosePricesOnly(candles);
  return isTooCoarse ? undefined : candles;
}

export const selectAreInstrumentCandlesLoading = ({ instruments }: Root, ticker: string): boolean =>
  (selectGroupProp(instruments, ticker, 'runningRequests') ?? 0) > 0;
