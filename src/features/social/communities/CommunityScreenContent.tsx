/*
 * Shows a community's posts in one of three orders, with its header and the order tags scrolling
 * along on top. The community and its posts are read apart: the first decides about errors and the
 * write button, the second belongs to MessagesList. The chosen order is local state that goes into
 * the group name, so each order has its own group of posts. The scroll offset stays on the UI
 * thread, and just the crossing of a threshold reaches React, to show or hide the name in the
 * title bar.
 */
import { useEffect, useState } from 'react';
import { useAnimatedReaction, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { type CommunityPostCategory, CommunityPostCategorySchema } from '@/core/schemas/socialCommunities';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Tag } from '@/core/ui/Tag';
import { useEventCallback } from '@/core/util/hooks';
import { useGetCommunity } from '../communityEndpoints';
import { CreatePostButton } from '../create-post/CreatePostButton';
import { getCommunityPostsGroupName } from '../messageGroups';
import { Gone } from '../posts/Gone';
import { MessagesList } from '../posts/MessagesList';
import type { CommunityScreenContext, CommunityScreenParams } from '../socialCommunityScreen';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { CommunityScreenEmptyState, writeInCommunity } from './CommunityScreenEmptyState';
import { CommunityScreenHeader } from './communityScreenHeader';
import { JoinCommunityButton } from './JoinCommunityButton';

/** By then the large name is gone. */
const NAME_HEIGHT = 60;

/**
 * Keyed by the options of CommunityPostCategorySchema, which also set the order of the tags.
 */
const titles = {
  top: 'social.community.order.top',
  new: 'social.community.order.new',
  hot: 'social.community.order.hot',
} as const;

export function CommunityScreenContent({ communityId, useScreenContext }: ScreenProps<CommunityScreenParams, CommunityScreenContext>) {
  const [category, setCategory] = useState<CommunityPostCategory>('top');
  const [, setContext] = useScreenContext();
  const { data, error, isLoading, refresh } = useGetCommunity({ path: { communityId } });
  const community = data?.data;

  const scrolled = useSharedValue(0);
  const scrollHandler = useAnimatedScrollHandler(({ contentOffset }) => {
    scrolled.value = contentOffset.y;
  });
  // Writes to the screen's context, which is React state, so the worklet below can't call it
  // directly and has to schedule it.
  const showTextTitle = useEventCallback((isShown: boolean) => setContext({ showTextTitle: isShown }));
  // Going from 59 to 61 turns false into true and schedules one call; going on to 200 leaves it
  // true and schedules none. So React renders on a crossing, not on each frame.
  useAnimatedReaction(
    () => scrolled.value > NAME_HEIGHT,
    (isPast, wasPast) => {
      // The first run has null for the previous value and is skipped, since nothing has been
      // crossed yet.
      if (wasPast !== null && isPast !== wasPast) scheduleOnRN(showTextTitle, isPast);
    },
  );

  // Who comes by a link or a notification may find the community changed.
  useEffect(() => void refresh(), [refresh]);

  // Both exits need the community to be absent, so one already in hand stays on screen when a
  // refresh fails. The 404 goes first, because trying again won't bring back what is gone.
  if (!community && error?.statusCode === 404) return <Gone />;
  if (!community && error) return <Retry onRetry={refresh} isLoading={isLoading} />;
  // While the community is still loading the list is already mounted, so the posts don't wait for
  // it. The floating button needs readOnly to be exactly false, which keeps it away until that is
  // known, and at least one post, because the empty state has a button of its own.
  return (
    <CoreView flex={1}>
      {community?.readOnly === false && community.posts > 0 && (
        <CreatePostButton position="absolute" right={20} bottom={20} shadow onPress={() => writeInCommunity(communityId)} />
      )}
      <MessagesList
        groupId={getCommunityPostsGroupName(communityId, category)}
        streamType={`community-posts-${category}`}
        communityId={communityId}
        category={category}
        sourceUI="community"
        scrollHandler={scrollHandler}
        renderHeader={() => (
          <>
            <CommunityScreenHeader communityId={communityId} />
            <Orders communityId={communityId} category={category} onChange={setCategory} />
          </>
        )}
        renderEmptyState={() => <CommunityScreenEmptyState communityId={communityId} />}
        onRefresh={() => void refresh()}
      />
      <SocialTermsGuard sourceUI="community" />
    </CoreView>
  );
}

type OrdersProps = { communityId: string; category: CommunityPostCategory; onChange: (category: CommunityPostCategory) => void };

function Orders({ communityId, category, onChange }: OrdersProps) {
  const translate = useTranslate();
  // Undefined until the community is read, and the button asks for exactly 0, so it doesn't flash
  // up for those who have joined.
  const joinedAt = useGetCommunity({ path: { communityId } }).data?.data.joinedAt;
  return (
    <CoreRow flexWrap="wrap" gap={5} paddingHorizontal={20} paddingTop={15} paddingBottom={5}>
      {CommunityPostCategorySchema.options.map((option) => (
        <Tag.Large
          key={option}
          text={translate(titles[option])}
          selected={option === category}
          backgroundColor="transparent"
          onPress={() => onChange(option)}
          testID={`community-order-${option}`}
        />
      ))}
      <CoreView flex={1} />
      <CoreAnimations.FadeInOut condition={joinedAt === 0}>
        <JoinCommunityButton communityId={communityId} sourceUI="community" preset="PrimarySmall" />
      </CoreAnimations.FadeInOut>
    </CoreRow>
  );
}
