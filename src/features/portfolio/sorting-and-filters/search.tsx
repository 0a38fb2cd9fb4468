import { createContext, useContext, useEffect, useState } from 'react';

/** The search in the list of investments, for its toolbar. */
export type InvestmentsSearch = {
  query: string;
  onQueryChanged: (query: string) => void;
  foundCount: number;
  onSearchBarFocus: () => void;
};

const none = () => {};
const SearchContext = createContext<InvestmentsSearch>({ query: '', onQueryChanged: none, foundCount: 0, onSearchBarFocus: none });
export const InvestmentsSearchProvider = SearchContext.Provider;
export const useInvestmentsSearch = (): InvestmentsSearch => useContext(SearchContext);

/** What is searched for. It goes with the last investment, as the field does: what is bought next would be searched, too. */
export function useInvestmentsQuery(hasInvestments: boolean): [query: string, setQuery: (query: string) => void] {
  const [query, setQuery] = useState('');
  useEffect(() => {
    if (!hasInvestments) setQuery('');
  }, [hasInvestments]);
  return [query, setQuery];
}
