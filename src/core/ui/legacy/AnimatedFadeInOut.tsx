import { type ReactNode, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { DefaultFadeDuration } from '../animations/FadeIn';
import { getMotionDuration } from '../animations/motion';

type Props = {
  visible: boolean;
  fadeInDuration?: number;
  fadeOutDuration?: number;
  fadeInDelay?: number;
  skipFadeInIfVisibleOnMount?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Its children keep their place while they are hidden. */
export function AnimatedFadeInOut({
  visible,
  fadeInDuration = DefaultFadeDuration,
  fadeOutDuration = DefaultFadeDuration,
  fadeInDelay = 0,
  skipFadeInIfVisibleOnMount = false,
  style,
  children,
}: Props) {
  const [isShown, setIsShown] = useState(visible && skipFadeInIfVisibleOnMount);
  useEffect(() => setIsShown(visible), [visible]);
  return (
    <Animated.View
      aria-hidden={!visible}
      pointerEvents={visible ? undefined : 'none'}
      style={[
        style,
        {
          opacity: isShown ? 1 : 0,
          transitionProperty: 'opacity',
          transitionDuration: getMotionDuration(isShown ? fadeInDuration : fadeOutDuration),
          transitionDelay: isShown ? getMotionDuration(fadeInDelay) : 0,
        },
      ]}
    >
      {children}
    </Animated.View>
  );
}
