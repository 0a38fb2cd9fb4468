import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getAccountId } from '@/store/customer/customer';

type Stored = {
  [
    Key in
      | 'equityAllocationSortingOptionByAccountId'
      | 'equityInvestmentsFilterByAccountId_v2'
      | 'equityInvestmentsSortingOptionByAccountId'
      | 'hasManualInvestmentsByAccountId'
      | 'portfolioChartIntervalByAccountId'
      | 'portfolioCollapsibleSectionsByAccountId'
      | 'portfolioSectionsOrderByAccountId'
  ]: ReturnType<typeof appLocalStorage.get<Key>>;
};

const getAccountKey = () => String(getAccountId() ?? 0);

/** How the customer has arranged the current account's portfolio. */
export const getAccountSetting = <Key extends keyof Stored>(key: Key) =>
  appLocalStorage.get(key)[getAccountKey()] as Stored[Key][string] | undefined;

/** Leaves the other accounts' values as they are. */
export function storeAccountSetting<Key extends keyof Stored>(key: Key, setting: Stored[Key][string]): void {
  const accountKey = getAccountKey();
  void appLocalStorage.update(key, ({ value }) => void ((value as Record<string, unknown>)[accountKey] = setting));
}
