import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { useSuspendIdentityVerificationFlow } from '../identityVerificationSuspension';

export function FailedVerificationContent({ onRetryPress }: ScreenProps<{ onRetryPress: () => unknown }>) {
  const translate = useTranslate();
  useSuspendIdentityVerificationFlow();
  const retry = () => {
    AmplitudeLogger.logEvent('authorize-action-try-again-pressed');
    return onRetryPress();
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.tryAgain'), onPress: retry } }}
    >
      <PresentationView ImageComponent={WarningColorYellowImage} title={translate('authorize-action.reverification-failed.title')} />
    </CoreScrollView>
  );
}
