import { useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback } from '@/core/util/hooks';
import { useAccountId, useAccountType } from '@/store/customer/customer';
import { storeSelectedInstrumentListIdInLocalStorage } from '../instrument-lists/selectedAutomatedList';
import { useSearchQueryStore } from '../query/searchQueryStore';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from './searchScreenListsSlice';

/** What is chosen in the column of lists. */
export type SearchListsColumnItem = { type: 'list'; id: number } | { type: 'recents' } | { type: 'folder'; id: number };

/** The automated list that the account looked at last. */
export function useSelectedInstrumentList(): number | undefined {
  const type = useAccountType();
  const accountId = useAccountId();
  const selected = useLocalStorageValue(appLocalStorage, 'selectedInstrumentList');
  return type && accountId !== undefined ? selected[type]?.[accountId] : undefined;
}

/** Nothing is marked while results take the place of what was chosen. */
export function useSelectedItemState(): [SearchListsColumnItem | undefined, (item: SearchListsColumnItem) => void] {
  const storedId = useSelectedInstrumentList();
  const [chosen, setChosen] = useState<SearchListsColumnItem>();
  const isGone = useReduxState(
    (state: AutomatedListsRoot) => chosen?.type === 'list' && getAutomatedInstrumentList(state, chosen.id) === undefined,
  );
  const areResultsOpened = useSearchQueryStore((state) => state.areSearchResultsOpened);
  const select = useEventCallback((item: SearchListsColumnItem) => {
    setChosen(item);
    if (item.type === 'list') storeSelectedInstrumentListIdInLocalStorage(item.id);
  });
  useArchListener(appArch, 'setSearchListsColumnSelectedItem', ({ item }) => select(item as SearchListsColumnItem));

  const selected = storedId !== undefined && (!chosen || isGone) ? ({ type: 'list', id: storedId } as const) : chosen;
  return [areResultsOpened ? undefined : selected, select];
}
