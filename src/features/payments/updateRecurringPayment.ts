import { useRef } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { type SavedDepositMethod, isCardPaymentMethodType } from '@/core/schemas/depositMethods';
import { type RecurringPayment, type RecurringPaymentId, RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { showAlert } from '@/core/ui/components/alerts';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback, useIsMounted, useRefState } from '@/core/util/hooks';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { changeRecurringPaymentAtBank } from './bankPayments';
import { payWithStoredCard } from './cardPayments';
import { useGetSavedDepositMethod, useGetSavedDepositMethods } from './depositEndpoints';
import { maybeShowPaymentResponseRefusalReasonAlert } from './paymentWorkers';
import {
  type RecurringPaymentUpdate,
  useGetRecurringPayment,
  useGetRecurringPayments,
  useUpdateRecurringPayment,
} from './recurringPaymentEndpoints';
import { recurringPaymentsArch } from './recurringPaymentsArch';
import { type PaymentPress, pressWithoutIntent } from './runPayment';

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

/** Changes a recurring payment in the way that its method asks for. */
export async function executeRecurringUpdate(
  { recurringPaymentId: id, payload }: { recurringPaymentId: RecurringPaymentId; payload: Payload },
  { setIsLoading, isHere }: { setIsLoading: (isLoading: boolean) => void; isHere: () => boolean },
): Promise<Outcome> {
  const stamp = getSessionStamp();
  setIsLoading(true);
  try {
    const outcome = await update(id, payload, pressWithoutIntent(isHere));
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

async function update(id: RecurringPaymentId, { update: terms, paymentMethod }: Payload, press: PaymentPress): Promise<Outcome> {
  const { type, id: paymentMethodId, providerId: paymentProviderId, isNewlyAuthorised } = paymentMethod;
  const body = { ...terms, paymentMethodId, paymentProviderId };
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
  const result = await useUpdateRecurringPayment.execute({ path: { id }, body });
  return result.ok || !isOutcomeUnknown(result.error) ? result : findOut(id, body, result.error);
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
  if (payment.ok) {
    const { paymentPeriodicity: periodicity, ...rest } = payment.data;
    const found: Record<string, unknown> = { ...rest, periodicity };
    if (Object.entries(wanted).every(([name, value]) => found[name] === value)) return ok(payment.data);
  }
  return err({ type: 'unknown', statusCode: null, info: {}, ...error });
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
