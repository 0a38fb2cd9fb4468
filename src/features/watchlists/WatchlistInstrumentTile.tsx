/*
 * Draws one watchlist row from a ticker: avatar, names, and on the right the price with a second
 * line under it. The row looks the instrument up itself and hands it down; the figures and the
 * chart each subscribe to the live price by ticker, so a new price redraws them and not the names.
 * In the tiles view a small chart is added, and the first close of its candles is passed on as the
 * reference for the percentage. With large text the chart is left out, whatever the view.
 */
import { memo, useMemo } from 'react';
import Svg, { Path } from 'react-native-svg';
import { useAsOf } from '@/core/l10n/useAsOf';
import type { ChartCandlesResponse } from '@/core/schemas/chartCandles';
import { useInstrumentPrice, usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, ringInside } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { filterFalsy, last } from '@/core/util/collections';
import { Time } from '@/core/util/time';
import { calculateDeviation } from '@/features/instruments/calculateDeviation';
import { useGetPreviewChartEndpoint } from '@/features/instruments/deviations';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { extractInstrumentUsesWebSocketDeviation } from '@/features/instruments/instrumentFacts';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useIsInstrumentEligibleForExtendedHoursPrices } from '@/features/instruments/marketStatus';
import { buildChartLine } from './active-watchlist/chartLine';
import { useIsInstrumentMarked } from './markedInstrument';
import { WatchlistInstrumentTileDeviation, WatchlistInstrumentTilePrice } from './WatchlistInstrumentTilePrice';
import type { WatchlistsViewMode } from './watchlistSchemas';
import { WatchlistInstrumentTilePresets as Sizes, useWatchlistInstrumentTileHeight } from './watchlistTileSizes';

type Props = {
  ticker: string;
  viewMode: WatchlistsViewMode;
  /**
   * Gets the ticker, so that a list can hand one and the same function to its rows and memo can
   * skip those whose props are unchanged. Without it the row has no press handler at all.
   */
  onPress?: (ticker: string) => unknown;
  noPressFeedback?: boolean;
};

/** A row of a watchlist. */
export const WatchlistInstrumentTile = memo(function WatchlistInstrumentTile({ ticker, viewMode, onPress, noPressFeedback }: Props) {
  // Can be undefined: the ticker then stands in for the full name, and no figures are drawn.
  const instrument = useInstrument(ticker);
  const { hover } = useColors();
  const isTextLarge = useIsTextLarge();
  const isMarked = useIsInstrumentMarked(ticker);
  return (
    <CoreRow
      height={useWatchlistInstrumentTileHeight()}
      paddingHorizontal={Sizes.Padding}
      backgroundColor="mainBackground"
      onPress={onPress && (() => onPress(ticker))}
      noPressFeedback={noPressFeedback}
      style={ringInside}
      testID={`watchlist-instrument-${ticker}`}
    >
      {isMarked && <OpenMark color={hover} />}
      <InstrumentAvatar ticker={ticker} size={Sizes.AvatarSize} round={false} />
      <CoreView flex={1} marginHorizontal={10}>
        <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={1}>
          {instrument?.fullName ?? ticker}
        </CoreText.DescriptionRegular>
        <CoreText.Caption plain lineHeight="compact" color="text2" numberOfLines={1}>
          {instrument?.shortName}
        </CoreText.Caption>
      </CoreView>
      {instrument &&
        (viewMode === 'tiles' && !isTextLarge ? <FiguresWithChart instrument={instrument} /> : <Figures instrument={instrument} />)}
    </CoreRow>
  );
});

/** Beside the list, or above it. */
const OpenMark = ({ color }: { color: ColorCode }) => (
  <CoreView
    position="absolute"
    top={3}
    bottom={3}
    left={5}
    right={5}
    borderRadius={15}
    backgroundColor={color}
    pointerEvents="none"
    testID="open-instrument-mark"
  />
);

/**
 * The least width of the figures, which keeps short prices from shifting the chart beside them.
 * Doubled, it is the limit for large text.
 */
const FIGURES_WIDTH = 78;
/** For prices in pence or of many digits the name gives way. */
const LONG_FIGURES_WIDTH = 110;
/**
 * Also handed to buildChartLine, which insets the line by half the stroke: 0.75 on each side
 * leaves 54.5 by 26.5 for the points, so the rounded ends aren't cut off.
 */
