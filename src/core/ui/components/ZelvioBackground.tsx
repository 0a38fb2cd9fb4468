import { memo, useId } from 'react';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreView, fillParent } from '../CoreView';

export const ZelvioAppBackgroundGradientColor = '#19c4ff';

/** Black with a glow from the upper right, behind a whole screen. */
export const ZelvioBackground = memo(function ZelvioBackground() {
  const { width, height } = useContainerDimensions();
  const gradient = `glow${useId()}`;
  return (
    <CoreView {...fillParent} backgroundColor="black">
      <Svg aria-hidden width={width} height={height}>
        <Defs>
          <RadialGradient id={gradient} cx="85.51%" cy="0%" r="50.26%" gradientTransform={`scale(1 ${60.62 / 50.26})`}>
            <Stop offset={0} stopColor={ZelvioAppBackgroundGradientColor} stopOpacity={0.3} />
            <Stop offset={1} stopColor={ZelvioAppBackgroundGradientColor} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width={width} height={height} fill={`url(#${gradient})`} />
      </Svg>
    </CoreView>
  );
});
