/*
 * Carries out the slice's `fetch` and `fetchMore`: requests go out through the endpoints, and
 * results return to the state as `onFetch`, `onMoreFetched` or `setHasError`.
 */
import { call, put, select } from '@/core/centralStore/effects';
import { getPlaylistVideos, getVideoPlaylists } from '../videoEndpoints';
import { selectVideos, videosSlice } from './videosSlice';

const MaxPlaylistsCount = 50;
const MaxVideosPerPageCount = 10;
const { onFetch, onMoreFetched, setHasError } = videosSlice.actions;

const part = 'snippet';

/**
 * An answer that isn't ok becomes undefined instead of an exception, so one failed playlist
 * doesn't take the others down in `Promise.all`.
 */
async function fetchPage(playlistId: string, pageToken?: string) {
  const page = await getPlaylistVideos.execute({ query: { part, playlistId, maxResults: MaxVideosPerPageCount, pageToken } });
  if (!page.ok) return undefined;
  const { items: videos, nextPageToken, pageInfo } = page.data;
  return { playlistId, videos, playlistMetadata: { totalVideosCount: pageInfo.totalResults, nextPageToken } };
}

/** All playlists, each with its first videos. */
export function* onFetchVideos() {
  const playlists = yield* call(getVideoPlaylists.execute, { query: { part, maxResults: MaxPlaylistsCount } });
  // Only the error is set, so playlists from an earlier fetch stay in the state.
  if (!playlists.ok) return yield* put(setHasError(true));
  const { items } = playlists.data;
  const answers = yield* call(() => Promise.all(items.map(({ id }) => fetchPage(id))));
  const pages = answers.filter((page) => page !== undefined);
  yield* put(
    onFetch({
      playlists: items,
      videosByPlaylistId: Object.fromEntries(pages.map(({ playlistId, videos }) => [playlistId, videos])),
      playlistsMetadataByPlaylistId: Object.fromEntries(pages.map(({ playlistId, playlistMetadata }) => [playlistId, playlistMetadata])),
    }),
  );
  // Must follow `onFetch`, which sets `hasError` to false. If one of three playlists fails, all
  // three are listed, two have videos, and the error remains set.
  if (pages.length < answers.length) yield* put(setHasError(true));
}

export function* onFetchMoreVideos({ payload: playlistId }: ReturnType<typeof videosSlice.actions.fetchMore>) {
  const { playlistsMetadataByPlaylistId } = yield* select(selectVideos);
  // The token is read from the state at the time of the request, so it belongs to the page stored
  // last.
  const page = yield* call(fetchPage, playlistId, playlistsMetadataByPlaylistId[playlistId]?.nextPageToken);
  yield* put(page ? onMoreFetched(page) : setHasError(true));
}
