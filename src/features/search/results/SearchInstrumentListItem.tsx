/*
 * Draws a search row with avatar, name, summary line, price and the day's change, and a skeleton
 * to stand in its place during loading. The row looks up the instrument and its price by ticker,
 * so a parent needs to pass little more than the ticker and what a press does. Row and skeleton
 * take shared measures from the presets, which keeps their shapes close.
 */
import { memo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { AvatarBorderRadius } from '@/core/ui/Avatar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import type { Converter } from '@/core/ui/markup/Componentify';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { extractInstrumentUsesWebSocketDeviation } from '@/features/instruments/instrumentFacts';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useInstrumentSummaryLine } from '@/features/instruments/instrumentSummaryLine';
import { WatchlistInstrumentTileDeviation, WatchlistInstrumentTilePrice } from '@/features/watchlists/WatchlistInstrumentTilePrice';

/**
 * The skeleton uses `Height` as it is, while the row first passes it through `useHeightWithText`,
 * so the two can differ. `PriceMinWidth` holds room for the price column, so that names end at the
 * same place beside short prices.
 */
export const SearchInstrumentListItemPresets = { Padding: 15, Height: 70, AvatarSize: 40, BorderRadius: 20, PriceMinWidth: 71 } as const;

/**
 * The two lines and their gap come to 18 + 4 + 14 = 36, a little less than the avatar's 40.
 * `TextsGap` is used by the real row too, so changing it moves both.
 */
export const SearchInstrumentListItemSkeletonPresets = {
  UpperTextHeight: 18,
  LeftUpperTextWidth: 111,
  RightUpperTextWidth: 60,
  LowerTextHeight: 14,
  LeftLowerTextWidth: 75,
  RightLowerTextWidth: 45,
  TextsGap: 4,
} as const;

/**
 * Drawn again only when the instrument or the price changes, not when a new query merely marks the
 * name differently.
 */
export const SearchInstrumentListItemPrice = memo(WatchlistInstrumentTilePrice);

/**
 * Shared by both variants, so a test finds the change without knowing which one was drawn.
 */
const deviationTestId = 'search-instrument-list-item-deviation';
type DeviationProps = { ticker: string; instrument: Instrument; price?: number };
/** The day's change, by where the reference price comes from. @public */
export const SearchInstrumentListItemDeviation = {
  // Needs the ticker and no instrument, unlike the variant below; the row chooses between them
  // with `extractInstrumentUsesWebSocketDeviation`.
  Ws: ({ ticker, price }: Omit<DeviationProps, 'instrument'>) => (
    <WatchlistInstrumentTileDeviation.Ws ticker={ticker} price={price} testID={deviationTestId} />
  ),
  Endpoint: ({ instrument, price }: Omit<DeviationProps, 'ticker'>) => (
    <WatchlistInstrumentTileDeviation.Endpoint instrument={instrument} price={price} testID={deviationTestId} />
  ),
};

type Props = {
  ticker: string;
  /** In place of the catalogue's name: with marks of what a query has matched, which the converters draw. */
  name?: string;
  converters?: readonly Converter[];
  /**
   * Called with the row's ticker, so one function can serve many rows. A function that keeps its
   * identity also lets `memo` spare the row a redraw.
   */
  onPress: (ticker: string) => unknown;
  testID?: string;
};

/** A row with the price of now. */
export const SearchInstrumentListItem = memo(function SearchInstrumentListItem({ ticker, name, converters, onPress, testID }: Props) {
  // Can be missing. The name then comes from `name` alone, and the whole price column is left out.
  const instrument = useInstrument(ticker);
  // Can be undefined, and then `tradable` decides about the day's change: it is left out if that
  // is false, and otherwise drawn with no price yet. An instrument that isn't tradable but has a
  // price still shows its change.
  const price = useInstrumentPrice(ticker);
  const summary = useInstrumentSummaryLine(instrument);
  // It has no price to wait for.
  const isUntraded = price === undefined && instrument?.tradable === false;
  const height = useHeightWithText(SearchInstrumentListItemPresets.Height, 36);
  // Only a missing `name` gives way to the full name from the store; an empty one would be shown
  // as it is.
  return (
    <CoreRow
      height={height}
      paddingHorizontal={SearchInstrumentListItemPresets.Padding}
      borderRadius={15}
      hoverPressBaseColor="hover"
      onPress={() => onPress(ticker)}
      testID={testID}
    >
      <InstrumentAvatar ticker={ticker} size={SearchInstrumentListItemPresets.AvatarSize} />
      <CoreView flex={1} marginHorizontal={10} gap={SearchInstrumentListItemSkeletonPresets.TextsGap}>
        <CoreText.DescriptionStrong plain converters={converters} numberOfLines={1} lineHeight="compact">
          {name ?? instrument?.fullName}
        </CoreText.DescriptionStrong>
        <CoreText.Caption plain numberOfLines={1} lineHeight="compact">
          {summary}
        </CoreText.Caption>
      </CoreView>
      {instrument && (
        <CoreView
          minWidth={SearchInstrumentListItemPresets.PriceMinWidth}
          alignItems="flex-end"
          gap={SearchInstrumentListItemSkeletonPresets.TextsGap}
        >
          <SearchInstrumentListItemPrice instrument={instrument} price={price} />
          {isUntraded ? null : extractInstrumentUsesWebSocketDeviation(instrument) ? (
            <SearchInstrumentListItemDeviation.Ws ticker={ticker} price={price} />
          ) : (
            <SearchInstrumentListItemDeviation.Endpoint instrument={instrument} price={price} />
          )}
        </CoreView>
      )}
    </CoreRow>
  );
});

const { Padding, Height, AvatarSize } = SearchInstrumentListItemPresets;
const Sizes = SearchInstrumentListItemSkeletonPresets;

/**
 * Follows the row's layout: avatar, a stretching column with two lines, and a right-aligned column
 * with two more. A change to the row's layout belongs here as well, or the content will jump when
 * the results come in.
 */
export const SearchInstrumentListItemSkeleton = memo(function SearchInstrumentListItemSkeleton() {
  return (
    <Skeleton.Row height={Height} padding={Padding}>
      <Skeleton.Skull diameter={AvatarSize} borderRadius={AvatarBorderRadius(false, AvatarSize)} marginRight={10} />
      <Skeleton.Col flex={1} gap={Sizes.TextsGap}>
        <Skeleton.Bone width={Sizes.LeftUpperTextWidth} height={Sizes.UpperTextHeight} />
        <Skeleton.Bone width={Sizes.LeftLowerTextWidth} height={Sizes.LowerTextHeight} />
      </Skeleton.Col>
      <Skeleton.Col alignItems="flex-end" gap={Sizes.TextsGap}>
        <Skeleton.Bone width={Sizes.RightUpperTextWidth} height={Sizes.UpperTextHeight} />
        <Skeleton.Bone width={Sizes.RightLowerTextWidth} height={Sizes.LowerTextHeight} />
      </Skeleton.Col>
    </Skeleton.Row>
  );
});

/** As many as fit. */
export const SearchInstrumentsListSkeleton = memo(function SearchInstrumentsListSkeleton() {
  const { height } = useContainerDimensions();
  // In a container 700 high this asks for 700 / 70 = 10 rows. The quotient isn't rounded here, so
  // a height of 735 passes 10.5 to `repeat`.
  return repeat(height / Height, <SearchInstrumentListItemSkeleton />);
});
