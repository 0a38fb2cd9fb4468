import { getCountryOfResidenceEndpoint, getResetAccountCurrencies, resetAccount } from '@/core/api/sessionCalls';
import type { AccountProgress } from '@/core/schemas/accountProgress';
import { round } from '@/core/util/rounding';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { useGetCustomerAccountsEndpoint, useGetCustomerAddress, useGetCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { useDocumentsReviewApproximation, useGetAccountProgress } from '@/store/onboarding/accountProgress';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { type Account, getBirthday, getCloseOnlyReason, getHomeAddress } from '../customers';
import { cancelAction } from '../pies';
import { Refusal, type Service } from '../service';
import { getActivationState } from './identityChecks';
import { getRateInPercent } from './interest';

const getOpenTypes = (countryCode: string | null): Account['tradingType'][] =>
  countryCode === 'GB' ? ['EQUITY', 'ISA', 'CASH_ISA', 'SIPP', 'CFD'] : ['EQUITY', 'CFD', 'CRYPTO'];

export const offerTradingTypes = (countryCode: string | null) =>
  getOpenTypes(countryCode).map((tradingType) =>
    tradingType === 'CASH_ISA' ? { tradingType, data: { interestRate: getRateInPercent('GBP') } } : { tradingType },
  );

/** What a customer has and may have, and who they are. */
export function answerAccounts(service: Service): void {
  const describe = ({ id, tradingType, type, readyToTrade, currencyCode }: Account) => ({
    id,
    tradingType,
    type,
    readyToTrade,
    currencyCode,
  });
  service.answer(useGetCustomerAccountsEndpoint, ({ customer: { accounts } }) => ({
    liveAccounts: accounts.filter(({ type }) => type === 'LIVE').map(describe),
    demoAccounts: accounts.filter(({ type }) => type === 'DEMO').map(describe),
  }));

  service.answer(useGetCustomerAddress, ({ customer }) => {
    const { street, addressLine1, addressLine2, building, ...rest } = getHomeAddress(customer);
    return {
      ...rest,
      addressLine1: [[street || addressLine1, building].filter(Boolean).join(' '), addressLine2].filter(Boolean).join(', '),
    };
  });
  service.answer(useGetCustomerPersonalDetails, ({ customer }) => {
    const { firstName, lastName, phone } = customer;
    return { firstName, lastName, birthday: getBirthday(customer), phone };
  });
  service.answer(getCountryOfResidenceEndpoint, ({ customer }) => customer.countryCode);

  service.answer(useGetEligibleTradingTypesEndpoint, ({ query }) => ({
    LIVE: offerTradingTypes(query.get('countryCode')),
    DEMO: [{ tradingType: 'EQUITY' as const }, { tradingType: 'CFD' as const }],
  }));

  service.answer(useGetAccountProgress, ({ account, customer }) => {
    if (account.readyToTrade) throw new Refusal(403, { code: 'WrongReadyToTradeState' });
    return customer.progress ?? progress;
  });
  service.answer(useGetCustomerActivationState, ({ customer }) => getActivationState(customer));
  service.answer(useDocumentsReviewApproximation, () => {
    throw new Refusal(403, { code: 'AccountNotForManualReviewException' });
  });
  service.answer(useGetCustomerCloseOnlyReason, ({ customer }) => getCloseOnlyReason(service, customer) ?? null);
  service.answer(useGetCloseOnlyRestrictions, ({ customer }) => {
    const { restrictions } = customer;
    if (restrictions && getCloseOnlyReason(service, customer)) return restrictions;
    return { activeCloseOnly: false as const, activeVerificationRecheck: restrictions?.activeVerificationRecheck ?? false };
  });

  service.answer(getResetAccountCurrencies, () =>
    ['GBP', 'EUR', 'USD'].map((code) => ({ code, minDemoResetSum: 100, maxDemoResetSum: 100000 })),
  );
  service.answer(resetAccount, ({ account, body: { amount, currencyCode } }) => {
    if (account.type !== 'DEMO') throw new Refusal(403, { code: 'NotAPracticeAccount' });
    for (const pie of service.pies.filter(({ accountId }) => accountId === account.id)) {
      cancelAction(service, account, pie);
      pie.plan?.stop();
    }
    account.currencyCode = currencyCode;
    service.ledger.clear(account.id);
    const isOthers = ({ accountId }: { accountId: number }) => accountId !== account.id;
    service.pendingOrders = service.pendingOrders.filter(isOthers);
    service.endedOrders = service.endedOrders.filter(isOthers);
    service.ledger.write({ accountId: account.id, currency: currencyCode, at: service.now(), kind: 'deposit', cents: round(amount * 100) });
  });
}

/** Of somebody who has given their details and not shown who they are. */
const progress: AccountProgress = {
  steps: [
    { name: 'SETUP', completed: true, additionalDetails: { phase: 'TERMS_AND_POLICIES', averageMinutesToComplete: 5 } },
    { name: 'VERIFY_IDENTITY', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 3 } },
    { name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
  ],
  emailVerificationStatus: 'VERIFIED',
};
