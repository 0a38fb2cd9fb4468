/*
 * Loads one automated list together with its instruments and stores it only when both requests
 * succeed. A failure just ends the work under the loader, leaving the store as it was, so the list
 * can be asked for again.
 */
import { call, select, underLoader } from '@/core/centralStore/effects';
import { getAutomatedListLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getAutomatedListById } from '../automatedListCalls';
import { filterAutomatedListExcludingInvisibleInstruments, setAutomatedListComputedData, storeAutomatedLists } from '../automatedLists';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from '../start-page/searchScreenListsSlice';

/** Whoever shows the list offers another try. */
export function* onFetchAutomatedListById({ payload: id }: { payload: number }) {
  const loader = getAutomatedListLoader(id);
  const isLoading = yield* select(selectIsLoading(loader));
  const known = yield* select((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, id));
  // A list known without its set goes on to the request; an empty set counts as loaded and stops
  // here.
  if (isLoading || known?.instrumentSet) return;
  yield* underLoader(loader, function* () {
    const result = yield* call(getAutomatedListById.execute, { path: { id } });
    if (!result.ok) return;
    const { data: list, computedData } = result.data;
    const found = yield* call(fetchInstrumentsByTickers, list.instrumentSet?.instruments ?? []);
    // Without them it would look empty, for good.
    if (!found.ok) return;
    // The filter changes the list in place, so it must run before storing. It also needs the
    // instruments fetched above, or it would drop tickers that are merely unknown yet.
    filterAutomatedListExcludingInvisibleInstruments(list);
    setAutomatedListComputedData(computedData);
    storeAutomatedLists([list]);
  });
}
