import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { isTavoException } from '@/core/api/api';
import { setBaseURL } from '@/core/api/apiConfiguration';
import { deletePersistedAnswers } from '@/core/api/endpointPersistence';
import { getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { showIntro } from '@/core/layout/tabs';
import type { SubSystem } from '@/core/schemas/accountKinds';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getAppVariant } from '@/core/util/appVariant';
import { reportError } from '@/core/util/reportError';
import { spawnSafe } from '@/core/util/spawnSafe';
import { delay } from '@/core/util/time';
import { AppNativeModule } from '@/platform/shell';
import { selectNativeConfig } from '@/store/customer/appSlice';
import {
  getAccountTradingType,
  getAccountType,
  getCustomerIsLoggedIn,
  setCustomerLoggedIn,
  setCustomerLoggedOut,
} from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { HeavyLoaderClosedError, type HeavyLoaderConfig, underHeavyLoader, withHeavyLoaderRetry } from './heavyLoader';
import { type LogInConfig, leaveTwoFactorProcedure, requestLogIn, storeLogIn, toCustomerRecord } from './logIn';
import { deleteLoginToken, getHasLoginToken } from './loginToken';
import { useLogoutDeviceById } from './useLogoutDeviceById';

type AfterLogIn = (info: { config: LogInConfig; hasAccountChanged: boolean }) => void | Promise<void>;
let afterLogIn: AfterLogIn = () => {};
/** What follows a log-in shows features, and so stands in the app: see app/session/afterLogIn.ts. */
export const setAfterLogIn = (next: AfterLogIn): void => void (afterLogIn = next);

type LogOutStep = () => void | Promise<unknown>;
const logOutSteps = new Set<LogOutStep>();
/** Runs at every real log-out, once the customer is forgotten. A renewal runs none of it. */
export function onLogOut(step: LogOutStep): () => void {
  logOutSteps.add(step);
  return () => void logOutSteps.delete(step);
}

/** An answer that comes after a log-out logs nobody in. */
let logOuts = 0;
let logIns = 0;
/** Those that succeeded. */
let sessions = 0;
let lastTurn: Promise<unknown> = Promise.resolve();

/**
 * Logs in, or renews the session, and says whether it did. False when the customer left on the way; rejects when the
 * service refused or didn't answer.
 *
 * One after the other: the cookie of the answer that comes last is the session that all requests speak for, and it must be
 * the one that is on display.
 */
export function logIn(config: LogInConfig, subSystem?: SubSystem): Promise<boolean> {
  leaveTwoFactorProcedure();
  const before = logOuts;
  const number = ++logIns;
  const turn = lastTurn.then(() => before === logOuts && takeTurn(config, subSystem, () => number !== logIns));
  lastTurn = turn.catch(() => {});
  return turn;
}

/**
 * Once the service has answered, its session is the new account's. A restart that still found the old log-in would show the
 * one's money under the other's name; without any it asks.
 */
async function withoutStoredLogIn<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  const before = logOuts;
  const stored = appLocalStorage.get('cachedLoginResponse');
  if (!stored) return request();
  const putBack = () => void (before === logOuts && appLocalStorage.set('cachedLoginResponse', stored));
  await appLocalStorage.resetToDefault('cachedLoginResponse').catch(() => {});
  try {
    const answer = await request();
    if (!answer) putBack();
    return answer;
  } catch (error) {
    // After a refusal the old session goes on; without an answer nobody knows.
    if (isTavoException(error)) putBack();
    throw error;
  }
}

async function takeTurn(config: LogInConfig, subSystem: SubSystem | undefined, isOvertaken: () => boolean): Promise<boolean> {
  const before = logOuts;
  let hasAccountChanged: boolean;
  try {
    if (subSystem) setBaseURL(getAppVariant() ?? 'public', subSystem);
    const answer = await withoutStoredLogIn(() => requestLogIn(config, isOvertaken));
    const storing = answer && before === logOuts && storeLogIn(answer);
    // A page may be reloaded as soon as it shows something, and drawing that would hold the writing up. An account on display
    // can't wait: what it asks for now, the service answers for the new one.
    if (!getCustomerIsLoggedIn()) await storing;
    if (answer && before !== logOuts) void logOutDevice();
    if (!answer || before !== logOuts) return false;
    hasAccountChanged = setCustomerLoggedIn(toCustomerRecord(answer, config.type));
    sessions++;
  } catch (error) {
    if (before !== logOuts) return false;
    throw error;
  } finally {
    // Also after a failure: the account on display goes on with its own sub-system.
    const current = getAccountType();
    if (current) setBaseURL(getAppVariant() ?? 'public', current);
  }
  spawnSafe('After the log-in', () => afterLogIn({ config, hasAccountChanged }));
  return true;
}

