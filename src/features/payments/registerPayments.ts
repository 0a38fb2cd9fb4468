import type { Feature } from '@/core/centralStore/feature';
import { setCardCheckoutStandIn } from '@/platform/cardCheckout';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { cardCheckoutStandIn } from './cardCheckoutStandIn';
import './pieInitialDepositFeeFlyout';

export const payments: Feature = {
  start() {
    setCardCheckoutStandIn(cardCheckoutStandIn);
    let isFollowing = false;
    onAfterLogIn(async () => {
      if (isFollowing) return;
      isFollowing = true;
      (await import('./mandateStatus')).followMandates();
    });
  },
};
