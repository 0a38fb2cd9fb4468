import { createReader } from '@/core/util/stores';
import { useCustomerStore } from './customer';

/** What the main tab bar offers beneath it: the way from practice to real money, or to an account that may trade. */
export type MainTabBarFooterType = 'none' | 'switch-to-real-money' | 'open-account-progress';

export const [getMainTabBarFooterType, useMainTabBarFooterType] = createReader(useCustomerStore)((customer): MainTabBarFooterType => {
  if (!customer.isLoggedIn) return 'none';
  if (customer.currentAccount.type === 'DEMO') return 'switch-to-real-money';
  return customer.isReadyToTrade ? 'none' : 'open-account-progress';
});
