import type { Feature } from '@/core/centralStore/feature';
import { setCardCheckoutStandIn } from '@/platform/cardCheckout';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { cardCheckoutStandIn } from './cardCheckoutStandIn';
import './depositDeclarationScreens';
import './pieInitialDepositFeeFlyout';

export const payments: Feature = {
  start() {
    setCardCheckoutStandIn(cardCheckoutStandIn);
    let isFollowing = false;
    onAfterLogIn(async () => {
      const [{ followMandates }, { paymentsWsClient }, { checkForUnfilledKoraDepositDeclaration }, { startExplainingRefusedMoney }] =
        await Promise.all([
          import('./mandateStatus'),
          import('./paymentsWsClient'),
          import('./declareDeposit'),
          import('./explainRefusedMoney'),
        ]);
      if (isFollowing) return;
      isFollowing = true;
      followMandates();
      startExplainingRefusedMoney();
      paymentsWsClient.subscribe('deposit-declaration-updates', ({ payload }) => {
        if (payload.status === 'UNFILLED') void checkForUnfilledKoraDepositDeclaration();
      });
    });
    // Nobody waits for what it asks.
    onAfterLogIn(async () => {
      const { checkForUnfilledKoraDepositDeclaration } = await import('./declareDeposit');
      void checkForUnfilledKoraDepositDeclaration();
    });
  },
};
