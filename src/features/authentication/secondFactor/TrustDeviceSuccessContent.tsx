import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { useSuspendIdentityVerificationFlow } from '@/features/verification/identityVerificationSuspension';
import type { TrustDeviceParams } from '../trustedDeviceScreens';

export function TrustDeviceSuccessContent({ sourceAction, navigation }: ScreenProps<TrustDeviceParams>) {
  const translate = useTranslate();
  useSuspendIdentityVerificationFlow();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: {
          text: translate(sourceAction === 'login' ? 'UIControls.done' : 'UIControls.continue'),
          onPress: navigation?.close,
          testID: 'trust-device-success-complete-button',
        },
      }}
    >
      <PresentationView ImageComponent={NewPositiveImage} title={translate('TFA.trustedDevice.deviceTrusted.title')} />
    </CoreScrollView>
  );
}
