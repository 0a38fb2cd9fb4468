/*
 * Registers the screen of one playlist and the screen of all playlists, both with the same modal
 * layout and with content that is imported lazily. Opening the first needs a `playlistId`;
 * `scrollToVideoId` is for links to a single video.
 */
import { getReduxState } from '@/core/centralStore/centralStore';
import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';
import { selectVideos } from './videos/videosSlice';

const layouts = LayoutPresets.SingleColumn(['videosPlaylist'], [], {
  ...DefaultModalPresentationOptions,
  then: { type: 'modal', staticHeight: true, maxWidth: 600 },
});

export const videosPlaylistScreen = registerScreen<{ playlistId: string; scrollToVideoId?: string }>({
  id: 'videosPlaylist',
  header: {
    // Read from the state, as the parameters carry only the id. Until the playlists are loaded, or
    // when the id isn't among them, the general title stands in.
    getTitle: (translate, { playlistId }) =>
      getReduxState(selectVideos).playlists.find(({ id }) => id === playlistId)?.snippet.title ?? translate('videos.title'),
    TitleComponent: ScrolledTitle,
  },
  layouts,
  content: lazy(() => import('./videos/VideosPlaylistScreenContent').then((module) => module.VideosPlaylistScreenContent)),
});

/** All playlists. */
export const videosScreen = registerScreen({
  id: 'videos',
  header: { getTitle: (translate) => translate('videos.title') },
  layouts,
  content: lazy(() => import('./videos/VideosScreenContent').then((module) => module.VideosScreenContent)),
});
