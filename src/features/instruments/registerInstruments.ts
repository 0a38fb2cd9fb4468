import type { Feature } from '@/core/centralStore/feature';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { accountTradingDataArch } from '@/store/account/accountTradingData';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { fetchInstrumentsByTickers, startCollectingInstruments } from './fetchInstrumentsByTickers';
import { instrumentScreen } from './instrumentScreen';
import { onNewInstrumentsReceived, setFuturesExpiryReferenceMs } from './instrumentsStore';
import { fetchAndSetInstrumentUpdatesOrThrow } from './instrumentUpdates';
import { syncInstrumentInitialPrice } from './syncInstrumentInitialPrice';

export const instruments: Feature = {
  start() {
    setCustomerHooks({ openInstrument: (params) => void instrumentScreen.open({ mode: 'trading', ...params }, { strategy: 'modal' }) });
    startCollectingInstruments();
    onNewInstrumentsReceived(syncInstrumentInitialPrice);
    registerAppStatusChangeListener((status) => status === 'active' && setFuturesExpiryReferenceMs(Date.now()));
    // What the customer holds must be on display, also what the catalogue has dropped.
    accountTradingDataArch.on('tickersReceived', ({ tickers }) => void fetchInstrumentsByTickers(tickers));

    onAfterLogIn(fetchAndSetInstrumentUpdatesOrThrow);
    onReturnToApp(fetchAndSetInstrumentUpdatesOrThrow);
    onAfterLogIn(async () => {
      const { fetchCashtags, fetchSummarySupportedInstruments } = await import('./fetchCashtags');
      await Promise.all([fetchCashtags(), fetchSummarySupportedInstruments()]);
    });
  },
};
