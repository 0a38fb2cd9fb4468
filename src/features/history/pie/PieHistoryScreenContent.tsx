import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { PieHistoryFilters } from './PieHistoryFilters';
import { PieHistoryRecordsList } from './PieHistoryRecordsList';
import { PieHistorySkeletons } from './PieHistorySkeletons';
import { usePieHistoryFilters } from './usePieHistoryFilters';

export function PieHistoryScreenContent({ pieId }: ScreenProps<{ pieId: PieId }>) {
  const { hasError, isLoading, refresh } = usePieHistoryFilters(pieId);
  if (hasError) return <Retry onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreAnimations.FadeInOut flex={1} condition={!isLoading} FalseComponent={PieHistorySkeletons} f_displayFiltersSkeleton>
      <CoreView flex={1} paddingTop={10} gap={10}>
        <PieHistoryFilters pieId={pieId} />
        <PieHistoryRecordsList pieId={pieId} />
      </CoreView>
    </CoreAnimations.FadeInOut>
  );
}
