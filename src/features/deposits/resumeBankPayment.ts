import { translate } from '@/core/l10n/translate';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { readBankPayment } from '@/features/payments/bankPayments';
import { forgetBankVisit, getBankVisit } from '@/features/payments/bankVisit';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameLong } from '@/features/payments/depositMethodChoice';
import { useDepositResultStore } from './depositResultStore';
import { depositResultScreen } from './depositScreen';
import { refreshDepositedMoney } from './refreshDepositedMoney';

/** Shows what became of a payment whose customer comes back from their bank when nobody waits for them any more. */
export async function resumeBankPayment(): Promise<void> {
  const stamp = getSessionStamp();
  const visit = getBankVisit();
  if (!visit || visit.accountId !== stamp.accountId) return;
  forgetBankVisit();
  const { id, methodId, amount, currency, recurringInterval } = visit;
  const [response, methods] = await Promise.all([
    readBankPayment({ id, resultCode: 'Pending' }, visit),
    useGetSavedDepositMethods.execute({ path: { category: 'deposit' } }),
  ]);
  if (!isCurrentSession(stamp)) return;
  refreshDepositedMoney(currency);
  const method = methods.ok ? methods.data.find((saved) => saved.id === methodId) : undefined;
  const methodName = method ? formatDepositMethodNameLong({ type: 'saved', method, supportsRecurring: false }, translate) : '';
  const request = { paymentMethodType: 'INSTANT_BANKING', methodName, amount, currency, recurringInterval } as const;
  useDepositResultStore.setState({ request, response });
  await depositResultScreen.open({}, { behaviour: 'replace-all' });
}
