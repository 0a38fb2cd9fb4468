import { isOutcomeUnknown, isRefusal } from '@/core/api/endpointErrors';
import { call, underLoader } from '@/core/centralStore/effects';
import { createAccountLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { Account } from '@/core/schemas/accounts';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { showAlert } from '@/core/ui/components/alerts';
import { acceptCfdSelfInitiated, isCfdSelfInitiatedFlyoutRequired } from '@/features/accounts/cfdWarnings';
import { markCryptoRiskWarningAsShown, useLogCryptoRiskWarningAccepted } from '@/features/accounts/cryptoRiskWarning';
import { useCheckIfPasswordIsLeaked } from '@/features/authentication/vulnerablePasswordCheck';
import { vulnerablePasswordFlyout } from '@/features/authentication/vulnerablePasswordScreens';
import { getAccountId, getAccountTradingType, getCustomerIsLoggedIn } from '@/store/customer/customer';
import { getCachedCustomerAccounts, retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import type { LogInConfig } from '@/store/session/logIn';
import { setLoginToken } from '@/store/session/loginToken';
import { logInToOtherAccount } from '@/store/session/switchAccount';
import { useRegisterAccount } from '../signUpEndpoints';
import { createSignupRequestPayload } from './createSignupRequestPayload';
import { signUpCountriesScreen } from './signUpScreens';
import { useSignUpStore } from './signUpStore';

type Credentials = { email: string; password: string };
type SignUp = ReturnType<typeof useSignUpStore.getState>;

export const executeSignup = () => underLoader(createAccountLoader, register);

function* register() {
  const signUp = useSignUpStore.getState();
  const { email, password, selectedTradingType, countryOfResidenceCode } = signUp;
  const credentials = getCustomerIsLoggedIn() ? undefined : { email: email.trim(), password };
  const body = { ...(yield* createSignupRequestPayload()), ...credentials };
  if (credentials) {
    const check = yield* call(useCheckIfPasswordIsLeaked.execute, { body: credentials });
    if (check.ok && check.data.leaked) return void vulnerablePasswordFlyout.open({ sourceUI: 'signup' });
    // They went back meanwhile, to another country or kind of account, or out of the sign-up.
    const now = useSignUpStore.getState();
    const isSameChoice = now.countryOfResidenceCode === countryOfResidenceCode && now.selectedTradingType === selectedTradingType;
    if (!now.agreementsAccepted || !isSameChoice) return;
  }
  const accountsBefore = getCachedCustomerAccounts()?.LIVE;
  const result = yield* call(useRegisterAccount.execute, { body });
  // The form to log in with begins with it, and to register again would only find it taken.
  if (credentials && (result.ok || isOutcomeUnknown(result.error))) void appLocalStorage.set('lastLogInEmail', credentials.email);
  if (result.ok) {
    const { loginToken, accountId } = result.data;
    yield* call(enterAccount, loginToken, accountId, credentials);
    if (credentials && getAccountId() === accountId) recordConsents(signUp, accountId);
    return;
  }
  if (isOutcomeUnknown(result.error)) {
    if (credentials && !getCustomerIsLoggedIn()) {
      yield* call(findOutByLoggingIn, credentials, result.error.handle);
      const accountId = getAccountId();
      if (accountId !== undefined && getAccountTradingType() === selectedTradingType) recordConsents(signUp, accountId);
      return;
    }
    if (!credentials && (yield* call(findNewAccount, accountsBefore))) return;
  }
  result.error.handle();
}

/** What was accepted while there was no account yet, the service has to know of this one. */
function recordConsents({ acceptedTradingType, selectedTradingType, countryOfResidenceCode, dealer }: SignUp, accountId: number): void {
  if (acceptedTradingType !== selectedTradingType) return;
  if (acceptedTradingType === 'CRYPTO') {
    markCryptoRiskWarningAsShown(accountId);
    void useLogCryptoRiskWarningAccepted.execute({});
  }
  if (acceptedTradingType !== 'CFD' || !countryOfResidenceCode || !dealer) return;
  if (!isCfdSelfInitiatedFlyoutRequired(countryOfResidenceCode, dealer, accountId)) return;
  void acceptCfdSelfInitiated({ residencyCode: countryOfResidenceCode, accountId, sourceUI: 'signup', shouldHandleError: false });
}

/** Whatever of the sign-up is still on display closes with the change of account. */
const enter = (config: LogInConfig): Promise<boolean> => logInToOtherAccount(config, 'LIVE');

async function enterAccount(loginToken: string, accountId: number, credentials: Credentials | undefined): Promise<void> {
  // Somebody who has logged in meanwhile stays.
  if (!credentials || !getCustomerIsLoggedIn()) {
    try {
      await setLoginToken(loginToken);
      if (await enter({ type: credentials ? 'signup' : 'create-first-live-account-from-demo-only-customer', body: { accountId } })) return;
    } catch {
      // The customer logs in themselves.
    }
  }
  signUpCountriesScreen.closeAllModals();
  // Who had practised has no new password, and finds it among their accounts.
  showAlert({ title: translate('signup.registered'), message: credentials && translate('signup.registered.log-in') });
}

/** The registration got no answer: it went through if the new password is good. */
async function findOutByLoggingIn({ email, password }: Credentials, handleFailure: () => void): Promise<void> {
  try {
    await enter({ type: 'with-password', body: { username: email, password, rememberMe: true } });
  } catch (error) {
    if (isRefusal(error)) return handleFailure();
    showAlert({ title: translate('Error.noAnswer'), message: translate('signup.no-answer') });
  }
}

/** The same of who had only practised: it went through if there is an account more. Says whether they are in it. */
async function findNewAccount(before: readonly Account[] | undefined): Promise<boolean> {
  const accounts = await retrieveCustomerAccounts({ ignoreCache: true });
  const account = accounts.ok && before && accounts.data?.LIVE?.find(({ id }) => !before.some((known) => known.id === id));
  if (!account) return false;
  return enter({ type: 'create-first-live-account-from-demo-only-customer', body: { accountId: account.id } }).catch(() => false);
}
