import type { CachedLoginResponse } from '@/core/schemas/login';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { AppNativeModule } from '@/platform/shell';
import { accountTradingDataArch } from '@/store/account/accountTradingData';
import { getManualPendingOrders } from '@/store/account/pendingOrders';
import { getManualPositions } from '@/store/account/positions';
import { customerStateArch, getAccountId, getCustomerState, getIsAccountReadyToTrade, useCustomerStore } from '@/store/customer/customer';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { changeStoredLogIn } from '@/store/customer/storedLogIn';

/** Keeps what the next start shows before the service answers, and what the shell needs. Called once at start-up. */
export function startRememberingCustomer(): void {
  useCustomerStore.subscribe((customer, previous) => {
    // Whoever has corrected their address finds the new one in the form to log in with.
    const { email } = customer;
    if (email && email !== previous.email && email !== appLocalStorage.get('lastLogInEmail'))
      void appLocalStorage.set('lastLogInEmail', email);
    // A log-in stores what it brings.
    if (customer.accountSession !== previous.accountSession) return;
    if (remembered.some((field) => customer[field] !== previous[field])) void changeStoredLogIn(describeCustomer);
  });
  customerStateArch.on('countryOfResidenceChanged', ({ value }) => {
    if (value) useGetEligibleTradingTypesEndpoint.invalidate({});
  });
  customerStateArch.on('currencyCodeChanged', ({ value }) => {
    if (value) AppNativeModule.setCurrencyCode(value);
  });

  accountTradingDataArch.on('accountTradingDataFetched', () => {
    if (!getIsAccountReadyToTrade()) return;
    const hasManualInvestments = getManualPositions().length + getManualPendingOrders({ sorted: false }).length > 0;
    const accountId = getAccountId() ?? 0;
    void appLocalStorage.update('hasManualInvestmentsByAccountId', ({ value }) => void (value[accountId] = hasManualInvestments));
  });
}

const remembered = ['email', 'countryOfResidence', 'currencyCode', 'activationStatus', 'isReadyToTrade'] as const;

function describeCustomer(stored: NonNullable<CachedLoginResponse>): CachedLoginResponse {
  const customer = getCustomerState();
  if (!customer.isLoggedIn) return stored;
  const { email, countryOfResidence: residencyCode, currencyCode, activationStatus: status, isReadyToTrade: readyToTrade } = customer;
  const { loginResponse } = stored;
  const account = { ...loginResponse.account, currencyCode, status, readyToTrade };
  return { ...stored, loginResponse: { ...loginResponse, customer: { ...loginResponse.customer, email }, residencyCode, account } };
}
