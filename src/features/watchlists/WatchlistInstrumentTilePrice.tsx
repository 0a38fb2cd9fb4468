/*
 * Draws the two figures at the right of a row, the price and the day's change in percent, each
 * with a placeholder until there is something to show. Both go through FadeInFirst, so the first
 * value fades in and later ones replace it at once. The change has three variants that differ in
 * where the old price comes from and share one way of drawing it.
 */
import { CoreText } from '@/core/ui/CoreText';
import { Skeleton } from '@/core/ui/Skeleton';
import { Dash } from '@/core/util/symbols';
import { useEndpointDeviation, useWebSocketDeviation } from '@/features/instruments/deviations';
import { DeviationPercentText } from '@/features/instruments/DeviationText';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { FadeInFirst } from './active-watchlist/FadeInFirst';
import { WatchlistInstrumentTileSkeletonPresets as Sizes } from './watchlistTileSizes';

const PriceSkeleton = () => <Skeleton.Bone width={Sizes.RightUpperTextWidth} height={Sizes.UpperTextHeight} />;
const DeviationSkeleton = () => <Skeleton.Bone width={Sizes.LowerTextWidth} height={Sizes.LowerTextHeight} />;

type PriceProps = { instrument: Instrument | undefined; price?: number; testID?: string };

/**
 * A price is formatted, an untradable instrument without one gets a dash straight away, and
 * otherwise the skeleton stays until a price comes.
 */
export function WatchlistInstrumentTilePrice({ instrument, price, testID }: PriceProps) {
  const format = useInstrumentPriceFormatter(instrument);
  // Compared with false on purpose: an unknown instrument, or one whose tradable is undefined,
  // still waits for its price.
  const hasNone = instrument?.tradable === false;
  return (
    <FadeInFirst isPresent={price !== undefined || hasNone} Placeholder={PriceSkeleton}>
      <CoreText.DescriptionStrong
        lineHeight="compact"
        monospacedDigits
        textAlign="right"
        numberOfLines={1}
        adjustsFontSizeToFit
        testID={testID}
      >
        {price === undefined ? (hasNone ? Dash : ' ') : format(price)}
      </CoreText.DescriptionStrong>
    </FadeInFirst>
  );
}

type DeviationProps = { currentPrice: number | undefined; oldPrice: number | undefined; testID?: string };

/**
 * Only the current price decides between placeholder and text. A missing old price doesn't hold
 * the text back but is passed on as undefined.
 */
function Deviation({ currentPrice, oldPrice, testID = 'tile-instrument-deviation' }: DeviationProps) {
  return (
    <FadeInFirst isPresent={currentPrice !== undefined} Placeholder={DeviationSkeleton}>
      <DeviationPercentText.CaptionStrongCompact newValue={currentPrice} oldValue={oldPrice} testID={testID} />
    </FadeInFirst>
  );
}

/** The day's change, by where the reference price comes from. */
export const WatchlistInstrumentTileDeviation = {
  Chart: Deviation,
  // Each source has a component of its own, so its hook runs only where that variant is mounted.
  // Changing variant mounts another component instead of changing the order of hooks in one.
  Ws: ({ ticker, price, testID }: { ticker: string; price: number | undefined; testID?: string }) => (
    <Deviation currentPrice={price} oldPrice={useWebSocketDeviation(ticker)} testID={testID} />
  ),
  Endpoint: ({ instrument, price, testID }: { instrument: Instrument; price: number | undefined; testID?: string }) => (
    <Deviation currentPrice={price} oldPrice={useEndpointDeviation(instrument)} testID={testID} />
  ),
};
