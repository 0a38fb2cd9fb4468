import { all, call, put, select, underLoader } from '@/core/centralStore/effects';
import { fetchSearchScreenListsLoader } from '@/core/centralStore/loaders';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getMissingTickers } from '@/features/instruments/instrumentsStore';
import { filterAutomatedListExcludingInvisibleInstruments, setAutomatedListComputedData, storeAutomatedLists } from '../automatedLists';
import { validateOrSetInitialSelectedInstrumentListId } from '../instrument-lists/selectedAutomatedList';
import { getAutomatedListGroups } from '../searchCalls';
import { useGetFeaturedList } from './featuredList';
import { getSearchScreenListsAutomatedGroups, searchScreenListsSlice } from './searchScreenListsSlice';

const { setAutomatedGroups, setFetchAutomatedGroupsFailed } = searchScreenListsSlice.actions;

/** What fails is offered again by the start page. */
export function* fetchSearchScreenLists(selectedAutomatedListId?: number, isAnew = false) {
  yield* underLoader(fetchSearchScreenListsLoader, function* () {
    yield* all([maybeFetchAndSetAutomatedGroups(selectedAutomatedListId, isAnew), call(useGetFeaturedList.execute)]);
  });
}

/** Also where they are there already. */
export function* onFetchSearchScreenLists() {
  yield* fetchSearchScreenLists(undefined, true);
}

function* maybeFetchAndSetAutomatedGroups(selectedAutomatedListId: number | undefined, isAnew: boolean) {
  const known = yield* select(getSearchScreenListsAutomatedGroups);
  if (known.length > 0 && !isAnew) return;
  const result = yield* call(getAutomatedListGroups.execute, { query: { collectionName: 'search', selectedAutomatedListId } });
  if (!result.ok) {
    yield* put(setFetchAutomatedGroupsFailed(known.length === 0));
    return;
  }
  const { data: groups, computedData } = result.data;
  const lists = groups.flatMap(({ content }) => content);
  yield* call(
    fetchInstrumentsByTickers,
    lists.flatMap(({ instrumentSet }) => instrumentSet?.instruments ?? []),
  );
  // A list whose instruments didn't come asks for them again when it is shown.
  for (const list of lists) if (getMissingTickers(list.instrumentSet?.instruments ?? []).length > 0) list.instrumentSet = undefined;
  lists.forEach(filterAutomatedListExcludingInvisibleInstruments);
  setAutomatedListComputedData(computedData);
  yield* put(setAutomatedGroups(groups.map((group) => ({ ...group, content: group.content.map(({ id }) => id) }))));
  storeAutomatedLists(lists);
  validateOrSetInitialSelectedInstrumentListId(selectedAutomatedListId);
}
