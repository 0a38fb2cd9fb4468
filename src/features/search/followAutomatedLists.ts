/*
 * Ties automated lists to two triggers: a workflow that runs the fetch handler for each fetch
 * action, and a watchlist subscription that passes new tickers to a list already in the store.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { getTickersForVisibleInstrumentsFromWatchlistUpdate } from '@/features/instruments/instrumentsStore';
import { watchlistsWsClient } from '@/features/watchlists/watchlistsWsClient';
import { automatedListsSlice } from './automatedListsSlice';
import type { AutomatedListsRoot } from './searchScreenListsSlice';

const { fetchAutomatedListById, updateListInstruments } = automatedListsSlice.actions;

export const automatedListsWorkflow = createWorkflow({
  on: fetchAutomatedListById,
  policy: 'every',
  load: async () => (await import('./lists/fetchAutomatedList')).onFetchAutomatedListById,
});

/** Called once at start-up. The same events tell of watchlists. */
export const startFollowingAutomatedLists = (): void =>
  void watchlistsWsClient.subscribe('watchlist', ({ payload }) => {
    const lists = Object.values(getReduxState((state: AutomatedListsRoot) => state.automatedLists.automatedListsById));
    // The event names the instrument set, not the list: for watchlistId 90 the list whose set is
    // 90 gets the update, under its own id. A list without a set cannot match.
    const list = lists.find(({ instrumentSet }) => instrumentSet?.id === payload.watchlistId);
    if (list) dispatch(updateListInstruments({ listId: list.id, tickers: getTickersForVisibleInstrumentsFromWatchlistUpdate(payload) }));
  });
