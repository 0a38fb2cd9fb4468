let lastSeen: string | null | undefined;

/** True once for each change; the first call tells where the device is. */
export function getDidTimeZoneChange(timeZone: string | null): boolean {
  const didChange = lastSeen !== undefined && timeZone !== lastSeen;
  lastSeen = timeZone;
  return didChange;
}
