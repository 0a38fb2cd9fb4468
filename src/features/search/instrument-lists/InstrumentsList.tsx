/*
 * Shows one automated list as a scrolling page: the caller's header, a rounded card edge, the
 * rows, and a footer that holds a placeholder whenever there are no rows. The list comes from
 * useAutomatedList by its id, but its rows are held back until isReady, so the header can be drawn
 * first. A press on a row goes to the caller, a long press opens the watchlist flyout.
 */
import { type ReactElement, useMemo } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreFlatList, type CoreFlatListProps, keepsNoRowInPlace } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Retry } from '@/core/ui/Retry';
import { EmptyArray } from '@/core/util/empty';
import { InstrumentItemSkeletonList } from '@/features/instruments/InstrumentItem';
import { openAddToWatchlistFlyout } from '@/features/watchlists/watchlistActions';
import { SearchListsViewabilityConfig } from '../start-page/searchLayoutValues';
import { InstrumentsListItem } from './InstrumentsListItem';
import { InstrumentsListEmptyState } from './InstrumentsListStates';
import { useAutomatedList } from './useAutomatedList';

/**
 * The strip that begins the card is half as high, 10, and has round corners at the top alone, so
 * it runs on into the first row.
 */
export const InstrumentsListCardBorderRadius = 20;

type Props = Pick<CoreFlatListProps<string>, 'onScroll'> & {
  listId: number | undefined;
  /** Its prices and rows may be drawn. */
  isReady: boolean;
  /**
   * Should stay the same function between renders: a new one makes a new renderItem, and the rows
   * are drawn again.
   */
  onInstrumentPress: (ticker: string) => unknown;
  Header: ReactElement;
};

const addToWatchlist = (ticker: string) => openAddToWatchlistFlyout({ ticker, sourceUI: 'instruments-list', shouldAvoidKeyboard: false });

/** A header, and below it the list's instruments on a card. */
export function InstrumentsList({ listId, isReady, onInstrumentPress, Header, onScroll }: Props) {
  const insets = useContainerSafeAreaInsets();
  const { list, isLoading, shouldShowRetry, retry } = useAutomatedList(listId);
  const tickers = isReady ? (list?.instrumentSet?.instruments ?? EmptyArray) : EmptyArray;
  const renderItem = useMemo(
    () =>
      ({ item }: { item: string }) =>
        (
          // A row under the pointer lets through what lies behind it.
          <CoreView backgroundColor="mainBackground">
            <InstrumentsListItem item={{ ticker: item }} onPress={onInstrumentPress} onLongPress={addToWatchlist} />
          </CoreView>
        ),
    [onInstrumentPress],
  );
  // The order matters. A list that is here wins over a retry, so its rows are not joined by an
  // error, and a loaded but empty one gets the empty state. With rows this is false, and the
  // footer is just background and bottom space.
  const placeholder = !isReady ? (
    <InstrumentItemSkeletonList />
  ) : list?.instrumentSet ? (
    tickers.length === 0 && <InstrumentsListEmptyState />
  ) : shouldShowRetry ? (
    <Retry minHeight={200} onRetry={retry} isLoading={isLoading} />
  ) : (
    <InstrumentItemSkeletonList />
  );
  // Content and footer both grow, so that a short list has its card background down to the bottom.
  return (
    <CoreFlatList
      data={tickers}
      keyExtractor={(ticker) => ticker}
      renderItem={renderItem}
      onScroll={onScroll}
      // Winners change places while somebody looks on: who stands at the top stays there.
      maintainVisibleContentPosition={keepsNoRowInPlace}
      viewabilityConfig={SearchListsViewabilityConfig}
      contentContainerStyle={{ flexGrow: 1 }}
      ListHeaderComponent={
        <>
          {Header}
          <CoreView
            height={InstrumentsListCardBorderRadius / 2}
            borderTopLeftRadius={InstrumentsListCardBorderRadius}
            borderTopRightRadius={InstrumentsListCardBorderRadius}
            backgroundColor="mainBackground"
          />
        </>
      }
      ListFooterComponent={
        <CoreView flexGrow={1} paddingBottom={getFooterBottomOffset(insets)} backgroundColor="mainBackground">
          {placeholder}
        </CoreView>
      }
      ListFooterComponentStyle={{ flexGrow: 1 }}
      testID="instruments-list"
    />
  );
}
