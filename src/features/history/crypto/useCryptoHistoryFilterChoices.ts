import {
  useGetCryptoHistoryAvailablePeriods,
  useGetCryptoHistoryFilters,
  useGetCryptoHistoryTickersForAccount,
} from '../cryptoHistoryEndpoints';

/** Null until all of them are there. */
export function useCryptoHistoryFilterChoices() {
  const { data: allTypes } = useGetCryptoHistoryFilters({ path: { filterName: 'TYPE' } });
  const { data: allStatuses } = useGetCryptoHistoryFilters({ path: { filterName: 'STATUS' } });
  const { data: allPredefinedPeriods } = useGetCryptoHistoryAvailablePeriods({});
  const { data: allTickers } = useGetCryptoHistoryTickersForAccount({});
  return allTypes && allStatuses && allPredefinedPeriods && allTickers ? { allTypes, allStatuses, allPredefinedPeriods, allTickers } : null;
}
