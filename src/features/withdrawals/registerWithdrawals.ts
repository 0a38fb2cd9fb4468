import type { Feature } from '@/core/centralStore/feature';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import './addBankAccountScreen';
import './sippFundsAccessRestrictedScreen';
import './withdrawalAmountScreen';
import './withdrawalLimitInfo';
import './withdrawalRequestsScreen';
import './withdrawalScreens';

export const withdrawals: Feature = {
  start() {
    let isFollowing = false;
    onAfterLogIn(async () => {
      if (isFollowing) return;
      isFollowing = true;
      (await import('./followMovedCash')).followMovedCash();
    });
  },
};
