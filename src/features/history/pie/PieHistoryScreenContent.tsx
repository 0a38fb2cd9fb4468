import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { Missing } from '@/core/ui/components/Missing';
import { CoreView } from '@/core/ui/CoreView';
import { useGetPiesHistoryPeriods, useGetPiesHistoryTypes } from '../pieHistoryEndpoints';
import { PieHistoryFilters } from './PieHistoryFilters';
import { PieHistoryRecordsList } from './PieHistoryRecordsList';
import { PieHistorySkeletons } from './PieHistorySkeletons';

export function PieHistoryScreenContent({ pieId }: ScreenProps<{ pieId: PieId }>) {
  // What there is to choose from.
  const periods = useGetPiesHistoryPeriods({ path: { pieId } });
  const types = useGetPiesHistoryTypes({});
  // Only absent data holds the screen back, so a request with both data and an error doesn't take
  // the list away.
  if (!periods.data || !types.data) return <Missing of={[periods, types]} Placeholder={Placeholder} />;
  return (
    <CoreView flex={1} paddingTop={10} gap={10}>
      <PieHistoryFilters pieId={pieId} />
      <PieHistoryRecordsList pieId={pieId} />
    </CoreView>
  );
}

const Placeholder = () => <PieHistorySkeletons displayFiltersSkeleton />;
