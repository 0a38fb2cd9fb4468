import { z } from 'zod';
import { LinkPreviewSchema, NetworkImageDataSchema } from './linkPreview';
import { CommunitySchema } from './socialCommunities';
import { PreviewCommentSchema, PublicProfileSchema } from './socialProfiles';
import { tolerantArray } from './tolerant';

const id = z.string();

export const VoteDirectionSchema = z.enum(['up', 'down']);
export type VoteDirection = z.infer<typeof VoteDirectionSchema>;

/** Where a post stands. */
export const PostDomainSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('community'), communityId: id, communityName: z.string() }),
  z.object({ type: z.literal('profile'), profileId: id }),
]);

/** What is commented: a post of a community or a profile, or a shared pie. */
export const CommentsDomainSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('community'), communityId: id, postId: id }),
  z.object({ type: z.literal('profile'), profileId: id, postId: id }),
  z.object({ type: z.literal('pie'), pieId: id }),
]);
export type CommentsDomain = z.infer<typeof CommentsDomainSchema>;

/** `preview` is the small one for lists. */
export const SocialImageSchema = z.object({ original: NetworkImageDataSchema, preview: NetworkImageDataSchema });
export type SocialImage = z.infer<typeof SocialImageSchema>;

const message = { id, author: PublicProfileSchema, timestamp: z.number() };
const written = {
  /** May be empty beside a picture. */
  text: z.string(),
  images: tolerantArray(SocialImageSchema).optional(),
  /** One of a newer kind costs itself, not the message. */
  linkPreviewData: LinkPreviewSchema.optional().catch(undefined),
  /** Votes for it less votes against it. */
  voteRating: z.number(),
  userVote: VoteDirectionSchema.optional(),
  responses: z.number(),
  /** Who removed it: a username, or the service's name. */
  deletedBy: z.string().optional(),
};

const PlainPostSchema = z.object({
  ...message,
  ...written,
  type: z.literal('post'),
  domain: PostDomainSchema,
  title: z.string(),
  repostsCount: z.number(),
  userRepost: z.boolean().optional(),
  previewComment: PreviewCommentSchema.optional(),
  /** Sent along in some lists. */
  community: CommunitySchema.optional().catch(undefined),
});
export type Post = z.infer<typeof PlainPostSchema>;

/** Votes, responses and reposts are those of the original. */
const RepostSchema = z.object({ ...message, type: z.literal('repost'), domain: PostDomainSchema, originalMessage: PlainPostSchema });
export type Repost = z.infer<typeof RepostSchema>;

const CommentSchema = z.object({
  ...message,
  ...written,
  type: z.literal('comment'),
  domain: CommentsDomainSchema,
  /** False for a reply. */
  canNest: z.boolean(),
  /** Who replied last. */
  previewNestedCommentAuthorProfile: PublicProfileSchema.optional(),
});
export type Comment = z.infer<typeof CommentSchema>;

export const PostSchema = z.discriminatedUnion('type', [PlainPostSchema, RepostSchema]);
export type FeedMessage = z.infer<typeof PostSchema>;

export const MessageSchema = z.discriminatedUnion('type', [PlainPostSchema, RepostSchema, CommentSchema]);
export type Message = z.infer<typeof MessageSchema>;

/** What was written: for a repost, the original. */
export const getBaseMessage = <Any extends Message>(of: Any): Exclude<Any, Repost> | Post =>
  of.type === 'repost' ? of.originalMessage : (of as Exclude<Any, Repost>);
