import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { refetchAll } from '@/core/api/queryCache';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { renewSession } from '@/store/session/session';
import { runAfterLogInSteps } from '@/store/session/sessionSteps';
import { validateSession } from './validateSession';

/** Loads anew what a log-in loads, with a new session if the old one has ended. False when the customer had to be logged out. */
export async function refreshSession(): Promise<boolean> {
  const since = performance.now();
  const isSessionValid = await validateSession();
  if (!getCustomerIsLoggedIn()) return false;
  AmplitudeLogger.logEvent('refresh-data-after-inactivity', { isSessionValid });
  if (!isSessionValid) return renewSession('logInWithTokenAfterBackground');
  // What another device or the service has changed meanwhile was told to nobody here.
  refetchAll({ since });
  void runAfterLogInSteps();
  return true;
}
