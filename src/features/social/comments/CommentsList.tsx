/*
 * Shows a thread of comments from the store as one flat list of rows, with paging, refresh, retry
 * and an input for writing. The comments form one message group and the replies to each listed
 * comment another; both are held while needed and released afterwards. `Comments` fetches into the
 * groups, selects the rows from them and gives the rows what they share through `ThreadContext`.
 * Respond buttons send a reply target to the thread's composer, and `Input` reads it back when the
 * text is submitted. The group must be held before it is fetched, which the order of the effects
 * ensures.
 */
import type { FlashListRef } from '@shopify/flash-list';
import {
  type ReactElement,
  type RefObject,
  createContext,
  memo,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useIsOnline } from '@/core/api/useIsOnline';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessageLoader, getFetchMessagesLoader, getPostMessageLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { Comment as CommentRecord, CommentsDomain } from '@/core/schemas/socialMessages';
import { CommentInput } from '@/core/ui/composer/CommentInput';
import { type ReplyTarget, isSubmittable } from '@/core/ui/composer/composerReducer';
import { type SubmitMessage, getComposer, sendToComposer, useComposer } from '@/core/ui/composer/composers';
import { OriginalSocialImageRestrictions, PreviewSocialImageRestrictions } from '@/core/ui/composer/imageLimits';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ChatImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { scrollToElementInScrollView } from '@/core/ui/scrollToElementInScrollView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { appArch } from '@/core/util/appArch';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { useSessionStamp } from '@/core/util/session';
import { getCommentsGroupId, OldestFirst } from '../messageGroups';
import { messageHandlers } from '../messages/messageHandlers';
import { MessageMarginHorizontal, NestedMessageMarginLeft } from '../messages/messageLayout';
import { type MessagesGroup, type WithMessages, messagesSlice } from '../messages/messagesSlice';
import { submitMessage } from '../messages/submitMessage';
import { ensureCanPublishContent, useGetOwnSocialProfile, usePublishingRefusal } from '../ownSocialProfile';
import { getMessage, getMessagesGroup, useMessage, useMessagesGroup } from '../socialMessages';
import { Comment, type CommentHandlers, type MessageLink } from './Comment';
import { type CommentRow, areSameRows, getCommentRows, getCommentSections } from './commentSections';
import type { CommentsOrder } from './CommentsListHeader';
import { CommentsListSectionHeader, RemainingReplies } from './CommentsListSectionHeader';
import { FakeCommentInput } from './FakeCommentInput';

const { group, global } = messagesSlice.actions;

type Props = {
  domain: CommentsDomain;
  order: CommentsOrder;
  /** Opens the thread on one comment, and there on one of its replies. */
  targetCommentId?: string;
  targetReplyId?: string;
  /** What is commented. */
  header?: ReactElement;
  /** Lets the customer write too. */
  shouldRenderInput?: boolean;
  shouldFocusInput?: boolean;
  /** More comments only when they are asked for. */
  useButtonForPagination?: boolean;
  onRefresh?: () => void;
};

/**
 * What rows need from the thread. It travels by context, so that `renderRow` can be one constant
 * function and `Row` is redrawn just for a new row.
 */
type Thread = CommentHandlers & {
  composerId: string;
  opensOnComment: boolean;
  targetReplyId?: string;
  canWrite: boolean;
  scrolledTo: Set<string>;
  replyTo: (commentId: string, message: CommentRecord) => void;
  onLinkPress: (messageId: string, link: MessageLink) => void;
};
const ThreadContext = createContext<Thread | null>(null);

/**
 * The domain chooses between the pie and post streams, the order between top comments and the
 * plain stream: a pie ordered by `top` reads `pie-top-comments`. A group starts out focused.
 */
