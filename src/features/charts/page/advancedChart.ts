/*
 * Draws a klinecharts chart with its toolbar in `root` and speaks with its host: calls come in
 * through the returned object, events go out through `tell`. `configureAdvanced` has to come
 * first, because it builds the chart and brings the texts and colors that the rest reads. A layout
 * then passes through `show`, whereupon the library asks for bars; that goes out as
 * `candlesRequested`, and `setBars` hands the reply to the callback kept in `answer`. What the
 * customer changes is written to `layout` and sent a moment later as `layoutChanged`. The class
 * `waiting` on `root` says that the current series has no bars yet, and prices count as unknown
 * while it is there.
 */
import { type Chart, type KLineData, type Period, init } from 'klinecharts';
import type {
  AdvancedChartCalls,
  AdvancedChartInstrumentInfo,
  AdvancedChartPriceDirection,
  ChartInstrument,
  ChartPageEvent,
} from '../chartProtocol';
import { createAccountLines } from './accountLines';
import { FONT, PANE, createTicksBesidePrice, fade, getChartStyles, grow } from './chartStyles';
import { type Drawing, type KeptDrawing, fitTemplate, getMiddle } from './drawings';
import { create, onHold } from './elements';
import { createMenus } from './menus';
import { createTemplates } from './templates';
import { openTradeMenu } from './tradeMenu';

const PAGE_SIZE = 500;
/** The library's step of a drawing to which nothing is added any more. */
const FINISHED = -1;
const LONGEST_PAUSE = 30_000;

/**
 * The keys are the resolutions that layouts store and that requests for bars carry. A label is
 * used where the configuration has no text under its key.
 */
const periods: Record<string, { label: string; period: Period }> = {
  '1': { label: '1m', period: { type: 'minute', span: 1 } },
  '5': { label: '5m', period: { type: 'minute', span: 5 } },
  '10': { label: '10m', period: { type: 'minute', span: 10 } },
  '15': { label: '15m', period: { type: 'minute', span: 15 } },
  '30': { label: '30m', period: { type: 'minute', span: 30 } },
  '60': { label: '1h', period: { type: 'hour', span: 1 } },
  '240': { label: '4h', period: { type: 'hour', span: 4 } },
  '1D': { label: '1D', period: { type: 'day', span: 1 } },
  '1W': { label: '1W', period: { type: 'week', span: 1 } },
  '1M': { label: '1M', period: { type: 'month', span: 1 } },
};
/** Over the price, and in panes of their own. */
const indicators = { MA: true, EMA: true, BOLL: true, SAR: true, VOL: false, MACD: false, RSI: false, KDJ: false };
/**
 * Names of the library's overlays. They also tell the customer's drawings from the account lines,
 * which are overlays in the same chart.
 */
const tools = ['segment', 'horizontalStraightLine', 'priceChannelLine', 'fibonacciLine', 'brush'];

/**
 * What `layoutChanged` sends for a tab and `loadLayoutConfig` brings back.
 */
type Layout = {
  version: 1;
  ticker: string;
  direction: AdvancedChartPriceDirection;
  resolution: string;
  isLine: boolean;
  drawings: Drawing[];
  indicators: string[];
};

/** In a square of 20. */
const signs: Record<string, string> = {
  line: 'M3 15 8 9l4 3 5-8',
  candles: 'M6 3v14M4 6h4v7H4zM14 3v14M12 8h4v5h-4z',
  segment: 'M4 16 16 4',
  horizontalStraightLine: 'M3 10h14',
  priceChannelLine: 'M3 13 13 3M7 17 17 7',
  fibonacciLine: 'M3 4h14M3 8h14M3 12h14M3 16h14',
  brush: 'M3 14c4-9 7 5 14-8',
  removeDrawings: 'm5 5 10 10M15 5 5 15',
  list: 'm5 8 5 5 5-5',
  chosen: 'm4 10 4 4 8-9',
};
const getSign = (name: string) =>
  `<svg viewBox="0 0 20 20" width="20" height="20" fill="none" stroke="currentColor" stroke-width="1.6"><path d="${signs[name]}"/></svg>`;

