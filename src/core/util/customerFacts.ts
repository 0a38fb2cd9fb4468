import { useSyncExternalStore } from 'react';
import type { Dealer, SubSystem, TradingType } from '@/core/schemas/accountKinds';

/** What core needs to know of the customer and their current account. Fields are absent while nobody is logged in. */
export type CustomerFacts = {
  isLoggedIn: boolean;
  customerId?: number;
  customerUuid?: string;
  dealer?: Dealer;
  countryCode?: string;
  accountId?: number;
  /** The sub-system of the current account. */
  accountType?: SubSystem;
  tradingType?: TradingType;
  currencyCode?: string;
  isReadyToTrade?: boolean;
};

/** `getFacts` gives the same object until a fact changes. */
export type CustomerFactsSource = { getFacts: () => CustomerFacts; subscribe: (listener: () => void) => () => void };

const loggedOut: CustomerFacts = Object.freeze({ isLoggedIn: false });
let source: CustomerFactsSource = { getFacts: () => loggedOut, subscribe: () => () => {} };

/** The customer's store hands itself in at start-up: core stands below it. Tests hand in what they need. */
export function setCustomerFactsSource(next: CustomerFactsSource): void {
  source = next;
}

export const getCustomerFacts = (): CustomerFacts => source.getFacts();

export const subscribeToCustomerFacts = (listener: () => void): (() => void) => source.subscribe(listener);

export function useCustomerFact<Name extends keyof CustomerFacts>(name: Name): CustomerFacts[Name] {
  return useSyncExternalStore(subscribeToCustomerFacts, () => source.getFacts()[name]);
}
