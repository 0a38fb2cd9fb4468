import { useMemo } from 'react';
import { sortTradingTypesBySignificance } from '@/core/analytics/tradingTypes';
import type { EligibleTradingTypes, SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import { sortBy } from '@/core/util/collections';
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

/** Who has nothing but a cash ISA is first offered what else is free of tax. */
const byInterestOfSavers: readonly TradingType[] = ['ISA', 'EQUITY', 'SIPP', 'CFD'];

/** What else the customer may open. */
export function getOtherTradingTypes(accounts: readonly Pick<Account, 'tradingType'>[], offers: EligibleTradingTypes = []): TradingType[] {
  const owned = accounts.map(({ tradingType }) => tradingType);
  const others = offers.map(({ tradingType }) => tradingType).filter((tradingType) => !owned.includes(tradingType));
  return owned.length === 1 && owned[0] === 'CASH_ISA'
    ? sortBy(others, (tradingType) => byInterestOfSavers.indexOf(tradingType))
    : sortTradingTypesBySignificance(others);
}
