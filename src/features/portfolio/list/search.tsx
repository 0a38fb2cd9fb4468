import { createContext, useContext } from 'react';

/** The search in the list of investments, for its toolbar. */
export type InvestmentsSearch = { query: string; onQueryChanged: (query: string) => void; onSearchBarFocus: () => void };

const none = () => {};
const SearchContext = createContext<InvestmentsSearch>({ query: '', onQueryChanged: none, onSearchBarFocus: none });
export const InvestmentsSearchProvider = SearchContext.Provider;
export const useInvestmentsSearch = (): InvestmentsSearch => useContext(SearchContext);
