/*
 * Loads the wallets and the pages of interest payments, and puts what comes back, or the failure,
 * into the store. Payments are fetched only while the dashboard is open, and closing it ends a
 * fetch under way.
 */
import { call, put, race, select, take, underLoader } from '@/core/centralStore/effects';
import { fetchWalletsLoader, interestOnCashFetchPaymentsLoader } from '@/core/centralStore/loaders';
import { handleError } from '@/store/customer/handleError';
import { getInterestOnCashPayments } from '../interestEndpoints';
import { seedWalletsOrThrow } from '../seedWallets';
import { walletsSlice } from '../walletsSlice';
import { selectInterestPayments, selectIsDashboardOpen, selectShouldFetchWallets, interestOnCashSlice } from './interestOnCashSlice';

const { closed, setPayments, setPaymentsFetchFailed, setShouldFetchWallets } = interestOnCashSlice.actions;
const PAGE = 20;

export function* onSeedWallets() {
  try {
    yield* seedWalletsOrThrow({ forceUpdateWallets: yield* select(selectShouldFetchWallets), loader: fetchWalletsLoader });
    // Cleared only after success: if seeding throws, the flag stays as it was and the next attempt
    // forces the update again.
    yield* put(setShouldFetchWallets(false));
  } catch (error) {
    yield* put(walletsSlice.actions.setWalletsError(error));
    handleError(error);
  }
}

function* fetchPage(isRefreshing: boolean) {
  const { info } = yield* select(selectInterestPayments);
  // The last payment held marks where the next page begins. A refresh, or a store without
  // payments, sends no limit and so gets the first page.
  const olderThan = isRefreshing ? undefined : info?.transactions.at(-1)?.executionDate;
  const result = yield* call(getInterestOnCashPayments.execute, { query: { olderThan, size: PAGE } });
  yield* put(result.ok ? setPayments({ data: result.data, forceReplace: isRefreshing }) : setPaymentsFetchFailed());
}

/** What arrives after the dashboard has closed would pass for its first page. */
export function* onFetchPayments({ payload }: ReturnType<typeof interestOnCashSlice.actions.fetchPayments>) {
  if (!(yield* select(selectIsDashboardOpen))) return;
  yield* race({
    page: underLoader(interestOnCashFetchPaymentsLoader, () => fetchPage(payload?.isRefreshing ?? false)),
    isClosed: take(closed),
  });
}
