import { useTranslate } from '@/core/l10n/useTranslate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { changePasswordScreen } from '@/features/authentication/changePasswordScreen';
import { useIsBiometricsEnabled, useSupportedBiometricTypes } from '@/features/authentication/passcodeBiometrics';
import { settingsPasscodeScreen } from '@/features/authentication/passcodeScreens';
import { toggleBiometrics } from '@/features/authentication/passcodeSettings';
import { useCustomerPasscodeValue } from '@/features/authentication/passcodeStorage';
import { settings2FAScreen } from '@/features/authentication/twoFactorSettingsScreens';
import { useGet2FASelectedMethod } from '@/features/authentication/twoFactorStatus';
import { setGoogleCookiesConsentStatus } from '@/features/customer-details/googleCookiesConsent';
import { useAccountType } from '@/store/customer/customer';
import { marketingConsentScreen, useGetMarketingConsent } from '../marketingConsentScreen';

const ThickSeparator = () => <HorizontalSeparator height={5} color="altBackground" />;

export function SettingsPrivacyAndSecurityScreenContent() {
  const translate = useTranslate();
  const isLive = useAccountType() === 'LIVE';
  const hasPasscode = Boolean(useCustomerPasscodeValue());
  const biometricType = useSupportedBiometricTypes();
  const isBiometricsEnabled = useIsBiometricsEnabled();
  const method = useGet2FASelectedMethod({}).data?.method;
  // The settings of notifications change it, too.
  const marketing = useGetMarketingConsent(isLive ? {} : null, { staleAfterMs: 0 }).data?.status;
  const isMeasured = useLocalStorageValue(appLocalStorage, 'googleConsentStatus')?.consentProvided ?? false;
  const passcode = settingsPasscodeScreen.useOpen();
  const secondFactor = settings2FAScreen.useOpen();
  const password = changePasswordScreen.useOpen({ sourceUI: 'settings' });
  const { open: openMarketingConsent } = marketingConsentScreen.useOpen();
  const newsAndOffers = async () => {
    // Its switches would show as off what is on.
    const consent = await useGetMarketingConsent.execute({}, { staleAfterMs: 'never' });
    return consent.ok ? openMarketingConsent() : consent.error.handle();
  };
  const biometricNames = {
    faceID: translate('passcode.settings.face'),
    touchID: translate('passcode.settings.fingerprint'),
    biometrics: translate('passcode.settings.biometrics'),
  };
  const methods = {
    otp: translate('TFA.method.app'),
    'trusted-device-confirmation': translate('TFA.method.device'),
    none: translate('UIControls.off'),
  };
  return (
    <CoreScrollView>
      <GroupHeader title={translate('settings.privacy.opening')} />
      <ListItem.RightArrow
        testID="passcode"
        title={translate('SecurityPinSettingsViewController.title')}
        rightText={translate(hasPasscode ? 'UIControls.on' : 'UIControls.off')}
        onPress={passcode}
        bottomSeparator={hasPasscode && Boolean(biometricType)}
      />
      {hasPasscode && biometricType && (
        <ListItem.Master title={biometricNames[biometricType]} switch selected={isBiometricsEnabled} onPress={toggleBiometrics} />
      )}
      <ThickSeparator />
      <GroupHeader title={translate('settings.privacy.logging-in')} />
      <ListItem.RightArrow
        testID="two-factor-authentication"
        title={translate('UIControls.TFA')}
        rightText={method && methods[method]}
        onPress={secondFactor}
        bottomSeparator
      />
      <ListItem.RightArrow testID="password" title={translate('UIControls.password')} onPress={password} />
      <ThickSeparator />
      <GroupHeader title={translate('settings.privacy.data')} />
      {isLive && (
        <ListItem.RightArrow
          testID="marketing-consent"
          title={translate('settings.privacy.news-and-offers')}
          rightText={marketing && translate(marketing === 'positive' ? 'UIControls.on' : 'UIControls.off')}
          onPress={newsAndOffers}
          bottomSeparator
        />
      )}
      <ListItem.Master
        testID="ad-measurement"
        title={translate('settings.privacy.ad-measurement')}
        switch
        selected={isMeasured}
        onPress={() => setGoogleCookiesConsentStatus(!isMeasured)}
      />
    </CoreScrollView>
  );
}
