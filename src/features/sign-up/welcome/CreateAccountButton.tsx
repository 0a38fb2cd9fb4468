/*
 * Starts the sign-up flow from the welcome screen: a press opens the flow without waiting for its
 * end, then logs the tap, so the event doesn't depend on how the flow ends.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { useOpenSignUpFlow } from './useOpenSignUpFlow';

export function CreateAccountButton() {
  const t = useTranslate();
  const { openSignUpFlow, isLoading } = useOpenSignUpFlow({ sourceUI: 'welcome-screen' });
  return (
    <CoreButton.Primary
      text={t('CreateDemoViewController.title')}
      loading={isLoading}
      onPress={() => {
        void openSignUpFlow();
        AmplitudeLogger.logEvent('welcomeScreenRealAccountTap');
      }}
    />
  );
}
