import type { DepositMethodType } from '@/core/schemas/depositMethods';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { useDebouncedValue } from '@/core/util/hooks';
import { createAccountStore } from '@/core/util/stores';
import type { PaymentResponse } from '@/features/payments/paymentResponses';
import type { SearchError } from '@/store/intents/followIntent';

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
  | PaymentResponse
  | { resultCode: 'Unknown'; id?: string | null; awaitEnd?: SearchError<PaymentResponse>['awaitEnd'] }
  | { resultCode: 'NotDone' };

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
