import type { Feature } from '@/core/centralStore/feature';
import { setCardCheckoutStandIn } from '@/platform/cardCheckout';
import { cardCheckoutStandIn } from './cardCheckoutStandIn';
import './pieInitialDepositFeeFlyout';

export const payments: Feature = {
  start() {
    setCardCheckoutStandIn(cardCheckoutStandIn);
  },
};