const getThreadState = (domain: CommentsDomain, order: CommentsOrder): MessagesGroup => ({
  ...(domain.type === 'pie'
    ? { streamType: order === 'top' ? 'pie-top-comments' : 'pie-comments', pieId: domain.pieId }
    : { streamType: order === 'top' ? 'post-top-comments' : 'post-comments', postId: domain.postId }),
  isGroupFocused: true,
  isInputFocused: false,
});

/** The composer of a thread is the same one, wherever in the thread it was opened. */
export const getThreadComposerId = (domain: CommentsDomain): string => getCommentsGroupId(domain);

/**
 * The own profile is read from what is loaded at the time of the call; while there is none, nobody
 * counts as replying to themselves.
 */
const toReplyTarget = (commentId: string, { id, author }: CommentRecord): ReplyTarget => ({
  commentId,
  username: author.username,
  replyingToMessageId: id,
  isReplierReplyingToSelf: author.id === useGetOwnSocialProfile.getData({})?.data.id,
});

/** The comments, each with its replies, and where the customer writes theirs. A change of account takes them: they are asked for anew. */
export function CommentsList(props: Props) {
  // The key mounts `Comments` afresh for another account, which drops its state and refs, releases
  // its groups and runs the first fetch again.
  const { accountId } = useSessionStamp();
  return <Comments key={accountId} {...props} />;
}

