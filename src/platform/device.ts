import { DeviceType, brand, deviceName, deviceType, modelName } from 'expo-device';

export const isTablet = (): boolean => deviceType === DeviceType.TABLET;

/** As its owner calls it. */
export const getDeviceName = (): string => deviceName ?? '';
/** Such as "google" and "Pixel 9". */
export const getDeviceBrand = (): string => brand ?? '';
export const getDeviceModelName = (): string => modelName ?? '';
