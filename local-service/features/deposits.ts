import { round } from '@/core/util/rounding';
import { useDepositWarningsCheck } from '@/features/deposits/depositWarnings';
import { useGetDepositFees, useGetDepositLimits, useGetDepositSuggestedAmounts } from '@/features/payments/depositEndpoints';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { createCustomer } from '../createCustomer';
import type { Account, Customer } from '../customers';
import { Refusal, type Service } from '../service';
import { getUkTaxYearStart } from '../ukTaxYear';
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

/** Both kinds of ISA share it. What was taken out may go back without being counted again. */
export function getIsaAllowance({ ledger, now }: Pick<Service, 'ledger' | 'now'>, { accounts }: Customer) {
  const used = { ISA: 0, CASH_ISA: 0 };
  const replaceable = { ISA: 0, CASH_ISA: 0 };
  for (const { id, tradingType, type } of accounts) {
    if (type !== 'LIVE' || (tradingType !== 'ISA' && tradingType !== 'CASH_ISA')) continue;
    for (const { kind, cents, at } of ledger.entries(id).toSorted((a, b) => a.at - b.at)) {
      if (at < getUkTaxYearStart(now())) continue;
      if (kind === 'withdrawal') replaceable[tradingType] -= cents;
      const putBack = kind === 'deposit' ? Math.min(cents, replaceable[tradingType]) : 0;
      replaceable[tradingType] -= putBack;
      if (kind === 'deposit' || kind === 'transfer') used[tradingType] += cents - putBack;
    }
  }
  for (const amounts of [used, replaceable]) for (const type of ['ISA', 'CASH_ISA'] as const) amounts[type] /= 100;
  const remaining = Math.max(0, round(ISA_LIMIT - used.ISA - used.CASH_ISA, 2));
  return {
    replaceable,
    totalAccountRemaining: { ISA: round(remaining + replaceable.ISA, 2), CASH_ISA: round(remaining + replaceable.CASH_ISA, 2) },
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
    const { totalAccountRemaining: remaining } = getIsaAllowance(service, customer);
    if (isTradingTypeIsa(tradingType) && amount > remaining[tradingType as 'ISA'])
      refuse({ type: 'IsaLimitExceeded', remaining, tradingType });
  });
  service.answer(useDepositWarningsCheck, () => {});
}

/** Has shown who she is, and pays in for the first time. */
const kira = createCustomer(
  12,
  'Kira',
  'Holm',
  {
    progress: {
      steps: [
        { name: 'SETUP', completed: true, additionalDetails: { phase: 'TERMS_AND_POLICIES', averageMinutesToComplete: 5 } },
        { name: 'VERIFY_IDENTITY', completed: true, additionalDetails: { pending: false, averageMinutesToComplete: 3 } },
        { name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
      ],
      emailVerificationStatus: 'VERIFIED',
    },
  },
  [{ tradingType: 'EQUITY', readyToTrade: false, createdDate: '2026-01-12T09:00:00.000Z' }],
);
