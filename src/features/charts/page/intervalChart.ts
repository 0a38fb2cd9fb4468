/*
 * Shows a portfolio's worth over time by feeding the price chart with candles made of its points.
 * `configureInterval` has to come first, since it makes the chart and keeps the language that
 * `setPoints` formats with. What the chart tells comes back translated: an index becomes the point
 * it stands for, and events other than the two about selection go no further.
 */
import type { EquityPortfolioChartEvent, IntervalChartCalls, IntervalPoint, LightweightChartEvent } from '../chartProtocol';
import { createPriceChart } from './priceChart';

/** The chart draws UTC: this is the moment at which that shows what the device's clock showed. */
function toSeconds(time: string): number {
  const date = new Date(time);
  // Two hours east of UTC the offset is -120, so 7200 seconds are added and 10:00 UTC is drawn as
  // 12:00.
  return Math.floor(date.getTime() / 1000) - date.getTimezoneOffset() * 60;
}

type Event =
  | Extract<EquityPortfolioChartEvent, { type: 'shouldHandleSelectionEvents' | 'error' | 'loaded' }>
  | { type: 'selectionChange'; data: IntervalPoint | { time: null } };

/** The worth of what was invested, over the money that went into it. */
export function createIntervalChart(root: HTMLElement, tell: (event: Event) => void) {
  let points: readonly IntervalPoint[] = [];
  let languageCode = 'en';
  const chart = createPriceChart(root, (event: LightweightChartEvent) => {
    if (event.type === 'candleSelected')
      tell({ type: 'selectionChange', data: (typeof event.data === 'number' && points[event.data]) || { time: null } });
    if (event.type === 'crosshairVisibleChanged') tell({ type: 'shouldHandleSelectionEvents', data: event.data });
  });
  return {
    configureInterval(appearance: IntervalChartCalls['configureInterval']) {
      ({ languageCode } = appearance);
      chart.configure({ ...appearance, chartType: 'TotalValueChart', headerHeight: 25, isOld: false });
    },
    setPoints({ points: next, dateTimeFormatOptions }: IntervalChartCalls['setPoints']) {
      // Same order and length as the candles, which is why an index from the chart finds its
      // point.
      points = next;
      // 100 invested with a `ppl` of -5 closes at 95, beneath a dashed line at 100.
      const candles = next.map(({ time, investment, ppl }) => ({ time: toSeconds(time), close: investment + ppl, second: investment }));
      const [first, last] = [candles[0], candles.at(-1)];
      // The reference is the latest investment: the colour compares the worth with the money put
      // in, not with the first point in view.
      chart.setData({
        candles,
        visibleRange: first && last ? { from: first.time, to: last.time } : null,
        dateTimeFormatOptions,
        positions: [],
        precision: 2,
        newPriceFormatType: 'custom',
        customPriceFormatterProps: { languageCode, options: { minimumFractionDigits: 2, maximumFractionDigits: 2 } },
        resetScroll: true,
        hasReachedEnd: true,
        reference: last?.second,
      });
    },
  };
}
