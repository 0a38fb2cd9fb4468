import { z } from 'zod';
import { translate } from '@/core/l10n/translate';
import type { Answered } from '@/store/intents/intentKinds';
import { getRefusalText } from './refusals';

/** Accepted: "Authorised" is paid, of the others the last word is yet to come. */
export const PaymentSuccessSchema = z.object({
  id: z.string().nullish(),
  resultCode: z.enum(['Authorised', 'Pending', 'Received']),
  /** The saved method that the payment made or used. */
  storedPaymentMethodId: z.string().nullish(),
  url: z.string().nullish(),
  pspReference: z.string().nullish(),
  beneficiaryReference: z.string().nullish(),
  providerId: z.union([z.number(), z.string().regex(/^\d+$/).transform(Number)]).nullish(),
});

export const PaymentFailureSchema = z.object({
  id: z.string().nullish(),
  resultCode: z.enum(['Refused', 'Error']),
  refusalReason: z.string().nullish(),
});

/** What became of a payment by card, phone wallet, bank or from an account's own cash. */
export const PaymentResponseSchema = z.union([PaymentSuccessSchema, PaymentFailureSchema]);
export type PaymentResponse = z.infer<typeof PaymentResponseSchema>;

export type PaymentState = 'paid' | 'pending' | 'refused';

const states: Record<PaymentResponse['resultCode'], PaymentState> = {
  Authorised: 'paid',
  Pending: 'pending',
  Received: 'pending',
  Refused: 'refused',
  Error: 'refused',
};
export const getPaymentState = ({ resultCode }: PaymentResponse): PaymentState => states[resultCode];

/** Accepted, though perhaps not paid yet. */
export const isPaymentResponseSuccessful = (response: PaymentResponse): response is z.infer<typeof PaymentSuccessSchema> =>
  getPaymentState(response) !== 'refused';

/** Something that the customer has to do, for the acquirer's kit to carry out. */
export const AdyenDropInActionSchema = z.looseObject({ type: z.string() });
export type AdyenDropInAction = z.infer<typeof AdyenDropInActionSchema>;

export const AdyenPaymentActionResponseSchema = z.looseObject({
  id: z.string(),
  action: AdyenDropInActionSchema,
  resultCode: z.string().nullish(),
});
export type AdyenPaymentActionResponse = z.infer<typeof AdyenPaymentActionResponseSchema>;

const final = { action: z.null().optional() };
/** An action without an id can't be answered: that isn't a result. */
export const AdyenPaymentResponseSchema = z.union([
  AdyenPaymentActionResponseSchema,
  PaymentSuccessSchema.extend(final),
  PaymentFailureSchema.extend(final),
]);
export type AdyenPaymentResponse = z.infer<typeof AdyenPaymentResponseSchema>;

/** Whether the customer has something to do yet. An action that only asks to wait is none. */
export function isAdyenPaymentActionResponse(answer: AdyenPaymentResponse | null | undefined): answer is AdyenPaymentActionResponse {
  const action = answer?.action as AdyenDropInAction | null | undefined;
  return !!action && !(answer?.resultCode === 'Pending' && action.type === 'await');
}

/** For an intent. What the customer or their bank has yet to agree to isn't paid, and may be from then on. */
export function readPayment(answer: AdyenPaymentResponse, isSeen: boolean): Answered {
  if (isAdyenPaymentActionResponse(answer)) return { state: 'pressed' };
  const reference = answer.id ?? undefined;
  if (answer.resultCode === 'Authorised') return { state: 'done', reference };
  if ('refusalReason' in answer) return { state: 'not-done', reason: getRefusalText(answer.refusalReason, translate) };
  return { state: isPaymentResponseSuccessful(answer) && (isSeen || !answer.url) ? 'on-its-way' : 'not-done', reference };
}

/** Where an action sends the customer, if it does. @public */
export function getPaymentRedirectConfigFromAdyenAction({ type, url, method, data }: AdyenDropInAction) {
  if (type !== 'redirect' || typeof url !== 'string' || typeof method !== 'string' || !url || !method) return null;
  return { url, method, data };
}

/** Recurring payments answer in a form of their own. */
export const AdyenRecurringResponseSchema = z.discriminatedUnion('status', [
  z.object({
    status: z.literal('SUCCESSFUL'),
    data: z.object({ paymentProviderId: z.number(), paymentMethodId: z.string().optional() }),
  }),
  z.object({ status: z.literal('FAILED'), data: PaymentFailureSchema }),
  z.object({ status: z.literal('AUTHORIZATION_REQUIRED'), data: AdyenPaymentActionResponseSchema }),
]);

export function mapAdyenRecurringResponseToPaymentsResponse({
  status,
  data,
}: z.infer<typeof AdyenRecurringResponseSchema>): AdyenPaymentResponse {
  return status === 'SUCCESSFUL'
    ? { resultCode: 'Authorised', providerId: data.paymentProviderId, storedPaymentMethodId: data.paymentMethodId }
    : data;
}
