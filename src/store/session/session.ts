import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { getExceptionName, hasSessionEnded, isRefusal } from '@/core/api/endpointErrors';
import { validateSessionEndpoint } from '@/core/api/sessionCalls';
import { translate } from '@/core/l10n/translate';
import type { SubSystem } from '@/core/schemas/accountKinds';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { doubtSession, getSessionCertainty, trustSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { doSessionsEndWithApp } from '@/platform/cookies';
import { AppNativeModule } from '@/platform/shell';
import { isVisitOpen, joinVisit } from '@/platform/visit';
import { getAccountTradingType, getCustomerIsLoggedIn } from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { expireStoredLogIn, getOwedLogOut, readStoredLogIn } from '@/store/customer/storedLogIn';
import { HeavyLoaderClosedError, type HeavyLoaderConfig, underHeavyLoader, withHeavyLoaderRetry } from './heavyLoader';
import { type LogInConfig, areFeaturesThere, leaveTwoFactorProcedure, requestLogIn } from './logIn';
import { getHasLoginToken } from './loginToken';
import { forgetEndedSession, keepSettling, logOut, watchForLogOut } from './logOut';
import { type OpenedSession, type SendLogIn, isFresh, openSession, showStoredLogIn } from './openSession';

type AfterLogIn = (info: { config?: LogInConfig; hasAccountChanged: boolean }) => void | Promise<void>;
let afterLogIn: AfterLogIn = () => {};
/** What follows a log-in shows features, and so stands in the app: see app/session/afterLogIn.ts. */
export const setAfterLogIn = (next: AfterLogIn): void => void (afterLogIn = next);

let logIns = 0;
/** Those that succeeded. */
let sessions = 0;

/**
 * Logs in, or renews the session, and says whether it did. False when the customer left on the way, or is let in no more; rejects
 * when the service refused or didn't answer.
 */
export async function logIn(config: LogInConfig, subSystem?: SubSystem): Promise<boolean> {
  leaveTwoFactorProcedure();
  const hasLeft = watchForLogOut();
  const number = ++logIns;
  const staysLoggedIn = config.type !== 'with-password' || config.body.rememberMe;
  const open = (send: SendLogIn) => openSession({ type: config.type, subSystem, staysLoggedIn, isWanted: () => !hasLeft(), send });
  let session: OpenedSession | undefined;
  try {
    session = await requestLogIn(config, open, () => number !== logIns);
  } catch (error) {
    if (hasLeft()) return false;
    void keepSettling();
    throw error;
  } finally {
    // It is unknown whose session it is now, also once the customer has closed the second factor.
    if (!session && number === logIns && getSessionCertainty()) void renewSession('unknown outcome');
  }
  if (!session) return false;
  sessions++;
  const { hasAccountChanged } = session;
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
  loader?: HeavyLoaderConfig;
  startInErrorState?: boolean;
  retryText?: string;
};
let renewal: Promise<boolean> | undefined;

/**
 * A fresh session for the same customer, under the heavy loader. Whoever asks while one is on its way joins it. Open screens
 * stay; only when it fails for good is the customer logged out.
 */
export function renewSession(context: string, options: RenewalOptions = {}): Promise<boolean> {
  const before = sessions;
  const hasLeft = watchForLogOut();
  const work = async () => {
    // A switch of account that was under way has brought a new one.
    if (before !== sessions) return true;
    return !hasLeft() && renew(context, options);
  };
  renewal ??= underHeavyLoader(options.loader, work).finally(() => (renewal = undefined));
  return renewal;
}

export const isSessionBeingRenewed = (): boolean => renewal !== undefined;

async function renew(context: string, { accountId, startInErrorState, retryText }: RenewalOptions): Promise<boolean> {
  const hasLeft = watchForLogOut();
  const logInAgain = async () => {
    try {
      return await logIn({ type: 'with-token', body: accountId === undefined ? {} : { accountId } });
    } catch (error) {
      if (hasLeft()) return false;
      // Without a token the session has to speak for them, in whichever account: denied here, it has ended, whatever that is called.
      // The page of a gateway, which has no name for it, doesn't speak for the service.
      if (getHasLoginToken() || !isRefusal(error) || error.statusCode !== 401 || !getExceptionName(error.info)) throw error;
      forgetEndedSession();
      return false;
    }
  };
  try {
    const isRenewed = await withHeavyLoaderRetry(context, logInAgain, {
      startInErrorState,
      customRetryTexts: retryText ? { errorText: translate('HeavyLoader.ended'), retryText } : undefined,
    });
    // Who left the second factor would be asked for it anew by every request.
    if (!isRenewed && !hasLeft() && getCustomerIsLoggedIn() && (getSessionCertainty() || !(await isSessionThere()))) void logOut();
    return isRenewed;
  } catch (error) {
    if (hasLeft()) return false;
    // The customer gave up waiting.
    if (!(error instanceof HeavyLoaderClosedError)) logException(error, { team: 'frontend-core', data: { context } });
    void logOut();
    return false;
  }
}

/** Brings back the session of the last visit while it lasts, else a new one. Called once at start-up. */
export async function restoreSession(): Promise<void> {
  const stored = await readStoredLogIn();
  if (getOwedLogOut()) return void keepSettling();
  if (stored?.visitId) {
    if (!(await isVisitOpen(stored.visitId))) return void logOut();
    joinVisit(stored.visitId);
  }
  // Without the features, renewing the session tries to load them again.
  if (isFresh(stored) && (await areFeaturesThere())) {
    const { hasAccountChanged } = showStoredLogIn(stored);
    if (doSessionsEndWithApp()) spawnSafe('Session', makeSureOfSession);
    spawnSafe('After the log-in', () => afterLogIn({ hasAccountChanged }));
  } else if (stored || getHasLoginToken()) {
    await renewSession('start');
  }
}

/** False only when the service says so. */
async function isSessionThere(): Promise<boolean> {
  const result = await validateSessionEndpoint.execute({});
  return result.ok || !hasSessionEnded(result.error);
}

/** Requests wait for it. Without an answer the customer sees what the device has kept. */
async function makeSureOfSession(): Promise<void> {
  doubtSession();
  if (await isSessionThere()) trustSession();
  else await renewSession('start');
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
  // Who doesn't stay logged in has nothing to log in again with: a button for it would only fail.
  if (!tryToAutoLogin && !getHasLoginToken()) {
    forgetEndedSession();
    return Promise.resolve(false);
  }
  void expireStoredLogIn();
  return renewSession(`onSessionExpired (${context})`, { startInErrorState: !tryToAutoLogin, retryText });
}

/** After what changes the account on the service's side. */
export function reLogIn(accountId?: number): Promise<boolean> {
  const tradingType = getAccountTradingType();
  if (!tradingType) return Promise.resolve(false);
  return renewSession('reLogIn', {
    accountId,
    loader: accountId === undefined ? { mode: 'account', tradingType } : { mode: 'connecting' },
  });
}
