/*
 * Shows a portfolio's value over an interval in a `ChartPage` and keeps that page supplied. Each
 * `loaded` message raises `loads`, which makes the effects send the appearance and then the
 * points; a later change to either is sent alone. Selections, errors and the rest go the other
 * way, from `handleMessage` to the callbacks in the props.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { ChartDescription, getChartFigures } from '../ChartDescription';
import { type EquityPortfolioChartEvent, EquityPortfolioChartEventSchema, type IntervalPoint } from '../chartProtocol';
import { ChartPage, type ChartPageHandle } from '../instrument-chart/ChartPage';
import { getDateTimeFormatOptions } from '../performanceChartTime';
import { useChartAppearance } from '../webChartAppearance';

export type IntervalChartProps = {
  ref?: Ref<ChartPageHandle>;
  interval: PerformanceChartInterval;
  /** Oldest first. */
  points: readonly IntervalPoint[];
  /** Nothing once the finger has gone. */
  onSelectionChanged: (selection: IntervalPoint | undefined) => void;
  /** True while a point is held: what surrounds the chart leaves the finger to it. */
  onShouldHandleSelectionEvents?: (shouldHandle: boolean) => void;
  onLoaded?: () => void;
  /**
   * Called for an `error` message from the page, and also handed to `ChartPage` as its own
   * `onError`.
   */
  onError?: () => void;
};

/** The money that was invested, and what it was worth. */
export function IntervalChart({ ref, interval, points, onSelectionChanged, ...listeners }: IntervalChartProps) {
  const page = useRef<ChartPageHandle>(null);
  // A count and not a flag: a second load would set true to true, no effect would run, and the
  // restarted page would get nothing.
  const [loads, setLoads] = useState(0);
  const appearance = useChartAppearance();
  const translate = useTranslate();
  const formatValue = useAccountCurrencyFormatter('precision-2');
  // Reads `page.current` at the moment of the call, so the handle needs no dependencies, and a
  // call before the page exists does nothing.
  useImperativeHandle(ref, () => ({ send: (name, argument) => page.current?.send(name, argument) }), []);
  // Declared before the effect for the points, since effects of one render run in this order and
  // the appearance has to go first.
  useEffect(() => {
    if (loads > 0) page.current?.send('configureInterval', appearance);
  }, [loads, appearance]);
  useEffect(() => {
    if (loads > 0) page.current?.send('setPoints', { points, dateTimeFormatOptions: getDateTimeFormatOptions(interval) });
  }, [loads, points, interval]);

  const handleMessage = (event: EquityPortfolioChartEvent) => {
    switch (event.type) {
      case 'loaded':
        // Also after a restart: the page knows nothing then.
        setLoads((count) => count + 1);
        return listeners.onLoaded?.();
      case 'selectionChange':
        return onSelectionChanged(event.data);
      case 'shouldHandleSelectionEvents':
        return listeners.onShouldHandleSelectionEvents?.(event.data);
      case 'error':
        return listeners.onError?.();
    }
  };
  // The value is investment plus `ppl`: 1000 and -50 give 950.
  const figures = getChartFigures(points.map(({ investment, ppl }) => investment + ppl));
  return (
    <ChartDescription
      title={translate('chart.value.title')}
      formatValue={formatValue}
      figures={figures}
      hasMoneyMoved={points[0]?.investment !== points.at(-1)?.investment}
    >
      <ChartPage ref={page} messages={EquityPortfolioChartEventSchema} onMessage={handleMessage} onError={listeners.onError} />
    </ChartDescription>
  );
}
