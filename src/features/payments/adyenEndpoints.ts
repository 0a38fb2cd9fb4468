import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { WalletPaymentMethodTypeSchema } from '@/core/schemas/depositMethods';
import { PieIdSchema } from '@/core/schemas/pies';
import {
  RecurringIntervalBaseSchema,
  RecurringIntervalPeriodSchema,
  RecurringIntervalWeekDaySchema,
  RecurringPaymentIdSchema,
} from '@/core/schemas/recurringPayments';
import { DepositDeclarationSchema } from './depositDeclaration';
import { AdyenPaymentsCallbackUrlSchema, PaymentsFrontendSchema } from './paymentFrontend';
import { AdyenPaymentResponseSchema, AdyenRecurringResponseSchema, PaymentResponseSchema } from './paymentResponses';

// The card's acquirer, through the service. What the customer typed or holds passes as the acquirer's kit gave it.

const anything = z.record(z.string(), z.unknown());

const paidWith = {
  paymentMethod: anything.optional(),
  wallet: WalletPaymentMethodTypeSchema.optional(),
  walletToken: z.string().optional(),
  /** A saved card. */
  selectedRecurringDetailReference: z.string().optional(),
  returnUrl: AdyenPaymentsCallbackUrlSchema,
};

const answer = { details: anything, paymentData: z.string().nullish() };
export const AdyenAdditionalDetailsSchema = z.object({ paymentRequestId: z.string(), ...answer });

export const useAdyenSubmit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenSubmit',
      method: 'POST',
      path: '/rest/v5/payments/adyen/deposit',
      payload: {
        body: z.object({
          ...paidWith,
          currency: z.string().optional(),
          amount: z.number(),
          declaration: DepositDeclarationSchema.optional(),
          recurring: RecurringIntervalBaseSchema.optional(),
          source: PaymentsFrontendSchema,
        }),
      },
      response: AdyenPaymentResponseSchema,
    },
    logging: { success: true },
  },
});

export const useAdyenSubmitAdditionalDetails = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenSubmitAdditionalDetails',
      method: 'POST',
      path: '/rest/v4/payments/adyen/deposit/additional-details',
      payload: { body: AdyenAdditionalDetailsSchema },
      response: PaymentResponseSchema,
    },
  },
});

/** What the acquirer's kit may offer, or the saved method that it is to ask for. */
const listedMethod = z.looseObject({ type: z.string(), name: z.string() });

export const useGetAdyenInitInfo = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getAdyenInitInfo',
      method: 'POST',
      path: '/rest/v4/payments/adyen/drop-in-init-info',
      payload: { body: z.object({ allowedMethods: z.array(z.string()), amount: z.number() }) },
      response: z.object({
        cardHolderPrefill: z.string().optional(),
        clientKey: z.string(),
        paymentMethods: z.object({ paymentMethods: z.array(listedMethod), storedPaymentMethods: z.array(listedMethod).optional() }),
      }),
      errors: { TwoFactorAuthenticationRequired },
    },
    options: { isIdempotent: true },
  },
});

const once = { staleAfterMs: 0, garbageCollectAfterMs: 0 };

export const useGetAdyenStoredCardInitInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAdyenStoredCardInitInfo',
      method: 'GET',
      path: '/rest/v2/payments/adyen/drop-in-init-info-stored/:paymentMethodId',
      payload: { path: { paymentMethodId: z.string() } },
      response: z.object({ clientKey: z.string(), data: listedMethod }),
    },
  },
  options: once,
});

const merchant = { companyName: z.string(), merchantId: z.string(), merchantCountryCode: z.string() };

export const useGetApplePayInitInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getApplePayInitInfo',
      method: 'GET',
      path: '/rest/v3/payments/applepay/init-info',
      response: z.object(merchant),
      errors: { TwoFactorAuthenticationRequired },
    },
  },
  options: once,
});

export const useGetGooglePayInitInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getGooglePayInitInfo',
      method: 'GET',
      path: '/rest/v3/payments/googlepay/init-info',
      response: z.object({ ...merchant, merchantName: z.string(), gatewayMerchantId: z.string(), adyenClientKey: z.string() }),
      errors: { TwoFactorAuthenticationRequired },
    },
  },
  options: once,
});

/** The first deposit into a pie, whose amount the service knows. */
export const useAdyenPieInitialDepositSubmit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenPieInitialDepositSubmit',
      method: 'POST',
      path: '/rest/autoinvest/buckets/v2/:pieId/initial-deposit/adyen',
      payload: { path: { pieId: PieIdSchema }, body: z.object({ ...paidWith, source: PaymentsFrontendSchema }) },
      response: AdyenPaymentResponseSchema,
    },
  },
});

export const useAdyenPieSubmitAdditionalDetails = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenPieSubmitAdditionalDetails',
      method: 'POST',
      path: '/rest/autoinvest/v1/pies/:pieId/initial-deposit/adyen/additional-details',
      payload: { path: { pieId: PieIdSchema }, body: AdyenAdditionalDetailsSchema },
      response: PaymentResponseSchema,
    },
  },
});

/** Sets a recurring deposit up, and pays its first one. */
export const useAdyenSubmitRecurring = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenSubmitRecurring',
      method: 'POST',
      path: '/rest/recurring-payments/v5/adyen',
      payload: {
        body: z.object({
          ...paidWith,
          paymentDetails: z.object({
            amount: z.number(),
            currency: z.string().optional(),
            periodicity: RecurringIntervalPeriodSchema,
            executionDayOfMonth: z.number().optional(),
            executionDayOfWeek: RecurringIntervalWeekDaySchema.optional(),
          }),
        }),
      },
      response: AdyenRecurringResponseSchema,
    },
  },
});

/** Any of its fields, and the card that pays from now on. */
export const useAdyenSubmitRecurringUpdate = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenSubmitRecurringUpdate',
      method: 'PUT',
      path: '/rest/recurring-payments/v5/adyen/:recurringPaymentId',
      payload: {
        path: { recurringPaymentId: RecurringPaymentIdSchema },
        body: z.looseObject({ paymentMethod: anything.optional(), returnUrl: AdyenPaymentsCallbackUrlSchema }),
      },
      response: AdyenRecurringResponseSchema,
    },
  },
});

export const useAdyenSubmitDetailsRecurring = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'adyenSubmitDetailsRecurring',
      method: 'PUT',
      path: '/rest/recurring-payments/v5/adyen/details',
      payload: { body: z.object({ authorizingPaymentRequestId: z.string(), ...answer }) },
      response: AdyenRecurringResponseSchema,
    },
  },
});
