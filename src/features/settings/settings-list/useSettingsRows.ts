import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ScreenHandle } from '@/core/layout/registerScreen';
import type { PressAction } from '@/core/ui/pressAction';
import { useThemePreference } from '@/core/ui/themePreference';
import { useOnce } from '@/core/util/hooks';
import { closeAccountScreen, getCloseAccountCTAText } from '@/features/accounts/closeAccountScreen';
import { useIsEligibleForPro } from '@/features/accounts/proAccountStatus';
import { resetAccountScreen } from '@/features/accounts/resetAccountScreen';
import { useGetDevices } from '@/features/authentication/trustedDevices';
import { settingsNotificationCategoriesScreen } from '@/features/notifications/notificationSettingsScreens';
import { getIsEligibleForWallets } from '@/features/wallets/walletsSlice';
import { useAccountType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { buildCustomerFullName, useRetrieveCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { settingsPublicApiScreen } from '../api-keys/publicApiScreens';
import { getLanguageName } from '../language-and-theme/languageNames';
import { useMissingDetails } from '../more/useMissingDetails';
import { settingsMyAccountScreen } from '../my-account/myAccountScreens';
import { useGetPublicApiTokens } from '../publicApiEndpoints';
import { useGetBeneficialOwner } from '../settingsEndpoints';
import { settingsTradingPreferencesScreen } from '../trading-preferences/tradingPreferencesScreens';
import {
  devicesScreen,
  settingsBeneficialOwnerStatusScreen,
  settingsCurrencyOptionsScreen,
  settingsLanguageScreen,
  settingsPrivacyAndSecurityScreen,
  settingsThemeScreen,
} from './settingsScreens';

export type SettingsRow = {
  id: string;
  title: string;
  /** What holds now. */
  value?: string;
  description?: string;
  /** Something that the customer has to add or change there. Stands in the description's place. */
  warning?: string;
} & (
  | {
      /** Opens as a modal, unless `SettingsScreenIds` lists it. */
      screen: ScreenHandle<{}>;
    }
  | { onPress: PressAction; leadsOn?: boolean }
);

const getShown = (rows: readonly (SettingsRow | false)[]): SettingsRow[] => rows.filter((row) => row !== false);

/** A row whose answer comes late stands below all others: nothing moves under a finger that aims at "Log out". */
function useLateRow(isShown: boolean): { isInPlace: boolean; isBelow: boolean } {
  const wasShown = useOnce(isShown);
  return { isInPlace: isShown && wasShown, isBelow: isShown && !wasShown };
}

/** The settings that concern this customer and account, in groups. */
export function useSettingsRows(): SettingsRow[][] {
  const translate = useTranslate();
  const isPractice = useAccountType() === 'DEMO';
  const pro = useLateRow(useIsEligibleForPro());
  const closeAccount = closeAccountScreen.useOpen();
  const name = buildCustomerFullName(useRetrieveCustomerPersonalDetails().data) || translate('settings.item.my-account');
  const details = useMissingDetails().join(', ');
  const missing = details ? translate('settings.item.my-account.missing', { details }) : undefined;
  const devices = useGetDevices({});
  const devicesCount = devices.data && `${devices.data.length}${devices.hasNextPage ? '+' : ''}`;
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const owner = useLateRow(useGetBeneficialOwner(isPractice ? null : {}).data?.eligible ?? false);
  const keysCount = useGetPublicApiTokens({}).data?.tokens?.length;
  const ownerRow: SettingsRow = {
    id: 'beneficial-owner-status',
    title: translate('beneficial-owner-status.title'),
    screen: settingsBeneficialOwnerStatusScreen,
  };
  const proRow: SettingsRow = {
    id: 'pro-upgrade',
    title: translate('pro-upgrade.title'),
    onPress: () => Customer.actions.openProAccountUpgrade({ sourceUI: 'more-menu', isUserInitiated: true }),
    leadsOn: true,
  };
  return [
    [
      {
        id: 'my-account',
        title: name,
        // A warning comes late, and needs the line then.
        description: translate('settings.item.my-account.about'),
        warning: missing,
        screen: settingsMyAccountScreen,
      },
    ],
    [
      { id: 'privacy-and-security', title: translate('settings.item.privacy-and-security'), screen: settingsPrivacyAndSecurityScreen },
      { id: 'devices', title: translate('devices.title'), value: devicesCount ?? undefined, screen: devicesScreen },
      { id: 'notifications', title: translate('SettingsViewController.notifications'), screen: settingsNotificationCategoriesScreen },
    ],
    getShown([
      { id: 'trading-preferences', title: translate('settings.item.trading-preferences'), screen: settingsTradingPreferencesScreen },
      {
        id: 'api-keys',
        title: translate('public-api.title'),
        value: keysCount ? String(keysCount) : undefined,
        screen: settingsPublicApiScreen,
      },
      hasWallets && {
        id: 'currency-options',
        title: translate('settings.item.currency-options'),
        screen: settingsCurrencyOptionsScreen,
      },
      owner.isInPlace && ownerRow,
    ]),
    [
      {
        id: 'language',
        title: translate('settings.item.language'),
        value: getLanguageName(useTranslationLanguageCode(), translate),
        screen: settingsLanguageScreen,
      },
      {
        id: 'theme',
        title: translate('settings.item.theme'),
        value: translate(`settings.theme.${useThemePreference()}`),
        screen: settingsThemeScreen,
      },
    ],
    getShown([
      isPractice && { id: 'reset-account', title: translate('MoreViewController.resetAccount'), screen: resetAccountScreen },
      pro.isInPlace && proRow,
      { id: 'close-account', title: getCloseAccountCTAText(translate), onPress: closeAccount, leadsOn: true },
      {
        id: 'log-out-button',
        title: translate('MoreViewController.logout'),
        onPress: () => Customer.actions.logOut({ askForConfirmation: true }),
      },
    ]),
    getShown([owner.isBelow && ownerRow, pro.isBelow && proRow]),
  ].filter((rows) => rows.length > 0);
}
