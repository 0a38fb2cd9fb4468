/*
 * Turns the stored candles of one ticker into messages for a chart page, and the page's events
 * into a selection, a scroll state and further fetches. The outer component joins the ticker's
 * store group and mounts the inner one, whose effects fetch candles into the store. When they
 * change there, a child without output calls `draw`, which sends either the whole list or just its
 * changed tail, depending on what `sent` remembers. The chart is revealed once the transition is
 * over and the page has reported that it has drawn, or when there is nothing to draw.
 */
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { dispatch, getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { useGroup } from '@/core/centralStore/useGroup';
import { useDisplayConversionCurrency } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsFocused } from '@/core/layout/screenFocus';
import { getQuote, usePricesAreOldSince } from '@/core/socket/quotes';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { last } from '@/core/util/collections';
import { useCustomerFact } from '@/core/util/customerFacts';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import {
  type Candle,
  ChartCandleNextPageSize,
  ChartCandlesInitialPageSize,
  type ChartCandlesState,
  type ChartInterval,
  type ChartPeriod,
} from '@/features/instruments/candles';
import { useInstrumentDailyDeviation } from '@/features/instruments/deviations';
import { selectDeviationForPeriod } from '@/features/instruments/deviationsSlice';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import {
  selectAreInstrumentCandlesLoading,
  getInstrumentChartDataByPeriod,
  getInstrumentLightweightChartCandles,
  getInstrumentsGroupInitialState,
  instrumentsSlice,
} from '@/features/instruments/instrumentsSlice';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useIsInstrumentEligibleForExtendedHoursPrices } from '@/features/instruments/marketStatus';
import { usePositionsForInstrument } from '@/store/account/positions';
import { ChartDescription, getChartFigures } from './ChartDescription';
import {
  ChartContainerSkeletonMarginBottom,
  ChartContainerSkeletonMarginTop,
  ChartHeaderHeight,
  DefaultChartDirection,
  getLightweightChartHeight,
} from './chartDimensions';
import type { ChartConfig, LightweightChartEvent, PageCandle } from './chartProtocol';
import {
  createChartTimestampConverter,
  getDailySessionStart,
  getDateTimeFormatOptionsForPeriod,
  getVisibleRangeForInterval,
} from './chartTime';
import { CandleUpdater } from './instrument-chart/CandleUpdater';
import { loadChartPage } from './instrument-chart/ChartPage';
import { getInstrumentChartPositions } from './instrument-chart/instrumentChartPositions';
import { useLightweightChartContainerScrollProps } from './instrument-chart/useLightweightChartContainerScrollProps';
import { LightweightChart, type LightweightChartHandle } from './LightweightChart';
import { useLightweightChartState, useSetLightweightChartSelection, useSetLightweightScrollState } from './lightweightChartPreferences';
import { useChartAppearance } from './webChartAppearance';

/**
 * The state that both selectors need, taken from their own signatures so that it follows them.
 */
type Root = Parameters<typeof getInstrumentChartDataByPeriod>[0] & Parameters<typeof selectDeviationForPeriod>[0];

/** How long a screen takes to come: the page would hold it up. */
const SCREEN_TRANSITION = 300;
/** Before the candles that are missing are asked for again. */
const PAUSE_AFTER_FAILURE = 5 * Time.SECOND;
/** As the instrument's page has it at its sides. */
const SIDE_MARGIN = 15;

export type InstrumentLightweightChartContainerProps = {
  ticker: string;
  /** Of the plot, where the place decides instead of the window. */
  height?: number;
  /** Shown elsewhere: nothing is fetched. */
  chartHidden?: boolean;
};

/** The candles as they stand beside the price: whatever came last, the latest one closes at it. */
function closeAtPrice(ticker: string, candle: Candle): Candle {
  // A candle with high 10, low 8 and close 9 at a price of 10.5 comes back with close and high at
  // 10.5 and its low still 8. The change goes into a copy, since the candle belongs to the store.
  // Without a quote the candle returns as it is.
  const price = getQuote(ticker)?.buy;
  if (price === undefined || price === candle.close) return candle;
  const { high, low } = candle;
  return { ...candle, close: price, high: high && Math.max(high, price), low: low && Math.min(low, price) };
}

