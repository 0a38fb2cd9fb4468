import { useEffect, useMemo, useState } from 'react';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { last } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { useSessionStamp } from '@/core/util/session';
import { useIntervalActionHandler } from './performance-chart/useIntervalActionHandler';
import { PerformanceChartIntervalToPeriod, convertIsoDateToPerformanceChartTime } from './performanceChartTime';

/** `time` in seconds, as `convertIsoDateToPerformanceChartTime` gives it. */
export type PerformanceChartPoint<Raw = unknown> = { value: number; secondValue?: number; time: number; rawData: Raw };
/** The present figures, as they stand beside the chart. */
export type PerformanceChartLivePoint<Raw> = Omit<PerformanceChartPoint<Raw>, 'time'>;

type Points<Raw> = readonly PerformanceChartPoint<Raw>[];

/** The points that the device has added since the last snapshot: one whenever the service takes one too. */
export function usePerformanceChartFrontendSnapshots<Raw>(
  chartKey: string,
  interval: PerformanceChartInterval,
  snapshots: Points<Raw>,
  livePoint: PerformanceChartLivePoint<Raw> | undefined,
): Points<Raw> {
  // A new list of snapshots has them itself, and no point outlives the account that it is of.
  const { customerId, accountId } = useSessionStamp();
  const source = `${customerId} ${accountId} ${chartKey} ${interval} ${last(snapshots)?.time}`;
  const [added, setAdded] = useState<{ source: string; points: Points<Raw> }>({ source, points: EmptyArray });
  const add = useEventCallback(() => {
    if (!livePoint) return;
    const time = convertIsoDateToPerformanceChartTime(new Date(ServerTime.now()).toISOString(), chartKey);
    setAdded((before) => ({ source, points: [...(before.source === source ? before.points : EmptyArray), { ...livePoint, time }] }));
  });
  const { start, stop } = useIntervalActionHandler(add, PerformanceChartIntervalToPeriod[interval]);
  useEffect(() => {
    start();
    return stop;
  }, [start, stop]);
  return added.source === source ? added.points : EmptyArray;
}

/** In rising order: where the clocks go back, the hour that comes twice is drawn once. */
export function mergePerformanceChartSnapshots<Raw>(...lists: Points<Raw>[]): PerformanceChartPoint<Raw>[] {
  const merged: PerformanceChartPoint<Raw>[] = [];
  for (const point of lists.flat()) if (point.time > (last(merged)?.time ?? -Infinity)) merged.push(point);
  return merged;
}

export const useMergePerformanceChartSnapshots = <Raw>(snapshots: Points<Raw>, ownPoints: Points<Raw>): PerformanceChartPoint<Raw>[] =>
  useMemo(() => mergePerformanceChartSnapshots(snapshots, ownPoints), [snapshots, ownPoints]);
