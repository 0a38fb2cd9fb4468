import { Platform } from 'react-native';

/** For `overflow`, where something lies beyond the edge: a browser scrolls what is only hidden to show what is looked for, and never back. */
export const Clipped = Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden';
