import { dispatch } from '@/core/centralStore/centralStore';
import { Time } from '@/core/util/time';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import { getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { equityTradeSlice } from './equityTradeSlice';

/** Who looks at an instrument that long may well trade it. Returns what calls it off. */
export function maybePrefetchTradingDataFromInstrumentScreen({ ticker, mode }: { ticker: string; mode: string }): () => void {
  if (mode !== 'trading' || !getCustomerIsReadyToTradeWithActivationStatusCheck() || getIsInstrumentViewOnly(ticker)) return () => {};
  const category = getInstrument(ticker)?.category;
  if (category !== 'EQUITY' && category !== 'CRYPTO') return () => {};
  const timer = setTimeout(async () => {
    if (category === 'EQUITY') dispatch(equityTradeSlice.actions.maybePrefetchRequiredData(ticker));
    else (await import('./crypto/cryptoTradeFigures')).prefetchCryptoTradeRequiredData(ticker);
  }, 2 * Time.SECOND);
  return () => clearTimeout(timer);
}
