import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { AppNativeModule } from '@/platform/shell';
import { accountTradingDataArch } from '@/store/account/accountTradingData';
import { getManualPendingOrders } from '@/store/account/pendingOrders';
import { getManualPositions } from '@/store/account/positions';
import { customerStateArch, getAccountId, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';

/** Keeps what the next start shows before the service answers, and what the shell needs. Called once at start-up. */
export function startRememberingCustomer(): void {
  customerStateArch.on('countryOfResidenceChanged', ({ value: country }) => {
    if (!country) return;
    void appLocalStorage.update('cachedLoginResponse', ({ value }) => {
      if (value) value.loginResponse.residencyCode = country;
    });
    useGetEligibleTradingTypesEndpoint.invalidate({});
  });
  customerStateArch.on('currencyCodeChanged', ({ value: currencyCode }) => {
    if (!currencyCode) return;
    void appLocalStorage.update('cachedLoginResponse', ({ value }) => {
      if (value) value.loginResponse.account.currencyCode = currencyCode;
    });
    AppNativeModule.setCurrencyCode(currencyCode);
  });

  accountTradingDataArch.on('accountTradingDataFetched', () => {
    if (!getIsAccountReadyToTrade()) return;
    const hasManualInvestments = getManualPositions().length + getManualPendingOrders({ sorted: false }).length > 0;
    void appLocalStorage.update('hasManualInvestmentsByAccountId', ({ value }) => {
      value[getAccountId() ?? 0] = hasManualInvestments;
    });
  });
}
