import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { KeptPeriodSchema, RecurringIntervalBaseSchema, RecurringPaymentIdSchema } from '@/core/schemas/recurringPayments';
import { TrueLayerAuthCallbackUrlSchema, TrueLayerPaymentCallbackUrlSchema } from './instant-banking/trueLayerReturn';
import { PaymentsFrontendSchema } from './paymentFrontend';
import { PaymentResponseSchema } from './paymentResponses';
import { RecurringPaymentNotFound } from './recurringPaymentEndpoints';

// The customer's own bank, through the service.

export const TrueLayerProviderSchema = z.object({ id: z.string(), displayName: z.string() });
export type TrueLayerProvider = z.infer<typeof TrueLayerProviderSchema>;

/** The banks that can be connected. */
export const useGetTrueLayerProviders = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerProviders',
      method: 'GET',
      path: '/rest/payments/truelayer/providers',
      response: z.array(TrueLayerProviderSchema),
    },
  },
});

const authorisation = {
  body: z.object({ providerId: z.string().optional(), trueLayerCallbackUrl: TrueLayerAuthCallbackUrlSchema }),
};
/** The bank's page on which the customer agrees. */
const page = { response: z.object({ redirectUrl: z.string() }), errors: { TwoFactorAuthenticationRequired } };

export const useGetTrueLayerVerifyBankAccountAuthoriseUrl = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerVerifyBankAccountAuthoriseUrl',
      method: 'POST',
      path: '/rest/payment-methods/v2/bank-accounts/:bankAccountId/true-layer/authorise-url',
      payload: { path: { bankAccountId: z.string() }, ...authorisation },
      ...page,
    },
    options: { isIdempotent: true },
  },
});

export const useGetTrueLayerWithdrawalAuthoriseUrl = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerWithdrawalAuthoriseUrl',
      method: 'POST',
      path: '/rest/payment-methods/v2/customers/true-layer/authorise-url',
      payload: authorisation,
      ...page,
    },
    options: { isIdempotent: true },
  },
});

export const useTrueLayerAuthoriseDeposit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'useTrueLayerAuthoriseDeposit',
      method: 'POST',
      path: '/rest/v2/payments/truelayer/authorise',
      payload: authorisation,
      ...page,
    },
  },
});

const payment = {
  amount: z.number(),
  currency: z.string().optional(),
  bankAccountId: z.string(),
  trueLayerCallbackUrl: TrueLayerPaymentCallbackUrlSchema,
};

/** Pays from a connected account once. The answer's `url` is where the bank asks the customer. */
export const useTrueLayerSubmit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'trueLayerSubmit',
      method: 'POST',
      path: '/rest/v1/payments/truelayer',
      payload: { body: z.object({ ...payment, source: PaymentsFrontendSchema }) },
      response: PaymentResponseSchema,
    },
  },
});

const mandate = z.object({ mandateId: z.string(), authRedirectUrl: z.string(), recurringPaymentId: RecurringPaymentIdSchema });

/** Asks the bank to let the service collect again and again. */
export const useTrueLayerSubmitRecurring = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'trueLayerSubmitRecurring',
      method: 'POST',
      path: '/rest/recurring-payments/v2/truelayer',
      payload: { body: z.object({ ...payment, source: PaymentsFrontendSchema }).and(RecurringIntervalBaseSchema) },
      response: mandate,
    },
  },
});

/** What was agreed with the bank no longer holds: it is asked anew. */
export const useUpdateRecurringPaymentWithTrueLayer = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updateRecurringPaymentWithTrueLayer',
      method: 'PUT',
      path: '/rest/recurring-payments/v1/truelayer/:id',
      payload: { path: { id: RecurringPaymentIdSchema }, body: z.object(payment).and(RecurringIntervalBaseSchema) },
      response: mandate,
      errors: { RecurringPaymentNotFound },
    },
  },
});

export const TrueLayerMandateInfoSchema = z.object({
  mandateId: z.string(),
  status: z.enum(['INITIATED', 'AUTHORIZED', 'FAILED', 'REVOKED', 'REMITTER_CHANGED']),
});
export type TrueLayerMandateStatus = z.infer<typeof TrueLayerMandateInfoSchema>['status'];

/** Whether the bank agreed. The payments socket keeps it up to date. */
export const useGetTrueLayerMandateInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerMandateInfo',
      method: 'GET',
      path: '/rest/truelayer/mandates/:mandateId/core-info',
      payload: { path: { mandateId: z.string() } },
      response: TrueLayerMandateInfoSchema,
    },
  },
});

export const useGetTrueLayerInitInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerInitInfo',
      method: 'GET',
      path: '/rest/v3/payments/truelayer/bank-accounts/:paymentMethodId/init-info',
      payload: { path: { paymentMethodId: z.string() } },
      response: z.object({ providerDisplayName: z.string() }),
    },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** The most that the bank lets be collected, by period. One without an amount takes no recurring payments. */
export const useGetTrueLayerBankAccountRecurringLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerBankAccountRecurringLimits',
      method: 'GET',
      path: '/rest/truelayer/bank-accounts/:bankAccountId/mandates/periodic-limits',
      payload: { path: { bankAccountId: z.string() } },
      response: z.partialRecord(KeptPeriodSchema, z.object({ maxAmount: z.number().nullish() })),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
