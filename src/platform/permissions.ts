import { PermissionsAndroid, Platform } from 'react-native';

type Status = 'granted' | 'denied' | 'undetermined';

const names = {
  camera: PermissionsAndroid.PERMISSIONS.CAMERA,
  contacts: PermissionsAndroid.PERMISSIONS.READ_CONTACTS,
  pushNotifications: PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS,
} as const;

/** Asks nobody. Nothing when the platform can't tell; `lastKnown` helps, since Android doesn't tell a refusal from a question never asked. */
export async function readPermissionStatus(type: keyof typeof names, lastKnown?: Status): Promise<Status | undefined> {
  if (Platform.OS !== 'android') return undefined;
  // Earlier systems let every app notify.
  if (type === 'pushNotifications' && Number(Platform.Version) < 33) return 'granted';
  if (await PermissionsAndroid.check(names[type])) return 'granted';
  return lastKnown === undefined || lastKnown === 'undetermined' ? 'undetermined' : 'denied';
}

/** The platform's own question, where it has one. */
export async function askForNotifications(): Promise<Status | undefined> {
  if (Platform.OS !== 'android' || Number(Platform.Version) < 33) return readPermissionStatus('pushNotifications');
  const answer = await PermissionsAndroid.request(names.pushNotifications);
  return answer === PermissionsAndroid.RESULTS.GRANTED ? 'granted' : 'denied';
}