function Comments(props: Props) {
  const { domain, order, targetCommentId, targetReplyId, header, shouldRenderInput = false, shouldFocusInput } = props;
  // The group differs between the whole thread and one comment of it, the composer doesn't: a text
  // begun in one is found in the other.
  const groupId = getCommentsGroupId(domain, targetCommentId);
  const composerId = getThreadComposerId(domain);
  const list = useRef<FlashListRef<CommentRow>>(null);

  // With a target just that one comment is fetched, and both arguments are ignored.
  const fetch = useEventCallback((fromBeginning: boolean, replaceAll = false) => {
    if (targetCommentId) dispatch(group.fetchOne(groupId, targetCommentId));
    else dispatch(group.fetch(groupId, { fromBeginning, replaceAll, showAlertOnError: false }));
  });
  const getState = useEventCallback(() => getThreadState(domain, order));
  // A layout effect, because these run before ordinary effects: the group is held by the time the
  // effect below fetches into it. A new order releases the group and holds it again with the other
  // stream.
  useLayoutEffect(() => holdGroup(messagesSlice, groupId, { state: getState() }), [groupId, order, getState]);
  // A targeted reply is highlighted rather than the comment it belongs to. Leaving, or changing
  // the target, takes the highlight away.
  useEffect(() => {
    const highlighted = targetReplyId ?? targetCommentId;
    fetch(true);
    if (highlighted) dispatch(global.highlightMessage(highlighted));
    return () => {
      if (highlighted) dispatch(global.unhighlightMessage());
    };
  }, [fetch, groupId, order, targetCommentId, targetReplyId]);
  useFocusEffect(() => {
    dispatch(group.groupFocused(groupId));
    return () => dispatch(group.groupUnfocused(groupId));
  }, [groupId]);

  // `areSameRows` keeps the former array while the rows are equal, so that unrelated changes in
  // the store neither redraw the list nor run the effects that depend on it.
  const rows = useReduxState((state: WithMessages) => getCommentRows(getCommentSections(state, groupId)), areSameRows);
  useReplyGroups(rows);
  useScrollToMessages(list);
  useEndOfEmptyReply(composerId);
  useEffect(() => {
    if (shouldFocusInput) sendToComposer(composerId, { type: 'comment' });
  }, [composerId, shouldFocusInput]);

  const isLoading = useReduxState(
    selectIsLoading(targetCommentId ? getFetchMessageLoader(targetCommentId) : getFetchMessagesLoader(groupId)),
  );
  const [isRefreshing, setIsRefreshing] = useState(false);
  // The refresh ends when the loader goes from busy to idle, whether the fetch succeeded or
  // failed.
  useValueDidUpdate(isLoading, () => !isLoading && setIsRefreshing(false));
  // Dropped while a fetch is under way, whose end would otherwise be taken for that of the
  // refresh.
  const refresh = () => {
    if (isLoading) return;
    props.onRefresh?.();
    fetch(true, true);
    // Replies are fetched again just where a page of them has come already, which a known
    // `remaining` tells; the others stay unopened.
    for (const row of rows) {
      if (row.type === 'comment' && getMessagesGroup(row.commentId)?.remaining !== undefined)
        dispatch(group.fetch(row.commentId, { fromBeginning: true, replaceAll: true, showAlertOnError: false }));
    }
    setIsRefreshing(true);
  };

  const isOnline = useIsOnline();
  const { remaining, fetchFailed: hasFailed = false } = useMessagesGroup(groupId) ?? {};
  // Before the first page has come, what the customer has just written stands there without the rest.
  const hasMore = !targetCommentId && (remaining === undefined ? hasFailed : remaining > 0);
  // False in the short time between the first drawing and the first fetch, when nothing is loading
  // yet; without it the thread would be called empty for a moment.
  const isAsked = hasFailed || remaining !== undefined || targetCommentId !== undefined;
  // When the first page never came, this asks for it from the beginning; otherwise it goes on
  // after the last one.
  const loadMore = () => {
    if (hasMore && !isLoading) fetch(remaining === undefined);
  };

  // Of one comment that is known from elsewhere, each failure is told.
  useFetchAgain(hasFailed && !isLoading && (rows.length === 0 || remaining === undefined) && !targetCommentId, () => fetch(true));

  // `commentId` names the thread that the reply goes to and `message` the one being answered,
  // which may itself be a reply. Nothing is sent to the composer when the customer may not
  // publish.
  const replyTo = useEventCallback((commentId: string, message: CommentRecord) => {
    if (ensureCanPublishContent()) sendToComposer(composerId, { type: 'reply', to: toReplyTarget(commentId, message) });
  });
  // One set for as long as the thread is mounted, so that it outlives rows that the list unmounts.
  const scrolledTo = useRef(new Set<string>()).current;
  const thread = useMemo<Thread>(
    () => ({
      ...messageHandlers,
      composerId,
      opensOnComment: targetCommentId !== undefined,
      targetReplyId,
      canWrite: shouldRenderInput,
      scrolledTo,
      replyTo,
      // Has to follow the spread of `messageHandlers` to take precedence. For a comment, thread
      // and answered message are the same.
      onRespondPress: (message) => replyTo(message.id, message),
    }),
    [composerId, targetCommentId, targetReplyId, shouldRenderInput, scrolledTo, replyTo],
  );
  // Until the opening interactions are over the list gets no rows and shows the loader, even if
  // comments are in the store already.
  const isAfterOpening = useIsAfterInitialInteractions();
  return (
    <ThreadContext.Provider value={thread}>
      <CoreView flex={1}>
        <CoreFlatList
          ref={list}
          data={isAfterOpening ? rows : noRows}
          renderItem={renderRow}
          keyExtractor={getKey}
          getItemType={getType}
          ListHeaderComponent={header}
          ListEmptyComponent={
            <EmptyThread
              isLoading={isLoading || !isAsked || !isAfterOpening}
              hasFailed={hasFailed}
              isTargetGone={targetCommentId !== undefined}
              onRetry={() => fetch(true)}
            />
          }
          ListFooterComponent={
            rows.length > 0 && !isRefreshing ? (
              <Footer {...{ isLoading, hasMore, hasFailed }} isPressed={props.useButtonForPagination} onPress={loadMore} />
            ) : undefined
          }
          onEndReached={() => {
            // After a failure reaching the end doesn't load, or the same request would be repeated
            // at each scroll; the footer has a retry for that. Offline and with the button in use
            // it doesn't either.
            if (isOnline && !hasFailed && !props.useButtonForPagination) loadMore();
          }}
          {...(!targetCommentId && { onRefresh: refresh, refreshing: isRefreshing })}
          testID="comments-list"
        />
        {shouldRenderInput && <Input {...{ domain, groupId, composerId, targetCommentId, targetReplyId }} />}
      </CoreView>
    </ThreadContext.Provider>
  );
}

