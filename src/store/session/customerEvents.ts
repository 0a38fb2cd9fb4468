import { dispatch } from '@/core/centralStore/centralStore';
import { waitForInitLocalisation } from '@/core/l10n/localisation';
import { translate } from '@/core/l10n/translate';
import { socketLayerEvents } from '@/core/socket/connection';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { showAlert } from '@/core/ui/components/alerts';
import { spawnSafe } from '@/core/util/spawnSafe';
import { appSlice } from '@/store/customer/appSlice';
import {
  getAccountCurrencyCode,
  getAccountId,
  getCustomerIsLoggedIn,
  getIsAccountReadyToTrade,
  setCustomerCurrencyCode,
} from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { invalidateCustomerAccounts, retrieveCustomerAccounts, useGetCustomerAccountsEndpoint } from '@/store/customer/customerRecords';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { accountProgress, getIsAccountProgressRelevantForCurrentAccount } from '@/store/onboarding/accountProgress';
import { fetchAndConsumeActivationState, refreshActivationStatus } from '@/store/onboarding/activationState';
import { onSessionExpired, reLogIn } from './session';

/** Called once at start-up. */
export function startFollowingCustomerEvents(): void {
  customerWsClient.subscribe('session-expired', ({ payload: reason }) => {
    // Taken over by another device: logging in again by itself, each would throw the other out.
    const tryToAutoLogin = reason !== 'invalidated';
    void onSessionExpired({ context: `web-socket-${reason}`, tryToAutoLogin, retryText: translate('LoginViewController.title') });
  });

  customerWsClient.subscribe('account-ready-to-trade', ({ payload: { account } }) => {
    if (account.id !== getAccountId()) invalidateCustomerAccounts();
    else if (account.readyToTrade) Customer.actions.accountDidBecomeReadyToTrade();
  });

  // It may have become so, or come a step closer, while nobody could tell: by a deposit just before the connection broke.
  socketLayerEvents.on('settled', () => {
    if (!getCustomerIsLoggedIn()) return;
    if (getIsAccountReadyToTrade()) return refreshActivationStatus();
    void retrieveCustomerAccounts({ ignoreCache: true });
    if (getIsAccountProgressRelevantForCurrentAccount()) void accountProgress.get({ forceFetch: true });
  });

  customerWsClient.subscribe('account-type-changed', ({ payload: { accountId } }) => {
    if (accountId === getAccountId()) void reLogIn();
    else invalidateCustomerAccounts();
  });

  customerWsClient.subscribe('deprecated-version', ({ payload }) => spawnSafe('Old version', () => handleDeprecatedVersion(payload)));

  // An account that is on display before it may trade is greeted once it may.
  useGetCustomerAccountsEndpoint.onDataUpdated((accounts) => {
    const current = Object.values(accounts ?? {})
      .flat()
      .find(({ id }) => id === getAccountId());
    // The customer chooses it while they set the account up or start a practice account anew, here or on another device.
    if (current && current.currencyCode !== getAccountCurrencyCode()) setCustomerCurrencyCode(current.currencyCode);
    if (current?.readyToTrade && !getIsAccountReadyToTrade()) Customer.actions.accountDidBecomeReadyToTrade();
    const previews = accounts?.LIVE.filter(({ readyToTrade }) => !readyToTrade) ?? [];
    if (previews.length === 0) return;
    void appLocalStorage.update('previewAccountsById', ({ value }) => {
      for (const { id } of previews) value[id] = true;
    });
  });
}

export async function handleDeprecatedVersion({
  type,
  severity,
}: {
  type: 'app' | 'os';
  severity: 'deprecated' | 'unsupported';
}): Promise<void> {
  const isUnsupported = severity === 'unsupported';
  if (type === 'app') return dispatch(appSlice.actions.showUpdateAppVersion({ isAppVersionUnsupported: isUnsupported }));
  await waitForInitLocalisation();
  if (isUnsupported) {
    // Nothing that the customer could do here would work.
    return showAlert({
      title: translate('ApplicationManager.unsupportedOSVersion'),
      zIndex: 9,
      buttons: [],
      androidCloseOnBackPress: false,
      staysOnTop: true,
    });
  }
  showAlert({ title: translate('ApplicationManager.oldOSVersion'), zIndex: 9, androidCloseOnBackPress: true });
}

/** What a log-in leads the customer to. Nobody waits for it. */
export function welcomeCustomer(): void {
  spawnSafe('Accounts', () => retrieveCustomerAccounts());
  spawnSafe('Greeting', greetCustomer);
  spawnSafe('Activation state', () => fetchAndConsumeActivationState({ trigger: 'login' }));
}

async function greetCustomer(): Promise<void> {
  if (!getIsAccountReadyToTrade()) {
    accountProgress.close();
    accountProgress.open({ sourceUI: 'login', shouldSchedule: true });
  } else if (String(getAccountId()) in appLocalStorage.get('previewAccountsById')) {
    (await import('@/store/onboarding/becomeReadyToTrade')).maybeGreetReadyAccount();
  }
}
