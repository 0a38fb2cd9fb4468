import { getDeviceTimeZone } from '@/platform/timeZone';

let lastSeen = getDeviceTimeZone();

/** True once for each change. */
export function getDidTimeZoneChange(timeZone: string | null): boolean {
  const didChange = timeZone !== lastSeen;
  lastSeen = timeZone;
  return didChange;
}
