import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { DealerSchema } from '@/core/schemas/accountKinds';
import { CloseOnlyResponseSchema } from '@/core/schemas/closeOnly';
import { businessException } from '@/core/schemas/exceptions';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { useGetCustomerCloseOnlyReason } from './closeOnlyReason';

/** One of the ranges of money to choose from. */
export const FinancialDetailSchema = z.object({
  id: z.number(),
  order: z.number(),
  currencyCode: z.string(),
  from: z.number(),
  /** Null without an upper bound. */
  to: z.number().nullable(),
  satisfiable: z.boolean().nullish(),
  visible: z.boolean(),
});

/** By question. */
export const FinancialDetailsSchema = z.record(z.string(), z.array(FinancialDetailSchema));

/** The questions whose changes are counted. Records hold question keys as plain text, so that a new one isn't lost. */
export const FinancialDetailsQuestionKeySchema = safeStringUnion([
  'income',
  'savings',
  'funds-source',
  'yearly-turnover',
  'deposits-flow',
  'employment-status',
  'employment-status-owner',
  'industry-business',
  'losing-money-impact',
  'deposits-flow-country',
  'purpose-of-account-invest',
  'purpose-of-account-cfd',
  'risk-tolerance-invest',
  'risk-tolerance-cfd',
]);

export const FinancialDetailsAnswerSchema = z.object({
  questionKey: z.string(),
  answerId: z.number().optional(),
  /** The answer to a question for a country. */
  countryCode: z.string().optional(),
});
export type FinancialDetailsAnswer = z.infer<typeof FinancialDetailsAnswerSchema>;

export const FinancialDetailsItemStatusSchema = z.enum(['non-editable', 'editable', 'warning']);
export type FinancialDetailsItemStatus = z.infer<typeof FinancialDetailsItemStatusSchema>;

/** The customer's questions, with their answers of today. */
export const FinancialDetailsQuestionsPayloadSchema = z.object({
  rangeQuestions: z.array(
    z.object({
      key: z.string(),
      currencyCode: z.string().optional(),
      from: z.number().optional(),
      to: z.number().nullish(),
      answerId: z.number().optional(),
      status: FinancialDetailsItemStatusSchema,
    }),
  ),
  qAndAQuestions: z.array(
    z.object({
      key: z.string(),
      value: z.string().optional(),
      answerId: z.number().optional(),
      status: FinancialDetailsItemStatusSchema,
    }),
  ),
});

const SourceSchema = z.literal('SOW');

/** With the source "SOW" those that explain where the customer's wealth is from. */
export const useGetFinancialDetailsQuestionsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getFinancialDetailsQuestions',
      method: 'GET',
      path: '/rest/customers/v3/financial-details',
      payload: { query: { dealer: DealerSchema, source: SourceSchema.optional() } },
      response: FinancialDetailsQuestionsPayloadSchema,
      errors: { TwoFactorAuthenticationRequired },
    },
  },
});

/** Whether the customer has to go through their answers again. */
export const useGetRequiredFinancialDetailsRefresh = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRequiredFinancialDetailsRefresh',
      method: 'GET',
      path: '/rest/customers/v1/financial-details/refresh',
      response: z.object({ refreshRequired: z.boolean().optional() }),
    },
    interceptors: [LiveOnlyInterceptor],
    options: { retryAttempts: 2 },
  },
});

export const FinancialDetailsQuestionConfigurationSchema = z.object({
  /** The question that the given answer or country leads to. */
  nextQuestionKey: z.string().optional(),
  /** Whether an answer may lead to another question. */
  isConditionalQuestion: z.boolean(),
  rangeQuestions: z.array(
    z.object({
      orderId: z.number(),
      key: z.string(),
      currentAnswerId: z.number().optional(),
      answers: z.array(
        z.object({ id: z.number(), currencyCode: z.string(), from: z.number(), to: z.number().nullish(), order: z.number() }),
      ),
    }),
  ),
  qAndAQuestions: z.array(
    z.object({
      orderId: z.number(),
      key: z.string(),
      currentAnswerId: z.number().optional(),
      answers: z.array(z.object({ id: z.number(), key: z.string(), order: z.number() })),
    }),
  ),
  countrySelectionQuestion: z
    .object({
      key: z.string(),
      selectedCountryCode: z.string().optional(),
      countries: z.array(z.object({ countryCode: z.string(), priority: z.number(), supported: z.boolean(), prohibited: z.boolean() })),
    })
    .optional(),
});
export type FinancialDetailsQuestionConfiguration = z.infer<typeof FinancialDetailsQuestionConfigurationSchema>;

/** Which questions a change of one answer involves. */
export const useGetFinancialDetailsQuestionConfigurationEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getFinancialDetailsQuestionConfiguration',
      method: 'GET',
      path: '/rest/customers/v1/financial-details/question-configurations',
      payload: {
        query: {
          questionKey: z.string().optional(),
          currency: z.string(),
          dealer: DealerSchema,
          currentAnswerId: z.number().optional(),
          selectedCountryCode: z.string().optional(),
          source: SourceSchema.optional(),
        },
      },
      response: FinancialDetailsQuestionConfigurationSchema,
    },
  },
});

export const UpdateFinancialDetailsBodySchema = z.object({
  answers: z.array(FinancialDetailsAnswerSchema),
  /** As the service names them: also one that this app doesn't know. */
  acknowledgedCloseOnlyReasons: z.array(z.string()).optional(),
});
export type UpdateFinancialDetailsBody = z.infer<typeof UpdateFinancialDetailsBodySchema>;

/** Any answer may change what else is asked, and whether the account may open positions. */
export function refreshFinancialDetails(): void {
  const all = () => true;
  useGetFinancialDetailsQuestionConfigurationEndpoint.invalidate(all);
  useGetFinancialDetailsQuestionsEndpoint.invalidate(all);
  useGetRequiredFinancialDetailsRefresh.invalidate(all);
  const wasKnown = useGetCustomerCloseOnlyReason.getData({}) !== null;
  useGetCustomerCloseOnlyReason.reset();
  // Who begins to buy doesn't wait for it.
  if (wasKnown) void useGetCustomerCloseOnlyReason.execute({});
  useGetCloseOnlyRestrictions.invalidate(all);
}

/** Call `updateFinancialDetails`, which also asks what the service wants acknowledged. */
export const useUpdateFinancialDetailsMutation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updateFinancialDetails',
      method: 'PUT',
      path: '/rest/customers/v1/financial-details',
      payload: { body: UpdateFinancialDetailsBodySchema, query: { dealer: DealerSchema } },
      response: CloseOnlyResponseSchema,
      errors: {
        // Silent: the customer has been asked, and has declined.
        CloseOnlyAcknowledgementRequired: createEndpointErrorDescriptor({
          schema: businessException('ConsentRequiredException', { closeOnlyReason: z.string() }),
          handle: () => {},
        }),
      },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: refreshFinancialDetails,
  // Without an answer, only the service knows what holds now.
  onWillExecute: () => ({
    undo() {},
    async refetch() {
      refreshFinancialDetails();
      return { ok: true };
    },
  }),
});

/** Records that the customer accepts to only close positions. */
export const useLogCloseOnlyWarningAccepted = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'logCloseOnlyWarningAccepted',
      method: 'POST',
      path: '/rest/onboarding/v1/close-only',
      payload: { body: z.object({ closeOnlyReason: z.string() }) },
    },
    options: { isIdempotent: true },
  },
});
