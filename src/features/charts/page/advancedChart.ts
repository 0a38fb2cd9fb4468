import { type Chart, type KLineData, type OverlayCreate, type Period, init, registerOverlay } from 'klinecharts';
import type {
  AdvancedChartCalls,
  AdvancedChartInstrumentInfo,
  AdvancedChartPriceDirection,
  AdvancedChartTemplate,
  AdvancedChartTemplateType,
  ChartInstrument,
  ChartPageEvent,
} from '../chartProtocol';
import { FONT, fade, getChartStyles } from './chartStyles';

const PANE = 'candle_pane';
const PAGE_SIZE = 500;
/** The library's step of a drawing to which nothing is added any more. */
const FINISHED = -1;
const LONGEST_PAUSE = 30_000;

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
const tools = ['segment', 'horizontalStraightLine', 'priceChannelLine', 'fibonacciLine', 'brush'];

type Drawing = Pick<OverlayCreate, 'name' | 'points'>;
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
};

const isList = (value: unknown): value is unknown[] => Array.isArray(value);

/** A stored layout may be damaged, or of another version: what can't be read is left out. Its tab says what it is of. */
function readLayout(value: unknown, { ticker, direction }: ChartInstrument): Layout {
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

function create<Name extends 'div' | 'button' | 'select' | 'option' | 'form' | 'input'>(
  name: Name,
  parent: HTMLElement,
  properties: Record<string, unknown> = {},
): HTMLElementTagNameMap[Name] {
  const element = Object.assign(document.createElement(name), properties);
  parent.append(element);
  return element;
}

const HOLD = 700;

/** For a right click or a finger that rests. Phones that don't tell of the latter are helped. */
function onHold(element: HTMLElement, open: (y: number) => void): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let start = { x: 0, y: 0 };
  const stop = () => clearTimeout(timer);
  const openAt = (clientY: number) => open(clientY - element.getBoundingClientRect().top);
  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    stop();
    openAt(event.clientY);
  });
  const options = { capture: true, passive: true };
  element.addEventListener(
    'touchstart',
    ({ touches: [touch, second], target }) => {
      stop();
      if (!touch || second || !(target instanceof HTMLCanvasElement)) return;
      start = { x: touch.clientX, y: touch.clientY };
      timer = setTimeout(openAt, HOLD, touch.clientY);
    },
    options,
  );
  element.addEventListener(
    'touchmove',
    ({ touches: [touch] }) => touch && Math.hypot(touch.clientX - start.x, touch.clientY - start.y) > 8 && stop(),
    options,
  );
  for (const name of ['touchend', 'touchcancel']) element.addEventListener(name, stop, options);
}