/**
 * One constant array, so that the list isn't given new data at each drawing while it waits.
 */
const noRows: CommentRow[] = [];
const getKey = ({ rowKey }: CommentRow) => rowKey;
const getType = ({ type }: CommentRow) => type;
const renderRow = ({ item }: { item: CommentRow }) => <Row row={item} />;

const Row = memo(function Row({ row }: { row: CommentRow }) {
  switch (row.type) {
    case 'comment':
      return <CommentRowContent {...row} />;
    case 'reply':
      return <ReplyRowContent {...row} />;
    // Stands below the replies of a comment: first the way to those not loaded yet, then the field
    // for writing one.
    case 'thread-end':
      return (
        <>
          <RemainingReplies commentId={row.commentId} />
          <WriteReply {...row} />
        </>
      );
    case 'end':
      return <HorizontalSeparator marginTop={10} />;
  }
});

/** It lights up while it is answered, and when somebody is led to it. */
function useIsHighlighted(messageId: string): boolean {
  const { composerId } = useContext(ThreadContext)!;
  const isAnswered = useComposer(composerId, ({ replyingTo }) => replyingTo?.replyingToMessageId === messageId);
  // The hook has to stay on the left: after `||` it would be skipped whenever the message is being
  // answered, and hooks must run at each drawing.
  return useIsMessageHighlighted(messageId) || isAnswered;
}
const useIsMessageHighlighted = (messageId: string): boolean =>
  useReduxState(({ messages }: WithMessages) => messages.global.highlightedMessageId === messageId);

/**
 * The separator stands above each comment except the first. The replies are asked for at once when
 * the thread was opened on one comment.
 */
function CommentRowContent({ commentId, isFirst }: { commentId: string; isFirst: boolean }) {
  const { opensOnComment, targetReplyId, scrolledTo, onUpvotePress, onDownvotePress, onRespondPress, onLinkPress } =
    useContext(ThreadContext)!;
  return (
    <>
      {!isFirst && <HorizontalSeparator marginTop={10} />}
      <CommentsListSectionHeader
        {...{ commentId, targetReplyId, scrolledTo, onUpvotePress, onDownvotePress, onRespondPress, onLinkPress }}
        isHighlighted={useIsHighlighted(commentId)}
        loadRepliesOnMount={opensOnComment}
      />
    </>
  );
}

function ReplyRowContent({ messageId, commentId }: { messageId: string; commentId: string }) {
  const { scrolledTo, onUpvotePress, onDownvotePress, onLinkPress, replyTo } = useContext(ThreadContext)!;
  const message = useMessage(messageId);
  const isHighlighted = useIsHighlighted(messageId);
  // Binds the comment that the reply stands under, so that an answer to a reply lands in the same
  // thread.
  const respond = useEventCallback((answered: CommentRecord) => replyTo(commentId, answered));
  // The message may have left the store before its row is gone, or be of another type; then the
  // row draws nothing.
  if (message?.type !== 'comment') return null;
  return <Comment {...{ message, isHighlighted, scrolledTo, onUpvotePress, onDownvotePress, onLinkPress }} onRespondPress={respond} />;
}

/**
 * Looks like an input but answers the last reply listed. That reply is looked up when pressed, and
 * if it is gone nothing happens.
 */
function WriteReply({ commentId, lastReplyId }: { commentId: string; lastReplyId: string }) {
  const translate = useTranslate();
  const { canWrite, replyTo } = useContext(ThreadContext)!;
  if (!canWrite) return null;
  const reply = () => {
    const message = getMessage(lastReplyId);
    if (message?.type === 'comment') replyTo(commentId, message);
  };
  return (
    <FakeCommentInput
      text={translate('social.comments.write-reply')}
      onPress={reply}
      marginLeft={NestedMessageMarginLeft}
      marginRight={MessageMarginHorizontal}
      marginVertical={10}
    />
  );
}

