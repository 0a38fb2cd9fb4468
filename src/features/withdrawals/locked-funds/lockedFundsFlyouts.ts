/*
 * Registers the breakdown of a currency's cash and the two flyouts that explain its deductions.
 * Their contents are loaded when needed. The one for pending orders draws its own scroll view, so
 * it is registered as not scrollable, and it makes sure of the account's trading data before it
 * opens.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';
import { fetchAccountTradingData, getHasAccountTradingData } from '@/store/account/accountTradingData';

/** From all the cash in a currency down to what can be withdrawn. */
export const withdrawalFundsBreakdownFlyout = registerFlyout<{ currency: string }>({
  id: 'withdrawalFundsBreakdown',
  header: { getTitle: (translate, { currency }) => translate('withdrawal.breakdown', { currency }) },
  content: lazy(() => import('./FundsBreakdownFlyoutContent').then((module) => module.FundsBreakdownFlyoutContent)),
});

/** The orders that cash is held for. */
export const withdrawalLockedFundsPendingOrdersFlyout = registerFlyout<{ currency: string }>({
  id: 'withdrawalLockedFundsPendingOrders',
  header: { getTitle: (translate) => translate('UIControls.lockedFunds') },
  content: lazy(() => import('./LockedFundsPendingOrdersFlyoutContent').then((module) => module.LockedFundsPendingOrdersFlyoutContent)),
  scrollable: false,
  async onWillOpen() {
    if (getHasAccountTradingData()) return { continue: true };
    startGlobalLoader('with-mask');
    // The mask goes whether the fetch succeeds or fails; without finally, a failure would leave it
    // over the app.
    await continuePress(fetchAccountTradingData().finally(() => stopGlobalLoader('with-mask')));
    // The store is asked again, as a fetch that has ended doesn't prove that the data is there.
    // Without it the customer gets an alert and the flyout stays shut.
    const isThere = getHasAccountTradingData();
    if (!isThere) showSomethingWentWrongAlert();
    return { continue: isThere };
  },
});

/** Cash that can't be withdrawn before a date. */
export const withdrawalLockedFundsRewardsFlyout = registerFlyout<{ currency: string }>({
  id: 'withdrawalLockedFundsRewards',
  header: { getTitle: (translate) => translate('UIControls.lockedFunds') },
  content: lazy(() => import('./LockedFundsRewardsFlyoutContent').then((module) => module.LockedFundsRewardsFlyoutContent)),
});
