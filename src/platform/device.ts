import { DeviceType, deviceType } from 'expo-device';

export const isTablet = (): boolean => deviceType === DeviceType.TABLET;
