import { useMemo } from 'react';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import { useAccountType } from '@/store/customer/customer';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { getTradingTypesForSwitchingOrAssociation, useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';

/** What the customer has or may open in each sub-system. Nothing until both are known. */
export function useCustomerAccountsForSwitchingOrAssociation(): Record<SubSystem, TradingType[]> | undefined {
  const { data: accounts } = useRetrieveCustomerAccounts();
  const { data: eligible } = useGetEligibleTradingTypesEndpoint({});
  return useMemo(() => getTradingTypesForSwitchingOrAssociation(accounts, eligible), [accounts, eligible]);
}

/** There is nothing to switch to within the current sub-system. */
export function useCustomerHasSingleAccountForSwitchingOrAssociation(): boolean {
  const subSystem = useAccountType();
  const tradingTypes = useCustomerAccountsForSwitchingOrAssociation();
  return subSystem !== undefined && tradingTypes?.[subSystem].length === 1;
}
