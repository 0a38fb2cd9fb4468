import { Amplitude } from '@/core/analytics/amplitude';
import { CleverTap } from '@/core/analytics/cleverTap';
import { setDateFormattersTimeZone } from '@/core/l10n/dateFormatters';
import { getCurrentAppState, getLastWentToBackgroundAt } from '@/core/util/appState';
import { getAppVariant } from '@/core/util/appVariant';
import { type SessionStamp, getSessionStamp } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { stateTransitionOrchestrator } from '@/core/util/stateTransitionOrchestrator';
import { Time } from '@/core/util/time';
import { getDidTimeZoneChange } from '@/core/util/timeZone';
import { shouldAwaitPasscodeVerification, waitForPasscodeVerification } from '@/features/authentication/passcode';
import { getIsOnline } from '@/platform/network';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { reLogIn } from '@/store/session/session';
import { runReturnSteps } from '@/store/session/sessionSteps';
import { refreshSession } from '../session/refreshSession';

const getLongAbsence = () => (getAppVariant() === 'internal' ? 30 * Time.SECOND : 30 * Time.MINUTE);

/** Brings what is on display up to date, and the session with it. Open screens stay. */
export async function refreshAfterAbsence(): Promise<void> {
  let isLoggedIn = false;
  try {
    isLoggedIn = await refresh();
  } finally {
    // Who has left again meanwhile is still away.
    if (getCurrentAppState() !== 'background') stateTransitionOrchestrator.transition('active');
  }
  if (isLoggedIn) await runReturnSteps();
}

/** What was loaded for it is for the time zone of before. */
let outdatedSession: SessionStamp | undefined;

/** Says whether there is a customer in the end. */
async function refresh(): Promise<boolean> {
  const isLong = Date.now() - getLastWentToBackgroundAt() > getLongAbsence();
  if (followTimeZone()) outdatedSession = getSessionStamp();
  if (getCustomerIsLoggedIn() && shouldAwaitPasscodeVerification()) await waitForPasscodeVerification();
  // A wrong passcode may have ended the session.
  if (!getCustomerIsLoggedIn()) return false;
  if (isLong) stateTransitionOrchestrator.transition('refreshing-data');
  // Without a network it would only cover what the device still knows.
  if (outdatedSession === getSessionStamp() && getIsOnline()) {
    outdatedSession = undefined;
    return reLogIn();
  }
  if (isLong) return refreshSession();
  spawnSafe('Account', async () => (await import('@/store/account/accountTradingData')).fetchAccountTradingData());
  return true;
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