/** Logs in from the form. What goes wrong is shown there. */
export async function logInWithPassword({
  email,
  password,
  rememberMe = true,
}: {
  email: string;
  password: string;
  rememberMe?: boolean;
}): Promise<boolean> {
  void appLocalStorage.set('lastLogInEmail', email);
  try {
    return await logIn({ type: 'with-password', body: { username: email, password, rememberMe } });
  } catch (error) {
    handleError(error);
    return false;
  }
}

type RenewalOptions = {
  accountId?: number;
  /** The earlier session still holds, and speaks for a customer who has no token. */
  isSessionValid?: boolean;
  loader?: HeavyLoaderConfig;
  startInErrorState?: boolean;
  retryText?: string;
};
let renewal: Promise<boolean> | undefined;

/** A token that the service no longer takes: trying again is no use. */
const isTokenRefused = (error: unknown) => isTavoException(error) && error.type === 'InvalidToken';

/**
 * A fresh session for the same customer, under the heavy loader. Whoever asks while one is on its way joins it. Open screens
 * stay; only when it fails for good is the customer logged out.
 */
export function renewSession(context: string, options: RenewalOptions = {}): Promise<boolean> {
  const before = { sessions, logOuts };
  const work = async () => {
    // A switch of account that was under way has brought a new one.
    if (before.sessions !== sessions) return true;
    return before.logOuts === logOuts && renew(context, options);
  };
  renewal ??= underHeavyLoader(options.loader, work).finally(() => (renewal = undefined));
  return renewal;
}

async function renew(
  context: string,
  { accountId, isSessionValid = false, startInErrorState, retryText }: RenewalOptions,
): Promise<boolean> {
  if (!isSessionValid && !getHasLoginToken()) {
    await forgetCustomer();
    return false;
  }
  try {
    return await withHeavyLoaderRetry(
      context,
      async () => {
        try {
          return await logIn({ type: 'with-token', body: accountId === undefined ? {} : { accountId } });
        } catch (error) {
          if (!isTokenRefused(error)) throw error;
          await forgetCustomer();
          return false;
        }
      },
      { startInErrorState, customRetryTexts: retryText ? { errorText: translate('HeavyLoader.ended'), retryText } : undefined },
    );
  } catch (error) {
    // The customer gave up waiting.
    if (!(error instanceof HeavyLoaderClosedError)) logException(error, { team: 'frontend-core', data: { context } });
    await forgetCustomer();
    return false;
  }
}

/** The service no longer accepts the session. */
export function onSessionExpired({
  context,
  tryToAutoLogin,
  retryText,
}: {
  context: string;
  tryToAutoLogin: boolean;
  retryText?: string;
}): Promise<boolean> {
  if (renewal) return renewal;
  AmplitudeLogger.logEvent('session-expired', { context, tryToAutoLogin });
  logException('SessionExpired', { team: 'shared', data: { context } });
  AppNativeModule.sessionExpired();
  void appLocalStorage.resetToDefault('cachedLoginResponse');
  return renewSession(`onSessionExpired (${context})`, { startInErrorState: !tryToAutoLogin, retryText });
}

/** After what changes the account on the service's side. */
export function reLogIn(accountId?: number): Promise<boolean> {
  const tradingType = getAccountTradingType();
  if (!tradingType) return Promise.resolve(false);
  return renewSession('reLogIn', {
    accountId,
    isSessionValid: true,
    loader: accountId === undefined ? { mode: 'account', tradingType } : { mode: 'connecting' },
  });
}

/** Tells the service, which ends the session. A failure changes nothing for the customer. */
async function logOutDevice(removeTrusted = false): Promise<void> {
  const { deviceId } = getReduxState(selectNativeConfig);
  const result = await useLogoutDeviceById.execute({ path: { id: deviceId }, query: { removeTrusted } });
  if (result.ok) return;
  const { type, statusCode } = result.error;
  logException('Logout request failed', { team: 'shared', severity: 'warning', data: { deviceId, type, statusCode } });
}

/** The customer leaves, or the app throws them out. Never rejects. */
export async function logOut({ removeDeviceTrust = false } = {}): Promise<void> {
  const answer = logOutDevice(removeDeviceTrust);
  // It needs the session's cookies, which go next.
  await delay(0);
  await Promise.all([forgetCustomer(), answer]);
}

/** Forgets the customer on this device, whatever fails on the way, and shows the welcome screen. */
export async function forgetCustomer(): Promise<void> {
  logOuts++;
  // First of all what could bring the session back.
  const deletions = [deleteLoginToken(), appLocalStorage.resetToDefault('cachedLoginResponse'), deletePersistedAnswers()];
  if (getCustomerIsLoggedIn()) setCustomerLoggedOut();
  showIntro({ andPasscodeLock: true });
  const steps = [...logOutSteps].map(async (step) => step());
  for (const outcome of await Promise.allSettled([...deletions, ...steps])) {
    if (outcome.status === 'rejected') reportError(outcome.reason, 'Log-out');
  }
}