export function createAdvancedChart(root: HTMLElement, tell: (event: ChartPageEvent) => void) {
  let chart: Chart | undefined;
  let configuration: AdvancedChartCalls['configureAdvanced'];
  let layout: Layout | undefined;
  let tabId = '';
  let info: AdvancedChartInstrumentInfo | null = null;
  let failures = 0;
  let pausedUntil = 0;
  let answer: { oldest: number | null; callback: (bars: KLineData[], more: { forward: boolean }) => void } | undefined;
  let push: ((bar: KLineData) => void) | undefined;
  let positions: AdvancedChartCalls['setPositions'] = [];
  let alerts: AdvancedChartCalls['setPriceAlerts'] = {};
  let drawnPositions = '';
  /** Under a finger: what comes meanwhile is drawn when it is let go. */
  let isLineHeld = false;
  /** The drawing beneath what opens the menu, and the one with its points on display. */
  let pointedDrawing: string | undefined;
  let chosenDrawing: string | undefined;
  const templates: Partial<Record<AdvancedChartTemplateType, readonly AdvancedChartTemplate[]>> = {};
  let saving: ReturnType<typeof setTimeout> | undefined;
  /** While a layout is being drawn, its drawings don't count as changes. */
  let isLoading = false;
  let bar: HTMLElement;
  let plot: HTMLElement;

  const text = (name: string) => configuration.texts[name] ?? name;
  const formatPrice = (price: number) => {
    const digits = Math.round(Math.log10(info?.pricescale ?? 100));
    return price.toLocaleString(configuration.languageCode, { minimumFractionDigits: digits, maximumFractionDigits: digits });
  };

  const dates = new Map<string, Intl.DateTimeFormat>();
  /** A bar of a day or more begins at midnight in UTC: west of it, the device's clock would show the day before. */
  function formatDate(timestamp: number, template: string): string {
    const { languageCode } = configuration;
    const isDays = /[DWM]$/.test(layout?.resolution ?? '');
    const key = `${languageCode} ${template} ${isDays}`;
    const options = isDays ? { ...getDateOptions(template.replace(' HH:mm', '')), timeZone: 'UTC' } : getDateOptions(template);
    const format = dates.get(key) ?? new Intl.DateTimeFormat(languageCode, options);
    dates.set(key, format);
    return format.format(timestamp);
  }

  const save = () => {
    clearTimeout(saving);
    saving = undefined;
    if (layout && tabId) tell({ type: 'layoutChanged', data: { tabId, layout } });
  };
  function change(next: Partial<Layout>): void {
    if (!layout || isLoading) return;
    layout = { ...layout, ...next };
    clearTimeout(saving);
    saving = setTimeout(save, 100);
  }

  const readDrawings = (): Drawing[] =>
    (chart?.getOverlays() ?? [])
      .filter(({ name }) => tools.includes(name))
      .map(({ name, points }) => ({ name, points: points.map(({ timestamp, value }) => ({ timestamp, value })) }));
  const keepDrawings = () => change({ drawings: readDrawings() });

  function draw(drawing: Drawing): void {
    const { brand, background } = configuration.colors;
    chart?.createOverlay({
      ...drawing,
      // It writes on its levels as well.
      ...(drawing.name === 'fibonacciLine' && { styles: { text: { color: brand, backgroundColor: background } } }),
      onDrawEnd: () => setTimeout(keepDrawings),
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
        setTimeout(keepDrawings);
      },
    });
  }

  function addRemoval(menu: HTMLElement, id: string | undefined): void {
    if (!id) return;
    create('button', menu, {
      textContent: text('removeDrawing'),
      onclick() {
        closeMenu();
        chart?.removeOverlay({ id });
      },
    });
  }

  function showIndicators(names: readonly string[]): void {
    for (const { id } of chart?.getIndicators() ?? []) chart?.removeIndicator({ id });
    for (const name of names) {
      const isOverPrice = indicators[name as keyof typeof indicators];
      chart?.createIndicator(isOverPrice ? { name, paneId: PANE } : name, isOverPrice);
    }
  }

  /** With every price come the positions again. A line that is drawn anew slips from under a finger. */
  function updateLines(): void {
    const next = JSON.stringify(
      positions.map(({ id, symbol, avgPrice, qty, takeProfit, stopLoss, pl }) => [id, symbol, avgPrice, qty, takeProfit, stopLoss, pl < 0]),
    );
    if (next !== drawnPositions) drawLines();
    drawnPositions = next;
  }

  const getY = (value: number) => (chart?.convertToPixel({ value }, { paneId: PANE }) as { y?: number } | undefined)?.y ?? 0;
  type Position = AdvancedChartCalls['setPositions'][number];
  const isShownPosition = ({ symbol }: Position) => symbol.toUpperCase() === layout?.ticker.toUpperCase();
  const describePosition = ({ side, qty }: Position) => {
    const quantity = Math.abs(qty).toLocaleString(configuration.languageCode, { maximumFractionDigits: info?.quantityPrecision ?? 10 });
    return `${text(side > 0 ? 'buy' : 'sell')} ${quantity}`;
  };

  function drawLines(): void {
    if (isLineHeld) return;
    chart?.removeOverlay({ groupId: 'account' });
    if (!layout) return;
    const { colors } = configuration;
    const { ticker } = layout;
    const add = (price: number, label: string, color: string, onMoved?: (price: number) => void) =>
      chart?.createOverlay({
        name: 'level',
        groupId: 'account',
        lock: !onMoved,
        points: [{ value: price, timestamp: chart.getDataList().at(-1)?.timestamp }],
        extendData: { label, color, isMovable: onMoved !== undefined },
        onPressedMoveStart: () => (isLineHeld = true),
        onPressedMoveEnd({ overlay: { points } }) {
          isLineHeld = false;
          const value = points[0]?.value ?? 0;
          if (value === price) openTradeMenu(getY(price));
          else if (value > 0) onMoved?.(value);
          drawLines();
        },
      });
    for (const position of positions) {
      if (!isShownPosition(position)) continue;
      const { id, avgPrice, pl, takeProfit, stopLoss } = position;
      add(avgPrice, describePosition(position), pl < 0 ? colors.negative : colors.positive);
      // Let go, it opens the ticket: there the customer sees what the new price comes to, and confirms it.
      const move = (prices: { takeProfitPrice?: number; stopLossPrice?: number }) =>
        tell({ type: 'showTradeDialog', data: { ticker, positionId: id, ...prices } });
      if (takeProfit) add(takeProfit, text('takeProfit'), colors.positive, (takeProfitPrice) => move({ takeProfitPrice }));
      if (stopLoss) add(stopLoss, text('stopLoss'), colors.negative, (stopLossPrice) => move({ stopLossPrice }));
    }
    for (const alert of alerts[ticker] ?? []) {
      add(alert.targetPrice, text('priceAlert'), colors.brand, (targetPrice) => {
        alert.targetPrice = targetPrice;
        tell({ type: 'changePriceAlertTargetPrice', data: { id: alert.id, targetPrice } });
      });
    }
  }

  function applyStyles(): void {
    if (!chart) return;
    const { colors } = configuration;
    const styles = getChartStyles(colors);
    const label = { family: FONT, size: 12, color: colors.onInverted, backgroundColor: colors.inverted, borderColor: colors.inverted };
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
    Object.assign(root.style, { color: colors.text, background: colors.background });
    root.style.setProperty('--surface', colors.surface);
    root.style.setProperty('--chosen', colors.highlight);
    root.style.setProperty('--brand', colors.brand);
    root.style.setProperty('--background', colors.background);
    root.style.setProperty('--skeleton', colors.skeleton);
  }

  function start(): void {
    root.classList.add('advanced');
    bar = create('div', root, { className: 'bar' });
    plot = create('div', root, { className: 'plot' });
    registerOverlay<{ label: string; color: string; isMovable: boolean }>({
      name: 'level',
      totalStep: 2,
      createPointFigures({ coordinates: [point], bounding: { width }, overlay: { extendData, points } }) {
        const y = point?.y ?? 0;
        const { label, color, isMovable } = extendData;
        // Its menu opens as anywhere in the chart.
        const ignoreEvent: true | ['onRightClick'] = isMovable ? ['onRightClick'] : true;
        return [
          {
            type: 'line',
            attrs: {
              coordinates: [
                { x: 0, y },
                { x: width, y },
              ],
            },
            styles: { color, style: 'dashed' },
            ignoreEvent,
          },
          {
            type: 'text',
            attrs: { x: 10, y, text: isMovable ? `${label} ${formatPrice(points[0]?.value ?? 0)}` : label, baseline: 'middle' },
            styles: { color: configuration.colors.background, backgroundColor: color, borderRadius: 8 },
            ignoreEvent,
          },
        ];
      },
    });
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
        if (!layout || type === 'backward' || type === 'update') return callback([], false);
        const isFirst = type === 'init';
        if (!isFirst && Date.now() < pausedUntil) return callback([], { forward: true });
        answer = { oldest: isFirst ? null : timestamp, callback };
        const { ticker, resolution, direction } = layout;
        // Bars are asked for by the second in which they begin.
        const to = isFirst || timestamp === null ? Math.ceil(Date.now() / 1000) + 60 : timestamp / 1000 - 1;
        const count = isFirst && isSeriesDrawn() ? Math.max(PAGE_SIZE, created.getDataList().length) : PAGE_SIZE;
        tell({ type: 'candlesRequested', data: { ticker, resolution, direction, to, count, firstDataRequest: isFirst } });
      },
      subscribeBar: ({ callback }) => void (push = callback),
      unsubscribeBar: () => void (push = undefined),
    });
    new ResizeObserver(() => created.resize()).observe(plot);
    onHold(plot, openTradeMenu);
    // What was drawn last is kept, however the page ends.
    addEventListener('pagehide', () => saving && save());
    addEventListener('keydown', ({ key, target }) => {
      const isTyping = target instanceof HTMLInputElement;
      if ((key === 'Delete' || key === 'Backspace') && chosenDrawing && !isTyping) created.removeOverlay({ id: chosenDrawing });
    });
  }

  function drawBar(): void {
    if (!layout) return;
    const { resolution, isLine, indicators: chosen } = layout;
    bar.replaceChildren();
    const button = (name: string, onclick: () => void) => {
      const element = create('button', bar, { title: text(name), onclick });
      element.setAttribute('aria-label', text(name));
      element.innerHTML = `<svg viewBox="0 0 20 20" width="20" height="20" fill="none" stroke="currentColor" stroke-width="1.6"><path d="${signs[name]}"/></svg>`;
    };
    const select = (title: string, options: [value: string, label: string][], value: string, onChoose: (value: string) => void) => {
      const element = create('select', bar, { title });
      element.setAttribute('aria-label', title);
      for (const [id, label] of options) create('option', element, { value: id, textContent: label });
      element.value = value;
      element.onchange = () => onChoose(element.value);
    };
    select(
      text('interval'),
      Object.entries(periods).map(([id, { label }]) => [id, configuration.texts[id] ?? label]),
      resolution,
      (next) => {
        change({ resolution: next });
        showSeries();
      },
    );
    button(isLine ? 'line' : 'candles', () => {
      change({ isLine: !isLine });
      applyStyles();
      drawBar();
    });
    const names = Object.keys(indicators).map((name): [string, string] => [name, chosen.includes(name) ? `✓ ${name}` : name]);
    select(text('indicators'), [['', text('indicators')], ...names], '', (name) => {
      if (!name) return;
      change({ indicators: chosen.includes(name) ? chosen.filter((other) => other !== name) : [...chosen, name] });
      showIndicators(layout?.indicators ?? []);
      drawBar();
    });
    for (const name of tools) button(name, () => draw({ name }));
    button('removeDrawings', () => {
      if (readDrawings().length === 0) return;
      // There is no way back.
      const menu = openMenu();
      addRemoval(menu, chosenDrawing);
      create('button', menu, {
        textContent: text('removeAllDrawings'),
        onclick() {
          closeMenu();
          for (const name of tools) chart?.removeOverlay({ name });
          keepDrawings();
        },
      });
    });
    create('button', bar, { textContent: text('templates'), onclick: () => openTemplates(true) });
  }

  let closeMenu = () => {};
  function openMenu(): HTMLElement {
    closeMenu();
    const menu = create('div', plot, { className: 'menu', tabIndex: -1 });
    const ending = new AbortController();
    closeMenu = () => {
      ending.abort();
      menu.remove();
    };
    // The press that opens it isn't one beside it.
    setTimeout(() => addEventListener('pointerdown', ({ target }) => !menu.contains(target as Node) && closeMenu(), ending));
    // Who has the focus hears of keys and of a press beside the chart's own page: a right click doesn't give it.
    menu.focus({ preventScroll: true });
    addEventListener('blur', () => closeMenu(), ending);
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Escape') return;
      // It would close the page around the chart too.
      event.preventDefault();
      closeMenu();
    };
    addEventListener('keydown', onKeyDown, ending);
    return menu;
  }

  const templateTypes = {
    DRAWING: { title: 'drawings', save: 'saveTemplate', read: (): unknown => readDrawings() },
    INDICATORS: { title: 'indicators', save: 'saveIndicators', read: (): unknown => layout?.indicators },
  };

  function openTemplates(asksAgain: boolean): void {
    const menu = openMenu();
    for (const type of ['DRAWING', 'INDICATORS'] as const) {
      const { title, save } = templateTypes[type];
      create('div', menu, { className: 'title', textContent: text(title) });
      if (!templates[type]) {
        create('div', menu, { className: 'title', textContent: text('missing') });
        if (asksAgain) tell({ type: 'getTemplates', data: { type } });
      }
      for (const template of templates[type] ?? []) {
        const { name } = template;
        const row = create('div', menu, { className: 'row' });
        create('button', row, { textContent: name, onclick: () => applyTemplate(type, template) });
        const remove = create('button', row, { textContent: '×', onclick: () => tell({ type: 'deleteTemplate', data: { name, type } }) });
        remove.setAttribute('aria-label', `${text('deleteTemplate')} ${name}`);
      }
      create('button', menu, { className: 'save', textContent: `${text(save)} …`, onclick: () => askTemplateName(type) });
    }
  }

  function applyTemplate(type: AdvancedChartTemplateType, { content }: AdvancedChartTemplate): void {
    closeMenu();
    if (!layout) return;
    let stored: unknown;
    try {
      stored = JSON.parse(content);
    } catch {
      return;
    }
    if (type === 'DRAWING') {
      readLayout({ drawings: stored }, layout).drawings.forEach(draw);
      return keepDrawings();
    }
    change({ indicators: readLayout({ indicators: stored }, layout).indicators });
    showIndicators(layout.indicators);
    drawBar();
  }

  function askTemplateName(type: AdvancedChartTemplateType): void {
    const { save, read } = templateTypes[type];
    const form = create('form', openMenu());
    const input = create('input', form, { placeholder: text(save), required: true, maxLength: 40 });
    form.onsubmit = (event) => {
      event.preventDefault();
      tell({ type: 'saveTemplate', data: { name: input.value, type, content: JSON.stringify(read()) } });
      closeMenu();
    };
    input.focus();
  }

  /** Each entry only asks the app: there the customer sees what they order. */
  function openTradeMenu(y: number): void {
    // A finger that rests is taken from the library, which doesn't say so.
    isLineHeld = false;
    const drawing = pointedDrawing;
    pointedDrawing = undefined;
    // Beneath what stands there meanwhile is no price.
    if (!layout || !chart || root.classList.contains('waiting')) return;
    const { ticker } = layout;
    const value = (chart.convertFromPixel([{ y }], { paneId: PANE }) as { value?: number }[])[0]?.value ?? 0;
    const price = Number(value.toFixed(Math.round(Math.log10(info?.pricescale ?? 100))));
    if (price <= 0) return;
    const menu = openMenu();
    const add = (name: string, message: ChartPageEvent, position = '') =>
      create('button', menu, {
        textContent: text(name)
          .replace('{price}', formatPrice(price))
          .replace('{name}', info?.name ?? ticker)
          .replace('{position}', position),
        onclick() {
          closeMenu();
          tell(message);
        },
      });
    const near = Math.abs(value - ((chart.convertFromPixel([{ y: y + 10 }], { paneId: PANE }) as { value?: number }[])[0]?.value ?? 0));
    const isNear = (level: number | undefined) => level !== undefined && Math.abs(level - value) < near;
    const addTitle = (line: string) => create('div', menu, { className: 'title', textContent: line });
    for (const { id, targetPrice } of alerts[ticker] ?? []) {
      if (!isNear(targetPrice)) continue;
      addTitle(`${text('priceAlert')} ${formatPrice(targetPrice)}`);
      add('editPriceAlert', { type: 'editPriceAlert', data: { id } });
      add('removePriceAlert', { type: 'cancelPriceAlert', data: { id } });
    }
    for (const position of positions) {
      const { id: positionId, avgPrice, takeProfit, stopLoss } = position;
      if (!isShownPosition(position) || !configuration.tradingInfo) continue;
      const addEdit = () => add('edit', { type: 'showTradeDialog', data: { ticker, positionId } });
      const addOrder = (type: 'take-profit' | 'stop-loss', label: string, level: number | undefined) => {
        if (!level || !isNear(level)) return;
        addTitle(`${text(label)} ${formatPrice(level)}`);
        addEdit();
        add('cancelOrder', { type: 'cancelOrder', data: { positionId, type } });
      };
      addOrder('take-profit', 'takeProfit', takeProfit);
      addOrder('stop-loss', 'stopLoss', stopLoss);
      if (!isNear(avgPrice) || !position.hasSellableQuantity) continue;
      addTitle(`${describePosition(position)} ${formatPrice(avgPrice)}`);
      const isCfd = info?.tradingType === 'CFD';
      if (isCfd) addEdit();
      add(isCfd ? 'closePosition' : 'sell', { type: 'closePosition', data: { positionId, needsConfirmation: true } });
    }
    if (menu.childElementCount === 0) {
      addRemoval(menu, drawing);
      addOrders(price, add);
    }
    menu.style.top = `${Math.max(0, Math.min(y, plot.clientHeight - menu.offsetHeight - 10))}px`;
  }

  function addOrders(price: number, add: (name: string, message: ChartPageEvent, position?: string) => void): void {
    if (!layout || !chart) return;
    const { ticker } = layout;
    const at = { ticker, initialPrice: price };
    const isAbove = price > (chart.getDataList().at(-1)?.close ?? 0);
    // Only CFDs can be sold by who has none.
    const canSell = positions.some((position) => isShownPosition(position) && position.hasSellableQuantity);
    if (info?.tradable && configuration.tradingInfo) {
      if (info.tradingType === 'CFD') {
        // An order the other way would leave it open.
        for (const position of positions.filter(isShownPosition)) {
          const data = { ticker, positionId: position.id };
          const isGain = isAbove === position.side > 0;
          if (isGain)
            add('takeProfitAt', { type: 'showTradeDialog', data: { ...data, takeProfitPrice: price } }, describePosition(position));
          else add('stopLossAt', { type: 'showTradeDialog', data: { ...data, stopLossPrice: price } }, describePosition(position));
        }
        const order = { needsConfirmation: true, quantity: null };
        add('marketBuyText', { type: 'createCfdMarketOrder', data: { ticker, direction: 'buy', ...order } });
        add('marketSellText', { type: 'createCfdMarketOrder', data: { ticker, direction: 'sell', ...order } });
        add(isAbove ? 'stopBuyText' : 'limitBuyText', { type: 'createCfdLimitStopBuyOrder', data: at });
        add(isAbove ? 'limitSellText' : 'stopSellText', { type: 'createCfdLimitStopSellOrder', data: at });
      } else if (info.tradingType === 'CRYPTO') {
        add('marketBuyText', { type: 'createCryptoMarketOrder', data: { ticker, direction: 'buy' } });
        if (canSell) add('marketSellText', { type: 'createCryptoMarketOrder', data: { ticker, direction: 'sell' } });
        if (!isAbove) add('limitBuyText', { type: 'createCryptoLimitBuyOrder', data: at });
        else if (canSell) add('limitSellText', { type: 'createCryptoLimitSellOrder', data: at });
      } else {
        add('marketBuyText', { type: 'createEquityMarketOrder', data: { ticker, direction: 'buy' } });
        if (canSell) add('marketSellText', { type: 'createEquityMarketOrder', data: { ticker, direction: 'sell' } });
        add(isAbove ? 'stopBuyText' : 'limitBuyText', {
          type: isAbove ? 'createEquityStopBuyOrder' : 'createEquityLimitBuyOrder',
          data: at,
        });
        if (canSell) {
          add(isAbove ? 'limitSellText' : 'stopSellText', {
            type: isAbove ? 'createEquityLimitSellOrder' : 'createEquityStopSellOrder',
            data: at,
          });
        }
      }
    }
    add('createPriceAlert', { type: 'createPriceAlert', data: { ticker, targetPrice: price, direction: layout.direction } });
  }

  const isSeriesDrawn = () => !root.classList.contains('waiting');

  /** The last whole bar in view of customers who look at the past. */
  function getPastInView(): number | undefined {
    const bars = chart?.getDataList() ?? [];
    const { to } = chart?.getVisibleRange() ?? { to: 0 };
    return to < bars.length ? bars[to - 2]?.timestamp : undefined;
  }

  /** Asks for the bars anew: nothing of the series before is drawn meanwhile. */
  function showSeries(): void {
    if (!chart || !layout) return;
    answer = undefined;
    plot.dataset.missing = '';
    root.classList.add('waiting');
    chart.setSymbol({ ticker: layout.ticker, pricePrecision: Math.round(Math.log10(info?.pricescale ?? 100)) });
    chart.setPeriod(periods[layout.resolution]!.period);
  }

  function show(next: Layout, id: string): void {
    if (!chart) return;
    // The layout before belongs to another tab.
    if (saving) save();
    isLoading = true;
    if (next.ticker !== layout?.ticker) info = null;
    [layout, tabId] = [next, id];
    chart.removeOverlay();
    applyStyles();
    showSeries();
    showIndicators(next.indicators);
    next.drawings.forEach(draw);
    drawBar();
    tell({ type: 'instrumentRequested', data: { ticker: next.ticker } });
    for (const type of ['DRAWING', 'INDICATORS'] as const) tell({ type: 'getTemplates', data: { type } });
    // Listeners of what was removed are called in a moment.
    setTimeout(() => (isLoading = false), 50);
  }

  function showTemplateResult({ type, result }: AdvancedChartCalls['setTemplateSaveResult']): void {
    if (result.ok) return tell({ type: 'getTemplates', data: { type } });
    // The app has told of the limit.
    if (result.error.name === 'MaxTemplatesLimitReached') return;
    create('div', openMenu(), { className: 'title', textContent: text('templateFailed') }).setAttribute('role', 'alert');
  }

  const isShown = ({ ticker, resolution, direction }: { ticker: string; resolution: string; direction: string }) =>
    layout?.ticker === ticker && layout.resolution === resolution && layout.direction === direction;

  return {
    configureAdvanced(next: AdvancedChartCalls['configureAdvanced']) {
      configuration = next;
      if (!chart) start();
      applyStyles();
      drawBar();
      drawLines();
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
      const precision = Math.round(Math.log10(next?.pricescale ?? 100));
      if (chart?.getSymbol()?.pricePrecision !== precision) showSeries();
      drawLines();
    },
    setBars({ bars, hasReachedEnd, ...series }: AdvancedChartCalls['setBars']) {
      if (!answer || !isShown(series)) return;
      const { oldest, callback } = answer;
      answer = undefined;
      const list = bars.filter(({ time }) => oldest === null || time < oldest).map(({ time, ...rest }) => ({ timestamp: time, ...rest }));
      // Nothing, though there is more, is a failure: it is asked for again when somebody scrolls there, a first page by itself.
      const hasFailed = !hasReachedEnd && list.length === 0;
      failures = hasFailed ? failures + 1 : 0;
      const pause = hasFailed ? Math.min(1000 * 2 ** (failures - 1), LONGEST_PAUSE) : 0;
      pausedUntil = Date.now() + pause;
      const past = oldest === null && isSeriesDrawn() ? getPastInView() : undefined;
      callback(list, { forward: !hasReachedEnd && (list.length > 0 || oldest !== null) });
      if (oldest !== null) return;
      // A first page leads to the newest bar.
      if (past !== undefined && list.length > 0) chart?.scrollToTimestamp(past);
      if (hasFailed) setTimeout(() => isShown(series) && chart?.getDataList().length === 0 && chart.resetData(), pause);
      // Without bars the price scale would be made up.
      plot.dataset.missing = hasFailed ? text('missing') : '';
      root.classList.toggle('waiting', hasFailed);
      drawLines();
    },
    reloadBars() {
      chart?.resetData();
    },
    updateBar({ bar: { time, ...rest }, ...series }: AdvancedChartCalls['updateBar']) {
      if (isShown(series)) push?.({ timestamp: time, ...rest });
    },
    setPositions(next: AdvancedChartCalls['setPositions']) {
      positions = next;
      updateLines();
    },
    setPriceAlerts(next: AdvancedChartCalls['setPriceAlerts']) {
      alerts = next;
      drawLines();
    },
    setTemplates({ type, result }: AdvancedChartCalls['setTemplates']) {
      if (!result.ok) return;
      const isOpen = plot.querySelector('.menu .save') !== null;
      templates[type] = result.data;
      if (isOpen) openTemplates(false);
    },
    setTemplateSaveResult: showTemplateResult,
    setTemplateDeleteResult: showTemplateResult,
    onOrderDialogClosed() {
      drawLines();
    },
  };
}
