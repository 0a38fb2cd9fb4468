import { getCalendars } from 'expo-localization';

/** The device's present time zone ("Europe/Sofia"); null when it gives none. */
export const getDeviceTimeZone = (): string | null => getCalendars()[0].timeZone;
