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

/** Positions among the rows on display. The list also holds instruments that aren't shown. */
function moveRow(watchlistId: number, from: number, to: number): void {
  const stored = getWatchlistInstruments(watchlistId);
  if (from === to || !stored) return;
  const shown = extractVisibleTickers(stored, getInstrumentsByTicker());
  const [moved, replaced] = [shown[from], shown[to]];
  if (moved === undefined || replaced === undefined) return;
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
    if (isGone) navigation?.goBack();
  }, [isGone, navigation]);

  const renderItem = useMemo(
    () =>
      ({ item }: { item: string }) => (
        <EditWatchlistInstrumentItem
          watchlistId={watchlistId}
          ticker={item}
          onMove={(places) => {
            const shown = extractVisibleTickers(getWatchlistInstruments(watchlistId) ?? EmptyArray, getInstrumentsByTicker());
            const index = shown.indexOf(item);
            moveRow(watchlistId, index, index + places);
          }}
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
          onDragEnd={({ fromIndex, toIndex }) => moveRow(watchlistId, fromIndex, toIndex)}
          renderItem={renderItem}
        />
      )}
    </Animated.ScrollView>
  );
}
