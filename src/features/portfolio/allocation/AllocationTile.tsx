/*
 * Draws one rectangle of the allocation map. Tile looks at the item's type and hands over to an
 * instrument tile, to a plain tile with three dots for the others, or to nothing. An instrument
 * tile doesn't read its live quote directly: QuoteUpdater, mounted inside it, writes the quote
 * into allocationPrices of the tab store, and the tile reads the price back from there. That price
 * and the daily reference give a deviation, which sets the background, the text colour and the
 * figure shown. The tile's size decides how many lines of text it gets.
 */
import { memo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocused } from '@/core/layout/screenFocus';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { repeat } from '@/core/ui/repeat';
import { TavoCircle } from '@/core/ui/TavoCircle';
import { usePrevious, useValueDidUpdate } from '@/core/util/hooks';
import { calculateDeviation } from '@/features/instruments/calculateDeviation';
import { useInstrumentDailyDeviation } from '@/features/instruments/deviations';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import type { AllocationItem } from '@/store/account/accountFigures';
import { useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { useDetachedRelatedOpenScreenBehaviour, useOpenInstrumentFromEquityPortfolio } from '../invest/equityPortfolioTab';
import { type ColorNuances, getNuance } from './colorNuances';
import { equityPortfolioAllocationScreen } from './equityPortfolioAllocationScreen';
import { useFormatShare } from './useFormatShare';

type Size = { width: number; height: number };
type Nuances = { backgrounds: ColorNuances; texts: ColorNuances };

/**
 * The keys of this table make up Variant, so a size added here is accepted by TileText at once,
 * but no tile uses it until getVariant can return it.
 */
const fonts = {
  large: { fontSize: 17, lineHeight: 22, weight: 600 },
  medium: { fontSize: 13, lineHeight: 17, weight: 500 },
  small: { fontSize: 10, lineHeight: 13, weight: 500 },
} as const;
type Variant = keyof typeof fonts;

export const getTileTextFontSize = (variant: Variant): number => fonts[variant].fontSize;
export const getTileTextLineHeight = (variant: Variant): number => fonts[variant].lineHeight;
export const getTileTextWeight = (variant: Variant) => fonts[variant].weight;

/**
 * The remaining props are spread last, so a caller can override any default but the colour, which
 * is taken out first and falls back to 'text1'. The font multiplier of 1 keeps the text from
 * growing with the system's font size, as the limits in getVariant are fixed and take no account
 * of it.
 */
export function TileText({ variant, color, ...props }: CoreTextProps & { variant: Variant }) {
  return (
    <CoreText.Master
      plain
      numberOfLines={1}
      adjustsFontSizeToFit
      monospacedDigits
      selectable={false}
      maxFontSizeMultiplier={1}
      textAlign="center"
      maxWidth="100%"
      color={color ?? 'text1'}
      fontSize={getTileTextFontSize(variant)}
      lineHeight={getTileTextLineHeight(variant)}
      weight={getTileTextWeight(variant)}
      {...props}
    />
  );
}

/** Hands on the quotes that others follow; those that nobody follows are asked for from time to time. */
export function QuoteUpdater({ ticker }: { ticker: string }): null {
  const isFocused = useIsFocused();
  const wasFocused = usePrevious(isFocused);
  // Without focus no ticker is passed, so a tile on a screen out of sight follows no quote.
  const price = useInstrumentPrice(isFocused ? ticker : undefined, { joinRoom: false });
  useValueDidUpdate(price, () => {
    // A new price is stored only if the screen had focus before as well, and a price of 0 is
    // dropped like a missing one. The store is reached through getState, so this component doesn't
    // render again when prices in it change.
    if (price && wasFocused) useEquityPortfolioTabStore.getState().setAllocationPrices({ [ticker]: price });
  });
  return null;
}

/** Smaller tiles say less. */
const getVariant = ({ width, height }: Size): Variant | undefined => {
  // Both sides must reach the limit: a tile of 200 by 40 is too low for 'large' and 'medium' and
  // gets 'small'. One that is 30 wide gets undefined at any height and shows its colour without
  // text.
  if (width >= 110 && height >= 80) return 'large';
  if (width >= 62 && height >= 48) return 'medium';
  return width >= 34 && height >= 18 ? 'small' : undefined;
};

type TileProps = Size & Nuances & { ticker: string; percent: number };

const InstrumentTile = memo(function InstrumentTile({ ticker, percent, width, height, backgrounds, texts }: TileProps) {
  const instrument = useInstrument(ticker);
  // The selector picks this ticker's price alone, so a quote for another ticker doesn't make this
  // tile render.
  const price = useEquityPortfolioTabStore(({ allocationPrices }) => allocationPrices[ticker]);
  const reference = useInstrumentDailyDeviation(instrument);
  const open = useOpenInstrumentFromEquityPortfolio();
  const formatChange = usePercentFormatter('const-precision', 2, 'exceptZero');
  const formatShare = useFormatShare();
  const deviation = calculateDeviation(price, reference, 'text1');
  // The deviation is a fraction, while the nuances are chosen by percent: 0.0125 becomes 1.25.
  // With no deviation the change counts as 0, which gives the neutral colour.
  const change = (deviation?.percent ?? 0) * 100;
  // A small tile shows the name, a medium one adds the change, a large one the share too. The
  // label for screen readers holds name, share and change at any size, with a dash for an unknown
  // change.
  const variant = getVariant({ width, height });
  const name = instrument?.shortName ?? ticker;
  const color = getNuance(texts, change) as ColorCode;
  return (
    <CoreView
      width={width}
      height={height}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal={4}
      backgroundColor={getNuance(backgrounds, change) as ColorCode}
      onPress={() => open(ticker, 'portfolio-allocation')}
      aria-label={`${instrument?.fullName ?? ticker}, ${formatShare(percent)}, ${deviation ? formatChange(deviation.percent) : '–'}`}
      testID={`allocation-tile-${ticker}`}
    >
      <QuoteUpdater ticker={ticker} />
      {variant && <TileText variant={variant}>{name}</TileText>}
      {deviation && variant && variant !== 'small' && (
        <TileText variant={variant === 'large' ? 'medium' : 'small'} color={color}>
          {formatChange(deviation.percent)}
        </TileText>
      )}
      {variant === 'large' && <TileText variant="small">{formatShare(percent)}</TileText>}
    </CoreView>
  );
});

function OthersTile({ width, height }: Size) {
  const behaviour = useDetachedRelatedOpenScreenBehaviour();
  return (
    <CoreRow
      width={width}
      height={height}
      justifyContent="center"
      gap={2}
      backgroundColor="altBackground"
      aria-label={useTranslate()('label.more-details')}
      onPress={() => void equityPortfolioAllocationScreen.open({ sourceUI: 'others-tile' }, { behaviour })}
      testID="allocation-tile-others"
    >
      {repeat(3, <TavoCircle size={3} color="icon" filled />)}
    </CoreRow>
  );
}

/**
 * The nuances go to instrument tiles alone; the others' tile has a fixed background, as it stands
 * for no single price.
 */
export function Tile({ item, ...props }: Size & Nuances & { item: AllocationItem }) {
  if (item.type === 'instrument') return <InstrumentTile {...props} ticker={item.ticker} percent={item.percent} />;
  return item.type === 'others' ? <OthersTile width={props.width} height={props.height} /> : null;
}
