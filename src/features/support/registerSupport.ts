import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './faqFlyout';
import { videosPlaylistScreen } from './videosPlaylistScreen';

const fetchChatWidgetData = async () => (await import('./fetchChatWidgetData')).fetchChatWidgetData();

export const support: Feature = {
  start() {
    registerServiceTarget({
      name: videosPlaylistScreen.id,
      params: z.object({ playlistId: z.string(), videoId: z.string().optional() }),
      open: ({ playlistId, videoId }) => videosPlaylistScreen.open({ playlistId, scrollToVideoId: videoId }),
    });
    onAfterLogIn(fetchChatWidgetData);
    onReturnToApp(fetchChatWidgetData);
  },
};
