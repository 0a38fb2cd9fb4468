import { dispatch } from '@/core/centralStore/centralStore';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { getCustomerAccount } from '@/store/customer/customer';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import { inviteAFriendSlice } from './invite/inviteAFriendSlice';

/** Opens the invitations in an account that takes part. */
export async function handleReferralNavigation(sourceUI: string, inviteId?: string): Promise<void> {
  if (!getCustomerAccount()) return;
  if (!(await switchToSupportedAccount({ targetAccountTypes: ['EQUITY', 'ISA', 'SIPP'], sourceUI: 'deep-link' }))) return;
  dispatch(inviteAFriendSlice.actions.openDashboard({ loaderName: getGlobalLoader('with-mask'), sourceUI, inviteId }));
}
