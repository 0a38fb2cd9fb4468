/*
 * Joins the two requests behind a pie's filters into one state. It is loading while either request
 * is, and has an error only where one failed and left no data; a refresh skips those without an
 * error.
 */
import type { PieId } from '@/core/schemas/pies';
import { useGetPiesHistoryPeriods, useGetPiesHistoryTypes } from '../pieHistoryEndpoints';

/** Whether there is something to choose from. */
export function usePieHistoryFilters(pieId: PieId) {
  const periods = useGetPiesHistoryPeriods({ path: { pieId } });
  const types = useGetPiesHistoryTypes({});
  const requests = [periods, types];
  return {
    isLoading: requests.some(({ isLoading }) => isLoading),
    hasError: requests.some(({ error, data }) => error !== null && !data),
    /** Asks again for what failed. */
    refresh: async (): Promise<void> => void (await Promise.all(requests.map(({ error, refresh }) => error && refresh()))),
  };
}
