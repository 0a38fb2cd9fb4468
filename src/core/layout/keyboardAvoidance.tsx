import { type ReactNode, createContext, useCallback, useContext, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, View, type ViewInstance } from 'react-native';
import Animated, { type SharedValue, useAnimatedReaction, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { type CoreViewProps, splitStyleProperties } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useEventCallback } from '@/core/util/hooks';
import { listenToKeyboard } from '@/platform/keyboard';
import { keyboardHeight } from '@/platform/keyboardHeight';
import { useContainerSafeAreaInsets } from './container';
import { delayUntilInteractionsFinished, runAfterInteractions, useIsAfterInitialInteractions } from './interactions';
import { useLayerId } from './LayerHost';
import { getTopmostLayer, useLayersStore } from './layers';
import { useIsFocused } from './screenFocus';
import { useWindowDimensions, useWindowSafeAreaInsets } from './windowMetrics';

type ScreenRectangle = { screenY: number; height: number };

const ContainerScreenYAdjustmentContext = createContext(0);
const KeyboardHeightAdjustmentContext = createContext(0);

/** Marks an area that lies elsewhere than the window, so that rectangles can be compared in its own coordinates. */
export function CoreKeyboardAvoidingViewProvider({ children }: { children?: ReactNode }) {
  const ref = useRef<ViewInstance>(null);
  const [top, setTop] = useState(0);
  const { bottom } = useWindowSafeAreaInsets();
  return (
    <View ref={ref} style={{ flex: 1 }} onLayout={() => ref.current?.measureInWindow((_x, y) => setTop(y))}>
      <ContainerScreenYAdjustmentContext.Provider value={-top}>
        <KeyboardHeightAdjustmentContext.Provider value={bottom}>{children}</KeyboardHeightAdjustmentContext.Provider>
      </ContainerScreenYAdjustmentContext.Provider>
    </View>
  );
}

export function useContainerScreenRectCorrector() {
  const adjustment = useContext(ContainerScreenYAdjustmentContext);
  return useCallback(
    <Rectangle extends ScreenRectangle>(rectangle: Rectangle) => ({ ...rectangle, screenY: rectangle.screenY + adjustment }),
    [adjustment],
  );
}

export function useKeyboardScreenRectCorrector() {
  const adjustment = useContext(KeyboardHeightAdjustmentContext);
  return useCallback(
    <Rectangle extends ScreenRectangle>(rectangle: Rectangle) => ({ ...rectangle, height: rectangle.height + adjustment }),
    [adjustment],
  );
}

/** Lifts centred content by as much as the keyboard covers, so that it keeps its distance from the edge below. */
export function calculatePaddingBottomWhenCentered(padding: number, contentHeight: number, containerHeight: number): number {
  'worklet';
  return padding + Math.min(padding, Math.round((containerHeight - contentHeight) / 2));
}

/** A form that is left stays as it was until it is out of sight; back on display it follows the keyboard once everything stands still. */
function useIsSuspended(onOutOfSight: () => void): SharedValue<boolean> {
  const layerId = useLayerId();
  // A flyout's fields move nothing but the flyout.
  const isBeneath = useLayersStore((state) => layerId !== null && getTopmostLayer(state)?.id !== layerId);
  const isFocused = useIsFocused({ ignoreAppStateChanges: true }) && !isBeneath;
  const isAfterStart = useIsAfterInitialInteractions();
  const isSuspended = useSharedValue(false);
  const leave = useEventCallback(onOutOfSight);
  useEffect(() => {
    if (!isAfterStart) return;
    if (!isFocused) {
      isSuspended.value = true;
      return runAfterInteractions(leave).cancel;
    }
    let isCurrent = true;
    const frame = () => new Promise(requestAnimationFrame);
    void frame()
      .then(delayUntilInteractionsFinished)
      .then(frame)
      .then(() => {
        if (isCurrent) isSuspended.value = false;
      });
    return () => {
      isCurrent = false;
    };
  }, [isFocused, isAfterStart, isSuspended, leave]);
  return isSuspended;
}

/** A container whose content stays clear of the keyboard. Each screen has one around its content. */
export function CoreKeyboardAvoidingView({
  disabled = false,
  onLayout,
  style: own,
  children,
  ...props
}: Omit<CoreViewProps, 'ref' | 'onPress'>) {
  const window = useWindowDimensions();
  const correct = useContainerScreenRectCorrector();
  const ref = useRef<ViewInstance>(null);
  const isCentered = props.justifyContent === 'center';

  /** Between its lower edge and the window's. */
  const spaceBelow = useSharedValue(0);
  const height = useSharedValue(0);
  const contentHeight = useSharedValue(0);
  const measure = useEventCallback(() =>
    ref.current?.measureInWindow((_x, screenY, _width, ownHeight) => {
      const rectangle = correct({ screenY, height: ownHeight });
      const edge = correct({ screenY: window.height, height: 0 });
      // What ends below the window is still sliding in.
      spaceBelow.value = Math.max(0, edge.screenY - (rectangle.screenY + rectangle.height));
    }),
  );
  // A screen that still slides in would be measured on its way.
  const measureAtRest = ({ nativeEvent }: LayoutChangeEvent) => {
    height.value = nativeEvent.layout.height;
    runAfterInteractions(measure);
  };
  // On a slow phone it may have slid in later than that.
  useEffect(() => listenToKeyboard('keyboardDidShow', () => runAfterInteractions(measure)), [measure]);

  // The content's own distance from the system's bar isn't needed above a keyboard.
  const insets = useContainerSafeAreaInsets();
  const spare = getFooterBottomOffset(insets) - getFooterBottomOffset({ bottom: 0 });
  const covered = useSharedValue(0);
  const isSuspended = useIsSuspended(() => (covered.value = 0));
  const duration = getMotionDuration(200);
  useAnimatedReaction(
    () => (isSuspended.value ? undefined : disabled ? 0 : Math.max(0, keyboardHeight.value - spaceBelow.value - spare)),
    (next, previous) => {
      if (next !== undefined) covered.value = previous === undefined ? withTiming(next, { duration }) : next;
    },
    [disabled, spare, duration],
  );
  const avoidingStyle = useAnimatedStyle(() => {
    if (!isCentered) return { paddingBottom: covered.value };
    const lifted = calculatePaddingBottomWhenCentered(covered.value, contentHeight.value, height.value);
    // Never past the upper edge while there is room for it all.
    return { paddingBottom: Math.max(covered.value, Math.min(lifted, height.value - contentHeight.value)) };
  });

  const { style, rest } = splitStyleProperties(props);
  return (
    <Animated.View
      {...rest}
      ref={ref}
      onLayout={(event) => {
        measureAtRest(event);
        onLayout?.(event);
      }}
      style={[style, own, avoidingStyle]}
    >
      {isCentered ? (
        <View style={{ flexShrink: 1 }} onLayout={({ nativeEvent }) => (contentHeight.value = nativeEvent.layout.height)}>
          {children}
        </View>
      ) : (
        children
      )}
    </Animated.View>
  );
}
