/*
 * Starts a new alert from a place that has no instrument yet: the customer picks one in the
 * search, then the alert screen opens in create mode for it.
 */
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { showUnsupportedInstrumentAlert } from '@/features/instruments/showUnsupportedInstrumentAlert';
import { SearchCommonValidateInstrumentFn } from '@/features/search/instrumentValidations';
import { selectInstrumentFromSearch } from '@/features/search/selectInstrumentFromSearch';
import { priceAlertScreen } from '../priceAlertScreen';

/** Lets the customer pick what to watch first. */
export async function openCreatePriceAlert(sourceUI: string): Promise<void> {
  const picked = await selectInstrumentFromSearch('price-alarm', {
    instrumentValidations: [SearchCommonValidateInstrumentFn.isInstrumentTradable('price-alert.unavailable.non-tradable-instrument')],
  });
  // Without a pick nothing opens and no message appears.
  if (!picked.ok) return;
  const { ticker } = picked.data;
  // The search can return a ticker that the store doesn't hold.
  if (getInstrument(ticker)) await priceAlertScreen.open({ mode: 'create', ticker, sourceUI });
  else showUnsupportedInstrumentAlert();
}
