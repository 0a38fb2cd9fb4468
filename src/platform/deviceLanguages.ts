import { getLocales } from 'expo-localization';

/** The languages that the customer set on the device, the preferred one first: "en", "bg". */
export function getDeviceLanguageCodes(): string[] {
  return getLocales().flatMap(({ languageCode }) => languageCode ?? []);
}
