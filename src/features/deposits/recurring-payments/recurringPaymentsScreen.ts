import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { DepositModalPresentationOptions } from '@/features/payments/depositScreenIds';

/** Deposits that the service collects by itself. */
export const recurringPaymentsScreen = registerScreen<{ preselectedRecurringPaymentId?: RecurringPaymentId }>({
  id: 'recurringPayments',
  header: { getTitle: (translate) => translate('payments.recurring-payments') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./RecurringPaymentsScreenContent').then((module) => module.RecurringPaymentsScreenContent)),
});

const editorScreens = ['editRecurringPayment', 'selectPaymentMethodForRecurringPayment', 'trueLayerConnectBankAccountAuthorise'];

export const editRecurringPaymentScreen = registerScreen<{ id: RecurringPaymentId }>({
  id: 'editRecurringPayment',
  header: {
    getTitle: (translate) => translate('RecurringPayment.edit'),
    buttons: [lazy(() => import('./DeleteRecurringPaymentButton').then((module) => module.DeleteRecurringPaymentButton))],
  },
  layouts: LayoutPresets.SingleColumn(
    [...editorScreens, 'trueLayerConnectBankAccountSelectBankAccount', 'trueLayerConnectBankAccountSuccess'],
    [],
    DepositModalPresentationOptions,
  ),
  content: lazy(() => import('./EditRecurringPaymentScreenContent').then((module) => module.EditRecurringPaymentScreenContent)),
});

/** What pays from now on. */
export const selectPaymentMethodForRecurringPaymentScreen = registerScreen<{ recurringPaymentId: RecurringPaymentId; currency: string }>({
  id: 'selectPaymentMethodForRecurringPayment',
  header: { getTitle: (translate) => translate('Deposit.pay-with') },
  content: lazy(() =>
    import('./SelectRecurringPaymentMethodScreenContent').then((module) => module.SelectRecurringPaymentMethodScreenContent),
  ),
});
