import type { Transaction } from '@/core/analytics/crashReporter';
import type { PieId } from '@/core/schemas/pies';
import { ok } from '@/core/util/result';
import { useHadPies } from './hasPiesCache';
import { readPieInTime, useGetAllPies, useGetPieEndpoint } from './pieEndpoints';
import { getAllPies, getHasFetchedAllPies, getPie, useHasFetchedAllPies, useHasPie } from './pieStore';

/** Follows the request for all pies, whose answers are in the store. A failed first load is none for an account that had no pies. */
export function useFetchAllPies(tracingTransaction?: Transaction) {
  const hasFetchedAllPies = useHasFetchedAllPies();
  const hadNone = useHadPies() === false;
  const { data, error, ...query } = useGetAllPies({}, { refreshOnFocus: hasFetchedAllPies, tracingTransaction });
  return { ...query, error: data === null && !hadNone ? error : null };
}

/** With `force` whatever is known already. */
export function fetchAllPies(force: boolean) {
  if (force) useGetAllPies.invalidate({});
  return useGetAllPies.execute({});
}

/** By the payments that pay their plans. */
export async function fetchPiesByPaymentId() {
  await fetchAllPies(false);
  return new Map(
    getAllPies().flatMap(({ settings: { recurringPayment, name, endDate } }) =>
      recurringPayment ? [[recurringPayment.id, { name, lastDay: endDate }] as const] : [],
    ),
  );
}

/** Puts the pie into the store, unless it is there or known not to exist. */
export async function fetchPie(pieId: PieId, force = false) {
  if (!force && (getPie(pieId) || getHasFetchedAllPies())) return ok();
  const result = await (force ? readPieInTime(pieId) : useGetPieEndpoint.execute({ path: { pieId } }));
  return result.ok ? ok() : result;
}

/**
 * For editors, which save all that they show: what another device has changed meanwhile would be put back. Says whether the pie is
 * still there; without an answer what is known has to do.
 */
export async function fetchPieToEdit(pieId: PieId): Promise<boolean> {
  const result = await fetchPie(pieId, true);
  const isGone = !result.ok && result.error.type === 'PieNotFound';
  if (isGone) result.error.handle();
  return !isGone;
}

/** For a pie's own screen: links and messages open pies that the store doesn't have yet. */
export function useFetchPie(pieId: PieId | undefined, force = false) {
  const hasPie = useHasPie(pieId);
  const hasFetchedAllPies = useHasFetchedAllPies();
  const isNeeded = pieId !== undefined && (force || !(hasPie || hasFetchedAllPies));
  return useGetPieEndpoint(isNeeded ? { path: { pieId } } : null);
}

/** For who shows a pie among other things: it is asked for where nobody has. "gone" is said only when that is known. */
export function usePieStatus(pieId: PieId | undefined): 'there' | 'gone' | 'unknown' {
  const hasPie = useHasPie(pieId);
  const hasFetchedAllPies = useHasFetchedAllPies();
  const { error } = useFetchPie(pieId);
  if (hasPie) return 'there';
  return hasFetchedAllPies || error?.type === 'PieNotFound' ? 'gone' : 'unknown';
}
