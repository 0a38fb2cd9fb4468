import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PadlockNegativeMsImage } from '@/core/ui/images/securityImages';
import { injectedDependencies2FATrustedDeviceConfirmation } from '../trustedDeviceConfirmationScreens';

export function TrustedDeviceConfirmationDisallowedContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const report = () => {
    AmplitudeLogger.logEvent('2fa-disallowed-screen-report-scam-pressed', {});
    return injectedDependencies2FATrustedDeviceConfirmation.openSupportChatConversationsScreen();
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: { text: translate('TFA.trustedDevice.disallowed.report'), onPress: report },
        secondaryButton: { text: translate('UIControls.close'), onPress: navigation?.close },
      }}
    >
      <PresentationView
        ImageComponent={PadlockNegativeMsImage}
        title={translate('TFA.trustedDevice.disallowed.title')}
        subtitle={translate('TFA.trustedDevice.disallowed.subtitle')}
      />
    </CoreScrollView>
  );
}
