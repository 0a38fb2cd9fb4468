import { getReduxState } from '@/core/centralStore/centralStore';
import { waitForAction } from '@/core/centralStore/waitForAction';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { canHoldPies } from '@/features/instruments/pieEligibility';
import { fetchAndConsumeSharedPie } from '@/features/social/fetchSocialPies';
import { sharedPieScreen } from '@/features/social/sharedPieScreen';
import { getIsSharedPieInFront } from '@/features/social/socialPies';
import { appSlice, selectApp } from '@/store/customer/appSlice';
import { getAccountTradingType } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { handleError } from '@/store/customer/handleError';
import { switchAccount } from '@/store/session/switchAccount';

/** Opens a shared pie, if there is one in an account that it can be copied into. */
export async function openPieByPublicId(publicId: string): Promise<void> {
  if (getReduxState(selectApp).isReinitializing) await waitForAction(appSlice.actions.reinitialized);
  const tradingType = getAccountTradingType();
  if (!tradingType) return;
  startGlobalLoader('with-mask');
  try {
    if (!canHoldPies(tradingType) && !(await switchToAccountForPies())) return;
    const pie = await fetchAndConsumeSharedPie({ publicId });
    if (pie && !getIsSharedPieInFront(pie.id)) {
      await sharedPieScreen.open({ pieId: pie.id, shouldGoToComments: false, source: 'share-link' });
    }
  } catch (error) {
    handleError(error);
  } finally {
    stopGlobalLoader('with-mask');
  }
}

/** A real-money account before a practice one; without either the pie is shown in the current one. False when the customer is in none of these. */
async function switchToAccountForPies(): Promise<boolean> {
  const accounts = await retrieveCustomerAccounts();
  if (!accounts.ok) throw accounts.error;
  const account = [...(accounts.data?.LIVE ?? []), ...(accounts.data?.DEMO ?? [])].find(({ tradingType }) => canHoldPies(tradingType));
  return !account || switchAccount({ type: 'by-account-id', accountId: account.id, subSystem: account.type, sourceUI: 'deep-link' });
}
