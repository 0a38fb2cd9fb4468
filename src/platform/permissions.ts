import { PermissionsAndroid, Platform } from 'react-native';

type Status = 'granted' | 'denied' | 'undetermined';

/** Asks nobody. Nothing when the platform can't tell; `lastKnown` helps, since Android doesn't tell a refusal from a question never asked. */
export async function readPermissionStatus(
  type: 'camera' | 'contacts' | 'pushNotifications',
  lastKnown?: Status,
): Promise<Status | undefined> {
  if (type === 'pushNotifications') {
    const { status, canAskAgain } = await (await import('expo-notifications')).getPermissionsAsync();
    // Android calls it denied, too, before anybody was asked.
    return status === 'denied' && canAskAgain ? 'undetermined' : status;
  }
  if (type === 'contacts') return (await import('./contacts')).readContactsPermission();
  if (Platform.OS !== 'android') return undefined;
  if (await PermissionsAndroid.check(PermissionsAndroid.PERMISSIONS.CAMERA)) return 'granted';
  return lastKnown === undefined || lastKnown === 'undetermined' ? 'undetermined' : 'denied';
}

/** The platform's own question, where it has one. */
export const askForNotifications = async (): Promise<Status | undefined> =>
  (await (await import('expo-notifications')).requestPermissionsAsync()).status;
