/*
 * Fetches the ways in which a bank account can be added, and connects one that was found through
 * TrueLayer. The options are kept without going stale, while a connection refreshes the payment
 * methods afterwards.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { refreshPaymentMethods } from '@/features/payments/customerPaymentMethods';

/**
 * The sequence here is also the display order, since options are sorted by their index in this
 * enum. An answer of `MANUAL_BANK_ACCOUNT`, `TRUE_LAYER` has indexes 1 and 0, and so comes out
 * reversed.
 */
const AddOptionSchema = z.enum(['TRUE_LAYER', 'MANUAL_BANK_ACCOUNT']);

/** The ways to add an account, that of the customer's own bank first. */
export const useGetAddWithdrawalBankAccountOptions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAddWithdrawMethodOptions',
      method: 'GET',
      path: '/rest/payment-methods/v1/customers/add-withdraw-method-options',
      response: tolerantArray(AddOptionSchema).transform((options) =>
        options.toSorted((a, b) => AddOptionSchema.options.indexOf(a) - AddOptionSchema.options.indexOf(b)),
      ),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** From then on money can be paid out to it. */
export const useConnectTrueLayerBankAccountForWithdrawal = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'connectTrueLayerBankAccountForWithdrawal',
      method: 'POST',
      path: '/rest/payment-methods/v1/bank-accounts/true-layer/:bankAccountId',
      payload: { path: { bankAccountId: z.string() } },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: refreshPaymentMethods,
});
