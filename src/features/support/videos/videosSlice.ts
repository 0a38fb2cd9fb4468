/*
 * Holds the playlists, the videos loaded of each and the progress of loading, shared by both video
 * screens. `fetch` and `fetchMore` only reset flags here; the requests run in `fetchVideos.ts`,
 * which dispatches the results back.
 */
import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { Playlist, Video } from '@/core/schemas/videos';

/**
 * `totalVideosCount` is what the service reports, not how many are loaded. No `nextPageToken`
 * means that the last page is there.
 */
export type PlaylistMetadata = { totalVideosCount: number; nextPageToken?: string };
type State = {
  playlists: Playlist[];
  /** Of each playlist, those loaded so far. */
  videosByPlaylistId: Record<string, Video[]>;
  playlistsMetadataByPlaylistId: Record<string, PlaylistMetadata>;
  hasError: boolean;
  /**
   * Tells an empty answer from one still awaited; a failure of the playlists request leaves it
   * false.
   */
  isFetched: boolean;
};
const initialState: State = {
  playlists: [],
  videosByPlaylistId: {},
  playlistsMetadataByPlaylistId: {},
  hasError: false,
  isFetched: false,
};

export const videosSlice = createSlice({
  name: 'videos',
  initialState,
  reducers: {
    /** Asks for the playlists. */
    fetch(state) {
      state.hasError = false;
      state.isFetched = false;
    },
    // Replaces the state as a whole, so further pages loaded before are dropped together with
    // their tokens.
    onFetch: (_state, { payload }: PayloadAction<Omit<State, 'hasError' | 'isFetched'>>) => ({
      ...payload,
      hasError: false,
      isFetched: true,
    }),
    /** Asks for the next page of that playlist. */
    fetchMore(state, _action: PayloadAction<string>) {
      state.hasError = false;
    },
    onMoreFetched(
      state,
      {
        payload: { playlistId, playlistMetadata, videos },
      }: PayloadAction<{
        playlistId: string;
        playlistMetadata: PlaylistMetadata;
        videos: Video[];
      }>,
    ) {
      state.playlistsMetadataByPlaylistId[playlistId] = playlistMetadata;
      // Appends in the order of arrival: 10 stored videos and a page of 10 make 20. The metadata
      // is replaced in the same step, so token and list stay in line.
      (state.videosByPlaylistId[playlistId] ??= []).push(...videos);
      state.hasError = false;
    },
    setHasError(state, { payload }: PayloadAction<boolean>) {
      state.hasError = payload;
    },
    resetState: () => initialState,
  },
  selectors: { selectVideos: (state) => state },
});
export const { selectVideos } = videosSlice.selectors;

/** False also while it isn't known. */
export const selectHasMoreVideos = (videos: readonly Video[] | undefined, metadata: PlaylistMetadata | undefined): boolean =>
  videos !== undefined && metadata !== undefined && videos.length < metadata.totalVideosCount && metadata.nextPageToken !== undefined;
