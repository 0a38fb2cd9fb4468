import { Platform, type ViewStyle } from 'react-native';
import type { Palette } from './palettes';

/** The browser's own scroll bar, thin and in the theme's colours. Phones draw theirs. */
export const getScrollBarStyle = ({ strongStroke }: Palette): ViewStyle | undefined =>
  Platform.OS === 'web' ? ({ scrollbarWidth: 'thin', scrollbarColor: `${strongStroke} transparent` } as ViewStyle) : undefined;
