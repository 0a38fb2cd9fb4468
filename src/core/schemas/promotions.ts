import { z } from 'zod';

export const PromoProgramTypeSchema = z.enum(['PromoCodes', 'Referrals', 'PromoInterest']);
export type PromoProgramType = z.infer<typeof PromoProgramTypeSchema>;

export const InviteAFriendInfoSchema = z.discriminatedUnion('eligible', [
  z.object({ eligible: z.literal(false) }),
  z.object({
    eligible: z.literal(true),
    hasCampaign: z.boolean(),
    maxBonusAmount: z.number(),
    currencyCode: z.string(),
    referrerUrl: z.string().optional(),
  }),
]);
export type InviteAFriendInfo = z.infer<typeof InviteAFriendInfoSchema>;

export const InviteAFriendCampaignInfoSchema = z.object({
  from: z.number(),
  to: z.number().optional(),
  bonuses: z.number().optional(),
  maxBonuses: z.number().optional(),
});
export type InviteAFriendCampaignInfo = z.infer<typeof InviteAFriendCampaignInfoSchema>;

export const InviteAFriendStatsSchema = z.object({ totalBonuses: z.number(), totalValue: z.number(), currencyCode: z.string() });
export type InviteAFriendStats = z.infer<typeof InviteAFriendStatsSchema>;

const InviteSchema = z.object({ id: z.number(), phoneHash: z.string().optional(), emailHash: z.string().optional() });

export const InviteAFriendInviteSchema = z.discriminatedUnion('status', [
  InviteSchema.extend({
    status: z.literal('completed'),
    referrerDidReceiveBonus: z.boolean(),
    referrerBonusExpirationDate: z.number().optional(),
    bonusClaimedAt: z.number(),
  }),
  InviteSchema.extend({ status: z.literal('expired'), expiredAt: z.number() }),
  InviteSchema.extend({
    status: z.literal('ongoing'),
    registeredAt: z.number(),
    /** In per cent. */
    progress: z.number(),
  }),
]);
export type InviteAFriendInvite = z.infer<typeof InviteAFriendInviteSchema>;

/** A contact worth inviting, known only by a hash: of their address where the type is "email", else of their number. */
export const RecommendedHashedContactSchema = z.object({ type: z.string(), hash: z.string(), counter: z.number() });
export type RecommendedHashedContact = z.infer<typeof RecommendedHashedContactSchema>;
