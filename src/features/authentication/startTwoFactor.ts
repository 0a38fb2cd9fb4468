import { getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { keepTrying } from '@/core/util/keepTrying';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { customerStateArch } from '@/store/customer/customer';
import { setLogInHooks } from '@/store/session/logIn';

/** After a log-in, once there is something to look at. */
function offerOnceLoggedIn<Module>(name: string, load: () => Promise<Module>, offer: (module: Module) => unknown): void {
  const stamp = getSessionStamp();
  appArch.once('essentialDataLoaded', () =>
    spawnSafe(name, async () => {
      const module = await load();
      if (isCurrentSession(stamp)) await offer(module);
    }),
  );
}

const offerToTrustDevice = () =>
  offerOnceLoggedIn(
    'Offer to trust the device',
    () => import('./trustedDeviceScreens'),
    ({ trustDeviceScreen }) =>
      trustDeviceScreen.open(
        { deviceId: getReduxState(selectNativeConfig).deviceId, sourceAction: 'login' },
        { strategy: 'modal', modalLayerPriority: { schedule: 'when-free', importance: 'high', id: 'trusted-device-screen' } },
      ),
  );

const offerNewBackupCode = () =>
  offerOnceLoggedIn(
    'Offer a new backup code',
    () => import('./twoFactorSettingsScreens'),
    ({ settings2FAScreen }) =>
      showAlert({
        title: translate('TFA.backupCode.inDoubt.title'),
        message: translate('TFA.backupCode.inDoubt'),
        buttons: [
          { text: translate('TFA.backupCode.inDoubt.renew'), onPress: () => settings2FAScreen.open({}, { strategy: 'modal' }) },
          { text: translate('UIControls.notNow'), style: 'cancel' },
        ],
      }),
  );

/** Called once at start-up. Most customers see nothing of it when they log in, and so load it only afterwards. */
export function startTwoFactor(): void {
  setLogInHooks({
    startTwoFactorProcedure: async (...demand) => (await import('./twoFactorProcedure')).startTwoFactorProcedure(...demand),
    showNewBackupCode: (code) => import('./second-factor/twoFactorFlyouts').then((module) => module.showNewBackupCode(code)),
    offerNewBackupCode,
    offerToTrustDevice,
  });
  customerStateArch.once('loggedIn', () =>
    spawnSafe('Second factor', async () =>
      (await keepTrying('Second factor', () => import('./second-factor/followTwoFactor'))).startFollowingTwoFactor(),
    ),
  );
}
