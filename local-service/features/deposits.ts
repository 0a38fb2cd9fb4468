import { round } from '@/core/util/rounding';
import { useDepositWarningsCheck } from '@/features/deposits/depositWarnings';
import { useGetDepositFees, useGetDepositLimits, useGetDepositSuggestedAmounts } from '@/features/payments/depositEndpoints';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa } from '@/store/customer/customer';
import type { Account, Customer } from '../customers';
import { Refusal, type Service } from '../service';
import { isDeclarationRequired } from './depositDeclarations';
import { hasDeclared } from './isaDeclarations';
import { getDepositCurrencies } from './payments';

const ISA_LIMIT = 20000;
/** Free of a fee for as long as the service runs. */
const FREE = { GBP: 2000, EUR: 2000 };
/** Refused on purpose: the README lists them. */
const refusedAmounts: Partial<Record<number, string>> = { 401: 'DepositsRestricted', 402: 'DepositBreak' };
/** An ISA takes it only from who has renewed their declaration. */
const AMOUNT_TO_DECLARE = 403;

/** Both kinds of ISA share it. */
export function getIsaAllowance({ ledger }: Service, { accounts }: Customer) {
  const getUsed = (tradingType: string) =>
    accounts.filter((account) => account.tradingType === tradingType).reduce((sum, { id }) => sum + ledger.netDeposit(id), 0);
  const used = { ISA: getUsed('ISA'), CASH_ISA: getUsed('CASH_ISA') };
  const remaining = Math.max(0, round(ISA_LIMIT - used.ISA - used.CASH_ISA, 2));
  return {
    replaceable: {},
    totalAccountRemaining: { ISA: remaining, CASH_ISA: remaining },
    limit: { ISA: ISA_LIMIT, CASH_ISA: ISA_LIMIT },
    used,
    totalIsaRemaining: remaining,
  };
}

/** What a deposit costs and how large it may be. */
export function answerDeposits(service: Service): void {
  const startedAt = service.now();
  service.customers.push(kira);

  const getPaidIn = ({ id }: Account, currency: string) =>
    service.ledger
      .entries(id)
      .filter((entry) => entry.kind === 'deposit' && entry.currency === currency && entry.at > startedAt)
      .reduce((sum, { cents }) => sum + cents, 0) / 100;

  service.answer(useGetDepositFees, ({ account }) =>
    Object.fromEntries(
      Object.entries(FREE).map(([currency, threshold]) => [
        currency,
        { fee: 0.007, threshold, used: Math.min(threshold, getPaidIn(account, currency)) },
      ]),
    ),
  );
  service.answer(useGetDepositLimits, ({ account }) =>
    Object.fromEntries(
      getDepositCurrencies(account).map((currency) => [currency, { min: 1, max: 15000, defaultValue: 100, recurringMin: 10 }]),
    ),
  );
  service.answer(useGetDepositSuggestedAmounts, () => [50, 100, 500, 2500]);

  service.answer(useGetIsaAllowance, ({ customer }) => getIsaAllowance(service, customer));

  service.answer(useDepositRestrictionsCheck, ({ account, customer, body: { amount } }) => {
    const refuse = (context: object) => {
      throw new Refusal(409, { code: 'BusinessException', context });
    };
    if (isDeclarationRequired(customer, amount)) refuse({ type: 'KoraDepositDeclarationRequired' });
    if (refusedAmounts[amount]) refuse({ type: refusedAmounts[amount] });
    const { tradingType } = account;
    if (isTradingTypeIsa(tradingType) && amount === AMOUNT_TO_DECLARE && !hasDeclared(customer)) refuse({ type: 'IsaInactive' });
    const { totalAccountRemaining: remaining, totalIsaRemaining } = getIsaAllowance(service, customer);
    if (isTradingTypeIsa(tradingType) && amount > totalIsaRemaining) refuse({ type: 'IsaLimitExceeded', remaining, tradingType });
  });
  service.answer(useDepositWarningsCheck, () => {});
}

/** Has shown who she is, and pays in for the first time. */
const kira: Customer = {
  id: 12,
  uuid: '00000000-0000-4000-8000-000000000012',
  email: 'kira@example.com',
  password: 'Practice-1',
  dealer: 'KORAUK',
  firstName: 'Kira',
  lastName: 'Holm',
  phone: '+440000000000',
  countryCode: 'GB',
  progress: {
    steps: [
      { name: 'SETUP', completed: true, additionalDetails: { phase: 'TERMS_AND_POLICIES', averageMinutesToComplete: 5 } },
      { name: 'VERIFY_IDENTITY', completed: true, additionalDetails: { pending: false, averageMinutesToComplete: 3 } },
      { name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
    ],
    emailVerificationStatus: 'VERIFIED',
  },
  accounts: [
    {
      id: 1201,
      customerId: 12,
      type: 'LIVE',
      tradingType: 'EQUITY',
      currencyCode: 'GBP',
      readyToTrade: false,
      createdDate: '2026-01-12T09:00:00.000Z',
      start: { deposit: 0 },
    },
  ],
};
