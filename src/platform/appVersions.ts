import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { osVersion } from 'expo-device';

/** As installed from the store; null in a browser. */
export const getInstalledVersion = (): string | null => nativeApplicationVersion;
export const getInstalledBuildNumber = (): string | null => nativeBuildVersion;
export const getOsVersion = (): string | null => osVersion;
