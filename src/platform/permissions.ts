import { PermissionsAndroid, Platform } from 'react-native';

type Status = 'granted' | 'denied' | 'undetermined';

/** Asks nobody. Nothing when the platform can't tell; `lastKnown` helps, since Android doesn't tell a refusal from a question never asked. */
export async function readPermissionStatus(
  type: 'camera' | 'contacts' | 'pushNotifications',
  lastKnown?: Status,
): Promise<Status | undefined> {
  if (type === 'pushNotifications') return readStatus(await (await import('expo-notifications')).getPermissionsAsync());
  if (type === 'contacts') return (await import('./contacts')).readContactsPermission();
  if (Platform.OS !== 'android') return undefined;
  if (await PermissionsAndroid.check(PermissionsAndroid.PERMISSIONS.CAMERA)) return 'granted';
  return lastKnown === undefined || lastKnown === 'undetermined' ? 'undetermined' : 'denied';
}

/** The platform's own question, where it has one. */
export const askForNotifications = async (): Promise<Status | undefined> =>
  readStatus(await (await import('expo-notifications')).requestPermissionsAsync());

/** Android says "denied" before it has asked, too, and asks a second time after a refusal. */
const readStatus = ({ status, canAskAgain }: { status: Status; canAskAgain: boolean }): Status =>
  status === 'denied' && canAskAgain ? 'undetermined' : status;
