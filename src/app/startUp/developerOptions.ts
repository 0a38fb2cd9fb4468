import { setBaseURL } from '@/core/api/apiConfiguration';
import { setEndpointDevOptions } from '@/core/api/endpointDevOptions';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Versioning } from '@/core/util/versioning';
import { resetMarketData } from '@/features/instruments/resetMarketData';
import { requestOptionsFlyout } from '../developer/requestOptionsFlyout';
import { buildAndSetApiHeaders } from './apiClient';

/** What a developer chose in the internal app, from the start and whenever they change it. */
export function startFollowingDeveloperOptions(): void {
  // From the console of a browser or a debugger.
  Object.assign(globalThis, { openRequestOptions: () => requestOptionsFlyout.open() });
  apply();
  appLocalStorage.subscribe('featureAppDevOptions', () => {
    setBaseURL('internal', appLocalStorage.get('lastLogInSubSystem') ?? 'LIVE');
    apply();
    // What another environment offers may differ.
    void appLocalStorage.resetToDefault('exchangesResponse');
    void appLocalStorage.resetToDefault('selectedInstrumentList');
    spawnSafe('Market data', resetMarketData);
  });
}

function apply(): void {
  const { buildNumber, appVersion, osVersion, requests = [] } = appLocalStorage.get('featureAppDevOptions');
  if (buildNumber) Versioning.setBuildNumber(buildNumber);
  if (appVersion) Versioning.setVersions(appVersion, appVersion);
  if (osVersion) Versioning.setOsVersion(osVersion);
  for (const { name, ...options } of requests) setEndpointDevOptions(name, options);
  buildAndSetApiHeaders();
}
