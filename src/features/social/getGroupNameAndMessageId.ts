import { z } from 'zod';
import type { NotificationNavigation } from '@/core/schemas/notifications';
import type { MessageAddress } from './fetchAndConsumeMessage';
import { getCommentsGroupId, getCommunityPostsGroupName, getProfilePostsGroupName } from './messageGroups';

const id = z.union([z.string(), z.number().transform(String)]).catch('');
const IdsSchema = z.object({ pieId: id, communityId: id, profileId: id, postId: id, commentId: id, parentCommentId: id, replyId: id });

/** The message that a push announces; nothing for a push about something else. */
export function getGroupNameAndMessageId({ screen, payload }: NotificationNavigation): MessageAddress | undefined {
  const { pieId, communityId, profileId, postId, commentId, parentCommentId, replyId } = IdsSchema.parse(payload ?? {});
  const address = (groupName: string, messageId: string) => (groupName && messageId ? { groupName, messageId } : undefined);
  const communityPost = () => address(communityId && getCommunityPostsGroupName(communityId, 'new'), postId);
  const profilePost = () => address(profileId && getProfilePostsGroupName(profileId), postId);

  switch (screen) {
    case 'pie_comments':
      return replyId ? address(commentId, replyId) : address(getCommentsGroupId({ type: 'pie', pieId }, commentId), commentId);
    case 'profile_repost':
      return communityId ? communityPost() : profilePost();
    case 'community_post':
      return communityPost();
    case 'profile_post':
      return profilePost();
    case 'community_comment':
      return address(getCommentsGroupId({ type: 'community', communityId, postId }, commentId), commentId);
    case 'profile_comment':
      return address(getCommentsGroupId({ type: 'profile', profileId, postId }, commentId), commentId);
    case 'community_reply':
    case 'profile_reply':
      return address(parentCommentId, replyId);
    default:
      return undefined;
  }
}
