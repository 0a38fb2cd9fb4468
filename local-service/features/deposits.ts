/*
 * Tells the app what a deposit costs, which amounts it may offer, and whether a given deposit is
 * allowed. The check runs through its rules in a fixed order and stops at the first one that
 * refuses; a deposit that passes them all gets an empty answer. Nothing is booked here, and the
 * ISA allowance comes from the same function that answers the app's own question about it.
 */
import { useDepositWarningsCheck } from '@/features/deposits/depositWarnings';
import { useGetDepositFees, useGetDepositLimits, useGetDepositSuggestedAmounts } from '@/features/payments/depositEndpoints';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { createCustomer } from '../createCustomer';
import { getIsaAllowance } from '../isaAllowance';
import { getDepositFees } from '../savedMethods';
import { Refusal, type Service } from '../service';
import { isDeclarationRequired } from './depositDeclarations';
import { getIsaRefusal } from './isaDeclarations';
import { getDepositCurrencies } from './payments';

/** Refused on purpose: the README lists them. */
const refusedAmounts: Partial<Record<number, string>> = { 401: 'DepositsRestricted', 402: 'DepositBreak' };
/**
 * First by trading type, then by exact amount: 404 is refused in an ISA, a CASH_ISA and a SIPP,
 * each with the type given here, but not in an EQUITY account.
 */
const refusedInWrappers: Partial<Record<string, Partial<Record<number, string>>>> = {
  ISA: { 404: 'FundIsaResidencyChanged' },
  CASH_ISA: { 404: 'FundIsaResidencyChanged' },
  SIPP: { 404: 'FundSippResidencyChanged', 405: 'SippAgeLimitExceeded' },
};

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
    // Throws, so no later rule is reached once it was called.
    const refuse = (context: object) => {
      throw new Refusal(409, { code: 'BusinessException', context });
    };
    if (isDeclarationRequired(customer, account, amount)) refuse({ type: 'KoraDepositDeclarationRequired' });
    const { tradingType } = account;
    // The amounts that are refused everywhere come first, so 401 gives DepositsRestricted in an
    // ISA as well.
    const type = refusedAmounts[amount] ?? refusedInWrappers[tradingType]?.[amount];
    if (type) refuse({ type });
    const isaRefusal = isTradingTypeIsa(tradingType) && getIsaRefusal(customer, amount);
    if (isaRefusal) refuse({ type: isaRefusal });
    const { totalAccountRemaining: remaining } = getIsaAllowance(service, customer);
    // Paying in exactly what remains is allowed. The refusal carries the remaining amounts along,
    // so the app can show them without another call.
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