/** Pressed again, it is no longer chosen. */
function addOption(menu: HTMLElement, label: string, isChosen: boolean, onChange: (isChosen: boolean) => void): void {
  const option = create('button', menu, {
    className: 'option',
    textContent: label,
    ariaPressed: String(isChosen),
    // The button keeps its own state, so a menu can stay open while several options are pressed
    // one after another.
    onclick() {
      isChosen = !isChosen;
      option.ariaPressed = String(isChosen);
      onChange(isChosen);
    },
  });
  option.insertAdjacentHTML('beforeend', getSign('chosen'));
}

const isList = (value: unknown): value is unknown[] => Array.isArray(value);

/** A stored layout may be damaged, or of another version: what can't be read is left out. Its tab says what it is of. */
function readLayout(value: unknown, { ticker, direction }: ChartInstrument): Layout {
  // Null becomes an empty layout: candles by day, without drawings or indicators. Templates pass
  // through here as well, with just the one list that is to be checked.
  const layout = (value ?? {}) as Partial<Layout>;
  return {
    version: 1,
    ticker,
    direction,
    resolution: layout.resolution && layout.resolution in periods ? layout.resolution : '1D',
    isLine: layout.isLine === true,
    drawings: isList(layout.drawings) ? layout.drawings.filter((drawing) => tools.includes(drawing?.name) && isList(drawing.points)) : [],
    indicators: isList(layout.indicators) ? layout.indicators.filter((name) => name in indicators) : [],
  };
}

/** The library names a date's parts as in "YYYY-MM-DD HH:mm". */
const getDateOptions = (template: string): Intl.DateTimeFormatOptions => ({
  hourCycle: 'h23',
  ...(template.includes('YYYY') && { year: 'numeric' }),
  ...(template.includes('MM') && { month: 'short' }),
  ...(template.includes('DD') && { day: 'numeric' }),
  ...(template.includes('HH') && { hour: '2-digit', minute: '2-digit' }),
});

