import { setCustomerHooks } from '@/store/customer/customerHooks';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { instrumentScreen } from './instrumentScreen';
import { onNewInstrumentsReceived } from './onNewInstrumentsReceived';
import { syncInstrumentInitialPrice } from './syncInstrumentInitialPrice';

/** Called once at start-up. */
export function registerInstruments(): void {
  setCustomerHooks({ openInstrument: (params) => void instrumentScreen.open({ mode: 'trading', ...params }, { strategy: 'modal' }) });
  onNewInstrumentsReceived(syncInstrumentInitialPrice);
  onAfterLogIn(async () => {
    const { fetchCashtags, fetchSummarySupportedInstruments } = await import('./fetchCashtags');
    await Promise.all([fetchCashtags(), fetchSummarySupportedInstruments()]);
  });
}
