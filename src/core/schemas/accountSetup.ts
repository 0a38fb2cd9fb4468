/*
 * Describes the phases of setting up an account, why a customer may be rejected, and what a
 * rejection brings along: deadlines, videos to watch and the state of a retest. Phases form a
 * closed list, while reject reasons go through the tolerant union. Deadlines are checked as
 * strings, not as dates.
 */
import { z } from 'zod';
import { safeStringUnion } from './tolerant';
import { VideoSchema } from './videos';

/**
 * The `SETUP` step of the account progress uses this list too. Steps are filtered there by name
 * alone, so an unlisted phase fails the parse of the whole progress.
 */
export const AccountSetupPhaseSchema = z.enum([
  'PERSONAL_DETAILS',
  'FINANCIAL_DETAILS',
  'ACCOUNT_DETAILS',
  'PRODUCT_RELEVANCE',
  'APPROPRIATENESS_TEST',
  'TERMS_AND_POLICIES',
]);
export type AccountSetupPhase = z.infer<typeof AccountSetupPhaseSchema>;

/**
 * Kept apart from the phases: `SIPP_DETAILS` isn't accepted where a phase is expected.
 */
export const AccountSetupSubPhaseSchema = z.literal('SIPP_DETAILS');
export type AccountSetupSubPhase = z.infer<typeof AccountSetupSubPhaseSchema>;

/**
 * Unlike the phases, the type has an `UNKNOWN` member besides those listed, which code that
 * branches on the reason has to handle.
 */
export const AccountSetupRejectReasonSchema = safeStringUnion([
  'VULNERABILITY',
  'UNEMPLOYED_ON_BENEFITS',
  'APPROPRIATENESS_TEST_FAILED',
  'NEGATIVE_TARGET_MARKET',
  'RISK_TOLERANCE',
  'INVESTMENT_GOALS',
  'KNOWLEDGE_TEST_FAILED',
]);
export type AccountSetupRejectReason = z.infer<typeof AccountSetupRejectReasonSchema>;

/** What a rejected customer watches until they may try again. */
export const AccountSetupCoolingOffVideoConfigurationsSchema = z.object({
  minimumVideosToWatch: z.number(),
  watchedVideoIds: z.array(z.string()),
  items: z.array(VideoSchema),
  minimumTimeToWatchInPercents: z.number(),
});
export type AccountSetupCoolingOffVideoConfigurations = z.infer<typeof AccountSetupCoolingOffVideoConfigurationsSchema>;

/** @public */
export const RejectAccountSetupResponseSchema = z.object({
  coolingOffDeadline: z.string().nullable(),
  videos: AccountSetupCoolingOffVideoConfigurationsSchema.nullish(),
});

/**
 * Both deadlines may be missing or null here, whereas the response to a rejection must contain
 * `coolingOffDeadline`, if only as null.
 */
export const AppropriatenessRetestStateSchema = z.object({
  shouldRequire: z.boolean(),
  coolingOffDeadline: z.string().nullish(),
  cutOffDeadline: z.string().nullish(),
});

/** Answers of the customer's financial profile; the ids are those of the chosen answers. @public */
export const AssociateExperienceSchema = z.object({
  depositsFlowCardIssuingCountryCode: z.string().nullish(),
  employmentStatusId: z.number().nullish(),
  fundsSourceId: z.number().nullish(),
  fundsSource: z.string().nullish(),
  incomeDetailsId: z.number().nullish(),
  industryOrNatureOfBusinessId: z.number().nullish(),
  industryOrNatureOfBusiness: z.string().nullish(),
  purposeOfAccountId: z.number().nullish(),
  riskToleranceId: z.number().nullish(),
  savingsDetailsId: z.number().nullish(),
  yearlyTurnoverId: z.number().nullish(),
});
