import { memo, useCallback } from 'react';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { CommunityTile } from '../communities/CommunityTile';
import { FollowProfileButton } from '../followers/FollowProfileButton';
import { CompactSocialPost, useCompactSocialPostHeight } from '../instrument-feed/CompactSocialPost';

export const CommunitiesHotConversationCardHeight = 280;

type Props = {
  post: FeedMessage;
  communityId: string;
  /** The customer's own. */
  currentSocialProfileId?: string;
  sourceUI: string;
  width: number;
  marginLeft?: number;
  marginRight?: number;
};

/** A post that many answer, and where it was written. */
export const CommunitiesHotConversationCard = memo(function CommunitiesHotConversationCard({
  post,
  communityId,
  currentSocialProfileId,
  sourceUI,
  ...layout
}: Props) {
  const postHeight = useCompactSocialPostHeight();
  const { author } = getBaseMessage(post);
  const source = `hot-conversations-${sourceUI}`;
  const FollowButton = useCallback(
    () =>
      currentSocialProfileId === author.id ? null : (
        <CoreView paddingLeft={15} justifyContent="center">
          <FollowProfileButton
            profileId={author.id}
            sourceProfile={author}
            isFollowing={!!author.followedAt}
            sourceUI={source}
            isFromInstrumentScreen
            disableLoading
          />
        </CoreView>
      ),
    [author, currentSocialProfileId, source],
  );
  if (post.author.isBlocked) return null;
  return (
    <CoreView
      {...layout}
      height={CommunitiesHotConversationCardHeight - CompactSocialPost.ItemHeight + postHeight}
      borderWidth={1}
      borderColor="stroke"
      borderRadius={20}
      overflow="hidden"
      testID={`hot-conversation-${post.id}`}
    >
      <CompactSocialPost.Item
        post={post}
        variant="card"
        sourceUI={source}
        profileOpenerLoggingProps={{ sourceUI: source, communityId, postId: post.id }}
        FollowButtonComponent={FollowButton}
      />
      <HorizontalSeparator />
      <CommunityTile communityId={communityId} sourceUI={source} marginHorizontal={15} isCompact />
    </CoreView>
  );
});
