import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import type { CommunitiesListSectionHandle } from '../communities/CommunitiesListSection';
import { useGetCommunitiesHotConversationPosts } from '../messageEndpoints';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { CommunitiesHotConversationCard, CommunitiesHotConversationCardHeight } from './CommunitiesHotConversationCard';
import { PreviewScrollArrows } from './PreviewScrollArrows';
import { usePreviousSocialVisitStore } from './socialVisits';
import { UnseenIndicator } from './UnseenIndicator';

const CARD_WIDTH = 300;
const GAP = 10;

type Props = {
  ref?: Ref<CommunitiesListSectionHandle>;
  sourceUI: string;
  /** Takes every press on a card, in place of what stands in it. */
  onPostPress?: (postId: string) => void;
};

const getCommunityId = ({ domain }: FeedMessage): string | undefined => (domain.type === 'community' ? domain.communityId : undefined);

/** What many talk about at the moment. Without any it takes no room. */
export function CommunitiesHotConversationsSection({ ref, sourceUI, onPostPress }: Props) {
  const translate = useTranslate();
  const cards = useRef<ScrollViewInstance>(null);
  const isWide = useWindowSupportsTabletLayout();
  const ownId = useGetOwnSocialProfile({}).data?.data.id;
  const previousVisit = usePreviousSocialVisitStore();
  const { data, error, isLoading, refresh } = useGetCommunitiesHotConversationPosts({});
  useImperativeHandle(ref, () => ({ refresh: async () => void (await refresh()) }), [refresh]);
  const posts = data?.data.filter((post) => getCommunityId(post) && !post.author.isBlocked);
  if (posts?.length === 0) return null;
  const unseenCount = previousVisit === undefined ? 0 : (posts?.filter(({ timestamp }) => timestamp > previousVisit).length ?? 0);
  return (
    <CoreView paddingBottom={25} testID="hot-conversations">
      <CoreRow gap={8} minHeight={50} paddingLeft={20} paddingRight={10}>
        <CoreText.ContentTitle role="heading" lineHeight="compact">
          {translate('social.communities.hot-conversations')}
        </CoreText.ContentTitle>
        {unseenCount > 0 && <UnseenIndicator size={18} unseenItemsCount={unseenCount} unseenItemsMaxCount={9} />}
        <CoreView flex={1} />
        {isWide && posts && <PreviewScrollArrows flatListRef={cards} itemWidth={CARD_WIDTH} maxItems={posts.length} />}
      </CoreRow>
      {posts ? (
        <CoreScrollView ref={cards} horizontal contentContainerStyle={{ gap: GAP, paddingHorizontal: 20 }}>
          {posts.map((post) => (
            <PressCapturingContainer key={post.id} messageId={getBaseMessage(post).id} onPress={onPostPress}>
              <CommunitiesHotConversationCard
                post={post}
                communityId={getCommunityId(post)!}
                currentSocialProfileId={ownId}
                sourceUI={sourceUI}
                width={CARD_WIDTH}
              />
            </PressCapturingContainer>
          ))}
        </CoreScrollView>
      ) : error ? (
        <Retry flex="unset" height={CommunitiesHotConversationCardHeight} onRetry={refresh} isLoading={isLoading} />
      ) : (
        <Skeleton.Container flexDirection="row" gap={GAP} paddingLeft={20} overflow="hidden">
          <Skeleton.Bone width={CARD_WIDTH} height={CommunitiesHotConversationCardHeight} borderRadius={20} />
          <Skeleton.Bone width={CARD_WIDTH} height={CommunitiesHotConversationCardHeight} borderRadius={20} />
        </Skeleton.Container>
      )}
    </CoreView>
  );
}

type ContainerProps = { messageId: string; onPress?: (messageId: string) => void; children: ReactNode };

const PressCapturingContainer = ({ messageId, onPress, children }: ContainerProps) =>
  onPress ? (
    <CoreView>
      {children}
      <CoreView style={fillParent} onPress={() => onPress(messageId)} />
    </CoreView>
  ) : (
    children
  );
