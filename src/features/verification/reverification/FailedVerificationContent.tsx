import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useSuspendIdentityVerificationFlow } from '../identityVerificationSuspension';

export function FailedVerificationContent({ onRetryPress }: ScreenProps<{ onRetryPress: () => unknown }>) {
  const translate = useTranslate();
  useSuspendIdentityVerificationFlow();
  const retry = () => {
    AmplitudeLogger.logEvent('authorize-action-try-again-pressed');
    return onRetryPress();
  };
  return (
    <PresentationPage
      ImageComponent={WarningColorYellowImage}
      title={translate('authorize-action.reverification-failed.title')}
      primaryButton={{ text: translate('UIControls.tryAgain'), onPress: retry }}
    />
  );
}
