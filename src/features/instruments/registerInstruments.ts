import type { Feature } from '@/core/centralStore/feature';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { instrumentScreen } from './instrumentScreen';
import { onNewInstrumentsReceived } from './onNewInstrumentsReceived';
import { syncInstrumentInitialPrice } from './syncInstrumentInitialPrice';

export const instruments: Feature = {
  start() {
    setCustomerHooks({ openInstrument: (params) => void instrumentScreen.open({ mode: 'trading', ...params }, { strategy: 'modal' }) });
    onNewInstrumentsReceived(syncInstrumentInitialPrice);
    onAfterLogIn(async () => {
      const { fetchCashtags, fetchSummarySupportedInstruments } = await import('./fetchCashtags');
      await Promise.all([fetchCashtags(), fetchSummarySupportedInstruments()]);
    });
  },
};
