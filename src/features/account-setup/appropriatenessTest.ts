/*
 * Describes the questions with their possible answers, and the two requests around them: one
 * fetches them, the other sends chosen answers to be scored. The ids in the fetched lists are what
 * goes back, as one number for each question key. Types are inferred from the schemas, so a
 * changed schema changes both the runtime check and what the callers compile against.
 */
import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { AccountSetupCoolingOffVideoConfigurationsSchema, AccountSetupRejectReasonSchema } from '@/core/schemas/accountSetup';
import { FinancialDetailsSchema } from '@/features/customer-details/financialDetails';

/**
 * The trading type may be null but not absent: an answer with null parses, one without the field
 * fails, and the whole response with it.
 */
export const AccountSetupQuestionnaireAnswerScheme = z.object({
  /** What is sent and scored. */
  id: z.number(),
  questionKey: z.string(),
  answerKey: z.string(),
  order: z.number(),
  visible: z.boolean(),
  /** For which accounts alone; null for all. */
  tradingType: TradingTypeSchema.nullable(),
});
export type AccountSetupQuestionnaireAnswer = z.infer<typeof AccountSetupQuestionnaireAnswerScheme>;

/** All questions with their possible answers. */
export const AppropriatenessDataSchema = z.object({
  financialDetails: FinancialDetailsSchema,
  qAndA: z.record(z.string(), z.array(AccountSetupQuestionnaireAnswerScheme)),
  /** The knowledge questions that this customer is asked, in their order. */
  cfdQuestionPool: z.array(z.string()).optional(),
});
/**
 * A question key may be found under qAndA or financialDetails, so a lookup has to try both and
 * allow for neither. The pool may be missing as well, which differs from an empty one.
 */
export type AppropriatenessData = z.infer<typeof AppropriatenessDataSchema>;

/**
 * Fetched questions don't go stale or get collected with time, so newer ones need an explicit
 * refresh. The version header has a default, which leaves the mode as the one thing to pass.
 */
export const useGetAppropriatenessTestDataEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAppropriatenessTestData',
      method: 'GET',
      path: '/rest/v2/customers/accounts/appropriateness-test',
      payload: {
        query: { accountSetupMode: z.enum(['setup', 'appropriateness-retest', 'cdd-recheck']) },
        headers: { 'X-API-Version': z.literal('5').default('5') },
      },
      response: AppropriatenessDataSchema,
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** The service scores the test, and keeps whoever fails it from another one for a while. */
export const useAppropriatenessTestEvaluateScore = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'evaluateAppropriatenessTest',
      method: 'POST',
      path: '/rest/v1/appropriateness-test/evaluate-score',
      payload: {
        body: z.object({
          type: z.enum(['KNOWLEDGE', 'APPROPRIATENESS_TEST']),
          questionKeyToAnswerIds: z.record(z.string(), z.number()),
        }),
        headers: { 'X-API-Version': z.literal('6').default('6') },
      },
      response: z.object({
        result: z.enum(['pass', 'fail']),
        warning: z.string().optional(),
        score: z.number(),
        context: z.object({
          coolingOffDeadline: z.string().optional(),
          reason: AccountSetupRejectReasonSchema.optional(),
          videos: AccountSetupCoolingOffVideoConfigurationsSchema.nullish(),
        }),
      }),
    },
    options: { isIdempotent: true },
  },
});
