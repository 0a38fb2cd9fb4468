/*
 * Gathers the four lists that the filters are built from, types and statuses coming from one
 * endpoint under two names. `needs` passes on the requests themselves, for the placeholder to
 * follow.
 */
import {
  useGetCryptoHistoryAvailablePeriods,
  useGetCryptoHistoryFilters,
  useGetCryptoHistoryTickersForAccount,
} from '../cryptoHistoryEndpoints';

/** The choices are null until all of them are there. */
export function useCryptoHistoryFilterChoices() {
  const types = useGetCryptoHistoryFilters({ path: { filterName: 'TYPE' } });
  const statuses = useGetCryptoHistoryFilters({ path: { filterName: 'STATUS' } });
  const periods = useGetCryptoHistoryAvailablePeriods({});
  const tickers = useGetCryptoHistoryTickersForAccount({});
  const [allTypes, allStatuses, allPredefinedPeriods, allTickers] = [types.data, statuses.data, periods.data, tickers.data];
  // An empty list is truthy and counts as loaded, so an account without coins still gets its
  // filters.
  return {
    choices:
      allTypes && allStatuses && allPredefinedPeriods && allTickers ? { allTypes, allStatuses, allPredefinedPeriods, allTickers } : null,
    needs: [types, statuses, periods, tickers],
  };
}
