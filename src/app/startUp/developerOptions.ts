import { setBaseURL } from '@/core/api/apiConfiguration';
import { setEndpointDevOptions } from '@/core/api/endpointDevOptions';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Versioning } from '@/core/util/versioning';
import { resetMarketData } from '@/features/instruments/resetMarketData';

/** What a developer chose in the internal app, from the start and whenever they change it. */
export function startFollowingDeveloperOptions(): void {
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

/** Where it says {env}, the environment that the developer chose is put in. */
const internalServiceUrl = settings.serviceUrls.internal;

function apply(): void {
  const { backendEnv = 'live', buildNumber, appVersion, osVersion, requests = [] } = appLocalStorage.get('featureAppDevOptions');
  // "live" already names a sub-system in the address.
  settings.serviceUrls.internal = internalServiceUrl.replace('{env}', backendEnv === 'live' ? 'production' : backendEnv);
  if (buildNumber) Versioning.setBuildNumber(buildNumber);
  if (appVersion) Versioning.setVersions(appVersion, appVersion);
  if (osVersion) Versioning.setOsVersion(osVersion);
  for (const { name, ...options } of requests) setEndpointDevOptions(name, options);
}
