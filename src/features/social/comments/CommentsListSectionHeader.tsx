import { memo, useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessagesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Comment as CommentRecord } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { type WithMessages, messagesSlice } from '../messagesSlice';
import { useMessage, useMessagesGroup } from '../socialMessages';
import { Comment, type CommentHandlers, type MessageLink } from './Comment';
import { MessageMarginHorizontal, NestedMessageMarginLeft } from './messageLayout';
import { RepliesSummary } from './RepliesSummary';

type Props = CommentHandlers & {
  commentId: string;
  isHighlighted: boolean;
  /** The thread was opened on this comment. */
  loadRepliesOnMount: boolean;
  onLinkPress: (messageId: string, link: MessageLink) => void;
};

const { selectEntities } = messagesSlice.selectors;
const countReplies = (commentId: string) => (state: WithMessages) => selectEntities(state.messages, commentId)?.length ?? 0;

/** The head of a thread: a comment, and the way to its replies. */
export const CommentsListSectionHeader = memo(function CommentsListSectionHeader({ commentId, loadRepliesOnMount, ...props }: Props) {
  const comment = useMessage(commentId) as CommentRecord | undefined;
  const held = useReduxState(countReplies(commentId));
  const remaining = useMessagesGroup(commentId)?.remaining;
  const isLoading = useReduxState(selectIsLoading(getFetchMessagesLoader(commentId)));
  const load = useEventCallback(() => {
    const fromBeginning = remaining === undefined;
    dispatch(messagesSlice.actions.group.fetch(commentId, { fromBeginning, replaceAll: false, showAlertOnError: !loadRepliesOnMount }));
  });
  const hasReplies = (comment?.responses ?? 0) > 0;
  const shouldLoad = loadRepliesOnMount && hasReplies;
  useEffect(() => {
    if (shouldLoad) load();
  }, [shouldLoad, load]);

  if (!comment) return null;
  const missing = remaining ?? comment.responses - held;
  return (
    <>
      <Comment {...props} message={comment} />
      {missing > 0 && (
        <CoreView
          marginLeft={NestedMessageMarginLeft}
          marginRight={MessageMarginHorizontal}
          minHeight={held > 0 ? 40 : 51}
          justifyContent="center"
        >
          {isLoading ? (
            <Loader flex="unset" indicatorSize="small" />
          ) : held > 0 ? (
            <RemainingReplies count={missing} onPress={load} />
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

function RemainingReplies({ count, onPress }: { count: number; onPress: () => void }) {
  const translate = useTranslate();
  const { underlineNeutral } = useColors();
  return (
    <CoreView alignSelf="flex-start" hitSlop={10} onPress={onPress} testID="remaining-replies">
      <CoreText.DescriptionLight lineHeight="compact" underline textDecorationColor={underlineNeutral}>
        {translate(count > 1 ? 'social.comments.remaining-replies.plural' : 'social.comments.remaining-replies.singular', {
          value: String(count),
        })}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}
