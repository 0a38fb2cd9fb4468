import { z } from 'zod';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { callOutsideService, startOutsideService } from './callOutsideService';

type Conversion = 'signup' | 'deposit';

const storage = new LocalStorageClient({
  financeAdsConversionsByCustomerId: createLocalStorageMap('document-dir', z.array(z.string())),
});

/** Called once at start-up. */
export const startFinanceAds = (): void => startOutsideService('financeAds', settings.financeAdsKey, {});

/** Tells the advertising partner, once, of a customer who came through it. */
export function maybeLogFinanceAdsEvent(conversion: Conversion, customerUuid: string): void {
  const { appsflyerMediaSource, appsflyerLatestMediaSource } = appLocalStorage.get('appsFlyerData');
  if (!/finance_?ads/i.test(`${appsflyerMediaSource} ${appsflyerLatestMediaSource}`)) return;
  const reported = storage.get('financeAdsConversionsByCustomerId')[customerUuid] ?? [];
  if (!settings.financeAdsKey || reported.includes(conversion)) return;
  void storage.update('financeAdsConversionsByCustomerId', ({ value }) => void (value[customerUuid] = [...reported, conversion]));
  callOutsideService('financeAds', 'reportConversion', conversion, customerUuid);
}
