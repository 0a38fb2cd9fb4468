import { dispatch } from '@/core/centralStore/centralStore';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { getCustomerAccount } from '@/store/customer/customer';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import { inviteAFriendSlice } from './invite/inviteAFriendSlice';

/** Opens the invitations in an account that takes part; to who has none it is introduced. */
export async function handleReferralNavigation(sourceUI: string, inviteId?: string): Promise<void> {
  if (!getCustomerAccount()) return;
  const targetAccountTypes = ['EQUITY', 'ISA', 'SIPP'] as const;
  if (!(await switchToSupportedAccount({ targetAccountTypes, canAssociateNewAccount: true, sourceUI: 'deep-link' }))) return;
  dispatch(inviteAFriendSlice.actions.openDashboard({ loaderName: getGlobalLoader('with-mask'), sourceUI, inviteId }));
}
