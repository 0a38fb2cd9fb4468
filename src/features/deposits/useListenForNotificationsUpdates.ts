import { useEffect } from 'react';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { readBankPayment } from '@/features/payments/bankPayments';
import { forgetBankPayment } from '@/features/payments/bankVisit';
import { readLastWord } from '@/features/payments/lastWord';
import { type PaymentResponse, getPaymentState } from '@/features/payments/paymentResponses';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { type DepositRequest, type DepositResponse, useDepositResultStore } from './depositResultStore';
import { hasDepositArrived } from './findDeposit';

/** What may still become something else. Of a payment without an answer its id may be known all the same. */
function getOpenPayment(response: DepositResponse | undefined): PaymentResponse | undefined {
  if (response?.resultCode === 'Unknown') return { id: response.id, resultCode: 'Pending' };
  return response && getPaymentState(response) === 'pending' ? response : undefined;
}

async function readPayment(payment: PaymentResponse, request: DepositRequest): Promise<PaymentResponse> {
  // Where no answer named it, only the money tells.
  if (!payment.id) return (await hasDepositArrived(request)) ? { ...payment, resultCode: 'Authorised' } : payment;
  return request.paymentMethodType === 'INSTANT_BANKING' ? readBankPayment(payment, request) : readLastWord(payment);
}

const FIRST_WAIT = 1.5 * Time.SECOND;
const LONGEST_WAIT = 15 * Time.SECOND;

/** The last word on a payment comes as a message: until then, the service is asked for it ever more rarely. */
export function useListenForNotificationsUpdates(): void {
  const { request, response } = useDepositResultStore();
  useEffect(() => {
    const payment = getOpenPayment(response);
    if (!payment || !request) return undefined;
    const stamp = getSessionStamp();
    let isWaiting = true;
    void (async () => {
      for (let wait = FIRST_WAIT; ; wait = Math.min(1.5 * wait, LONGEST_WAIT)) {
        await delay(wait);
        const now = isWaiting && (await readPayment(payment, request));
        if (!now || !isWaiting || !isCurrentSession(stamp)) return;
        if (getPaymentState(now) === 'pending') continue;
        useDepositResultStore.getState().updateResponse(now);
        forgetBankPayment(payment.id);
        noteMovedMoney({ currencies: [request.currency] });
        return;
      }
    })();
    return () => void (isWaiting = false);
  }, [request, response]);
}
