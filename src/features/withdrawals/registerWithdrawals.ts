import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { registerIntent } from '@/store/intents/intentKinds';
import { prefetchWithTab } from '@/store/session/prefetchSelectedMainTabRelatedData';
import './addBankAccountScreen';
import './paymentMethodDetailsScreen';
import './sippFundsAccessRestrictedScreen';
import './ownership/verifyBankAccountOwnershipScreens';
import './withdrawalAmountScreen';
import { withdrawalRequestsScreen } from './withdrawalRequestsScreen';
import './withdraw/withdrawalScreens';

export const withdrawals: Feature = {
  start() {
    registerServiceTarget({ name: withdrawalRequestsScreen.id, params: z.object({}), open: () => withdrawalRequestsScreen.open() });
    registerIntent('withdrawal', () => import('./submitWithdrawal'));
    for (const tab of ['home', 'cashIsaHome'] as const) {
      prefetchWithTab(tab, async () => (await import('./activeWithdrawals')).prefetchActiveWithdrawals());
    }
    paymentsWsClient.subscribe('account-events', async ({ payload }) => {
      if (payload.type === 'WithdrawRequestStatusChanged') (await import('./withdrawalRequests')).updateWithdrawalRequestStatus(payload);
    });
  },
};
