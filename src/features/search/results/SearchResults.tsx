import type { ComponentType } from 'react';
import { SearchDynamicResultsList } from './SearchDynamicResultsList';
import { SearchInstrumentTilesSkeleton } from './SearchInstrumentTilesSkeleton';
import { SearchResultsFrame } from './SearchResultsFrame';

type Props = {
  query: string;
  setQueryLoading: (isLoading: boolean) => void;
  noResultsText?: string;
  /** While the first results of a query are long in coming. */
  Skeletons?: ComponentType;
};

/** Of the surrounding context's query. */
export const SearchResults = ({ Skeletons = SearchInstrumentTilesSkeleton, ...props }: Props) => (
  <SearchResultsFrame {...props} Skeletons={Skeletons} ListComponent={SearchDynamicResultsList} />
);
