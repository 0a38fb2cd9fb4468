import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { getExceptionName, isOutcomeUnknown, runCommonErrorReaction } from '@/core/api/endpointErrors';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { type Result, ok } from '@/core/util/result';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAppStore, createReader } from '@/core/util/stores';
import { delay } from '@/core/util/time';
import { type CheckoutOptions, checkoutUsingAdyen, closeAdyenUI, resolve3DSChallengeUsingAdyen } from '@/platform/cardCheckout';
import {
  type AdyenPaymentResponse,
  AdyenPaymentResponseSchema,
  type PaymentResponse,
  PaymentResponseSchema,
  type PaymentState,
  getPaymentState,
  isAdyenPaymentActionResponse,
} from './paymentResponses';

/** Nobody says of a payment that it failed while it may have been made. */
export type PaymentOutcome =
  | { state: PaymentState; response: PaymentResponse }
  /** It was sent, and no answer came. `tell` says so to whoever has no page for it; a late word on it names `id`. */
  | { state: 'unknown'; tell: () => void; id?: string | null }
  /** The customer left, and has paid nothing. */
  | { state: 'left' }
  /** Nothing was paid, and the customer has been told why. */
  | { state: 'failed' };

type Failure = { type: PropertyKey; statusCode: number | null; info: unknown; handle: () => void };
type Answer<Data = AdyenPaymentResponse> = Promise<Result<Data, Failure>>;
type PaymentRecord = Record<string, unknown>;

/** What the acquirer's sheet starts from. */
type Preparation = Omit<CheckoutOptions, 'locale' | 'paymentMethods'> & Partial<Pick<CheckoutOptions, 'paymentMethods'>>;

/** With a card or a phone wallet. */
export type SheetSteps = {
  /** For reports. */
  kind: string;
  /** What can be paid without the customer. An answer that asks for them is dropped, and they choose anew. */
  payAtOnce?: () => Answer;
  /** What the sheet needs that lets them choose. */
  prepare: () => Answer<Preparation>;
  /** In place of the sheet: gives nothing when the customer left. */
  choose?: () => Promise<PaymentRecord | undefined>;
  /** Its question is a page where the customer's bank pays by itself: who leaves it may have paid. */
  canPayElsewhere?: boolean;
  submit: (paymentMethod: PaymentRecord) => Answer;
  submitDetails: (answer: { paymentRequestId: string; details: PaymentRecord; paymentData?: string | null }) => Answer;
};

/** From the customer's own bank, which asks them on a page of its own. */
export type BankSteps = {
  kind: string;
  /** The answer's `url` is that page. */
  order: () => Answer<PaymentResponse>;
  /** "left" when they never went there, "lost" when they went and nothing came back. */
  visitBank: (url: string, payment: PaymentResponse) => Promise<'returned' | 'left' | 'lost'>;
  /** What the service knows: who comes back proves nothing. */
  readOutcome: (payment: PaymentResponse) => Promise<PaymentResponse>;
};

export type PaymentSteps = SheetSteps | BankSteps;

const usePaymentUnderWay = createAppStore('A payment that was sent goes on, whoever is logged in', () => ({ isUnderWay: false }));
const read = createReader(usePaymentUnderWay);
/** Any other that is started meanwhile does nothing. */
export const [getIsPaymentUnderWay, useIsPaymentUnderWay] = read(({ isUnderWay }) => isUnderWay);

/** The one way in which cards, phone wallets and banks pay. Nothing is ever sent a second time, and the sheet has gone when it answers. */
export async function runPayment(steps: PaymentSteps): Promise<PaymentOutcome> {
  if (getIsPaymentUnderWay()) return { state: 'left' };
  if (!ensureHasNetworkConnection()) return { state: 'failed' };
  usePaymentUnderWay.setState({ isUnderWay: true });
  try {
    return await ('order' in steps ? payAtBank(steps) : payAtOnceOrAsk(steps));
  } finally {
    usePaymentUnderWay.setState({ isUnderWay: false });
  }
}

/** A bank that has agreed takes a moment to say so. */
const OUTCOME_READS = 6;
const OUTCOME_READ_EVERY_MS = 700;

/** Still pending when the bank takes longer. */
export async function awaitBankOutcome(
  payment: PaymentResponse,
  readOutcome: BankSteps['readOutcome'],
  stamp = getSessionStamp(),
): Promise<PaymentResponse> {
  let response = payment;
  for (let read = 0; read < OUTCOME_READS && getPaymentState(response) === 'pending' && isCurrentSession(stamp); read++) {
    if (read > 0) await delay(OUTCOME_READ_EVERY_MS);
    response = await readOutcome(response);
  }
  return response;
}

