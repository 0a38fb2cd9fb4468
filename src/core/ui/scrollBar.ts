import { Platform, type ViewStyle } from 'react-native';
import type { Palette } from './palettes';

/** The browser's own scroll bar, thin and in the theme's colours. Phones draw theirs. */
export const getScrollBarStyle = ({ strongStroke }: Palette): ViewStyle | undefined =>
  Platform.OS === 'web' ? ({ scrollbarWidth: 'thin', scrollbarColor: `${strongStroke} transparent` } as ViewStyle) : undefined;

/** Keeps what gets the keyboard's focus out from under the panel over a scroll view's lower edge. */
export const getScrollPadding = (coveredHeight: number): ViewStyle | undefined =>
  Platform.OS === 'web' ? ({ scrollPaddingBottom: coveredHeight } as ViewStyle) : undefined;
