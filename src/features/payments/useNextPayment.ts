import { isRefusal } from '@/core/api/endpointErrors';
import { type RecurringInterval, RecurringIntervalBaseSchema, getIsSameInterval } from '@/core/schemas/recurringPayments';
import type { CalendarDate } from '@/core/util/calendarDate';
import { useAccountType } from '@/store/customer/customer';
import { usePaymentDay } from './paymentDay';
import { useGetRecurringPaymentNextExecution } from './recurringPaymentEndpoints';

/** What is collected already, before it is changed. */
export type PresentPayment = RecurringInterval & { active: boolean } & {
  [Key in 'paymentMethodId' | 'lastPaymentError' | 'notBefore']?: string | null;
} & {
  nextExecutionDate?: CalendarDate | null;
  /** Of a pie's plan, after which nothing is paid in. */
  lastDay?: CalendarDate | null;
};

export type NextPaymentParams = { recurringInterval?: RecurringInterval; presentPayment?: PresentPayment };

/** The day that has just been on display for what begins anew; without an interval none. */
export const getFirstPaymentDay = (interval: RecurringInterval | undefined): CalendarDate | undefined =>
  interval && useGetRecurringPaymentNextExecution.getData({ body: interval })?.nextExecutionDate;

/** When money comes next by that interval, and whether the press that sets it up or changes it already takes some. */
export function useNextPayment({ recurringInterval, presentPayment }: NextPaymentParams) {
  const next = useGetRecurringPaymentNextExecution(recurringInterval ? { body: recurringInterval } : null);
  const present = useGetRecurringPaymentNextExecution(presentPayment ? { body: RecurringIntervalBaseSchema.parse(presentPayment) } : null);
  const day = usePaymentDay();
  const today = day.data?.nextExecutionDate;
  // Two weeks or months may have begun already, of which an interval says nothing.
  const kept =
    presentPayment && recurringInterval && getIsSameInterval(presentPayment, recurringInterval) && presentPayment.nextExecutionDate;
  const date = today && (kept && kept >= today ? kept : next.data?.nextExecutionDate);
  const getIsDue = (date: CalendarDate | undefined) => !!date && !!today && date <= today;
  const isDue = getIsDue(date);
  const isPractice = useAccountType() === 'DEMO';
  const isWaiting = presentPayment !== undefined && !(presentPayment.active && (presentPayment.paymentMethodId || isPractice));
  // It is collected with the change.
  const isMissed = !isWaiting && !!presentPayment?.lastPaymentError;
  // Its own next day tells whether today's is still to come.
  const wasDue = getIsDue(present.data?.nextExecutionDate) && presentPayment?.nextExecutionDate !== today;
  const hasComeToday = presentPayment !== undefined && !isMissed && (wasDue || (!!date && date < (presentPayment.notBefore ?? '')));
  const isOver = !!date && date > (presentPayment?.lastDay ?? date);
  const isPaidNow = isMissed || (!isWaiting && !hasComeToday && isDue && !isOver && date !== kept);
  return {
    date,
    /** The same where it is certain that the money is still to come. */
    dateToCome: !isDue || date === kept || (isPaidNow && !isMissed) ? date : undefined,
    /** Also after a failure, unless the service refuses to tell: nobody shall pay at once by a press that doesn't say so. */
    isLoading:
      !!recurringInterval &&
      [next, present, day].some(({ data, error, isLoadingWithNoData }) => isLoadingWithNoData || (!data && error && !isRefusal(error))),
    isDue,
    isWaiting,
    isMissed,
    hasComeToday,
    isPaidNow,
  };
}
