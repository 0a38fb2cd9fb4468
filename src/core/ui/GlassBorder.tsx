import { useId } from 'react';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { CoreView, fillParent } from './CoreView';

const THICKNESS = 1;
const OPACITY = 0.29;

/** The lit upper edge of a rounded glass surface, over the whole of its parent. */
export function GlassBorder({ radius, height }: { radius: number; height: number }) {
  if (!height) throw new Error('Height is required for GlassBorder');
  return (
    <CoreView {...fillParent} flexDirection="row" pointerEvents="none">
      <HalfBorder radius={radius} height={height} />
      <CoreView flex={1} height={THICKNESS} backgroundColor="white" opacity={OPACITY} />
      <CoreView transform={[{ scaleX: -1 }]}>
        <HalfBorder radius={radius} height={height} />
      </CoreView>
    </CoreView>
  );
}

/** Only its left half is seen: the drawing ends there. */
function HalfBorder({ radius, height }: { radius: number; height: number }) {
  const gradient = `glass${useId()}`;
  return (
    <Svg aria-hidden width={radius} height={height} viewBox={`0 0 ${radius} ${height}`}>
      <Defs>
        <LinearGradient id={gradient} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor="white" stopOpacity={OPACITY} />
          <Stop offset={1} stopColor="white" stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Rect
        x={THICKNESS / 2}
        y={THICKNESS / 2}
        width={2 * radius - THICKNESS}
        height={height - THICKNESS}
        rx={radius}
        fill="none"
        stroke={`url(#${gradient})`}
        strokeWidth={THICKNESS}
      />
    </Svg>
  );
}
