/*
 * Decides what a list endpoint shows: a skeleton, the loaded list, an empty state or a retry. Data
 * comes before an error, so a failed refresh doesn't take away a list that is already there.
 */
import type { ComponentType } from 'react';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';

/**
 * Shared by the skeleton and the retry area, so that the height stays the same when one gives way
 * to the other.
 */
const HEIGHT = 470;

type Props<Data extends readonly unknown[]> = {
  endpointResult: { isLoadingWithNoData: boolean; data: Data | null; error: unknown; refresh: () => unknown };
  DataLoadedComponent: ComponentType<{ data: Data }>;
};

export function CashDistributionBreakdownLoader<Data extends readonly unknown[]>({ endpointResult, DataLoadedComponent }: Props<Data>) {
  const { data, error, isLoadingWithNoData, refresh } = endpointResult;
  // An error ends the skeleton even while loading goes on, so `Retry` stays in place and shows the
  // progress of a new attempt. An empty array is an answer and gets the empty state; null without
  // an error leaves a blank area.
  return (
    <CoreAnimations.FadeInOut condition={!isLoadingWithNoData || Boolean(error)} FalseComponent={CashDistributionBreakdownSkeleton}>
      {data?.length ? (
        <DataLoadedComponent data={data} />
      ) : data ? (
        <EmptyState />
      ) : (
        <CoreView height={HEIGHT}>{error ? <Retry isLoading={isLoadingWithNoData} onRetry={refresh} /> : null}</CoreView>
      )}
    </CoreAnimations.FadeInOut>
  );
}

const CashDistributionItemSkeleton = ({ hasLongDescription = false }) => (
  <CoreView flexDirection="row" marginVertical={20}>
    <Skeleton.Skull diameter={32} marginRight={20} />
    <CoreView flexGrow={1} flexShrink={1} gap={10}>
      <Skeleton.Bone width="90%" height={25} />
      {hasLongDescription && <Skeleton.Bone width={150} height={25} />}
      <Skeleton.Bone width={100} height={25} />
    </CoreView>
    <Skeleton.Skull diameter={40} />
  </CoreView>
);

/**
 * The container cuts off whatever goes beyond the height, so the number of rows needn't match it.
 */
const CashDistributionBreakdownSkeleton = () => (
  <Skeleton.Container height={HEIGHT} paddingHorizontal={20} overflow="hidden">
    <CashDistributionItemSkeleton />
    <CashDistributionItemSkeleton hasLongDescription />
    <CashDistributionItemSkeleton hasLongDescription />
    <CashDistributionItemSkeleton />
  </Skeleton.Container>
);
