import { z } from 'zod';
import { tolerantArray } from './tolerant';

export const ProfileDecorationSchema = z.enum(['highlight', 'verified']);
export type ProfileDecoration = z.infer<typeof ProfileDecorationSchema>;

const ProfileStatsSchema = z.object({
  followers: z.number(),
  following: z.number(),
  posts: z.number(),
  /** Who has copied a pie of theirs. */
  copiers: z.number(),
});

/** What everybody sees of a customer in the community. */
export const BaseProfileSchema = z.object({
  /** The customer's uuid. */
  id: z.string(),
  username: z.string(),
  avatarUrl: z.string(),
  description: z.string().optional(),
  stats: ProfileStatsSchema.optional(),
  isCompanyAccount: z.boolean().optional(),
  decorations: tolerantArray(ProfileDecorationSchema).optional(),
});
export type BaseProfile = z.infer<typeof BaseProfileSchema>;

/** As the current customer sees it. */
export const PublicProfileSchema = BaseProfileSchema.extend({
  /** Since when the customer has followed it; 0 when they don't. */
  followedAt: z.number().optional(),
  isBlocked: z.boolean().optional(),
  justUnfollowed: z.boolean().optional(),
});
export type PublicProfile = z.infer<typeof PublicProfileSchema>;

/** The current customer's. Without a username they have none yet that others could see. */
export const OwnProfileSchema = BaseProfileSchema.partial({ username: true, avatarUrl: true }).extend({
  canPublishContent: z.boolean(),
  stats: ProfileStatsSchema.extend({ blocked: z.number() }),
});
export type OwnProfile = z.infer<typeof OwnProfileSchema>;

/** As whom the customer does what others see. */
export const getOwnPublicProfile = (profile: OwnProfile | null | undefined): PublicProfile | undefined =>
  profile?.username && profile.avatarUrl ? { id: profile.id, username: profile.username, avatarUrl: profile.avatarUrl } : undefined;

/** The one comment that lists show. */
export const PreviewCommentSchema = z.object({ id: z.string(), author: PublicProfileSchema, text: z.string(), timestamp: z.number() });
export type PreviewComment = z.infer<typeof PreviewCommentSchema>;
