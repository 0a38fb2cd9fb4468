/*
 * Draws one notification as a banner that slides in from above, can be dragged, and leaves either
 * upwards or by shrinking after a press. A single shared value, visibility, holds its position for
 * animation and drag alike. The parent owns the visible flag: the banner reports drags, presses
 * and finished animations through callbacks and follows what the flag then says. Gesture and
 * animation callbacks run on the UI thread, so they reach React code through scheduleOnRN.
 */
import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreView } from '@/core/ui/CoreView';
import { getShadowStyles } from '@/core/ui/getShadowStyles';
import { useTheme } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import type { PlatformNotification } from '@/store/customer/platformNotification';
import { NotificationTile } from '../centre/NotificationTile';
import { getDraggedVisibility, isSentAway } from './bannerDrag';

/**
 * Three points on one scale: between 0 and 1 the banner slides, between 1 and 2 it fades and
 * shrinks in place.
 */
const ABOVE = 0;
const AT_REST = 1;
const SHRUNK = 2;
/** What its shadow needs, so that all of it is gone with the banner. */
const SHADOW_HEIGHT = 30;

type Props = {
  notification: PlatformNotification;
  visible: boolean;
  /** When the way there has come to its end, and nothing has come between. */
  onAnimationFinished: (visible: boolean) => void;
  onDragStart: () => void;
  onDragEnd: (end: { shouldHide: boolean }) => void;
  onPress: () => unknown;
};

export function InAppBanner({ notification, visible, onPress, ...callbacks }: Props) {
  const theme = useTheme();
  const { top } = useContainerSafeAreaInsets();
  const backgroundColor = theme.name === 'light' ? theme.colors.mainBackground : theme.colors.widgetBackground;
  const visibility = useSharedValue(ABOVE);
  const height = useSharedValue(0);
  const panStart = useSharedValue(0);
  const [isMeasured, setIsMeasured] = useState(false);
  // Refs, as neither flag changes what is drawn. This one chooses the way out, the next keeps the
  // click after a drag from counting as a press.
  const isPressed = useRef(false);
  const isDragged = useRef(false);

  const finish = useEventCallback(callbacks.onAnimationFinished);
  const move = useEventCallback(() => {
    const target = visible ? AT_REST : isPressed.current ? SHRUNK : ABOVE;
    // A drag or another move that writes visibility cancels this animation, and isFinished is then
    // false.
    visibility.value = withTiming(target, { duration: getMotionDuration(300) }, (isFinished) => {
      if (isFinished) scheduleOnRN(finish, visible);
    });
  });
  useEffect(() => {
    // Without this reset, a banner that was pressed once and shown again would shrink at its next
    // leave instead of sliding up.
    if (visible) isPressed.current = false;
    if (isMeasured) move();
  }, [visible, isMeasured, move]);

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    height.value = layout.height;
    // A height of 0 doesn't count as measured: the slide covers the banner's own height, so there
    // would be no way to go.
    setIsMeasured(layout.height > 0);
  };
  const startDrag = useEventCallback(() => {
    isDragged.current = true;
    callbacks.onDragStart();
  });
  const endDrag = useEventCallback((shouldHide: boolean) => {
    // A browser also calls the end of a drag a click, right after it.
    setTimeout(() => (isDragged.current = false));
    callbacks.onDragEnd({ shouldHide });
    // The visible flag doesn't change when the banner stays, so the effect above won't run and the
    // way back to rest has to start here. When it should hide, the parent's change of the flag
    // starts the move.
    if (!shouldHide) move();
  });
  // The pan begins only after 8 points up or down, which leaves a tap to the press handler.
  const gesture = usePanGesture({
    enabled: visible,
    activeOffsetY: [-8, 8],
    onActivate({ absoluteY }) {
      panStart.value = absoluteY;
      scheduleOnRN(startDrag);
    },
    onUpdate({ absoluteY }) {
      if (height.value > 0) visibility.value = getDraggedVisibility(absoluteY - panStart.value, height.value);
    },
    onDeactivate({ velocityY }) {
      scheduleOnRN(endDrag, isSentAway(visibility.value, velocityY));
    },
  });

  // At a height of 120, a visibility of 0.5 puts the banner 60 points up at full opacity, and 1.5
  // leaves it in place at half size and half opacity. Until it is measured it is transparent.
  const style = useAnimatedStyle(() => ({
    opacity: height.value > 0 ? interpolate(visibility.value, [ABOVE, AT_REST, SHRUNK], [1, 1, 0]) : 0,
    transform: [
      { translateY: interpolate(visibility.value, [ABOVE, AT_REST, SHRUNK], [-height.value, 0, 0]) },
      { scale: interpolate(visibility.value, [ABOVE, AT_REST, SHRUNK], [1, 1, 0]) },
    ],
  }));

  const press = () => {
    if (isDragged.current) return undefined;
    isPressed.current = true;
    return onPress();
  };
  return (
    <Animated.View
      onLayout={measure}
      pointerEvents="box-none"
      style={[{ width: '100%', maxWidth: 440, paddingTop: top + 10, paddingHorizontal: 10, paddingBottom: SHADOW_HEIGHT }, style]}
    >
      <GestureDetector gesture={gesture}>
        <CoreView
          testID="in-app-banner"
          noPressFeedback
          padding={15}
          borderRadius={20}
          backgroundColor={backgroundColor}
          style={getShadowStyles({ theme, opacity: 0.22, radius: 24, offset: { width: 0, height: 6 } })}
          onPress={press}
        >
          <NotificationTile compact ellipsizeTextIfTooLong notification={notification} backgroundColor={backgroundColor} />
        </CoreView>
      </GestureDetector>
    </Animated.View>
  );
}
