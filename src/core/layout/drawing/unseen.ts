import { Platform, type ViewStyle } from 'react-native';

/** Not drawn, but as large as before, and so still scrolled to where it was. */
export const unseen = Platform.select<object>({ web: { visibility: 'hidden' }, default: { opacity: 0 } }) as ViewStyle;
