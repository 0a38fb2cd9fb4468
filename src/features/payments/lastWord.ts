import { getNotifications } from '@/core/api/notificationCalls';
import { readMoment } from '@/core/util/calendarDate';
import { sortByDescending } from '@/core/util/collections';
import { type PaymentResponse, getPaymentState } from './paymentResponses';

// The last word on a payment that is on its way comes as a message.

type Message = { key?: string | null; params?: Readonly<Record<string, unknown>> | null };

/** Older messages are about other payments. */
const LOOKED_AT = 5;

const isSame = (one: unknown, other: string | null | undefined) => !!other && one != null && String(one) === other;

/** What became of the payment, if one of the messages says so; the newest comes first. */
export function findLastWord(payment: PaymentResponse, messages: readonly Message[]): PaymentResponse | undefined {
  if (getPaymentState(payment) !== 'pending') return undefined;
  const reference = 'pspReference' in payment ? payment.pspReference : undefined;
  const message = messages
    .slice(0, LOOKED_AT)
    .find(({ params }) => isSame(params?.paymentId, payment.id) || isSame(params?.pspReference, reference));
  const key = message?.key ?? '';
  if (key === 'truelayer-payment.executed' || key === 'adyen-payment.authorised') return { ...payment, resultCode: 'Authorised' };
  if (key === 'truelayer-payment.cancelled' || key.startsWith('truelayer-payment.failed')) {
    return { id: payment.id, resultCode: 'Refused', refusalReason: key };
  }
  return undefined;
}

/** Asks the service. Without a word, or an answer, the payment is as it was. */
export async function readLastWord(payment: PaymentResponse): Promise<PaymentResponse> {
  const messages = await getNotifications.execute({});
  if (!messages.ok) return payment;
  return (
    findLastWord(
      payment,
      sortByDescending(messages.data, ({ timestamp }) => Number(readMoment(timestamp) ?? 0)).map(({ key, keyContext }) => ({
        key,
        params: keyContext,
      })),
    ) ?? payment
  );
}
