/*
 * Runs the migration twice against real local storage, first with nothing worth moving and then
 * with a mix of new, already stored and damaged items. What the shell was told is compared with
 * what was stored.
 */
import { NativeModules } from 'react-native';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { setErrorReporter } from '@/core/util/reportError';
import { migrateDataFromNative } from './migrateDataFromNative';

test('what an older version left behind moves once, and the shell hears of it', async () => {
  const moved: string[] = [];
  const reported: string[] = [];
  setErrorReporter((_, context) => reported.push(context));
  NativeModules.ZelvioApp = { markDataAsMigrated: (item: string) => moved.push(item) };
  await initLocalStorage();

  // An empty string, 0 and false all count as absent, so nothing is stored and nothing is marked
  // as moved.
  await migrateDataFromNative({ appsFlyerData: { inviterId: '' }, firstAppLaunchTimestamp: 0, isFirstORMACompletionTracked: false });
  expect([moved, appLocalStorage.getIsDefaultValue('appsFlyerData')]).toEqual([[], true]);

  void appLocalStorage.set('appsFlyerData', { inviterId: 'stored' });
  void appLocalStorage.set('appsflyerAttributionData', { appsflyerAd: 'stored' });
  await migrateDataFromNative({
    appsFlyerData: { inviterId: 'native', appsflyerCampaign: 'native' },
    appsflyerAttributionData: { appsflyerAd: 'native' },
    firstAppLaunchTimestamp: 5,
    // The device can't keep this: it is offered again next time.
    searchAdsAttributionData: 'damaged' as never,
  });
  // The two records are merged and the stored one wins: inviterId stays "stored", while the
  // campaign, which was missing, comes from the native data.
  expect(appLocalStorage.get('appsFlyerData')).toEqual({ inviterId: 'stored', appsflyerCampaign: 'native' });
  expect([appLocalStorage.get('appsflyerAttributionData'), appLocalStorage.get('appFirstLaunchTimestamp')]).toEqual([
    { appsflyerAd: 'stored' },
    5,
  ]);
  expect(reported).toEqual(['Storing "searchAdsAttributionData"']);
  // The attribution data is absent because a stored value ends its move before the marking, the
  // damaged item because its storing failed. Sorting makes the order in which the moves finish
  // irrelevant.
  expect(moved.toSorted()).toEqual(['appsFlyerData', 'firstAppLaunchTimestamp']);
});
