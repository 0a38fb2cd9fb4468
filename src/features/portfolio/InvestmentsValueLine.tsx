import { useState } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';
import type { Size } from '@/core/layout/windowThresholds';
import { CoreView } from '@/core/ui/CoreView';
import { buildValueLine } from './value-chart/valueLine';

const DOT = 3;

/** A day in one line; its last point is the figure beside it. */
export function InvestmentsValueLine({ values, leastRange, color }: { values: readonly number[]; leastRange?: number; color: string }) {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const line = buildValueLine(values, size, leastRange);
  return (
    <CoreView flex={1} aria-hidden onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}>
      {line && (
        <Svg width={size.width} height={size.height}>
          <Path d={line.path} fill="none" stroke={color} strokeWidth={2} strokeLinejoin="round" strokeLinecap="round" />
          <Circle cx={line.end.x} cy={line.end.y} r={DOT} fill={color} />
        </Svg>
      )}
    </CoreView>
  );
}
