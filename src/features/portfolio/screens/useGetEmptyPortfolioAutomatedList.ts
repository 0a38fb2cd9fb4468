import { useEffect, useState } from 'react';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import {
  getAutomatedListExcludingInvisibleInstruments,
  setAutomatedListComputedData,
  storeAutomatedLists,
} from '@/features/search/automatedLists';
import { type EmptyPortfolioList, useGetEmptyPortfolioList } from '../emptyPortfolioList';

async function store({ data, computedData }: EmptyPortfolioList): Promise<boolean> {
  const session = getSessionStamp();
  if (data.instrumentSet) await fetchInstrumentsByTickers(data.instrumentSet.instruments);
  if (!isCurrentSession(session)) return false;
  setAutomatedListComputedData(computedData);
  storeAutomatedLists([getAutomatedListExcludingInvisibleInstruments(data)]);
  return true;
}

/** Gives the list's id once it lies among the others with its instruments. */
export function useGetEmptyPortfolioAutomatedList(payload: {} | null) {
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetEmptyPortfolioList(payload);
  const [stored, setStored] = useState<EmptyPortfolioList>();
  useEffect(() => {
    if (data) void store(data).then((isStored) => isStored && setStored(data));
  }, [data]);
  const isStoring = data !== null && stored === undefined;
  return {
    data: stored?.data.id,
    error,
    refresh,
    isLoading: isLoading || isStoring,
    isLoadingWithNoData: isLoadingWithNoData || isStoring,
  };
}
