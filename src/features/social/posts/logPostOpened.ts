/*
 * Logs that a post was opened, as one of two events: one for posts in communities, one for posts
 * on profiles. Both share the facts about the post; the second adds the profile's owner and
 * figures.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Post } from '@/core/schemas/socialMessages';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { getAccountTradingType } from '@/store/customer/customer';

/**
 * A text of 60 characters is logged as its first 50; a shorter one is logged whole.
 */
const BEGINNING = 50;

/** `profile` is whose page the post stands on, for one outside the communities. */
export function logPostOpened(post: Post, { sourceUI, profile }: { sourceUI: string; profile?: PublicProfile }): void {
  const { id: postId, author, domain, title, text, images, linkPreviewData } = post;
  const props = {
    accountTradingType: getAccountTradingType(),
    sourceUI,
    postId,
    postAuthor: author.username,
    postTitle: title.slice(0, BEGINNING),
    postContent: text.slice(0, BEGINNING),
    postImages: images?.map(({ preview }) => preview.url),
    linkPreview: linkPreviewData?.url,
  };
  // Returns even if the community has no id and nothing was logged, so a community post can't end
  // up as a profile event.
  if (domain.type === 'community') {
    if (domain.communityId) AmplitudeLogger.logEvent('social-community-post-open', { ...props, communityId: domain.communityId });
    return;
  }
  if (!profile) return;
  // `isFollowingProfileOwner` is left out if `followedAt` is undefined, so unknown isn't reported
  // as false. A value of 0 gives false, a later time true.
  AmplitudeLogger.logEvent('social-profile-post-open', {
    ...props,
    postAuthorId: author.id,
    profileOwnerId: profile.id,
    profileOwnerUsername: profile.username,
    profileOwnerFollowersCount: profile.stats?.followers,
    profileOwnerFollowingCount: profile.stats?.following,
    profileOwnerPostsCount: profile.stats?.posts,
    profileOwnerPieCopiersCount: profile.stats?.copiers,
    ...(profile.followedAt !== undefined && { isFollowingProfileOwner: profile.followedAt > 0 }),
  });
}
