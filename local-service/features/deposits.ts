import { round } from '@/core/util/rounding';
import { useDepositWarningsCheck } from '@/features/deposits/depositWarnings';
import { useGetDepositFees, useGetDepositLimits, useGetDepositSuggestedAmounts } from '@/features/payments/depositEndpoints';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { createCustomer } from '../createCustomer';
import type { Customer } from '../customers';
import { getPaidInBy } from '../ledger';
import { getDepositFees } from '../savedMethods';
import { Refusal, type Service } from '../service';
import { getUkTaxYearStart } from '../ukTaxYear';
import { isDeclarationRequired } from './depositDeclarations';
import { hasDeclared } from './isaDeclarations';
import { getDepositCurrencies } from './payments';

const ISA_LIMIT = 20000;
/** Refused on purpose: the README lists them. */
const refusedAmounts: Partial<Record<number, string>> = { 401: 'DepositsRestricted', 402: 'DepositBreak' };
const refusedInWrappers: Partial<Record<string, Partial<Record<number, string>>>> = {
  ISA: { 404: 'FundIsaResidencyChanged' },
  CASH_ISA: { 404: 'FundIsaResidencyChanged' },
  SIPP: { 404: 'FundSippResidencyChanged', 405: 'SippAgeLimitExceeded' },
};
/** An ISA takes it only from who has renewed their declaration. */
const AMOUNT_TO_DECLARE = 403;

/**
 * Both kinds of ISA share it. What has left one of them for anywhere else may go back there, and isn't counted again; between them nothing
 * is new.
 */
export function getIsaAllowance({ ledger, now }: Pick<Service, 'ledger' | 'now'>, { accounts }: Customer) {
  const isIsa = (accountId: number | undefined) =>
    accounts.some(({ id, tradingType }) => id === accountId && isTradingTypeIsa(tradingType));
  const used = { ISA: 0, CASH_ISA: 0 };
  const replaceable = { ISA: 0, CASH_ISA: 0 };
  for (const { id, tradingType, type } of accounts) {
    if (type !== 'LIVE' || (tradingType !== 'ISA' && tradingType !== 'CASH_ISA')) continue;
    for (const entry of ledger.entries(id).toSorted((a, b) => a.at - b.at)) {
      if (entry.at < getUkTaxYearStart(now()) || !getPaidInBy(entry) || isIsa(entry.otherAccountId)) continue;
      const putBack = Math.min(entry.cents, replaceable[tradingType]);
      replaceable[tradingType] -= putBack;
      used[tradingType] += Math.max(0, entry.cents) - Math.max(0, putBack);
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
  service.customers.push(kira);

  service.answer(useGetDepositFees, ({ account }) => getDepositFees(service, account));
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
    if (isDeclarationRequired(customer, account, amount)) refuse({ type: 'KoraDepositDeclarationRequired' });
    const { tradingType } = account;
    const type = refusedAmounts[amount] ?? refusedInWrappers[tradingType]?.[amount];
    if (type) refuse({ type });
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
