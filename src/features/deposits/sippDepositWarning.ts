import { ask, registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { useRunAfterInitialInteractions } from '@/core/layout/interactions';
import { lazy } from '@/core/layout/lazy';
import { type RecurringInterval, RecurringIntervalBaseSchema, getIsSameInterval } from '@/core/schemas/recurringPayments';
import type { CalendarDate } from '@/core/util/calendarDate';
import { AccountCashPaymentMethodId } from '@/features/payments/updateRecurringPayment';
import { getFirstPaymentDay } from '@/features/payments/useNextPayment';
import { getAccountCurrencyCode, getAccountTradingType } from '@/store/customer/customer';
import { getBeginsThisTaxYear } from './amount/useDepositLimits';

export type SippDepositWarningParams = {
  onConfirm?: () => void;
  /** What is to be paid in, as far as it is known, in the pension's currency. */
  amount?: number;
  /** Of that one's limit nothing is used yet. */
  isForNextTaxYear?: boolean;
};

/** What must be known of money that goes into a pension. Answers whether the customer confirmed it. */
export const sippDepositWarningFlyout = registerFlyout<SippDepositWarningParams, boolean>({
  id: 'sippDepositWarning',
  header: { getTitle: (translate) => translate('UIControls.important') },
  content: lazy(() => import('./paying/SippDepositWarningFlyoutContent').then((module) => module.SippDepositWarningFlyoutContent)),
});

/** An amount of another currency can't be compared with what is left: the service converts it. */
export const confirmSippDeposit = async (amount?: number, currency = getAccountCurrencyCode(), firstDay?: CalendarDate): Promise<boolean> =>
  (await ask(sippDepositWarningFlyout, {
    amount: currency === getAccountCurrencyCode() ? amount : undefined,
    isForNextTaxYear: !getBeginsThisTaxYear(firstDay),
  })) === true;

type RecurringTerms = RecurringInterval & {
  amount: number;
  currency?: string | null;
  paymentMethodId?: string | null;
  lastPaymentError?: string | null;
  nextExecutionDate?: CalendarDate | null;
};

/** Where a repeating payment changes: asks only if it brings more into a pension than before, or for the first time from outside. */
export async function confirmSippRecurringDeposit(before: RecurringTerms, next: RecurringTerms): Promise<boolean> {
  const isFromOutside = ({ paymentMethodId: id }: RecurringTerms) => !!id && id !== AccountCashPaymentMethodId;
  if (getAccountTradingType() !== 'SIPP' || !isFromOutside(next)) return true;
  const isMore = next.amount > before.amount || next.paymentPeriodicity !== before.paymentPeriodicity;
  if (!isMore && isFromOutside(before)) return true;
  // What was missed is collected with the change.
  const firstDay = before.lastPaymentError
    ? undefined
    : (getIsSameInterval(before, next) && before.nextExecutionDate) || getFirstPaymentDay(RecurringIntervalBaseSchema.parse(next));
  return confirmSippDeposit(next.amount, next.currency ?? undefined, firstDay);
}

/** Gives what asks whether money may go into the current account. For a transfer, which the customer makes elsewhere, it asks by itself. */
export function useShowDepositWarning(
  kind: 'bank-transfer' | 'in-app',
  transfer?: { amount?: number; currency?: string },
): (amount?: number) => Promise<boolean> {
  const show = async (amount?: number, currency?: string) => getAccountTradingType() !== 'SIPP' || confirmSippDeposit(amount, currency);
  useRunAfterInitialInteractions(() => void (kind === 'bank-transfer' && show(transfer?.amount, transfer?.currency)));
  return show;
}
