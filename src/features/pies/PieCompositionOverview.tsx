import { type ReactNode, memo, useMemo } from 'react';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import { type PieCompositionSlice, getPieRing } from './page/pieRing';
import { type PieSize, PieSizeConfig } from './pieSizes';

export type { PieCompositionSlice } from './page/pieRing';

type RingProps = {
  slices: readonly PieCompositionSlice[];
  size: PieSize;
  /** Without it, a slice is as thick as what it holds of its target. */
  renderAllSlicesAsBalanced: boolean;
  /** Shows what is missing in a slice that holds less than its target. */
  renderBalanceLine?: boolean;
  /** Stands out from the others. */
  raisedTicker?: string;
  /** What the target shares come to once all of the pie is given away; what is missing stays a dotted gap. */
  total?: number;
  /** Of the ring alone: within a picture, nothing is read of what stands in its middle. */
  'aria-label'?: string;
};
type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'alignSelf'> & RingProps & { children?: ReactNode };

/** What a pie is made of, as a ring. Its slices have the same colours in every size. */
export function PieCompositionOverview({
  slices,
  size,
  renderAllSlicesAsBalanced,
  renderBalanceLine = true,
  raisedTicker,
  total,
  'aria-label': label,
  children,
  ...props
}: Props) {
  const { size: diameter, overweightSize, balancedSliceThickness: thickness } = PieSizeConfig[size];
  const box = renderAllSlicesAsBalanced ? diameter : overweightSize;
  const content = diameter - 2 * thickness;
  return (
    <CoreView {...props} width={box} height={box} alignItems="center" justifyContent="center" testID="svg-pie-chart">
      <Ring {...{ slices, size, renderAllSlicesAsBalanced, renderBalanceLine, raisedTicker, total }} aria-label={label} />
      {children ? (
        <CoreView width={content} height={content} borderRadius={content / 2} overflow="hidden" alignItems="center" justifyContent="center">
          {children}
        </CoreView>
      ) : null}
    </CoreView>
  );
}

/** Figures in its middle change all the time, the ring hardly ever. */
const Ring = memo(function Ring({
  slices,
  size,
  renderAllSlicesAsBalanced,
  renderBalanceLine,
  raisedTicker,
  total,
  'aria-label': label,
}: RingProps) {
  const { skeleton, strongStroke } = useColors();
  const contentType = useThemeContentType();
  const { size: diameter, overweightSize, balancedSliceThickness: thickness } = PieSizeConfig[size];
  const ring = useMemo(
    () => getPieRing(slices, size, { renderAllSlicesAsBalanced, raisedTicker, total }),
    [slices, size, renderAllSlicesAsBalanced, raisedTicker, total],
  );
  // A slice that stands out needs room in the balanced ring too.
  const canvas = overweightSize + 5;
  const middle = (diameter - thickness) / 2;
  const missing = 2 * Math.PI - ring.missingFrom;
  return (
    <CoreView
      {...fillParent}
      role={label ? 'img' : undefined}
      aria-label={label}
      alignItems="center"
      justifyContent="center"
      pointerEvents="none"
    >
      <Svg width={canvas} height={canvas} style={{ flexShrink: 0 }} aria-hidden>
        <G transform={`translate(${canvas / 2} ${canvas / 2})`}>
          {slices.length === 0 && <Circle r={middle} fill="none" stroke={skeleton} strokeWidth={thickness} />}
          {ring.slices.map(({ ticker, channel, path, excess }, index) => {
            const color = getPieChartColor(contentType, index);
            return (
              <G key={ticker}>
                {channel && renderBalanceLine && <Path d={channel} fill={skeleton} />}
                <Path d={path} fill={color} />
                {excess && <Path d={excess} fill={color} opacity={0.45} />}
              </G>
            );
          })}
          {slices.length > 0 && missing > 0.01 && (
            <Path
              d={`M${middle * Math.sin(ring.missingFrom + 0.03)} ${-middle * Math.cos(ring.missingFrom + 0.03)}A${middle} ${middle} 0 ${missing > Math.PI ? 1 : 0} 1 ${middle * Math.sin(-0.03)} ${-middle * Math.cos(0.03)}`}
              fill="none"
              stroke={strongStroke}
              strokeWidth={1.5}
              strokeDasharray="2 4"
            />
          )}
        </G>
      </Svg>
    </CoreView>
  );
});
