import { randomUUID } from 'expo-crypto';
import { setBaseURL } from '@/core/api/apiConfiguration';
import { getExceptionName, hasSessionEnded, isRefusal } from '@/core/api/endpointErrors';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { CachedLoginResponse, LogInType, LoginResponse } from '@/core/schemas/login';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getAppVariant } from '@/core/util/appVariant';
import type { Result } from '@/core/util/result';
import { doubtSession, getSessionCertainty, trustSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { joinVisit } from '@/platform/visit';
import { type CustomerRecord, getAccountType, getCustomerIsLoggedIn, setCustomerLoggedIn } from '@/store/customer/customer';
import { forgetOwedLogOut, getOwedLogOut, getStoredLogIn, inSessionTurn, oweLogOut, storeLogIn } from '@/store/customer/storedLogIn';
import { getHasLoginToken } from './loginToken';
import { forgetEndedSession, settleLogOut } from './logOut';

type StoredLogIn = NonNullable<CachedLoginResponse>;

/** Asks the service for a session. */
export type SendLogIn = () => Promise<Result<LoginResponse, unknown>>;
type Request = {
  type: LogInType;
  /** Of the account that it leads to; else the current one. */
  subSystem?: SubSystem;
  /** Not asked to stay logged in, the customer is until the last tab is closed. */
  staysLoggedIn?: boolean;
  /** False once the customer has left. */
  isWanted: () => boolean;
  send: SendLogIn;
};
export type OpenedSession = { backupCode?: string | null; hasAccountChanged: boolean };

/**
 * Asks the service for a session, stores it and puts its account on display, all in one session turn. Nothing when the customer has
 * left, or isn't let in any more. What is stored says at every moment whether a restart may rely on it.
 */
export const openSession = (request: Request): Promise<OpenedSession | undefined> =>
  inSessionTurn(async () => {
    const { type, subSystem, isWanted, send } = request;
    if (!isWanted()) return undefined;
    await settleLogOut();
    const stored = getStoredLogIn();
    // Another tab that started at the same time was quicker.
    if (type === 'with-token' && !getCustomerIsLoggedIn() && isFresh(stored)) return showStoredLogIn(stored);

    if (stored) await storeLogIn({ ...stored, validUntil: 0 });
    // Nobody would know of the session, should its answer be lost.
    else if (type !== 'with-token') await oweLogOut({ removeTrusted: false });
    const wasInDoubt = getSessionCertainty() !== undefined;
    if (getCustomerIsLoggedIn()) doubtSession();
    try {
      if (subSystem) setBaseURL(getAppVariant() ?? 'public', subSystem);
      const answer = await send();
      // Who has left meanwhile has the next turn, and ends this session too.
      if (!answer.ok) throw answer.error;
      // Whoever was here before has left a session, and theirs has ended.
      if (type === 'with-token' && isWanted() && stored && stored.loginResponse.customer.id !== answer.data.customer.id)
        return await forgetInTurn();
      return isWanted() ? await takeSession(answer.data, stored, request) : undefined;
    } catch (error) {
      // Who typed a password hears of every refusal.
      if (type !== 'with-password' && isRefusal(error) && getExceptionName(error.info) === 'InvalidToken') return await forgetInTurn();
      // Nothing else speaks for who has no token. Other tabs would take over a log-in that is stored again.
      if (type === 'with-token' && isWanted() && isRefusal(error) && hasSessionEnded(error) && !getHasLoginToken())
        return await forgetInTurn();
      // After a refusal the session before goes on. Without an answer nobody knows whose it is now.
      if (isWanted() && hasOpenedNone(error)) {
        await (stored ? storeLogIn(stored) : forgetOwedLogOut());
        // An earlier one without an answer may have opened another account's.
        if (!wasInDoubt) trustSession();
      }
      throw error;
    } finally {
      // Also after a failure: the account on display goes on with its own sub-system.
      const current = getAccountType();
      if (current) setBaseURL(getAppVariant() ?? 'public', current);
    }
  });

async function forgetInTurn(): Promise<undefined> {
  forgetEndedSession();
  // The next turn goes by it.
  await storeLogIn(null, null);
}

/** A service that broke has opened no session, and without a network nothing was sent. */
const hasOpenedNone = (error: unknown) => {
  const { statusCode, info } = (error ?? {}) as { statusCode?: number | null; info?: unknown };
  return statusCode ? statusCode === 503 || statusCode <= 500 : getExceptionName(info) === 'offline';
};

async function takeSession(
  { loginToken, backupCode, ...loginResponse }: LoginResponse,
  before: CachedLoginResponse,
  { type, staysLoggedIn, isWanted }: Request,
): Promise<OpenedSession | undefined> {
  const isNew = type === 'with-password';
  const visitId = isNew ? (staysLoggedIn ? undefined : randomUUID()) : before?.visitId;
  if (visitId) joinVisit(visitId);
  const { account, customer } = loginResponse;
  // Not every answer tells it.
  if (before?.loginResponse.customer.id === customer.id) loginResponse.residencyCode ??= before.loginResponse.residencyCode;
  void appLocalStorage.set('lastLogInSubSystem', account.type);
  void appLocalStorage.set('lastLogInAccountId', account.id);
  // A page may be reloaded as soon as it shows something, and drawing that would hold the writing up.
  const logIn = { validUntil: getCustomerSessionValidUntil(loginResponse), visitId, loginResponse };
  await storeLogIn(logIn, visitId ? null : (loginToken ?? (isNew ? null : undefined)));
  // Who left while it was stored owes one of their own.
  if (isWanted() && getOwedLogOut()) await forgetOwedLogOut();
  return isWanted() ? { ...showStoredLogIn(logIn, type), backupCode } : undefined;
}

export const isFresh = (stored: CachedLoginResponse): stored is StoredLogIn => stored !== null && stored.validUntil > Date.now();

/** Until when the answer may bring the session back after a restart: a quarter of an hour less than the session lives. */
export const getCustomerSessionValidUntil = ({ sessionValiditySeconds }: Pick<LoginResponse, 'sessionValiditySeconds'>): number =>
  Date.now() + sessionValiditySeconds * Time.SECOND - 15 * Time.MINUTE;

export function showStoredLogIn({ loginResponse }: StoredLogIn, type: LogInType = 'with-token'): { hasAccountChanged: boolean } {
  const hasAccountChanged = setCustomerLoggedIn(toCustomerRecord(loginResponse, type));
  trustSession();
  return { hasAccountChanged };
}

const toCustomerRecord = (
  { customer, account, residencyCode, accountSession }: StoredLogIn['loginResponse'],
  loginType: LogInType,
): CustomerRecord => ({
  customerId: customer.id,
  customerUuid: customer.uuid,
  email: customer.email,
  dealer: customer.dealer,
  language: customer.lang,
  loginType,
  registerDate: customer.registerDate,
  countryOfResidence: residencyCode,
  currencyCode: account.currencyCode,
  activationStatus: account.status,
  isReadyToTrade: account.readyToTrade,
  accountSession,
  currentAccount: { id: account.id, type: account.type, tradingType: account.tradingType, createdDate: account.createdDate },
});
