import { fetchAndActivateRemoteConfig, getRemoteConfigStringValue, setRemoteConfigSettings } from '@/core/analytics/firebase';
import { isDevServer } from '@/core/api/apiConfiguration';
import { dispatch } from '@/core/centralStore/centralStore';
import { Time } from '@/core/util/time';
import { PrefConfig, type Prefs, parsePrefRawValue } from './prefConfig';
import { type PrefValue, prefsSlice } from './prefsSlice';

/** Called at start-up. What the remote configuration doesn't set keeps its default. */
export async function fetchRemoteConfigPrefs(): Promise<void> {
  await setRemoteConfigSettings({ minimumFetchIntervalMillis: isDevServer() ? 0 : 12 * Time.HOUR });
  await fetchAndActivateRemoteConfig();
  for (const key of Object.keys(PrefConfig.firebase) as (keyof Prefs['firebase'])[]) {
    const text = getRemoteConfigStringValue(key);
    if (text) dispatch(prefsSlice.actions.set({ type: 'firebase', key, value: parsePrefRawValue('firebase', key, text) } as PrefValue));
  }
}
