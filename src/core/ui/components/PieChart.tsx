import { type PieArcDatum, arc, pie } from 'd3-shape';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { CoreView, type CoreViewProps } from '../CoreView';

export type PieChartSlice = {
  /** Angles are proportional to it. */
  length: number;
  /** Of the ring, beyond the inner radius. */
  height: number;
  color: string;
  cornerRadius: number;
};

type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'marginLeft' | 'alignSelf' | 'aria-label'> & {
  slices: readonly PieChartSlice[];
  innerRadius: number;
  size: number;
  /** In degrees, clockwise from the top. */
  startAngle: number;
  endAngle: number;
  maxSlicePaddingAngle: number;
  gapBetweenChartAndContent?: number;
  /** In the middle, clipped to the ring. */
  children?: ReactNode;
};

const MOST_PADDING = 45;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Together the gaps never take more than an eighth of the ring. */
export function getPadAngle({
  slices,
  startAngle,
  endAngle,
  maxSlicePaddingAngle,
}: Pick<Props, 'startAngle' | 'endAngle' | 'maxSlicePaddingAngle'> & { slices: number }): number {
  const isRing = Math.abs(endAngle - startAngle) % 360 === 0;
  const total = (isRing ? slices : slices - 1) * maxSlicePaddingAngle;
  return total <= MOST_PADDING ? maxSlicePaddingAngle : Math.max(StyleSheet.hairlineWidth, (MOST_PADDING / total) * maxSlicePaddingAngle);
}

/** A ring, or a part of one, in slices: in the order in which they are given. */
export function PieChart({
  slices,
  innerRadius,
  size,
  startAngle,
  endAngle,
  maxSlicePaddingAngle,
  gapBetweenChartAndContent = 0,
  children,
  ...props
}: Props) {
  const paths = useMemo(() => {
    const draw = arc<PieArcDatum<PieChartSlice>>()
      .innerRadius(innerRadius)
      .outerRadius(({ data }) => innerRadius + data.height)
      .cornerRadius(({ data }) => data.cornerRadius);
    const arrange = pie<PieChartSlice>()
      .value(({ length }) => length)
      .sort(null)
      .startAngle(toRadians(startAngle))
      .endAngle(toRadians(endAngle))
      .padAngle(toRadians(getPadAngle({ slices: slices.length, startAngle, endAngle, maxSlicePaddingAngle })));
    return arrange([...slices]).map((slice) => ({ path: draw(slice) ?? '', color: slice.data.color }));
  }, [slices, innerRadius, startAngle, endAngle, maxSlicePaddingAngle]);

  const canvas = size + 5;
  const content = 2 * (innerRadius - gapBetweenChartAndContent);
  return (
    <CoreView
      {...props}
      role={props['aria-label'] ? 'img' : undefined}
      width={size}
      height={size}
      alignItems="center"
      justifyContent="center"
      testID="svg-pie-chart"
    >
      <Svg width={canvas} height={canvas} style={{ position: 'absolute', top: -2.5, left: -2.5 }} aria-hidden>
        <G transform={`translate(${canvas / 2} ${canvas / 2})`}>
          {paths.map(({ path, color }, index) => (
            <Path key={index} d={path} fill={color} />
          ))}
        </G>
      </Svg>
      {children ? (
        <CoreView width={content} height={content} borderRadius={innerRadius} overflow="hidden" alignItems="center" justifyContent="center">
          {children}
        </CoreView>
      ) : null}
    </CoreView>
  );
}
