import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { continuePress } from '@/core/util/unansweredPresses';
import { injectedDependencies2FATrustedDeviceConfirmation } from '@/features/authentication/trustedDeviceConfirmationScreens';
import { onLogOut } from '@/store/session/logOut';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './chat/supportChatScreens';
import { videosSlice } from './videos/videosSlice';
import { videosPlaylistScreen } from './videosPlaylistScreen';

const fetchChatWidgetData = async () => (await import('./chat/fetchChatWidgetData')).fetchChatWidgetData();

const { fetch, fetchMore } = videosSlice.actions;

export const support: Feature = {
  accountSlices: [videosSlice],
  workflows: [
    createWorkflow({ on: fetch, policy: 'first-only', load: async () => (await import('./videos/fetchVideos')).onFetchVideos }),
    createWorkflow({
      on: fetchMore,
      policy: 'latest-per-id',
      getId: ({ payload }) => payload,
      load: async () => (await import('./videos/fetchVideos')).onFetchMoreVideos,
    }),
  ],
  start() {
    registerServiceTarget({
      name: videosPlaylistScreen.id,
      params: z.object({ playlistId: z.string(), videoId: z.string().optional() }),
      open: ({ playlistId, videoId }) => videosPlaylistScreen.open({ playlistId, scrollToVideoId: videoId }),
    });
    onAfterLogIn(fetchChatWidgetData);
    onAfterLogIn(async () => (await import('./chat/followConversations')).followConversations());
    onReturnToApp(fetchChatWidgetData);
    onLogOut(() => appLocalStorage.resetToDefault('supportChatJwtByCustomerId'));
    onLogOut(async () => (await import('./messages/unsentMessages')).forgetAllUnsent());
    onLogOut(async () => (await import('@/core/ui/composer/composers')).forgetDrafts());
    injectedDependencies2FATrustedDeviceConfirmation.openSupportChatConversationsScreen = async () =>
      (await continuePress(import('./supportChat'))).openSupportChatConversationsScreen('trusted-device-confirmation');
  },
};
