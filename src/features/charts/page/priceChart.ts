/*
 * Draws prices as a line or as candles and tells the app what the customer does with them. The
 * first `configure` makes the chart, `setData` replaces the whole list and `update` changes or
 * adds its latest bar; calls that come before what they build on do nothing. The library fetches
 * its bars from the same `bars` list that the functions here read. Lines of positions, labels and
 * the selected point are one overlay, which `drawMarks` makes anew from the shared state.
 * Scrolling, zooming and resizing lead back to `follow` or `fitView`, so that the app's view of
 * the scroll state stays current.
 */
import {
  type Chart,
  type DeepPartial,
  type KLineData,
  type OverlayCreateFiguresCallbackParams,
  type OverlayFigure,
  type Styles,
  init,
  registerOverlay,
} from 'klinecharts';
import type { ChartConfig, ChartData, ChartUpdate, LightweightChartEvent, PageCandle } from '../chartProtocol';
import { FONT, PANE, createTicksBesidePrice, fade, getChartStyles, getLabelHeight, grow } from './chartStyles';
import { startScrubbing } from './scrub';

/** Between the last point and the edge, so that its dot is whole. */
const RIGHT_GAP = 12;
/**
 * Widths are estimated from the number of letters, not measured. This one is for text of size 12,
 * the next for the pills' size 11, both before `grow`.
 */
const LETTER_WIDTH = 6.8;
const PILL_LETTER_WIDTH = 5.8;
/** In view when nobody says which span of time should be. */
const CANDLES_IN_VIEW = 90;
const WIDEST_CANDLE = 14;
/**
 * So many pixels away from its resting place still count as not scrolled.
 */
const SCROLLED = 8;

type Bar = KLineData & { second?: number };
/**
 * The app counts in seconds, the library in milliseconds. A candle with nothing but a time of 60
 * and a close of 5 becomes a flat bar at 60000 whose four prices are 5.
 */
const toBar = ({ time, close, open = close, high = close, low = close, volume, second }: PageCandle): Bar => ({
  timestamp: time * 1000,
  open,
  high,
  low,
  close,
  volume,
  second,
});

/**
 * The library makes a formatter for dates, of which this chart shows none but its own. A page's first one takes a large part of its
 * whole start.
 */
function initWithoutDates(...options: Parameters<typeof init>): ReturnType<typeof init> {
  const { DateTimeFormat } = Intl;
  // Called with `new`, a function that returns an object yields that object, so the library finds
  // the time zone it asks for.
  const none = function () {
    return { resolvedOptions: () => ({ timeZone: 'UTC' }) };
  };
  // `init` runs to its end before other code can see the replacement, and the real one returns
  // even if it throws.
  try {
    Intl.DateTimeFormat = none as unknown as typeof DateTimeFormat;
    return init(...options);
  } finally {
    Intl.DateTimeFormat = DateTimeFormat;
  }
}

