import { useEffect, useId } from 'react';
import Animated, { Easing, useAnimatedProps, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { useThemeContentType } from '@/core/ui/theme';
import { MarkSize } from './welcomeLayout';

const AnimatedPath = Animated.createAnimatedComponent(Path);

const lineColors = { dark: ['#8C83FA', '#5F54EC', '#3D32CF'], light: ['#B6AFFF', '#7D73F5', '#4F45C9'] } as const;

// In the mark's units. From where the colour stays the same, the line goes on as a mere strip, however far.
const LEFT = 44;
const BEND_END = 354;
const BEND_LENGTH = 575;
/** The strip begins beneath the bend's end: where two edges only meet within a pixel, the ground shines through. */
const OVERLAP = 2;

/** The line of the brand's mark, which runs on to the right, and draws itself once. */
export function BrandLine({ width, scale }: { width: number; scale: number }) {
  const id = useId();
  const colors = lineColors[useThemeContentType()];
  const stripLength = Math.max(0, width / scale - BEND_END + LEFT);
  const drawn = useSharedValue(getMotionDuration(1) === 0 ? 1 : 0);
  useEffect(() => {
    drawn.value = withTiming(1, { duration: getMotionDuration(850), easing: Easing.inOut(Easing.cubic) });
  }, [drawn]);
  const bend = useAnimatedProps(() => ({
    strokeDashoffset: Math.max(0, BEND_LENGTH - drawn.value * (BEND_LENGTH + stripLength)),
  }));
  const strip = useAnimatedStyle(() => ({
    // The keyboard may shrink it all, and it still has to reach the edge.
    width: drawn.value === 1 ? 3 * width : Math.max(0, drawn.value * (BEND_LENGTH + stripLength) - BEND_LENGTH + OVERLAP) * scale,
  }));
  const bendWidth = BEND_END - LEFT;
  return (
    <>
      <Svg aria-hidden width={bendWidth * scale} height={MarkSize.height * scale} viewBox={`${LEFT} 42 ${bendWidth} ${MarkSize.height}`}>
        <Defs>
          <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={194} y1={60} x2={62} y2={196}>
            {colors.map((color, index) => (
              <Stop key={color} offset={index / 2} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <AnimatedPath
          d={`M116 60H194C194 132 62 124 62 196H${BEND_END}`}
          fill="none"
          stroke={`url(#${id})`}
          strokeWidth={MarkSize.strokeWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeDasharray={[BEND_LENGTH, BEND_LENGTH]}
          animatedProps={bend}
        />
      </Svg>
      <Animated.View
        style={[
          {
            position: 'absolute',
            left: (bendWidth - OVERLAP) * scale,
            bottom: 0,
            height: MarkSize.strokeWidth * scale,
            backgroundColor: colors[0],
          },
          strip,
        ]}
      />
    </>
  );
}
