import { useMemo } from 'react';
import { sortTradingTypesBySignificance } from '@/core/analytics/tradingTypes';
import { useEventCallback } from '@/core/util/hooks';
import { useCustomerAccountsForSwitchingOrAssociation } from '@/features/accounts/accountsForSwitching';
import { useAccountType } from '@/store/customer/customer';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';

/** What the customer has, or may open, where they are now: with practice or with real money. */
export function useSelectorTradingTypes() {
  const subSystem = useAccountType();
  const accounts = useRetrieveCustomerAccounts();
  const eligible = useGetEligibleTradingTypesEndpoint({});
  const tradingTypes = useCustomerAccountsForSwitchingOrAssociation()?.[subSystem ?? 'LIVE'];
  return {
    sortedTradingTypes: useMemo(() => sortTradingTypesBySignificance(subSystem ? (tradingTypes ?? []) : []), [subSystem, tradingTypes]),
    isLoadingWithNoData: accounts.isLoadingWithNoData || eligible.isLoadingWithNoData,
    error: accounts.error ?? eligible.error,
    onRefresh: useEventCallback(() => Promise.all([accounts, eligible].map((query) => query.error && query.refresh()))),
  };
}
