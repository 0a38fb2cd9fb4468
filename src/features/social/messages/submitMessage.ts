import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getReduxState } from '@/core/centralStore/centralStore';
import { getPostMessageLoader, selectIsLoading, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { Comment, Message } from '@/core/schemas/socialMessages';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { appArch } from '@/core/util/appArch';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { getMessagesCall, sendCommentCall, sendPostCall } from '../messageEndpoints';
import { getCommentsGroupId } from '../messageGroups';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { getMessagesGroup, getMessage } from '../socialMessages';
import { highlightMessageById } from './highlightMessage';
import { addNewest, showInFeeds, showResponse } from './messageCopies';
import type { Submission } from './messagesSlice';
import { getUnansweredSince, noteUnanswered } from './unansweredMessages';

/** The messages of which an answer came: none of them is an earlier attempt. */
const answeredIds = new Set<string>();

type CommentSubmission = Extract<Submission, { type: 'comment' }>;

/** What is written now, however long it takes until it can be sent. */
function prepare(groupId: string, submission: Submission) {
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

/** No answer came: what was sent may be there all the same, and mustn't be written twice. Gives what the customer has written there since. */
async function findSent(submission: Submission, since: number) {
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
  if (!result.ok) return result;
  const ownId = useGetOwnSocialProfile.getData({})?.data.id;
  const isMeant = (message: Message) =>
    message.type === submission.type && message.author.id === ownId && message.timestamp > since - 5 * Time.SECOND;
  return { ok: true as const, data: result.data.data.filter(isMeant) };
}

const hasWordsOf =
  (submission: Submission, text: string) =>
  (message: Message): boolean =>
    message.type !== 'repost' &&
    message.text === text &&
    (submission.type === 'comment' || (message.type === 'post' && message.title === submission.title));

function showComment(groupId: string, comment: Comment, { domain, replyingToInfo }: CommentSubmission): void {
  const groups = replyingToInfo ? [replyingToInfo.commentId] : [groupId, getCommentsGroupId(domain)];
  for (const id of new Set(groups)) addNewest(id, comment);
  showResponse(comment, replyingToInfo?.commentId);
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
  const { text, send } = prepare(groupId, submission);
  const place = { customerId: stamp.customerId, submission };
  const isSame = hasWordsOf(submission, text);
  const show = (message: Message) => {
    noteUnanswered(place, undefined);
    answeredIds.add(message.id);
    if (!isCurrentSession(stamp) || getMessage(message.id)) return;
    if (submission.type === 'comment' && message.type === 'comment') showComment(groupId, message, submission);
    if (submission.type === 'post' && message.type === 'post') showInFeeds(message, groupId);
  };
  const sent = await withLoader(loader, async () => {
    const earlier = getUnansweredSince(place);
    if (earlier !== undefined) {
      // It may have arrived when the connection broke, or the app was closed.
      const found = await findSent(submission, earlier);
      if (!isCurrentCustomer(stamp)) return undefined;
      if (!found.ok) return void found.error.handle();
      const same = found.data.find(isSame);
      if (same) return same;
      const other = found.data.find(({ id }) => !answeredIds.has(id));
      if (other) {
        // The words have changed since. Whether both are to stand there is the customer's choice.
        show(other);
        return void showAlert(translate(`social.${submission.type}.arrived-before`));
      }
    }
    const since = ServerTime.now();
    noteUnanswered(place, since);
    const result = await send();
    if (result.ok) return result.data.data;
    if (!isOutcomeUnknown(result.error)) noteUnanswered(place, undefined);
    else if (isCurrentCustomer(stamp)) {
      const found = await findSent(submission, since);
      const same = found.ok ? found.data.find(isSame) : undefined;
      if (same && !getMessage(same.id)) return same;
    }
    // Whoever has the device now has nothing to do with it.
    if (!isCurrentCustomer(stamp)) return undefined;
    if (submission.type === 'comment' && result.error.statusCode === 404) showAlert(translate('social.post.gone'));
    else result.error.handle();
    return undefined;
  });
  if (!sent) return false;
  show(sent);
  if (submission.type === 'post' && isCurrentCustomer(stamp)) {
    appArch.emit('postSubmitted', { domain: submission.domain });
    // It stands on top of the feed, and they may be far below.
    showToast(translate('social.post.published') ?? '');
  }
  return true;
}
