import { waitForAppStateChange } from '@/core/util/appState';
import { resumePasscode, suspendPasscode } from '@/core/util/passcodeSuspension';
import { Time } from '@/core/util/time';

/** Somebody has to be free for the customer, who looks for their documents. */
export const LONGEST_CHECK = 30 * Time.MINUTE;

/** For what the system shows over the app: that takes it out of focus, which must not lock it, unless it is left there. */
export async function runUnlocked<T>(work: () => Promise<T>, longestMs?: number): Promise<T> {
  suspendPasscode(longestMs);
  try {
    return await work();
  } finally {
    await waitForAppStateChange('active', Time.SECOND);
    resumePasscode();
  }
}
