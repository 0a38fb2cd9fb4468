/*
 * Shows the customer's devices, with the one in use on top, and reads further pages as the end of
 * the list comes near. Until there is data, an error or a placeholder takes up the whole screen;
 * after that, both failure and loading are shown below the rows.
 */
import { useMemo } from 'react';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { RowsPlaceholder } from '@/core/ui/components/RowsPlaceholder';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DeviceItem, isCurrentDevice } from '@/features/authentication/DeviceItem';
import { useGetDevices } from '@/features/authentication/trustedDevices';

const renderDevice = ({ item, index }: { item: Device; index: number }) => (
  <DeviceItem device={item} canViewDetails topSeparatorWider={index > 0} />
);

export function DevicesScreenContent() {
  const { data, error, isLoadingNextPage, hasNextPage, refresh, fetchNextPage } = useGetDevices({});
  // Sorts a copy, so the data that others share keeps its order. For a current b and another a the
  // result is 1 - 0 = 1, which puts b first; two others give 0 and stay as they came.
  const devices = useMemo(() => data?.toSorted((a, b) => Number(isCurrentDevice(b)) - Number(isCurrentDevice(a))), [data]);
  if (!devices) return error ? <Retry onRetry={refresh} /> : <RowsPlaceholder />;
  // An error also turns off onEndReached, so that after a failure only a press on this Retry asks
  // again, not each scroll.
  const footer = error ? (
    <Retry flex="unset" paddingVertical={20} onRetry={fetchNextPage} isLoading={isLoadingNextPage} />
  ) : isLoadingNextPage ? (
    <Loader flex="unset" marginVertical={20} />
  ) : undefined;
  return (
    <CoreFlatList
      data={devices}
      renderItem={renderDevice}
      keyExtractor={({ id }) => id}
      onEndReached={hasNextPage && !error ? fetchNextPage : undefined}
      ListFooterComponent={footer}
    />
  );
}
