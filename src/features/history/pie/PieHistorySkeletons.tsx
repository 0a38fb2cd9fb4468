/*
 * Fills the available height with grey shapes laid out like a pie's events while these load. Icon
 * size and row height come from the real components, so little moves when the events arrive.
 */
import { useContainerDimensions } from '@/core/layout/container';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { PieHistoryEventIconSize } from './PieHistoryEventIcon';
import { ApproximatePieHistoryItemHeight } from './PieHistoryEventItem';

/** What stands above the rows. */
const HEADING = 50;

export function PieHistorySkeletons({ displayFiltersSkeleton = false }: { displayFiltersSkeleton?: boolean }) {
  // Rounded up, so the last row may be cut off by the hidden overflow: a height of 600 gives 550 /
  // 56, or 9.8, and so 10 rows. The filter shapes aren't subtracted, which only pushes more rows
  // out of sight.
  const rows = Math.max(0, Math.ceil((useContainerDimensions().height - HEADING) / ApproximatePieHistoryItemHeight));
  return (
    <CoreView flex={1} paddingHorizontal={20} overflow="hidden">
      {displayFiltersSkeleton && (
        <CoreView flexDirection="row" gap={10} paddingTop={10} paddingBottom={10}>
          <Skeleton.Bone width={90} height={40} borderRadius={12} />
          <Skeleton.Bone width={90} height={40} borderRadius={12} />
        </CoreView>
      )}
      <Skeleton.Bone width={120} height={25} marginVertical={10} />
      {Array.from({ length: rows }, (_, row) => (
        <CoreRow key={row} gap={12} height={ApproximatePieHistoryItemHeight} testID="pie-event-skeleton">
          <Skeleton.Skull diameter={PieHistoryEventIconSize} />
          <Skeleton.Wurst width={110} height={16} />
          <CoreView flex={1} />
          <Skeleton.Wurst width={64} height={16} />
        </CoreRow>
      ))}
    </CoreView>
  );
}
