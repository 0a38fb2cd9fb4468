import { z } from 'zod';
import type { CachedLoginResponse } from '@/core/schemas/login';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { isSessionStopped, stopSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { hasOtherTabs, openTabChannel } from '@/platform/otherTabs';
import { createSharedTurns } from '@/platform/sharedTurns';

const takeSessionTurn = createSharedTurns('session');

// What the device keeps of the session. The tabs of a browser share it, as they share the session's cookie, and the two must
// never disagree: both change in session turns alone, and a tab that shows somebody else's account starts again.

const LogOutSchema = z.object({ removeTrusted: z.boolean() });
type LogOut = z.infer<typeof LogOutSchema>;

const logOutStorage = new LocalStorageClient({
  owedLogOut: createLocalStorageEntry<LogOut | undefined>({
    location: 'document-dir',
    schema: LogOutSchema.optional(),
    defaultValue: undefined,
  }),
});

/** A session may be open that nobody should be in: the service has to end it before the next log-in. */
export const getOwedLogOut = (): LogOut | undefined => logOutStorage.get('owedLogOut');

/** While a log-out is owed nobody is logged in, whatever else is stored. */
export const getStoredLogIn = (): CachedLoginResponse => (getOwedLogOut() ? null : appLocalStorage.get('cachedLoginResponse'));

/** Whose amounts a tab shows, and in which currency. */
function getOwner(): string {
  const stored = getStoredLogIn();
  if (!stored) return 'nobody';
  const { customer, account } = stored.loginResponse;
  return `${customer.id} ${account.id} ${account.currencyCode}`;
}

/** Whom this tab goes by; absent while it starts. */
let owner: string | undefined;
/** What another one told meanwhile. */
let heard: string | undefined;
let tellOtherTabs = (_owner: string) => {};
let startAgain = () => {};

/** `start` is called when another tab has changed whose session it is: nothing is sent or stored any more. Called once at start-up. */
export function startFollowingOtherTabs(start: () => void): void {
  startAgain = start;
  tellOtherTabs = openTabChannel<string>((theirs) => {
    if (owner === undefined) heard = theirs;
    else if (theirs !== owner) leaveToOthers();
  });
}

function leaveToOthers(): void {
  if (isSessionStopped()) return;
  stopSession();
  startAgain();
}

/** A disk that doesn't answer holds nobody up for ever. */
const withPatience = (work: Promise<unknown>[]) => Promise.race([Promise.allSettled(work), delay(2 * Time.SECOND)]);

/** Takes over what the other tabs have stored. */
async function reload(): Promise<void> {
  if (!hasOtherTabs) return;
  await withPatience([
    logOutStorage.reload('owedLogOut'),
    appLocalStorage.reload('cachedLoginResponse'),
    appLocalStorage.reload('loginToken'),
  ]);
}

/** For the start, which read all that is stored before it could hear of changes. */
export async function readStoredLogIn(): Promise<CachedLoginResponse> {
  do {
    heard = undefined;
    await reload();
  } while (heard !== undefined && heard !== getOwner());
  owner = getOwner();
  return getStoredLogIn();
}

/**
 * Everything that opens, checks or ends a session runs in such a turn: one after the other, in whichever tab, and on what is stored
 * by then. Never settles when another tab has changed whose session it is, since this one starts again. A turn within a turn would
 * wait for itself.
 */
export async function inSessionTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  owner ??= getOwner();
  const outcome = await takeSessionTurn(async () => {
    await reload();
    return getOwner() === owner && { result: await work() };
  });
  if (outcome) return outcome.result;
  leaveToOthers();
  return new Promise(() => {});
}

/** Settles once it is written, or can't be: a failure is reported where it happens. */
async function store(...writes: Promise<void>[]): Promise<void> {
  owner = getOwner();
  await withPatience(writes);
  if (!isSessionStopped()) tellOtherTabs(owner);
}

/** Null forgets it. Without a token the stored one stays. */
export const storeLogIn = (logIn: CachedLoginResponse, token?: string | null): Promise<void> =>
  store(
    ...(token === undefined ? [] : [token ? appLocalStorage.set('loginToken', token) : appLocalStorage.resetToDefault('loginToken')]),
    logIn ? appLocalStorage.set('cachedLoginResponse', logIn) : appLocalStorage.resetToDefault('cachedLoginResponse'),
  );

export const oweLogOut = (logOut: LogOut): Promise<void> => store(logOutStorage.set('owedLogOut', logOut));
export const forgetOwedLogOut = (): Promise<void> => store(logOutStorage.resetToDefault('owedLogOut'));

/** Without a turn of the caller's own. Does nothing while nobody is logged in. */
export const changeStoredLogIn = (change: (stored: NonNullable<CachedLoginResponse>) => CachedLoginResponse): Promise<void> =>
  inSessionTurn(async () => {
    const stored = getStoredLogIn();
    if (stored) await storeLogIn(change(stored));
  });

/** The next start asks for a new session: what the service said of the account holds no longer. */
export const expireStoredLogIn = (): Promise<void> => changeStoredLogIn((stored) => ({ ...stored, validUntil: 0 }));
