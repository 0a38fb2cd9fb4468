/*
 * Draws one comment or reply: author, text, media and actions, or a notice in their place while
 * the author is blocked. `Comment` holds what belongs to the row, namely whether it is hidden and
 * whether it has been scrolled to, and passes the handlers down to memoized parts. Scrolling isn't
 * done here: the comment emits its view as `scrollToMessage`, and the list that holds it listens.
 * That happens when the comment becomes highlighted and when the customer presses respond.
 */
import { memo, useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Comment as CommentRecord, VoteDirection } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { appArch } from '@/core/util/appArch';
import { useEventCallback } from '@/core/util/hooks';
import { MessageActions, type MessageActionId } from '../messages/MessageActions';
import { MessageMarginHorizontal, NestedMessageMarginLeft } from '../messages/messageLayout';
import { MessageMeta } from '../messages/MessageMeta';
import { MessageActionsMoreButton } from '../messages/MoreButton';
import { ProfileAvatar } from '../ProfileAvatar';
import { CommentMessageMedia } from './CommentMessageMedia';
import { CommentMessageText } from './CommentMessageText';

type Vote = VoteDirection | undefined;

/**
 * The votes pass on the customer's present vote as well as the id, so a handler needn't look it
 * up.
 */
export type CommentHandlers = {
  onUpvotePress: (messageId: string, currentVote: Vote) => void;
  onDownvotePress: (messageId: string, currentVote: Vote) => void;
  onRespondPress: (message: CommentRecord) => void;
};

export type MessageLink = { url: string; isPreview: boolean; sourceUI: string; message: CommentRecord };

type Props = CommentHandlers & {
  message: CommentRecord;
  isHighlighted: boolean;
  /** Lists draw their rows anew, and nobody is led to one of them twice. */
  scrolledTo?: Set<string>;
  onLinkPress: (messageId: string, link: MessageLink) => void;
};

/**
 * Keyed by the type of a comment's domain; a type that is missing here gets no logging props, and
 * its links count as those of a profile.
 */
const sources = { community: 'community-post-comment', pie: 'pie-comment', profile: 'profile-post-comment' };

/**
 * The domain's other fields go along as they are, just `profileId` changes its name. A domain of
 * type `profile` with `profileId` 7 and `postId` 9 gives `sourceUI` 'profile-post-comment',
 * `postId` 9 and `sourceProfileId` 7. Without a profile id that key is left out.
 */
function getProfileOpenerLoggingProps({ domain }: CommentRecord) {
  const { type, ...place } = domain;
  if (!(type in sources)) return undefined;
  const { profileId: sourceProfileId, ...ids } = place as typeof place & { profileId?: string };
  return { sourceUI: sources[type], ...ids, ...(sourceProfileId && { sourceProfileId }) };
}

/** What somebody says of a post, of a pie, or of another comment. */
export const Comment = memo(function Comment({ message, isHighlighted, scrolledTo, ...handlers }: Props) {
  const isBlocked = message.author.isBlocked === true;
  const [isHidden, setIsHidden] = useState(isBlocked);
  const wasBlocked = useRef(isBlocked);
  // Follows a block or unblock while the row is mounted, during the drawing itself, so that the
  // old state isn't shown first. The ref must be set along with the state, or each drawing would
  // ask for another. A comment revealed by hand stays revealed until `isBlocked` changes.
  if (wasBlocked.current !== isBlocked) {
    wasBlocked.current = isBlocked;
    setIsHidden(isBlocked);
  }

  const view = useRef<ViewInstance>(null);
  const scrollToComment = useEventCallback(() => appArch.emit('scrollToMessage', view));
  // Scrolls once per highlight. A row that the list mounts anew finds its id in the set and stays
  // put; once the highlight ends the id is removed, so the next highlight scrolls again. Without a
  // set, each mount of a highlighted comment scrolls.
  useEffect(() => {
    if (!isHighlighted) return void scrolledTo?.delete(message.id);
    if (!scrolledTo?.has(message.id)) scrollToComment();
    scrolledTo?.add(message.id);
  }, [isHighlighted, message.id, scrolledTo, scrollToComment]);

  // Stands after the hooks, which must run in the same order whether the comment is hidden or not.
  // A comment that can't nest is a reply, and its notice is indented and framed.
  if (isHidden) return <BlockedAuthorNotice isReply={!message.canNest} onViewPress={() => setIsHidden(false)} />;
  return (
    <CoreView
      ref={view}
      paddingTop={15}
      paddingLeft={message.canNest ? MessageMarginHorizontal : NestedMessageMarginLeft}
      paddingRight={MessageMarginHorizontal}
      backgroundColor={isHighlighted ? 'highlightBrand' : undefined}
      style={{ transitionProperty: 'backgroundColor', transitionDuration: '200ms' } as object}
      testID={isHighlighted ? 'highlighted-comment' : 'comment'}
    >
      <CommentMessageContent {...handlers} message={message} scrollToComment={scrollToComment} />
    </CoreView>
  );
});

