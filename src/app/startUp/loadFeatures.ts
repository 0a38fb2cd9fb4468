import { joinCentralStore } from '@/core/centralStore/createCentralStore';
import { spawnSafe } from '@/core/util/spawnSafe';

let loading: Promise<void> | undefined;

/**
 * Brings up the features that the form to log in with does without. A log-in waits for them, and so does whatever opens; without a
 * network a page tries again the next time.
 */
export function loadFeatures(): Promise<void> {
  loading ??= import('../registrations').then(
    ({ features }) => {
      joinCentralStore(...features);
      for (const { start } of features) if (start) spawnSafe('Start-up', start);
    },
    (error) => {
      loading = undefined;
      throw error;
    },
  );
  return loading;
}
