import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { readBankPayment } from '@/features/payments/bankPayments';
import { type BankVisit, forgetBankVisit, getBankVisit } from '@/features/payments/bankVisit';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { getPaymentState } from '@/features/payments/paymentResponses';
import { maybeShowPaymentResponseRefusalReasonAlert } from '@/features/payments/paymentWorkers';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { awaitBankOutcome } from '@/features/payments/runPayment';
import { tellChangeIsPending } from '@/features/payments/updateRecurringPayment';
import { useDepositResultStore } from './depositResultStore';
import { depositResultScreen } from './depositScreen';
import { recurringPaymentsScreen } from './recurringPaymentsScreen';
import { refreshDepositedMoney } from './refreshDepositedMoney';

/** Of a change to a recurring payment: shows how that is now. */
async function resumeChange(visit: BankVisit): Promise<void> {
  const stamp = getSessionStamp();
  await recurringPaymentsScreen.open({}, { strategy: 'modal' });
  const response = await awaitBankOutcome({ id: visit.id, resultCode: 'Pending' }, (payment) => readBankPayment(payment, visit));
  if (!isCurrentSession(stamp)) return;
  if (getPaymentState(response) === 'pending') return tellChangeIsPending();
  if (maybeShowPaymentResponseRefusalReasonAlert(response)) return;
  await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  showToast(translate('RecurringPayment.saved'));
}

/** Shows what became of a payment whose customer comes back from their bank when nobody waits for them any more. */
export async function resumeBankPayment(): Promise<void> {
  const stamp = getSessionStamp();
  const visit = getBankVisit();
  if (!visit || visit.accountId !== stamp.accountId) return;
  forgetBankVisit();
  if (visit.recurringPaymentId !== undefined) return resumeChange(visit);
  const { id, methodId, amount, currency, recurringInterval } = visit;
  const [response, methods] = await Promise.all([
    readBankPayment({ id, resultCode: 'Pending' }, visit),
    useGetSavedDepositMethods.execute({ path: { category: 'deposit' } }),
  ]);
  if (!isCurrentSession(stamp)) return;
  refreshDepositedMoney(currency);
  const method = methods.ok ? methods.data.find((saved) => saved.id === methodId) : undefined;
  const methodName = method ? formatDepositMethodNameMasked({ type: 'saved', method, supportsRecurring: false }, translate) : '';
  const request = { paymentMethodType: 'INSTANT_BANKING', methodName, amount, currency, recurringInterval } as const;
  useDepositResultStore.setState({ request, response });
  await depositResultScreen.open({}, { behaviour: 'replace-all' });
}
