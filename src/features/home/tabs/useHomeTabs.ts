/*
 * Turns the stored order and metadata of the watchlists into tabs, switches between them, and logs
 * the time spent on one. It keeps no selection of its own: jumpTo writes the active id to the
 * store, and the selected index follows from it on the next render.
 */
import { useMemo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useMeasureFocusedTimeEffect } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';
import { homeAdvancedWatchlistsColumn } from '@/features/watchlists/homeAdvancedWatchlistsColumn';
import { extractWatchlistName } from '@/features/watchlists/watchlistMetadata';
import { setActiveWatchlistId } from '@/features/watchlists/watchlistOperations';
import {
  getWatchlistMetadata,
  useActiveWatchlistId,
  useWatchlistMetadataById,
  useWatchlistsOrder,
} from '@/features/watchlists/watchlistsStore';

export type HomeTab = { watchlistId: number; text: string };

/** The customer's lists in their order, and the one on display. */
export function useHomeTabs() {
  const translate = useTranslate();
  const order = useWatchlistsOrder();
  const metadataById = useWatchlistMetadataById();
  const activeId = useActiveWatchlistId();
  const tabs = useMemo(
    () =>
      order.flatMap((watchlistId): HomeTab[] => {
        // A list without metadata gets no tab, so the index counts tabs and not places in the
        // order: with 7, 8, 9 and nothing known of 8, list 9 has index 1.
        const metadata = metadataById[watchlistId];
        return metadata ? [{ watchlistId, text: extractWatchlistName(metadata, translate) }] : [];
      }),
    [order, metadataById, translate],
  );
  // Gives -1 while no list is active or the active one has no tab; callers get null instead.
  const index = tabs.findIndex(({ watchlistId }) => watchlistId === activeId);
  const jumpTo = useEventCallback(({ watchlistId }: HomeTab) => {
    setActiveWatchlistId({ id: watchlistId, isManualChange: true });
    // A collapsed column would hide the list just chosen.
    if (homeAdvancedWatchlistsColumn.getIsCollapsed()) homeAdvancedWatchlistsColumn.collapse(false);
  });
  return { tabs, selectedTabIndex: index === -1 ? null : index, jumpTo };
}

/** Logs how long each list was looked at. */
export function useMeasureHomeContentFocusedTimeEffect(tab: HomeTab | undefined): void {
  // The id is the dependency and not the tab, since a new name or order makes new tab objects
  // while the customer still looks at the same list.
  const watchlistId = tab?.watchlistId;
  useMeasureFocusedTimeEffect(
    (timeSpentInSeconds) => {
      if (watchlistId === undefined) return;
      // Read at the moment of logging. Without metadata the event still goes out with its time,
      // and watchlist stays undefined.
      const metadata = getWatchlistMetadata(watchlistId);
      const watchlist = metadata && {
        contentsLocked: metadata.contentsLocked ?? false,
        localizationKey: metadata.localizationKey,
        metadataLocked: metadata.metadataLocked ?? false,
      };
      AmplitudeLogger.logEvent('watchlist-unfocused', { timeSpentInSeconds, watchlist });
    },
    [watchlistId],
  );
}
