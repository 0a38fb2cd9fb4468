/*
 * Puts the tab bar above the instruments of the active watchlist, within a provider that counts
 * the rows in view. Bar and content aren't wired to each other: a pressed tab changes the active
 * list in the store, and the content follows from there. Depending on the store and the request,
 * the content is a notice, a retry, a skeleton or the list.
 */
import { useEffect, useRef } from 'react';
import type { FlatListInstance } from 'react-native';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { useGetWatchlists } from '@/features/watchlists/useGetWatchlists';
import { NoWatchlists } from '@/features/watchlists/WatchlistInstrumentListEmptyState';
import { WatchlistInstrumentsList } from '@/features/watchlists/WatchlistInstrumentsList';
import { WatchlistInstrumentsListSkeleton } from '@/features/watchlists/WatchlistInstrumentsListSkeleton';
import { useActiveWatchlistId, useHasNoWatchlists } from '@/features/watchlists/watchlistsStore';
import { HomeScreenStandaloneTabBarContainer } from './HomeTabBar';
import { InlineFlyoutWatchlistProvider, useInlineFlyoutWatchlist } from './inlineFlyoutWatchlist';
import { useHomeTabs, useMeasureHomeContentFocusedTimeEffect } from './useHomeTabs';

type Props = { onInstrumentPress: (ticker: string) => unknown };

/** The customer's lists, and the instruments of the chosen one. */
export const HomeTabView = (props: Props) => (
  <InlineFlyoutWatchlistProvider>
    <HomeScreenStandaloneTabBarContainer showSeparator={false} />
    <HomeTabContent {...props} />
  </InlineFlyoutWatchlistProvider>
);

function HomeTabContent({ onInstrumentPress }: Props) {
  const list = useRef<FlatListInstance>(null);
  const watchlistId = useActiveWatchlistId();
  const { error, isLoading, refresh } = useGetWatchlists();
  const hasNone = useHasNoWatchlists();
  const { tabs, selectedTabIndex } = useHomeTabs();
  const { flyoutItemCount, containerItemCount, additionalItemCount } = useInlineFlyoutWatchlist();
  useMeasureHomeContentFocusedTimeEffect(selectedTabIndex === null ? undefined : tabs[selectedTabIndex]);
  // The list has no key, so it stays mounted from one watchlist to the next and would keep the old
  // scroll offset. While a skeleton or notice stands here there is no list, which the optional
  // call passes over.
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [watchlistId]);
  // Comes before the test for an active id, as a customer without lists may have none, and the
  // skeleton would then wait for nothing.
  if (hasNone) return <NoWatchlists />;
  if (watchlistId === undefined) {
    return error ? <Retry flex="unset" marginTop={40} isLoading={isLoading} onRetry={refresh} /> : <WatchlistInstrumentsListSkeleton />;
  }
  // The count of rows is the panel's, capped by the container's, plus the spare ones: 3 in view of
  // 9 and 4 spare give 7. Outside a panel the container's 9 are taken.
  return (
    <CoreView flex={1}>
      <WatchlistInstrumentsList
        ref={list}
        watchlistId={watchlistId}
        isActive
        shouldRenderContent
        focusedItemCount={Math.min(flyoutItemCount ?? containerItemCount, containerItemCount) + additionalItemCount}
        onInstrumentPress={onInstrumentPress}
      />
    </CoreView>
  );
}
