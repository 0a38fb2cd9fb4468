/*
 * Lays out one post as a card, from the repost line and the author down to the actions and a
 * previewed comment. For a repost there are two messages in play: the content parts draw the base
 * post, while the actions and the card's press are given the repost itself. The card owns no
 * state; it reads the customer's own profile from a query and reports presses on links, names and
 * the card to handlers from its owner. The same component serves a list and an open post, told
 * apart by `isPreview` and by whether `onPress` is given.
 */
import { memo } from 'react';
import { type FeedMessage, type Post as PostRecord, getBaseMessage } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useEventCallback } from '@/core/util/hooks';
import { MessageMarginHorizontal } from '../messages/messageLayout';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { PostImage } from './PostImage';
import { type PostActionHandlers, PostMessageActions } from './PostMessageActions';
import { PostMessageLinkPreview } from './PostMessageLinkPreview';
import { PostMessageMeta } from './PostMessageMeta';
import { PostMessageRepostMeta } from './PostMessageRepostMeta';
import { PostMessageText } from './PostMessageText';
import { PreviewCommentCompact } from './PreviewCommentCompact';

/**
 * `isPreview` tells how the link was pressed and has nothing to do with the prop of that name on
 * the post. `message` is the base post, also when the link stood in a repost.
 */
export type PostLink = { url: string; isPreview: boolean; sourceUI: string; message: PostRecord };

/**
 * Whatever isn't taken out by name in `Post` falls into `actions` and goes on to
 * `PostMessageActions`, so a new prop meant for the card has to be destructured there.
 */
type Props = PostActionHandlers & {
  sourceUI: string;
  post: FeedMessage;
  /** Opens the post; absent where it is open. */
  onPress?: (post: FeedMessage) => void;
  shouldRenderCommunityInfoIfPresent?: boolean;
  onCommunityNamePress?: (communityId: string) => void;
  shouldRenderMoreButton?: boolean;
  /**
   * Allows the comment, but it appears only if the post has one and its author isn't blocked.
   */
  shouldDisplayCommentPreview?: boolean;
  /** In a list, which shows only how it begins. */
  isPreview?: boolean;
  /**
   * The id is the base post's, not the repost's.
   */
  onLinkPress: (messageId: string, link: PostLink) => void;
  onReposterNamePress: (profileId: string) => void;
  isFromInstrumentScreen?: boolean;
};

/** A post, or what somebody has passed on. Who draws it leaves out those of blocked people. */
export const Post = memo(function Post({
  sourceUI,
  post,
  onPress,
  shouldRenderCommunityInfoIfPresent,
  onCommunityNamePress,
  shouldRenderMoreButton,
  shouldDisplayCommentPreview,
  isPreview = false,
  onLinkPress,
  onReposterNamePress,
  isFromInstrumentScreen,
  ...actions
}: Props) {
  // Undefined until the query has answered; the card is drawn without waiting for it.
  const ownProfile = useGetOwnSocialProfile({}).data?.data;
  const basePost: PostRecord = getBaseMessage(post);
  const { title, deletedBy, previewComment, domain } = basePost;
  // Shared by the text and the link preview, which add only the address and the kind of press; the
  // rest is filled in here.
  const openLink = useEventCallback((url: string, isPreviewPress: boolean) =>
    onLinkPress(basePost.id, { url, isPreview: isPreviewPress, sourceUI, message: basePost }),
  );
  // Hands over the post as received, so the owner of a list learns that a repost was pressed and
  // can tell it from its original.
  const open = useEventCallback(() => onPress?.(post));
  // Without `onPress` the card gets no handler and the comment preview is disabled, so an open
  // post doesn't open itself again. A deleted post loses its title but keeps the text part, with a
  // margin of 12 instead of 5 to make up for the missing heading.
  return (
    <PressableCard
      paddingTop={15}
      paddingBottom={5}
      paddingHorizontal={MessageMarginHorizontal}
      noPressFeedback
      onPress={onPress && open}
      testID={`post-${post.id}`}
    >
      {post.type === 'repost' && (
        <CoreView marginBottom={8}>
          <PostMessageRepostMeta repost={post} onReposterNamePress={onReposterNamePress} />
        </CoreView>
      )}
      <PostMessageMeta
        basePost={basePost}
        isPreview={isPreview}
        shouldRenderCommunityInfoIfPresent={shouldRenderCommunityInfoIfPresent}
        onCommunityNamePress={onCommunityNamePress}
        profileOpenerLoggingProps={{
          sourceUI,
          postId: basePost.id,
          ...(domain.type === 'community' && { communityId: domain.communityId }),
        }}
        isFromInstrumentScreen={isFromInstrumentScreen}
      />
      {!deletedBy && title !== '' && (
        <PressableCardTitle>
          <PostTitle title={title} isPreview={isPreview} />
        </PressableCardTitle>
      )}
      <CoreView marginTop={deletedBy ? 12 : 5}>
        <PostMessageText basePost={basePost} isPreview={isPreview} onLinkPress={openLink} />
      </CoreView>
      <PostImage basePost={basePost} />
      <PostMessageLinkPreview basePost={basePost} onLinkPress={openLink} />
      <PostMessageActions {...actions} post={post} currentProfile={ownProfile} shouldRenderMoreButton={shouldRenderMoreButton} />
      {shouldDisplayCommentPreview && previewComment && !previewComment.author.isBlocked && (
        <>
          <HorizontalSeparator />
          <PreviewCommentCompact comment={previewComment} onPress={open} disabled={!onPress} marginVertical={4} />
        </>
      )}
    </PressableCard>
  );
});

/** The larger one is a page's statement. */
const PostTitle = ({ title, isPreview }: { title: string; isPreview: boolean }) =>
  isPreview ? (
    <CoreText.ContentStrong plain lineHeight={22} marginTop={12} testID="post-title">
      {title}
    </CoreText.ContentStrong>
  ) : (
    <CoreText.Subheading plain fontSize={21} lineHeight={27} marginTop={15} marginBottom={5} selectable role="heading" testID="post-title">
      {title}
    </CoreText.Subheading>
  );
