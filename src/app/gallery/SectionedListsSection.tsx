/*
 * Shows a paged list of made-up trades and lets a row of tags put it into the states they name.
 * The chosen tag, the trades so far and a loading flag are kept as state, and together they are
 * turned into one endpoint object that the list reads. When the list asks for more, that object's
 * own callback adds a page, which in turn produces a new endpoint.
 */
import { useMemo, useRef, useState } from 'react';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { EmptyState } from '@/core/ui/components/EmptyState';
import {
  PaginatedEndpointSectionList,
  type SectionListEndpoint,
  type SectionListHandle,
} from '@/core/ui/components/PaginatedEndpointSectionList';
import { SectionSeparator } from '@/core/ui/components/SectionSeparator';
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { Time } from '@/core/util/time';

type Trade = { id: number; time: number; direction: 'buy' | 'sell'; name: string; amount: string };

/**
 * Ids run on from first and each trade is 7 hours older than the one before, so pages join up in
 * falling time order with three or four trades to a day. Id 4 gives 4 % 3 = 1: a buy of Brackley
 * Motors, 28 hours old, for £160.40.
 */
const getPage = (first: number): Trade[] =>
  Array.from({ length: 20 }, (_, index) => {
    const id = first + index;
    return {
      id,
      time: Date.now() - id * 7 * Time.HOUR,
      direction: id % 3 ? 'buy' : 'sell',
      name: ['Alder & Finch Foods', 'Brackley Motors', 'Cadence Robotics'][id % 3]!,
      amount: `£${(id * 37.1 + 12).toFixed(2)}`,
    };
  });

const TradeRow = ({ item, isLastInSection }: { item: Trade; isLastInSection: boolean }) => (
  <CoreRow height={60} paddingHorizontal={20} gap={10} marginBottom={isLastInSection ? 10 : 0}>
    <TradingDirectionBadge direction={item.direction} />
    <CoreText.DescriptionStrong flex={1} numberOfLines={1}>
      {item.name}
    </CoreText.DescriptionStrong>
    <CoreText.DescriptionStrong monospacedDigits>{item.amount}</CoreText.DescriptionStrong>
  </CoreRow>
);

const Loading = () => (
  <Skeleton.Container>
    {Array.from({ length: 8 }, (_, index) => (
      <Skeleton.Bone key={index} height={40} marginHorizontal={20} marginVertical={10} borderRadius={10} />
    ))}
  </Skeleton.Container>
);

const Total = () => (
  <CoreView paddingHorizontal={20}>
    <CoreText.Subheading>£1,204.50 this year</CoreText.Subheading>
    <CoreView marginVertical={15}>
      <SectionSeparator />
    </CoreView>
  </CoreView>
);

const states = ['Loaded', 'Loading', 'Empty', 'Failed', 'Next page failed', 'Other filter'] as const;
const tags = states.map((id) => ({ id, props: { text: id } }));
const failure = new Error('No answer');

/** Trades by day, with the states that a paged list goes through. */
export function SectionedListsSection() {
  const [state, setState] = useState<string>('Loaded');
  const [trades, setTrades] = useState(() => getPage(0));
  const [isLoadingNextPage, setIsLoadingNextPage] = useState(false);
  const list = useRef<SectionListHandle<Trade>>(null);
  const endpoint = useMemo((): SectionListEndpoint<Trade> => {
    // 'Next page failed' still counts as having data, so the trades stay beside the error, whereas
    // 'Failed' hands over null.
    const hasData = !['Loading', 'Failed'].includes(state);
    // Pages stop at 100 trades, five pages of 20. The 'ailed' ending matches both 'Failed' and
    // 'Next page failed', which differ in the case of the f.
    return {
      data: state === 'Empty' ? [] : hasData ? trades : null,
      enabled: true,
      hasNextPage: hasData && state !== 'Empty' && trades.length < 100,
      error: state.endsWith('ailed') ? failure : null,
      isLoadingFirstPage: state === 'Loading',
      isLoadingNextPage,
      isPlaceholderData: state === 'Other filter',
      isRefreshing: false,
      refresh: async () => setState('Loaded'),
      // The promise settles at once, so the 800 ms wait shows only through isLoadingNextPage.
      // Going back to 'Loaded' first clears the error when this is a retry.
      async fetchNextPage() {
        setState('Loaded');
        setIsLoadingNextPage(true);
        setTimeout(() => {
          // Counts from the length at the moment of the update, so ids have no gaps: 20 trades
          // bring in ids 20 to 39.
          setTrades((before) => [...before, ...getPage(before.length)]);
          setIsLoadingNextPage(false);
        }, 800);
      },
      extractEntityId: ({ id }) => id,
    };
  }, [state, trades, isLoadingNextPage]);
  return (
    <>
      <CoreView paddingVertical={10}>
        <TagsHorizontalList
          tags={tags}
          selectedTagId={state}
          onTagPress={({ id }) => {
            // On the tag already selected, the press scrolls up and the setState below changes
            // nothing.
            if (id === state) list.current?.scrollToTop();
            setState(id);
          }}
        />
      </CoreView>
      <PaginatedEndpointSectionList
        ref={list}
        testID="trades"
        endpoint={endpoint}
        getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'time' })}
        ItemComponent={TradeRow}
        HeaderComponent={Total}
        EmptyStateComponent={EmptyState}
        LoadingStateComponent={Loading}
        onEndReachedThreshold={0.5}
      />
    </>
  );
}
