import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { CleverTap } from '@/core/analytics/cleverTap';
import { setDateFormattersTimeZone } from '@/core/l10n/dateFormatters';
import { getLastWentToBackgroundAt } from '@/core/util/appState';
import { getAppVariant } from '@/core/util/appVariant';
import { stateTransitionOrchestrator } from '@/core/util/stateTransitionOrchestrator';
import { Time } from '@/core/util/time';
import { getDidTimeZoneChange } from '@/core/util/timeZone';
import { shouldAwaitPasscodeVerification, waitForPasscodeVerification } from '@/features/authentication/passcode';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { fetchAccountTradingData } from '@/store/accountTradingData';
import { getCustomerIsLoggedIn } from '@/store/customer';
import { reLogIn, renewSession } from '@/store/session';
import { runAfterLogInSteps, runReturnSteps } from '@/store/sessionSteps';
import { validateSession } from '../session/validateSession';

const getLongAbsence = () => (getAppVariant() === 'internal' ? 30 * Time.SECOND : 30 * Time.MINUTE);

/** Brings what is on display up to date, and the session with it. Open screens stay. */
export async function refreshAfterAbsence(): Promise<void> {
  const isLong = Date.now() - getLastWentToBackgroundAt() > getLongAbsence();
  const hasTimeZoneChanged = followTimeZone();
  if (!getCustomerIsLoggedIn()) return;
  if (shouldAwaitPasscodeVerification()) await waitForPasscodeVerification();
  // A wrong passcode may have ended the session.
  if (!getCustomerIsLoggedIn()) return;

  const isCurrent = hasTimeZoneChanged ? await reLogIn() : isLong ? await refreshSession() : true;
  if (!isCurrent) return;
  stateTransitionOrchestrator.transition('active');
  if (!isLong && !hasTimeZoneChanged) void fetchAccountTradingData();
  await runReturnSteps();
}

/** Also for a customer who logs in later. */
function followTimeZone(): boolean {
  const timeZone = getDeviceTimeZone();
  if (!getDidTimeZoneChange(timeZone) || !timeZone) return false;
  setDateFormattersTimeZone(timeZone);
  Amplitude.setUserProperties({ timezone: timeZone });
  CleverTap.setProfileProperties({ Timezone: timeZone });
  return true;
}

/** False when the customer had to be logged out. */
async function refreshSession(): Promise<boolean> {
  stateTransitionOrchestrator.transition('refreshing-data');
  const isSessionValid = await validateSession();
  AmplitudeLogger.logEvent('refresh-data-after-inactivity', { isSessionValid });
  if (!isSessionValid) return renewSession('logInWithTokenAfterBackground');
  void runAfterLogInSteps();
  return true;
}
