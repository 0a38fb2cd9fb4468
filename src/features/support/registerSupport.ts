import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { forgetDrafts } from '@/core/ui/composer/composers';
import { injectedDependencies2FATrustedDeviceConfirmation } from '@/features/authentication/trustedDeviceConfirmationScreens';
import { onLogOut } from '@/store/session/logOut';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './faqFlyout';
import { openSupportChatConversationsScreen } from './supportChat';
import { supportChatsWsClient } from './supportChatCalls';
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
    injectedDependencies2FATrustedDeviceConfirmation.openSupportChatConversationsScreen = () =>
      openSupportChatConversationsScreen('trusted-device-confirmation');
    supportChatsWsClient.subscribe('*', async (record) => (await import('./followConversations')).followConversation(record));
    onLogOut(forgetDrafts);
    onLogOut(() => appLocalStorage.resetToDefault('supportChatJwtByCustomerId'));
    onLogOut(async () => (await import('./chat/unsentMessages')).forgetAllUnsent());
  },
};
