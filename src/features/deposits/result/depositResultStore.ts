import type { DepositMethodType } from '@/core/schemas/depositMethods';
import type { RecurringInterval, RecurringPayment } from '@/core/schemas/recurringPayments';
import { useDebouncedValue } from '@/core/util/hooks';
import { createAccountStore } from '@/core/util/stores';
import { useGetRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import type { SearchError } from '@/store/intents/followIntent';
import type { DepositAnswer } from '../paying/depositPayments';

export type DepositRequest = {
  paymentMethodType: DepositMethodType;
  /** As the customer knows it: "Visa •••• 4242". */
  methodName: string;
  currency: string;
  amount: number;
  fee?: number;
  recurringInterval?: RecurringInterval;
};

/** An answer that never came isn't one of the service's, nor is what was found out instead. */
export type DepositResponse =
  | DepositAnswer
  | { resultCode: 'Unknown'; id?: string | null; awaitEnd?: SearchError<DepositAnswer>['awaitEnd'] }
  | { resultCode: 'NotDone' };

/** Of what repeats. It goes on after the answer: a payment may be refused later, or made good. */
export const getRecordPath = (response: DepositResponse | undefined) =>
  response && 'recurringPaymentId' in response && response.recurringPaymentId !== undefined
    ? { path: { id: response.recurringPaymentId } }
    : null;

export function getRecord(response: DepositResponse | undefined): RecurringPayment | null | undefined {
  const path = getRecordPath(response);
  return path && useGetRecurringPayment.getData(path);
}

type State = {
  request?: DepositRequest;
  response?: DepositResponse;
  updateResponse: (response: DepositResponse) => void;
  reset: () => void;
};

/** The last payment and what is known of it. */
export const useDepositResultStore = createAccountStore<State>((set) => ({
  updateResponse: (response) => set({ response }),
  reset: () => set({ request: undefined, response: undefined }),
}));

const RESULT_DEBOUNCE = 2200;

/** For display: an outcome that gives way to another one within that time is never shown. Nor is one with another payment's amount. */
export const useDepositResult = (): State => useDebouncedValue(useDepositResultStore(), RESULT_DEBOUNCE);
