/*
 * Reports a customer's conversion to an advertising partner if the stored attribution names it as
 * the media source. Consent, a configured key and a list of conversions already reported, kept per
 * customer on the device, all have to agree before the service is started and called.
 */
import { z } from 'zod';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { isAdMeasurementAllowed } from './adMeasurement';
import { callOutsideService, isOutsideServiceStarted, startOutsideService } from './callOutsideService';

type Conversion = 'signup';

const storage = new LocalStorageClient({
  financeAdsConversionsByCustomerId: createLocalStorageMap('document-dir', z.array(z.string())),
});

/** Tells the advertising partner, once, of a customer who came through it. It isn't even started for anybody else. */
export function maybeLogFinanceAdsEvent(conversion: Conversion, customerUuid: string): void {
  const { appsflyerMediaSource, appsflyerLatestMediaSource } = appLocalStorage.get('appsFlyerData');
  // Either source is enough, in any case and with or without the underscore. Absent ones become
  // the text "undefined", which doesn't match.
  if (!/finance_?ads/i.test(`${appsflyerMediaSource} ${appsflyerLatestMediaSource}`)) return;
  // Who allows it later is told of then.
  if (!isAdMeasurementAllowed()) return;
  const reported = storage.get('financeAdsConversionsByCustomerId')[customerUuid] ?? [];
  if (!settings.financeAdsKey || reported.includes(conversion)) return;
  // Noted before the report goes out, so one that fails isn't repeated.
  void storage.update('financeAdsConversionsByCustomerId', ({ value }) => void (value[customerUuid] = [...reported, conversion]));
  if (!isOutsideServiceStarted('financeAds')) startOutsideService('financeAds', settings.financeAdsKey, {});
  callOutsideService('financeAds', 'reportConversion', conversion, customerUuid);
}
