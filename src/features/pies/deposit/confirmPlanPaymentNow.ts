/*
 * Finds out whether giving a plan another method makes it pay at once, and asks for agreement if
 * so. `true` means go on, either because nothing falls due now or because the customer agreed; a
 * failed lookup or an unwanted answer gives `false`. Cash is confirmed in the fund notice, other
 * methods in a general flyout.
 */
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { PieAutoInvestRecurringPayment } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { continuePress } from '@/core/util/unansweredPresses';
import { fetchPaymentDay } from '@/features/payments/paymentDay';
import { useGetRecurringPaymentNextExecution } from '@/features/payments/recurringPaymentEndpoints';
import { showPieFundsNoticeFlyout } from './pieFundNoticeFlyout';

/** Asks where another method means a payment at once: one that was missed, or the first, where it falls today. */
export async function confirmPlanPaymentNow(
  plan: PieAutoInvestRecurringPayment,
  { isAccountCash, interval, ...values }: { amount: string; name: string; interval: string; isAccountCash: boolean },
  isWanted: () => boolean,
): Promise<boolean> {
  const isMissed = !!plan.lastPaymentError;
  // A plan that is paused, or has a method and missed nothing, pays nothing extra. One that missed
  // a payment gets past this line even with a method.
  if (!plan.active || (plan.paymentMethodId && !isMissed)) return true;
  if (!isMissed) {
    const payload = { body: RecurringIntervalBaseSchema.parse(plan) };
    const options = { staleAfterMs: 0 } as const;
    const days = await continuePress(
      Promise.all([useGetRecurringPaymentNextExecution.execute(payload, options), fetchPaymentDay(options)]),
    );
    if (!isWanted()) return false;
    // If either day is unknown nobody can say whether a payment falls today, so the change stops
    // here.
    const failed = days.find((day) => !day.ok);
    if (failed?.ok === false) {
      failed.error.handle();
      return false;
    }
    // Same order as in `Promise.all`: the plan's next day first, then the current payment day. If
    // the next one is tomorrow, `date > today` holds and nothing is asked.
    const [date, today] = days.map((day) => day.ok && day.data.nextExecutionDate);
    if (!date || !today || date > today || date < (plan.notBefore ?? '')) return true;
  }
  if (isAccountCash) {
    const { amount } = plan;
    const notice = { initialAmount: amount, recurringAmount: amount, localizedRecurringInterval: interval };
    // It also says when too little is free.
    return (await showPieFundsNoticeFlyout(notice)) === 'confirmed';
  }
  const answer = await ask(presentationFlyout, {
    title: translate('pies.payment-method.pay-now.title', values),
    subtitle: translate(`pies.payment-method.pay-now.${isMissed ? 'missed' : 'due'}`, values),
    primaryButton: {
      text: translate('pies.payment-method.pay-now', values),
      onPress: (close) => close('positive'),
      testID: 'pay-plan-now',
    },
    secondaryButton: { text: translate('UIControls.cancel'), onPress: (close) => close() },
  });
  // Cancelling closes without a value, which counts as a no.
  return answer === 'positive';
}
