import type { Feature } from '@/core/centralStore/feature';
import { socialTab } from '@/core/layout/mainTabs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { ServerTime } from '@/core/util/serverTime';

export const social: Feature = {
  start: () => socialTab.onDidOpen(() => void appLocalStorage.set('lastSocialTabOpenedTimestamp', ServerTime.now())),
};
