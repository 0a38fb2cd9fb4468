import { dispatch } from '@/core/centralStore/centralStore';
import { Time } from '@/core/util/time';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import { getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { equityTradeSlice } from './equityTradeSlice';

/** Who looks at an instrument that long may well trade it. Returns what calls it off. */
export function maybePrefetchTradingDataFromInstrumentScreen({ ticker, mode }: { ticker: string; mode: string }): () => void {
  if (mode !== 'trading' || !getCustomerIsReadyToTradeWithActivationStatusCheck() || getIsInstrumentViewOnly(ticker)) return () => {};
  if (getInstrument(ticker)?.category !== 'EQUITY') return () => {};
  const timer = setTimeout(() => dispatch(equityTradeSlice.actions.maybePrefetchRequiredData(ticker)), 2 * Time.SECOND);
  return () => clearTimeout(timer);
}
