import { Platform, type ViewStyle } from 'react-native';

/** Keeps the Tab key of a browser out of what is mounted but not shown. Phones go by `aria-hidden`. */
export const unreachable = (Platform.OS === 'web' ? { visibility: 'hidden' } : {}) as ViewStyle;
