import { onAfterLogIn } from '@/store/sessionSteps';
import { onNewInstrumentsReceived } from './onNewInstrumentsReceived';
import { syncInstrumentInitialPrice } from './syncInstrumentInitialPrice';

/** Called once at start-up. */
export function registerInstruments(): void {
  onNewInstrumentsReceived(syncInstrumentInitialPrice);
  onAfterLogIn(async () => {
    const { fetchCashtags, fetchSummarySupportedInstruments } = await import('./fetchCashtags');
    await Promise.all([fetchCashtags(), fetchSummarySupportedInstruments()]);
  });
}
