import type { TrackingStatus } from '@/platform/trackingTransparency';

// Where nobody has to be asked, the advertising id is there from the start.
export const requestTrackingPermission = async (): Promise<TrackingStatus> => 'authorized';
export const maybeUpdateAdvertisingIdentifier = (): void => {};
