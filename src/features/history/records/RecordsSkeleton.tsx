import { useContainerDimensions } from '@/core/layout/container';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { HistoryRowHeight } from './HistoryRecordRow';

const widths = [
  [150, 105, 66],
  [120, 84, 50],
  [170, 95, 84],
];

/** A day with its records, as often as they fit. */
export function RecordsSkeleton() {
  const days = Math.ceil(useContainerDimensions().height / (40 + widths.length * HistoryRowHeight));
  return (
    <CoreView paddingHorizontal={20} overflow="hidden" flex={1}>
      {Array.from({ length: days }, (_, day) => (
        <CoreView key={day}>
          <Skeleton.Wurst width={day === 0 ? 70 : 96} height={20} marginVertical={10} />
          {widths.map(([name, what, amount]) => (
            <CoreRow key={name} gap={14} height={HistoryRowHeight}>
              <Skeleton.Skull diameter={50} />
              <CoreView flex={1} gap={8}>
                <Skeleton.Wurst width={name!} height={16} />
                <Skeleton.Wurst width={what!} height={12} />
              </CoreView>
              <Skeleton.Wurst width={amount!} height={16} marginBottom={20} />
            </CoreRow>
          ))}
        </CoreView>
      ))}
    </CoreView>
  );
}
