import { type ReactNode, type Ref, type RefObject, useImperativeHandle, useRef } from 'react';
import type { StyleProp, ViewInstance, ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { translate } from '@/core/l10n/translate';
import { playHaptic } from '@/platform/haptics';
import { showToast } from '../components/showToast';
import { type ScrollViewRef, scrollToElementInScrollView } from '../scrollToElementInScrollView';
import { isMotionReduced } from './motion';

export type Missing = 'amount' | 'choice' | 'consent' | 'documents' | 'entry' | 'funds' | 'split' | 'step';

export type ShakeableHandle = {
  /** Name what is missing, unless the screen says it: to some nothing shakes. */
  shake: (missing?: Missing) => void;
};

export type ShakeableProps = {
  ref?: Ref<ShakeableHandle>;
  /** Scrolled first, so that the shaken content is in view. */
  parentScrollViewRef?: ScrollViewRef;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Swings quickly past its end and back a few times. */
const SWING = { stiffness: 1617, damping: 11.4, mass: 1 };

/** Shakes what needs attention before the customer can go on. */
export function Shakeable({ ref, parentScrollViewRef, style, children }: ShakeableProps) {
  const view = useRef<ViewInstance>(null);
  const progress = useSharedValue(0);
  const swing = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(progress.value, [0, 0.5, 1], [0, 5, 0]) }],
  }));

  useImperativeHandle(
    ref,
    () => ({
      shake(missing) {
        void scrollToElementInScrollView(parentScrollViewRef, view, {
          scrollBehavior: 'visibility',
          onFinished() {
            playHaptic('error');
            if (missing) showToast(translate(`UIControls.missing.${missing}`));
            if (isMotionReduced()) return;
            progress.value = 0;
            progress.value = withSpring(1, SWING, (isFinished) => {
              if (isFinished) progress.value = 0;
            });
          },
        });
      },
    }),
    [parentScrollViewRef, progress],
  );
  return (
    <Animated.View ref={view} style={[swing, style]}>
      {children}
    </Animated.View>
  );
}

export const useShakeableRef = (): RefObject<ShakeableHandle | null> => useRef<ShakeableHandle>(null);
