import { useRef } from 'react';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import type { PieId, PieResult } from '@/core/schemas/pies';
import { useGetPiePerformanceChartSnapshots } from '../piePerformanceEndpoint';
import { usePieResult } from '../pieStore';

/** The request carries the pie's result, which changes all the time: it is taken anew only when the answer is to be. */
export function usePiePerformanceChartSnapshotsForInterval(pieId: PieId, interval: PerformanceChartInterval) {
  const result = usePieResult(pieId);
  const taken = useRef(new Map<string, PieResult>());
  const key = `${pieId} ${interval}`;
  const getPayload = () => {
    const body = taken.current.get(key);
    return body && { path: { pieId }, query: { period: interval }, body };
  };
  const payload = getPayload();
  const isLoading = useGetPiePerformanceChartSnapshots.useIsLoading(payload ?? null);
  const isDue = !payload || (useGetPiePerformanceChartSnapshots.deprecatedGetIsInvalidated(payload) && !isLoading);
  if (result && isDue) taken.current.set(key, result);
  return useGetPiePerformanceChartSnapshots(getPayload() ?? null, { keepPreviousPayloadData: true });
}
