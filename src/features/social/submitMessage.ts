/*
 * Sends a post or comment and takes care that a broken connection doesn't make it appear twice.
 * Before sending, a note with the time is left; it is cleared when the service has the message or
 * has clearly refused it. If a note is still there on the next try, `findSent` looks for the
 * message among the newest ones before anything is sent again. What was sent is then shown in the
 * groups it belongs to, if the session is still the same.
 */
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
import { getUnansweredSince, noteUnanswered } from './unansweredMessages';

type CommentSubmission = Extract<Submission, { type: 'comment' }>;

/** What is written now, however long it takes until it can be sent. */
function prepare(groupId: string, submission: Submission) {
  // Text and draft are read here, before anything is awaited; `send` keeps them, so later typing
  // doesn't change what goes out. The text is also returned, for `findSent` to compare.
  const { images } = submission;
  if (submission.type === 'comment') {
    const { domain, text, replyingToInfo } = submission;
    const answered = replyingToInfo && {
      parentCommentId: replyingToInfo.commentId,
      replyingToMessageId: replyingToInfo.replyingToMessageId,
    };
    return { text, send: () => sendCommentCall.execute({ body: { domain, text, images, ...answered } }) };
  }
  const { domain, title } = submission;
  const { text = '', linkPreview } = getMessagesGroup(groupId)?.draftMessage ?? {};
  return { text, send: () => sendPostCall.execute({ body: { domain, title, text, images, linkPreviewUrl: linkPreview?.data.url } }) };
}

/** No answer came: what was sent may be there all the same, and mustn't be written twice. */
async function findSent(submission: Submission, text: string, since: number) {
  // What remains beside the type are the ids of the place, which go into the request as they are.
  const { type, ...place } = submission.domain;
  const parentCommentId = submission.type === 'comment' ? submission.replyingToInfo?.commentId : undefined;
  // The stream must be the one the message would have landed in. A reply is looked for under its
  // parent comment whatever the domain: on a pie, a reply gives `nested-comments`, a direct
  // comment `pie-comments`.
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
  if (!result.ok) return result;
  const ownId = useGetOwnSocialProfile.getData({})?.data.id;
  // Author, text and, for posts, title must agree. The time has five seconds of slack for clocks
  // that differ: sent at second 100, a message from second 96 still fits, one from 95 doesn't.
  const isMeant = (message: Message) =>
    message.type === submission.type &&
    message.author.id === ownId &&
    message.text === text &&
    (submission.type === 'comment' || (message.type === 'post' && message.title === submission.title)) &&
    message.timestamp > since - 5 * Time.SECOND;
  // No data with `ok` means that the list was read and the message isn't in it, which is not the
  // same as a failed look.
  return { ok: true as const, data: result.data.data.find(isMeant) };
}

function showComment(groupId: string, comment: Comment, { domain, replyingToInfo }: CommentSubmission): void {
  // A reply belongs to its parent's group alone. A direct comment goes to the group it was written
  // in and the domain's own; these may be the same, so the Set keeps it from being added twice.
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
  // No await stands between this check and `withLoader`, so a second press can't slip in between.
  if (getReduxState(selectIsLoading(loader))) return false;
  // Taken before the first await, to tell afterwards whether the customer or session has changed.
  const stamp = getSessionStamp();
  const { text, send } = prepare(groupId, submission);
  const place = { customerId: stamp.customerId, submission };
  const sent = await withLoader(loader, async () => {
    const earlier = getUnansweredSince(place);
    if (earlier !== undefined) {
      // It may have arrived when the connection broke, or the app was closed.
      const found = await findSent(submission, text, earlier);
      if (!isCurrentCustomer(stamp)) return undefined;
      // Without knowing whether the earlier one arrived, sending again could write it twice, so
      // the attempt ends here.
      if (!found.ok) return void found.error.handle();
      // Treated as if it had just been sent. If nothing was found, the code goes on to send.
      if (found.data) return found.data;
    }
    const since = ServerTime.now();
    // Must come before sending: if the app is closed meanwhile, the note is what tells the next
    // attempt to look first.
    noteUnanswered(place, since);
    const result = await send();
    if (result.ok) return result.data.data;
    // A clear refusal means nothing was written, so the next attempt needn't look. With an unknown
    // outcome the note stays.
    if (!isOutcomeUnknown(result.error)) noteUnanswered(place, undefined);
    else if (isCurrentCustomer(stamp)) {
      const found = await findSent(submission, text, since);
      // A match that the store already knows is taken for an older message with the same text, not
      // for this one.
      if (found.ok && found.data && !getMessage(found.data.id)) return found.data;
    }
    // Whoever has the device now has nothing to do with it.
    if (isCurrentCustomer(stamp)) result.error.handle();
    return undefined;
  });
  if (!sent) return false;
  noteUnanswered(place, undefined);
  // Showing a comment raises its pie's count, so a message the store already has isn't shown
  // again.
  if (isCurrentSession(stamp) && !getMessage(sent.id)) {
    if (submission.type === 'comment' && sent.type === 'comment') showComment(groupId, sent, submission);
    if (submission.type === 'post' && sent.type === 'post') showInFeeds(sent, groupId);
  }
  // Needs the same customer, not the same session, and goes out even if the post was already in
  // the store.
  if (submission.type === 'post' && isCurrentCustomer(stamp)) appArch.emit('postSubmitted', { domain: submission.domain });
  return true;
}