/** An instrument's price over time, with the customer's positions in it. Inside a `LightweightChartContextProvider` it tells the page what the finger points at. */
export function InstrumentLightweightChartContainer({ ticker, height, chartHidden = false }: InstrumentLightweightChartContainerProps) {
  useGroup(instrumentsSlice, ticker, getInstrumentsGroupInitialState());
  const { type } = useLightweightChartState(ticker);
  // Whatever belongs to another instrument or kind of chart goes with it.
  return chartHidden ? null : <Content key={`${ticker} ${type}`} ticker={ticker} height={height} />;
}

/**
 * The key above mounts this anew for another ticker or chart type, so its state and refs start
 * fresh. A change of period does not, which is why the period is compared and reset by hand below.
 */
function Content({ ticker, height }: { ticker: string; height?: number }) {
  const chart = useRef<LightweightChartHandle>(null);
  const { period, interval, type } = useLightweightChartState(ticker);
  const instrument = useInstrument(ticker);
  const container = useContainerDimensions();
  const colors = useColors();
  const appearance = useChartAppearance();
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const isOld = usePricesAreOldSince() !== undefined;
  const isFocused = useIsFocused();
  const extendedHours = useIsInstrumentEligibleForExtendedHoursPrices(instrument) ?? false;
  const setScrollState = useSetLightweightScrollState();
  const setSelection = useSetLightweightChartSelection();
  const [isTransitionOver, setIsTransitionOver] = useState(false);
  const [isDrawn, setIsDrawn] = useState(false);
  // What the page last said about having drawn. `isDrawn` also turns false while candles are
  // missing, and `draw` restores it from here.
  const hasPageDrawn = useRef(false);
  const [hasFailed, setHasFailed] = useState(false);
  // First pages in a row that came back incomplete; it sets the pause before the next try and
  // returns to 0 with a complete one.
  const [failures, setFailures] = useState(0);
  const [scaleWidth, setScaleWidth] = useState(0);

  const tradingType = useCustomerFact('tradingType');
  const currencyCode = useCustomerFact('currencyCode');
  const conversionCurrency = useDisplayConversionCurrency();
  const showsPositions = useLocalStorageValue(appLocalStorage, 'shouldShowPositionsOnChart');
  const held = usePositionsForInstrument(ticker, { sorted: true });
  // Keeps its identity until an input changes, because `Drawing` draws again for a new list. The
  // shared empty array does the same while positions are hidden.
  const positions = useMemo(
    () =>
      tradingType && showsPositions
        ? getInstrumentChartPositions(
            held,
            instrument?.quantityPrecision,
            tradingType,
            currencyCode,
            colors,
            translate,
            languageCode,
            conversionCurrency,
          )
        : EmptyArray,
    [tradingType, showsPositions, held, instrument, currencyCode, colors, translate, languageCode, conversionCurrency],
  );

  // One selector for both subscriptions and single reads, so that they agree on period and chart
  // type.
  const readCandles = useCallback(
    (state: Root) => getInstrumentLightweightChartCandles(state, ticker, period, type),
    [ticker, period, type],
  );
  // Undefined means that no list is there yet, 'nothing' that the list is empty. Reduced to a
  // word, the value stays the same while a quote merely changes a candle.
  const content = useReduxState((state: Root) => {
    const candles = readCandles(state);
    return candles && (candles.length > 0 ? 'candles' : 'nothing');
  });
  const isLoading = useReduxState((state: Root) => selectAreInstrumentCandlesLoading(state, ticker));
  // Another span's candles are on their way, and the page still has those of the last one.
  useEffect(() => {
    if (content === undefined) setIsDrawn(false);
  }, [content]);

  // The period on show now, for answers that arrive late: their closure still has the period they
  // were asked for.
  const shownPeriod = useRef(period);
  // The failure and the selected candle belong to the period that has just been left.
  useValueDidUpdate(period, () => {
    shownPeriod.current = period;
    setHasFailed(false);
    setSelection(undefined);
  });
  const fetchCandles = useEventCallback((isFirstPage: boolean) => {
    // The customer may have gone on to another span meanwhile.
    const sameSeries = (run: () => void) => shownPeriod.current === period && run();
    // The list runs from old to new, so its first timestamp is where the next older page has to
    // end.
    const oldest = getReduxState(readCandles)?.[0]?.timestamp;
    const options = {
      period,
      direction: DefaultChartDirection,
      chartType: type,
      count: isFirstPage ? ChartCandlesInitialPageSize : ChartCandleNextPageSize,
      to: isFirstPage ? undefined : oldest,
      extendedHours,
      completion: (isIncomplete: boolean) =>
        sameSeries(() => {
          // An empty list counts as an answer. When a refresh fails while older candles are still
          // in the store, they stay on show and no error replaces them.
          setHasFailed(!getReduxState(readCandles));
          // Older ones are asked for again by who scrolls there.
          if (isFirstPage) setFailures((count) => (isIncomplete ? count + 1 : 0));
        }),
    };
    dispatch(instrumentsSlice.actions.group.fetchCandles(ticker, options));
  });

  // Loading the page begins at once, while the chart itself mounts only after the transition. The
  // selection is kept outside this component, so it has to be cleared on leaving.
  useEffect(() => {
    void loadChartPage();
    const timer = setTimeout(() => setIsTransitionOver(true), SCREEN_TRANSITION);
    return () => {
      clearTimeout(timer);
      setSelection(undefined);
    };
  }, [setSelection]);

  // Also on the way back from the background and after an outage: what happened meanwhile is missing.
  // The group keeps what comes: it must be there first.
  const hasGroup = useReduxState((state: Root) => getInstrumentChartDataByPeriod(state, ticker) !== undefined);
  // Without a connection somebody has to fail, or the placeholder would stay.
  const canFetch = hasGroup && isFocused && !!instrument && (!isOld || content === undefined);
  // `isOld`, `extendedHours` and `period` are not read here but must start a new fetch when they
  // change. With candles on show, an outage turns `canFetch` off and its end turns it on again.
  // Without candles it stays on throughout, and only `isOld` tells of the change.
  useEffect(() => {
    if (canFetch) fetchCandles(true);
  }, [canFetch, isOld, extendedHours, period, fetchCandles]);

  useEffect(() => {
    // The pause doubles with each failure: 5, 10, 20 and 40 seconds, then a minute at most.
    // Another incomplete answer raises the count, which runs this effect again. Losing focus
    // clears the timer.
    if (!canFetch || failures === 0) return;
    const timer = setTimeout(() => fetchCandles(true), Math.min(PAUSE_AFTER_FAILURE * 2 ** (failures - 1), Time.MINUTE));
    return () => clearTimeout(timer);
  }, [canFetch, failures, fetchCandles]);

  // As the figures beside the chart count: the day from the last close, and so whatever has no span of its own.
  const lastClose = useInstrumentDailyDeviation(interval === undefined || interval === 'day' ? instrument : undefined);
  const startOfSpan = useReduxState((state: Root) => selectDeviationForPeriod(state, ticker, period)?.from);
  // The last close wins where it is known, then the start of the period. With neither, the
  // reference stays undefined.
  const reference = lastClose ?? startOfSpan;

  const precision = instrument?.digitsPrecision ?? 2;
  // What the page was last given. `draw` compares against it to tell whether an update is enough.
  // It is a ref because writing it must not cause a render.
  const sent = useRef<{
    to?: LightweightChartHandle;
    period?: ChartPeriod;
    series?: ChartCandlesState;
    language?: string;
    offset?: number;
  }>({});

  const toPageCandle = (candle: Candle, convert: (timestamp: number) => number): PageCandle => ({
    time: convert(candle.timestamp),
    open: candle.open,
    high: candle.high,
    low: candle.low,
    close: candle.close,
    volume: candle.volume,
  });

  /** The whole list after a page has come; otherwise just the candles that a quote has changed. */
  const draw = useEventCallback(() => {
    const series = getReduxState((state: Root) => getInstrumentChartDataByPeriod(state, ticker))?.buy[period];
    const candles = getReduxState(readCandles);
    const latest = candles && last(candles);
    // Nothing is noted in `sent` on this way out, so the next call that finds everything in place
    // still sends the whole list.
    if (!series || !candles || !latest || !chart.current) return;
    const convert = createChartTimestampConverter(period, latest.timestamp);
    // How far the converter moves the latest candle: if 1000 becomes 1060, the offset is 60.
    // Another offset at a later call means that the times already sent no longer fit.
    const offset = convert(latest.timestamp) - latest.timestamp;
    // A page that is there again after a failure has nothing.
    const isSameChart = sent.current.to === chart.current && sent.current.period === period;
    // Turning extended hours on or off makes it another series, to be sent in full and with its
    // scroll reset, as for a new period.
    const before = isSameChart && sent.current.series?.extHours === series.extHours ? sent.current.series : undefined;
    // Without `before` the first comparison already fails, since `candles` has at least one entry
    // here; the later ones may therefore read it unchecked. Older candles put in front change the
    // first timestamp and so lead to a full list.
    const isSameList =
      before?.candles[0]?.timestamp === candles[0]?.timestamp &&
      before?.latestFetchedCandleTimestamp === series.latestFetchedCandleTimestamp &&
      before.hasReachedEnd === series.hasReachedEnd &&
      before.candles.length <= candles.length &&
      sent.current.language === languageCode &&
      // Where the clocks have changed, all candles move.
      sent.current.offset === offset;
    // Written only after the comparison above has read the old values.
    sent.current = { to: chart.current, period, series, language: languageCode, offset };

    if (isSameList) {
      // No new list goes out here, so the page's earlier report of having drawn still counts.
      setIsDrawn(hasPageDrawn.current);
      // Starts with the last candle already sent, as it may have changed since. If 100 were sent
      // and there are 102 now, the indexes 99, 100 and 101 go out, oldest first.
      for (const candle of candles.slice(before.candles.length - 1)) {
        const shown = candle === latest ? closeAtPrice(ticker, candle) : candle;
        chart.current.update({ candle: toPageCandle(shown, convert), positions, precision, reference });
      }
      return;
    }
    const range = getVisibleRangeForInterval(interval, candles, getDailySessionStart(candles));
    // The range passes through the same converter as the candles, or the two would not match. When
    // older candles were added, `before` is set and the page is not told to reset its scroll.
    chart.current.setData({
      candles: [...candles.slice(0, -1), closeAtPrice(ticker, latest)].map((candle) => toPageCandle(candle, convert)),
      visibleRange: range && { from: convert(range.from), to: convert(range.to) },
      dateTimeFormatOptions: getDateTimeFormatOptionsForPeriod(period),
      positions,
      precision,
      newPriceFormatType: 'custom',
      customPriceFormatterProps: {
        languageCode: appearance.languageCode,
        options: { minimumFractionDigits: precision, maximumFractionDigits: precision },
      },
      resetScroll: !before,
      hasReachedEnd: series.hasReachedEnd,
      reference,
    });
  });

  const handleMessage = (event: LightweightChartEvent) => {
    switch (event.type) {
      case 'loaded':
      case 'drawn':
        // 'loaded' takes the flag back and 'drawn' sets it, so a page that restarts is covered by
        // the placeholder until it has drawn again.
        hasPageDrawn.current = event.type === 'drawn';
        // A page that starts anew has lost the finger.
        if (event.type === 'loaded') setSelection(undefined);
        return setIsDrawn(hasPageDrawn.current);
      case 'scrollStateChanged':
        return setScrollState(event.data);
      case 'priceScaleWidthChanged':
        return setScaleWidth(event.data);
      case 'candleSelected': {
        const candles = getReduxState(readCandles) ?? EmptyArray;
        // The page names a candle by its index, which fits the store's list because `draw` sends
        // that in the same order and without gaps. Whatever is not a number becomes -1, finds no
        // candle and clears the selection.
        const candleIndex = typeof event.data === 'number' ? event.data : -1;
        const candle = candles[candleIndex];
        if (!candle) return setSelection(undefined);
        const span = getVisibleRangeForInterval(interval ?? 'day', candles, getDailySessionStart(candles));
        // With a span from 1000, a candle at 900 gets no reference. One at 1000 gets the chart's
        // reference or, if there is none, the close of the first candle loaded.
        const isBeforeSpan = !!span && candle.timestamp < span.from;
        return setSelection({ candle, candleIndex, reference: isBeforeSpan ? undefined : (reference ?? candles[0]!.close) });
      }
      case 'loadMoreChartData': {
        // Asks by the series the page was last given. While a fetch is running, or once the end of
        // the history is reached, the request is dropped.
        const { series } = sent.current;
        if (!isLoading && series && !series.hasReachedEnd) fetchCandles(false);
        return;
      }
      case 'error':
        setSelection(undefined);
        return setHasFailed(true);
    }
  };

  const chartHeight = height ?? getLightweightChartHeight(container);
  // The chart sends its configuration again for each new object, so this one changes only with its
  // inputs.
  const chartConfig = useMemo(
    (): ChartConfig => ({ ...appearance, chartType: type, headerHeight: ChartHeaderHeight, isOld }),
    [appearance, type, isOld],
  );
  const scrollProps = useLightweightChartContainerScrollProps(scaleWidth);
  // Placeholder and chart share this height, and `Retry` reaches the same sum through its margin,
  // so what lies below does not move.
  const area = { height: chartHeight + ChartHeaderHeight };

  if (hasFailed) {
    // With content in the store, even 'nothing', it is enough to mount the chart again. Otherwise
    // the candles are fetched, and the completion clears the failure once they are there.
    const retry = () => (content ? setHasFailed(false) : fetchCandles(true));
    return <Retry onRetry={retry} isLoading={isLoading} flex="unset" height={chartHeight} marginTop={ChartHeaderHeight} />;
  }
  // An empty list needs no page, so it does not wait for one to draw.
  const isReady = isTransitionOver && (content === 'nothing' || (content === 'candles' && isDrawn));
  return (
    <CoreAnimations.FadeInOut drawsAhead condition={isReady} FalseComponent={Placeholder} {...area}>
      <CandleUpdater ticker={ticker} period={period} direction={DefaultChartDirection} />
      {isTransitionOver && content === 'nothing' && (
        <CoreView flex={1} alignItems="center" justifyContent="center" marginTop={ChartHeaderHeight}>
          <CoreText.ContentLight>{translate('ChartBaseViewParent.noData')}</CoreText.ContentLight>
        </CoreView>
      )}
      {/* The page starts while the candles are still on their way. */}
      {isTransitionOver && content !== 'nothing' && (
        <Described {...{ ticker, readCandles, interval, reference, formatPrice }} title={instrument?.fullName ?? ticker}>
          <LightweightChart
            {...scrollProps}
            ref={chart}
            chartConfig={chartConfig}
            onMessage={handleMessage}
            onError={() => setHasFailed(true)}
            testID={`instrument-lightweight-chart-${type}`}
          />
          <Drawing {...{ readCandles, draw, positions, languageCode, reference }} />
        </Described>
      )}
    </CoreAnimations.FadeInOut>
  );
}

