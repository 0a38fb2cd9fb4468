/*
 * Reads how far a customer has come with opening an account. Steps are parsed twice: loosely
 * first, to drop those with an unknown name, then strictly, with the name choosing the shape of
 * `additionalDetails`. A known step with malformed details still fails the whole parse.
 */
import { z } from 'zod';
import { AccountSetupPhaseSchema } from './accountSetup';
import { EmailVerificationStatusSchema } from './customer';
import { OnboardingWaitlistStatusSchema } from './waitlist';

/**
 * The expiry is checked to be a string, not a valid date.
 */
const promotionDetails = z.object({ expiryDate: z.string().optional() });
/** `pending`: the customer has done their part, the service not yet. */
const taskDetails = z.object({ pending: z.boolean(), averageMinutesToComplete: z.number() });
const completed = z.boolean();

/**
 * The details may be missing for the free cash and the free share, but not for `PROMO_INTEREST`,
 * whose rate is required.
 */
export const AccountProgressStepSchema = z.discriminatedUnion('name', [
  z.object({
    name: z.literal('SETUP'),
    completed,
    additionalDetails: z.object({ phase: AccountSetupPhaseSchema, averageMinutesToComplete: z.number() }),
  }),
  z.object({ name: z.literal('VERIFY_IDENTITY'), completed, additionalDetails: taskDetails }),
  z.object({ name: z.literal('DEPOSIT'), completed, additionalDetails: taskDetails }),
  z.object({ name: z.literal('FREE_CASH'), completed, additionalDetails: promotionDetails.optional() }),
  z.object({ name: z.literal('FREE_SHARE'), completed, additionalDetails: promotionDetails.optional() }),
  z.object({
    name: z.literal('PROMO_INTEREST'),
    completed,
    additionalDetails: promotionDetails.extend({ cumulativeInterestRate: z.number() }),
  }),
]);
export type AccountProgressStep = z.infer<typeof AccountProgressStepSchema>;
/**
 * Taken from the union itself, so a step added there passes the filter below too. With `DEPOSIT`
 * and an unlisted name as input, only `DEPOSIT` reaches the strict parse.
 */
const knownNames: readonly string[] = AccountProgressStepSchema.options.map(({ shape }) => shape.name.value);

/** What is left to do before a real-money account can trade. */
export const AccountProgressSchema = z.object({
  steps: z
    .array(z.looseObject({ name: z.string() }))
    // One that a newer service adds costs nobody the others.
    .transform((steps) => steps.filter(({ name }) => knownNames.includes(name)))
    .pipe(z.array(AccountProgressStepSchema)),
  emailVerificationStatus: EmailVerificationStatusSchema,
  waitlistStatus: z.object({ status: OnboardingWaitlistStatusSchema }).optional(),
});
export type AccountProgress = z.infer<typeof AccountProgressSchema>;

/**
 * `waitlistStatus` is optional and left out here.
 */
export const ReadyToTradeAccountProgress: AccountProgress = { steps: [], emailVerificationStatus: 'VERIFIED' };
