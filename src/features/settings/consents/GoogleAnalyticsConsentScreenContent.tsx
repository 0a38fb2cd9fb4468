import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageListener } from '@/core/storage/localStorageClient';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { AnalyticsTrackingConsentContent } from '@/features/customer-details/AnalyticsTrackingConsentContent';
import { setGoogleCookiesConsentStatus } from '@/features/customer-details/googleCookiesConsent';

/** Neither answer is the lesser one, and without one the question comes again. */
export function GoogleAnalyticsConsentScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const answer = (consentAccepted: boolean) => () => {
    setGoogleCookiesConsentStatus(consentAccepted);
    AmplitudeLogger.logEvent('google-analytics-consents-update', { consentAccepted });
  };
  // Also where another tab of the browser has asked as well, and was answered.
  useLocalStorageListener(appLocalStorage, 'googleConsentStatus', () => navigation?.close());
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        horizontal: true,
        primaryButton: { text: translate('UIControls.allow'), testID: 'allow-tracking-and-analytics', onPress: answer(true) },
        secondaryButton: { text: translate('UIControls.dontAllow'), testID: 'deny-tracking-and-analytics', onPress: answer(false) },
      }}
    >
      <AnalyticsTrackingConsentContent />
    </CoreScrollView>
  );
}
