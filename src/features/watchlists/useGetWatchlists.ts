import { useGetWatchlistsEndpoint } from './watchlistEndpoints';
import { useHasWatchlists } from './watchlistsStore';

/** Loads the lists for whoever shows them. The lists themselves come from `watchlistsStore`. */
export function useGetWatchlists() {
  const { data, isLoading, error, refresh } = useGetWatchlistsEndpoint({});
  const hasWatchlists = useHasWatchlists();
  // Which list to show depends on the catalogue, which may come later.
  const isWaiting = !hasWatchlists && !!data?.lists.length;
  return { isLoading: isLoading || isWaiting, error: hasWatchlists || isWaiting ? null : error, refresh };
}
