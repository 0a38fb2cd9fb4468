import { type Chart, registerOverlay, utils } from 'klinecharts';
import type { AdvancedChartCalls, ChartColors, ChartPageEvent } from '../chartProtocol';
import { FONT, PANE, getLabelHeight, grow } from './chartStyles';

const GROUP = 'account';
const TAG = { family: FONT, weight: 400, borderRadius: 9, paddingLeft: 8, paddingRight: 8, paddingTop: 3, paddingBottom: 3 };
const MARGIN = 10;
/** Their levels are their numbers. What is written on them would hide digits of a result. */
const ABOVE_DRAWINGS = 1e6;
/** What indicators write at the plot's top. */
const LEGEND_HEIGHT = 26;

/** `{price}` in a label is the line's own, also while it is moved. */
type Line = { label: string; color: string; isMovable: boolean };

type Means = {
  getChart: () => Chart | undefined;
  getTicker: () => string | undefined;
  getColors: () => ChartColors;
  text: (name: string) => string;
  formatPrice: (price: number) => string;
  tell: (event: ChartPageEvent) => void;
  openMenu: (y: number) => void;
};

/** What the customer has at a price: positions with their stops, and price alerts. */
export function createAccountLines({ getChart, getTicker, getColors, text, formatPrice, tell, openMenu }: Means) {
  let positions: AdvancedChartCalls['setPositions'] = [];
  let alerts: AdvancedChartCalls['setPriceAlerts'] = {};
  let drawnPositions = '';
  /** Under a finger: what comes meanwhile is drawn when it is let go. */
  let isHeld = false;

  const getPositions = () => positions.filter(({ symbol }) => symbol.toUpperCase() === getTicker()?.toUpperCase());
  const getAlerts = () => alerts[getTicker() ?? ''] ?? [];
  const write = (label: string, price: number) => label.replace('{price}', formatPrice(price));

  function register(): void {
    registerOverlay<Line>({
      name: 'level',
      totalStep: 2,
      createPointFigures({ chart, yAxis, bounding: { width, height }, overlay }) {
        const getY = (price = 0) => yAxis?.convertToPixel(price) ?? 0;
        const { color, isMovable } = overlay.extendData;
        const y = getY(overlay.points[0]?.value);
        const tagHeight = getLabelHeight();
        const isInView = y >= 0 && y <= height;
        // Tags at one height stand side by side, and those of lines beyond the scale at its edge.
        const tags: { id: string; x: number; y: number; content: string }[] = [];
        for (const { id, points, extendData } of chart.getOverlays({ groupId: GROUP })) {
          const price = points[0]?.value ?? 0;
          const lineY = getY(price);
          const top = lineY < 0 ? LEGEND_HEIGHT : 1;
          const tagY = Math.min(Math.max(lineY, top + tagHeight / 2), height - tagHeight / 2 - 1);
          const ends = tags
            .filter((tag) => Math.abs(tag.y - tagY) < tagHeight)
            .map((tag) => tag.x + utils.calcTextWidth(tag.content, grow(12), TAG.weight, FONT) + TAG.paddingLeft + TAG.paddingRight + 4);
          const sign = lineY < 0 ? '↑ ' : lineY > height ? '↓ ' : '';
          tags.push({ id, x: Math.max(MARGIN, ...ends), y: tagY, content: sign + write((extendData as Line).label, price) });
          if (id === overlay.id) break;
        }
        const tag = tags.at(-1);
        // Its menu opens as anywhere in the chart.
        const ignoreEvent: true | ['onRightClick'] = isMovable ? ['onRightClick'] : true;
        const coordinates = [
          { x: 0, y },
          { x: width, y },
        ];
        return [
          ...(isInView ? [{ type: 'line', attrs: { coordinates }, styles: { color, style: 'dashed' }, ignoreEvent }] : []),
          {
            type: 'text',
            attrs: { x: tag?.x, y: tag?.y, text: tag?.content, baseline: 'middle' },
            styles: { ...TAG, size: grow(12), color: getColors().background, backgroundColor: color },
            ignoreEvent,
          },
        ];
      },
    });
  }

  const describe = ({ name, result, pl }: AdvancedChartCalls['setPositions'][number]): Line => ({
    label: `${name}, ${result}`,
    color: pl < 0 ? getColors().negative : getColors().positive,
    isMovable: false,
  });

  function draw(): void {
    const chart = getChart();
    const ticker = getTicker();
    if (isHeld || !chart) return;
    chart.removeOverlay({ groupId: GROUP });
    if (!ticker) return;
    const { positive, negative, brand } = getColors();
    const add = (price: number, line: Line, id?: string, onMoved?: (price: number) => void) =>
      chart.createOverlay({
        id,
        name: 'level',
        groupId: GROUP,
        zLevel: ABOVE_DRAWINGS,
        lock: !line.isMovable,
        points: [{ value: price, timestamp: chart.getDataList().at(-1)?.timestamp }],
        extendData: line,
        onPressedMoveStart: () => (isHeld = true),
        onPressedMoveEnd({ overlay: { points } }) {
          isHeld = false;
          const value = points[0]?.value ?? 0;
          const { y = 0 } = chart.convertToPixel({ value: price }, { paneId: PANE }) as { y?: number };
          if (value === price) openMenu(y);
          else if (value > 0) onMoved?.(value);
          draw();
        },
      });
    const addMovable = (price: number, label: string, color: string, onMoved: (price: number) => void) =>
      add(price, { label, color, isMovable: true }, undefined, onMoved);
    const shown = getPositions();
    for (const position of shown) {
      const { id, name, avgPrice, takeProfit, stopLoss } = position;
      add(avgPrice, describe(position), id);
      // Let go, it opens the ticket: there the customer sees what the new price comes to, and confirms it.
      const move = (prices: { takeProfitPrice?: number; stopLossPrice?: number }) =>
        tell({ type: 'showTradeDialog', data: { ticker, positionId: id, ...prices } });
      const label = (kind: 'takeProfit' | 'stopLoss') =>
        shown.length > 1 ? text(`${kind}At`).replace('{position}', name) : `${text(kind)} {price}`;
      if (takeProfit) addMovable(takeProfit, label('takeProfit'), positive, (takeProfitPrice) => move({ takeProfitPrice }));
      if (stopLoss) addMovable(stopLoss, label('stopLoss'), negative, (stopLossPrice) => move({ stopLossPrice }));
    }
    for (const alert of getAlerts()) {
      addMovable(alert.targetPrice, `${text('priceAlert')} {price}`, brand, (targetPrice) => {
        alert.targetPrice = targetPrice;
        tell({ type: 'changePriceAlertTargetPrice', data: { id: alert.id, targetPrice } });
      });
    }
  }

  return {
    register,
    draw,
    getPositions,
    getAlerts,
    /** For who takes the finger from the library, which then doesn't say that it has gone. */
    release: () => (isHeld = false),
    /** With every price they come again. A line that is drawn anew slips from under a finger. */
    setPositions(next: AdvancedChartCalls['setPositions']): void {
      positions = next;
      const lines = JSON.stringify(
        next.map(({ id, symbol, name, avgPrice, takeProfit, stopLoss }) => [id, symbol, name, avgPrice, takeProfit, stopLoss]),
      );
      if (lines !== drawnPositions) draw();
      else for (const position of getPositions()) getChart()?.overrideOverlay({ id: position.id, extendData: describe(position) });
      drawnPositions = lines;
    },
    setAlerts(next: AdvancedChartCalls['setPriceAlerts']): void {
      alerts = next;
      draw();
    },
  };
}
