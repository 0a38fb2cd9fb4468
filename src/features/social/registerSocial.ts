import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { socialTab } from '@/core/layout/mainTabs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { ServerTime } from '@/core/util/serverTime';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { messagesSlice } from './messagesSlice';
import { profileSlice } from './profileSlice';
import { profilesSlice } from './profilesSlice';
import { socialPiesSlice } from './socialPiesSlice';
import './socialTermsFlyout';

const { entity, group } = socialPiesSlice.actions;
const workflows = () => import('./workflows/socialPies');
const getId = ({ entityId }: { entityId: string | number }) => entityId;

export const social: Feature = {
  accountSlices: [socialPiesSlice, messagesSlice, profilesSlice],
  slices: [profileSlice],
  workflows: [
    createWorkflow({ on: group.fetchOwnPie, policy: 'every', load: async () => (await workflows()).onFetchOwnPie }),
    createWorkflow({ on: group.fetchSharedPie, policy: 'every', load: async () => (await workflows()).onFetchSharedPie }),
    createWorkflow({ on: group.fetchTopPies, policy: 'every', load: async () => (await workflows()).onFetchLibraryTopPies }),
    createWorkflow({ on: group.fetchSavedPies, policy: 'every', load: async () => (await workflows()).onFetchLibrarySavedPies }),
    createWorkflow({ on: group.fetchProfilePies, policy: 'every', load: async () => (await workflows()).onFetchProfilePies }),
    createWorkflow({ on: entity.edit, policy: 'every', load: async () => (await workflows()).onEditPie }),
    createWorkflow({ on: entity.save, policy: 'every', load: async () => (await workflows()).onSave }),
    createWorkflow({ on: entity.unsave, policy: 'every', load: async () => (await workflows()).onUnsave }),
    createWorkflow({ on: entity.copied, policy: 'every', load: async () => (await workflows()).onCopied }),
    createWorkflow({ on: entity.report, policy: 'every', load: async () => (await workflows()).onReport }),
    createWorkflow({ on: entity.unlink, policy: 'every', load: async () => (await workflows()).onUnlink }),
    createWorkflow({ on: entity.enableNotifications, policy: 'every', load: async () => (await workflows()).onEnableNotifications }),
    createWorkflow({ on: entity.disableNotifications, policy: 'every', load: async () => (await workflows()).onDisableNotifications }),
    // One pie's sharing: what was chosen last is what it comes to.
    createWorkflow({
      on: [entity.share, entity.unshare],
      policy: 'latest-per-id',
      getId,
      load: async () => (await workflows()).onChangeSharing,
    }),
    createWorkflow({ on: entity.openLinkInfoMoreMenu, policy: 'latest', load: async () => (await workflows()).onOpenLinkInfoMoreMenu }),
  ],
  start() {
    socialTab.onDidOpen(() => void appLocalStorage.set('lastSocialTabOpenedTimestamp', ServerTime.now()));
    onAfterLogIn(async () => (await import('./socialTerms')).adoptAcceptanceOfEarlierVersions());
    onAfterLogIn(async () => (await import('./ownSocialProfile')).useGetOwnSocialProfile.execute({}));
  },
};
