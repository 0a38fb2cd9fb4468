import { useState } from 'react';
import { Platform } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch } from '@/core/centralStore/centralStore';
import { getClientDocumentUrlForId } from '@/core/documents/clientDocuments';
import { openDocument } from '@/core/documents/openDocument';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreSwitch } from '@/core/ui/CoreSwitch';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { EmailImage } from '@/core/ui/images/identityImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { appArch } from '@/core/util/appArch';
import { useOneAtATime } from '@/core/util/hooks';
import { runUnlocked } from '@/features/verification/runUnlocked';
import { askForNotifications } from '@/platform/permissions';
import { getAccountTradingType, useCustomerOnboardingDealer } from '@/store/customer/customer';
import { permissionsSlice } from '@/store/customer/permissionsSlice';
import { useGetMarketingConsent, useSubmitMarketingConsent } from '../marketingConsentScreen';

type Choice = { email: boolean; push?: boolean };
/** A browser gets no notifications, and doesn't decide about the phone's. */
const hasOnlyEmail = Platform.OS === 'web';
const ways = ['email', 'push'] as const;

/** Whoever takes no e-mails hears what they will miss, and may think again. */
const confirmWithoutEmail = async (translate: ReturnType<typeof useTranslate>, { push }: Choice): Promise<boolean> =>
  true ===
  (await ask(presentationFlyout, {
    ImageComponent: EmailImage,
    title: translate('marketing-consent.warning.title'),
    subtitle: translate(push ? 'marketing-consent.warning.description-push' : 'marketing-consent.warning.description'),
    primaryButton: { text: translate('UIControls.back'), onPress: (close) => close(false) },
    secondaryButton: { text: translate('marketing-consent.warning.go-on'), onPress: (close) => close(true) },
  }));

async function askDevice(): Promise<void> {
  const status = await runUnlocked(askForNotifications);
  if (status) dispatch(permissionsSlice.actions.setPermission({ type: 'pushNotifications', status, sourceUI: 'dialog' }));
}

/** Asks whether the service may send news and offers. */
export function MarketingConsentScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const dealer = useCustomerOnboardingDealer();
  // On record is whether, not by which of two ways.
  const isOn = useGetMarketingConsent.getData({})?.status === 'positive';
  const [choice, setChoice] = useState({ email: false, push: false });
  const { execute, isLoading } = useSubmitMarketingConsent();

  const submit = useOneAtATime(async (notificationSettings: Choice) => {
    if (!notificationSettings.email && !(await confirmWithoutEmail(translate, notificationSettings))) return;
    if (notificationSettings.push) await askDevice();
    if (!ensureHasNetworkConnection()) return;
    AmplitudeLogger.logEvent('marketing-consent-permissions-changed', { notificationsPermissionSettings: notificationSettings });
    const result = await execute({ body: { notificationSettings } });
    // Without an answer, too, it may have changed what the service sends.
    appArch.emit('marketingConsentSubmitted', {});
    if (!result.ok) return result.error.handle();
    navigation?.close();
  });
  const decline = () => submit({ email: false });
  const openPrivacyPolicy = () => {
    const tradingType = getAccountTradingType();
    if (!tradingType || !dealer) return false;
    openDocument({ type: 'webview', url: getClientDocumentUrlForId('privacy-policy', tradingType, dealer, languageCode) });
    return true;
  };
  return (
    <CoreScrollView
      testID="marketing-consent-screen-content"
      pointerEvents={isLoading ? 'none' : 'auto'}
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: DefaultScrollViewPadding }}
      bottomActionsProps={
        !hasOnlyEmail
          ? { primaryButton: { text: translate('UIControls.save'), loading: isLoading, onPress: () => submit(choice) } }
          : isOn
            ? { secondaryButton: { text: translate('marketing-consent.switch-off'), onPress: decline, testID: 'switch-off-news' } }
            : {
                primaryButton: {
                  text: translate('UIControls.allow'),
                  onPress: () => submit({ email: true }),
                  testID: 'marketing-consent-allow-button',
                },
                tertiaryButton: { text: translate('UIControls.notNow'), onPress: decline, testID: 'marketing-consent-not-now-button' },
              }
      }
    >
      <PresentationView
        ImageComponent={EmailImage}
        title={translate(isOn ? 'settings.privacy.news-and-offers' : 'create-customer.notifications-consent.title')}
        subtitle={translate(
          !isOn ? 'marketing-consent.description' : hasOnlyEmail ? 'marketing-consent.is-on' : 'marketing-consent.description-on',
        )}
      />
      {!hasOnlyEmail && (
        <CoreView borderRadius={20} borderWidth={1} borderColor="stroke" paddingHorizontal={20} paddingVertical={10}>
          {ways.map((way) => (
            <CoreRow key={way} gap={12} minHeight={56}>
              <CoreText.ContentLight aria-hidden flex={1} lineHeight="compact">
                {translate(`marketing-consent.${way}`)}
              </CoreText.ContentLight>
              <CoreSwitch
                active={choice[way]}
                aria-label={translate(`marketing-consent.${way}`)}
                onPress={() => setChoice({ ...choice, [way]: !choice[way] })}
              />
            </CoreRow>
          ))}
        </CoreView>
      )}
      {dealer && (
        <CoreText.FinePrint textAlign="center" marginTop={15} onLinkPress={openPrivacyPolicy}>
          {translate('marketing-consent.notice')}
        </CoreText.FinePrint>
      )}
    </CoreScrollView>
  );
}
