// A browser tells little, and the phone's module would read through long lists of makers at every start.
export const isTablet = (): boolean => /iPad|Tablet|Android(?!.*Mobile)/.test(navigator.userAgent);
export const getDeviceName = (): string => '';
export const getDeviceBrand = (): string => '';
export const getDeviceModelName = (): string => '';
