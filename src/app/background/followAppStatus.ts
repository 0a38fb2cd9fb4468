import { MobileLogger } from '@/core/analytics/mobileLogger';
import { setAppFocused } from '@/core/api/queryCache';
import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { fetchFeaturesEdge } from '@/core/flags/featuresEdge';
import { refreshTexts } from '@/core/l10n/localisation';
import { suspendWebSocket, unsuspendWebSocket } from '@/core/socket/connection';
import { stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { spawnSafe } from '@/core/util/spawnSafe';
import { stateTransitionOrchestrator } from '@/core/util/stateTransitionOrchestrator';
import { mandatePasscode, shouldMandatePasscode } from '@/features/authentication/passcode';
import { dismissKeyboard } from '@/platform/keyboard';
import { AppNativeModule } from '@/platform/shell';
import { appSlice, selectApp } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { checkForAndDownloadOTAUpdate } from '../notices/checkForAndDownloadOTAUpdate';
import { checkForMaintenanceMode } from '../notices/checkForMaintenanceMode';
import { checkPermissions } from './checkPermissions';
import { maybeLogAmplitudeSessionStart } from './maybeLogAmplitudeSessionStart';
import { refreshAfterAbsence } from './refreshAfterAbsence';

const { reinitialize, reinitialized, removeLaunchPushNotification } = appSlice.actions;

/** Why the socket and the log wait meanwhile. */
const REASON = 'app-in-background';

/** Called once at start-up. */
export function startFollowingAppStatus(): void {
  if (__WEB_BUNDLE__) return;
  let isAway = false;
  registerAppStatusChangeListener((status) => {
    // Between the two there may be others, such as "inactive".
    if (status === 'background' && !isAway) goToBackground();
    if (status === 'active' && isAway) returnFromBackground();
    if (status === 'background' || status === 'active') isAway = status === 'background';
  });
}

function goToBackground(): void {
  MobileLogger.addSuspendReason(REASON);
  dismissKeyboard();
  if (getCustomerIsLoggedIn()) {
    dispatch(removeLaunchPushNotification());
    suspendWebSocket(REASON);
    stopGlobalLoader('with-mask');
    stopGlobalLoader('without-mask');
    stateTransitionOrchestrator.transition('suspended');
    setAppFocused(false);
  }
  dispatch(reinitialize());
}

function returnFromBackground(): void {
  MobileLogger.removeSuspendReason(REASON);
  spawnSafe('Badge', AppNativeModule.clearBadge);
  spawnSafe('Update', checkForAndDownloadOTAUpdate);
  spawnSafe('Permissions', () => checkPermissions('return-from-background'));
  spawnSafe('Analytics session', maybeLogAmplitudeSessionStart);
  spawnSafe('Server time', adjustServerTime);
  spawnSafe('Texts', refreshTexts);
  if (getReduxState(selectApp).isInMaintenanceMode) spawnSafe('Maintenance', checkForMaintenanceMode);

  spawnSafe('Refresh', refreshAfterAbsence);
  unsuspendWebSocket(REASON);
  dispatch(reinitialized());
  setAppFocused(true);
  spawnSafe('Mandatory passcode', async () => {
    if (getCustomerIsLoggedIn()) await fetchFeaturesEdge();
    if (getCustomerIsLoggedIn() && shouldMandatePasscode()) mandatePasscode();
  });
}