const Chart = { width: 56, height: 28, strokeWidth: 1.5 };

/** The day so far, and on to the latest price. */
function FiguresWithChart({ instrument }: { instrument: Instrument }) {
  const { ticker } = instrument;
  // Part of the request, so an instrument that becomes eligible for extended hours asks for other
  // candles.
  const session = useIsInstrumentEligibleForExtendedHoursPrices(instrument) ? 'extended' : 'regular';
  const { data: candles } = useGetPreviewChartEndpoint({ path: { session }, query: { ticker } }, { staleAfterMs: 10 * Time.MINUTE });
  // Undefined until the candles are there, and when there are none. Figures then falls back to the
  // endpoint for its reference price, and changes over once the chart has loaded.
  const oldPrice = candles?.[0]?.close;
  return (
    <>
      <CoreView width={Chart.width} height={Chart.height} marginRight={10}>
        {candles && <DayChart ticker={ticker} candles={candles} />}
      </CoreView>
      <Figures instrument={instrument} oldPrice={oldPrice} />
    </>
  );
}

function DayChart({ ticker, candles }: { ticker: string; candles: ChartCandlesResponse }) {
  const colors = useColors();
  // Old prices turn the line grey-toned through altIcon, whatever the day's change is.
  const isOld = usePricesAreOldSince() !== undefined;
  const price = useInstrumentPrice(ticker);
  const line = useMemo(() => {
    const closes = filterFalsy(candles).map(({ close }) => close);
    // The live price becomes the last point, so the line moves on between two fetches of the
    // candles. Closes of 100 and 102 with a price of 101 give three points: the range is widened
    // from 2 to 2.55 and the path is M0.8 24.4L28.0 3.6L55.3 14.0. Without a price the closes
    // stand alone, and fewer than two points give no path.
    return buildChartLine(price === undefined ? closes : [...closes, price], Chart);
  }, [candles, price]);
  // Compares the end of the line with its start: the live price, or else the last close, against
  // the first close. The colour thus follows the same two ends that the line shows.
  const colorName = calculateDeviation(price ?? last(candles)?.close, candles[0]?.close, 'text2')?.colorName ?? 'altIcon';
  return (
    <Svg aria-hidden width={Chart.width} height={Chart.height}>
      <Path
        d={line}
        fill="none"
        stroke={colors[isOld ? 'altIcon' : colorName]}
        strokeWidth={Chart.strokeWidth}
        strokeLinejoin="round"
        strokeLinecap="round"
      />
    </Svg>
  );
}

/**
 * The second line is chosen in a fixed order: nothing for an untradable instrument without a
 * price, then the time of old prices, then the percentage. An instrument that takes its deviation
 * from the socket does so even when the chart has supplied an oldPrice.
 */
function Figures({ instrument, oldPrice }: { instrument: Instrument; oldPrice?: number }) {
  const { ticker } = instrument;
  const price = useInstrumentPrice(ticker);
  const asOf = useAsOf(usePricesAreOldSince());
  // What isn't traded has no price to wait for.
  const hasPrice = price !== undefined || instrument.tradable !== false;
  // A tradable instrument without a price still reaches one of the deviation variants, which draws
  // the placeholder while it waits. The width may grow to 156 with large text and to 110
  // otherwise.
  return (
    <CoreView minWidth={FIGURES_WIDTH} maxWidth={useIsTextLarge() ? 2 * FIGURES_WIDTH : LONG_FIGURES_WIDTH} alignItems="flex-end">
      <WatchlistInstrumentTilePrice instrument={instrument} price={price} testID={`watchlist-price-${ticker}`} />
      {!hasPrice ? null : asOf && price !== undefined ? (
        <CoreText.Caption lineHeight="compact" numberOfLines={1} color="warning">
          {asOf}
        </CoreText.Caption>
      ) : extractInstrumentUsesWebSocketDeviation(instrument) ? (
        <WatchlistInstrumentTileDeviation.Ws ticker={ticker} price={price} />
      ) : oldPrice === undefined ? (
        <WatchlistInstrumentTileDeviation.Endpoint instrument={instrument} price={price} />
      ) : (
        <WatchlistInstrumentTileDeviation.Chart currentPrice={price} oldPrice={oldPrice} />
      )}
    </CoreView>
  );
}
