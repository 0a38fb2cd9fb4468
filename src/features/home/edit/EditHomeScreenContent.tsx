/*
 * Lets customers reorder, create and configure their watchlists and choose whether instruments are
 * drawn as tiles or as a list. The order comes from the watchlists store, and both dragging and
 * the step-by-step handle write a whole new order back through setWatchlistsOrder. The view mode
 * works differently: it lives in local state while the screen is open and is stored when the
 * header control unmounts.
 */
import { useEffect, useRef, useState } from 'react';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { DragOnHold, ReorderHandle } from '@/core/ui/components/ReorderHandle';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreSwitch } from '@/core/ui/CoreSwitch';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { getScrollBarStyle } from '@/core/ui/scrollBar';
import { useColors } from '@/core/ui/theme';
import { settings } from '@/core/util/buildSettings';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { TileDragDecorator } from '@/features/watchlists/TileDragDecorator';
import { openWatchlistSettings } from '@/features/watchlists/watchlistActions';
import { createWatchlistFlyout } from '@/features/watchlists/watchlistFlyouts';
import { WatchlistInstrumentTile } from '@/features/watchlists/WatchlistInstrumentTile';
import { extractWatchlistName } from '@/features/watchlists/watchlistMetadata';
import { setWatchlistsOrder } from '@/features/watchlists/watchlistOperations';
import { getWatchlistsViewMode, setWatchlistsViewMode } from '@/features/watchlists/watchlistsStorage';
import { useWatchlistMetadata, useWatchlistsOrder } from '@/features/watchlists/watchlistsStore';
import { playHaptic } from '@/platform/haptics';
import { useFirstInstrument } from '../advanced/useFirstInstrument';

/** The lists in their order, and how they are drawn. */
export function EditHomeScreenContent() {
  const order = useWatchlistsOrder();
  const colors = useColors();
  const insets = useContainerSafeAreaInsets();
  const scrollView = useAnimatedRef<Animated.ScrollView>();

  // Holds the pending scroll so that it can be cancelled on unmount.
  const scrolling = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Scrolls just when exactly one list was added: 3 to 4 does, while 4 to 3 or 3 to 5 does not. A
  // missing previous count is taken as 0.
  useValueDidUpdate(order.length, (count, before) => {
    // A new list comes last.
    if (count !== (before ?? 0) + 1) return;
    // Waits 300 ms before scrolling to the end, and jumps without animation when motion is
    // reduced.
    scrolling.current = setTimeout(() => scrollView.current?.scrollToEnd({ animated: !isMotionReduced() }), 300);
  });
  // Without this the timer could fire after the screen is gone. Clearing an undefined timer does
  // nothing.
  useEffect(() => () => clearTimeout(scrolling.current), []);

  // Moves one list by a number of places and stores the result. With [7, 8, 9], from 0 and places
  // 1, the inner splice runs first and takes out 7, leaving [8, 9]; the outer one puts it back at
  // index 1, giving [8, 7, 9].
  const move = (from: number, places: number) => {
    const to = from + places;
    // Stops the first row going up and the last going down. A target of -1 must not reach splice,
    // which counts negative positions from the end and would put the list in the wrong place.
    if (to < 0 || to >= order.length) return;
    // A copy, because splice changes its array in place and order belongs to the store.
    const next = [...order];
    next.splice(to, 0, ...next.splice(from, 1));
    void setWatchlistsOrder(next);
  };
  // With customHandle, a drag starts from a handle inside the row and not from the whole item.
  // There is no activation delay, and the infinite fail offset means that moving the finger early
  // doesn't cancel the drag.
  return (
    <Animated.ScrollView
      ref={scrollView}
      style={[{ flex: 1 }, getScrollBarStyle(colors)]}
      contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}
    >
      <EditHomeHeader />
      <Sortable.Grid
        columns={1}
        data={[...order]}
        keyExtractor={String}
        scrollableRef={scrollView}
        overDrag="vertical"
        customHandle
        dragActivationDelay={0}
        dragActivationFailOffset={Infinity}
        activeItemScale={1}
        inactiveItemOpacity={1}
        onDragStart={() => playHaptic('light')}
        onDragEnd={({ data, fromIndex, toIndex }) => {
          // A row dropped where it was picked up causes no write.
          if (fromIndex !== toIndex) void setWatchlistsOrder(data);
        }}
        renderItem={({ item, index }) => (
          <EditHomeWatchlistItem watchlistId={item} topSeparator={index > 0} onMove={(places) => move(index, places)} />
        )}
      />
    </Animated.ScrollView>
  );
}

