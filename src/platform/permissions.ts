import { PermissionsAndroid, Platform } from 'react-native';

type Status = 'granted' | 'denied' | 'undetermined';

const names = { camera: PermissionsAndroid.PERMISSIONS.CAMERA, contacts: PermissionsAndroid.PERMISSIONS.READ_CONTACTS } as const;

/** Asks nobody. Nothing when the platform can't tell; `lastKnown` helps, since Android doesn't tell a refusal from a question never asked. */
export async function readPermissionStatus(
  type: keyof typeof names | 'pushNotifications',
  lastKnown?: Status,
): Promise<Status | undefined> {
  if (type === 'pushNotifications') return (await (await import('expo-notifications')).getPermissionsAsync()).status;
  if (Platform.OS !== 'android') return undefined;
  if (await PermissionsAndroid.check(names[type])) return 'granted';
  return lastKnown === undefined || lastKnown === 'undetermined' ? 'undetermined' : 'denied';
}

/** The platform's own question, where it has one. */
export const askForNotifications = async (): Promise<Status | undefined> =>
  (await (await import('expo-notifications')).requestPermissionsAsync()).status;
