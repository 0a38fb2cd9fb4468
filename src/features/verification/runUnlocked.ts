import { waitForAppStateChange } from '@/core/util/appState';
import { resumePasscode, suspendPasscode } from '@/core/util/passcodeSuspension';
import { Time } from '@/core/util/time';

/** For what the system shows over the app: that takes it out of focus, which must not lock it. */
export async function runUnlocked<T>(work: () => Promise<T>): Promise<T> {
  suspendPasscode();
  try {
    return await work();
  } finally {
    await waitForAppStateChange('active', Time.SECOND);
    resumePasscode();
  }
}
