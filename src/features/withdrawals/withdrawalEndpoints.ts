import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { BankAccountInputTypeSchema } from '@/core/schemas/depositMethods';
import { businessException } from '@/core/schemas/exceptions';
import { safeStringUnion, tolerantArray } from '@/core/schemas/tolerant';
import { PaymentsFrontendSchema } from '@/features/payments/paymentFrontend';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';

export const useGetCustomerWithdrawStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerWithdrawStatus',
      method: 'GET',
      path: '/rest/v1/customers/withdraw-states',
      response: z.object({ canWithdraw: z.boolean() }),
      errors: { TwoFactorAuthenticationRequired },
    },
  },
});

const CanWithdrawStatusSchema = safeStringUnion([
  'NO_FORBIDDEN',
  'NO_HAS_TO_BE_CHECKED',
  'NO_LIMIT_REACHED',
  'NO_NOT_ALLOWED',
  'ONLY_EQUITY_ISA',
  'YES',
  'YES_WITH_LIMITS',
]);
export type CanWithdrawStatus = z.infer<typeof CanWithdrawStatusSchema>;

export const useGetWithdrawalSettings = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWithdrawalSettings',
      method: 'GET',
      path: '/rest/v1/customers/withdraw/settings',
      response: z.object({ canWithdrawStatus: CanWithdrawStatusSchema }),
    },
  },
});
// A limit may have been reached meanwhile: then that is why the service refuses.
oldAfterMovedMoney(useGetCustomerWithdrawStatus, useGetWithdrawalSettings);

/** The least that may be withdrawn of a currency, and how a new account for it is entered. */
export const useGetWithdrawalAccountDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWithdrawalAccountDetails',
      method: 'GET',
      path: '/rest/withdrawals/v1/account-details',
      payload: { query: { currency: z.string() } },
      response: z.object({
        minimum: z.number(),
        bankAccountInfoDescriptors: tolerantArray(BankAccountInputTypeSchema),
        /** Their IBANs need no SWIFT code. */
        sepaCountryCodes: z.array(z.string()),
      }),
    },
  },
});

export const WithdrawalTotalCashSchema = z.object({
  /** What can be withdrawn now; may be negative. */
  amount: z.number(),
  lockedCash: z.object({ total: z.number(), locks: z.array(z.object({ amount: z.number(), lockedUntil: z.string() })) }).optional(),
  blockedForOrders: z.number().optional(),
});

export const useGetWithdrawalTotalCash = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWithdrawalTotalCash',
      method: 'GET',
      path: '/rest/withdrawals/v2/total-cash',
      payload: { query: { currency: z.string() } },
      response: WithdrawalTotalCashSchema,
    },
  },
});
oldAfterMovedMoney(useGetWithdrawalTotalCash);

/** Refuses while the customer has to declare what the money is for. */
export const useCheckWithdrawalDeclaration = createUseEndpoint({
  endpoint: {
    route: {
      name: 'checkWithdrawalDeclaration',
      method: 'GET',
      path: '/rest/v1/customers/withdrawal-declaration',
      payload: { query: { amount: z.number(), currency: z.string() } },
      errors: {
        WithdrawCheckExceeded: createEndpointErrorDescriptor({
          schema: businessException('WithdrawCheckExceeded', { date: z.string(), pastDayWithdrawn: z.number() }),
        }),
      },
    },
  },
});

/** Use `submitWithdrawal`, which knows what to do without an answer. */
export const useSubmitWithdrawalRequest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitWithdrawalRequest',
      method: 'POST',
      path: '/rest/withdrawals/v9/requests',
      payload: {
        body: z.object({
          amount: z.number(),
          currency: z.string(),
          withdrawMethod: z.object({ id: z.string(), providerId: z.number() }),
          token: z.string(),
          transactionSource: PaymentsFrontendSchema,
          nonIllegitimatePurposesDeclarationAccepted: z.literal(true),
        }),
      },
      errors: { TwoFactorAuthenticationRequired },
    },
  },
});
