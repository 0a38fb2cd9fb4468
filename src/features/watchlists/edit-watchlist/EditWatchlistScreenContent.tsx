import { useEffect, useMemo } from 'react';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { getScrollBarStyle } from '@/core/ui/scrollBar';
import { useColors } from '@/core/ui/theme';
import { EmptyArray } from '@/core/util/empty';
import { extractVisibleTickers } from '@/features/instruments/instrumentFacts';
import { getInstrumentsByTicker, useHasInstruments, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { playHaptic } from '@/platform/haptics';
import { WatchlistInstrumentListEmptyState } from '../WatchlistInstrumentListEmptyState';
import { WatchlistInstrumentsListSkeleton } from '../WatchlistInstrumentsListSkeleton';
import { moveInstrumentInWatchlist } from '../watchlistOperations';
import { getWatchlistInstruments, useWatchlistInstruments } from '../watchlistsStore';
import { EditWatchlistHeaderActions } from './EditWatchlistHeaderActions';
import { EditWatchlistHeaderInfo } from './EditWatchlistHeaderInfo';
import { EditWatchlistInstrumentItem } from './EditWatchlistInstrumentItem';

/**
 * The new place is one among the rows on display. The list also holds instruments that aren't shown, and another device may have changed
 * it since the row was lifted.
 */
function moveRow(watchlistId: number, moved: string, findPlace: (shown: readonly string[]) => number): void {
  const stored = getWatchlistInstruments(watchlistId) ?? EmptyArray;
  const shown = extractVisibleTickers(stored, getInstrumentsByTicker());
  const replaced = shown[findPlace(shown)];
  if (replaced === undefined || replaced === moved || !shown.includes(moved)) return;
  moveInstrumentInWatchlist({ watchlistId, from: stored.indexOf(moved), to: stored.indexOf(replaced) });
}

const ROWS_AT_FIRST = 10;

export function EditWatchlistScreenContent({ watchlistId }: { watchlistId: number }) {
  const colors = useColors();
  const insets = useContainerSafeAreaInsets();
  const scrollView = useAnimatedRef<Animated.ScrollView>();
  const stored = useWatchlistInstruments(watchlistId);
  const instruments = useInstrumentsByTicker();
  const tickers = useMemo(() => extractVisibleTickers(stored ?? EmptyArray, instruments), [stored, instruments]);

  const hasCatalogue = useHasInstruments();
  const hasTime = useIsAfterInitialInteractions();

  const isGone = stored === undefined;
  const navigation = useOptionalScreenProps()?.navigation;
  useEffect(() => {
    if (isGone) navigation?.leave();
  }, [isGone, navigation]);

  const renderItem = useMemo(
    () =>
      ({ item }: { item: string }) => (
        <EditWatchlistInstrumentItem
          watchlistId={watchlistId}
          ticker={item}
          onMove={(places) => moveRow(watchlistId, item, (shown) => shown.indexOf(item) + places)}
        />
      ),
    [watchlistId],
  );
  return (
    <Animated.ScrollView
      ref={scrollView}
      style={[{ flex: 1 }, getScrollBarStyle(colors)]}
      contentContainerStyle={{ flexGrow: 1, paddingBottom: getFooterBottomOffset(insets) }}
      keyboardShouldPersistTaps="handled"
    >
      <EditWatchlistHeaderInfo watchlistId={watchlistId} />
      <EditWatchlistHeaderActions watchlistId={watchlistId} />
      {!hasCatalogue ? (
        <WatchlistInstrumentsListSkeleton />
      ) : tickers.length === 0 ? (
        <WatchlistInstrumentListEmptyState watchlistId={watchlistId} hideActions />
      ) : (
        <Sortable.Grid
          columns={1}
          // It draws every row at once: first those in view.
          data={hasTime ? tickers : tickers.slice(0, ROWS_AT_FIRST)}
          keyExtractor={(ticker) => ticker}
          scrollableRef={scrollView}
          overDrag="vertical"
          customHandle
          dragActivationDelay={0}
          dragActivationFailOffset={Infinity}
          activeItemScale={1}
          activeItemShadowOpacity={0}
          inactiveItemOpacity={1}
          showDropIndicator
          dropIndicatorStyle={{ backgroundColor: colors.altBackground, borderWidth: 0, borderRadius: 0 }}
          onDragStart={() => playHaptic('light')}
          onDragEnd={({ key, toIndex }) => moveRow(watchlistId, key, () => toIndex)}
          renderItem={renderItem}
        />
      )}
    </Animated.ScrollView>
  );
}
