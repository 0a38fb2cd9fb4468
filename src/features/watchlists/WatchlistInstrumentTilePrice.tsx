import { CoreText } from '@/core/ui/CoreText';
import { Skeleton } from '@/core/ui/Skeleton';
import { useEndpointDeviation, useWebSocketDeviation } from '@/features/instruments/deviations';
import { DeviationPercentText } from '@/features/instruments/DeviationText';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { FadeInFirst } from './list/FadeInFirst';
import { WatchlistInstrumentTileSkeletonPresets as Sizes } from './watchlistTileSizes';

const PriceSkeleton = () => <Skeleton.Bone width={Sizes.RightUpperTextWidth} height={Sizes.UpperTextHeight} />;
const DeviationSkeleton = () => <Skeleton.Bone width={Sizes.LowerTextWidth} height={Sizes.LowerTextHeight} />;

type PriceProps = { instrument: Instrument | undefined; price?: number; testID?: string };

export function WatchlistInstrumentTilePrice({ instrument, price, testID }: PriceProps) {
  const format = useInstrumentPriceFormatter(instrument);
  return (
    <FadeInFirst isPresent={price !== undefined} Placeholder={PriceSkeleton}>
      <CoreText.DescriptionStrong
        lineHeight="compact"
        monospacedDigits
        textAlign="right"
        numberOfLines={1}
        adjustsFontSizeToFit
        testID={testID}
      >
        {price === undefined ? ' ' : format(price)}
      </CoreText.DescriptionStrong>
    </FadeInFirst>
  );
}

function Deviation({ currentPrice, oldPrice }: { currentPrice: number | undefined; oldPrice: number | undefined }) {
  return (
    <FadeInFirst isPresent={currentPrice !== undefined} Placeholder={DeviationSkeleton}>
      <DeviationPercentText.CaptionStrongCompact newValue={currentPrice} oldValue={oldPrice} testID="tile-instrument-deviation" />
    </FadeInFirst>
  );
}

/** The day's change, by where the reference price comes from. */
export const WatchlistInstrumentTileDeviation = {
  Chart: Deviation,
  Ws: ({ ticker, price }: { ticker: string; price: number | undefined }) => (
    <Deviation currentPrice={price} oldPrice={useWebSocketDeviation(ticker)} />
  ),
  Endpoint: ({ instrument, price }: { instrument: Instrument; price: number | undefined }) => (
    <Deviation currentPrice={price} oldPrice={useEndpointDeviation(instrument)} />
  ),
};
