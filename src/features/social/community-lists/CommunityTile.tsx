import { memo } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { JoinCommunityButton } from '../communities/JoinCommunityButton';
import { useCommunityInfoText } from '../communities/useCommunityInfoText';
import { useGetCommunity } from '../communityEndpoints';
import { socialCommunityScreen } from '../socialCommunityScreen';
import { CommunityAvatar } from './CommunityAvatar';

export const CommunityTileHeight = 60;

type Props = Pick<CoreViewProps, MarginKey> & { communityId: string; sourceUI: string };

/** A community, for those who read there or may want to. */
export const CommunityTile = memo(function CommunityTile({ communityId, sourceUI, ...margins }: Props) {
  const community = useGetCommunity({ path: { communityId } }).data?.data;
  const infoText = useCommunityInfoText(community);
  if (!community) return <CoreView {...margins} height={CommunityTileHeight} />;
  return (
    <CoreView
      {...margins}
      minHeight={CommunityTileHeight}
      flexDirection="row"
      alignItems="center"
      gap={12}
      onPress={() => void socialCommunityScreen.open({ communityId, sourceUI })}
      testID={`community-${communityId}`}
    >
      <CommunityAvatar community={community} size={40} />
      <CoreView flex={1}>
        <CoreText.DescriptionStrong plain lineHeight="compact" numberOfLines={1}>
          {community.name}
        </CoreText.DescriptionStrong>
        <CoreText.Caption plain lineHeight="compact" numberOfLines={1} marginTop={2}>
          {infoText}
        </CoreText.Caption>
      </CoreView>
      {community.joinedAt === 0 && <JoinCommunityButton communityId={communityId} sourceUI={sourceUI} preset="SecondaryTiny" />}
    </CoreView>
  );
});
