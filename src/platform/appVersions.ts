import { applicationId, nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { osVersion } from 'expo-device';

/** As installed from the store; null in a browser. */
export const getInstalledVersion = (): string | null => nativeApplicationVersion;
export const getInstalledBuildNumber = (): string | null => nativeBuildVersion;
export const getOsVersion = (): string | null => osVersion;
/** By which stores and outside services know the app; null in a browser. */
export const getApplicationId = (): string | null => applicationId;
