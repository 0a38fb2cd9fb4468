/*
 * Opens the screen of a post, with the domain of its comments worked out from the post itself.
 */
import type { OpenOptions } from '@/core/layout/screenProps';
import { type CommentsDomain, type FeedMessage, type Post, getBaseMessage } from '@/core/schemas/socialMessages';
import { socialPostScreen } from '../socialPostScreen';

/**
 * Pairs the post's id with the id of its community or profile, so the result fits the post it came
 * from.
 */
export const getPostCommentsDomain = ({ id: postId, domain }: Post): Exclude<CommentsDomain, { type: 'pie' }> =>
  domain.type === 'community'
    ? { type: 'community', communityId: domain.communityId, postId }
    : { type: 'profile', profileId: domain.profileId, postId };

type Target = { post: FeedMessage; sourceUI: string; shouldFocusInput?: boolean };

/** Of a repost, what is reposted. */
export function navigateToPost({ post, sourceUI, shouldFocusInput = false }: Target, options?: OpenOptions) {
  // Domain and id must both come from this base: a repost's own domain is the reposter's profile,
  // where the original need not stand.
  const base = getBaseMessage(post);
  const { type } = base.domain;
  return socialPostScreen.open(
    { postDomainType: type, commentsDomain: getPostCommentsDomain(base), postId: base.id, shouldFocusInput, sourceUI },
    options,
  );
}
