/*
 * Shows how an instrument's price stands within one period: the opening and the current price
 * above a line, the lowest and the highest below it. The ticker is resolved to an instrument,
 * whose high and low figures are then narrowed to the chosen period. The current price comes
 * separately, from the quotes.
 */
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreView } from '@/core/ui/CoreView';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { type HighLowPeriod, useGetInstrumentHighLow } from '../highLow';
import { InstrumentRangeStatisticsLine, InstrumentRangeStatisticsValue } from './InstrumentPriceRangeStatistics';

export function InstrumentRangeInfoFlyoutContent({ ticker, period }: { ticker: string; period: HighLowPeriod }) {
  const instrument = useInstrument(ticker);
  const highLow = useGetInstrumentHighLow(instrument).data?.[period];
  const price = useInstrumentPrice(ticker);
  // Hooks have to run in the same order on each render, so this exit comes after them. The price
  // is not among its conditions: a missing quote doesn't hold back the rest.
  if (!instrument || !highLow) return null;
  const right = { alignItems: 'flex-end' } as const;
  return (
    <CoreView padding={20} gap={20}>
      <CoreView flexDirection="row" justifyContent="space-between">
        <InstrumentRangeStatisticsValue lKey="instrument.stats.section.open" instrument={instrument} value={highLow.open} />
        <InstrumentRangeStatisticsValue lKey="instrument.stats.section.now" instrument={instrument} value={price} style={right} />
      </CoreView>
      <CoreView paddingTop={10}>
        <InstrumentRangeStatisticsLine instrument={instrument} highLow={highLow} />
      </CoreView>
      <CoreView flexDirection="row" justifyContent="space-between">
        <InstrumentRangeStatisticsValue lKey="instrument.stats.section.low" instrument={instrument} value={highLow.low} />
        <InstrumentRangeStatisticsValue lKey="instrument.stats.section.high" instrument={instrument} value={highLow.high} style={right} />
      </CoreView>
    </CoreView>
  );
}
