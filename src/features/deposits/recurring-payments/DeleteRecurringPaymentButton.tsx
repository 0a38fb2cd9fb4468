import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { useAskFormConfirmation } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton } from '@/core/ui/CoreButton';
import { useOneAtATime } from '@/core/util/hooks';
import { asPress } from '@/core/util/unansweredPresses';
import {
  forgetRecurringPayment,
  useDeleteRecurringPayment,
  useGetRecurringPayment,
  useGetRecurringPayments,
} from '@/features/payments/recurringPaymentEndpoints';
import { fetchPieOfRecurringPayment } from '@/features/payments/recurringPaymentPies';
import { watchForLeaving } from '@/store/account/leftAccount';

export function DeleteRecurringPaymentButton({ id, navigation }: ScreenProps<{ id: RecurringPaymentId }>) {
  const translate = useTranslate();
  const { data: payment } = useGetRecurringPayment({ path: { id } });
  const format = useCurrencyFormatter('monetary-precision', payment?.currency);
  const { askForConfirmation, isPendingConfirmation } = useAskFormConfirmation();
  const { execute, isLoading } = useDeleteRecurringPayment();
  const remove = async () => {
    const amount = format(payment?.amount ?? 0);
    const hasLeft = watchForLeaving(translate('UIControls.delete'), translate('Deposit.what.recurring', { amount }));
    const result = await execute({ path: { id } });
    if (!result.ok) {
      if (await hasLeft(result)) return;
      // It may be gone all the same.
      const payments = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
      if (await hasLeft(result)) return;
      const isGone = payments.ok && !payments.data.some((other) => other.id === id);
      if (!isGone) return result.error.handle();
      forgetRecurringPayment(id);
    }
    showToast(translate('RecurringPayment.deleted'));
    // Nobody waits any longer for a change of it that still has no answer.
    asPress(() => navigation?.close());
  };
  const confirm = useOneAtATime(async () => {
    const name = (await fetchPieOfRecurringPayment(id))?.name;
    const amount = format(payment?.amount ?? 0);
    askForConfirmation({
      title: name
        ? translate('RecurringPayment.delete-question.pie', { amount, name })
        : translate('RecurringPayment.delete-question', { amount }),
      confirmButtonText: translate('UIControls.delete'),
      onConfirm: remove,
    });
  });
  return (
    <CoreButton.Icon
      icon="delete-trash"
      iconSize={24}
      aria-label={translate('UIControls.delete')}
      loading={isLoading}
      disabled={isPendingConfirmation || !payment}
      onPress={confirm}
      testID="recurring-payment-delete"
    />
  );
}
