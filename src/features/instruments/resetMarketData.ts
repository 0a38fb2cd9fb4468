import { dispatch } from '@/core/centralStore/centralStore';
import { exchangesSlice } from './exchangesSlice';
import { getExchanges } from './getExchanges';
import { resetInstrumentsState } from './market-data/instrumentUpdates';

/** Empties the catalogue, the cashtags and the exchanges, which another environment has of its own. */
export async function resetMarketData(): Promise<void> {
  (await import('./fetchCashtags')).resetCashtagsState();
  dispatch(exchangesSlice.actions.resetState());
  await Promise.all([resetInstrumentsState(), getExchanges()]);
}