/** The replies to a comment are a group of their own, which lives as long as the comment is listed. */
function useReplyGroups(rows: readonly CommentRow[]): void {
  // Release functions by comment id, in a ref because they must outlast the drawings.
  const held = useRef(new Map<string, () => void>()).current;
  // Compares what is held with what is listed. When the comments go from a, b to b, c, the group
  // of c is held, that of a released, and b isn't touched, so its loaded replies stay. Layout
  // effects run early enough for the groups to exist before ordinary effects ask for replies.
  useLayoutEffect(() => {
    const ids = new Set(rows.flatMap((row) => (row.type === 'comment' ? [row.commentId] : [])));
    for (const parentCommentId of ids) {
      if (held.has(parentCommentId)) continue;
      const state = { streamType: 'nested-comments', parentCommentId } as const;
      held.set(parentCommentId, holdGroup(messagesSlice, parentCommentId, { state, sortBy: OldestFirst }));
    }
    for (const [id, release] of held) {
      if (ids.has(id)) continue;
      release();
      held.delete(id);
    }
  }, [held, rows]);
  // Releasing everything is an effect of its own, for unmounting: as a cleanup of the one above it
  // would release and hold all groups again at each change of rows. Clearing the map lets a later
  // mount hold them anew.
  useEffect(
    () => () => {
      for (const release of held.values()) release();
      held.clear();
    },
    [held],
  );
}

/** What is answered or pointed at comes into view, above the keyboard that opens meanwhile. */
function useScrollToMessages(list: RefObject<FlashListRef<CommentRow> | null>): void {
  // Only the thread in focus listens, so that one lying below in the navigation doesn't scroll
  // along.
  useFocusEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = appArch.on('scrollToMessage', (message) => {
      // Of several requests in quick succession the last one wins.
      clearTimeout(timer);
      // The 300 ms give the keyboard time to open. The native scroller is looked up after them, as
      // it may have been replaced or be gone by then.
      timer = setTimeout(() => {
        const current = list.current?.getNativeScrollRef() as unknown as ScrollViewInstance | null;
        void scrollToElementInScrollView({ current }, message);
      }, 300);
    });
    // Also drops a scroll that is still waiting, so that none happens after the focus is lost.
    return () => {
      clearTimeout(timer);
      stop();
    };
  });
}

/** Who leaves without having written anything answers nobody when they come back. */
function useEndOfEmptyReply(composerId: string): void {
  // Runs on leaving, or when the composer changes. The composer outlives this view, so a draft
  // that could be submitted keeps its reply target, while an empty one loses it.
  useEffect(
    () => () => {
      if (!isSubmittable(getComposer(composerId))) sendToComposer(composerId, { type: 'cancelReply' });
    },
    [composerId],
  );
}

type InputProps = { domain: CommentsDomain; groupId: string; composerId: string; targetCommentId?: string; targetReplyId?: string };