/**
 * Creating a list from here makes the order one longer, which is what triggers the scroll to the
 * end in the parent.
 */
function EditHomeHeader() {
  const translate = useTranslate();
  return (
    <CoreView gap={15}>
      <EditHomeWatchlistItemLayoutControl />
      <GroupHeader
        title={translate('home.edit.section.lists')}
        RightButtonComponent={CoreButton.TextMedium}
        rightButtonText={translate('watchlist.create')}
        onRightButtonPress={() => createWatchlistFlyout.open({ type: 'new' })}
      />
    </CoreView>
  );
}

/** The preview changes with the switch; home does when the screen closes. */
function EditHomeWatchlistItemLayoutControl() {
  // Title for both the visible label and the switch's accessible name.
  const translate = useTranslate();
  // Passed as a function, so the stored mode is read once on mount; from then on the local state
  // leads.
  const [viewMode, setViewMode] = useState(getWatchlistsViewMode);
  // Must see the latest viewMode when it finally runs, not the one from the first render.
  const store = useEventCallback(() => void setWatchlistsViewMode(viewMode));
  // The effect does nothing on mount but return store as its cleanup, which writes the mode on
  // unmount. This depends on store keeping its identity between renders; otherwise each change of
  // identity would write too.
  useEffect(() => store, [store]);
  const first = useFirstInstrument();
  // Prefers the configured sample if that instrument is known, else falls back to the first
  // instrument. With neither, the preview is left out and the switch still works.
  const sample = useInstrument(settings.sampleTicker) ? settings.sampleTicker : first;
  const title = translate('home.edit.section.show-chart');
  // The text is hidden from screen readers because the switch carries the same title as its label
  // and would otherwise be announced twice.
  return (
    <CoreView>
      <CoreRow justifyContent="space-between" marginVertical={10} paddingHorizontal={20}>
        <CoreText.ContentTitle aria-hidden flexShrink={1}>
          {title}
        </CoreText.ContentTitle>
        <CoreSwitch
          active={viewMode === 'tiles'}
          aria-label={title}
          onPress={() => setViewMode(viewMode === 'tiles' ? 'list' : 'tiles')}
          testID="show-chart-switch"
        />
      </CoreRow>
      {sample && (
        <CoreView marginHorizontal={20} borderRadius={20} borderWidth={1} borderColor="stroke" overflow="hidden">
          <WatchlistInstrumentTile ticker={sample} viewMode={viewMode} noPressFeedback />
        </CoreView>
      )}
    </CoreView>
  );
}

/**
 * onMove takes a step relative to the row's current index: -1 is up, 1 is down.
 */
type RowProps = { watchlistId: number; topSeparator: boolean; onMove: (places: -1 | 1) => void };

/**
 * One list in the grid: pressing the item opens its settings, and the handle next to it moves it.
 */
function EditHomeWatchlistItem({ watchlistId, topSeparator, onMove }: RowProps) {
  const translate = useTranslate();
  const metadata = useWatchlistMetadata(watchlistId);
  // A list without metadata draws nothing, but its id stays in the order, so the indexes used for
  // moving still match the stored array.
  if (!metadata) return null;
  const title = extractWatchlistName(metadata, translate);
  return (
    <TileDragDecorator bottomSeparator>
      <CoreRow backgroundColor="mainBackground" paddingRight={10}>
        <DragOnHold>
          <ListItem.Master
            title={title}
            titleNumberOfLines={1}
            topSeparator={topSeparator}
            rightIcon="settings-size-small"
            onPress={() => openWatchlistSettings(watchlistId)}
            testID={`edit-home-list-${watchlistId}`}
          />
        </DragOnHold>
        <ReorderHandle name={title} onMove={onMove} testID={`edit-home-drag-${watchlistId}`} />
      </CoreRow>
    </TileDragDecorator>
  );
}
