import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { useScreenContext } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useInstrument, useTickerForCashtag } from '@/features/instruments/instrumentsStore';
import { useGetCommunity } from '../communityEndpoints';
import { MoreButton } from '../messages/MoreButton';
import type { CommunityScreenContext } from '../socialCommunityScreen';
import { useIsSubscribedForSocialNotifications } from '../socialSubscriptions';
import { CommunityAvatar } from './CommunityAvatar';
import { FeaturedInstrument } from './FeaturedInstrument';
import { openCommunityMoreMenu } from './openCommunityMoreMenu';
import { useCommunityInfoText } from './useCommunityInfoText';

type Props = { communityId: string };

export const useCommunity = (communityId: string) => useGetCommunity({ path: { communityId } }).data?.data;

const openInstrument = (ticker: string) =>
  void instrumentScreen.open({ mode: 'trading', ticker, sourceUI: 'community', shouldShowEnjoyingTheApp: false });

/** In the title bar: what the community is about, or its name once that has scrolled away. */
export function CommunityScreenHeaderTitle({ communityId }: Props) {
  const community = useCommunity(communityId);
  // The account may lack what the community is about.
  const instrument = useInstrument(useTickerForCashtag(community?.cashtag));
  const [{ showTextTitle }] = useScreenContext<CommunityScreenContext>();
  if (instrument) return <FeaturedInstrument ticker={instrument.ticker} onPress={openInstrument} />;
  return (
    <CoreAnimations.FadeInOut condition={showTextTitle}>
      <ScreenHeaderDefaultTitleText textAlign="center">{community?.name ?? ''}</ScreenHeaderDefaultTitleText>
    </CoreAnimations.FadeInOut>
  );
}

export function CommunityScreenHeaderMoreButton({ communityId }: Props) {
  const isLoading = useIsSubscribedForSocialNotifications.useIsLoading({ path: { type: 'community-post', objectId: communityId } });
  return <MoreButton loading={isLoading} onPress={() => void openCommunityMoreMenu(communityId)} />;
}

/** Above the posts. */
export function CommunityScreenHeader({ communityId }: Props) {
  const community = useCommunity(communityId);
  const infoText = useCommunityInfoText(community, { withPosts: true });
  if (!community) return null;
  return (
    <CoreView paddingHorizontal={20} paddingTop={10}>
      <CoreRow gap={15} testID={`channel-${community.name}`}>
        <CoreView flex={1}>
          <CoreText.Heading plain numberOfLines={3} adjustsFontSizeToFit minimumFontScale={0.75} lineHeight="compact">
            {community.name}
          </CoreText.Heading>
          <CoreText.DescriptionLight plain numberOfLines={2} lineHeight="compact" color="text2" marginTop={5}>
            {infoText}
          </CoreText.DescriptionLight>
        </CoreView>
        <CommunityAvatar community={community} size={60} />
      </CoreRow>
    </CoreView>
  );
}
