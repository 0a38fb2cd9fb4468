import { useEffect, useRef, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { fetchSearchInitialDataLoader, getAutomatedListLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { useEventCallback } from '@/core/util/hooks';
import { searchSlice } from '../searchSlice';
import { useSelectedInstrumentList } from '../start-page/searchListsColumn';
import { type AutomatedListsRoot, getAutomatedInstrumentList, selectHaveSearchListsFailed } from '../start-page/searchScreenListsSlice';
import { automatedListsSlice } from './automatedListsSlice';

/** One automated list, fetched when its instruments aren't there. Until its `instrumentSet` or a retry shows, it is on its way. */
export function useAutomatedList(listId: number | undefined, isFetchingOff = false) {
  const list = useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, listId));
  const isFetching = useReduxState(selectIsLoading(getAutomatedListLoader(listId ?? '')));
  // Until the lists are known, none is chosen.
  const haveListsFailed = useReduxState(selectHaveSearchListsFailed) && listId === undefined;
  const isFetchingLists = useReduxState(selectIsLoading(fetchSearchInitialDataLoader));
  const isLoading = listId === undefined ? !haveListsFailed || isFetchingLists : isFetching;
  const isFilled = !!list?.instrumentSet?.instruments.length;
  const [hasFailed, setHasFailed] = useState(false);

  const retry = useEventCallback(() => {
    if (listId !== undefined && !isFetchingOff) dispatch(automatedListsSlice.actions.fetchAutomatedListById(listId));
    if (haveListsFailed) dispatch(searchSlice.actions.global.fetchInitialData({}));
  });
  useEffect(() => {
    setHasFailed(false);
    if (!isFilled) retry();
    // oxlint-disable-next-line react/exhaustive-deps -- once for each list
  }, [listId]);
  const wasFetching = useRef(false);
  useEffect(() => {
    if (wasFetching.current && !isFetching) setHasFailed(!isFilled);
    wasFetching.current = isFetching;
    // oxlint-disable-next-line react/exhaustive-deps -- as it is when the request ends
  }, [isFetching]);

  // Also while it is asked for again: what stands in its place doesn't change with each attempt.
  const shouldShowRetry = haveListsFailed || (hasFailed && !isFilled && !isFetchingOff);
  useFetchAgain(shouldShowRetry && !list?.instrumentSet, retry);
  return { list, isLoading, shouldShowRetry, retry };
}

/** In a wide window, before one is pressed: the one that the account looked at last. */
export function useAutomatedListIdToShow(listId: number | undefined): number | undefined {
  const selectedId = useSelectedInstrumentList();
  return listId ?? selectedId;
}
