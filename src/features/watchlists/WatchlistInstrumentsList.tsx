/*
 * Shows the instruments of one watchlist in a virtualised list, with a search field and a header
 * above the rows in the layout that calls for them. The inner component takes a list id and can
 * serve several pages side by side; the outer one feeds it the chosen list and returns it to the
 * top when the choice changes. The typed query and the list id together give the tickers, and
 * these decide the rows, the count in the search field, the empty state and the footer.
 */
import { type Ref, useEffect, useRef, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { scheduleOnRN } from 'react-native-worklets';
import { useContainerDimensions } from '@/core/layout/container';
import { FlyoutFlatList } from '@/core/layout/flyouts/FlyoutScrollView';
import type { ScrollPlace } from '@/core/layout/flyouts/panelScroll';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { CoreView } from '@/core/ui/CoreView';
import { useHasInstruments } from '@/features/instruments/instrumentsStore';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import { HomeHeader } from './active-watchlist/HomeHeader';
import { useShowWatchlistHeader } from './active-watchlist/useShowWatchlistHeader';
import { useFilteredInstruments } from './useFilteredInstruments';
import {
  NoWatchlists,
  WatchlistInstrumentListEmptyState,
  WatchlistInstrumentListSearchNoResults,
  WatchlistInstrumentsListActions,
} from './WatchlistInstrumentListEmptyState';
import { WatchlistInstrumentsListSkeleton } from './WatchlistInstrumentsListSkeleton';
import { WatchlistInstrumentTile } from './WatchlistInstrumentTile';
import { useWatchlistsViewMode } from './watchlistsStorage';
import { useHasNoWatchlists } from './watchlistsStore';
import { WatchlistInstrumentTilePresets, useWatchlistInstrumentTileHeight } from './watchlistTileSizes';

type Props = {
  ref?: Ref<FlatListInstance>;
  watchlistId: number;
  /** It is the one on display, and not its neighbour. */
  isActive: boolean;
  /** False leaves the list empty, while another page is swiped in. */
  shouldRenderContent: boolean;
  /** How many rows are drawn at once. */
  focusedItemCount: number;
  onInstrumentPress: (ticker: string) => unknown;
  /**
   * The id is sent along with the place, so one handler can serve several lists and tell them
   * apart.
   */
  onScroll?: (event: ScrollPlace & { watchlistId: number }) => void;
};

/** The instruments of one watchlist, to scroll through. */
export function WatchlistInstrumentsList({
  ref,
  watchlistId,
  isActive,
  shouldRenderContent,
  focusedItemCount,
  onInstrumentPress,
  onScroll,
}: Props) {
  // Another list isn't searched for it.
  const [typed, setTyped] = useState({ query: '', watchlistId });
  // The query counts only for the list it was typed in. Type "abc" in list 1 and switch to list 2:
  // the query is empty in that very render, with no effect to reset it. Back in list 1 it applies
  // again, unless something was typed in list 2 meanwhile.
  const query = typed.watchlistId === watchlistId ? typed.query : '';
  const tickers = useFilteredInstruments(watchlistId, query);
  const hasCatalogue = useHasInstruments();
  const hasHeader = useShowWatchlistHeader();
  const chosenViewMode = useWatchlistsViewMode();
  // Beside the charts there is no room for more of them.
  const viewMode = hasHeader ? 'list' : chosenViewMode;
  // Comes from the same hook that sets the height of a row, and getItemLayout depends on the two
  // being equal. At a height of 60, row 3 is taken to start at 180.
  const height = useWatchlistInstrumentTileHeight();
  const forward = (place: ScrollPlace) => onScroll?.({ ...place, watchlistId });
  // Worked out beforehand so that the worklet can tell without a call to the JS side whether
  // anybody listens.
  const isForwarded = onScroll !== undefined;

  // The early returns come after the hooks, which must run in the same order in each render.
  if (!shouldRenderContent) return null;
  if (!hasCatalogue) return <WatchlistInstrumentsListSkeleton />;
  // An empty result has two meanings: nothing matches the query, or the list itself holds nothing.
  const Empty = query ? WatchlistInstrumentListSearchNoResults : WatchlistInstrumentListEmptyState;
  return (
    <CoreView flex={1} aria-hidden={!isActive}>
      {hasHeader && (
        <CoreView
          height={WatchlistInstrumentTilePresets.Height}
          paddingHorizontal={WatchlistInstrumentTilePresets.Padding}
          justifyContent="center"
        >
          <SearchBar query={query} onQueryChanged={(next) => setTyped({ query: next, watchlistId })} foundCount={tickers.length} />
        </CoreView>
      )}
      <FlyoutFlatList
        ref={ref}
        style={{ flexGrow: 1 }}
        data={tickers}
        keyExtractor={(ticker) => ticker}
        initialNumToRender={focusedItemCount}
        // The header is as high as what stands in it.
        getItemLayout={hasHeader ? undefined : (_items, index) => ({ length: height, offset: height * index, index })}
        contentContainerStyle={{ flexGrow: 1, paddingBottom: 20 }}
        {...dismissKeyboardOnDrag}
        renderItem={({ item }) => <WatchlistInstrumentTile ticker={item} viewMode={viewMode} onPress={onInstrumentPress} />}
        ListHeaderComponent={hasHeader ? HomeHeader : undefined}
        ListEmptyComponent={<Empty watchlistId={watchlistId} query={query} />}
        ListFooterComponent={tickers.length > 0 ? <WatchlistInstrumentsListActions watchlistId={watchlistId} marginTop={20} /> : undefined}
        onScroll={(place) => {
          'worklet';
          // A worklet can run outside the JS thread, where forward lives, so the call is scheduled
          // over there and doesn't hold up the scrolling.
          if (isForwarded) scheduleOnRN(forward, place);
        }}
        testID={`watchlist-${watchlistId}`}
      />
    </CoreView>
  );
}

/** The list that the customer has chosen. @public */
export function ActiveWatchlistInstrumentsList({
  watchlistId,
  onInstrumentPress,
}: {
  /**
   * Undefined while no list is chosen, be it that there are none or that they aren't known yet.
   */
  watchlistId: number | undefined;
  onInstrumentPress: (ticker: string) => unknown;
}) {
  const list = useRef<FlatListInstance>(null);
  // Sets how many rows are drawn first: at a height of 630 and rows of 60 that is 11 to fill the
  // container and 4 to spare, so 15.
  const { height } = useContainerDimensions();
  // The list below has no key and stays mounted when the id changes, so it would keep the scroll
  // offset of the previous one. The ref is null while the skeleton or the empty state is shown,
  // and then nothing is scrolled.
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [watchlistId]);
  const hasNone = useHasNoWatchlists();
  if (watchlistId === undefined) return hasNone ? <NoWatchlists /> : <WatchlistInstrumentsListSkeleton />;
  return (
    <WatchlistInstrumentsList
      ref={list}
      watchlistId={watchlistId}
      isActive
      shouldRenderContent
      focusedItemCount={Math.ceil(height / WatchlistInstrumentTilePresets.Height) + 4}
      onInstrumentPress={onInstrumentPress}
    />
  );
}
