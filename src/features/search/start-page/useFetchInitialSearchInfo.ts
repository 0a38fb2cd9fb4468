import { useEffect, useRef, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { fetchSearchInitialDataLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslationLanguageCodeDidChange } from '@/core/l10n/useTranslationLanguageCode';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { useEventCallback } from '@/core/util/hooks';
import { selectHaveSearchFoldersFailed, isSearchReadyForUse, searchSlice, selectShouldRenderSearchContent } from '../searchSlice';
import { useSelectedInstrumentList } from './searchListsColumn';
import { type AutomatedListsRoot, getAutomatedInstrumentList, selectHaveSearchListsFailed } from './searchScreenListsSlice';

/**
 * Loads what the search begins with while its start page is looked at, and offers another try after a failure: in place of the page
 * without `isReady`, else in place of the lists or folders.
 */
export function useFetchInitialSearchInfo(selectedAutomatedListId?: number) {
  const isReady = useReduxState(isSearchReadyForUse);
  const haveListsFailed = useReduxState(selectHaveSearchListsFailed);
  const haveFoldersFailed = useReduxState(selectHaveSearchFoldersFailed);
  const isLoading = useReduxState(selectIsLoading(fetchSearchInitialDataLoader));
  const [hasRetry, setHasRetry] = useState(false);
  const navigation = useOptionalScreenProps()?.navigation;
  const fetch = useEventCallback(() => dispatch(searchSlice.actions.global.fetchInitialData({ selectedAutomatedListId })));
  useFocusEffect(() => {
    if (!isReady) fetch();
  }, [isReady]);
  useFocusEffect(() => {
    if (haveListsFailed || haveFoldersFailed) fetch();
  });

  const wasLoading = useRef(false);
  useEffect(() => {
    if (wasLoading.current && !isLoading) setHasRetry(!isReady);
    wasLoading.current = isLoading;
  }, [isLoading, isReady]);
  useFetchAgain((hasRetry && !isReady) || haveListsFailed || haveFoldersFailed, fetch);
  useTranslationLanguageCodeDidChange(() => navigation?.goBack('max'));

  return { isLoading, hasRetry: hasRetry && !isReady, haveListsFailed, haveFoldersFailed, onRetry: fetch };
}

/** Stays true once the lists of a wide window have been there. @public */
export function useIsWideSearchReadyForInitialLoad(): boolean {
  const selectedId = useSelectedInstrumentList();
  const isReadyNow = useReduxState(
    (state: Parameters<typeof selectShouldRenderSearchContent>[0] & AutomatedListsRoot) =>
      selectShouldRenderSearchContent(state) && getAutomatedInstrumentList(state, selectedId) !== undefined,
  );
  const wasReady = useRef(false);
  wasReady.current ||= isReadyNow;
  return wasReady.current;
}
