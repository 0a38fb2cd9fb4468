import { waitForTabs } from '@/core/layout/tabs';
import { appArch } from '@/core/util/appArch';
import { Time, delay } from '@/core/util/time';
import { shouldAwaitPasscodeVerification, waitForPasscodeVerification } from '@/features/authentication/passcode';
import { customerStateArch, getCustomerIsLoggedIn } from '@/store/customer/customer';

/** Right after a log-in, what a target needs is still being fetched; slower than that, it shows its own loaders. */
const LONGEST_WAIT_FOR_DATA = 2 * Time.SECOND;

async function waitForLogIn(): Promise<void> {
  const wasLoggedIn = getCustomerIsLoggedIn();
  if (!wasLoggedIn) await customerStateArch.waitFor('loggedIn');
  // Whoever used a backup code is still shown the next one.
  await waitForTabs();
  if (!wasLoggedIn) await Promise.race([appArch.waitFor('essentialDataLoaded'), delay(LONGEST_WAIT_FOR_DATA)]);
}

/** Nothing opens before the lock is answered, and nothing for who was logged out by it. */
export async function waitForCustomer(): Promise<void> {
  do {
    await waitForLogIn();
    if (shouldAwaitPasscodeVerification()) await waitForPasscodeVerification();
  } while (!getCustomerIsLoggedIn());
}