export function createPriceChart(root: HTMLElement, tell: (event: LightweightChartEvent) => void) {
  let chart: Chart | undefined;
  // Has no value until `configure`: `isArea` and `isWhole` would fail before that.
  let config: ChartConfig;
  let data: ChartData | undefined;
  // Handed to the library as it is, which adds later bars to this very list.
  let bars: Bar[] = [];
  // Does nothing until the library subscribes and hands over its callback.
  let push: (bar: Bar) => void = () => {};
  let selected: number | undefined;
  let scrollState = 'not-scrolled';
  let scaleWidth = 0;
  let askedAt = 0;
  let formatPrice: (price: number) => string = String;
  let formatDate: (time: number) => string = String;

  const isArea = () => config.chartType !== 'CandleStick';
  /** An interval is shown whole: there is nothing beside it. */
  const isWhole = () => config.chartType === 'PerformanceChart' || config.chartType === 'TotalValueChart';
  // Of the plot without the price scale.
  const getWidth = () => chart?.getSize(PANE, 'main')?.width ?? 0;
  const getX = (index: number) => (chart?.convertToPixel({ dataIndex: index }, { paneId: PANE }) as { x?: number } | undefined)?.x ?? 0;

  /** The visible ones. */
  function getView(): { from: number; to: number } {
    // Its `from` is earlier by as many bars as the gap on the right has room for.
    const { realFrom, to } = chart?.getVisibleRange() ?? { realFrom: 0, to: 0 };
    // `to` is exclusive. The first bar is dropped when its middle is more than a pixel outside,
    // unless it is the last one in view.
    const from = Math.max(0, realFrom);
    // One still lies just outside.
    return { from: from < to - 1 && getX(from) < -1 ? from + 1 : from, to: Math.min(to, bars.length) };
  }

  // An old price and moved money have colours of their own. Otherwise the latest close is compared
  // with the given reference or, without one, with the first bar in view: 98 against 100 is
  // negative.
  function getTrendColor(): string {
    if (config.isOld) return config.colors.icon;
    if (data?.hasMoneyMoved) return config.colors.brand;
    const reference = data?.reference ?? bars[getView().from]?.close ?? 0;
    const change = (bars.at(-1)?.close ?? 0) - reference;
    if (change === 0) return config.colors.weakText;
    return change < 0 ? config.colors.negative : config.colors.positive;
  }

  function colorLine(): void {
    // Candles have their colours from the styles already.
    if (!isArea()) return;
    const color = getTrendColor();
    chart?.setStyles({
      candle: {
        area: {
          lineColor: color,
          backgroundColor: [
            { offset: 0, color: fade(color, 0) },
            { offset: 1, color: fade(color, 0.18) },
          ],
          point: { color, rippleColor: fade(color, 0.2) },
        },
      },
    });
  }

  function fitView(): void {
    if (!chart || !data || bars.length === 0) return;
    const { visibleRange } = data;
    // Fewer bars than `CANDLES_IN_VIEW` make this negative, and a range that starts after the last
    // bar makes it -1: both then show the whole list.
    const first = visibleRange ? bars.findIndex(({ timestamp }) => timestamp >= visibleRange.from * 1000) : bars.length - CANDLES_IN_VIEW;
    const count = bars.length - Math.max(0, first);
    // With a width of 412 the room is 400. Five points of a line have four steps of 100 between
    // them; 20 candles would get 20 each, and are held to 14.
    const room = getWidth() - RIGHT_GAP;
    // A line's first point lies on the edge, a candle stands beside it.
    const space = isArea() ? room / Math.max(1, count - 1) : Math.min(WIDEST_CANDLE, room / count);
    chart.setBarSpace(space);
    // The library puts a point in the middle of its space. Taking half of that off leaves the last
    // point itself 12 pixels from the edge, as with a step of 100: 12 - 50 = -38.
    chart.setOffsetRightDistance(isArea() ? RIGHT_GAP - space / 2 : RIGHT_GAP);
  }

  // Tells the app of a new scroll state or scale width, and of neither when it is the same as
  // before.
  function follow(): void {
    if (!chart || bars.length === 0) return;
    const home = getWidth() - RIGHT_GAP;
    const distance = getX(bars.length - 1) - home;
    // More than 8 pixels too far right is `left`, more than 22 too far left is `right`. The second
    // limit is wider because a candle at rest has its middle up to 7 pixels left of home.
    const next = distance > SCROLLED ? 'left' : distance < -WIDEST_CANDLE - SCROLLED ? 'right' : 'not-scrolled';
    if (next !== scrollState) tell({ type: 'scrollStateChanged', data: (scrollState = next) as 'left' });
    const width = isArea() ? 0 : (chart.getSize(PANE, 'yAxis')?.width ?? 0);
    if (width !== scaleWidth) tell({ type: 'priceScaleWidthChanged', data: (scaleWidth = width) });
  }

  // `hasChanged` can be forced: the index may be the same while the prices of its bar are new.
  function select(index: number | undefined, hasChanged = index !== selected): void {
    if (!hasChanged) return;
    // Told when a selection begins or ends, not on the way from one point to the next.
    if ((index === undefined) !== (selected === undefined)) tell({ type: 'crosshairVisibleChanged', data: index !== undefined });
    selected = index;
    tell({ type: 'candleSelected', data: index ?? null });
    // `drawMarks` reads `selected` itself, so that has to be set before the overlay is changed.
    chart?.overrideOverlay({ id: 'marks', extendData: index });
  }

  function drawMarks({ bounding, yAxis }: OverlayCreateFiguresCallbackParams<unknown>): OverlayFigure[] {
    if (!yAxis || !data || bars.length === 0) return [];
    const { colors, headerHeight } = config;
    const { width, height } = bounding;
    const figures: OverlayFigure[] = [];
    const add = (type: string, attrs: unknown, styles: unknown) => void figures.push({ type, attrs, styles, ignoreEvent: true });
    const plain = {
      family: FONT,
      backgroundColor: 'transparent',
      borderSize: 0,
      paddingLeft: 0,
      paddingRight: 0,
      paddingTop: 0,
      paddingBottom: 0,
    };
    const labelHeight = getLabelHeight();
    // Filled by the positions and read by `write`, so the positions must be drawn before the other
    // labels.
    const pills: { y: number; right: number }[] = [];
    const write = (text: string, x: number, y: number, styles: object) => {
      // Half the label's width: five letters at a scale of 1 give 4 + 34 / 2 = 21.
      const half = 4 + grow(text.length * LETTER_WIDTH) / 2;
      const inTheWay = pills.filter((pill) => Math.abs(pill.y - y) < labelHeight).map(({ right }) => right);
      // A label moves right of the pills at its height and stays inside the plot. Where both can't
      // be had, the right edge wins and it may cover a pill.
      const center = Math.min(Math.max(x, half, ...inTheWay.map((right) => right + half)), width - half);
      add(
        'text',
        { x: center, y, text, align: 'center', baseline: 'middle' },
        { ...plain, size: grow(12), color: colors.weakText, ...styles },
      );
    };
    const { from, to } = getView();

    // Bars without a second value are left out, and the line joins those on either side. The index
    // counts from the start of the slice, hence `from + index`.
    const seconds = bars
      .slice(from, to)
      .flatMap(({ second }, index) => (second === undefined ? [] : [{ x: getX(from + index), y: yAxis.convertToPixel(second) }]));
    if (seconds.length > 1)
      add('line', { coordinates: seconds }, { style: 'dashed', dashedValue: [4, 4], color: colors.strongStroke, size: 1.5 });

    for (const { options } of data.positions) {
      const y = yAxis.convertToPixel(options.price);
      // Beneath the header or below the plot a position gets neither line nor pill.
      if (y < headerHeight || y > height) continue;
      const dashes = options.lineStyle === 0 ? { style: 'solid' } : { style: 'dashed', dashedValue: [5, 4] };
      add(
        'line',
        {
          coordinates: [
            { x: 0, y },
            { x: width, y },
          ],
        },
        { ...dashes, color: options.color, size: 1 },
      );
      if (!options.text) continue;
      const text = options.text.trim();
      // Whole also where its line lies on the edge.
      const middle = Math.min(Math.max(y, labelHeight / 2), height - labelHeight / 2);
      // 15 to the pill's left edge and twice 8 of padding make 31; ten letters at a scale of 1 add
      // 58, so it ends at 89.
      pills.push({ y: middle, right: 31 + grow(text.length * PILL_LETTER_WIDTH) });
      const box = { backgroundColor: options.color, borderRadius: 9, paddingLeft: 8, paddingRight: 8, paddingTop: 3, paddingBottom: 3 };
      add(
        'text',
        { x: 15, y: middle, text, baseline: 'middle' },
        { ...plain, ...box, size: grow(11), weight: 500, color: options.textColor },
      );
    }

    if (isArea() && selected === undefined) {
      // The first of equal prices keeps the label: closes of 5, 7, 7 and 3 mark the second and the
      // fourth bar. In an empty view both stay at `from` and nothing is written.
      let [high, low] = [from, from];
      for (let index = from; index < to; index++) {
        if (bars[index]!.close > bars[high]!.close) high = index;
        if (bars[index]!.close < bars[low]!.close) low = index;
      }
      // Both say the same of a price that never moved.
      if (high !== low) {
        write(formatPrice(bars[high]!.close), getX(high), yAxis.convertToPixel(bars[high]!.close) - labelHeight / 2 - 4, {});
        write(formatPrice(bars[low]!.close), getX(low), yAxis.convertToPixel(bars[low]!.close) + labelHeight / 2 + 4, {});
      }
    }

    const bar = selected === undefined ? undefined : bars[selected];
    if (bar && selected !== undefined) {
      const x = getX(selected);
      const color = getTrendColor();
      // A veil over what comes after the selected point. The line and the dot are added later, so
      // that they lie above it.
      if (isArea())
        add(
          'rect',
          { x, y: headerHeight, width: width - x, height: height - headerHeight },
          { style: 'fill', color: fade(colors.background, 0.72), borderSize: 0 },
        );
      add(
        'line',
        {
          coordinates: [
            { x, y: headerHeight },
            { x, y: height },
          ],
        },
        { style: 'solid', color: colors.text, size: 1 },
      );
      if (isArea()) {
        const y = yAxis.convertToPixel(bar.close);
        add('circle', { x, y, r: 8 }, { style: 'fill', color: fade(color, 0.2) });
        add('circle', { x, y, r: 4 }, { style: 'fill', color });
      }
      write(formatDate(bar.timestamp), x, headerHeight / 2, { weight: 500, color: colors.text });
    }
    return figures;
  }

  function start(styles: DeepPartial<Styles>): Chart {
    // `drawMarks` closes over this chart's state, so it is registered as the chart starts, and
    // before `createOverlay` asks for the name.
    registerOverlay({ name: 'marks', totalStep: 1, createPointFigures: drawMarks });
    // Prices go through an arrow that looks up `formatPrice` at each call: a formatter that
    // `setData` brings later counts without a new chart.
    const created = initWithoutDates(root, {
      styles,
      timezone: 'UTC',
      formatter: { formatDate: () => '' },
      hotkey: { enabled: false },
      layout: { barSpaceLimit: { min: 0.02, max: 2000 } },
      thousandsSeparator: { format: (value) => formatPrice(Number(value)) },
      decimalFold: { format: String },
    });
    if (!created) throw new Error('No chart could be drawn');
    // No key does anything in it.
    root.querySelector('[tabindex]')?.removeAttribute('tabindex');
    created.setPeriod({ type: 'minute', span: 1 });
    created.setLeftMinVisibleBarCount(1);
    // Or a line of two points ends in the middle.
    created.setRightMinVisibleBarCount(1);
    created.setDataLoader({
      getBars({ type, callback }) {
        if (type === 'init') return callback(bars, { forward: !data?.hasReachedEnd });
        // The app sends the whole list when it has more of it: until then the library may ask again.
        callback([], { forward: true });
        // The app hears of it once a second at most, with the number of bars that it has sent so
        // far.
        if (Date.now() - askedAt < 1000) return;
        askedAt = Date.now();
        tell({ type: 'loadMoreChartData', data: bars.length });
      },
      subscribeBar: ({ callback }) => void (push = callback),
    });
    created.createOverlay({
      name: 'marks',
      id: 'marks',
      points: [{ dataIndex: 0, value: 0 }],
      lock: true,
      needDefaultPointFigure: false,
      zLevel: 10,
    });
    // `readAgain` is declared further down. This runs in a later frame, when `startScrubbing` has
    // returned it.
    const onMoved = () => {
      follow();
      readAgain();
    };
    for (const action of ['onScroll', 'onZoom'] as const) created.subscribeAction(action, () => requestAnimationFrame(onMoved));
    let width = root.clientWidth;
    new ResizeObserver(() => {
      // It reports the size at the start too.
      if (root.clientWidth === width) return;
      width = root.clientWidth;
      // Decided before the new size can change anything. A chart that the customer has scrolled
      // isn't fitted again.
      const isFitted = isWhole() || scrollState === 'not-scrolled';
      created.resize();
      // The library measures itself anew a moment later: until then it tells its old width.
      if (isFitted) queueMicrotask(fitView);
    }).observe(root);
    const readAgain = startScrubbing(root, {
      readsAtOnce: isArea,
      isOnScale: (x) => x >= getWidth(),
      onMove(x) {
        const { from, to } = getView();
        const point = created.convertFromPixel([{ x }], { paneId: PANE }) as { dataIndex?: number }[];
        // Held to the view: with bars 10 to 49 in it, a pointer at 60 selects 49. Without an index
        // it selects the first.
        if (to > from) select(Math.min(Math.max(point[0]?.dataIndex ?? from, from), to - 1));
      },
      onEnd: () => select(undefined),
    });
    return created;
  }

  return {
    configure(next: ChartConfig) {
      config = next;
      // A frame whose scheme isn't that of the page around it is white beneath.
      root.style.background = next.colors.background;
      // Before the gaps below, since it sets the font scale that `getLabelHeight` reads.
      const styles = getChartStyles(next);
      const area = { lineSize: 2, smooth: false, value: 'close', point: { show: true, radius: 4, rippleRadius: 8, animation: false } };
      const last = { ...styles.candle.priceMark.last, show: !isArea() };
      const all = {
        ...styles,
        candle: { ...styles.candle, type: isArea() ? 'area' : 'candle_solid', area, priceMark: { ...styles.candle.priceMark, last } },
        xAxis: { ...styles.xAxis, show: false },
        yAxis: { ...styles.yAxis, show: !isArea() },
      } satisfies DeepPartial<Styles>;
      if (chart) chart.setStyles(all);
      else chart = start(all);
      chart.setScrollEnabled(!isWhole());
      chart.setZoomEnabled(!isWhole());
      // The gaps leave room for the labels of the highest and lowest price: with a header of 25
      // and a scale of 1 that is 53 above and 28 below.
      chart.overrideYAxis({
        paneId: PANE,
        gap: { top: next.headerHeight + getLabelHeight() + 10, bottom: getLabelHeight() + 10 },
        createTicks: createTicksBesidePrice(() => chart),
        createRange({ defaultRange }) {
          const { from, to } = getView();
          const seconds = bars.slice(from, to).flatMap(({ second }) => second ?? []);
          // Widened so that the dashed line is in view too: 95 to 105 with a second value of 90
          // becomes 90 to 105. Without such values the range stays as it was.
          const [low, high] = [Math.min(defaultRange.from, ...seconds), Math.max(defaultRange.to, ...seconds)];
          const span = { from: low, to: high, range: high - low };
          return {
            ...defaultRange,
            ...span,
            realFrom: low,
            realTo: high,
            realRange: span.range,
            displayFrom: low,
            displayTo: high,
            displayRange: span.range,
          };
        },
      });
      // The line's colour depends on the data, so the styles above don't hold it.
      if (data) colorLine();
    },

    setData(next: ChartData) {
      if (!chart) return;
      // Who has scrolled keeps their place: the latest bar and its pixel are noted while the old
      // list is still drawn.
      const anchor = !next.resetScroll && scrollState !== 'not-scrolled' ? bars.at(-1) : undefined;
      const anchorX = anchor && getX(bars.length - 1);
      data = next;
      bars = next.candles.map(toBar);
      const { languageCode, options } = next.customPriceFormatterProps;
      const numbers = new Intl.NumberFormat(languageCode, next.newPriceFormatType === 'volume' ? { maximumFractionDigits: 0 } : options);
      const short = new Intl.NumberFormat(languageCode, { notation: 'compact', maximumFractionDigits: 2 });
      // Not every language shortens thousands.
      const isShortened = (price: number) =>
        next.newPriceFormatType === 'volume' && short.formatToParts(price).some(({ type }) => type === 'compact');
      // With `volume` in English 1500 is `1.5K`, while 900 has no compact part and goes through
      // `numbers`.
      formatPrice = (price) => (isShortened(price) ? short : numbers).format(price);
      // Made when the first date is written and kept until the next `setData`. UTC stands last
      // there, so the app's options can't replace it.
      let dates: Intl.DateTimeFormat | undefined;
      formatDate = (time) =>
        (dates ??= new Intl.DateTimeFormat(languageCode, { hourCycle: 'h23', ...next.dateTimeFormatOptions, timeZone: 'UTC' })).format(
          time,
        );
      // An index into the old list says nothing about the new one.
      select(undefined);
      // Either way the library asks `getBars` again, which answers at once: `bars` must be the new
      // list by now, and the pixels read below are its own.
      if (chart.getSymbol()?.pricePrecision === next.precision) chart.resetData();
      else chart.setSymbol({ ticker: '-', pricePrecision: next.precision });

      const anchorIndex = anchor ? bars.findIndex(({ timestamp }) => timestamp === anchor.timestamp) : -1;
      // If the bar stood at 300 and is now at 250, the chart moves by 50. When it isn't in the new
      // list, the view is fitted instead.
      if (anchorIndex >= 0 && anchorX !== undefined) chart.scrollByDistance(anchorX - getX(anchorIndex));
      else fitView();
      // After the view is set, as the first bar in it may be the reference.
      colorLine();
      requestAnimationFrame(() => {
        follow();
        tell({ type: 'drawn' });
      });
    },

    update({ candle, positions, precision, reference = data?.reference }: ChartUpdate) {
      if (!data || bars.length === 0) return;
      data = { ...data, positions, precision, reference };
      // A candle without a second value takes over the previous one, so that the dashed line goes
      // on.
      const bar = toBar({ ...candle, second: candle.second ?? bars.at(-1)?.second });
      // A candle older than the latest doesn't change the list.
      if (bar.timestamp < bars.at(-1)!.timestamp) return;
      // The library keeps the same list, and changes it.
      const isLatestSelected = selected === bars.length - 1;
      // May make the list longer, which is why the line above compares first: a selection on the
      // latest bar then moves on to the new one.
      push(bar);
      colorLine();
      // The figures above the chart are those of the point under the pointer.
      if (isLatestSelected) select(bars.length - 1, true);
    },
  };
}
