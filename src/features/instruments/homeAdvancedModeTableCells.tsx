import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote, getPriceFromQuote } from '@/core/socket/quotes';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { CoreTableCellPaddingHorizontal, CoreTableDefaultColumnContentComponent } from '@/core/ui/table/tableCells';
import { CfdTradingOrderDeviationArrow } from './CfdTradingOrderDeviationArrow';
import { useInstrumentPriceFormatter } from './instrumentFormatters';
import { useInstrument } from './instrumentsStore';
import { getInstrumentNameForSorting } from './instrumentTexts';

// What the tables of the advanced home have in common.

export const AdvancedHomeTableRowHeight = 50;
type CellProps = { alignment?: CoreViewProps['alignItems']; paddingHorizontal?: number };

/** A column with a button or a picture. */
export const SquareColumn = { minWidth: 50, maxWidth: 50, noDrag: true, noHide: true } as const;

export const HomeAdvancedModeTableDash = (place: CellProps) => <CoreTableDefaultColumnContentComponent text="-" {...place} />;

/** @public */
export function HomeAdvancedModeTableInstrumentPrice({ ticker, price }: { ticker: string; price?: number }) {
  const format = useInstrumentPriceFormatter(useInstrument(ticker));
  return <CoreTableDefaultColumnContentComponent text={price === undefined ? '-' : format(price)} />;
}

/** What positions of that direction are worth now, and which way the day has gone. */
export function HomeAdvancedModeTableCurrentPrice({
  ticker,
  quoteDirection,
  alignment,
  paddingHorizontal = CoreTableCellPaddingHorizontal,
}: CellProps & { ticker: string; quoteDirection: TradingDirection | undefined }) {
  const instrument = useInstrument(ticker);
  const format = useInstrumentPriceFormatter(instrument);
  // Who holds sells at the lower price.
  const price = getPriceFromQuote(useInstrumentQuote(ticker), quoteDirection === 'sell' ? 'sell' : 'buy');
  return (
    <CoreRow
      justifyContent={alignment === 'flex-start' || alignment === 'flex-end' ? alignment : 'center'}
      paddingHorizontal={paddingHorizontal}
    >
      <CfdTradingOrderDeviationArrow instrument={instrument} />
      <CoreTableDefaultColumnContentComponent text={price === undefined ? '-' : format(price)} paddingHorizontal={0} />
    </CoreRow>
  );
}

/** Positions both ways have no one price. */
export const HomeAdvancedModeTableCurrentPriceEmptyState = HomeAdvancedModeTableDash;

/** By its instrument's name; those that the catalogue lacks come first. */
export const homeAdvanceModeTableInstrumentSortBy = ({ ticker }: { ticker: string }): string => getInstrumentNameForSorting(ticker);

/** In a table's header: a square, half faded while there is nothing to do. */
export const HeaderSquareButton = ({ icon, disabled, ...props }: CoreViewProps & { icon: string }) => (
  <CoreView
    role="button"
    width={AdvancedHomeTableRowHeight}
    height={AdvancedHomeTableRowHeight}
    alignItems="center"
    justifyContent="center"
    opacity={disabled ? 0.5 : 1}
    disabled={disabled}
    {...props}
  >
    <Icon name={icon} size={26} color="icon" />
  </CoreView>
);
