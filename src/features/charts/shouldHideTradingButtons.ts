import { getIsTradingTypeEligibleToTrade, useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { getCustomerFacts } from '@/core/util/customerFacts';
import type { Instrument } from '@/features/instruments/instrument';
import { getIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import { useHasPositionsForInstrument } from '@/store/account/positions';

type MaybeInstrument = Instrument | null | undefined;

/** What is held can always be sold, and so isn't view-only. */
export function getShouldHideTradingButtonsForInstrument(instrument: MaybeInstrument): boolean {
  if (!instrument?.tradable || !getIsTradingTypeEligibleToTrade(getCustomerFacts().tradingType)) return true;
  return getIsInstrumentViewOnly(instrument.ticker);
}

export function useShouldHideTradingButtonsForInstrument(instrument: MaybeInstrument): boolean {
  // They make it draw again when the answer may be another.
  useIsAccountEligibleToTrade();
  useHasPositionsForInstrument(instrument?.ticker);
  return getShouldHideTradingButtonsForInstrument(instrument);
}
