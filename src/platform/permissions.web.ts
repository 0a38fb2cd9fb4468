import type { askForNotifications as askOnPhone, readPermissionStatus as onPhone } from './permissions';

const names = { camera: 'camera', pushNotifications: 'notifications' };
const statuses = { granted: 'granted', denied: 'denied', prompt: 'undetermined' } as const;

export const readPermissionStatus: typeof onPhone = async (type, lastKnown) => {
  // There is no browser's answer to look up, nor settings in which a refusal could be taken back.
  if (type === 'contacts') return lastKnown === 'granted' ? lastKnown : undefined;
  try {
    const { state } = await navigator.permissions.query({ name: names[type] as PermissionName });
    return statuses[state];
  } catch {
    // Not every browser knows every name.
    return undefined;
  }
};

/** A page in a browser sends none. */
export const askForNotifications: typeof askOnPhone = async () => undefined;
