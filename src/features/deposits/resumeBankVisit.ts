import { formatMoney } from '@/core/l10n/formatMoney';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { waitUntilCustomerIsFree } from '@/core/layout/customerIsFree';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { awaitBriefly } from '@/core/util/time';
import { readBankPayment } from '@/features/payments/bankPayments';
import {
  type BankPaymentVisit,
  awaitBankAnswer,
  awaitOtherTab,
  forgetBankPayment,
  forgetBankVisit,
  getAwaitedBankPayment,
  getBankVisit,
} from '@/features/payments/bankVisit';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { type PaymentResponse, getPaymentState } from '@/features/payments/paymentResponses';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { getRefusalTitle } from '@/features/payments/refusals';
import { awaitBankOutcome } from '@/features/payments/runPayment';
import { tellChangeIsPending, tellIfUnpaid } from '@/features/payments/updateRecurringPayment';
import { resumeConnectingBankForWithdrawal } from '@/features/withdrawals/resumeConnectingBankForWithdrawal';
import { showWhoseAccountItIs } from '@/features/withdrawals/verifyBankAccountWithTrueLayer';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { resumeConnectingBankForDeposit } from './connect-bank/connectBankForDeposit';
import { depositResultScreen } from './depositScreen';
import { findRecord } from './paying/depositPayments';
import { recurringPaymentsScreen } from './recurring-payments/recurringPaymentsScreen';
import { useDepositResultStore } from './result/depositResultStore';

/** Of a change to a recurring payment: shows how that is now. */
async function resumeChange(visit: BankPaymentVisit): Promise<void> {
  const stamp = getSessionStamp();
  await recurringPaymentsScreen.open({}, { strategy: 'modal' });
  const response = await awaitBankOutcome({ id: visit.id, resultCode: 'Pending' }, (payment) => readBankPayment(payment, visit));
  if (!isCurrentSession(stamp)) return;
  const isPending = getPaymentState(response) === 'pending';
  forgetBankPayment(visit.id, { isPending });
  if (isPending) tellChangeIsPending();
  else await tellChange(visit, response);
}

/** What their bank has said to it, wherever the customer is by then. */
async function tellChange(
  { amount, currency, recurringInterval, recurringPaymentId }: BankPaymentVisit,
  response: PaymentResponse,
): Promise<void> {
  const interval = recurringInterval
    ? getLocalizedRecurringInterval(recurringInterval, getCurrentTranslationLanguageCode(), translate)
    : '';
  const terms = { amount: formatMoney(amount, currency), interval };
  if (getPaymentState(response) === 'refused')
    return showAlert({ title: getRefusalTitle(undefined, translate), message: translate('RecurringPayment.change-refused', terms) });
  const payments = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  const payment = payments.ok ? payments.data.find(({ id }) => id === recurringPaymentId) : undefined;
  if (!tellIfUnpaid(payment)) showToast(translate('RecurringPayment.from-now-on', terms));
}

const readVisit = (visit: BankPaymentVisit) => readBankPayment({ id: visit.id, resultCode: 'Pending' }, visit);

async function resumePayment(visit: BankPaymentVisit, hasReturned: boolean, reading = readVisit(visit)): Promise<void> {
  const stamp = getSessionStamp();
  const { id, methodId, amount, currency, recurringInterval } = visit;
  const methods = await awaitBriefly(useGetSavedDepositMethods.execute({ path: { category: 'deposit' } }), reading);
  // oxlint-disable-next-line house/answers-keep-press -- what became of a payment is told anywhere
  const response = await findRecord(await reading, { paymentMethodType: 'INSTANT_BANKING', recurringInterval });
  if (!isCurrentSession(stamp)) return;
  forgetBankPayment(id);
  const isPending = getPaymentState(response) === 'pending';
  if (isPending && recurringInterval) awaitBankAnswer(visit);
  noteMovedMoney({ currencies: [currency] });
  const method = methods?.ok ? methods.data.find((saved) => saved.id === methodId) : undefined;
  const methodName = method ? formatDepositMethodNameMasked({ type: 'saved', method, supportsRecurring: false }, translate) : '';
  const request = { paymentMethodType: 'INSTANT_BANKING', methodName, amount, currency, recurringInterval } as const;
  // Who hasn't come back from there may not have agreed.
  useDepositResultStore.setState({ request, response: isPending && !hasReturned ? { id, resultCode: 'Unknown' } : response });
  await depositResultScreen.open({}, { behaviour: 'replace-all' });
}

/** The payment that is being read: the device knows of it until then. Whoever looks into another account meanwhile has it read anew. */
const readIds = new WeakMap<ReturnType<typeof getSessionStamp>, string>();

/** Goes on with what customers went to their bank for, when they come back and nobody waits for them any more. */
export async function resumeBankVisit({ hasReturned = true } = {}): Promise<void> {
  const visit = getBankVisit();
  const stamp = getSessionStamp();
  if (!visit) return;
  if (visit.purpose === 'payment') {
    if (readIds.get(stamp) === visit.id) return;
    readIds.set(stamp, visit.id);
    const resuming = visit.recurringPaymentId === undefined ? resumePayment(visit, hasReturned) : resumeChange(visit);
    return resuming.finally(() => readIds.delete(stamp));
  }
  forgetBankVisit();
  switch (visit.purpose) {
    case 'add-bank-account-for-deposit':
      return resumeConnectingBankForDeposit();
    case 'add-bank-account-for-withdrawal':
      return resumeConnectingBankForWithdrawal();
    case 'verify-bank-account':
      return showWhoseAccountItIs(visit.bankAccountId, { isResumed: true });
  }
}

/** Tells after a log-in what became of a payment whose customer never came back from their bank by its link. Nothing is sent again. */
export async function findOpenBankPayment(): Promise<void> {
  const stamp = getSessionStamp();
  const isOpen = () => isCurrentSession(stamp) && getBankVisit()?.purpose === 'payment';
  await awaitOtherTab();
  // The link may come meanwhile.
  if (isOpen() && (await waitUntilCustomerIsFree(stamp)) && isOpen()) await resumeBankVisit({ hasReturned: false });
}

/** Tells what their bank has answered since, and nothing before it has. Whoever is in another account by then hears of it there later. */
export async function findBankAnswer(): Promise<void> {
  const stamp = getSessionStamp();
  const visit = getAwaitedBankPayment();
  if (!visit) return;
  const reading = readVisit(visit);
  if (getPaymentState(await reading) === 'pending' || !(await waitUntilCustomerIsFree(stamp))) return;
  // Its own page may have told it meanwhile.
  if (getAwaitedBankPayment()?.id !== visit.id) return;
  forgetBankPayment(visit.id);
  await (visit.recurringPaymentId === undefined ? resumePayment(visit, false, reading) : tellChange(visit, await reading));
}
