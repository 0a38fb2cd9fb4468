/*
 * Animates opacity with a CSS keyframe on mount; the keyframes and default length are shared with
 * FadeInOut.
 */
import Animated, { css } from 'react-native-reanimated';
import type { CoreViewProps } from '../CoreView';
import { splitStyleProperties } from '../CoreView';
import { getMotionDuration } from './motion';

/**
 * With no end frame given, the fade ends at the opacity the element's own style sets.
 */
export const appear = css.keyframes({ from: { opacity: 0 } });

export const DefaultFadeDuration = 200;

type Props = Omit<CoreViewProps, 'onPress' | 'ref'> & { duration?: number };

/** Fades its children in when they are first drawn. */
export function FadeIn({ duration = DefaultFadeDuration, style: own, ...props }: Props) {
  const { style, rest } = splitStyleProperties(props);
  return <Animated.View {...rest} style={[style, own, { animationName: appear, animationDuration: getMotionDuration(duration) }]} />;
}
