import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { createArch } from '@/core/util/arch';

export const recurringPaymentsArch = createArch<{
  /** A card may pay from now on. `origin` is whatever its asker gave. */
  paymentMethodAuthorised: { paymentMethod: SavedDepositMethod; origin: string };
  /** It collects nothing any more: it was deleted, a pie's plan rests, or its payment method is gone. */
  recurringPaymentDeactivated: { recurringPaymentId: RecurringPaymentId };
  /** It has another amount, day or method. */
  recurringPaymentChanged: { recurringPaymentId: RecurringPaymentId };
  /** A bank has said whether it lets one be collected. */
  mandateChanged: void;
}>();
