/*
 * Turns presses in a message's action row into calls to the handlers a caller passes in.
 * `MessageActions` reports an action id, and `act` picks the handler and the record it concerns.
 * For a repost there are two records, the repost itself and the message beneath it, and
 * `getBaseMessage` finds the latter. Reposting is also logged here, before its handler runs.
 */
import { memo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type FeedMessage, type Post, type VoteDirection, getBaseMessage } from '@/core/schemas/socialMessages';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import type { CoreViewProps } from '@/core/ui/CoreView';
import { useEventCallback } from '@/core/util/hooks';
import { getAccountTradingType } from '@/store/customer/customer';
import { type MessageActionId, MessageActions } from '../messages/MessageActions';
import { MessageActionsMoreButton } from '../messages/MoreButton';

/**
 * Undefined means that the reader has no vote on the post.
 */
type Vote = VoteDirection | undefined;

export type PostActionHandlers = {
  onUpvotePress: (postId: string, currentVote: Vote) => void;
  onDownvotePress: (postId: string, currentVote: Vote) => void;
  onRespondPress: (basePost: Post) => void;
  onRepostPress: (basePostId: string, isReposted: boolean) => void;
  /** Without it, the post can't be shared. */
  onSharePress?: (basePostId: string) => void;
};

type Props = PostActionHandlers &
  Pick<CoreViewProps, 'marginTop' | 'marginBottom'> & {
    post: FeedMessage;
    /** The customer's own. */
    currentProfile?: Pick<PublicProfile, 'id'> & Partial<Pick<PublicProfile, 'username'>>;
    shouldRenderMoreButton?: boolean;
  };

/**
 * The event is named after the state before the press: with `userRepost` set, the press takes the
 * repost back and counts as an unrepost. Without a current profile, the reposter's fields are
 * undefined and the event is still sent.
 */
function logRepost({ author, id, title, text, images, linkPreviewData, userRepost }: Post, reposter: Props['currentProfile']): void {
  AmplitudeLogger.logEvent(userRepost ? 'social-profile-unrepost' : 'social-profile-repost', {
    accountTradingType: getAccountTradingType(),
    postAuthorId: author.id,
    postAuthor: author.username,
    postId: id,
    reposterProfileId: reposter?.id,
    reposterProfile: reposter?.username,
    postTitle: title,
    postContent: text,
    postImages: images?.map(({ original }) => original.url),
    linkPreview: linkPreviewData?.url,
  });
}

/** Votes are for the record on display; all else is for what was written in the first place. */
export const PostMessageActions = memo(function PostMessageActions({
  post,
  currentProfile,
  shouldRenderMoreButton,
  onUpvotePress,
  onDownvotePress,
  onRespondPress,
  onRepostPress,
  onSharePress,
  ...margins
}: Props) {
  const act = useEventCallback((action: MessageActionId) => {
    const basePost: Post = getBaseMessage(post);
    switch (action) {
      // If `r` reposts `p`, a vote goes out under `r`, but the current vote is read from `p`.
      // Responding, reposting and sharing use `p` alone.
      case 'upvote':
        return onUpvotePress(post.id, basePost.userVote);
      case 'downvote':
        return onDownvotePress(post.id, basePost.userVote);
      case 'respond':
        return onRespondPress(basePost);
      case 'repost':
        // Log and handler read the same `basePost`, so the event and the `isReposted` flag agree
        // about what the press meant.
        logRepost(basePost, currentProfile);
        return onRepostPress(basePost.id, !!basePost.userRepost);
      case 'share':
        // `shareVisible` below depends on the same handler, so the button and this call come and
        // go together.
        return onSharePress?.(basePost.id);
    }
  });
  return (
    <MessageActions
      {...margins}
      message={post}
      onAction={act}
      MoreButtonComponent={shouldRenderMoreButton ? MessageActionsMoreButton : undefined}
      shareVisible={!!onSharePress}
    />
  );
});
