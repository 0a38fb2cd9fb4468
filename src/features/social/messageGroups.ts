import { notBuilt } from '@/core/util/notBuilt';

/** What is commented: a post of a community or a profile, or a shared pie. */
export type CommentsDomain =
  | { type: 'community'; communityId: string; postId: string }
  | { type: 'profile'; profileId: string; postId: string }
  | { type: 'pie'; pieId: number | string };

/** A message, and the group of the messages store that shows it. */
export type MessageAddress = { groupName: string; messageId: string };

/** A thread that is opened on one comment is a group of its own. */
export const getCommentsGroupId = (domain: CommentsDomain, targetCommentId?: string): string =>
  ['comments', ...Object.values(domain), targetCommentId].filter(Boolean).join('-');
export const getCommunityPostsGroupName = (communityId: string, category: 'new' | 'top' | 'hot'): string =>
  `community-posts-${communityId}-${category}`;
export const getProfilePostsGroupName = (profileId: string): string => `profile-posts-${profileId}`;

/** Adds one new message to its group, if that is on display. */
export const fetchAndConsumeMessage = (_address: MessageAddress): Promise<void> =>
  notBuilt('new messages of a community while its screen is open', Promise.resolve());

/** Whether the customer looks at that thread of comments. */
export const getIsCommentsGroupFocused = (_groupId: string): boolean => notBuilt('the community’s threads of comments', false);
