import type { NotificationNavigation } from '@/core/schemas/notifications';
import { type MessageAddress, getCommentsGroupId, getCommunityPostsGroupName, getProfilePostsGroupName } from './messageGroups';

/** The message that a push announces; nothing for a push about something else. */
export function getGroupNameAndMessageId({ screen, payload }: NotificationNavigation): MessageAddress | undefined {
  const get = (name: string) => (payload?.[name] == null ? '' : String(payload[name]));
  const [pieId, communityId, profileId, postId] = ['pieId', 'communityId', 'profileId', 'postId'].map(get) as [
    string,
    string,
    string,
    string,
  ];
  const [commentId, parentCommentId, replyId] = ['commentId', 'parentCommentId', 'replyId'].map(get) as [string, string, string];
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
