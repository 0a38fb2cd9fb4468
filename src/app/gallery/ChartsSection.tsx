import { useEffect, useMemo, useRef, useState } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useGroup } from '@/core/centralStore/useGroup';
import { syncQuoteExternal, useInstrumentPrice } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useOnce } from '@/core/util/hooks';
import { Dash } from '@/core/util/symbols';
import { Time } from '@/core/util/time';
import { getDateTimeFormatOptionsForPeriod } from '@/features/charts/chartTime';
import { InstrumentChartIntervalSelector } from '@/features/charts/InstrumentChartIntervalSelector';
import { InstrumentLightweightChartContainer } from '@/features/charts/InstrumentLightweightChartContainer';
import { LightweightChart, type LightweightChartHandle } from '@/features/charts/LightweightChart';
import { LightweightChartContainerScrollView } from '@/features/charts/LightweightChartContainerScrollView';
import { LightweightChartContextProvider, useLightweightChartSelection } from '@/features/charts/lightweightChartPreferences';
import { PerformanceChart } from '@/features/charts/PerformanceChart';
import { PerformanceChartHeaderStats } from '@/features/charts/PerformanceChartHeaderStats';
import { performanceChartSettingsFlyout } from '@/features/charts/performanceChartSettingsFlyout';
import { useChartAppearance } from '@/features/charts/webChartAppearance';
import { ChartIntervalProperties, ChartIntervalSchema, ChartPeriodNumerical } from '@/features/instruments/candles';
import { useGetDeviationEndpoint } from '@/features/instruments/deviations';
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
  // Not one of the other sections', which have prices outside the regular hours.
  exchangeId: 99,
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
      {price === undefined ? Dash : format(price)}
    </CoreText.Heading>
  );
}

const precision = 1;

/** A CFD's, with a line for each position. */
function CfdChart({ now }: { now: number }) {
  const chart = useRef<LightweightChartHandle>(null);
  const appearance = useChartAppearance();
  const { positive, negative, white, black } = useColors();
  useEffect(() => {
    const candles = createCandles(600, 60, now / Time.SECOND).map(({ timestamp: time, open, high, low, close }) => ({
      time,
      open: open * 400,
      high: high * 400,
      low: low * 400,
      close: close * 400,
    }));
    chart.current?.setData({
      candles,
      visibleRange: null,
      dateTimeFormatOptions: getDateTimeFormatOptionsForPeriod('TEN_MINUTES'),
      positions: [
        { id: '1', options: { price: 7050, color: negative, textColor: white, text: ' BUY 4  →  −£114.40', lineStyle: 0 } },
        { id: '2', options: { price: 6500, color: positive, textColor: black, text: ' SELL 2  →  £14.60', lineStyle: 0 } },
      ],
      precision,
      newPriceFormatType: 'custom',
      customPriceFormatterProps: { languageCode: 'en', options: { minimumFractionDigits: precision, maximumFractionDigits: precision } },
      resetScroll: true,
      hasReachedEnd: true,
    });
  }, [now, positive, negative, white, black]);
  const chartConfig = useMemo(() => ({ ...appearance, chartType: 'CandleStick' as const, headerHeight: 25, isOld: false }), [appearance]);
  return (
    <CoreView height={275}>
      <LightweightChart ref={chart} chartConfig={chartConfig} onMessage={() => {}} />
    </CoreView>
  );
}

const figures = { totalValue: 12567.06, netDeposit: 11000, result: 1567.06, mwrr: 0.142 };

/** An account's, with the deposits under it. */
function ValueChart({ now }: { now: number }) {
  const [selection, setSelection] = useState<typeof figures>();
  const snapshots = useMemo(
    () =>
      createCandles(Time.HOUR / Time.SECOND, 168, now / Time.SECOND).map(({ timestamp, close }, index) => {
        const totalValue = close * 640;
        const netDeposit = 9000 + 1000 * Math.floor(index / 70);
        return {
          time: timestamp,
          value: totalValue,
          secondValue: netDeposit,
          rawData: { totalValue, netDeposit, result: totalValue - netDeposit, mwrr: 0.1 },
        };
      }),
    [now],
  );
  return (
    <CoreView gap={10} paddingVertical={20}>
      <PerformanceChartHeaderStats
        chartId="gallery"
        selectedInterval="LAST_WEEK"
        chartSelection={selection}
        realTimeSnapshot={figures}
        showSkeletons={false}
        fadeValues={false}
        firstSnapshotResult={600}
        onInfoPress={performanceChartSettingsFlyout.useOpen(() => ({ chartId: 'gallery', sourceUI: 'gallery' }))}
        valueTestId="value"
        sourceUI="gallery"
      />
      <PerformanceChart
        chartKey="gallery"
        interval="LAST_WEEK"
        snapshots={snapshots}
        livePoint={{ value: figures.totalValue, secondValue: figures.netDeposit, rawData: figures }}
        height={180}
        isLoading={false}
        hasFailed={false}
        onRetry={() => {}}
        onSelectionChanged={setSelection}
      />
    </CoreView>
  );
}

export function ChartsSection() {
  const now = useOnce(Date.now());
  const [isSeeded, setIsSeeded] = useState(false);
  useGroup(instrumentsSlice, ticker, getInstrumentsGroupInitialState());
  useEffect(() => {
    updateInstruments(parseInstruments([record]));
    let close = 0;
    for (const interval of ChartIntervalSchema.options) {
      const period = ChartIntervalProperties[interval].defaultPeriod;
      // Closing prices, as its line has them: whole candles would be brought up to date.
      const page = createCandles(ChartPeriodNumerical[period], 260, now / Time.SECOND).map(({ timestamp, close }) => ({
        timestamp,
        close,
      }));
      close = page.at(-1)!.close;
      dispatch(instrumentsSlice.actions.group.addCandles(ticker, { direction: 'buy', period, page, request: { extHours: false } }));
    }
    for (const session of ['regular', 'extended'] as const) {
      useGetDeviationEndpoint.setData({ path: { session }, query: { ticker } }, { close: 0.99 * close });
    }
    syncQuoteExternal({ ticker, buy: close, sell: close + 0.02, timestamp: now, session: 'regular' });
    setIsSeeded(true);
  }, [now]);
  // A chart that finds nothing asks the service, which answers only who is logged in.
  if (!isSeeded) return null;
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
      <CfdChart now={now} />
      <ValueChart now={now} />
    </LightweightChartContainerScrollView>
  );
}
