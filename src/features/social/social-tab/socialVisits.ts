import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { ServerTime } from '@/core/util/serverTime';
import { createAppStore } from '@/core/util/stores';

/** When the customer was in the social tab before this time. */
export const usePreviousSocialVisitStore = createAppStore<number | undefined>('The device keeps it for whoever uses it', () => undefined);

export function noteSocialVisit(): void {
  usePreviousSocialVisitStore.setState(appLocalStorage.get('lastSocialTabOpenedTimestamp'), true);
  void appLocalStorage.set('lastSocialTabOpenedTimestamp', ServerTime.now());
}
