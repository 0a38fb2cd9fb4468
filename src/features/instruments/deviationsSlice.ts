import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { ChartPeriod } from './candles';

/** The change of a price over the candles of a period. */
export type PeriodDeviation = { from: number; to: number };
export type DeviationsInfo = {
  deviations: Partial<Record<ChartPeriod, PeriodDeviation>>;
  wasMarketClosedWhenFetched: boolean;
};

export const deviationsSlice = createSlice({
  name: 'deviations',
  initialState: { deviationsInfoByTicker: {} as Record<string, DeviationsInfo> },
  reducers: {
    /** Periods that aren't named keep what they had. */
    setDeviations({ deviationsInfoByTicker }, { payload }: PayloadAction<readonly { ticker: string; info: DeviationsInfo }[]>) {
      for (const { ticker, info } of payload) {
        const deviations = { ...deviationsInfoByTicker[ticker]?.deviations, ...info.deviations };
        deviationsInfoByTicker[ticker] = { ...info, deviations };
      }
    },
  },
});

type Root = { deviations: ReturnType<typeof deviationsSlice.getInitialState> };

export const selectDeviationForPeriod = ({ deviations }: Root, ticker: string, period: ChartPeriod): PeriodDeviation | undefined =>
  deviations.deviationsInfoByTicker[ticker]?.deviations[period];