export function createAdvancedChart(root: HTMLElement, tell: (event: ChartPageEvent) => void) {
  let chart: Chart | undefined;
  // Has no value before the first `configureAdvanced`; `text`, `formatPrice` and `formatDate` rely
  // on it being there.
  let configuration: AdvancedChartCalls['configureAdvanced'];
  let layout: Layout | undefined;
  let tabId = '';
  // Null from a change of ticker until `setInstrument` answers. Prices have two decimals
  // meanwhile.
  let info: AdvancedChartInstrumentInfo | null = null;
  // Failed pages in a row; one that succeeds sets it back to 0.
  let failures = 0;
  let pausedUntil = 0;
  // The request that waits for `setBars`; a newer one takes its place. `oldest` is null for a
  // first page, otherwise the time of the oldest bar there, before which the new ones must lie.
  let answer: { oldest: number | null; callback: (bars: KLineData[], more: { forward: boolean }) => void } | undefined;
  let push: ((bar: KLineData) => void) | undefined;
  /** The drawing beneath what opens the menu, and the one with its points on display. */
  let pointedDrawing: string | undefined;
  let chosenDrawing: string | undefined;
  // Set as long as a change has not been sent, which is how `show` and `pagehide` know that there
  // is something to save.
  let saving: ReturnType<typeof setTimeout> | undefined;
  /** Of a template that was chosen before there was a price to fit them to. */
  let waitingDrawings: KeptDrawing[] = [];
  /** While a layout is being drawn, its drawings don't count as changes. */
  let isLoading = false;
  const bar = document.createElement('div');
  const plot = document.createElement('div');
  const menus = createMenus(plot);

  const text = (name: string) => configuration.texts[name] ?? name;
  // A scale of 100 gives 2 decimals, one of 100000 gives 5. Rounding makes a whole number of a
  // scale that is no power of ten: 400 gives 3.
  const getPrecision = () => Math.round(Math.log10(info?.pricescale ?? 100));
  const formatPrice = (price: number) => {
    const digits = getPrecision();
    return price.toLocaleString(configuration.languageCode, { minimumFractionDigits: digits, maximumFractionDigits: digits });
  };

  const dates = new Map<string, Intl.DateTimeFormat>();
  /** A bar of a day or more begins at midnight in UTC: west of it, the device's clock would show the day before. */
  function formatDate(timestamp: number, template: string): string {
    const { languageCode } = configuration;
    const isDays = /[DWM]$/.test(layout?.resolution ?? '');
    // Holds all that the options depend on, so that after a change of language or resolution no
    // format made for another is used.
    const key = `${languageCode} ${template} ${isDays}`;
    // For bars of a day or more the time of day is dropped: "YYYY-MM-DD HH:mm" is read as
    // "YYYY-MM-DD". Shorter bars are written in the device's time zone.
    const options = isDays ? { ...getDateOptions(template.replace(' HH:mm', '')), timeZone: 'UTC' } : getDateOptions(template);
    const format = dates.get(key) ?? new Intl.DateTimeFormat(languageCode, options);
    dates.set(key, format);
    return format.format(timestamp);
  }

  // Sends at once and drops the timer, so that the same change isn't sent a second time.
  const save = () => {
    clearTimeout(saving);
    saving = undefined;
    if (layout && tabId) tell({ type: 'layoutChanged', data: { tabId, layout } });
  };
  // The layout is new as soon as this returns, and callers read it right after. Sending waits
  // until 100 ms have passed without another change, so a quick series goes out as one.
  function change(next: Partial<Layout>): void {
    if (!layout || isLoading) return;
    layout = { ...layout, ...next };
    clearTimeout(saving);
    saving = setTimeout(save, 100);
  }

  // The chart itself is the source of what is drawn. Of each point just time and price are kept,
  // as these still hold when older bars are loaded in front.
  const readDrawings = (): Drawing[] =>
    (chart?.getOverlays() ?? [])
      .filter(({ name }) => tools.includes(name))
      .map(({ name, points }) => ({ name, points: points.map(({ timestamp, value }) => ({ timestamp, value })) }));
  const keepDrawings = () => change({ drawings: readDrawings() });
  /** 0 until there is one: the library holds the bars of the instrument before for as long. */
  const getLatestPrice = () => (isSeriesDrawn() && chart?.getDataList().at(-1)?.close) || 0;

  // Called when a template is chosen and again after each first page that arrives, so one chosen
  // too early is drawn once there is a price. Emptying the list keeps the next first page from
  // drawing it again.
  function drawTemplate(): void {
    const price = getLatestPrice();
    if (!layout || !price || waitingDrawings.length === 0) return;
    fitTemplate(waitingDrawings, { ticker: layout.ticker, price }, readDrawings()).forEach(draw);
    waitingDrawings = [];
    keepDrawings();
  }

  // With points a drawing is put where they are. With just a name, as from the toolbar, the
  // library lets the customer place them.
  function draw(drawing: Drawing): void {
    const { brand, background } = configuration.colors;
    chart?.createOverlay({
      ...drawing,
      // It writes on its levels as well.
      ...(drawing.name === 'fibonacciLine' && { styles: { text: { color: brand, backgroundColor: background } } }),
      // Read in a later turn, when the library is through with its own handling of the event.
      onDrawEnd: () => setTimeout(keepDrawings),
      // If the press becomes a hold, `openMenu` takes the drawing from here and offers to remove
      // it.
      onPressedMoveStart: ({ overlay: { id } }) => (pointedDrawing = id),
      onPressedMoveEnd() {
        pointedDrawing = undefined;
        setTimeout(keepDrawings);
      },
      onRightClick({ overlay: { id, currentStep }, preventDefault }) {
        // The library would remove it. One that isn't finished is given up so.
        if (currentStep !== FINISHED) return;
        preventDefault?.();
        pointedDrawing = id;
      },
      onSelected: ({ overlay: { id } }) => (chosenDrawing = id),
      onDeselected: () => (chosenDrawing = undefined),
      onRemoved({ overlay: { id } }) {
        if (chosenDrawing === id) chosenDrawing = undefined;
        // This is also called for the drawings that `show` clears away. `isLoading` then keeps
        // `change` from storing them in the new layout.
        setTimeout(keepDrawings);
      },
    });
  }

  function addRemoval(menu: HTMLElement, id: string | undefined): void {
    if (!id) return;
    create('button', menu, {
      textContent: text('removeDrawing'),
      onclick() {
        menus.close();
        chart?.removeOverlay({ id });
      },
    });
  }

  // Clears all and builds them again in the order of the names. MA, for instance, is stacked on
  // the pane of the price, while VOL gets a pane of its own.
  function showIndicators(names: readonly string[]): void {
    for (const { id } of chart?.getIndicators() ?? []) chart?.removeIndicator({ id });
    for (const name of names) {
      const isOverPrice = indicators[name as keyof typeof indicators];
      chart?.createIndicator(isOverPrice ? { name, paneId: PANE } : name, isOverPrice);
    }
  }

  // Gets functions rather than values: it is made once, before there is a chart, a layout or a
  // configuration, and has to see each later one.
  const lines = createAccountLines({
    getChart: () => chart,
    getTicker: () => layout?.ticker,
    getColors: () => configuration.colors,
    text,
    formatPrice,
    tell,
    openMenu,
  });

  function openMenu(y: number): void {
    // Has to come before anything can return. A finger that the menu took from the library would
    // otherwise count as still holding a line, and the account lines would no longer be drawn.
    lines.release();
    // Taken and cleared even if no menu opens, so that a later one isn't about a drawing pressed
    // earlier.
    const drawing = pointedDrawing;
    pointedDrawing = undefined;
    // Beneath what stands there meanwhile is no price.
    if (!layout || !chart || !isSeriesDrawn()) return;
    const current = chart;
    openTradeMenu(y, {
      menus,
      text,
      tell,
      formatPrice,
      // Turns a height in the plot into a price; 0 where the library gives none.
      getPrice: (at) => (current.convertFromPixel([{ y: at }], { paneId: PANE }) as { value?: number }[])[0]?.value ?? 0,
      latestPrice: getLatestPrice(),
      precision: getPrecision(),
      instrument: layout,
      info,
      positions: lines.getPositions(),
      alerts: lines.getAlerts(),
      canTrade: configuration.tradingInfo !== undefined,
      addOthers: (menu) => addRemoval(menu, drawing),
    });
  }

  const templates = createTemplates({
    menus,
    text,
    tell,
    read(type) {
      if (!layout || type !== 'DRAWING') return layout?.indicators;
      const drawings = readDrawings();
      // Before its bars are there, what is drawn lies about where its price is.
      const drawnOn = { ticker: layout.ticker, price: getLatestPrice() || getMiddle(drawings) };
      // Each drawing takes along the ticker and price it was made at, so that it can be fitted to
      // another price later.
      return drawings.map((drawing): KeptDrawing => ({ ...drawing, drawnOn }));
    },
    // What is stored is checked just like a layout. Drawings are added to those in the chart,
    // whereas indicators replace the ones chosen before.
    apply(type, stored) {
      if (!layout) return;
      if (type === 'DRAWING') {
        waitingDrawings = readLayout({ drawings: stored }, layout).drawings;
        return drawTemplate();
      }
      change({ indicators: readLayout({ indicators: stored }, layout).indicators });
      showIndicators(layout.indicators);
    },
  });

  // Depends on the colors and on `isLine`, so it runs after a new configuration, a new layout and
  // a switch between line and candles.
  function applyStyles(): void {
    if (!chart) return;
    const { colors } = configuration;
    const styles = getChartStyles(configuration);
    const label = {
      family: FONT,
      size: grow(12),
      color: colors.onInverted,
      backgroundColor: colors.inverted,
      borderColor: colors.inverted,
    };
    const cross = { line: { color: colors.strongStroke }, text: label };
    chart.setStyles({
      ...styles,
      grid: { show: true, horizontal: { color: colors.stroke, size: 1 }, vertical: { show: false } },
      candle: {
        ...styles.candle,
        type: layout?.isLine ? 'area' : 'candle_solid',
        area: {
          lineColor: colors.brand,
          value: 'close',
          point: { show: false },
          backgroundColor: [
            { offset: 0, color: fade(colors.brand, 0) },
            { offset: 1, color: fade(colors.brand, 0.15) },
          ],
        },
      },
      crosshair: { show: true, horizontal: cross, vertical: cross },
      // On the axes beside a chosen drawing.
      overlay: { ...styles.overlay, text: { ...label, borderColor: 'transparent' } },
    });
    // The library paints its own canvas. The elements around it, such as bar and menus, get the
    // colors from the root's style.
    Object.assign(root.style, { color: colors.text, background: colors.background });
    root.style.setProperty('--surface', colors.surface);
    root.style.setProperty('--chosen', colors.highlight);
    root.style.setProperty('--brand', colors.brand);
    root.style.setProperty('--background', colors.background);
    root.style.setProperty('--skeleton', colors.skeleton);
  }

  // Runs once, at the first configuration; later ones find `chart` set.
  function start(): void {
    root.classList.add('advanced');
    bar.className = 'bar';
    plot.className = 'plot';
    root.append(bar, plot);
    // The library has to know the overlay before the first line is created from it.
    lines.register();
    // The formatters read the configuration at each call, so another language needs no new chart.
    const created = init(plot, {
      timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
      thousandsSeparator: { format: (value) => formatPrice(Number(value)) },
      decimalFold: { format: String },
      formatter: { formatDate: ({ timestamp, template }) => formatDate(timestamp, template) },
    });
    if (!created) throw new Error('No chart could be drawn');
    chart = created;
    created.setDataLoader({
      getBars({ type, timestamp, callback }) {
        // Newer bars come through `updateBar`, so a request for them is answered with nothing at
        // once. Here 'forward' is the direction of older bars.
        if (!layout || type === 'backward' || type === 'update') return callback([], false);
        const isFirst = type === 'init';
        // During the pause after a failure the host isn't asked. The answer says that there is
        // more, so that scrolling there later asks again.
        if (!isFirst && Date.now() < pausedUntil) return callback([], { forward: true });
        answer = { oldest: isFirst ? null : timestamp, callback };
        // An older page ends one second before the oldest bar there: if that begins at 600000 ms,
        // `to` is 599. A first page reaches a minute past now.
        const { ticker, resolution, direction } = layout;
        // Bars are asked for by the second in which they begin.
        const to = isFirst || timestamp === null ? Math.ceil(Date.now() / 1000) + 60 : timestamp / 1000 - 1;
        // When a drawn series is loaded anew, at least as many bars are asked for as it has, so
        // that the part in view is among them: with 1500 there 1500, with 200 there 500.
        const count = isFirst && isSeriesDrawn() ? Math.max(PAGE_SIZE, created.getDataList().length) : PAGE_SIZE;
        tell({ type: 'candlesRequested', data: { ticker, resolution, direction, to, count, firstDataRequest: isFirst } });
      },
      subscribeBar: ({ callback }) => void (push = callback),
      unsubscribeBar: () => void (push = undefined),
    });
    created.overrideYAxis({ paneId: PANE, createTicks: createTicksBesidePrice(() => created) });
    new ResizeObserver(() => created.resize()).observe(plot);
    onHold(plot, openMenu);
    // What was drawn last is kept, however the page ends.
    addEventListener('pagehide', () => saving && save());
    // In a text field these keys edit what is typed and must not remove the chosen drawing.
    addEventListener('keydown', ({ key, target }) => {
      const isTyping = target instanceof HTMLInputElement;
      if ((key === 'Delete' || key === 'Backspace') && chosenDrawing && !isTyping) created.removeOverlay({ id: chosenDrawing });
    });
  }

  function drawBar(): void {
    if (!layout) return;
    const { resolution, isLine } = layout;
    // All buttons are replaced below, which would lose the focus. Their order is the same each
    // time, so the position is enough to give it back; -1 finds no button and focuses nothing.
    const focused = [...bar.children].findIndex((element) => element === document.activeElement);
    bar.replaceChildren();
    const button = (name: string, onclick: (opener: HTMLElement) => void) => {
      const element = create('button', bar, { title: text(name), onclick: () => onclick(element) });
      element.setAttribute('aria-label', text(name));
      element.innerHTML = getSign(name);
    };
    const list = (title: string, label: string, addOptions: (menu: HTMLElement) => void) => {
      const element = create('button', bar, {
        title,
        textContent: label,
        ariaHasPopup: 'true',
        onclick: () => addOptions(menus.open(element)),
      });
      element.insertAdjacentHTML('beforeend', getSign('list'));
    };
    const getPeriodName = (id: string) => configuration.texts[id] ?? periods[id]!.label;
    list(text('interval'), getPeriodName(resolution), (menu) => {
      for (const id in periods) {
        addOption(menu, getPeriodName(id), id === resolution, () => {
          menus.close();
          // The layout has to change first, as both the bar and the request for the new series
          // read the resolution from it.
          change({ resolution: id });
          drawBar();
          showSeries();
        });
      }
    });
    button(isLine ? 'line' : 'candles', () => {
      // `isLine` is the value from when the bar was drawn. Drawing the bar again gives the button
      // its new sign and the next press the right value.
      change({ isLine: !isLine });
      applyStyles();
      drawBar();
    });
    list(text('indicators'), text('indicators'), (menu) => {
      for (const name in indicators) {
        addOption(menu, name, !!layout?.indicators.includes(name), (isChosen) => {
          // Read from the layout at each press, because the menu stays open. One that is chosen
          // goes last: with MA and RSI on, switching MA off and on again leaves RSI, MA.
          const others = layout?.indicators.filter((other) => other !== name) ?? [];
          change({ indicators: isChosen ? [...others, name] : others });
          showIndicators(layout?.indicators ?? []);
        });
      }
    });
    for (const name of tools) button(name, () => draw({ name }));
    button('removeDrawings', (opener) => {
      if (readDrawings().length === 0) return;
      // There is no way back.
      const menu = menus.open(opener);
      addRemoval(menu, chosenDrawing);
      create('button', menu, {
        textContent: text('removeAllDrawings'),
        onclick() {
          menus.close();
          // Removes by the names of the tools, since removing all overlays would take the account
          // lines as well.
          for (const name of tools) chart?.removeOverlay({ name });
          keepDrawings();
        },
      });
    });
    const opener = create('button', bar, { textContent: text('templates'), onclick: () => templates.open(opener) });
    (bar.children[focused] as HTMLElement | undefined)?.focus();
  }

  // The class is the state itself: `showSeries` sets it and `setBars` takes it away once there are
  // bars.
  const isSeriesDrawn = () => !root.classList.contains('waiting');

  /** The last whole bar in view of customers who look at the past. */
  function getPastInView(): number | undefined {
    const bars = chart?.getDataList() ?? [];
    const { to } = chart?.getVisibleRange() ?? { to: 0 };
    // Undefined if the newest bar is in view, as nobody has to be led back then. With 500 bars and
    // `to` at 300 it is the time of bar 298.
    return to < bars.length ? bars[to - 2]?.timestamp : undefined;
  }

  /** Asks for the bars anew: nothing of the series before is drawn meanwhile. */
  function showSeries(): void {
    if (!chart || !layout) return;
    // Bars still on their way are of the series before. This has to happen before the library gets
    // symbol and period, as these can bring a new request that must not be lost.
    answer = undefined;
    plot.dataset.missing = '';
    // Set before the library asks, so that the request is for a plain first page rather than as
    // many bars as the series before had.
    root.classList.add('waiting');
    chart.setSymbol({ ticker: layout.ticker, pricePrecision: getPrecision() });
    chart.setPeriod(periods[layout.resolution]!.period);
  }

  function show(next: Layout, id: string): void {
    if (!chart) return;
    // The layout before belongs to another tab.
    if (saving) save();
    // Clearing and drawing below set off `keepDrawings` through timers, so this has to stay true a
    // little beyond the end of this function.
    isLoading = true;
    if (next.ticker !== layout?.ticker) info = null;
    [layout, tabId, waitingDrawings] = [next, id, []];
    // Takes the account lines too; they come back with the next `lines.draw()`, at the latest when
    // bars arrive.
    chart.removeOverlay();
    applyStyles();
    showSeries();
    showIndicators(next.indicators);
    next.drawings.forEach(draw);
    drawBar();
    tell({ type: 'instrumentRequested', data: { ticker: next.ticker } });
    templates.request();
    // Listeners of what was removed are called in a moment.
    setTimeout(() => (isLoading = false), 50);
  }

  // Replies name their series, so one that arrives after a change of ticker, resolution or
  // direction can be told apart and dropped.
  const isShown = ({ ticker, resolution, direction }: { ticker: string; resolution: string; direction: string }) =>
    layout?.ticker === ticker && layout.resolution === resolution && layout.direction === direction;

  return {
    // Can come again with other colors or texts: the chart stays, and what depends on them is
    // drawn anew.
    configureAdvanced(next: AdvancedChartCalls['configureAdvanced']) {
      configuration = next;
      if (!chart) start();
      applyStyles();
      drawBar();
      lines.draw();
    },
    loadLayoutConfig({ layout: stored, tabId: id, ...instrument }: AdvancedChartCalls['loadLayoutConfig']) {
      show(readLayout(stored, instrument), id);
    },
    createNewLayout({ tabId: id, ...instrument }: AdvancedChartCalls['createNewLayout']) {
      show(readLayout({}, instrument), id);
    },
    setInstrument({ ticker, info: next }: AdvancedChartCalls['setInstrument']) {
      if (layout?.ticker !== ticker) return;
      info = next;
      // The library learns the precision together with the symbol. If the scale turns out to be
      // 100000 where two decimals were assumed, the series is asked for again; with 100 it stays.
      if (chart?.getSymbol()?.pricePrecision !== getPrecision()) showSeries();
      lines.draw();
    },
    setBars({ bars, hasReachedEnd, ...series }: AdvancedChartCalls['setBars']) {
      // A reply for another series leaves `answer` in place for the right one.
      if (!answer || !isShown(series)) return;
      const { oldest, callback } = answer;
      // Cleared before the callback runs, since that may make the library ask for the next page,
      // whose `answer` must not be wiped.
      answer = undefined;
      // Bars from the oldest one on are left out, so that none appears twice where two pages
      // overlap.
      const list = bars.filter(({ time }) => oldest === null || time < oldest).map(({ time, ...rest }) => ({ timestamp: time, ...rest }));
      // Nothing, though there is more, is a failure: it is asked for again when somebody scrolls there, a first page by itself.
      const hasFailed = !hasReachedEnd && list.length === 0;
      failures = hasFailed ? failures + 1 : 0;
      // Doubles with each failure in a row: 1000, 2000, 4000, 8000, 16000 ms, and from the sixth
      // on 30000 instead of 32000.
      const pause = hasFailed ? Math.min(1000 * 2 ** (failures - 1), LONGEST_PAUSE) : 0;
      pausedUntil = Date.now() + pause;
      // Has to be read before the callback replaces the bars. A series that is new in the chart
      // has no place to go back to.
      const past = oldest === null && isSeriesDrawn() ? getPastInView() : undefined;
      // After a failed older page the library may ask again. After an empty first page it may not:
      // the timer below does that.
      callback(list, { forward: !hasReachedEnd && (list.length > 0 || oldest !== null) });
      if (oldest !== null) return;
      // A first page leads to the newest bar.
      if (past !== undefined && list.length > 0) chart?.scrollToTimestamp(past);
      // By then the customer may be at another series, or a live price may have brought bars; in
      // both cases nothing is asked.
      if (hasFailed) setTimeout(() => isShown(series) && chart?.getDataList().length === 0 && chart.resetData(), pause);
      // Without bars the price scale would be made up, and so would the prices of orders.
      plot.dataset.missing = list.length > 0 ? '' : text(hasFailed ? 'missing' : 'noPrices');
      // Comes before the lines and the template are drawn, because `getLatestPrice` gives 0 as
      // long as the class is there.
      root.classList.toggle('waiting', list.length === 0);
      lines.draw();
      drawTemplate();
    },
    reloadBars() {
      // Without `waiting` the bars stay in view until the new ones come, and `setBars` can lead
      // back to the past that was looked at.
      chart?.resetData();
    },
    updateBar({ bar: { time, ...rest }, ...series }: AdvancedChartCalls['updateBar']) {
      // A price of another series is dropped. While a first page is on its way, no second one is
      // asked for.
      if (!isShown(series)) return;
      // The first of all: from now on there is something to draw.
      if (!answer && chart?.getDataList().length === 0) chart.resetData();
      else push?.({ timestamp: time, ...rest });
    },
    setPositions: lines.setPositions,
    setPriceAlerts: lines.setAlerts,
    setTemplates: templates.set,
    setTemplateSaveResult: templates.showResult,
    setTemplateDeleteResult: templates.showResult,
    onOrderDialogClosed() {
      lines.draw();
    },
  };
}