/**
 * Margins and padding differ by level: a reply gets a box with a border, a comment a plain line
 * with more vertical padding.
 */
function BlockedAuthorNotice({ isReply, onViewPress }: { isReply: boolean; onViewPress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreRow
      gap={10}
      marginLeft={isReply ? NestedMessageMarginLeft : MessageMarginHorizontal}
      marginRight={MessageMarginHorizontal}
      marginTop={isReply ? 10 : 0}
      paddingVertical={isReply ? 10 : 15}
      paddingHorizontal={isReply ? 12 : 0}
      borderWidth={isReply ? 1 : 0}
      borderColor="stroke"
      borderRadius={10}
    >
      <CoreText.DescriptionLight lineHeight="compact" color="text2" flex={1}>
        {translate('social.blocked-message-notice.comment')}
      </CoreText.DescriptionLight>
      <CoreView hitSlop={12} onPress={onViewPress} testID="view-blocked-message">
        <CoreText.DescriptionRegular lineHeight="compact" underline textDecorationColor="underlineNeutral">
          {translate('UIControls.view')}
        </CoreText.DescriptionRegular>
      </CoreView>
    </CoreRow>
  );
}

type ContentProps = CommentHandlers & Pick<Props, 'message' | 'onLinkPress'> & { scrollToComment: () => void };

const CommentMessageContent = memo(function CommentMessageContent({ message, onLinkPress, ...handlers }: ContentProps) {
  const { author, timestamp } = message;
  // Goes to both the avatar and the name, so that either leads to the same profile with the same
  // logging.
  const toAuthor = { profileIdForNavigation: author.id, profileOpenerLoggingProps: getProfileOpenerLoggingProps(message) };
  // Adds to the pressed address what the text and the preview don't know: the message and the
  // place it was read in.
  const openLink = useEventCallback((url: string, isPreview: boolean) =>
    onLinkPress(message.id, { url, isPreview, sourceUI: sources[message.domain.type] ?? sources.profile, message }),
  );
  return (
    <>
      <CoreRow gap={10}>
        <ProfileAvatar size={30} avatarUrl={author.avatarUrl} {...toAuthor} />
        <MessageMeta
          flex={1}
          username={author.username}
          decorations={author.decorations}
          textSize="medium"
          timestamp={timestamp}
          {...toAuthor}
        />
      </CoreRow>
      <CommentMessageText message={message} onLinkPress={openLink} />
      <CommentMessageMedia message={message} onLinkPress={openLink} />
      <CommentMessageActions message={message} {...handlers} />
    </>
  );
});

type ActionsProps = CommentHandlers & { message: CommentRecord; scrollToComment: () => void };

const CommentMessageActions = memo(function CommentMessageActions({
  message,
  onUpvotePress,
  onDownvotePress,
  onRespondPress,
  scrollToComment,
}: ActionsProps) {
  const { id, userVote, deletedBy, canNest } = message;
  // Responding first asks the list to bring the comment into view, then opens the reply;
  // `CommentsList` waits a moment before it scrolls. Other actions are ignored here.
  const act = useEventCallback((action: MessageActionId) => {
    if (action === 'upvote') return onUpvotePress(id, userVote);
    if (action === 'downvote') return onDownvotePress(id, userVote);
    if (action !== 'respond') return;
    scrollToComment();
    onRespondPress(message);
  });
  // A deleted reply loses its more button, while a deleted comment that can nest keeps it.
  return (
    <MessageActions
      message={message}
      onAction={act}
      MoreButtonComponent={deletedBy && !canNest ? undefined : MessageActionsMoreButton}
      shareVisible={false}
      marginTop={2}
    />
  );
});
