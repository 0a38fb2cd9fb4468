/*
 * Describes with zod which ids each community target must bring, and derives from that the type on
 * which the navigation switches.
 */
import { z } from 'zod';

/**
 * Ids may come as text or as numbers and leave as text: 42 becomes '42'. An empty string is
 * refused, so an optional id is either absent or has content.
 */
const id = z.union([z.string().min(1), z.number().transform(String)]);
const inCommunity = { communityId: id, postId: id };
const onProfile = { profileId: id, postId: id };

/** What the service names of the community, and with what. */
export const socialTargets = {
  pie_comments: z.object({ pieId: id.optional(), commentId: id.optional(), replyId: id.optional() }),
  pie_updates: z.object({ pieId: z.coerce.number().int().positive() }),
  followed_profile_pie_shared: z.object({ pieId: id }),
  community_post: z.object({ ...inCommunity, commentId: id.optional() }),
  community_comment: z.object({ ...inCommunity, commentId: id }),
  community_reply: z.object({ parentCommentId: id, replyId: id }),
  profile_post: z.object({ ...onProfile, commentId: id.optional() }),
  profile_comment: z.object({ ...onProfile, commentId: id }),
  profile_reply: z.object({ parentCommentId: id, replyId: id }),
  profile_repost: z.object({ postId: id, communityId: id.optional(), profileId: id.optional() }),
};

type Targets = typeof socialTargets;
/**
 * Indexing the mapped type by its own keys makes a union, so a check of `screen` also settles the
 * type of `payload`.
 */
export type SocialTarget = { [Name in keyof Targets]: { screen: Name; payload: z.output<Targets[Name]> } }[keyof Targets];
