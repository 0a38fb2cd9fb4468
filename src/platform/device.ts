import { DeviceType, brand, deviceType, modelName } from 'expo-device';

export const isTablet = (): boolean => deviceType === DeviceType.TABLET;

/** Such as "google" and "Pixel 9"; a browser doesn't tell. */
export const getDeviceBrand = (): string => brand ?? '';
export const getDeviceModelName = (): string => modelName ?? '';
