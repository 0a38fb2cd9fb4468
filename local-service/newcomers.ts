import type { AccountProgress } from '@/core/schemas/accountProgress';
import type { AccountSetupPhase } from '@/core/schemas/accountSetup';
import { createCustomer } from './createCustomer';
import type { Account, Customer } from './customers';

// Customers on their way to the first order, beside those of `customers.ts`.

export const phases: readonly AccountSetupPhase[] = [
  'PERSONAL_DETAILS',
  'FINANCIAL_DETAILS',
  'ACCOUNT_DETAILS',
  'PRODUCT_RELEVANCE',
  'APPROPRIATENESS_TEST',
  'TERMS_AND_POLICIES',
];

/** Of somebody who stands at that phase of the setup, or has it behind them. */
export function buildProgress(at: AccountSetupPhase | 'VERIFY_IDENTITY'): AccountProgress {
  const isSetUp = at === 'VERIFY_IDENTITY';
  const phase = isSetUp ? 'TERMS_AND_POLICIES' : at;
  return {
    steps: [
      { name: 'SETUP', completed: isSetUp, additionalDetails: { phase, averageMinutesToComplete: 6 - phases.indexOf(phase) } },
      { name: 'VERIFY_IDENTITY', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 3 } },
      { name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
    ],
    emailVerificationStatus: 'VERIFIED',
  };
}

/** Ready to trade, unless something is left to do. */
export const createNewcomer = (
  id: number,
  firstName: string,
  lastName: string,
  tradingType: Account['tradingType'],
  rest: Partial<Customer> = {},
): Customer => ({
  ...createCustomer(id, firstName, lastName, {}, [{ tradingType, readyToTrade: !rest.progress, createdDate: '2026-03-04T09:00:00.000Z' }]),
  ...rest,
});
