import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import { getCustomerDealer } from '@/store/customer/customer';
import { useMyAccountAccess } from './myAccountAccess';

/** What the service knows of the customer. */
export const settingsMyAccountScreen = registerScreen({
  id: 'settingsMyAccount',
  header: { getTitle: (translate) => translate('settings.item.my-account.about') },
  defaultParams: {},
  layouts: LayoutPresets.SingleColumn(),
  // Beside the list of settings it is on display without having been opened.
  guard: lazy(() => import('./MyAccountGuard').then((module) => module.MyAccountGuard)),
  content: lazy(() => import('./SettingsMyAccountScreenContent').then((module) => module.SettingsMyAccountScreenContent)),
  async onWillOpen() {
    if (!getCustomerDealer()) return { continue: false };
    const { checkTwoFactorAuthenticationStatus } = await continuePress(import('@/features/authentication/twoFactorStatus'));
    const check = await checkTwoFactorAuthenticationStatus('my-account', { retryFailedAction: false });
    if (check.ok) useMyAccountAccess.setState({ isGranted: true });
    else check.error.handle();
    return { continue: check.ok };
  },
});

/** Asks the customer to go through their answers again. */
export const myAccountCompleteMissingInfoScreen = registerScreen<{ onConfirm: () => void }>({
  id: 'myAccountCompleteMissingInfo',
  header: { getLabel: (translate) => translate('my-account.complete-missing-info.title') },
  layouts: LayoutPresets.ShortModal(),
  onDidOpen: () => AmplitudeLogger.logEvent('my-account-complete-missing-info-opened'),
  content: lazy(() =>
    import('./MyAccountCompleteMissingInfoScreenContent').then((module) => module.MyAccountCompleteMissingInfoScreenContent),
  ),
});
