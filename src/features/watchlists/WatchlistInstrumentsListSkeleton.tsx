/*
 * Stands in for a watchlist while its data loads, with grey rows laid out like the real ones. The
 * measures come from the presets that the tiles use too, so the content hardly moves when it
 * replaces them.
 */
import { useContainerDimensions } from '@/core/layout/container';
import { AvatarBorderRadius } from '@/core/ui/Avatar';
import { CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { useShowWatchlistHeader } from './active-watchlist/useShowWatchlistHeader';
import { WatchlistInstrumentTilePresets, WatchlistInstrumentTileSkeletonPresets as Sizes } from './watchlistTileSizes';

const { Height, Padding, AvatarSize } = WatchlistInstrumentTilePresets;

/**
 * The left column takes the free width as the names do, and the right one hugs the edge like the
 * figures.
 */
export const WatchlistInstrumentTileSkeleton = () => (
  <Skeleton.Row height={Height} padding={Padding}>
    <Skeleton.Skull diameter={AvatarSize} borderRadius={AvatarBorderRadius(false, AvatarSize)} marginRight={10} />
    <Skeleton.Col flex={1} gap={Sizes.TextsGap}>
      <Skeleton.Bone width={Sizes.LeftUpperTextWidth} height={Sizes.UpperTextHeight} />
      <Skeleton.Bone width={Sizes.LowerTextWidth} height={Sizes.LowerTextHeight} />
    </Skeleton.Col>
    <Skeleton.Col alignItems="flex-end" gap={Sizes.TextsGap}>
      <Skeleton.Bone width={Sizes.RightUpperTextWidth} height={Sizes.UpperTextHeight} />
      <Skeleton.Bone width={Sizes.LowerTextWidth} height={Sizes.LowerTextHeight} />
    </Skeleton.Col>
  </Skeleton.Row>
);

export function WatchlistInstrumentsListSkeleton() {
  // The rows are reckoned from the full container height, although the header bone takes 70 of it
  // with its margins. What sticks out below is cut off by the hidden overflow.
  const { height } = useContainerDimensions();
  const hasHeader = useShowWatchlistHeader();
  return (
    <CoreView flex={1} overflow="hidden" testID="watchlist-skeleton">
      {hasHeader && <Skeleton.Bone height={30} margin={20} />}
      {repeat(height / Height, <WatchlistInstrumentTileSkeleton />)}
    </CoreView>
  );
}
