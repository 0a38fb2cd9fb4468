import { createAccountStore } from '@/core/util/stores';

type State = {
  query: string;
  isQueryLoading: boolean;
  /** While the screen "searchResults" is there. */
  areSearchResultsOpened: boolean;
  openedResultScreenIds: Record<string, boolean>;
  shouldOpenResults: boolean;
  setQuery: (query: string) => void;
  setIsQueryLoading: (isQueryLoading: boolean) => void;
  setAreSearchResultsOpened: (areSearchResultsOpened: boolean) => void;
  setShouldOpenResults: (shouldOpenResults: boolean) => void;
  resetData: () => void;
};

const initialData = { query: '', isQueryLoading: false, areSearchResultsOpened: false, openedResultScreenIds: {} };

/** What is typed into the search of a wide window, whose field and results are different screens. */
export const useSearchQueryStore = createAccountStore<State>((set) => ({
  ...initialData,
  shouldOpenResults: false,
  setQuery: (query) => set(({ isQueryLoading }) => ({ query, isQueryLoading: query !== '' && isQueryLoading })),
  setIsQueryLoading: (isQueryLoading) => set({ isQueryLoading }),
  setAreSearchResultsOpened: (areSearchResultsOpened) => set({ areSearchResultsOpened }),
  setShouldOpenResults: (shouldOpenResults) => set({ shouldOpenResults }),
  resetData: () => set(initialData),
}));
