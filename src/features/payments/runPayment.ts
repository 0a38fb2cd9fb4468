import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { isOutcomeUnknown, runCommonErrorReaction } from '@/core/api/endpointErrors';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { type CheckoutOptions, checkoutUsingAdyen, closeAdyenUI, resolve3DSChallengeUsingAdyen } from '@/platform/cardCheckout';
import type { Press } from '@/store/intents/createIntent';
import type { SearchError } from '@/store/intents/followIntent';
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
  /** It was sent, and no answer came. `tell` says so to whoever has no page for it. A late word on it names `id`, or ends the wait. */
  | { state: 'unknown'; tell: () => void; id?: string | null; awaitEnd?: SearchError<PaymentResponse>['awaitEnd'] }
  /** The customer left, and has paid nothing. */
  | { state: 'left' }
  /** Nothing was paid, and the customer has been told why. */
  | { state: 'failed' };

type Failure = { type: PropertyKey; statusCode: number | null; info: unknown; handle: () => void };
type Answer<Data = AdyenPaymentResponse> = Promise<Result<Data, Failure>>;
/** What was sent without an answer is found as a payment. */
export type PaymentPress = Press<PaymentResponse>;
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

/** For what takes no money, or comes to the same however often it is sent. */
export function pressWithoutIntent(isHere: () => boolean): PaymentPress {
  const stamp = getSessionStamp();
  const isWanted = () => isCurrentSession(stamp) && isHere();
  return { isWanted, send: async (execute) => (isWanted() ? execute() : undefined) };
}

/**
 * The one way in which cards, phone wallets and banks pay. Nothing is ever sent a second time, nor for who has left before, and the sheet
 * has gone when it answers.
 */
