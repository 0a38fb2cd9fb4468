/*
 * Offers selling and buying as two segments, each with its current price, and writes the choice to
 * the ticket's store, from which the selected segment is read back. A dash takes the price's place
 * until there is a quote. Once prices are old, a line beneath tells since when, but only if a
 * price is shown at all.
 */
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentQuote, usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { getTradingDirectionLocalizationKey } from '@/core/util/tradingDirection';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useCfdTradeInstrument } from './cfdTradeHooks';
import { setCfdTradeDirection, useCfdTradeDirection } from './cfdTradeStore';

/**
 * In the order they are drawn. The ids are the directions themselves, so the pressed one goes to
 * the store as it is.
 */
const directions = ['sell', 'buy'] as const;

/** Which way, each with what it trades at now. */
export function CfdTradeDirectionControl({ marginTop }: Pick<CoreViewProps, 'marginTop'>) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const quote = useInstrumentQuote(instrument?.ticker);
  const format = useInstrumentPriceFormatter(instrument);
  const direction = useCfdTradeDirection();
  const asOf = useAsOf(usePricesAreOldSince());
  // Stands after the hooks, so that their number stays the same when a direction arrives.
  if (!direction) return null;
  return (
    <CoreView paddingHorizontal={20} marginTop={marginTop}>
      <TavoSegmentedControl
        segments={directions.map((id) => ({
          id,
          value: `${translate(getTradingDirectionLocalizationKey(id))} ${quote ? format(getInstrumentPriceByTradingDirection(id, quote)) : '–'}`,
        }))}
        selectedSegmentId={direction}
        onValueChanged={setCfdTradeDirection}
      />
      {quote && asOf && (
        <CoreText.FinePrint textAlign="center" color="warning" lineHeight="compact" marginTop={6} testID="old-prices">
          {asOf}
        </CoreText.FinePrint>
      )}
    </CoreView>
  );
}
