import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { useReduxState } from '@/core/centralStore/centralStore';
import type { PieId } from '@/core/schemas/pies';

type State = {
  /** In percent: 7.5 is 7.5 % a year. */
  annualReturnRatesForInstrumentsByTicker: Readonly<Record<string, number>>;
  hasPendingPieNavigation: boolean;
  isBecomingReadyToTradeThroughPie: boolean;
};

const initialState: State = {
  annualReturnRatesForInstrumentsByTicker: {},
  hasPendingPieNavigation: false,
  isBecomingReadyToTradeThroughPie: false,
};

type OfPie<More = {}> = PayloadAction<{ pieId: PieId } & More>;

/** What workflows need to know of pies, and what they are asked to do. The pies themselves are in their store. */
export const piesSlice = createSlice({
  name: 'pies',
  initialState,
  reducers: {
    setAnnualReturnRatesForInstruments(state, { payload }: PayloadAction<readonly { ticker: string; value: number }[]>) {
      for (const { ticker, value } of payload) state.annualReturnRatesForInstrumentsByTicker[ticker] = value;
    },
    /** A pie is being opened through the portfolio's tab, which opens nothing else meanwhile. */
    setHasPendingPieNavigation: (state, { payload }: PayloadAction<boolean>) => void (state.hasPendingPieNavigation = payload),
    /** The account's first money comes through a pie's first deposit. */
    setIsBecomingReadyToTradeThroughPie: (state, { payload }: PayloadAction<boolean>) =>
      void (state.isBecomingReadyToTradeThroughPie = payload),

    openInvest(_state, _action: OfPie<{ sourceUI: string }>) {},
    openWithdraw(_state, _action: OfPie<{ sourceUI: string }>) {},
    saveToCSV(_state, _action: OfPie) {},
    /** Lets the customer review what has changed in the pie that theirs was copied from. */
    updateCopiedPie(_state, _action: OfPie<{ originalPieSlices: readonly { ticker: string; expectedShare: number }[] }>) {},
    openPieSocialScreen(_state, _action: OfPie<{ sourceUI: string }>) {},
  },
});

type WithPies = { pies: State };
export const selectAnnualReturnRates = ({ pies }: WithPies) => pies.annualReturnRatesForInstrumentsByTicker;
export const selectHasPendingPieNavigation = ({ pies }: WithPies): boolean => pies.hasPendingPieNavigation;
export const getIsBecomingReadyToTradeThroughPie = ({ pies }: WithPies): boolean => pies.isBecomingReadyToTradeThroughPie;

export const useAnnualReturnRates = () => useReduxState(selectAnnualReturnRates);
export const useHasPendingPieNavigation = (): boolean => useReduxState(selectHasPendingPieNavigation);
