import { getLocales } from 'expo-localization';

/** The languages that the customer set on the device, the preferred one first: "en", "bg". */
export function getDeviceLanguageCodes(): string[] {
  return getLocales().flatMap(({ languageCode }) => languageCode ?? []);
}

/** The region that the device is set to: "GB". */
export const getDeviceCountryCode = (): string | undefined => getLocales()[0]?.regionCode ?? undefined;
