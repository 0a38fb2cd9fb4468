import type { Feature } from '@/core/centralStore/feature';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './lockedFundsFlyouts';
import './sippFundsAccessRestrictedScreen';
import './withdrawalAmountScreen';
import './withdrawalDeclarationFlyout';
import './withdrawalScreens';

export const withdrawals: Feature = {
  start() {
    let isFollowing = false;
    onAfterLogIn(async () => {
      if (isFollowing) return;
      isFollowing = true;
      const [{ useExchangeFunds }, { useGetWithdrawalTotalCash }] = await Promise.all([
        import('@/features/wallets/exchangeEndpoints'),
        import('./withdrawalEndpoints'),
      ]);
      useExchangeFunds.onDidExecute(() => useGetWithdrawalTotalCash.reset());
    });
  },
};
