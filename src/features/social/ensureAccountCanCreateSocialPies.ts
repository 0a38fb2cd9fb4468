import { getAccountType } from '@/store/customer/customer';
import { ensureIsCustomerReadyToDeposit } from '@/store/onboarding/readyToTrade';
import { showCannotPublishContentAlert } from './ownSocialProfile';

/** A practice account has no part in the community. */
export function ensureAccountCanCreateSocialPies(): boolean {
  if (!ensureIsCustomerReadyToDeposit('pies')) return false;
  if (getAccountType() !== 'DEMO') return true;
  showCannotPublishContentAlert();
  return false;
}
