import { getReduxState } from '@/core/centralStore/centralStore';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { setExceptionReaction } from '@/store/customer/handleError';
import { setLogInHooks } from '@/store/session/logIn';
import { checkFor2FATrustedDeviceConfirmation } from './checkFor2FATrustedDeviceConfirmation';
import { onCustomerDeviceInfoEvent } from './trustedDeviceEvents';
import { startFollowingDevices } from './trustedDevices';
import { trustDeviceScreen } from './trustedDeviceScreens';
import { twoFactorNewBackupCodeFlyout } from './twoFactorFlyouts';
import { startFollowingTwoFactorPreference } from './twoFactorPreference';
import { startTwoFactorProcedure } from './twoFactorProcedure';
import './twoFactorSettingsScreens';
import { startFollowingTwoFactorStatus } from './twoFactorStatus';

/** After a log-in, once there is something to look at. */
function offerToTrustDevice(): void {
  const stamp = getSessionStamp();
  appArch.once('essentialDataLoaded', () => {
    if (!isCurrentSession(stamp)) return;
    void trustDeviceScreen.open(
      { deviceId: getReduxState(selectNativeConfig).deviceId, sourceAction: 'login' },
      { strategy: 'modal', modalLayerPriority: { schedule: true, importance: 'high', id: 'trusted-device-screen' } },
    );
  });
}

/** Called once at start-up. */
export function startTwoFactor(): void {
  setLogInHooks({
    startTwoFactorProcedure,
    showNewBackupCode: async (code) => void (await ask(twoFactorNewBackupCodeFlyout, { code })),
    offerToTrustDevice,
  });
  startFollowingDevices();
  startFollowingTwoFactorStatus();
  startFollowingTwoFactorPreference();
  onCustomerDeviceInfoEvent(({ shouldFetchTrustedDeviceConfirmationStatus }) => {
    if (shouldFetchTrustedDeviceConfirmationStatus) void checkFor2FATrustedDeviceConfirmation();
  });
  // The customer was asked and left, or sees where the code was typed that it was wrong.
  setExceptionReaction('TwoFactorAuthenticationRequired', () => {});
}
