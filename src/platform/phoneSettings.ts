import { Linking } from 'react-native';

/** Where the customer allows the app what they once refused. */
export const openPhoneSettings = (): Promise<void> => Linking.openSettings();

export const hasPhoneSettings: boolean = true;
