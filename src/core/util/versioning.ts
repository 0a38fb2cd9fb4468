import { getInstalledBuildNumber, getInstalledVersion, getOsVersion } from '@/platform/appVersions';
import { buildRecord } from './buildRecord';

/** What the app says of its own version. The setters serve the developer options of the internal app. */
export const Versioning = {
  /** Of the running script, which can be newer than what the store installed. */
  appVersion: buildRecord.version as string,
  displayVersion: buildRecord.version as string,
  storeVersion: getInstalledVersion() ?? buildRecord.version,
  buildNumber: getInstalledBuildNumber() ?? '1',
  osVersion: getOsVersion() ?? '',
  setVersions(appVersion: string, displayVersion: string): void {
    Object.assign(Versioning, { appVersion, displayVersion });
  },
  setBuildNumber(buildNumber: string): void {
    Versioning.buildNumber = buildNumber;
  },
  setOsVersion(osVersion: string): void {
    Versioning.osVersion = osVersion;
  },
};
