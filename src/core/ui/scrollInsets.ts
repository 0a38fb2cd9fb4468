import { useMemo, useState } from 'react';
import type { LayoutChangeEvent, StyleProp, ViewStyle } from 'react-native';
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
    contentContainerStyle: useMemo(
      () => [{ flexGrow: 1 }, paddingBottom !== undefined && { paddingBottom }, contentContainerStyle],
      [paddingBottom, contentContainerStyle],
    ),
    bottomActionsHeight,
    onBottomActionsLayout: ({ nativeEvent }: LayoutChangeEvent) => setBottomActionsHeight(nativeEvent.layout.height),
  };
}
