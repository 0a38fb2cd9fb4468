import { type ReactNode, createContext, useCallback, useContext, useState } from 'react';
import { InstantSearch } from 'react-instantsearch-core';
import { useSearchClient } from './useSearchClient';

const AskAgainContext = createContext(() => {});

/** After a failure. */
export const useAskAgain = () => useContext(AskAgainContext);

/** Nothing is drawn until the search can be asked. */
export function HostedSearch({ children }: { children: ReactNode }) {
  const search = useSearchClient();
  const [attempt, setAttempt] = useState(0);
  // The library's own way repeats what it was asked at its start, which may have been nothing.
  const askAgain = useCallback(() => setAttempt((last) => last + 1), []);
  return (
    search && (
      <AskAgainContext.Provider value={askAgain}>
        <InstantSearch key={attempt} searchClient={search.client} indexName={search.indexName} future={search.future}>
          {children}
        </InstantSearch>
      </AskAgainContext.Provider>
    )
  );
}
