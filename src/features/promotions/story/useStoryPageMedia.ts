/*
 * Works out which address a story page's media is loaded from. The first hook asks whether the
 * media is cached; its answer is handed to the second, which picks the local file, the remote
 * address or, once `changeToFallback` has been called, the fallback.
 */
import { useEffect, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import type { StoryPage } from '../plugSchemas';
import { getStoryPageMediaFallbackUri, getStoryPageMediaFilePath, getStoryPageMediaUri, isStoryPageMediaCached } from './storyMedia';

type CacheState = { isLoading: true } | { isLoading: false; isCached: boolean };

export function useStoryPageMediaCacheState(page: StoryPage): CacheState {
  const [known, setKnown] = useState<{ page: StoryPage; isCached: boolean }>();
  useEffect(() => {
    let isCurrent = true;
    void isStoryPageMediaCached(page).then((isCached) => isCurrent && setKnown({ page, isCached }));
    return () => void (isCurrent = false);
  }, [page]);
  // An answer counts just for the page object it was asked about, so a new page reads as loading
  // at once, before the effect has run again.
  return known?.page === page ? { isLoading: false, isCached: known.isCached } : { isLoading: true };
}

export type StoryMediaUri = {
  /** Empty until it is known. */
  value: string;
  isLoadedFromCache: boolean;
  /** For a picture or film that can't be loaded from there. */
  changeToFallback: () => void;
};

export function useStoryPageMediaUri(page: StoryPage, cache: CacheState): StoryMediaUri {
  const [fallback, setFallback] = useState<string>();
  const address = getStoryPageMediaUri(page);
  const isLoadedFromCache = !cache.isLoading && cache.isCached && fallback === undefined;
  // Stays empty during the check, so nothing is fetched from afar that may lie in the cache.
  const value = cache.isLoading ? '' : (fallback ?? (cache.isCached ? getStoryPageMediaFilePath(address) : address));
  return {
    value,
    isLoadedFromCache,
    changeToFallback: useEventCallback(() => setFallback(getStoryPageMediaFallbackUri(isLoadedFromCache ? address : value))),
  };
}
