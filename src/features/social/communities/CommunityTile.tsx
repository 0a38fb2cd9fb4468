/*
 * Shows a community by id as a card that opens its screen. It reads the community itself, so a
 * parent passes just the id, and a join made elsewhere shows here too. The full form has a
 * description and, for those not in it, a join button; the compact one has the name and an arrow.
 */
import { memo } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { useGetCommunity } from '../communityEndpoints';
import { socialCommunityScreen } from '../socialCommunityScreen';
import { CommunityAvatar } from './CommunityAvatar';
import { JoinCommunityButton } from './JoinCommunityButton';
import { useCommunityInfoText } from './useCommunityInfoText';

/**
 * CommunitiesListSection measures its skeleton and its retry by this, so a change here moves them
 * too.
 */
export const CommunityTileHeight = 60;

/**
 * Margins are taken along and go to the card and its placeholder alike.
 */
type Props = Pick<CoreViewProps, MarginKey> & {
  communityId: string;
  sourceUI: string;
  /** Just its name, below something that was written there. */
  isCompact?: boolean;
};

const CompactHeight = 40;

/** A community, for those who read there or may want to. */
export const CommunityTile = memo(function CommunityTile({ communityId, sourceUI, isCompact = false, ...margins }: Props) {
  const community = useGetCommunity({ path: { communityId } }).data?.data;
  // Called before the early return below, since hooks must run in the same order on each render;
  // so it has to accept an undefined community.
  const infoText = useCommunityInfoText(community);
  const height = isCompact ? CompactHeight : CommunityTileHeight;
  // An empty box of the same height and margins, so the rows below don't jump when the community
  // comes.
  if (!community) return <CoreView {...margins} height={height} />;
  // A minimum and not a fixed height: a description of two lines may make the card taller than 60.
  // A joinedAt of 0 means not joined.
  return (
    <PressableCard
      {...margins}
      minHeight={height}
      flexDirection="row"
      alignItems="center"
      gap={12}
      onPress={() => void socialCommunityScreen.open({ communityId, sourceUI })}
      testID={`community-${communityId}`}
    >
      <CommunityAvatar community={community} size={isCompact ? 24 : 40} />
      <PressableCardTitle flex={1}>
        <CoreText.DescriptionStrong plain lineHeight="compact" numberOfLines={1}>
          {community.name}
        </CoreText.DescriptionStrong>
        {!isCompact && (
          <CoreText.Caption plain lineHeight="compact" numberOfLines={2} marginTop={2}>
            {infoText}
          </CoreText.Caption>
        )}
      </PressableCardTitle>
      {isCompact && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
      {!isCompact && community.joinedAt === 0 && (
        <JoinCommunityButton communityId={communityId} sourceUI={sourceUI} preset="SecondaryTiny" />
      )}
    </PressableCard>
  );
});
