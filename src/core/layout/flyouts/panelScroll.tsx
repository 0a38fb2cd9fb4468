import { type ReactElement, type Ref, createContext, useContext, useImperativeHandle, useState } from 'react';
import { type FlatListInstance, Platform, type ScrollViewInstance } from 'react-native';
import { GestureDetector, type NativeGesture, type PanGesture, useNativeGesture } from 'react-native-gesture-handler';
import { scrollTo, useAnimatedReaction, useAnimatedRef, useAnimatedScrollHandler } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export type ScrollPlace = { contentOffset: { y: number }; layoutMeasurement: { height: number }; contentSize: { height: number } };

/** Worklets: they run where the scrolling does. */
export type PanelScrollHandlers = {
  onBeginDrag?: (place: ScrollPlace) => void;
  onScroll?: (place: ScrollPlace) => void;
  onEndDrag?: (place: ScrollPlace) => void;
};

/** How a panel that follows the finger and the content that scrolls in it share one drag. */
export type PanelScroll = Required<PanelScrollHandlers> & {
  gesture?: PanGesture;
  canScroll: () => boolean;
  /** The panel is moving: the content stays at its start meanwhile. */
  isHoldingContent: () => boolean;
};

const ignore = () => {
  'worklet';
};

export const PanelScrollContext = createContext<PanelScroll>({
  onBeginDrag: ignore,
  onScroll: ignore,
  onEndDrag: ignore,
  canScroll: () => {
    'worklet';
    return true;
  },
  isHoldingContent: () => {
    'worklet';
    return false;
  },
});

/** Phones let the panel and what scrolls in it see the same touches; a browser scrolls by itself. */
export const PanelScrollDetector = ({ gesture, children }: { gesture: NativeGesture; children: ReactElement }): ReactElement =>
  Platform.OS === 'web' ? children : <GestureDetector gesture={gesture}>{children}</GestureDetector>;

/** For a list or scroll view within a panel. The panel learns of the scrolling first, then the view's own handlers do. */
export function usePanelScroll<Instance extends ScrollViewInstance | FlatListInstance>(
  ref: Ref<Instance> | undefined,
  own: PanelScrollHandlers,
) {
  // Each by itself: what a worklet uses is copied to where it runs.
  const { gesture: panelGesture, canScroll, isHoldingContent, onBeginDrag, onScroll, onEndDrag } = useContext(PanelScrollContext);
  const { onBeginDrag: onOwnBeginDrag, onScroll: onOwnScroll, onEndDrag: onOwnEndDrag } = own;

  const animatedRef = useAnimatedRef<Instance>();
  useImperativeHandle(ref, () => animatedRef.current as Instance);

  const [isScrollEnabled, setIsScrollEnabled] = useState(canScroll);
  useAnimatedReaction(canScroll, (can, before) => {
    if (can !== before) scheduleOnRN(setIsScrollEnabled, can);
  });

  const gesture = useNativeGesture({ simultaneousWith: panelGesture, disallowInterruption: true, shouldCancelWhenOutside: false });
  const scrollHandler = useAnimatedScrollHandler({
    onBeginDrag(event) {
      onBeginDrag(event);
      onOwnBeginDrag?.(event);
    },
    onScroll(event) {
      if (isHoldingContent()) scrollTo(animatedRef, 0, 0, false);
      onScroll(event);
      onOwnScroll?.(event);
    },
    onEndDrag(event) {
      onEndDrag(event);
      onOwnEndDrag?.(event);
    },
  });
  return { gesture, scrollHandler, animatedRef, isScrollEnabled };
}
