/*
 * Draws a value over time and keeps its last point at the present. The service's snapshots are
 * merged with points kept on this side, and the live figures follow them as one more point. An
 * effect sends the result to the chart page through a ref: all of it when the past or the way of
 * drawing changes, otherwise just the last candle. Messages come back the other way, where an
 * index under the finger becomes the raw data of that point. Failures of the page and of the
 * service are tracked apart, and both can lead to the retry view.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreView } from '@/core/ui/CoreView';
import { last } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { ChartDescription, getChartFigures } from './ChartDescription';
import { ChartHeaderHeight } from './chartDimensions';
import type { ChartConfig, LightweightChartEvent, PageCandle } from './chartProtocol';
import type { LightweightChartHandle } from './LightweightChart';
import { LightweightChartContainer } from './LightweightChartContainer';
import { usePerformanceChartPriceFormatType } from './performance-chart/usePerformanceChartPriceFormatType';
import {
  type PerformanceChartLivePoint,
  type PerformanceChartPoint,
  useMergePerformanceChartSnapshots,
  usePerformanceChartFrontendSnapshots,
} from './performanceChartSnapshots';
import { convertIsoDateToPerformanceChartTime, getDateTimeFormatOptions } from './performanceChartTime';
import { useChartAppearance } from './webChartAppearance';

export type PerformanceChartProps<Raw> = {
  /** Tells this chart from others: nothing of one is drawn in the next. */
  chartKey: string;
  interval: PerformanceChartInterval;
  /** The service's, oldest first; absent until they are there. */
  snapshots: readonly PerformanceChartPoint<Raw>[] | undefined;
  /** The figures of now, those beside the chart: its last point. */
  livePoint?: PerformanceChartLivePoint<Raw>;
  /** From which value the change is counted; the first one without it. Money paid in since then belongs to it. */
  reference?: number;
  height: number;
  isLoading: boolean;
  hasFailed: boolean;
  onRetry: () => void;
  /** Nothing once the finger has gone. */
  onSelectionChanged?: (selection: Raw | undefined) => void;
  chartType?: 'PerformanceChart' | 'TotalValueChart';
  precision?: number;
  title?: string;
};

const toPageCandle = ({ time, value, secondValue }: PerformanceChartPoint): PageCandle => ({ time, close: value, second: secondValue });

