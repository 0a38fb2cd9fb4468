import { invalidateCustomerAddress, invalidateCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { refreshFinancialDetails } from './financialDetails';
import { markPersonalDetailsStale } from './settingsDetails';

/** After the customer has answered for themselves anew, outside of the settings. */
export function refreshCustomerDetails(): void {
  markPersonalDetailsStale();
  invalidateCustomerPersonalDetails();
  invalidateCustomerAddress();
  refreshFinancialDetails();
}
