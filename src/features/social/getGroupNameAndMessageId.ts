/*
 * Turns the screen and payload of a push into the group and message id under which the announced
 * message can be found. The payload is first reduced to a fixed set of string ids, then the screen
 * picks which of them name the group and which the message. Without the ids that are checked for
 * it, the result is undefined rather than a partial address.
 */
import { z } from 'zod';
import type { NotificationNavigation } from '@/core/schemas/notifications';
import type { CommentsDomain } from '@/core/schemas/socialMessages';
import type { MessageAddress } from './fetchAndConsumeMessage';
import { getCommentsGroupId, getCommunityPostsGroupName, getProfilePostsGroupName } from './messageGroups';

/**
 * A number such as 7 becomes '7'. A missing id, or one of another type, takes the fallback instead
 * of making the parse throw, and the checks below treat it as absent.
 */
const id = z.union([z.string(), z.number().transform(String)]).catch('');
const IdsSchema = z.object({ pieId: id, communityId: id, profileId: id, postId: id, commentId: id, parentCommentId: id, replyId: id });

/** The message that a push announces; nothing for a push about something else. */
export function getGroupNameAndMessageId({ screen, payload }: NotificationNavigation): MessageAddress | undefined {
  const { pieId, communityId, profileId, postId, commentId, parentCommentId, replyId } = IdsSchema.parse(payload ?? {});
  const address = (groupName: string, messageId: string) => (groupName && messageId ? { groupName, messageId } : undefined);
  /** The thread as it is, and as it is when it was opened on that comment. */
  const comment = (domain: CommentsDomain) =>
    commentId ? { groupName: getCommentsGroupId(domain), alsoIn: getCommentsGroupId(domain, commentId), messageId: commentId } : undefined;
  // Pushed posts are looked up in the 'new' order, whichever order the customer has chosen for a
  // feed.
  const communityPost = () => address(communityId && getCommunityPostsGroupName(communityId, 'new'), postId);
  const profilePost = () => address(profileId && getProfilePostsGroupName(profileId), postId);

  switch (screen) {
    case 'pie_comments':
      // The parent comment is itself the group of its replies: commentId 'k' with replyId 'r'
      // gives group 'k' and message 'r'. Reply pushes of communities and profiles carry that
      // parent in parentCommentId instead.
      return replyId ? address(commentId, replyId) : comment({ type: 'pie', pieId });
    case 'profile_repost':
      // A repost may carry both ids, and the community has to be asked first, or it would be
      // looked for among the profile's posts.
      return communityId ? communityPost() : profilePost();
    case 'community_post':
      return communityPost();
    case 'profile_post':
      return profilePost();
    case 'community_comment':
      return comment({ type: 'community', communityId, postId });
    case 'profile_comment':
      return comment({ type: 'profile', profileId, postId });
    case 'community_reply':
    case 'profile_reply':
      return address(parentCommentId, replyId);
    default:
      return undefined;
  }
}
