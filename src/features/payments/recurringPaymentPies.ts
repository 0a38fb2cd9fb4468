import { useEffect, useState } from 'react';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import type { CalendarDate } from '@/core/util/calendarDate';

type PaidPie = {
  name: string;
  /** Nothing is paid in after it. */
  lastDay?: CalendarDate | null;
};
/** The pies whose plans these payments are, by the payment's id. */
type PaidPies = ReadonlyMap<RecurringPaymentId, PaidPie>;

let fetchPaidPies = async (): Promise<PaidPies> => new Map();
/** Pies hand it over at start-up. */
export const setFetchPiesOfRecurringPayments = (next: typeof fetchPaidPies): void => void (fetchPaidPies = next);

/** Nothing for a payment that goes into the account. */
export const fetchPieOfRecurringPayment = async (id: RecurringPaymentId): Promise<PaidPie | undefined> => (await fetchPaidPies()).get(id);

export function usePieOfRecurringPayment(id: RecurringPaymentId): PaidPie | undefined {
  const [pie, setPie] = useState<PaidPie>();
  useEffect(() => {
    let isGone = false;
    void fetchPieOfRecurringPayment(id).then((found) => isGone || setPie(found));
    return () => void (isGone = true);
  }, [id]);
  return pie;
}
