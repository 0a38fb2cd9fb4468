import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const videosPlaylistScreen = notBuiltScreen<{ playlistId: string; scrollToVideoId?: string }>('videosPlaylist');
