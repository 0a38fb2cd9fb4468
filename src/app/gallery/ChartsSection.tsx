import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useGroup } from '@/core/centralStore/useGroup';
import { syncQuoteExternal, useInstrumentPrice } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useOnce } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { InstrumentChartIntervalSelector } from '@/features/charts/InstrumentChartIntervalSelector';
import { InstrumentLightweightChartContainer } from '@/features/charts/InstrumentLightweightChartContainer';
import { LightweightChartContainerScrollView } from '@/features/charts/LightweightChartContainerScrollView';
import { LightweightChartContextProvider, useLightweightChartSelection } from '@/features/charts/lightweightChartPreferences';
import { ChartIntervalProperties, ChartIntervalSchema, ChartPeriodNumerical } from '@/features/instruments/candles';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { getInstrumentsGroupInitialState, instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { parseInstruments, updateInstruments, useInstrument } from '@/features/instruments/instrumentsStore';

const ticker = 'ALDR_GALLERY';
const record: Instrument = {
  ticker,
  shortName: 'ALDR',
  fullName: 'Alder & Finch Foods',
  type: 'STOCK',
  category: 'EQUITY',
  exchangeId: 1,
  tradable: true,
  currency: 'GBP',
  digitsPrecision: 2,
  quantityPrecision: 6,
};

/** The same walk each time. */
function createCandles(length: number, count: number, now: number) {
  let price = 15;
  return Array.from({ length: count }, (_, index) => {
    const open = price;
    price = Math.max(4, price + Math.sin(index * 1.7) * 0.16 + Math.sin(index / 9) * 0.09 + 0.012);
    const timestamp = Math.floor(now / length) * length - (count - 1 - index) * length;
    return { timestamp, open, high: Math.max(open, price) + 0.08, low: Math.min(open, price) - 0.07, close: price, volume: 1000 };
  });
}

function Price() {
  const instrument = useInstrument(ticker);
  const format = useInstrumentPriceFormatter(instrument);
  const live = useInstrumentPrice(ticker);
  const price = useLightweightChartSelection()?.candle.close ?? live;
  return (
    <CoreText.Heading monospacedDigits marginHorizontal={15} testID="chart-price">
      {price === undefined ? '-' : format(price)}
    </CoreText.Heading>
  );
}

export function ChartsSection() {
  const now = useOnce(Date.now());
  useGroup(instrumentsSlice, ticker, getInstrumentsGroupInitialState());
  useEffect(() => {
    updateInstruments(parseInstruments([record]));
    let close = 0;
    for (const interval of ChartIntervalSchema.options) {
      const period = ChartIntervalProperties[interval].defaultPeriod;
      const page = createCandles(ChartPeriodNumerical[period], 260, now / Time.SECOND);
      close = page.at(-1)!.close;
      dispatch(instrumentsSlice.actions.group.addCandles(ticker, { direction: 'buy', period, page, request: {} }));
    }
    syncQuoteExternal({ ticker, buy: close, sell: close + 0.02, timestamp: now, session: 'regular' });
  }, [now]);
  return (
    <LightweightChartContainerScrollView>
      <LightweightChartContextProvider ticker={ticker}>
        <CoreView gap={10} paddingVertical={20}>
          <Price />
          <InstrumentLightweightChartContainer ticker={ticker} />
          <CoreView marginHorizontal={15}>
            <InstrumentChartIntervalSelector ticker={ticker} />
          </CoreView>
        </CoreView>
      </LightweightChartContextProvider>
    </LightweightChartContainerScrollView>
  );
}
