/*
 * Defines the requests around the test on complex instruments and the zod schemas for what goes
 * out and comes back. The status request takes subclasses and names the test type they call for;
 * that type draws the questions, and the chosen keys go back in the submission as questionKey and
 * answerKey. Status and questions count as stale at once, whereas the list of pending tests is
 * kept for good.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';
import { tolerantArray } from '@/core/schemas/tolerant';

/**
 * The one list of kinds for both requests and responses: a status with a kind outside it doesn't
 * parse. CRYPTO_ETN takes a path of its own in startTest, and there a pass alone isn't enough
 * without the consent.
 */
export const ComplexInstrumentsAppropriatenessTestTypesSchema = z.enum(['ETF', 'ETC', 'ETN', 'CRYPTO_ETN']);
export type ComplexInstrumentsTestType = z.infer<typeof ComplexInstrumentsAppropriatenessTestTypesSchema>;

/**
 * Holds keys only, neither wording nor which answer is right. A question with no answers still
 * parses, though a draw without questions does not.
 */
const QuestionSchema = z.object({ key: z.string(), answers: z.array(z.object({ key: z.string() })) });
export type ComplexInstrumentsTestQuestion = z.infer<typeof QuestionSchema>;

/**
 * The dates are strings but reflectionUntil is a number, so they can't be compared directly. Each
 * may be null or absent, which means no limit. A deadline still ahead lets checkTestOutcome answer
 * ok even after a failed test, and once isPassed is true the caller drops cooldownUntil.
 */
export const ComplexInstrumentAppropriatenessTestTypeStatusSchema = z.object({
  testType: ComplexInstrumentsAppropriatenessTestTypesSchema,
  isPassed: z.boolean(),
  /** Until then the customer may go on without having passed. */
  deadline: z.string().nullish(),
  /** After a failed attempt: no other one before. */
  cooldownUntil: z.string().nullish(),
  /** When the time to think it over ends, in milliseconds. */
  reflectionUntil: z.number().nullish(),
});
export type ComplexInstrumentsTestStatus = z.infer<typeof ComplexInstrumentAppropriatenessTestTypeStatusSchema>;

/** Of the test that the given subclasses of instruments ask for. */
export const useGetComplexInstrumentsAppropriatenessTestStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getComplexInstrumentsAppropriatenessTestStatus',
      method: 'POST',
      path: '/rest/v3/complex-instruments',
      payload: { body: z.array(z.string()) },
      response: ComplexInstrumentAppropriatenessTestTypeStatusSchema,
    },
    interceptors: [LiveOnlyInterceptor],
  },
  options: { staleAfterMs: 0 },
});

/** Draws the questions of one attempt. */
export const useGenerateComplexInstrumentsTest = createUseEndpoint({
  endpoint: {
    route: {
      name: 'generateComplexInstrumentsAppropriatenessTest',
      method: 'GET',
      path: '/rest/v2/complex-instruments/questions/:testType/generate',
      payload: { path: { testType: ComplexInstrumentsAppropriatenessTestTypesSchema } },
      response: z.object({ questions: z.array(QuestionSchema).min(1) }),
    },
  },
  options: { staleAfterMs: 0 },
});

/** The service scores it: only an answer without an error is a pass. */
export const useSubmitComplexInstrumentsAppropriatenessTest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitComplexInstrumentsAppropriatenessTestData',
      method: 'POST',
      path: '/rest/v2/complex-instruments/submit',
      payload: {
        body: z.object({
          questions: z.array(z.object({ questionKey: z.string(), answerKey: z.string() })),
          testType: ComplexInstrumentsAppropriatenessTestTypesSchema,
        }),
      },
      errors: {
        TestFailedException: createEndpointErrorDescriptor({
          schema: z.object({ code: z.literal('TestFailedException'), cooldown: z.string() }),
        }),
        ReflectionPeriodException: createEndpointErrorDescriptor({
          schema: z.object({ code: z.literal('ReflectionPeriodException'), reflectionUntil: z.number() }),
        }),
      },
    },
  },
});

/** Tests without which the customer may soon no longer buy what they hold. */
export const useGetComplexInstrumentsPendingAppropriatenessTests = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getComplexInstrumentsPendingAppropriatenessTests',
      method: 'GET',
      path: '/rest/v2/complex-instruments/expiring-tests/customers',
      response: z.object({
        expiringTests: tolerantArray(
          z.object({
            testType: ComplexInstrumentsAppropriatenessTestTypesSchema,
            deadline: z.string().optional(),
            cooldownUntil: z.string().nullish(),
          }),
        ),
      }),
    },
    interceptors: [LiveOnlyInterceptor],
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