export async function runPayment(steps: PaymentSteps, press: PaymentPress): Promise<PaymentOutcome> {
  if (!press.isWanted()) return { state: 'left' };
  if (!ensureHasNetworkConnection()) return { state: 'failed' };
  return 'order' in steps ? payAtBank(steps, press) : payAtOnceOrAsk(steps, press);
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

async function payAtBank({ order, visitBank, readOutcome }: BankSteps, press: PaymentPress): Promise<PaymentOutcome> {
  const stamp = getSessionStamp();
  const ordered = await press.send(order);
  if (!ordered?.ok) return explain(ordered?.error);
  let response = ordered.data;
  const url = 'url' in response ? response.url : undefined;
  if (getPaymentState(response) !== 'pending' || !url) return conclude(response);
  // Without their consent the bank pays nothing.
  if (!press.isWanted()) return { state: 'left' };
  const visit = await visitBank(url, response);
  if (visit === 'left') return { state: 'left' };
  response = await awaitBankOutcome(response, readOutcome, stamp);
  const isOpen = getPaymentState(response) === 'pending';
  return visit === 'lost' && isOpen ? { state: 'unknown', tell: tellUnknown, id: response.id } : conclude(response);
}

async function payAtOnceOrAsk(steps: SheetSteps, press: PaymentPress): Promise<PaymentOutcome> {
  const { payAtOnce } = steps;
  if (payAtOnce) {
    const first = await press.send(() => doubtFailure(payAtOnce()));
    if (!first?.ok) return explain(first?.error);
    if (!isAdyenPaymentActionResponse(first.data)) return conclude(first.data);
  }

  const prepared = await steps.prepare();
  if (!press.isWanted()) return { state: 'left' };
  if (!prepared.ok) return tellFailure(prepared.error.handle);
  try {
    return await payWithSheet(steps, prepared.data, press);
  } finally {
    await closeAdyenUI(true).catch(() => {});
  }
}

async function payWithSheet(steps: SheetSteps, { paymentMethods, ...start }: Preparation, press: PaymentPress): Promise<PaymentOutcome> {
  const locale = getCurrentTranslationLanguageCode();
  const { clientKey } = start;
  let isSent = false;
  let step = 'checkout';
  try {
    const choice = steps.choose
      ? await steps.choose().then((paymentMethod) => paymentMethod && { result: 'did-submit' as const, paymentMethod })
      : await checkoutUsingAdyen({ ...start, locale, paymentMethods: paymentMethods ?? { paymentMethods: [] } });
    if (!choice) return { state: 'left' };

    isSent = true;
    step = 'submit';
    const submitted =
      choice.result === 'did-complete'
        ? ok(AdyenPaymentResponseSchema.parse(choice.response))
        : await press.send(() => doubtFailure(steps.submit(choice.paymentMethod)));
    if (!submitted?.ok) return explain(submitted?.error);
    if (!isAdyenPaymentActionResponse(submitted.data)) return conclude(submitted.data);
    // Somebody else may have logged in: their bank asks nothing.
    if (!press.isWanted()) return { state: 'left' };

    step = 'challenge';
    const { id, action } = submitted.data;
    const challenge = await resolve3DSChallengeUsingAdyen({ clientKey, locale, action });
    if (challenge?.result === 'did-complete') return conclude(PaymentResponseSchema.parse(challenge.response));
    if (challenge?.result !== 'did-provide-additional-details') {
      // Elsewhere, whose bank hasn't heard from them pays nothing.
      return steps.canPayElsewhere ? { state: 'unknown', tell: tellUnknown, id } : { state: 'left' };
    }

    step = 'details';
    const { details, paymentData } = challenge;
    const submitDetails = () => steps.submitDetails({ paymentRequestId: id, details, paymentData });
    const answered = await press.send(() => doubtFailure(submitDetails(), steps.canPayElsewhere), 'unclear');
    if (!answered?.ok) return explain(answered?.error);
    if (!isAdyenPaymentActionResponse(answered.data)) return conclude(answered.data);
    throw new Error('Unexpected additional details response');
  } catch (error) {
    reportFault(steps.kind, step, error);
    if (!isSent) return tellFailure(() => runCommonErrorReaction({}));
    // The sheet broke off, and perhaps after it had paid: that is looked for as for any answer that was lost.
    return payWithoutQuestion(async () => err(withoutAnswer), press, 'unclear');
  }
}

/** With one request, which nobody has to agree to. */
export async function payWithoutQuestion(
  pay: () => Answer<PaymentResponse>,
  press: PaymentPress,
  unsentIs?: 'not-done' | 'unclear',
): Promise<PaymentOutcome> {
  const answer = await press.send(pay, unsentIs);
  return answer?.ok ? conclude(answer.data) : explain(answer?.error);
}

function conclude(answer: AdyenPaymentResponse): PaymentOutcome {
  // The service also sends an action when the customer only has to wait.
  const response = PaymentResponseSchema.parse(answer);
  return { state: getPaymentState(response), response };
}

function tellFailure(tell: () => void): PaymentOutcome {
  tell();
  return { state: 'failed' };
}

/** Without an error there is nothing to say: they have left, and a message tells what became of it. */
function explain(error: Failure | SearchError<PaymentResponse> | undefined): PaymentOutcome {
  if (!error) return { state: 'left' };
  if (!isOutcomeUnknown(error)) return tellFailure(error.handle);
  return { state: 'unknown', tell: error.handle, awaitEnd: 'awaitEnd' in error ? error.awaitEnd : undefined };
}

const unknown = { type: 'unknown', statusCode: null, info: {} };
const tellUnknown = () => runCommonErrorReaction({ error: unknown, isWrite: true });
export const withoutAnswer: Failure = { ...unknown, handle: tellUnknown };

/** A service that has failed proves no more than a silent one: the bank goes on. Where that `mayHavePaid` before, no refusal does either. */
export async function doubtFailure<Data>(answer: Answer<Data>, mayHavePaid = false): Answer<Data> {
  const result = await answer;
  return !result.ok && (mayHavePaid || isOutcomeUnknown(result.error)) ? err({ ...withoutAnswer, handle: result.error.handle }) : result;
}

/** Where it went wrong, and nothing of what was paid with: an error's message may hold that. */
function reportFault(kind: string, step: string, error: unknown): void {
  const paths = error instanceof z.ZodError ? error.issues.map(({ path }) => path.join('.')) : undefined;
  logException(new Error('A payment broke off'), {
    team: 'payments',
    data: { kind, step, error: error instanceof Error ? error.name : typeof error, paths },
  });
}
