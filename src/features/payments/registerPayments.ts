import type { Feature } from '@/core/centralStore/feature';
import { setCardCheckoutStandIn } from '@/platform/cardCheckout';
import { registerIntent } from '@/store/intents/intentKinds';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { cardCheckoutStandIn } from './cardCheckoutStandIn';
import './declaration/depositDeclarationScreens';
import './pieInitialDepositFeeFlyout';

export const payments: Feature = {
  start() {
    setCardCheckoutStandIn(cardCheckoutStandIn);
    registerIntent('bank-account', () => import('./addBankAccount'));
    registerIntent('recurring-change', () => import('./updateRecurringPayment'));
    let isFollowing = false;
    onAfterLogIn(async () => {
      const [{ followRecurringPayments }, { followDepositDeclarations }, { startExplainingRefusedMoney }] = await Promise.all([
        import('./recurring-payments/mandateStatus'),
        import('./declaration/declareDeposit'),
        import('./explainRefusedMoney'),
      ]);
      if (isFollowing) return;
      isFollowing = true;
      followRecurringPayments();
      startExplainingRefusedMoney();
      followDepositDeclarations();
    });
    // Nobody waits for what it asks.
    onAfterLogIn(async () => {
      const { checkForUnfilledKoraDepositDeclaration } = await import('./declaration/declareDeposit');
      void checkForUnfilledKoraDepositDeclaration();
    });
    onReturnToApp(async () => (await import('./declaration/declareDeposit')).checkForMissedDepositDeclaration());
  },
};
