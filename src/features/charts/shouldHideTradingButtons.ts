import { getIsTradingTypeEligibleToTrade, useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { getCustomerFacts } from '@/core/util/customerFacts';
import type { Instrument } from '@/features/instruments/instrument';
import { getIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import {
  getCanSellEquityPositionForInstrument,
  useCanSellEquityPositionForInstrument,
  useHasPositionsForInstrument,
} from '@/store/account/positions';

type MaybeInstrument = Instrument | null | undefined;

/** Who may only look at a share that they hold can still sell it. */
export function getShouldHideTradingButtonsForInstrument(instrument: MaybeInstrument): boolean {
  if (!instrument?.tradable || !getIsTradingTypeEligibleToTrade(getCustomerFacts().tradingType)) return true;
  if (!getIsInstrumentViewOnly(instrument.ticker)) return false;
  return instrument.category !== 'EQUITY' || !getCanSellEquityPositionForInstrument(instrument.ticker);
}

export function useShouldHideTradingButtonsForInstrument(instrument: MaybeInstrument): boolean {
  // They make it draw again when the answer may be another.
  useIsAccountEligibleToTrade();
  useHasPositionsForInstrument(instrument?.ticker);
  useCanSellEquityPositionForInstrument(instrument?.ticker);
  return getShouldHideTradingButtonsForInstrument(instrument);
}
