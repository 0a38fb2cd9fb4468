import { createContext } from 'react';
import { EmptyArray } from '@/core/util/empty';
import type { Instrument } from '@/features/instruments/instrument';
import type { SearchResultRules } from '@/features/instruments/viewOnly';

/** What rows and tables of found instruments draw. Texts of a query's results carry `<mark>` around what matched. */
export type SearchResultInstrument = SearchResultRules & {
  ticker: string;
  shortName: string;
  highlightedShortName?: string;
  fullName: string;
  tradable: boolean;
  exchangeName: string;
  exchangeKey: string;
  description: string;
  type: Instrument['type'];
  /** The hosted search's own, for its events. */
  objectID?: string;
  __position?: number;
  __queryID?: string;
};

/** How many found instruments have each value of a facet. */
export type SearchResultStats = readonly { attribute: string; data: Readonly<Record<string, number>> }[];

export type SearchPaginatedSection = {
  /** Of the last answer. */
  query?: string;
  data: readonly SearchResultInstrument[];
  isLoading: boolean;
  isLastPage: boolean;
  loadMore: () => void;
  /** After a further page has failed to come. */
  retry?: () => void;
  resultsStats: SearchResultStats;
  sendEvent: (name: string, result: SearchResultInstrument) => void;
};

export const EmptySearchPaginatedSection: SearchPaginatedSection = {
  data: EmptyArray,
  isLoading: false,
  isLastPage: true,
  loadMore() {},
  resultsStats: EmptyArray,
  sendEvent() {},
};

/** Reports what became of a result; there is none outside the results of a query. */
export const SearchResultsContext = createContext<{
  searchTrackingEvents: {
    instrumentAddedToWatchlist: (result: SearchResultInstrument) => void;
    instrumentAddedToPie: (result: SearchResultInstrument) => void;
  };
} | null>(null);
