/*
 * Lays a darkening layer over its parent and fades it in and out with `visible`: a solid block
 * behind the top safe area and, below it, a gradient. The prop sets the target of a shared value
 * and the animated style reads that value, so a fade needs no render per frame. On windows as wide
 * as the tablet threshold it draws nothing.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { useColors } from '@/core/ui/theme';
import { withOpacity } from '@/core/ui/withOpacity';

/**
 * Given to both the block and the fade, so that they match in strength.
 */
const SHARE = 0.7;
const easing = Easing.bezier(0.25, 0.1, 0.25, 1);

/** Darkens the top edge, so that a banner stands out from what it covers. */
export function NotificationBannersShadow({ visible }: { visible: boolean }) {
  const { overlay } = useColors();
  const { top } = useContainerSafeAreaInsets();
  const isWide = useWindowDimensions().width >= TabletLayoutDimensionsConstraint.minWidth;
  const opacity = useSharedValue(visible ? 1 : 0);
  useEffect(() => {
    opacity.value = withTiming(visible ? 1 : 0, { duration: getMotionDuration(500), easing });
  }, [visible, opacity]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.value }));
  // Stands after all hooks, since their number mustn't change when a window is resized across the
  // threshold.
  if (isWide) return null;
  return (
    <Animated.View pointerEvents="none" testID="notification-banners-shadow" style={[StyleSheet.absoluteFill, style]}>
      <View style={{ height: top + 20, backgroundColor: withOpacity(overlay, SHARE) }} />
      <EdgeFade position="relative" height={100} color="overlay" colorOpacity={SHARE} towards="top" />
    </Animated.View>
  );
}
