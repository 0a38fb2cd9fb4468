import { useEffect, useId } from 'react';
import Animated, { Easing, useAnimatedProps, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { useThemeContentType } from '@/core/ui/theme';
import { MarkSize } from './welcomeLayout';

const AnimatedPath = Animated.createAnimatedComponent(Path);

const lineColors = { dark: ['#8C83FA', '#5F54EC', '#3D32CF'], light: ['#B6AFFF', '#7D73F5', '#4F45C9'] };

/** The keyboard may shrink it to a third, and it still has to reach the edge. */
const RESERVE = 3;

/** The line of the brand's mark, which runs on to the right edge, and draws itself once. */
export function BrandLine({ width, scale }: { width: number; scale: number }) {
  const id = useId();
  const contentType = useThemeContentType();
  const shownWidth = width / scale;
  const end = 44 + RESERVE * shownWidth;
  const shownLength = 300 + shownWidth;
  const length = 300 + end;
  const drawn = useSharedValue(getMotionDuration(1) === 0 ? 1 : 0);
  useEffect(() => {
    drawn.value = withTiming(1, { duration: getMotionDuration(850), easing: Easing.inOut(Easing.cubic) });
  }, [drawn]);
  const drawing = useAnimatedProps(() => ({ strokeDashoffset: drawn.value === 1 ? 0 : length - shownLength * drawn.value }));
  return (
    <Svg width={RESERVE * width} height={MarkSize.height * scale} viewBox={`44 42 ${RESERVE * shownWidth} ${MarkSize.height}`}>
      <Defs>
        <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={194} y1={60} x2={62} y2={196}>
          {lineColors[contentType].map((color, index) => (
            <Stop key={color} offset={index / 2} stopColor={color} />
          ))}
        </LinearGradient>
      </Defs>
      <AnimatedPath
        d={`M116 60H194C194 132 62 124 62 196H${end}`}
        fill="none"
        stroke={`url(#${id})`}
        strokeWidth={MarkSize.strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeDasharray={[length, length]}
        animatedProps={drawing}
      />
    </Svg>
  );
}
