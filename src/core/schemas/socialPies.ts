import { z } from 'zod';
import { PreviewCommentSchema, PublicProfileSchema } from './socialProfiles';

/** `share` is a fraction. */
export const SocialPieSliceSchema = z.object({ ticker: z.string(), share: z.number() });
export type SocialPieSlice = z.infer<typeof SocialPieSliceSchema>;

const VoteDirectionSchema = z.enum(['up', 'down']);
export type SocialPieVoteDirection = z.infer<typeof VoteDirectionSchema>;

/** What the community sees of a pie. Of a customer's own, the id is the pie's, as a text. */
export const SocialPieSchema = z.object({
  id: z.string(),
  publicUrl: z.string().optional(),
  isShared: z.boolean(),
  name: z.string(),
  description: z.string().optional(),
  views: z.number(),
  copies: z.number(),
  comments: z.number(),
  creator: PublicProfileSchema.optional(),
  /** A fraction. */
  avgAnnualReturn: z.number(),
  slices: z.array(SocialPieSliceSchema),
  /** When the current customer saved it. */
  savedAt: z.number().optional(),
  previewComment: PreviewCommentSchema.extend({ pieId: z.string().optional() }).optional(),
  /** Votes for it less votes against it. */
  voteRating: z.number().default(0),
  userVote: VoteDirectionSchema.optional(),
});
export type SocialPie = z.infer<typeof SocialPieSchema>;

/** How a copy stands to the pie that it was made from. */
export const SocialPieLinkDataSchema = z.union([
  z.object({
    originalPie: SocialPieSchema,
    linkInfo: z.object({ status: z.literal('healthy'), latestUpdate: z.object({ timestamp: z.number() }) }),
  }),
  z.object({
    originalPie: z.undefined().optional(),
    linkInfo: z.object({
      status: z.enum(['original-pie-unshared', 'original-pie-deleted']),
      ownerAvatarUrl: z.string(),
      ownerUsername: z.string(),
    }),
  }),
]);
export type SocialPieLinkData = z.infer<typeof SocialPieLinkDataSchema>;
export type SocialPieLinkInfo = SocialPieLinkData['linkInfo'];

export const SocialPieVoteSchema = z.object({ direction: VoteDirectionSchema, targetId: z.string() });

/** The short form that is suggested for an instrument. Its return is in per cent. */
export const SuggestedSocialPieSchema = z.object({
  name: z.string(),
  id: z.number(),
  creatorAvatarUrl: z.string().nullable(),
  avgAnnualReturn: z.number(),
  lastUpdated: z.number(),
  holdings: z.array(SocialPieSliceSchema),
});
export type SuggestedSocialPie = z.infer<typeof SuggestedSocialPieSchema>;
