/** Nothing is installed in a browser. */
export const getInstalledVersion = (): string | null => null;
export const getInstalledBuildNumber = (): string | null => null;
export const getOsVersion = (): string | null => null;
export const getApplicationId = (): string | null => null;
