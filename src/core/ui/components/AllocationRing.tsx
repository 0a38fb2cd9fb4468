import { CoreView, type CoreViewProps } from '../CoreView';
import type { ColorCode } from '../palettes';
import { useColors } from '../theme';
import { PieChart } from './PieChart';

type Props = CoreViewProps & { allocation: number; color: ColorCode; size: number };

/** A part of a whole, around a picture of who or what has it. */
export function AllocationRing({ allocation, color, size, children, ...props }: Props) {
  const { stroke } = useColors();
  // Less than this can't be seen.
  const length = allocation === 0 ? 0 : Math.min(100, Math.max(allocation * 100, 2));
  return (
    <CoreView {...props} width={size} height={size}>
      <PieChart
        slices={[
          { length, height: 4, color, cornerRadius: 1 },
          { length: 100 - length, height: 1, color: stroke, cornerRadius: 0 },
        ]}
        innerRadius={size / 2 - 4}
        size={size}
        startAngle={0}
        endAngle={360}
        maxSlicePaddingAngle={length % 100 === 0 ? 0 : 2}
      />
      {children}
    </CoreView>
  );
}
