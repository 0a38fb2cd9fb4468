/*
 * Fetches the suggested list, hands it to storeAutomatedListWithPrices and gives out its id only
 * after that reports success.
 */
import { useEffect, useState } from 'react';
import { storeAutomatedListWithPrices } from '@/features/search/automatedLists';
import { type EmptyPortfolioList, useGetEmptyPortfolioList } from '../emptyPortfolioList';

/** Gives the list's id once it lies among the others with its instruments. */
export function useGetEmptyPortfolioAutomatedList(payload: {} | null) {
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetEmptyPortfolioList(payload);
  const [stored, setStored] = useState<EmptyPortfolioList>();
  useEffect(() => {
    if (data) void storeAutomatedListWithPrices(data).then((isStored) => isStored && setStored(data));
  }, [data]);
  // Compared by identity: a newly fetched object counts as loading until stored is that same
  // object. Meanwhile data still gives the id of the list stored before, if there was one.
  const isStoring = data !== null && stored !== data;
  return {
    data: stored?.data.id,
    error,
    refresh,
    isLoading: isLoading || isStoring,
    isLoadingWithNoData: isLoadingWithNoData || isStoring,
  };
}
