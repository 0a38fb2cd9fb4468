import { useEffect, useReducer } from 'react';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { readBankPayment } from '@/features/payments/bankPayments';
import { forgetBankPayment } from '@/features/payments/bankVisit';
import { readLastWord } from '@/features/payments/lastWord';
import { getPaymentState } from '@/features/payments/paymentResponses';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { type DepositAnswer, depositPayments, findRecord } from '../paying/depositPayments';
import { type DepositRequest, type DepositResponse, getRecordPath, useDepositResultStore } from './depositResultStore';

/** What may still become something else. Of a payment without an answer its id may be known all the same. */
function getOpenPayment(response: DepositResponse | undefined, { recurringInterval }: DepositRequest): DepositAnswer | undefined {
  if (!response || response.resultCode === 'NotDone') return undefined;
  if (response.resultCode === 'Unknown') return response.id ? { id: response.id, resultCode: 'Pending' } : undefined;
  const isWithoutRecord = getPaymentState(response) === 'paid' && recurringInterval && !getRecordPath(response);
  return isWithoutRecord || getPaymentState(response) === 'pending' ? response : undefined;
}

async function readPayment(payment: DepositAnswer, request: DepositRequest, isUnknown: boolean): Promise<DepositAnswer> {
  const { paymentMethodType, recurringInterval } = request;
  if (getPaymentState(payment) === 'paid') return findRecord(payment, request);
  if (paymentMethodType !== 'INSTANT_BANKING') return readLastWord(payment);
  const now = await readBankPayment(payment, request);
  if (getPaymentState(now) !== 'pending' || recurringInterval || !payment.id || !isUnknown) return now;
  // Of who never came back their bank may not send word. Of all others it does, and another deposit of that amount isn't theirs.
  return (await depositPayments.findProof(payment.id)) ? { id: payment.id, resultCode: 'Authorised' } : now;
}

const FIRST_WAIT = 1.5 * Time.SECOND;
const LONGEST_WAIT = 15 * Time.SECOND;

/** The last word on a payment comes as a message, if one comes: with each, the service is asked for it, and else ever more rarely. */
export function useListenForNotificationsUpdates(): void {
  const { request, response, updateResponse } = useDepositResultStore();
  const awaitEnd = response?.resultCode === 'Unknown' ? response.awaitEnd : undefined;
  useEffect(() => {
    if (!awaitEnd) return undefined;
    let isThere = true;
    void awaitEnd(() => isThere).then((end) => {
      if (end?.ok) updateResponse(end.data);
      else if (end) updateResponse({ resultCode: end.error.type === 'not-done' ? 'NotDone' : 'Unknown' });
    });
    return () => void (isThere = false);
  }, [awaitEnd, updateResponse]);
  const [messages, countMessage] = useReducer((count: number) => count + 1, 0);
  paymentsWsClient.useEventListener('platform-message', countMessage);
  useEffect(() => {
    const payment = request && getOpenPayment(response, request);
    if (!payment) return undefined;
    const stamp = getSessionStamp();
    let isWaiting = true;
    void (async () => {
      for (let wait = 0; ; wait = Math.min(1.5 * wait || FIRST_WAIT, LONGEST_WAIT)) {
        await delay(wait);
        const now = isWaiting && (await readPayment(payment, request, response?.resultCode === 'Unknown'));
        if (!now || !isWaiting || !isCurrentSession(stamp)) return;
        if (getPaymentState(now) === getPaymentState(payment) && !getRecordPath(now)) continue;
        useDepositResultStore.getState().updateResponse(now);
        forgetBankPayment(payment.id);
        noteMovedMoney({ currencies: [request.currency] });
        return;
      }
    })();
    return () => void (isWaiting = false);
  }, [request, response, messages]);
}
