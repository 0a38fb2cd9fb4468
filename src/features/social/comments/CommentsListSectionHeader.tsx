/*
 * Draws a thread's leading comment and the controls that fetch its replies, either as a summary
 * while none are held or as a count of those left below the held ones. Both components go through
 * one hook, which joins the comment, its group of replies and the loader state from the store and
 * offers a single load function. Besides a press, two effects can call it: one for a thread opened
 * on this comment, and one that goes on loading until a wanted reply is held.
 */
import { memo, useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessagesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Comment as CommentRecord } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { useEventCallback } from '@/core/util/hooks';
import { MessageMarginHorizontal, NestedMessageMarginLeft } from '../messages/messageLayout';
import { type WithMessages, messagesSlice } from '../messages/messagesSlice';
import { useMessage, useMessagesGroup } from '../socialMessages';
import { Comment, type CommentHandlers, type MessageLink } from './Comment';
import { RepliesSummary } from './RepliesSummary';

const { selectEntities } = messagesSlice.selectors;

function useReplies(commentId: string) {
  const comment = useMessage(commentId) as CommentRecord | undefined;
  // Zero stands both for a group that isn't in the store yet and for an empty one.
  const held = useReduxState(({ messages }: WithMessages) => selectEntities(messages, commentId)?.length ?? 0);
  const { remaining, fetchFailed: hasFailed = false } = useMessagesGroup(commentId) ?? {};
  const isLoading = useReduxState(selectIsLoading(getFetchMessagesLoader(commentId)));
  const load = useEventCallback(() => {
    // As long as the group has no remaining count, the fetch starts from the beginning; afterwards
    // it goes on from what is held.
    const fromBeginning = remaining === undefined;
    dispatch(messagesSlice.actions.group.fetch(commentId, { fromBeginning, replaceAll: false, showAlertOnError: true }));
  });
  // The group's own remaining count wins; until there is one, the number is worked out from the
  // comment. With 5 responses and 2 held, 3 are missing. The subtraction can fall below zero when
  // more are held than the comment counts, so users of this value test for more than zero.
  return { comment, held, missing: remaining ?? (comment?.responses ?? 0) - held, isLoading, hasFailed, load };
}

type Props = CommentHandlers & {
  commentId: string;
  isHighlighted: boolean;
  scrolledTo: Set<string>;
  /** The thread was opened on this comment. */
  loadRepliesOnMount: boolean;
  /** The one that somebody is led to. */
  targetReplyId?: string;
  onLinkPress: (messageId: string, link: MessageLink) => void;
};

/** The head of a thread: a comment, and the way to its replies. */
export const CommentsListSectionHeader = memo(function CommentsListSectionHeader({
  commentId,
  loadRepliesOnMount,
  targetReplyId,
  ...props
}: Props) {
  const { comment, held, missing, isLoading, hasFailed, load } = useReplies(commentId);
  // Stays false until the comment is in the store and has responses, so the effect also fires for
  // a comment that arrives after mounting.
  const shouldLoad = loadRepliesOnMount && (comment?.responses ?? 0) > 0;
  useEffect(() => {
    if (shouldLoad) load();
  }, [shouldLoad, load]);
  const isTargetHere = useReduxState(({ messages }: WithMessages) =>
    selectEntities(messages, commentId)?.some(({ id }) => id === targetReplyId),
  );
  // The oldest come first, and who is told of an answer looks for the newest.
  const shouldGoOn = targetReplyId !== undefined && !isTargetHere && held > 0 && missing > 0 && !isLoading && !hasFailed;
  // This loads page after page. During a load isLoading makes shouldGoOn false; if the load ends
  // without the target it turns true again, and the effect asks for more. It stops when the reply
  // is held, none are missing or a fetch has failed. The first load isn't made here, because held
  // must be above zero.
  useEffect(() => {
    if (shouldGoOn) load();
  }, [shouldGoOn, load]);

  // Must stay below the hooks, since the comment may be absent on one render and there on the
  // next.
  if (!comment) return null;
  return (
    <>
      <Comment {...props} message={comment} />
      {held === 0 && missing > 0 && (
        <CoreView marginLeft={NestedMessageMarginLeft} marginRight={MessageMarginHorizontal} minHeight={51} justifyContent="center">
          {isLoading ? (
            <Loader flex="unset" indicatorSize="small" />
          ) : (
            <RepliesSummary
              previewNestedCommentAuthorProfile={comment.previewNestedCommentAuthorProfile}
              responses={comment.responses}
              onPress={load}
            />
          )}
        </CoreView>
      )}
    </>
  );
});

/** Below the replies that are there. */
export function RemainingReplies({ commentId }: { commentId: string }) {
  const translate = useTranslate();
  const { missing, isLoading, load } = useReplies(commentId);
  // Less than zero is possible too, when the count comes from the comment's responses.
  if (missing <= 0) return null;
  return (
    <CoreView marginLeft={NestedMessageMarginLeft} marginRight={MessageMarginHorizontal} minHeight={40} justifyContent="flex-end">
      {isLoading ? (
        <Loader flex="unset" indicatorSize="small" />
      ) : (
        <CoreView alignSelf="flex-start" hitSlop={10} onPress={load} testID="remaining-replies">
          <CoreText.DescriptionLight lineHeight="compact" underline textDecorationColor="underlineNeutral">
            {translate(missing > 1 ? 'social.comments.remaining-replies.plural' : 'social.comments.remaining-replies.singular', {
              value: String(missing),
            })}
          </CoreText.DescriptionLight>
        </CoreView>
      )}
    </CoreView>
  );
}
