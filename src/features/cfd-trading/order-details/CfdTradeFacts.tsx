import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ValueText } from '@/core/ui/ValueText';
import { round } from '@/core/util/rounding';
import type { Instrument } from '@/features/instruments/instrument';
import { extractInstrumentInsignificantDigits } from '@/features/instruments/instrumentFacts';
import { useCfdTradeInstrument, useCfdTradeInstrumentProfitLoss } from '../ticket/cfdTradeHooks';
import {
  useCfdTradeExistingPositionQuantity,
  useCfdTradeIsReducingPosition,
  useCfdTradeKnownQuantity,
  useCfdTradeMarginSwapData,
  useCfdTradeSpread,
} from '../ticket/cfdTradeStore';

/** What counts as a move: of a currency pair its usual smallest step, of all else one of its currency. */
export const getPointSize = (instrument: Instrument): number =>
  instrument.type === 'FOREX' ? 10 ** (extractInstrumentInsignificantDigits(instrument) - instrument.digitsPrecision) : 1;

function Fact({ label, value, testID }: { label: string; value: string; testID: string }) {
  return (
    <CoreView flexGrow={1} flexBasis={0} accessible>
      <CoreText.TinyCaption plain numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
        {label}
      </CoreText.TinyCaption>
      <ValueText Text={CoreText.FinePrintStrong} monospacedDigits lineHeight="compact" testID={testID}>
        {value}
      </ValueText>
    </CoreView>
  );
}

/** What the order costs to open and for each night, and what a move of the price does to it. */
export function CfdTradeFacts() {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const formatPrice = useCurrencyFormatter('range-precision', instrument?.currency, 0, instrument?.digitsPrecision ?? 0);
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const formatInterest = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  const spread = useCfdTradeSpread();
  const swap = useCfdTradeMarginSwapData()?.swap;
  const pointValues = useCfdTradeInstrumentProfitLoss();
  const ordered = useCfdTradeKnownQuantity();
  const held = Math.abs(useCfdTradeExistingPositionQuantity() ?? 0);
  // What closes a position moves with no price any more.
  const closed = useCfdTradeIsReducingPosition() ? held : 0;
  if (!instrument) return null;
  const size = getPointSize(instrument);
  const point = pointValues && ordered !== undefined ? round(pointValues.loss * size * Math.max(0, ordered - closed), 2) : undefined;
  return (
    <CoreView flexDirection="row" gap={12} paddingTop={12} testID="cfd-trade-facts">
      <Fact label={translate('cfd-trade.fact.spread')} value={spread === undefined ? '–' : format(spread)} testID="fact-spread" />
      <Fact label={translate('cfd-trade.fact.overnight')} value={swap === undefined ? '–' : formatInterest(swap)} testID="fact-overnight" />
      <Fact
        label={translate('cfd-trade.fact.point', { size: formatPrice(size) })}
        value={point === undefined ? '–' : `±${format(point)}`}
        testID="fact-point"
      />
    </CoreView>
  );
}
