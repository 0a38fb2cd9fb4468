/*
 * Follows a refused confirmation with two ways on: to report it in the support chat, or to close.
 * Reporting logs the press and then opens the chat through an injected dependency, so this module
 * imports no chat screen itself.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PadlockNegativeMsImage } from '@/core/ui/images/securityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { injectedDependencies2FATrustedDeviceConfirmation } from '../trustedDeviceConfirmationScreens';

export function TrustedDeviceConfirmationDisallowedContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  // Leaves this page as it is and hands the button what opening the chat returns. The event is
  // logged first, so it counts the press whether or not the chat opens.
  const report = () => {
    AmplitudeLogger.logEvent('2fa-disallowed-screen-report-scam-pressed', {});
    return injectedDependencies2FATrustedDeviceConfirmation.openSupportChatConversationsScreen();
  };
  return (
    <PresentationPage
      ImageComponent={PadlockNegativeMsImage}
      title={translate('TFA.trustedDevice.disallowed.title')}
      subtitle={translate('TFA.trustedDevice.disallowed.subtitle')}
      primaryButton={{ text: translate('TFA.trustedDevice.disallowed.report'), onPress: report }}
      secondaryButton={{ text: translate('UIControls.close'), onPress: navigation?.close }}
    />
  );
}
