import type { ComponentProps } from 'react';
import { GestureDetector } from 'react-native-gesture-handler';

/** The one place through which the tab views' gestures go. */
export const TavoGestureDetector = ((props: ComponentProps<typeof GestureDetector>) => (
  <GestureDetector {...props} />
)) as typeof GestureDetector;
