import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getIsEligibleForWalletsStateless, waitForWalletsToHaveData } from '@/features/wallets/walletsSlice';
import { getAccountTradingType } from '@/store/customer/customer';
import { WithdrawalScreenIds } from './withdraw/withdrawalScreenIds';

/** Where a withdrawal begins. */
export const withdrawalAmountScreen = registerScreen<{ sourceUI: string }>({
  id: 'withdrawalAmount',
  header: {
    getTitle: (translate) => translate('label.withdraw'),
    getDescription: (translate) =>
      translate('withdrawal.from-account', { account: translate(`Account.${getAccountTradingType() ?? 'UNKNOWN'}`) }),
  },
  layouts: LayoutPresets.SingleColumn(WithdrawalScreenIds),
  async onWillOpen() {
    // The first currency is one that there is cash in.
    if (getIsEligibleForWalletsStateless()) await waitForWalletsToHaveData();
    return { continue: true };
  },
  content: lazy(() => import('./withdraw/WithdrawalAmountScreenContent').then((module) => module.WithdrawalAmountScreenContent)),
});
