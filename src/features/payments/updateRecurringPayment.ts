import { useRef } from 'react';
import { formatMoney } from '@/core/l10n/formatMoney';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { type SavedDepositMethod, isCardPaymentMethodType } from '@/core/schemas/depositMethods';
import { type RecurringPayment, type RecurringPaymentId, RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { showAlert } from '@/core/ui/components/alerts';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback, useIsMounted, useRefState } from '@/core/util/hooks';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createIntent } from '@/store/intents/createIntent';
import { changeRecurringPaymentAtBank } from './bankPayments';
import { payWithStoredCard } from './cardPayments';
import { useGetSavedDepositMethod, useGetSavedDepositMethods } from './depositEndpoints';
import { type AdyenPaymentResponse, type PaymentResponse, readPayment } from './paymentResponses';
import { maybeShowPaymentResponseRefusalReasonAlert } from './paymentWorkers';
import { getLocalizedRecurringInterval } from './recurringIntervals';
import {
  type RecurringPaymentUpdate,
  useGetRecurringPayment,
  useGetRecurringPayments,
  useUpdateRecurringPayment,
} from './recurringPaymentEndpoints';
import { getRecurringPaymentDescription } from './recurringPaymentErrors';
import { recurringPaymentsArch } from './recurringPaymentsArch';
import { type PaymentPress, doubtFailure, withoutAnswer } from './runPayment';

/** Stands among the ids of payment methods for the money that is in the account. */
export const AccountCashPaymentMethodId = 'ACCOUNT_CASH';

/** That money in the form of a method: nobody has saved it. */
export const createAccountCashMethod = (providerId: number): SavedDepositMethod => ({
  id: AccountCashPaymentMethodId,
  type: 'ACCOUNT_CASH',
  name: AccountCashPaymentMethodId,
  providerId,
  providerLogoUrl: null,
  expired: false,
  hasDepositFee: false,
});

/** What a recurring payment is besides its method. */
export type RecurringPaymentTerms = Omit<RecurringPaymentUpdate, 'paymentMethodId' | 'paymentProviderId'>;
type Payload = { update: RecurringPaymentTerms; paymentMethod: SavedDepositMethod & { isNewlyAuthorised: boolean } };
type Failure = { type: PropertyKey; statusCode: number | null; info: unknown; handle: () => void };
/** Nothing when nothing was changed and the customer knows it. */
type Outcome = Result<RecurringPayment, Failure> | undefined;

type SentChange = { id: RecurringPaymentId; wanted: RecurringPaymentUpdate };

function hasTerms({ paymentPeriodicity: periodicity, ...payment }: RecurringPayment, wanted: RecurringPaymentUpdate): boolean {
  const found: Record<string, unknown> = { ...payment, periodicity };
  return Object.entries(wanted).every(([name, value]) => found[name] === value);
}

type Saved = { amount: number; currency?: string; active: boolean; lastPaymentError?: string | null };

/** For who hears of a change elsewhere than on its page: it may have been saved, and nothing collected. */
export const explainUnpaid = (payment: Saved | null | undefined): string | undefined =>
  payment?.active && payment.lastPaymentError ? translate('RecurringPayment.saved-unpaid') : undefined;

/** Says so with the reason, and whether there was one. */
export function tellIfUnpaid(payment: Saved | null | undefined): boolean {
  const title = explainUnpaid(payment);
  if (title) showAlert({ title, message: getRecurringPaymentDescription(payment!, getCurrentTranslationLanguageCode(), translate) });
  return title !== undefined;
}

/** Some are paid at once. */
export const recurringChanges = createIntent({
  name: 'recurring-change',
  getSubject: ({ id }: SentChange) => id,
  describe: ({ wanted }) =>
    translate('RecurringPayment.from-now-on', {
      amount: formatMoney(wanted.amount, wanted.currency),
      interval: getLocalizedRecurringInterval(RecurringIntervalBaseSchema.parse(wanted), getCurrentTranslationLanguageCode(), translate),
    }),
  async findTraces({ id, wanted }) {
    const payment = await useGetRecurringPayment.execute({ path: { id } }, { staleAfterMs: 0 });
    if (!payment.ok) return payment.error.statusCode === 404 ? [] : undefined;
    const says = hasTerms(payment.data, wanted) ? 'done' : 'perhaps';
    const found: PaymentResponse = { resultCode: 'Authorised' };
    return [{ id: JSON.stringify(payment.data), says, found, reason: explainUnpaid(payment.data) }];
  },
  readAnswer: (answer: AdyenPaymentResponse | RecurringPayment, isSeen) =>
    'paymentPeriodicity' in answer
      ? { state: 'done', reason: explainUnpaid(answer as RecurringPayment) }
      : readPayment(answer as AdyenPaymentResponse, isSeen),
});

