import { AmplitudeExperimentsManager } from '@/core/analytics/amplitudeExperiments';
import { setCrashReportUser } from '@/core/analytics/crashReporter';
import { getAmplitudeApiKey } from '@/core/api/apiConfiguration';
import { updateBackendTimeZone } from '@/core/api/setTimeZone';
import { getReduxState } from '@/core/centralStore/centralStore';
import { getAreTabsShown, showTabs } from '@/core/layout/tabs';
import { connectWebSocket } from '@/core/socket/connection';
import { joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { LocalAuthentication } from '@/features/authentication/localAuthentication';
import { authenticateWithPasscode, migratePasscodeFromAppToCustomerBound } from '@/features/authentication/passcode';
import { setupSocialVisibility } from '@/features/social/socialVisibility';
import { selectApp } from '@/store/customer/appSlice';
import { getAccountTradingType, getCustomerState } from '@/store/customer/customer';
import { hydrateEligibleTradingTypesEndpointCache } from '@/store/customer/eligibleTradingTypes';
import { reportLogIn } from '@/store/customer/logInEvents';
import type { LogInConfig } from '@/store/session/logIn';
import { runAfterLogInSteps } from '@/store/session/sessionSteps';
import { getStartTabId } from '../tabs/mainTabs';
import { configureMobileWidget } from './configureMobileWidget';

/**
 * All that follows a log-in, in its order. The stores of an earlier customer or account have emptied themselves by now. Without
 * `config` a stored session goes on.
 */
export async function afterLogIn({ config, hasAccountChanged }: { config?: LogInConfig; hasAccountChanged: boolean }): Promise<void> {
  const stamp = getSessionStamp();
  const customer = getCustomerState();
  if (!customer.isLoggedIn) return;
  const {
    customerId,
    customerUuid,
    email,
    dealer,
    currentAccount: account,
    countryOfResidence,
    activationStatus,
    isReadyToTrade,
  } = customer;
  const { isInitialized, nativeConfig } = getReduxState(selectApp);
  const { deviceId } = nativeConfig;

  setCrashReportUser({ customer: { id: customerId, email, dealer }, account });
  reportLogIn(config?.type);
  AmplitudeExperimentsManager.init({
    customerId: customerUuid,
    deviceId,
    apiKey: getAmplitudeApiKey(),
    userProperties: { dealer, countryOfResidence: countryOfResidence ?? '', activationState: activationStatus, isReadyToTrade },
  });
  hydrateEligibleTradingTypesEndpointCache(customerUuid);

  // What was confirmed in an earlier session no longer counts.
  LocalAuthentication.reset();
  void LocalAuthentication.init({ customerId, deviceId });
  // Which tabs the account has is known before they are drawn.
  await Promise.all([migratePasscodeFromAppToCustomerBound(), setupSocialVisibility()]);
  if (!isCurrentSession(stamp)) return;
  // Before anything of the account is drawn.
  if (!isInitialized) authenticateWithPasscode({ showPasscodePrompterOnMount: true, sourceUI: 'cold-start' });

  connectWebSocket();
  joinPositionsRoom();
  if (hasAccountChanged || !getAreTabsShown()) showTabs(getStartTabId(getAccountTradingType()));

  spawnSafe('Time zone', updateBackendTimeZone);
  spawnSafe('Widget', configureMobileWidget);
  await runAfterLogInSteps();
  if (isCurrentSession(stamp)) appArch.emit('essentialDataLoaded');
}
