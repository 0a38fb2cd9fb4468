/*
 * Joins the search to the app: hands over its account slices and workflows, and ties refreshes to
 * events from elsewhere. The imports without names count for their side effect, as with the
 * recents screen, which is registered when its module runs. Requests travel as actions: a workflow
 * picks one up and loads the module of its handler on demand.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { onTranslationLanguageCodeDidChange } from '@/core/l10n/localisationStore';
import { socketLayerEvents } from '@/core/socket/connection';
import { onAccountReset } from '@/core/util/session';
import { customerStateArch } from '@/store/customer/customer';
import { automatedListsSlice } from './instrument-lists/automatedListsSlice';
import { automatedListsWorkflow, startFollowingAutomatedLists } from './instrument-lists/followAutomatedLists';
import './instrument-lists/instrumentsListScreen';
import './folders/searchFoldersScreen';
import './searchScreen';
import './results/searchResultsScreen';
import './recents/instrumentsRecentsScreen';
import { searchSlice, selectPresetFolderTickers } from './searchSlice';
import { getSearchScreenListsAutomatedGroups, searchScreenListsSlice } from './start-page/searchScreenListsSlice';

/**
 * `fetchSearchScreenLists` is dispatched in `start` and handled by a workflow below, so a refresh
 * takes the same path as any other fetch.
 */
const { fetchInitialData, fetchSearchScreenLists, tryToAddPieTicker, setInitialData } = searchSlice.actions.global;

export const search: Feature = {
  accountSlices: [searchSlice, searchScreenListsSlice, automatedListsSlice],
  workflows: [
    automatedListsWorkflow,
    createWorkflow({
      on: fetchInitialData,
      policy: 'first-only',
      load: async () => (await import('./start-page/fetchInitialData')).onFetchInitialData,
    }),
    createWorkflow({
      on: fetchSearchScreenLists,
      policy: 'first-only',
      load: async () => (await import('./start-page/fetchSearchScreenLists')).onFetchSearchScreenLists,
    }),
    createWorkflow({
      on: tryToAddPieTicker,
      // Who picks the next one doesn't give up the one before, which may still be looked up.
      policy: 'latest-per-id',
      // Picking the same ticker again replaces its earlier lookup, while different tickers are
      // looked up side by side.
      getId: ({ payload }) => payload.ticker,
      load: async () => (await import('./pie-instruments/tryToAddPieTicker')).onTryToAddPieTicker,
    }),
  ],
  // Adds listeners and keeps nothing to remove them with, so it must run only once.
  start() {
    startFollowingAutomatedLists();
    // What moved while nobody could tell, as overnight.
    socketLayerEvents.on('settled', () => {
      // Without automated groups in the store there is nothing to bring up to date, and the
      // connection settling fetches nothing.
      if (getReduxState(getSearchScreenListsAutomatedGroups).length > 0) dispatch(fetchSearchScreenLists());
    });
    // The selector has a cache of its own, which is emptied here so that results for one account
    // don't outlast it.
    onAccountReset(selectPresetFolderTickers.clearCache);
    // Names and filters come in the language that was asked for.
    onTranslationLanguageCodeDidChange(() => dispatch(setInitialData({})));
    // What can be traded differs from one to the next.
    customerStateArch.on('countryOfResidenceChanged', () => dispatch(setInitialData({})));
  },
};
