import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useSuspendIdentityVerificationFlow } from '@/features/verification/identityVerificationSuspension';
import type { TrustDeviceParams } from '../trustedDeviceScreens';

export function TrustDeviceSuccessContent({ sourceAction, navigation }: ScreenProps<TrustDeviceParams>) {
  const translate = useTranslate();
  useSuspendIdentityVerificationFlow();
  return (
    <PresentationPage
      ImageComponent={NewPositiveImage}
      title={translate('TFA.trustedDevice.deviceTrusted.title')}
      primaryButton={{
        text: translate(sourceAction === 'login' ? 'UIControls.done' : 'UIControls.continue'),
        onPress: navigation?.close,
        testID: 'trust-device-success-complete-button',
      }}
    />
  );
}
