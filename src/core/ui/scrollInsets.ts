import { useCallback, useMemo, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, type ViewInstance, type ViewStyle } from 'react-native';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { getFooterBottomOffset } from './getFooterBottomOffset';

export const DefaultScrollViewPadding = 20;
export const MagicScrollIndicatorInsets = { right: 0 };
export const DefaultScrollEventThrottle = 16;

type IndicatorInsets = { top?: number; right?: number; bottom?: number; left?: number };

export function useScrollIndicatorInsets(bottomInset: number, overrides?: IndicatorInsets): IndicatorInsets {
  const safeArea = useContainerSafeAreaInsets();
  return { ...MagicScrollIndicatorInsets, bottom: Math.max(0, bottomInset - safeArea.bottom), ...overrides };
}

type Props = { horizontal?: boolean | null; bottomActionsProps?: object; contentContainerStyle?: StyleProp<ViewStyle> };

/** Content fills the view at least, and its end can be scrolled out from under the bottom actions and the safe area. */
export function useBottomActionsContainerStyle({ horizontal, bottomActionsProps, contentContainerStyle }: Props) {
  const safeArea = useContainerSafeAreaInsets();
  const [bottomActionsHeight, setBottomActionsHeight] = useState(0);
  const paddingBottom = horizontal
    ? undefined
    : bottomActionsProps
      ? bottomActionsHeight + 10
      : getFooterBottomOffset(safeArea, { min: DefaultScrollViewPadding });
  return {
    contentContainerStyle: useMemo(() => {
      const isOwn = StyleSheet.flatten(contentContainerStyle)?.paddingBottom !== undefined;
      // After the caller's own: in a browser a `padding` that comes later takes the place of one side's.
      return [{ flexGrow: 1 }, contentContainerStyle, !isOwn && paddingBottom !== undefined && { paddingBottom }];
    }, [paddingBottom, contentContainerStyle]),
    bottomActionsHeight,
    /** Knows the height before anything is drawn: `onLayout` comes later, and what stands in the middle would jump. */
    bottomActionsRef: useCallback((view: ViewInstance | null) => {
      const { offsetHeight } = (view ?? {}) as { offsetHeight?: number };
      if (offsetHeight) setBottomActionsHeight(offsetHeight);
    }, []),
    onBottomActionsLayout: ({ nativeEvent }: LayoutChangeEvent) => setBottomActionsHeight(nativeEvent.layout.height),
  };
}
