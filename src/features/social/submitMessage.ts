import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getPostMessageLoader, selectIsLoading, withLoader } from '@/core/centralStore/loaders';
import type { Comment, Message } from '@/core/schemas/socialMessages';
import { appArch } from '@/core/util/appArch';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { highlightMessageById } from './highlightMessage';
import { getMessagesCall, sendCommentCall, sendPostCall } from './messageEndpoints';
import { getCommentsGroupId } from './messageGroups';
import { addNewest, showInFeeds, showResponse } from './messages/messageCopies';
import type { Submission } from './messagesSlice';
import { useGetOwnSocialProfile } from './ownSocialProfile';
import { getMessagesGroup, getMessage } from './socialMessages';
import { socialPiesSlice } from './socialPiesSlice';

type CommentSubmission = Extract<Submission, { type: 'comment' }>;

function send(groupId: string, submission: Submission) {
  const { images } = submission;
  if (submission.type === 'comment') {
    const { domain, text, replyingToInfo } = submission;
    const answered = replyingToInfo && {
      parentCommentId: replyingToInfo.commentId,
      replyingToMessageId: replyingToInfo.replyingToMessageId,
    };
    return { text, result: sendCommentCall.execute({ body: { domain, text, images, ...answered } }) };
  }
  const { domain, title } = submission;
  const { text = '', linkPreview } = getMessagesGroup(groupId)?.draftMessage ?? {};
  return { text, result: sendPostCall.execute({ body: { domain, title, text, images, linkPreviewUrl: linkPreview?.data.url } }) };
}

/** No answer came: what was sent may be there all the same, and mustn't be written twice. */
async function findSent(submission: Submission, text: string, since: number): Promise<Message | undefined> {
  const { type, ...place } = submission.domain;
  const parentCommentId = submission.type === 'comment' ? submission.replyingToInfo?.commentId : undefined;
  const streamType =
    submission.type === 'post'
      ? type === 'community'
        ? 'community-posts-new'
        : 'profile-posts-feed'
      : parentCommentId
        ? 'nested-comments'
        : type === 'pie'
          ? 'pie-comments'
          : 'post-comments';
  const body = { streamType, sortOrder: 'desc', limit: 20, ...place, parentCommentId } as const;
  const result = await getMessagesCall.execute({ body });
  const ownId = useGetOwnSocialProfile.getData({})?.data.id;
  if (!result.ok) return undefined;
  return result.data.data.find(
    (message) =>
      message.type === submission.type &&
      message.author.id === ownId &&
      message.text === text &&
      message.timestamp > since - 5 * Time.SECOND &&
      !getMessage(message.id),
  );
}

function showComment(groupId: string, comment: Comment, { domain, replyingToInfo }: CommentSubmission): void {
  const groups = replyingToInfo ? [replyingToInfo.commentId] : [groupId, getCommentsGroupId(domain)];
  for (const id of new Set(groups)) addNewest(id, comment);
  showResponse(comment, replyingToInfo?.commentId);
  if (domain.type === 'pie') dispatch(socialPiesSlice.actions.entity.addComment(domain.pieId, comment));
  void highlightMessageById(comment.id);
}

/**
 * Sends what the customer wrote in that group: whether the service has it. Nothing happens while another message is on its way
 * to the same place. Until it is sent, what was written stays.
 */
export async function submitMessage(groupId: string, submission: Submission): Promise<boolean> {
  const loader = getPostMessageLoader(submission.domain);
  if (getReduxState(selectIsLoading(loader))) return false;
  const stamp = getSessionStamp();
  const since = ServerTime.now();
  const sent = await withLoader(loader, async () => {
    const { text, result: answer } = send(groupId, submission);
    const result = await answer;
    if (result.ok) return result.data.data;
    const found = isOutcomeUnknown(result.error) && isCurrentCustomer(stamp) ? await findSent(submission, text, since) : undefined;
    if (!found) result.error.handle();
    return found;
  });
  if (!sent) return false;
  if (isCurrentSession(stamp)) {
    if (submission.type === 'comment' && sent.type === 'comment') showComment(groupId, sent, submission);
    if (submission.type === 'post' && sent.type === 'post') showInFeeds(sent, groupId);
  }
  if (submission.type === 'post' && isCurrentCustomer(stamp)) appArch.emit('postSubmitted', { domain: submission.domain });
  return true;
}
