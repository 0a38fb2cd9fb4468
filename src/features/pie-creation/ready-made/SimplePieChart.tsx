import { type ReactNode, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { PieChart } from '@/core/ui/components/PieChart';
import type { CoreViewProps } from '@/core/ui/CoreView';

export const SimplePieChartMaxSlicePaddingAngle = StyleSheet.hairlineWidth;

type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'marginLeft' | 'alignSelf' | 'aria-label'> & {
  data: readonly { value: number; color: string }[];
  startAngle: number;
  endAngle: number;
  lineWidth: number;
  size: number;
  withSlicesPadding?: boolean;
  sliceCorderRadius?: number;
  children?: ReactNode;
};

/** A ring of one thickness. */
export function SimplePieChart({ data, lineWidth, size, withSlicesPadding = false, sliceCorderRadius = 0, ...props }: Props) {
  const slices = useMemo(
    () => data.map(({ value, color }) => ({ length: value, height: lineWidth, color, cornerRadius: sliceCorderRadius })),
    [data, lineWidth, sliceCorderRadius],
  );
  return (
    <PieChart
      {...props}
      slices={slices}
      size={size}
      innerRadius={size / 2 - lineWidth}
      maxSlicePaddingAngle={withSlicesPadding ? SimplePieChartMaxSlicePaddingAngle : 0}
    />
  );
}
