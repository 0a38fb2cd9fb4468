import type { Customer } from './customers';

type Ways = { email?: boolean; push?: boolean };
const waysByCustomer = new WeakMap<Customer, Ways>();

/** By which ways they agreed to get news and offers: the consent and the settings of notifications show the same. Nothing for who wasn't asked. */
export const getMarketingWays = (customer: Customer): Ways | undefined => waysByCustomer.get(customer);
export const changeMarketingWays = (customer: Customer, changes: Ways): void =>
  void waysByCustomer.set(customer, { ...waysByCustomer.get(customer), ...changes });
