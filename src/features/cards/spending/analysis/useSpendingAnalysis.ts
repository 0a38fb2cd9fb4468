import { useEffect, useRef } from 'react';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { callAt, useTimeReached } from '@/core/util/timers';
import { useGetCardsSpendingAnalysis } from '../../spendingAnalysisEndpoints';

/** An answer may still hold the analysis that has just expired. */
const LEAST_PAUSE = 30 * Time.SECOND;

/** Never gives an analysis that has expired; it is read again then. */
export function useGetCardsSpendingAnalysisWithRevalidation(payload: {} | null) {
  const query = useGetCardsSpendingAnalysis(payload);
  const { data, refresh } = query;
  const timeExpiring = data?.spendingAnalysis?.timeExpiring;
  const lastRefresh = useRef(0);
  useEffect(() => {
    if (timeExpiring === undefined) return undefined;
    return callAt(Math.max(timeExpiring, lastRefresh.current + LEAST_PAUSE), () => {
      lastRefresh.current = ServerTime.now();
      void refresh();
    });
    // oxlint-disable-next-line react/exhaustive-deps -- one timer for each answer
  }, [data]);
  return useTimeReached(timeExpiring) ? { ...query, data: null, isLoadingWithNoData: query.error === null } : query;
}
