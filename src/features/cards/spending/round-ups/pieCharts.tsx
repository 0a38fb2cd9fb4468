/*
 * Draws the pie charts of the round-ups pages. RoundUpsPieChart takes everything as props,
 * RoundUpsActivePieChart looks the same things up by pie id and passes them on, and CreatePieChart
 * is a fixed placeholder ring with a plus sign.
 */
import type { PieIconType } from '@/core/schemas/pies';
import { PieChart } from '@/core/ui/components/PieChart';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';
import { type PieCompositionSlice, PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieIcon } from '@/features/pies/PieIcon';
import { type PieSize, PieSizeConfig } from '@/features/pies/pieSizes';
import { usePieIcon, usePieIconType, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';

type Props = { slices: readonly PieCompositionSlice[]; size: PieSize; icon?: string; iconType?: PieIconType };

/** What a pie is made of, with its sign in the middle. */
export function RoundUpsPieChart({ slices, size, icon, iconType }: Props) {
  // The sign fills the hole: the diameter less the ring on both sides. A diameter of 50 with a
  // ring of 4 would leave 42.
  const { size: diameter, balancedSliceThickness } = PieSizeConfig[size];
  return (
    <PieCompositionOverview slices={slices} size={size} renderAllSlicesAsBalanced>
      <PieIcon icon={icon} iconType={iconType} size={diameter - 2 * balancedSliceThickness} noBackground />
    </PieCompositionOverview>
  );
}

export const RoundUpsActivePieChart = ({ pieId, size }: { pieId: number; size: PieSize }) => (
  <RoundUpsPieChart slices={usePieSlicesWithPercentsOnly(pieId)} size={size} icon={usePieIcon(pieId)} iconType={usePieIconType(pieId)} />
);

/**
 * They add up to 100, so each can be read as a percentage of the ring.
 */
const arcs = [28, 27, 15, 15, 15];

/** A pie that isn't there yet. */
export function CreatePieChart() {
  // The box for the plus sign is 44 wide, twice the inner radius of 22, so it just fits the hole.
  const { stroke } = useColors();
  return (
    <PieChart
      size={52}
      innerRadius={22}
      startAngle={0}
      endAngle={360}
      maxSlicePaddingAngle={5}
      gapBetweenChartAndContent={3}
      slices={arcs.map((length) => ({ length, height: 3, color: stroke, cornerRadius: 10 }))}
    >
      <CoreView width={44} height={44} alignItems="center" justifyContent="center">
        <Icon name="16-plus" size={22} color="brand" />
      </CoreView>
    </PieChart>
  );
}
