import { getReduxState } from '@/core/centralStore/centralStore';
import type { Prefs } from '@/core/flags/prefConfig';
import { getCustomerPrefs, updateAndPersist } from '@/core/flags/prefs';
import type { PrefsState } from '@/core/flags/prefsSlice';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { uniq } from '@/core/util/collections';
import { getCustomerFacts } from '@/core/util/customerFacts';
import { AmplitudeLogger, type EventProperties } from './amplitude';
import { AppsFlyer } from './appsFlyer';
import { logFirebaseEvent, logGtmEvent } from './firebase';
import { MobileLogger } from './mobileLogger';

/** Once on this device, whoever is logged in. */
export function logOneTimeAmplitudeEvent(name: string, props?: EventProperties): void {
  if (appLocalStorage.get('oneTimeAmplitudeEvents').includes(name)) return;
  AmplitudeLogger.logEvent(name, props);
  void appLocalStorage.update('oneTimeAmplitudeEvents', ({ value }) => void value.push(name));
}

type Lists = Pick<Prefs['customer'], 'oneTimeFirebaseEvents' | 'oneTimeAppsFlyerEvents' | 'oneTimeConversionEvents'>;

let reading: Promise<Lists | undefined> | undefined;

/** What was logged for the customer so far; nothing when that can't be told: rather no event than a second one. */
async function readLists(): Promise<Lists | undefined> {
  const { customerId } = getCustomerFacts();
  const lists = await getCustomerPrefs();
  const isLoaded = getReduxState(({ prefs }: { prefs: PrefsState }) => prefs.downloadStateByPrefType.customer === 'succeeded');
  return isLoaded && getCustomerFacts().customerId === customerId ? lists : undefined;
}

/**
 * Once for each customer. Calls of the same moment see the lists as they were: app analytics and the tag manager share
 * one, and both are to hear of the first trade.
 */
function createLogOnce<Name extends string>(list: keyof Lists, log: (name: Name, props?: EventProperties) => void) {
  const underWay = new Set<Name>();
  return async (name: Name, props?: EventProperties): Promise<void> => {
    if (underWay.has(name)) return;
    underWay.add(name);
    reading ??= readLists().finally(() => (reading = undefined));
    const names = (await reading.catch(() => undefined))?.[list];
    underWay.delete(name);
    if (!names || names.includes(name)) return;
    updateAndPersist(list, (current) => uniq([...current, name]));
    log(name, props);
  };
}

export const logOneTimeFirebaseEvent = createLogOnce('oneTimeFirebaseEvents', logFirebaseEvent);
export const logOneTimeGtmEvent = createLogOnce('oneTimeFirebaseEvents', logGtmEvent);
export const logOneTimeAppsFlyerEvent = createLogOnce('oneTimeAppsFlyerEvents', AppsFlyer.logEvent);
export const logOneTimeConversionEvent = createLogOnce('oneTimeConversionEvents', MobileLogger.logConversion);
