import type { ReactNode } from 'react';
import Svg, { Circle } from 'react-native-svg';
import { PieChart } from '@/core/ui/components/PieChart';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import { type PieSize, PieSizeConfig } from './pieSizes';

/** Shares in percent. */
export type PieCompositionSlice = { ticker: string; expectedShare: number; currentShare: number };

type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'alignSelf' | 'aria-label'> & {
  slices: readonly PieCompositionSlice[];
  size: PieSize;
  /** Without it, a slice is as thick as it has come to weigh against its target. */
  renderAllSlicesAsBalanced: boolean;
  /** The circle up to which a balanced slice reaches. */
  renderBalanceLine?: boolean;
  children?: ReactNode;
};

/** What a pie is made of, as a ring. Its slices have the same colours in every size. */
export function PieCompositionOverview({ slices, size, renderAllSlicesAsBalanced, renderBalanceLine = true, children, ...props }: Props) {
  const colors = useColors();
  const contentType = useThemeContentType();
  const { size: diameter, overweightSize, balancedSliceThickness: thickness } = PieSizeConfig[size];
  const most = thickness + (overweightSize - diameter) / 2;
  const getHeight = ({ expectedShare, currentShare }: PieCompositionSlice) => {
    if (renderAllSlicesAsBalanced || expectedShare <= 0) return thickness;
    return Math.min(most, Math.max(thickness / 3, thickness * (currentShare / expectedShare)));
  };
  const box = renderAllSlicesAsBalanced ? diameter : overweightSize;
  const isEmpty = slices.length === 0;
  return (
    <CoreView {...props} width={box} height={box} alignItems="center" justifyContent="center">
      {(isEmpty || (renderBalanceLine && !renderAllSlicesAsBalanced)) && (
        <Svg width={box} height={box} style={fillParent} aria-hidden>
          <Circle
            cx={box / 2}
            cy={box / 2}
            r={isEmpty ? (diameter - thickness) / 2 : diameter / 2}
            fill="none"
            stroke={colors.stroke}
            strokeWidth={isEmpty ? thickness : 1}
            strokeDasharray={isEmpty ? undefined : '2 4'}
          />
        </Svg>
      )}
      <PieChart
        slices={slices.map((slice, index) => ({
          length: slice.expectedShare || slice.currentShare,
          height: getHeight(slice),
          color: getPieChartColor(contentType, index),
          cornerRadius: thickness / 3,
        }))}
        innerRadius={diameter / 2 - thickness}
        size={box}
        startAngle={0}
        endAngle={360}
        maxSlicePaddingAngle={2}
      >
        {children}
      </PieChart>
    </CoreView>
  );
}
