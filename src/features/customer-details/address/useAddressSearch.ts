/*
 * Turns typed text into address hits for one country. The text shown in the field changes at once,
 * while the text searched for follows after the debounce interval and drives the request. The last
 * settled result is kept in state, so that the list doesn't vanish between two answers.
 */
import { useState } from 'react';
import { useDebouncedEventCallback } from '@/core/util/hooks';
import { type AddressHit, type AddressLookupConfig, useLookupAddressEndpoint } from '../addressLookup';

export type AddressSearchResult =
  | { status: 'inactive' }
  | { status: 'success'; data: readonly AddressHit[]; query: string }
  | { status: 'error' };

const inactive: AddressSearchResult = { status: 'inactive' };

/** Looks up what is being typed. While an answer is on its way, the result is that of before. */
export function useAddressSearch(countryCode: string, config: AddressLookupConfig) {
  const [query, setQuery] = useState('');
  const [sought, setSought] = useState('');
  const seek = useDebouncedEventCallback(setSought, { wait: config.enabled ? config.debounceInterval : 0 });
  const searchQuery = sought.trimEnd();
  const { data, error, isLoading } = useLookupAddressEndpoint(searchQuery ? { query: { countryCode, searchQuery } } : null);

  const [result, setResult] = useState(inactive);
  const getNext = (): AddressSearchResult => {
    if (!sought) return inactive;
    if (isLoading) return result;
    // The old error object is returned again, since a new one in every render would set state in
    // every render without end.
    if (error) return result.status === 'error' ? result : { status: 'error' };
    const hits = data ?? [];
    // Compares query and count rather than the array, as the fallback above makes a new array each
    // time.
    const isSame = result.status === 'success' && result.query === sought && result.data.length === hits.length;
    return isSame ? result : { status: 'success', data: hits, query: sought };
  };
  const next = getNext();
  if (next !== result) setResult(next);

  return {
    query,
    result: next,
    isSearching: isLoading,
    onQueryChange(text: string) {
      setQuery(text);
      // A search still waiting would otherwise bring back the older text after the field was
      // emptied.
      seek.cancel();
      if (text) seek(text);
      else setSought('');
    },
  };
}
