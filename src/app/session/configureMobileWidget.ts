import { getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { MobileWidget } from '@/platform/mobileWidget';
import { getAccountType, getCustomerId, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';

/** Tells the home-screen widget which accounts it may show. */
export async function configureMobileWidget(): Promise<void> {
  const customerId = getCustomerId();
  if (!customerId || !getIsAccountReadyToTrade() || getAccountType() === 'DEMO') return;
  const result = await retrieveCustomerAccounts();
  if (customerId !== getCustomerId()) return;
  const accounts = result.ok ? (result.data?.LIVE ?? []).filter(({ readyToTrade }) => readyToTrade) : [];
  MobileWidget.configure({ apiBaseUrl: getLiveBaseUrl(), customerId, accounts });
}
