import type { Ref } from 'react';
import {
  FlatList,
  type FlatListInstance,
  type FlatListProps,
  type ScrollViewInstance,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';
import { getScrollBarStyle } from '@/core/ui/scrollBar';
import { useColors } from '@/core/ui/theme';
import { useTypingInView } from '@/core/ui/useTypingInView';
import { PanelScrollDetector, type PanelScrollHandlers, usePanelScroll } from './panelScroll';

const fitting = { flexGrow: 0, flexShrink: 1 };
/** To fill its parent it takes `flexGrow`: on phones `flex` leaves the one above as it is, and nothing of the height. */
export type FittingStyle = StyleProp<Omit<ViewStyle, 'flex'> & { flex?: undefined }>;

/** The scroll view of flyout contents: as high as they are, and the sheet follows the finger once it is at its top. */
export function FlyoutScrollView({
  ref,
  onBeginDrag,
  onScroll,
  onEndDrag,
  style,
  ...props
}: Omit<ScrollViewProps, 'ref' | 'onScroll' | 'style'> & PanelScrollHandlers & { style?: FittingStyle; ref?: Ref<ScrollViewInstance> }) {
  const colors = useColors();
  const { gesture, scrollHandler, animatedRef, isScrollEnabled } = usePanelScroll(ref, { onBeginDrag, onScroll, onEndDrag });
  const typing = useTypingInView(animatedRef, props);
  return (
    <PanelScrollDetector gesture={gesture}>
      <Animated.ScrollView
        keyboardShouldPersistTaps="handled"
        bounces={false}
        overScrollMode="never"
        scrollEnabled={isScrollEnabled}
        {...props}
        {...typing}
        ref={animatedRef}
        onScroll={scrollHandler}
        scrollEventThrottle={16}
        style={[fitting, getScrollBarStyle(colors), style]}
      />
    </PanelScrollDetector>
  );
}

/** Made when it is first drawn. The library's own one comes with every first screen, and draws each row within another view. */
let AnimatedFlatList: typeof Animated.FlatList | undefined;

/** The same for lists. */
export function FlyoutFlatList<Item>({
  ref,
  onBeginDrag,
  onScroll,
  onEndDrag,
  style,
  ...props
}: Omit<FlatListProps<Item>, 'ref' | 'onScroll' | 'style' | 'CellRendererComponent'> &
  PanelScrollHandlers & { style?: FittingStyle; ref?: Ref<FlatListInstance> }) {
  const colors = useColors();
  const { gesture, scrollHandler, animatedRef, isScrollEnabled } = usePanelScroll(ref, { onBeginDrag, onScroll, onEndDrag });
  AnimatedFlatList ??= Animated.createAnimatedComponent(FlatList) as unknown as typeof Animated.FlatList;
  return (
    <PanelScrollDetector gesture={gesture}>
      <AnimatedFlatList
        keyboardShouldPersistTaps="handled"
        bounces={false}
        overScrollMode="never"
        scrollEnabled={isScrollEnabled}
        {...props}
        ref={animatedRef}
        onScroll={scrollHandler}
        scrollEventThrottle={16}
        style={[fitting, getScrollBarStyle(colors), style]}
      />
    </PanelScrollDetector>
  );
}
