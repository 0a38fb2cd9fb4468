/*
 * Keeps the state of the search in the store: the loaded config and filter queries, the folders,
 * and the instruments being chosen for a pie. Some actions change nothing themselves and only
 * announce a wish, such as fetching or trying to add a ticker; others store the outcome.
 * Everything lies in the `global` part of the slice, which is where the selectors look. A pie
 * choice begins with `setPieTickers`, goes on with adding and removing, and ends with
 * `resetPieTickers`, after the result has been read.
 */
import { weakMapMemoize } from '@reduxjs/toolkit';
import { createGroupSlice } from '@/core/centralStore/createGroupSlice';
import { EmptyArray } from '@/core/util/empty';
import type { SearchFoldersById } from './folders/searchFolder';
import type { SearchBaseConfig, SearchPresetFilterQueriesResponse } from './query/searchSchemas';

/** Of one account and one language; what failed to load is absent. */
export type SearchInitialData = {
  baseConfig?: SearchBaseConfig;
  presetFilterQueries?: SearchPresetFilterQueriesResponse;
  screenLists?: undefined;
  folders?: undefined;
};

type State = {
  initialData: SearchInitialData;
  rootFolderIds: readonly number[];
  foldersById: SearchFoldersById;
  /**
   * About the latest attempt only: it can be true while folders of an earlier answer are still
   * stored.
   */
  haveFoldersFailed: boolean;
  /** Chosen for the pie that is being made. */
  pieTickers: readonly string[];
  /** Somebody waits for them. */
  isChoosingForPie: boolean;
  /**
   * The items are `unknown`, so whoever reads them has to narrow them first.
   */
  browseFoldersByPath: Readonly<Record<string, readonly unknown[]>>;
};

const initialGlobalState: State = {
  initialData: {},
  rootFolderIds: [],
  foldersById: {},
  haveFoldersFailed: false,
  pieTickers: [],
  isChoosingForPie: false,
  browseFoldersByPath: {},
};

/**
 * The reducers that change the tickers use only `ticker`; `sourceUI` just travels with the action.
 */
type PieTicker = { payload: { ticker: string; sourceUI: string } };

export const searchSlice = createGroupSlice<{ id: string }>('id')({
  name: 'search',
  initialGlobalState,
  reducers: {
    global: {
      // Leaves the state alone. The action carries the wish, with the list to preselect if there
      // is one.
      fetchInitialData: (_state, _action: { payload: { selectedAutomatedListId?: number } }) => {},
      fetchSearchScreenLists: () => {},
      // Replaces the whole object instead of merging. A payload with only `baseConfig` drops the
      // filter queries stored before, and `isSearchReadyForUse` turns false.
      setInitialData: (state, { payload }: { payload: SearchInitialData }) => ({ ...state, initialData: payload }),
      // Ids and folders come in one payload, so the root ids never point into folders of another
      // answer. Success also clears an earlier failure.
      setFolders: (state, { payload }: { payload: Pick<State, 'foldersById' | 'rootFolderIds'> }) => ({
        ...state,
        ...payload,
        haveFoldersFailed: false,
      }),
      // Keeps the stored folders, so a failed refresh doesn't empty the screen.
      setFoldersFailed: (state) => ({ ...state, haveFoldersFailed: true }),
      // Replaces the items of this path and keeps those of the other paths.
      setBrowseFoldersByPath: (state, { payload }: { payload: { path: string; items: readonly unknown[] } }) => ({
        ...state,
        browseFoldersByPath: { ...state.browseFoldersByPath, [payload.path]: payload.items },
      }),
      // Begins a choice, even with an empty list: the flag and not the number of tickers tells
      // that one is under way.
      setPieTickers: (state, { payload }: { payload: readonly string[] }) => ({ ...state, pieTickers: payload, isChoosingForPie: true }),
      /** Adds it, or says why not. */
      tryToAddPieTicker: (_state, _action: PieTicker) => {},
      // A ticker that is already there returns the same state object, so subscribers see no
      // change. A new one goes to the end: A, B plus C gives A, B, C.
      addPieTicker: (state, { payload: { ticker } }: PieTicker) =>
        state.pieTickers.includes(ticker) ? state : { ...state, pieTickers: [...state.pieTickers, ticker] },
      removePieTicker: (state, { payload: { ticker } }: PieTicker) => ({
        ...state,
        pieTickers: state.pieTickers.filter((other) => other !== ticker),
      }),
      // Wipes the result too, so `selectPieTickers` has to be read before this is dispatched.
      resetPieTickers: (state) => ({ ...state, pieTickers: [], isChoosingForPie: false }),
      // Drops everything, including a pie choice that is still under way.
      resetState: () => initialGlobalState,
    },
  },
});

export type SearchRoot = { search: ReturnType<typeof searchSlice.reducer> };

export const selectSearchInitialData = ({ search }: SearchRoot) => search.global.initialData;
export const getSearchBaseConfig = (state: SearchRoot) => selectSearchInitialData(state).baseConfig;
export const getSearchPresetFilterQueries = (state: SearchRoot) => selectSearchInitialData(state).presetFilterQueries;
export const selectSearchFoldersById = ({ search }: SearchRoot) => search.global.foldersById;
export const selectStoredSearchRootFolderIds = ({ search }: SearchRoot) => search.global.rootFolderIds;
export const selectPieTickers = ({ search }: SearchRoot) => search.global.pieTickers;
export const selectIsChoosingForPie = ({ search }: SearchRoot) => search.global.isChoosingForPie;

/** Whether a query can be sent. */
export const isSearchReadyForUse = (state: SearchRoot): boolean => !!getSearchBaseConfig(state) && !!getSearchPresetFilterQueries(state);

/** Folders of an earlier answer stay in use: then nothing has failed. */
export const selectHaveSearchFoldersFailed = ({ search: { global } }: SearchRoot) =>
  global.haveFoldersFailed && global.rootFolderIds.length === 0;

/** The lists of the start page have been asked for by then, and are there or have failed. */
export const selectShouldRenderSearchContent = isSearchReadyForUse;

/**
 * 20 as long as no config is loaded or it names no size. Because of `??` a configured 0 is kept.
 */
export const getSearchTradableInstrumentsPageSize = (state: SearchRoot): number =>
  getSearchBaseConfig(state)?.tradableInstrumentPageSize ?? 20;

/** In milliseconds. */
export const getSearchDebounceTime = (state: SearchRoot): number => getSearchBaseConfig(state)?.searchDebounce ?? 0;

/**
 * Remembers by the folders object and the id. A new folders object starts afresh, and the entries
 * of the old one can be collected with it. An unknown id or a folder of another type gives the
 * shared empty array, so the reference stays the same between calls.
 */
const selectTickers = weakMapMemoize((folders: SearchFoldersById, folderId: number): readonly string[] => {
  const folder = folders[folderId];
  return folder?.type === 'preset' ? folder.tickers : EmptyArray;
});
/**
 * Hands only `foldersById` to the memoized function. Remembering by the whole state would miss
 * after every unrelated change. `clearCache` is passed on because this wrapper would otherwise
 * hide it.
 */
export const selectPresetFolderTickers = Object.assign(
  (state: SearchRoot, folderId: number) => selectTickers(selectSearchFoldersById(state), folderId),
  { clearCache: selectTickers.clearCache },
);
