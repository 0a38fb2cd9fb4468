import type { Feature } from '@/core/centralStore/feature';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { registerIntent } from '@/store/intents/intentKinds';
import { prefetchWithTab } from '@/store/session/prefetchSelectedMainTabRelatedData';
import './addBankAccountScreen';
import './paymentMethodDetailsScreen';
import './sippFundsAccessRestrictedScreen';
import './ownership/verifyBankAccountOwnershipScreens';
import './withdrawalAmountScreen';
import './withdrawalRequestsScreen';
import './withdraw/withdrawalScreens';

export const withdrawals: Feature = {
  start() {
    registerIntent('withdrawal', () => import('./submitWithdrawal'));
    for (const tab of ['home', 'cashIsaHome'] as const) {
      prefetchWithTab(tab, async () => (await import('./activeWithdrawals')).prefetchActiveWithdrawals());
    }
    paymentsWsClient.subscribe('account-events', async ({ payload }) => {
      if (payload.type === 'WithdrawRequestStatusChanged') (await import('./withdrawalRequests')).updateWithdrawalRequestStatus(payload);
    });
  },
};