function Input({ domain, groupId, composerId, targetCommentId, targetReplyId }: InputProps) {
  const translate = useTranslate();
  const { bottom } = useContainerSafeAreaInsets();
  const isOnline = useIsOnline();
  const isPosting = useReduxState(selectIsLoading(getPostMessageLoader(domain)));
  // Both are looked up at each drawing, since hooks can't depend on whether there is a target.
  const [reply, comment] = [useMessage(targetReplyId ?? ''), useMessage(targetCommentId ?? '')];
  // A reply may be gone; its thread is what was opened.
  const target = reply?.type === 'comment' && !reply.deletedBy ? reply : comment;
  // The reply target is read at the moment of submitting, so it is the one chosen last. `images`
  // and `replyingToInfo` are left out altogether when there are none.
  const submit = useEventCallback<SubmitMessage>((text, images) => {
    const { replyingTo } = getComposer(composerId);
    return submitMessage(groupId, {
      type: 'comment',
      domain,
      text,
      ...(images.length > 0 && { images }),
      ...(replyingTo && { replyingToInfo: replyingTo }),
    });
  });
  const refusal = usePublishingRefusal();
  // Whoever may not publish sees the reason in place of the input. The check stands below the
  // hooks, so that their order holds when the refusal comes or goes.
  if (refusal) {
    return (
      <CoreView backgroundColor="mainBackground" paddingBottom={bottom}>
        <HorizontalSeparator />
        <CoreText.DescriptionRegular textAlign="center" lineHeight="compact" margin={20} color="text2" testID="comments-closed">
          {translate(refusal)}
        </CoreText.DescriptionRegular>
      </CoreView>
    );
  }
  // The default target exists just where the thread was opened on one comment, and it is the
  // targeted reply if that is still there, else the comment. In a whole thread there is none.
  // Submitting is blocked offline and while a post is on its way, so that a text isn't sent twice.
  return (
    <CoreView backgroundColor="mainBackground" paddingBottom={bottom}>
      <HorizontalSeparator />
      <CommentInput
        composerId={composerId}
        placeholder={translate('social.comments.write-comment')}
        attachmentType="image"
        imageProcessingLimits={{ original: OriginalSocialImageRestrictions, preview: PreviewSocialImageRestrictions }}
        excludeUriFromAttachment
        loseFocusOnSubmit
        isSubmitButtonDisabled={!isOnline || isPosting}
        answersByDefault={targetCommentId && target?.type === 'comment' ? toReplyTarget(targetCommentId, target) : undefined}
        onSubmit={submit}
      />
    </CoreView>
  );
}

type EmptyProps = { isLoading: boolean; hasFailed: boolean; isTargetGone: boolean; onRetry: () => void };

/**
 * Failure is checked before loading, so that the retry stays in place and shows its own progress
 * instead of giving way to the loader. The same empty space means two things: a thread without
 * comments, or a target that no longer exists.
 */
function EmptyThread({ isLoading, hasFailed, isTargetGone, onRetry }: EmptyProps) {
  const translate = useTranslate();
  if (hasFailed) return <Retry flex="unset" paddingVertical={40} isLoading={isLoading} onRetry={onRetry} />;
  if (isLoading) return <Loader flex="unset" paddingVertical={40} />;
  return (
    <CoreView alignItems="center" paddingVertical={20} gap={10}>
      <ChatImage forceDimensions={{ width: 120, height: 120 }} />
      <CoreText.ContentLight textAlign="center" marginHorizontal={20}>
        {translate(isTargetGone ? 'social.post.gone' : 'social.comments.empty')}
      </CoreText.ContentLight>
    </CoreView>
  );
}

type FooterProps = {
  isLoading: boolean;
  hasMore: boolean;
  hasFailed: boolean;
  /** More comments come only when they are asked for. */
  isPressed?: boolean;
  onPress: () => void;
};

/**
 * Loading comes first, then a failed page with its retry. Where pages load on reaching the end
 * nothing else is drawn; the button appears just when it is wanted and there is more. Retry and
 * button both run `loadMore`.
 */
function Footer({ isLoading, hasMore, hasFailed, isPressed, onPress }: FooterProps) {
  const translate = useTranslate();
  if (isLoading) return <Loader flex="unset" indicatorSize="small" paddingVertical={15} />;
  if (hasFailed && hasMore) return <Retry flex="unset" paddingVertical={20} onRetry={onPress} />;
  if (!isPressed || !hasMore) return null;
  return (
    <CoreView alignItems="center" paddingVertical={15} onPress={onPress} testID="load-more-comments">
      <CoreText.DescriptionStrong lineHeight="compact" color="brand">
        {translate('social.label.load-more')}
      </CoreText.DescriptionStrong>
    </CoreView>
  );
}
