import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenHandle } from '@/core/layout/registerScreen';
import type { PressAction } from '@/core/ui/pressAction';
import { closeAccountScreen, getCloseAccountCTAText } from '@/features/accounts/closeAccountScreen';
import { useIsEligibleForPro } from '@/features/accounts/proAccountStatus';
import { resetAccountScreen } from '@/features/accounts/resetAccountScreen';
import { settingsNotificationCategoriesScreen } from '@/features/notifications/notificationSettingsScreens';
import { useAccountType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useGetPublicApiTokens } from './publicApiEndpoints';
import { settingsPublicApiScreen } from './publicApiScreens';
import { settingsTradingPreferencesScreen } from './tradingPreferencesScreens';

export type SettingsRow = {
  id: string;
  title: string;
  /** What holds now. */
  value?: string;
} & (
  | {
      /** One of `SettingsScreenIds`: it opens beside the list where there is room. */
      screen: ScreenHandle<{}>;
    }
  | { onPress: PressAction; leadsOn?: boolean }
);

const getShown = (rows: readonly (SettingsRow | false)[]): SettingsRow[] => rows.filter((row) => row !== false);

/** The settings that concern this customer and account, in groups. */
export function useSettingsRows(): SettingsRow[][] {
  const translate = useTranslate();
  const isPractice = useAccountType() === 'DEMO';
  const isEligibleForPro = useIsEligibleForPro();
  const closeAccount = closeAccountScreen.useOpen();
  const keysCount = useGetPublicApiTokens({}).data?.tokens?.length;
  return [
    getShown([
      { id: 'notifications', title: translate('SettingsViewController.notifications'), screen: settingsNotificationCategoriesScreen },
    ]),
    [
      { id: 'trading-preferences', title: translate('settings.item.trading-preferences'), screen: settingsTradingPreferencesScreen },
      {
        id: 'api-keys',
        title: translate('public-api.title'),
        value: keysCount ? String(keysCount) : undefined,
        screen: settingsPublicApiScreen,
      },
    ],
    getShown([
      isPractice && { id: 'reset-account', title: translate('MoreViewController.resetAccount'), screen: resetAccountScreen },
      isEligibleForPro && {
        id: 'pro-upgrade',
        title: translate('pro-upgrade.title'),
        onPress: () => Customer.actions.openProAccountUpgrade({ sourceUI: 'more-menu', isUserInitiated: true }),
        leadsOn: true,
      },
      { id: 'close-account', title: getCloseAccountCTAText(translate), onPress: closeAccount, leadsOn: true },
      {
        id: 'log-out-button',
        title: translate('MoreViewController.logout'),
        onPress: () => Customer.actions.logOut({ askForConfirmation: true }),
      },
    ]),
  ].filter((rows) => rows.length > 0);
}
