/*
 * Describes the two calls to the promo service: claiming a code, and asking what can still be
 * earned. Responses are checked against the schemas here, and the reward screen builds its texts
 * and buttons from the type inferred from them. A successful claim also makes the account progress
 * stale.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { useGetAccountProgress } from '@/store/onboarding/accountProgress';

/**
 * The values stay unknown, so a reader has to check the type of each before use, as
 * getRewardTicker does with instrumentCode.
 */
const values = z.record(z.string(), z.unknown());

/**
 * Kinds are plain strings here, so a new one still parses and can fall back to general words,
 * unlike a new status.
 */
const common = {
  /** What the reward's texts are filled with; `instrumentCode` is the ticker of a share. */
  context: values,
  rewardStatus: z.string().optional(),
  rewardType: z.string().optional(),
  /** What the customer still has to do for it. */
  triggerType: z.string().optional(),
};

/**
 * Each programme has its own set of statuses: SuspiciousAccount parses for Referrals but is
 * rejected for PromoCodes.
 */
export const PromoResponseSchema = z.discriminatedUnion('programType', [
  z.object({
    ...common,
    programType: z.literal('PromoCodes'),
    status: z.enum(['BonusAttributed', 'NotEligibleYet', 'SwitchToInvestRequired']),
  }),
  z.object({
    ...common,
    programType: z.literal('Referrals'),
    status: z.enum(['NotEligibleYet', 'SuspiciousAccount', 'NoAvailableInstrument', 'BonusAttributed', 'BonusAttributedOtherAccount']),
  }),
  z.object({ ...common, programType: z.literal('PromoInterest'), status: z.enum(['NotEligibleYet', 'BonusAttributed']) }),
]);
export type PromoResponse = z.infer<typeof PromoResponseSchema>;

const IsaLimitSchema = z.object({
  code: z.literal('BusinessException'),
  context: z.object({ type: z.literal('DepositsLimitReached') }),
  stockIsaRemainingLimit: z.number(),
});

export const useApplyPromoCode = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'applyPromoCode',
      method: 'POST',
      path: '/rest/v4/voucher-claims',
      payload: { body: z.object({ promoCode: z.string() }) },
      response: PromoResponseSchema,
      errors: { PromoCodeIsaLimitReached: { schema: IsaLimitSchema } },
    },
  },
  // A new account's list says what the reward still asks for.
  onDidExecute: () => useGetAccountProgress.invalidate({}),
});

/**
 * Narrower than the triggerType of a claim: 'first-deposit' passes there but fails here.
 */
export const TriggerTypeSchema = z.enum(['minimum-investment', 'cards-transactions']);

/** What the customer can still earn. */
export const usePromoCodeRewardInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'promoCodeRewardInfo',
      method: 'GET',
      path: '/rest/v1/promo-reward-info',
      response: z.object({
        rewardType: z.string(),
        eligibilityPeriod: z.string(),
        triggerType: TriggerTypeSchema,
        localizationContext: values,
      }),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
