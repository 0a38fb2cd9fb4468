/*
 * Connects automated lists to the store's workflows and to the socket. The workflow answers
 * requests for a list by its id, while the subscription replaces the tickers of lists already
 * stored. When an event has tickers that the catalogue lacks, it is applied twice: at once, and
 * again after they are fetched.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getMissingTickers, getTickersForVisibleInstrumentsFromWatchlistUpdate } from '@/features/instruments/instrumentsStore';
import { watchlistsWsClient } from '@/features/watchlists/watchlistsWsClient';
import type { AutomatedListsRoot } from '../start-page/searchScreenListsSlice';
import { automatedListsSlice } from './automatedListsSlice';

const { fetchAutomatedListById, updateListInstruments } = automatedListsSlice.actions;

export const automatedListsWorkflow = createWorkflow({
  on: fetchAutomatedListById,
  policy: 'every',
  // Imported when first needed, which keeps the loading code out of the start-up.
  load: async () => (await import('./fetchAutomatedList')).onFetchAutomatedListById,
});

type Update = { watchlistId: number; instrumentCodes: readonly string[] };

/** The last of each list. */
const latest = new Map<number, Update>();

/** Says whether it is one of these lists. */
function update(payload: Update): boolean {
  const lists = Object.values(getReduxState((state: AutomatedListsRoot) => state.automatedLists.automatedListsById));
  // An event carries the id of the instrument set, so the list is searched by that, and the change
  // is dispatched under the list's own id.
  const list = lists.find(({ instrumentSet }) => instrumentSet?.id === payload.watchlistId);
  if (list) dispatch(updateListInstruments({ listId: list.id, tickers: getTickersForVisibleInstrumentsFromWatchlistUpdate(payload) }));
  return list !== undefined;
}

/** Called once at start-up. The same events tell of watchlists. */
export const startFollowingAutomatedLists = (): void =>
  void watchlistsWsClient.subscribe('watchlist', async ({ payload }) => {
    // Noted before the wait below, so that an earlier event still waiting can see it has been
    // overtaken.
    latest.set(payload.watchlistId, payload);
    if (!update(payload) || getMissingTickers(payload.instrumentCodes).length === 0) return;
    // What has just come to the market joins the list once the catalogue has it.
    const stamp = getSessionStamp();
    await fetchInstrumentsByTickers(payload.instrumentCodes);
    // If events A and B come for set 7 while A still waits, the latest is B, and A is dropped
    // instead of overwriting it. The comparison is by identity, so an equal but newer event counts
    // as newer. The stamp does the same for a session that has ended meanwhile.
    if (isCurrentSession(stamp) && latest.get(payload.watchlistId) === payload) update(payload);
  });
