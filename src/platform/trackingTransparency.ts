/** Whether the customer lets apps follow them across those of other companies. */
export type TrackingStatus = 'not-determined' | 'unavailable' | 'authorized';

// Android asks no such question.
export const getTrackingStatus = async (): Promise<TrackingStatus> => 'unavailable';
/** @public */
export const requestTrackingPermission = async (): Promise<TrackingStatus> => 'unavailable';
