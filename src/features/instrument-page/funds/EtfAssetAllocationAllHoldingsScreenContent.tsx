import { useState } from 'react';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import { extractEtfHoldingKey, useEtfAllHoldingsPaginated } from '@/features/instruments/etfHoldings';
import { EtfHoldingTile } from './EtfAllocationTile';

const PAGE_SIZE = 20;

export function EtfAssetAllocationAllHoldingsScreenContent({ ticker }: { ticker: string }) {
  const [query, setQuery] = useState('');
  const { data, count, getNextPage, error, isLoading, isLoadingWithNoData, refresh } = useEtfAllHoldingsPaginated(ticker, query, PAGE_SIZE);
  if (error) return <Retry onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreView flex={1}>
      <CoreView paddingHorizontal={20} paddingVertical={10}>
        <SearchBar query={query} onQueryChanged={setQuery} foundCount={isLoadingWithNoData ? undefined : count} />
      </CoreView>
      <CoreFlatList
        data={data}
        searchedBy={query}
        keyExtractor={extractEtfHoldingKey}
        renderItem={({ item }) => <EtfHoldingTile holding={item} />}
        onEndReached={getNextPage}
        contentContainerStyle={{ paddingHorizontal: 10, gap: 10 }}
        ListEmptyComponent={isLoadingWithNoData ? <Skeletons /> : query ? <SearchNoResults /> : <EmptyState />}
      />
    </CoreView>
  );
}

const Skeletons = () => (
  <Skeleton.Container gap={20} paddingHorizontal={10}>
    {range(0, 9).map((index) => (
      <Skeleton.Row key={index} gap={10}>
        <Skeleton.Skull diameter={26} />
        <Skeleton.Wurst width="60%" height={14} />
      </Skeleton.Row>
    ))}
  </Skeleton.Container>
);
