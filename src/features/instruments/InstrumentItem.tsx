/*
 * Draws an instrument as a row looked up by its ticker, and the placeholder rows that can stand in
 * its place. The row reads the store itself, so a parent hands over a ticker and no record. Row
 * and skeleton share the avatar's size and the vertical padding, which keeps a list from shifting
 * when one replaces the other.
 */
import { type ComponentType, memo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstrumentAvatar, InstrumentAvatarWithMarketStatus } from './InstrumentAvatar';
import { useHasInstruments, useInstrument } from './instrumentsStore';

type Props = {
  ticker: string;
  /**
   * Gets the ticker back, so that one stable function can serve all the rows and `memo` can skip
   * those whose props are the same.
   */
  onPress?: (ticker: string) => unknown;
  showMarketStatus?: boolean;
  /** In place of its full name and its short name. */
  title?: string;
  description?: string;
  /**
   * Needs a stable identity: a component created during the parent's render would be a new type
   * each time, which defeats `memo` and mounts the content anew.
   */
  RightContent?: ComponentType;
};

const AVATAR_SIZE = 50;

/** A row of a list. It fills in when the catalogue gets the record. */
export const InstrumentItem = memo(function InstrumentItem({ ticker, onPress, showMarketStatus, title, description, RightContent }: Props) {
  const instrument = useInstrument(ticker);
  // What the catalogue lacks has its ticker for a name; before there is one, everything would.
  const hasCatalogue = useHasInstruments();
  return (
    <CoreRow paddingVertical={15} paddingLeft={20} paddingRight={10} onPress={onPress && (() => onPress(ticker))}>
      {showMarketStatus ? (
        <InstrumentAvatarWithMarketStatus ticker={ticker} size={AVATAR_SIZE} />
      ) : (
        <InstrumentAvatar ticker={ticker} size={AVATAR_SIZE} testID={`instrument-avatar-${ticker}`} />
      )}
      <CoreView flex={1} justifyContent="center" marginLeft={10} minHeight={AVATAR_SIZE} paddingVertical={2}>
        <CoreText.ContentTitle lineHeight={26} numberOfLines={2} plain testID={`instrument-name-${ticker}`}>
          {title ?? instrument?.fullName ?? (hasCatalogue && ticker)}
        </CoreText.ContentTitle>
        <CoreText.Caption plain>{description ?? instrument?.shortName}</CoreText.Caption>
      </CoreView>
      {RightContent && <RightContent />}
    </CoreRow>
  );
});

/**
 * The avatar's 50 and the padding of 15 above and below: 50 + 30 = 80. It has to change together
 * with either.
 */
const InstrumentItemSkeletonHeight = 80;

export const InstrumentItemSkeleton = () => (
  <Skeleton.Row paddingHorizontal={20} paddingVertical={15} gap={10}>
    <Skeleton.Skull diameter={AVATAR_SIZE} />
    <Skeleton.Col flex={1} gap={6}>
      <Skeleton.Wurst width="50%" height={15} />
      <Skeleton.Wurst width="30%" height={15} />
    </Skeleton.Col>
  </Skeleton.Row>
);

/** As many as fit. */
export function InstrumentItemSkeletonList() {
  const { height } = useContainerDimensions();
  // A container of 640 gives 640 / 80 = 8 rows. The quotient is passed on unrounded, so 700
  // arrives as 8.75.
  return repeat(height / InstrumentItemSkeletonHeight, <InstrumentItemSkeleton />);
}
