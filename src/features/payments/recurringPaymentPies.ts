import { useEffect, useState } from 'react';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';

/** Names of the pies whose plans these payments are, by the payment's id. */
type PieNames = ReadonlyMap<RecurringPaymentId, string>;

let fetchPieNames = async (): Promise<PieNames> => new Map();
/** Pies hand it over at start-up. */
export const setFetchPieNamesOfRecurringPayments = (next: typeof fetchPieNames): void => void (fetchPieNames = next);

/** Nothing for a payment that goes into the account. */
export const fetchPieNameOfRecurringPayment = async (id: RecurringPaymentId): Promise<string | undefined> =>
  (await fetchPieNames()).get(id);

export function usePieNameOfRecurringPayment(id: RecurringPaymentId): string | undefined {
  const [name, setName] = useState<string>();
  useEffect(() => {
    let isGone = false;
    void fetchPieNameOfRecurringPayment(id).then((found) => isGone || setName(found));
    return () => void (isGone = true);
  }, [id]);
  return name;
}
