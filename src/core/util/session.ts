import { useSyncExternalStore } from 'react';
import { reportError } from './reportError';

/** Marks whose data is on display: a new one for another customer or account, the same one after a mere renewal. */
export type SessionStamp = { readonly customerId: number | null; readonly accountId: number | null };

type Callback = () => void;

let current: SessionStamp = Object.freeze({ customerId: null, accountId: null });
/** What `useSessionStamp` shows: follows `current` once all resets have run. */
let displayed = current;
let isResetting = false;

const accountResets = new Set<Callback>();
const customerResets = new Set<Callback>();
const renewals = new Set<Callback>();
const displays = new Set<Callback>();
const subscribeToDisplay = register(displays);

export const getSessionStamp = (): SessionStamp => current;

/** Ask it of a stamp taken before a pause, before writing what came back. */
export const isCurrentSession = (stamp: SessionStamp): boolean => stamp === current;

/** While resets run, the customer's store still tells of the one who leaves. */
export const isSessionResetting = (): boolean => isResetting;

export const useSessionStamp = (): SessionStamp => useSyncExternalStore(subscribeToDisplay, () => displayed);

/** Runs when the current account changes, and so at every change of customer and log-out too. */
export const onAccountReset = (reset: Callback): Callback => register(accountResets)(reset);

export const onCustomerReset = (reset: Callback): Callback => register(customerResets)(reset);

/** Runs when the same account's session was renewed: data is stale, but stays on display. */
export const onSessionRenewed = (listener: Callback): Callback => register(renewals)(listener);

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
  if (!isSameCustomer) runAll(customerResets, 'Customer reset');
  runAll(accountResets, 'Account reset');
  isResetting = false;
  write();
  displayed = current;
  runAll(displays, 'Session display');
  return true;
}

export function announceSessionRenewal(): void {
  runAll(renewals, 'Session renewal');
}

/** Added and removed by identity; a module registers for good, a component for its lifetime. */
function register(callbacks: Set<Callback>) {
  return (callback: Callback): Callback => {
    callbacks.add(callback);
    return () => void callbacks.delete(callback);
  };
}

function runAll(callbacks: Set<Callback>, context: string): void {
  for (const callback of [...callbacks]) {
    try {
      callback();
    } catch (error) {
      // One that fails must not leave the others' data on display.
      reportError(error, context);
    }
  }
}
