/*
 * Provides the cells of an instrument table, which take a ticker and look up the rest themselves.
 * Instrument data, the exchange and the live price come through hooks inside the cells, so a new
 * price redraws the cells that use it and not the row. Alignment and padding come from the table's
 * column, and a shared wrapper applies them in the cells other than the full name.
 */
import { type ReactNode, memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { Converter } from '@/core/ui/markup/Componentify';
import type { CoreTableCellProps } from '@/core/ui/table/tableColumns';
import { DeviationPercentText } from '@/features/instruments/DeviationText';
import { useExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getMarketReadableName } from '@/features/instruments/marketNames';

/**
 * The part of the table's cell props that concerns looks. The row is left out, so the cells also
 * work for tables whose rows aren't plain tickers.
 */
type Look = Pick<CoreTableCellProps<never>, 'alignment' | 'paddingHorizontal'>;
type Props = Look & { ticker: string; converters?: readonly Converter[] };

const Cell = ({ alignment = 'center', paddingHorizontal, children }: Look & { children: ReactNode }) => (
  <CoreView alignItems={alignment} paddingHorizontal={paddingHorizontal}>
    {children}
  </CoreView>
);

/**
 * Takes the padding on the left alone, so the name can use the width up to the next column, on two
 * lines at most.
 */
export const InstrumentTableFullName = memo(function InstrumentTableFullName({
  ticker,
  fullName,
  converters,
  paddingHorizontal,
}: Props & { fullName?: string }) {
  // A name passed in comes first, as it may carry marks for the converters; then the instrument's
  // own, and the ticker while the instrument is unknown.
  const name = useInstrument(ticker)?.fullName;
  return (
    <CoreRow gap={10} paddingLeft={paddingHorizontal}>
      <InstrumentAvatar ticker={ticker} size={32} />
      <CoreText.DescriptionRegular plain converters={converters} flex={1} numberOfLines={2} lineHeight="compact">
        {fullName ?? name ?? ticker}
      </CoreText.DescriptionRegular>
    </CoreRow>
  );
});

/** With what a query has matched, where there is one. */
export const InstrumentTableShortName = memo(function InstrumentTableShortName({
  ticker,
  highlightedShortName,
  converters,
  ...look
}: Props & { highlightedShortName?: string }) {
  // The same order as for the full name: highlighted text, the instrument's short name, the
  // ticker.
  const shortName = useInstrument(ticker)?.shortName;
  return (
    <Cell {...look}>
      <CoreText.DescriptionLight plain converters={converters} color="text2" numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
        {highlightedShortName ?? shortName ?? ticker}
      </CoreText.DescriptionLight>
    </Cell>
  );
});

export const InstrumentTableExchange = memo(function InstrumentTableExchange({ ticker, ...look }: Props) {
  const translate = useTranslate();
  // Both lookups may come back empty, and then the cell keeps its place in the row without a text.
  const exchange = useExchangeForInstrument(useInstrument(ticker));
  return (
    <Cell {...look}>
      <CoreText.DescriptionLight plain color="text2" numberOfLines={1} lineHeight="compact">
        {exchange && getMarketReadableName(exchange, translate)}
      </CoreText.DescriptionLight>
    </Cell>
  );
});

export const InstrumentTablePrice = memo(function InstrumentTablePrice({ ticker, ...look }: Props) {
  // The instrument decides how the price is written, but the price itself comes separately by
  // ticker. Until the first one arrives there is a dash; a price of 0 is a real one and gets
  // formatted. The padding of 4 stands after the spread and so overrides the column's.
  const format = useInstrumentPriceFormatter(useInstrument(ticker));
  const price = useInstrumentPrice(ticker);
  return (
    // Figures need the room more than their neighbours do.
    <Cell {...look} paddingHorizontal={4}>
      <CoreText.DescriptionStrong monospacedDigits numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
        {price === undefined ? '–' : format(price)}
      </CoreText.DescriptionStrong>
    </Cell>
  );
});

/**
 * The lookup is a hook, though it stands among the props, so it has to stay unconditional. An
 * unknown instrument is passed on as it is, and the text component decides what to show for it.
 */
export const InstrumentTableDeviation = memo(function InstrumentTableDeviation({ ticker, ...look }: Props) {
  return (
    <Cell {...look}>
      <InstrumentDeviationPercentText
        instrument={useInstrument(ticker)}
        DeviationPercentTextComponent={DeviationPercentText.DescriptionLightCompact}
      />
    </Cell>
  );
});
