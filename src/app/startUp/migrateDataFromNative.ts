import type { AppsFlyerData, AppsflyerAttributionData, SearchAdsAttributionData } from '@/core/schemas/attribution';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { AppNativeModule } from '@/platform/shell';

/** What an older, fully native version of the app left behind. */
export type NativeMigrationData = {
  appsFlyerData?: AppsFlyerData;
  appsflyerAttributionData?: AppsflyerAttributionData;
  firstAppLaunchTimestamp?: number;
  isFirstORMACompletionTracked?: boolean;
  searchAdsAttributionData?: SearchAdsAttributionData;
};

const hasContent = (record: object | undefined): boolean => Object.values(record ?? {}).some(Boolean);

/** The shell offers each item at every start until it hears that it has moved, so it hears that only once the item is stored. */
export async function migrateDataFromNative(data: NativeMigrationData = {}): Promise<void> {
  const { get, set } = appLocalStorage;
  const move = async (item: keyof NativeMigrationData, isThere: unknown, store: () => Promise<void>) => {
    if (!isThere) return;
    await store();
    AppNativeModule.markDataAsMigrated(item);
  };
  await Promise.allSettled([
    move('appsFlyerData', hasContent(data.appsFlyerData), () => set('appsFlyerData', { ...data.appsFlyerData, ...get('appsFlyerData') })),
    move('appsflyerAttributionData', hasContent(data.appsflyerAttributionData) && !get('appsflyerAttributionData'), () =>
      set('appsflyerAttributionData', data.appsflyerAttributionData),
    ),
    move('firstAppLaunchTimestamp', data.firstAppLaunchTimestamp, () => set('appFirstLaunchTimestamp', data.firstAppLaunchTimestamp)),
    move('isFirstORMACompletionTracked', data.isFirstORMACompletionTracked, () => set('isFirstORMACompletionLogTracked', true)),
    move('searchAdsAttributionData', data.searchAdsAttributionData, () => set('searchAdsAttributionData', data.searchAdsAttributionData)),
  ]);
}
