import type { ValidateInstrument } from './instrumentValidations';

/** What a found instrument is for; all screens of one search share it. */
export type SearchMode = 'add-to-watchlist' | 'add-to-pie' | 'add-to-portfolio-transfer' | 'select-instrument';

/** A folder on the way to the one on display. `name` is what it was called when it was opened. */
export type FolderNavigationItem =
  | { type: 'preset-folder'; folderId: number; name: string }
  | {
      type: 'browsing-folder';
      /** Chosen values by facet. */
      currentRefinements: Record<string, string[]>;
      /** Facets that are still to be chosen. */
      nextRefinements: string[];
      name: string;
    };

export type SearchScreenParams = {
  sourceUI: string;
  mode: SearchMode;
  /** Empty at the top. */
  folderNavigationHistory: readonly FolderNavigationItem[];
  /** Only to select an instrument; use `selectInstrumentFromSearch` to get one answer. */
  instrumentValidations?: readonly ValidateInstrument[];
  onInstrumentPress?: (ticker: string) => void;
  /** True refuses what can't be bought in the current account. */
  disableSelectViewOnlyInstrument?: boolean;
  showOnlyTradableInstruments?: boolean;
  /** Written by the field in the header, and read by the results that lie over the screen. */
  query?: string;
  isInputFocused?: boolean;
  /** Written by the results, for the field. */
  isQueryLoading?: boolean;
  noResultsText?: string;
};

export const DefaultSearchScreenParams: SearchScreenParams = {
  sourceUI: 'search-tab',
  mode: 'add-to-watchlist',
  folderNavigationHistory: [],
};