/** Changes a recurring payment in the way that its method asks for. */
export async function executeRecurringUpdate(
  { recurringPaymentId: id, payload }: { recurringPaymentId: RecurringPaymentId; payload: Payload },
  { setIsLoading, isHere }: { setIsLoading: (isLoading: boolean) => void; isHere: () => boolean },
): Promise<Outcome> {
  const stamp = getSessionStamp();
  setIsLoading(true);
  try {
    const { id: paymentMethodId, providerId: paymentProviderId } = payload.paymentMethod;
    const wanted = { ...payload.update, paymentMethodId, paymentProviderId };
    const outcome = await recurringChanges.attempt({ id, wanted }, isHere, (press) => update(id, payload, wanted, press));
    if (outcome?.ok && isCurrentSession(stamp)) {
      useGetRecurringPayments.updateData({}, (payments) => payments.map((payment) => (payment.id === id ? outcome.data : payment)));
      useGetRecurringPayment.setData({ path: { id } }, outcome.data);
      // Each saved method tells whether its removal would end a recurring payment.
      useGetSavedDepositMethods.invalidate(() => true);
      recurringPaymentsArch.emit('recurringPaymentChanged', { recurringPaymentId: id });
    }
    return outcome;
  } finally {
    setIsLoading(false);
  }
}

async function update(
  id: RecurringPaymentId,
  { update: terms, paymentMethod }: Payload,
  body: RecurringPaymentUpdate,
  press: PaymentPress,
): Promise<Outcome> {
  const { type, id: paymentMethodId, isNewlyAuthorised } = paymentMethod;
  const isBank = type === 'INSTANT_BANKING';
  if (isBank || (isCardPaymentMethodType(type) && !isNewlyAuthorised)) {
    const agreement = await (isBank
      ? changeRecurringPaymentAtBank(id, paymentMethod, { ...terms, recurringInterval: RecurringIntervalBaseSchema.parse(terms) }, press)
      : payWithStoredCard({ type: 'recurring-update', paymentMethodId, recurringPaymentId: id, update: body }, press));
    // Who has left their bank's question open may still agree there.
    if (agreement.state === 'unknown') return findOut(id, body, { handle: agreement.id ? tellChangeIsPending : agreement.tell });
    if (!('response' in agreement) || maybeShowPaymentResponseRefusalReasonAlert(agreement.response)) return undefined;
    return findOut(id, body, { handle: tellChangeIsPending });
  }
  const result = await press.send(() => doubtFailure(useUpdateRecurringPayment.execute({ path: { id }, body })));
  if (!result?.ok) return result;
  return 'paymentPeriodicity' in result.data ? ok(result.data) : findOut(id, body, { handle: tellChangeIsPending });
}

export const tellChangeIsPending = () =>
  showAlert({ title: translate('RecurringPayment.change-pending'), message: translate('RecurringPayment.change-pending.message') });

/** The payment itself tells whether it was changed. */
async function findOut(
  id: RecurringPaymentId,
  wanted: RecurringPaymentUpdate,
  error: Partial<Failure> & Pick<Failure, 'handle'>,
): Promise<Outcome> {
  const payment = await useGetRecurringPayment.execute({ path: { id } }, { staleAfterMs: 0 });
  if (payment.ok && hasTerms(payment.data, wanted)) return ok(payment.data);
  // What can't be read may have changed, and have been paid.
  return err({ ...withoutAnswer, ...(payment.ok && error) });
}

const BUSY_AFTER_SUCCESS_MS = 200;

type Change = { paymentMethod: SavedDepositMethod; update: RecurringPaymentTerms };

/** Has another method pay it. One change at a time: whoever presses meanwhile gets nothing. */
export function usePerformRecurringPaymentUpdate({ id }: { id: RecurringPaymentId }) {
  const [isUpdating, setIsUpdating] = useRefState(false);
  const authorisedIds = useRef<string[]>([]);
  useArchListener(recurringPaymentsArch, 'paymentMethodAuthorised', ({ paymentMethod }) => authorisedIds.current.push(paymentMethod.id));
  const isRequestUnderWay = useUpdateRecurringPayment.useIsLoading();
  const isHere = useIsMounted();

  const execute = useEventCallback(async ({ paymentMethod, update: terms }: Change): Promise<Outcome> => {
    if (isUpdating.current) return undefined;
    const isNewlyAuthorised = authorisedIds.current.includes(paymentMethod.id);
    let outcome: Outcome;
    try {
      outcome = await executeRecurringUpdate(
        { recurringPaymentId: id, payload: { update: terms, paymentMethod: { ...paymentMethod, isNewlyAuthorised } } },
        { setIsLoading: (isLoading) => isLoading && setIsUpdating(true), isHere },
      );
    } finally {
      setTimeout(() => setIsUpdating(false), outcome?.ok ? BUSY_AFTER_SUCCESS_MS : 0);
    }
    if (outcome?.ok) {
      useGetSavedDepositMethod.setData({ path: { providerId: paymentMethod.providerId, id: paymentMethod.id } }, paymentMethod);
    }
    return outcome;
  });
  return { execute, isLoading: isUpdating.current || isRequestUnderWay };
}
