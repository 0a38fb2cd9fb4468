import { dispatch } from '@/core/centralStore/centralStore';
import { exchangesSlice } from './exchangesSlice';
import { getExchanges } from './getExchanges';
import { resetCashtagsConfig } from './instrumentsStore';
import { resetInstrumentsState } from './updates/instrumentUpdates';

/** Empties the catalogue, the cashtags and the exchanges, and fetches them again: another environment has its own. */
export async function resetMarketData(): Promise<void> {
  resetCashtagsConfig();
  dispatch(exchangesSlice.actions.resetState());
  await Promise.all([resetInstrumentsState(), getExchanges()]);
}
