import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** From all the cash in a currency down to what can be withdrawn. */
export const withdrawalFundsBreakdownFlyout = registerFlyout<{ currency: string }>({
  id: 'withdrawalFundsBreakdown',
  header: { getTitle: (translate, { currency }) => translate('withdrawal.breakdown', { currency }) },
  content: lazy(() => import('./flyouts/FundsBreakdownFlyoutContent').then((module) => module.FundsBreakdownFlyoutContent)),
  shouldAvoidKeyboard: false,
});

/** Cash that can't be withdrawn before a date. */
export const withdrawalLockedFundsRewardsFlyout = registerFlyout<{ currency: string }>({
  id: 'withdrawalLockedFundsRewards',
  header: { getTitle: (translate) => translate('UIControls.lockedFunds') },
  content: lazy(() => import('./flyouts/LockedFundsRewardsFlyoutContent').then((module) => module.LockedFundsRewardsFlyoutContent)),
  shouldAvoidKeyboard: false,
});
