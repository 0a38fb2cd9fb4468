import { Platform, type ViewStyle } from 'react-native';

// Browsers know no `snapToInterval`: there each item of a row says where it comes to rest.

/** For the row, whose first item stands so far from its edge. */
export const getSnappingRowStyle = (edge: number): ViewStyle | undefined =>
  Platform.OS === 'web' ? ({ scrollSnapType: 'x mandatory', scrollPaddingLeft: edge } as ViewStyle) : undefined;

export const SnappingItemStyle = Platform.OS === 'web' ? ({ scrollSnapAlign: 'start' } as ViewStyle) : undefined;