async function payAtBank({ order, visitBank, readOutcome }: BankSteps): Promise<PaymentOutcome> {
  const stamp = getSessionStamp();
  const ordered = await order();
  if (!ordered.ok) return explain(ordered.error);
  let response = ordered.data;
  const url = 'url' in response ? response.url : undefined;
  if (getPaymentState(response) !== 'pending' || !url) return conclude(response);
  // Without their consent the bank pays nothing.
  if (!isCurrentSession(stamp)) return { state: 'left' };
  const visit = await visitBank(url, response);
  if (visit === 'left') return { state: 'left' };
  response = await awaitBankOutcome(response, readOutcome, stamp);
  const isOpen = getPaymentState(response) === 'pending';
  return visit === 'lost' && isOpen ? { state: 'unknown', tell: tellUnknown, id: response.id } : conclude(response);
}

async function payAtOnceOrAsk(steps: SheetSteps): Promise<PaymentOutcome> {
  const stamp = getSessionStamp();
  const first = await steps.payAtOnce?.();
  if (first && !first.ok) return explain(first.error);
  if (first && !isAdyenPaymentActionResponse(first.data)) return conclude(first.data);

  const prepared = await steps.prepare();
  if (!prepared.ok) return tellFailure(prepared.error.handle);
  if (!isCurrentSession(stamp)) return { state: 'left' };
  try {
    return await payWithSheet(steps, prepared.data, stamp);
  } finally {
    await closeAdyenUI(true).catch(() => {});
  }
}

async function payWithSheet(steps: SheetSteps, { paymentMethods, ...start }: Preparation, stamp: SessionStamp): Promise<PaymentOutcome> {
  const locale = getCurrentTranslationLanguageCode();
  const { clientKey } = start;
  let isSent = false;
  let step = 'checkout';
  try {
    const choice = steps.choose
      ? await steps.choose().then((paymentMethod) => paymentMethod && { result: 'did-submit' as const, paymentMethod })
      : await checkoutUsingAdyen({ ...start, locale, paymentMethods: paymentMethods ?? { paymentMethods: [] } });
    // The service pays into the account that is current then: one that was left takes nothing.
    if (!choice || (choice.result === 'did-submit' && !isCurrentSession(stamp))) return { state: 'left' };

    isSent = true;
    step = 'submit';
    const submitted =
      choice.result === 'did-complete' ? ok(AdyenPaymentResponseSchema.parse(choice.response)) : await steps.submit(choice.paymentMethod);
    if (!submitted.ok) return explain(submitted.error);
    if (!isAdyenPaymentActionResponse(submitted.data)) return conclude(submitted.data);

    step = 'challenge';
    const { id, action } = submitted.data;
    const challenge = await resolve3DSChallengeUsingAdyen({ clientKey, locale, action });
    if (challenge?.result === 'did-complete') return conclude(PaymentResponseSchema.parse(challenge.response));
    if (challenge?.result !== 'did-provide-additional-details' || !isCurrentSession(stamp)) {
      // Elsewhere, whose bank hasn't heard from them pays nothing.
      return steps.canPayElsewhere ? { state: 'unknown', tell: tellUnknown, id } : { state: 'left' };
    }

    step = 'details';
    const { details, paymentData } = challenge;
    const answered = await steps.submitDetails({ paymentRequestId: id, details, paymentData });
    if (!answered.ok) return explain(answered.error);
    if (!isAdyenPaymentActionResponse(answered.data)) return conclude(answered.data);
    throw new Error('Unexpected additional details response');
  } catch (error) {
    reportFault(steps.kind, step, error);
    // The sheet broke off, and perhaps after it had paid.
    return isSent ? { state: 'unknown', tell: tellUnknown } : tellFailure(() => runCommonErrorReaction({}));
  }
}

function conclude(answer: AdyenPaymentResponse): PaymentOutcome {
  // Who only has to wait is answered with an action, too.
  const response = PaymentResponseSchema.parse(answer);
  return { state: getPaymentState(response), response };
}

function tellFailure(tell: () => void): PaymentOutcome {
  tell();
  return { state: 'failed' };
}

/** Without a network nothing has left. */
const explain = (error: Failure): PaymentOutcome =>
  isOutcomeUnknown(error) && getExceptionName(error.info) !== 'offline'
    ? { state: 'unknown', tell: error.handle }
    : tellFailure(error.handle);

const tellUnknown = () => runCommonErrorReaction({ error: { type: 'unknown', statusCode: null, info: {} }, isWrite: true });

/** Where it went wrong, and nothing of what was paid with: an error's message may hold that. */
function reportFault(kind: string, step: string, error: unknown): void {
  const paths = error instanceof z.ZodError ? error.issues.map(({ path }) => path.join('.')) : undefined;
  logException(new Error('A payment broke off'), {
    team: 'payments',
    data: { kind, step, error: error instanceof Error ? error.name : typeof error, paths },
  });
}
