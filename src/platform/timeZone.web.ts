/** Asking for the whole calendar takes a browser a moment. */
export const getDeviceTimeZone = (): string | null => Intl.DateTimeFormat().resolvedOptions().timeZone ?? null;