const Placeholder = () => (
  <Skeleton.Container flex={1} marginTop={ChartContainerSkeletonMarginTop} marginBottom={ChartContainerSkeletonMarginBottom}>
    <Skeleton.Bone flex={1} marginHorizontal={SIDE_MARGIN} borderRadius={20} />
  </Skeleton.Container>
);

/**
 * Undefined until a list is there; otherwise oldest first and possibly empty.
 */
type ReadCandles = (state: Root) => Candle[] | undefined;

/** Follows the quotes on its own: nothing around the chart is drawn anew. */
function Drawing({
  readCandles,
  draw,
  ...others
}: {
  readCandles: ReadCandles;
  draw: () => void;
  positions: unknown;
  languageCode: string;
  reference: number | undefined;
}) {
  const candles = useReduxState(readCandles);
  // The values beside `draw` are only triggers; `draw` reads what it needs itself. On mount the
  // effect runs after the chart's ref is attached, so the first call can already reach it.
  useEffect(draw, [draw, candles, others.positions, others.languageCode, others.reference]);
  return null;
}

type DescribedProps = {
  ticker: string;
  readCandles: ReadCandles;
  interval: ChartInterval | undefined;
  reference: number | undefined;
  formatPrice: (price: number) => string;
  title: string;
  children: ReactNode;
};

/**
 * Subscribes to the candles here, so that a quote renders the description again and not the whole
 * container.
 */
function Described({ ticker, readCandles, interval, reference, formatPrice, title, children }: DescribedProps) {
  const candles = useReduxState(readCandles) ?? EmptyArray;
  // Without a visible range the start falls to 0, and all loaded candles count.
  const from = getVisibleRangeForInterval(interval, candles, getDailySessionStart(candles))?.from ?? 0;
  const closes = candles.filter(({ timestamp }) => timestamp >= from).map(({ close }) => close);
  // Ends the figures at the current price, as the drawn chart does: closes of 10, 11 and 12 with a
  // quote of 12.5 become 10, 11 and 12.5. `closes` is a fresh array, so the store stays untouched.
  if (closes.length > 0) closes[closes.length - 1] = getQuote(ticker)?.buy ?? closes.at(-1)!;
  return (
    <ChartDescription title={title} formatValue={formatPrice} figures={getChartFigures(closes, reference)}>
      {children}
    </ChartDescription>
  );
}
