/*
 * Adds a demo account to a customer and books its opening deposit, in whole units on the account
 * and in cents in the ledger.
 */
import type { Account, Customer } from './customers';
import type { Service } from './service';

const PRACTICE_MONEY = 50_000;

/** Ready at once, and full of money that isn't. */
export function openPracticeAccount({ ledger, now }: Service, customer: Customer, tradingType: Account['tradingType']): Account {
  // The id counts the accounts before the push: customer 3 with two accounts gets 303.
  const account: Account = {
    id: customer.id * 100 + customer.accounts.length + 1,
    customerId: customer.id,
    type: 'DEMO',
    tradingType,
    currencyCode: customer.accounts[0]?.currencyCode ?? 'GBP',
    readyToTrade: true,
    createdDate: new Date(now()).toISOString(),
    start: { deposit: PRACTICE_MONEY },
  };
  customer.accounts.push(account);
  ledger.write({ accountId: account.id, currency: account.currencyCode, at: now(), kind: 'deposit', cents: PRACTICE_MONEY * 100 });
  return account;
}
