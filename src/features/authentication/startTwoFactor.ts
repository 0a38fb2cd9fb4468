import { getReduxState } from '@/core/centralStore/centralStore';
import { appArch } from '@/core/util/appArch';
import { keepTrying } from '@/core/util/keepTrying';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { customerStateArch } from '@/store/customer/customer';
import { setLogInHooks } from '@/store/session/logIn';

/** After a log-in, once there is something to look at. */
function offerToTrustDevice(): void {
  const stamp = getSessionStamp();
  appArch.once('essentialDataLoaded', () =>
    spawnSafe('Offer to trust the device', async () => {
      const { trustDeviceScreen } = await import('./trustedDeviceScreens');
      if (!isCurrentSession(stamp)) return;
      await trustDeviceScreen.open(
        { deviceId: getReduxState(selectNativeConfig).deviceId, sourceAction: 'login' },
        { strategy: 'modal', modalLayerPriority: { schedule: 'when-free', importance: 'high', id: 'trusted-device-screen' } },
      );
    }),
  );
}

/** Called once at start-up. Most customers see nothing of it when they log in, and so load it only afterwards. */
export function startTwoFactor(): void {
  setLogInHooks({
    startTwoFactorProcedure: async (...demand) => (await import('./twoFactorProcedure')).startTwoFactorProcedure(...demand),
    showNewBackupCode: async (code) => (await import('./secondFactor/twoFactorFlyouts')).showNewBackupCode(code),
    offerToTrustDevice,
  });
  customerStateArch.once('loggedIn', () =>
    spawnSafe('Second factor', async () =>
      (await keepTrying('Second factor', () => import('./secondFactor/followTwoFactor'))).startFollowingTwoFactor(),
    ),
  );
}
