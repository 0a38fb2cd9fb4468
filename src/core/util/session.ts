import { useSyncExternalStore } from 'react';
import { attempt, createListeners } from './createListeners';

/** Marks whose data is on display: a new one for another customer or account, the same one after a mere renewal. */
export type SessionStamp = { readonly customerId: number | null; readonly accountId: number | null };

type Callback = () => void;

let current: SessionStamp = Object.freeze({ customerId: null, accountId: null });
/** What `useSessionStamp` shows: follows `current` once all resets have run. */
let displayed = current;
let isResetting = false;

// One that fails must not leave the others' data on display.
const accountResets = createListeners<Callback>('Account reset');
const customerResets = createListeners<Callback>('Customer reset');
const renewals = createListeners<Callback>('Session renewal');
const displays = createListeners<Callback>('Session display');

export const getSessionStamp = (): SessionStamp => current;

/** Ask it of a stamp taken before a pause, before writing what came back. */
export const isCurrentSession = (stamp: SessionStamp): boolean => stamp === current;

/** Perhaps in another account by now: what was sent is theirs to know of. */
export const isCurrentCustomer = ({ customerId }: SessionStamp): boolean => customerId === current.customerId;

/** Somebody else has logged in since: nothing of what was asked before concerns them. */
export const hasNewCustomer = ({ customerId }: SessionStamp): boolean =>
  customerId !== null && current.customerId !== null && customerId !== current.customerId;

/** While resets run, the customer's store still tells of the one who leaves. */
export const isSessionResetting = (): boolean => isResetting;

export const useSessionStamp = (): SessionStamp => useSyncExternalStore(displays.add, () => displayed);

/** Runs when the current account changes, and so at every change of customer and log-out too. */
export const onAccountReset = accountResets.add;

export const onCustomerReset = customerResets.add;

/** Runs when the same account's session was renewed: data is stale, but stays on display. */
export const onSessionRenewed = renewals.add;

/**
 * For the customer's store alone, which it lets write between the resets and the moment that screens follow.
 * Says whether customer or account changed.
 */
export function changeSession(next: SessionStamp, write: Callback = () => {}): boolean {
  const isSameCustomer = next.customerId === current.customerId;
  if (isSameCustomer && next.accountId === current.accountId) {
    write();
    return false;
  }
  current = Object.freeze({ customerId: next.customerId, accountId: next.accountId });
  isResetting = true;
  if (!isSameCustomer) customerResets.run();
  accountResets.run();
  isResetting = false;
  attempt(write, 'Change of session');
  displayed = current;
  displays.run();
  return true;
}

export function announceSessionRenewal(): void {
  renewals.run();
}

let certainty: Promise<void> | undefined;
let resolveCertainty = () => {};

/** Settles once it is known again whose account the service answers for. Absent while it is. */
export const getSessionCertainty = (): Promise<void> | undefined => certainty;

/** From now on the service may answer for another account than the one on display: requests wait. */
export function doubtSession(): void {
  certainty ??= new Promise((resolve) => (resolveCertainty = resolve));
}

export function trustSession(): void {
  certainty = undefined;
  resolveCertainty();
}

let isStopped = false;

/** Another tab has changed the session: this one sends and stores nothing any more, and is about to start again. */
export const isSessionStopped = (): boolean => isStopped;

export function stopSession(): void {
  isStopped = true;
}