/** What an account or a pie was worth over time. */
export function PerformanceChart<Raw>({
  chartKey,
  interval,
  snapshots: known,
  livePoint,
  reference,
  height,
  isLoading,
  hasFailed,
  onRetry,
  onSelectionChanged,
  chartType = 'PerformanceChart',
  precision = 2,
  title,
}: PerformanceChartProps<Raw>) {
  const chart = useRef<LightweightChartHandle>(null);
  const [hasPageFailed, setHasPageFailed] = useState(false);
  const translate = useTranslate();
  const appearance = useChartAppearance();
  const formatValue = useAccountCurrencyFormatter('precision-2');
  const snapshots = known ?? EmptyArray;
  const ownPoints = usePerformanceChartFrontendSnapshots(chartKey, interval, snapshots, livePoint);
  const past = useMergePerformanceChartSnapshots(snapshots, ownPoints);
  // They are read again all the time, and mostly are the same.
  const pastText = useMemo(() => JSON.stringify(past.map(toPageCandle)), [past]);
  const formatType = usePerformanceChartPriceFormatType(`${chartKey} ${interval}`, snapshots, ownPoints, precision);

  // The present comes after all that is past, however young that is.
  const latest = last(past);
  // Times have to rise from point to point. With the newest past point at 500 and a clock at 498,
  // the present gets 501; with a clock at 900 it gets 900.
  const time = Math.max(convertIsoDateToPerformanceChartTime(new Date(ServerTime.now()).toISOString(), chartKey), (latest?.time ?? 0) + 1);
  // A live figure alone draws nothing: without a past point there is no `live`, and `points` stays
  // empty.
  const live = latest && livePoint ? { ...livePoint, time } : undefined;
  const points = live ? [...past, live] : past;

  // The tolerance is half a hundredth, so rounding doesn't count as money. A reference of 1000
  // against a first value of 1000.004 gives false, against 900 it gives true. Without points the
  // reference is compared with itself, which gives false.
  const hasMoneyMoved = reference !== undefined && Math.abs(reference - (points[0]?.value ?? reference)) >= 0.005;

  const { languageCode } = appearance;
  // What the last full drawing was made of, and the time its last candle got. It is a ref because
  // changing it must not cause a render.
  const drawn = useRef<{ list: unknown[]; time: number }>({ list: [], time: 0 });
  const draw = useEventCallback(() => {
    const latestPoint = last(points);
    // Past this check there is at least one point, which `points[0]!` below relies on.
    if (!latestPoint || !chart.current) return;
    // A part that differs by `===` calls for a full drawing; that is why the past is in here as
    // text and not as an array. The chart handle is among them, since a chart mounted anew has to
    // be filled from the start. `reference` is left out, as `update` carries it too.
    const list = [pastText, chartKey, interval, formatType, languageCode, !live, hasMoneyMoved, chart.current];
    // The candle keeps the time of the last full drawing. If that was 900 and the clock now says
    // 960, the update still goes to 900 and replaces that candle instead of adding one.
    if (live && list.every((part, index) => part === drawn.current.list[index])) {
      // Time goes on, and the present stays one point.
      return chart.current.update({ candle: { ...toPageCandle(live), time: drawn.current.time }, positions: [], precision, reference });
    }
    drawn.current = { list, time: latestPoint.time };
    chart.current.setData({
      candles: points.map(toPageCandle),
      visibleRange: { from: points[0]!.time, to: latestPoint.time },
      dateTimeFormatOptions: getDateTimeFormatOptions(interval),
      positions: [],
      precision,
      newPriceFormatType: formatType,
      customPriceFormatterProps: { languageCode, options: { minimumFractionDigits: precision, maximumFractionDigits: precision } },
      resetScroll: true,
      hasReachedEnd: true,
      reference,
      hasMoneyMoved,
    });
  });
  // `live` is a new object in each render, so its two values stand here instead; the clock alone
  // redraws nothing. The failure flags are here because the retry view takes the chart away, and
  // the one that comes back has to be filled.
  useEffect(draw, [draw, past, live?.value, live?.secondValue, formatType, languageCode, reference, hasFailed, hasPageFailed]);

  const handleMessage = (event: LightweightChartEvent) => {
    if (event.type === 'error') setHasPageFailed(true);
    // A page that fails or starts anew has lost the finger: the figures of now are shown again.
    if (event.type === 'error' || event.type === 'loaded') onSelectionChanged?.(undefined);
    // The index counts the points of this render, the live one included: with 30 past points, 30
    // is the present. Data that isn't a number, or an index out of range, clears the selection.
    if (event.type === 'candleSelected') onSelectionChanged?.(typeof event.data === 'number' ? points[event.data]?.rawData : undefined);
  };
  const chartConfig = useMemo(
    (): ChartConfig => ({ ...appearance, chartType, headerHeight: ChartHeaderHeight, isOld: false }),
    [appearance, chartType],
  );
  // Only a list that came back empty ends here. While `known` is still undefined the chart is
  // mounted under its skeleton. This return has to stay below the hooks.
  if (known?.length === 0 && !hasFailed) {
    return (
      <CoreView height={height}>
        <EmptyState />
      </CoreView>
    );
  }
  return (
    <ChartDescription
      title={title ?? translate('chart.value.title')}
      formatValue={formatValue}
      figures={getChartFigures(points.map(({ value }) => value))}
      hasMoneyMoved={hasMoneyMoved}
    >
      <LightweightChartContainer
        ref={chart}
        height={height}
        chartConfig={chartConfig}
        onMessage={handleMessage}
        onError={() => setHasPageFailed(true)}
        isLoading={isLoading}
        hasPoints={points.length > 0}
        showsRetry={hasPageFailed || (hasFailed && snapshots.length === 0)}
        onRetry={() => {
          // Clearing the flag lets the page mount again with the data already there. The service
          // is asked only if it has failed as well.
          setHasPageFailed(false);
          if (hasFailed) onRetry();
        }}
      />
    </ChartDescription>
  );
}
