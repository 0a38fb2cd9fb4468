import type { Translate } from '@/core/l10n/translate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import { DevicesScreenHeaderInfoButton } from '../devices/DevicesScreenHeaderInfoButton';

const titled = (key: Parameters<Translate>[0]) => ({ getTitle: (translate: Translate) => translate(key) });

export const settingsPrivacyAndSecurityScreen = registerScreen({
  id: 'settingsPrivacyAndSecurity',
  header: titled('settings.item.privacy-and-security'),
  defaultParams: {},
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./SettingsPrivacyAndSecurityScreenContent').then((module) => module.SettingsPrivacyAndSecurityScreenContent)),
  async onWillOpen() {
    const [{ checkTwoFactorAuthenticationStatus }, { loadEnabledBiometricTypes }] = await continuePress(
      Promise.all([import('@/features/authentication/twoFactorStatus'), import('@/features/authentication/passcodeBiometrics')]),
    );
    const check = await checkTwoFactorAuthenticationStatus('privacy-and-security', { retryFailedAction: false });
    if (!check.ok) check.error.handle();
    await loadEnabledBiometricTypes();
    return { continue: check.ok };
  },
});

/** From where the customer has logged in. */
export const devicesScreen = registerScreen({
  id: 'devices',
  header: { ...titled('devices.title'), buttons: [DevicesScreenHeaderInfoButton] },
  layouts: LayoutPresets.SingleColumn(['deviceDetails']),
  content: lazy(() => import('../devices/DevicesScreenContent').then((module) => module.DevicesScreenContent)),
});

/** In which currency shares of other countries are paid for. */
export const settingsCurrencyOptionsScreen = registerScreen({
  id: 'currencyOptions',
  header: titled('settings.item.currency-options'),
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('../trading-preferences/SettingsCurrencyOptionsScreenContent').then((module) => module.SettingsCurrencyOptionsScreenContent),
  ),
});

export const settingsBeneficialOwnerStatusScreen = registerScreen({
  id: 'settingsBeneficialOwnerStatus',
  header: titled('beneficial-owner-status.title'),
  defaultParams: {},
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('../my-account/SettingsBeneficialOwnerStatusScreenContent').then((module) => module.SettingsBeneficialOwnerStatusScreenContent),
  ),
});

export const settingsLanguageScreen = registerScreen({
  id: 'settingsLanguage',
  header: titled('settings.item.language'),
  defaultParams: {},
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('../language-and-theme/SettingsLanguageScreenContent').then((module) => module.SettingsLanguageScreenContent)),
});

export const settingsThemeScreen = registerScreen({
  id: 'settingsTheme',
  header: titled('settings.item.theme'),
  defaultParams: {},
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('../language-and-theme/SettingsThemeScreenContent').then((module) => module.SettingsThemeScreenContent)),
});
