import { getReduxState } from '@/core/centralStore/centralStore';
import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { TwoFactorAuthenticatorAppImage, TwoFactorTrustedImage } from '@/core/ui/images/securityImages';
import { ListItem } from '@/core/ui/ListItem';
import { Skeleton } from '@/core/ui/Skeleton';
import { useIsMounted } from '@/core/util/hooks';
import { useAuthorizedOnlyScreen } from '@/features/verification/useAuthorizedOnlyScreen';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getIsAccountActive } from '@/store/customer/customer';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { confirmOwner } from '../confirmOwner';
import { SECOND_FACTOR_SETTINGS, trustDeviceScreen } from '../trustedDeviceScreens';
import { change2FAPreferenceSuccessScreen, enable2FAIntroScreen, reset2FAAppFlyout } from '../twoFactorSettingsScreens';
import { useGet2FAAuthenticationStatus, useGet2FASelectedMethod } from '../twoFactorStatus';

const size = { width: 32, height: 32 };
const AppPicture = () => <TwoFactorAuthenticatorAppImage forceDimensions={size} />;
const DevicePicture = () => <TwoFactorTrustedImage forceDimensions={size} />;

const Placeholder = () => (
  <CoreView padding={20} gap={20}>
    <Skeleton.Bone height={56} borderRadius={15} />
    <Skeleton.Bone height={56} borderRadius={15} />
  </CoreView>
);

export function Settings2FAContent() {
  const translate = useTranslate();
  const isMounted = useIsMounted();
  const status = useGet2FAAuthenticationStatus({});
  const selected = useGet2FASelectedMethod({});
  const app = useAuthorizedOnlyScreen({ reason: 'MFA_SWITCH_TO_AUTH_APP', screenOpener: enable2FAIntroScreen.open });
  const device = useAuthorizedOnlyScreen({
    reason: 'MFA_SWITCH_TO_TRUSTED_DEVICE',
    screenOpener: change2FAPreferenceSuccessScreen.open,
  });
  const newApp = useAuthorizedOnlyScreen({ reason: 'MFA_RESET_AUTH_APP', screenOpener: enable2FAIntroScreen.open });
  const reset = reset2FAAppFlyout.useOpen();
  const mayProveIdentity = useFeaturesEdgeFlag('twoFactorResetReauthEnabled');

  if (!status.data || !selected.data) return <Missing of={[status, selected]} Placeholder={Placeholder} />;

  const { method } = selected.data;
  // Whoever changes it can lock others out. A change begins on a device that the service knows.
  const guard = (open: () => unknown) => async () => {
    if (!status.data?.isEnableAllowed && !getIsAccountActive()) return handleForbiddenActionForInactiveAccount('settings');
    if (!(await confirmOwner()) || !isMounted()) return undefined;
    if (useGet2FAAuthenticationStatus.getData({})?.isEnableAllowed) return open();
    return trustDeviceScreen.open(
      { deviceId: getReduxState(selectNativeConfig).deviceId, sourceAction: SECOND_FACTOR_SETTINGS },
      // What was pressed goes on then.
      { onModalDidClose: () => void (useGet2FAAuthenticationStatus.getData({})?.isEnableAllowed && open()) },
    );
  };
  return (
    <CoreScrollView contentContainerStyle={{ paddingBottom: 20 }}>
      <ListItem.Master
        title={translate('TFA.method.app')}
        description={translate('TFA.method.app.description')}
        LeftColumnContentComponent={AppPicture}
        selected={method === 'otp'}
        loading={app.isLoading}
        onPress={() => method !== 'otp' && guard(() => app.open({}))()}
        bottomSeparator
      />
      <ListItem.Master
        title={translate('TFA.method.device')}
        description={translate('TFA.method.device.description')}
        LeftColumnContentComponent={DevicePicture}
        selected={method === 'trusted-device-confirmation'}
        loading={device.isLoading}
        onPress={() => method !== 'trusted-device-confirmation' && guard(() => device.open({}))()}
      />
      {method === 'otp' && (
        <>
          <GroupHeader title={translate('TFA.reset.title')} />
          <ListItem.RightArrow title={translate('TFA.reset.backupCode')} onPress={reset} bottomSeparator={mayProveIdentity} />
          {mayProveIdentity && (
            <ListItem.RightArrow
              title={translate('TFA.reset.identity')}
              loading={newApp.isLoading}
              onPress={guard(() => newApp.open({}))}
            />
          )}
        </>
      )}
    </CoreScrollView>
  );
}
