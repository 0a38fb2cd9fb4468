/*
 * Works out how many watchlist rows the panel shows and shares the counts through a context.
 * Height and state of the panel are shared values that change on the UI thread. Two reactions
 * watch them there and pass on to React state only what differs from before, so a drag doesn't
 * render the list on each frame.
 */
import { type ReactNode, createContext, useContext, useMemo, useState } from 'react';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useContainerDimensions } from '@/core/layout/container';
import { useInlineFlyoutContext } from '@/core/layout/flyouts/InlineFlyout';
import type { InlineFlyoutState } from '@/core/layout/flyouts/inlineFlyoutState';
import { WatchlistInstrumentTilePresets } from '@/features/watchlists/watchlistTileSizes';
import { HomeTabBarHeight } from '@/store/customer/homeLayouts';

/**
 * flyoutItemCount is undefined outside a panel; readers then fall back to the container's count.
 */
type Counts = { flyoutItemCount?: number; containerItemCount: number; additionalItemCount: number };

const InlineFlyoutWatchlistContext = createContext<Counts>({ containerItemCount: 0, additionalItemCount: 0 });
/** How many rows of a list are in view of the panel, would be in the whole of it, and are worth having ready beyond these. */
export const useInlineFlyoutWatchlist = (): Counts => useContext(InlineFlyoutWatchlistContext);

/**
 * Called both in render and in a reaction on the UI thread; without the directive the latter would
 * fail.
 */
export function calculateFlyoutItemCount(visibleHeight: number): number {
  'worklet';
  // Rounded up, so a row partly in view counts: with a bar of 50 and rows of 60, a height of 200
  // gives 150 / 60 = 2.5, hence 3. A height below the bar's would turn negative and gives 0.
  return Math.max(0, Math.ceil((visibleHeight - HomeTabBarHeight) / WatchlistInstrumentTilePresets.Height));
}

/** A panel at rest shows what it shows; one that moves soon shows more. */
export const getAdditionalItemCount = (state: InlineFlyoutState | undefined): number => (state === 'collapsed' ? 1 : 4);

export function InlineFlyoutWatchlistProvider({ children }: { children: ReactNode }) {
  const panel = useInlineFlyoutContext();
  const containerItemCount = calculateFlyoutItemCount(useContainerDimensions().height);
  const [flyoutItemCount, setFlyoutItemCount] = useState(() => panel && calculateFlyoutItemCount(panel.visibleHeight.value));
  const [additionalItemCount, setAdditionalItemCount] = useState(() => getAdditionalItemCount(panel?.flyoutState.value));
  useAnimatedReaction(
    () => panel && calculateFlyoutItemCount(panel.visibleHeight.value),
    (count, before) => {
      // Counts are compared, not heights, so most steps of a drag end here. React state can't be
      // set from the UI thread, hence the scheduling.
      if (count !== undefined && count !== before) scheduleOnRN(setFlyoutItemCount, count);
    },
  );
  // Stays outside the reaction because getAdditionalItemCount is no worklet and has to run on the
  // RN thread.
  const followState = (state: InlineFlyoutState) => setAdditionalItemCount(getAdditionalItemCount(state));
  useAnimatedReaction(
    () => panel?.flyoutState.value,
    (state, before) => {
      if (state !== undefined && state !== before) scheduleOnRN(followState, state);
    },
  );
  // Without the memo each render of the provider would hand out a new object and render all
  // readers.
  const counts = useMemo(
    () => ({ flyoutItemCount, containerItemCount, additionalItemCount }),
    [flyoutItemCount, containerItemCount, additionalItemCount],
  );
  return <InlineFlyoutWatchlistContext.Provider value={counts}>{children}</InlineFlyoutWatchlistContext.Provider>;
}
