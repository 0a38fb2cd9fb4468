import { useRef } from 'react';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import type { PieId, PieResult } from '@/core/schemas/pies';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { calculatePieNetDeposit } from '../pieFacts';
import { type PiePerformanceChartData, useGetPiePerformanceChartSnapshots } from '../piePerformanceEndpoint';
import { useIsPieActionInProgress, usePieResult } from '../pieStore';

/** It stays as it is while only prices move. */
const getMoneyPutIn = (result: PieResult): number => round(calculatePieNetDeposit({ result }), 2);

/** The rate of return in the answer stands beside a result that follows the prices. */
const LONGEST_AGE = Time.MINUTE;

/** The request carries the pie's result, which changes all the time: it is taken anew only when the answer is to be. */
export function usePiePerformanceChartSnapshotsForInterval(pieId: PieId, interval: PerformanceChartInterval) {
  const result = usePieResult(pieId);
  const isBusy = useIsPieActionInProgress(pieId);
  const taken = useRef(new Map<string, { result: PieResult; at: number }>());
  /** They stay until a later one, asked for with another result, is there. */
  const lastAnswers = useRef(new Map<string, PiePerformanceChartData>());
  const key = `${pieId} ${interval}`;
  const getPayload = () => {
    const body = taken.current.get(key)?.result;
    return body && { path: { pieId }, query: { period: interval }, body };
  };
  const payload = getPayload();
  const isLoading = useGetPiePerformanceChartSnapshots.useIsLoading(payload ?? null);
  // What has failed is asked again as it was, after a pause: with each price's result it would be a new question at once.
  const hasAnswer = payload && useGetPiePerformanceChartSnapshots.getData(payload) !== null;
  const isDue = !payload || (hasAnswer && useGetPiePerformanceChartSnapshots.deprecatedGetIsInvalidated(payload) && !isLoading);
  const hasMoneyMoved = payload && result && !isBusy && getMoneyPutIn(payload.body) !== getMoneyPutIn(result);
  const now = ServerTime.now();
  const isOld = hasAnswer && !isLoading && now - taken.current.get(key)!.at > LONGEST_AGE;
  if (result && (isDue || hasMoneyMoved || isOld)) taken.current.set(key, { result, at: now });
  const query = useGetPiePerformanceChartSnapshots(getPayload() ?? null, { keepPreviousPayloadData: true });
  // While it loads, the answer may be another interval's.
  if (query.data && !query.isLoading) lastAnswers.current.set(key, query.data);
  const known = lastAnswers.current.get(key);
  return { ...query, data: (query.isLoading ? known : undefined) ?? query.data ?? (query.error && known) ?? null };
}
