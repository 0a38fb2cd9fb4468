import { replaceEqualDeep } from '@tanstack/query-core';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { getPrecision } from '@/core/l10n/getPrecision';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { EconomicCalendarEventIndicator } from '@/core/schemas/economicCalendar';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreView } from '@/core/ui/CoreView';
import { readMoment } from '@/core/util/calendarDate';
import { sortBy } from '@/core/util/collections';
import { Time } from '@/core/util/time';
import { ChartDescription, getChartFigures } from '@/features/charts/ChartDescription';
import { ChartHeaderHeight } from '@/features/charts/chartDimensions';
import type { ChartConfig, LightweightChartEvent } from '@/features/charts/chartProtocol';
import type { LightweightChartHandle } from '@/features/charts/LightweightChart';
import { LightweightChartContainer } from '@/features/charts/LightweightChartContainer';
import { useChartAppearance } from '@/features/charts/webChartAppearance';
import { useGetEconomicEventIndicatorData } from '../calendarEvents';

const HEIGHT = 250;

type Point = { time: number; close: number };

/** In their order, one for each moment, up to the event: the chart takes nothing else. */
export function getIndicatorPoints(history: readonly EconomicCalendarEventIndicator[], eventDate: string): Point[] {
  const until = readMoment(eventDate)?.getTime() ?? Infinity;
  const byTime = new Map<number, number>();
  for (const { date, current_value } of history) {
    const time = readMoment(date)?.getTime();
    if (time !== undefined && time <= until && current_value != null) byTime.set(Math.floor(time / Time.SECOND), current_value);
  }
  return sortBy([...byTime], ([time]) => time).map(([time, close]) => ({ time, close }));
}

type Props = { indicatorId: number; eventDate: string; onIsScrollingChange: (isScrolling: boolean) => void };

/** How the figure of an event has changed over the years. */
export function EconomicCalendarEventChartContainer({ indicatorId, eventDate, onIsScrollingChange }: Props) {
  const translate = useTranslate();
  const chart = useRef<LightweightChartHandle>(null);
  const [hasPageFailed, setHasPageFailed] = useState(false);
  const appearance = useChartAppearance();
  const { data, error, isLoadingWithNoData, refresh } = useGetEconomicEventIndicatorData({ query: { indicator_id: indicatorId } });
  // The same history, read again, leaves the chart as the customer has moved it, and the point that they hold.
  const known = useRef<ReturnType<typeof getIndicatorPoints>>([]);
  const points = useMemo(
    () => (known.current = replaceEqualDeep(known.current, getIndicatorPoints(data ?? [], eventDate))),
    [data, eventDate],
  );
  const values = points.map(({ close }) => close);
  const precision = Math.min(4, Math.max(0, ...values.map(getPrecision)));
  const formatValue = useNumberFormatter('const-precision', precision);
  const hasFailed = hasPageFailed || (!!error && !data);
  const { languageCode } = appearance;

  useEffect(() => {
    const [first, last] = [points[0], points.at(-1)];
    if (!first || !last) return;
    chart.current?.setData({
      candles: points,
      visibleRange: { from: first.time, to: last.time },
      dateTimeFormatOptions: { month: 'short', year: 'numeric' },
      positions: [],
      precision,
      newPriceFormatType: 'custom',
      customPriceFormatterProps: { languageCode, options: { minimumFractionDigits: precision, maximumFractionDigits: precision } },
      resetScroll: true,
      hasReachedEnd: true,
    });
  }, [points, precision, languageCode, hasFailed]);

  const handleMessage = (event: LightweightChartEvent) => {
    if (event.type === 'error') setHasPageFailed(true);
    // A page that fails or starts anew has lost the finger: what is around it scrolls again.
    if (event.type === 'error' || event.type === 'loaded') onIsScrollingChange(false);
    if (event.type === 'crosshairVisibleChanged') onIsScrollingChange(event.data);
  };
  const chartConfig = useMemo((): ChartConfig => {
    // A price that rises isn't a gain, nor is a rate that falls a loss.
    const { brand } = appearance.colors;
    const colors = { ...appearance.colors, positive: brand, negative: brand };
    return { ...appearance, colors, chartType: 'AreaChart', headerHeight: ChartHeaderHeight, isOld: false };
  }, [appearance]);
  if (data && points.length === 0) {
    return (
      <CoreView height={HEIGHT}>
        <EmptyState />
      </CoreView>
    );
  }
  return (
    <CoreView height={HEIGHT}>
      <ChartDescription
        title={translate('ECalendarEventDetails.historicalChange')}
        formatValue={formatValue}
        figures={getChartFigures(values)}
      >
        <LightweightChartContainer
          ref={chart}
          height={HEIGHT}
          chartConfig={chartConfig}
          onMessage={handleMessage}
          onError={() => setHasPageFailed(true)}
          isLoading={isLoadingWithNoData}
          hasPoints
          showsRetry={hasFailed}
          onRetry={() => {
            setHasPageFailed(false);
            if (error) void refresh();
          }}
        />
      </ChartDescription>
    </CoreView>
  );
}
