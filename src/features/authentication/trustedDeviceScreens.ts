import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { OpenOptions } from '@/core/layout/screenProps';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { AuthorizedScreenIds, AuthorizedScreenLayoutIds } from '@/features/verification/authorizedScreenIds';
import { useAuthorizedOnlyScreen } from '@/features/verification/useAuthorizedOnlyScreen';
import { getIsAccountActive } from '@/store/customer/customer';
import { useGetDevices, useTrustDevice } from './trustedDevices';

/** `sourceAction`: where the customer was asked. */
export type TrustDeviceParams = { deviceId: string; sourceAction: string };

export const SECOND_FACTOR_SETTINGS = 'two-factor-settings';

/** Offers to log in from this device without a second factor. */
export const trustDeviceScreen = registerScreen<TrustDeviceParams>({
  id: 'trustDeviceScreen',
  header: {
    getLabel: (translate, { sourceAction }) =>
      translate(sourceAction === SECOND_FACTOR_SETTINGS ? 'TFA.trustedDevice.first.title' : 'TFA.trustedDevice.offer.title'),
  },
  layouts: LayoutPresets.ShortModal([...AuthorizedScreenIds.StatusScreens, 'trustDeviceSuccess'], {
    layouts: AuthorizedScreenLayoutIds.FeaturesScreens,
  }),
  content: lazy(() => import('./second-factor/TrustDeviceContent').then((module) => module.TrustDeviceContent)),
  onWillOpen: () => ({ continue: getIsAccountActive() }),
});

/** Opens once the service trusts the device. */
export const trustDeviceSuccessScreen = registerScreen<TrustDeviceParams & { token: string }>({
  id: 'trustDeviceSuccess',
  header: { getLabel: (translate) => translate('TFA.trustedDevice.deviceTrusted.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./second-factor/TrustDeviceSuccessContent').then((module) => module.TrustDeviceSuccessContent)),
  async onWillOpen({ token, deviceId, sourceAction }) {
    if (!token) {
      logException('[TrustDeviceSuccessScreen] Tried to open screen without a token', {
        team: 'frontend-core',
        data: { deviceId, sourceAction },
      });
      return { continue: false };
    }
    const result = await useTrustDevice.execute({ body: { token } });
    if (!result.ok) result.error.handle();
    return { continue: result.ok };
  },
  onDidOpen({ deviceId, sourceAction }) {
    AmplitudeLogger.logEvent('trust-device-updated', { trustDeviceSelection: true, deviceId, sourceAction });
    useGetDevices.reset();
  },
});

/** Trusts this device, once the service is sure whose it is. */
export function useTrustThisDevice(
  deviceId: string,
  { sourceAction, strategy }: { sourceAction: string; strategy?: OpenOptions['strategy'] },
) {
  const { open, isLoading } = useAuthorizedOnlyScreen({ reason: 'TRUST_DEVICE', screenOpener: trustDeviceSuccessScreen.open });
  return {
    isLoading,
    open() {
      AmplitudeLogger.logEvent('trust-device-pressed', { deviceId });
      return open({ deviceId, sourceAction }, { strategy, behaviour: 'replace-all' });
    },
  };
}

export const logoutDeviceConfirmationFlyout = registerFlyout<{ device: Device }>({
  id: 'logoutDeviceConfirmation',
  getLabel: (translate) => translate('devices.logout.title'),
  content: lazy(() => import('./second-factor/LogoutDeviceConfirmationContent').then((module) => module.LogoutDeviceConfirmationContent)),
});
