import type { SortBy } from '@/core/centralStore/createGroupSlice';
import type { CommunityPostCategory } from '@/core/schemas/socialCommunities';
import type { CommentsDomain, Message } from '@/core/schemas/socialMessages';

// The replies to a comment are the group that its id names.

export const HomeFeedMessagesGroupId = 'home-feed';
export const getSingleMessageGroupName = (messageId: string): string => `message-${messageId}`;
/** A thread that is opened on one comment is a group of its own. */
export const getCommentsGroupId = (domain: CommentsDomain, targetCommentId?: string): string =>
  ['comments', ...Object.values(domain), targetCommentId && `at-${targetCommentId}`].filter(Boolean).join('-');
export const getCommunityPostsGroupName = (communityId: string, category: CommunityPostCategory): string =>
  `community-posts-${communityId}-${category}`;
export const getProfilePostsGroupName = (profileId: string): string => `profile-posts-${profileId}`;

export const NewestFirst: SortBy<Message> = { by: 'timestamp', direction: 'descending' };
export const OldestFirst: SortBy<Message> = { by: 'timestamp', direction: 'ascending' };

/** What is on top or hot is the service's to say. */
export const getCommunityPostsSortBy = (category: CommunityPostCategory): SortBy<Message> | undefined =>
  category === 'new' ? NewestFirst : undefined;
