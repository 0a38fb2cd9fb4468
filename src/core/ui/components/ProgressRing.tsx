import { type ReactNode, useEffect } from 'react';
import Animated, { Easing, ReduceMotion, useAnimatedProps, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Circle, G } from 'react-native-svg';
import { getMotionDuration } from '../animations/motion';
import { CoreView, type CoreViewProps, type MarginKey, fillParent } from '../CoreView';
import type { Paint } from '../palettes';
import { readColor } from '../theme';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** Without an `aria-label` it only adorns what says the same in words. */
type Props = Pick<CoreViewProps, MarginKey | 'testID' | 'aria-label' | 'style'> & {
  size: number;
  width: number;
  /** What is filled, from 0 to 1. */
  share: number;
  color?: Paint;
  /** Of the ring beneath; "transparent" leaves it out. */
  trackColor?: Paint;
  trackWidth?: number;
  /** In degrees, clockwise from the top. */
  startAngle?: number;
  /** 360 closes the ring. */
  arc?: number;
  /** How long a change of the share takes. A countdown gives its own time, and runs also where motion is reduced. */
  duration?: number;
  /** In its middle. */
  children?: ReactNode;
};

/** Progress or a countdown. */
export function ProgressRing({
  size,
  width,
  share: given,
  color,
  trackColor,
  trackWidth = width,
  startAngle = 0,
  arc = 360,
  duration = getMotionDuration(250),
  children,
  ...props
}: Props) {
  const share = Math.min(1, Math.max(0, given));
  const shown = useSharedValue(share);
  useEffect(() => {
    shown.value = withTiming(share, { duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never });
    // oxlint-disable-next-line react/exhaustive-deps -- a change takes as long as it is told to when it begins
  }, [share, shown]);

  const radius = (size - Math.max(width, trackWidth)) / 2;
  const circumference = 2 * Math.PI * radius;
  const length = (circumference * arc) / 360;
  const fill = useAnimatedProps(() => ({
    strokeDashoffset: length * (1 - shown.value),
    // Its round ends would be a dot.
    strokeOpacity: shown.value > 0 ? 1 : 0,
  }));
  const circle = {
    cx: size / 2,
    cy: size / 2,
    r: radius,
    fill: 'none',
    strokeLinecap: 'round',
    strokeDasharray: [length, circumference],
  } as const;
  return (
    <CoreView
      {...(props['aria-label'] && {
        role: 'progressbar',
        'aria-valuemin': 0,
        'aria-valuemax': 100,
        'aria-valuenow': Math.round(share * 100),
      })}
      {...props}
      width={size}
      height={size}
      // A text in its middle can be made to fit.
      paddingHorizontal={Math.max(width, trackWidth) + 2}
      alignItems="center"
      justifyContent="center"
    >
      <Svg width={size} height={size} style={fillParent}>
        <G transform={`rotate(${startAngle - 90} ${size / 2} ${size / 2})`}>
          {trackColor !== 'transparent' && <Circle {...circle} stroke={readColor(trackColor ?? 'stroke')} strokeWidth={trackWidth} />}
          <AnimatedCircle {...circle} stroke={readColor(color ?? 'brand')} strokeWidth={width} animatedProps={fill} />
        </G>
      </Svg>
      {children}
    </CoreView>
  );
}
