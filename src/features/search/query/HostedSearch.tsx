import { type ReactNode, createContext, useCallback, useContext, useEffect, useMemo, useState } from 'react';
import { InstantSearch } from 'react-instantsearch-core';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { SearchInstrumentTilesSkeleton } from '../results/SearchInstrumentTilesSkeleton';
import { useFetchInitialSearchInfo } from '../start-page/useFetchInitialSearchInfo';
import { useSearchClient } from './useSearchClient';

const AskAgainContext = createContext({ askAgain() {}, setIsMissing(_isMissing: boolean) {} });

/** After a failure. */
export const useAskAgain = () => useContext(AskAgainContext).askAgain;

/** For who shows nothing but the failure: it ends by itself once the search can be reached. */
export function useAskAgainWhile(isMissing: boolean): void {
  const { setIsMissing } = useContext(AskAgainContext);
  useEffect(() => {
    setIsMissing(isMissing);
    return () => setIsMissing(false);
  }, [isMissing, setIsMissing]);
}

/** Until the service has said whom to ask. */
function MissingSearch() {
  const { hasRetry, isLoading, onRetry } = useFetchInitialSearchInfo();
  return (
    <CoreView flex={1} overflow="hidden" paddingTop={20} backgroundColor="mainBackground">
      {hasRetry ? <Retry onRetry={onRetry} isLoading={isLoading} /> : <SearchInstrumentTilesSkeleton />}
    </CoreView>
  );
}

/** `isIdle`: nobody waits for anything yet. */
export function HostedSearch({ isIdle = false, children }: { isIdle?: boolean; children: ReactNode }) {
  const search = useSearchClient();
  const [attempt, setAttempt] = useState(0);
  // The library's own way repeats what it was asked at its start, which may have been nothing.
  const askAgain = useCallback(() => setAttempt((last) => last + 1), []);
  const [isMissing, setIsMissing] = useState(false);
  useFetchAgain(isMissing, askAgain);
  const context = useMemo(() => ({ askAgain, setIsMissing }), [askAgain]);
  if (!search) return isIdle ? null : <MissingSearch />;
  // An index may switch on the library's own `insights`: a script from elsewhere, which takes the place of our events.
  return (
    <AskAgainContext.Provider value={context}>
      <InstantSearch key={attempt} searchClient={search.client} indexName={search.indexName} future={search.future} insights={false}>
        {children}
      </InstantSearch>
    </AskAgainContext.Provider>
  );
}
