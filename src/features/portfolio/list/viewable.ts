/*
 * Tracks which portfolio rows are in view and reduces them to tickers, pie ids and row keys. The
 * list reports its visible items to the debounced handler, getViewable condenses them, and the
 * hook returns the result. The keys can be handed down through the context, where a row asks
 * whether it is among them.
 */
import { createContext, useContext, useEffect, useRef, useState } from 'react';
import { useDebouncedEventCallback } from '@/core/util/hooks';
import { PortfolioListsViewableItemsChangedDebounceConfig } from '@/features/trading/tradingConstants';
import { type PortfolioItem, portfolioKeyExtractor } from '../portfolioItems';
import { selectIsPortfolioSectionCollapsed, usePortfolioSectionsStore } from '../portfolioSections';
import { usePortfolioTabPendingOrderGroups } from './groups';

export type Viewable = { tickers: readonly string[]; pieIds: readonly number[]; keys: ReadonlySet<string> };

const nothing: Viewable = { tickers: [], pieIds: [], keys: new Set() };

/** Whose figures the rows show. A folded section's sum is of all that is in it. */
export function getViewable(items: readonly PortfolioItem[], pendingOrderTickers: readonly string[]): Viewable {
  // A set, because a position and a pending order may share a ticker, which should be listed once.
  const tickers = new Set<string>();
  const pieIds: number[] = [];
  for (const item of items) {
    if ('ticker' in item) tickers.add(item.ticker);
    if (item.type === 'pie') pieIds.push(item.pie.id);
    // The header stands in for the orders folded under it, so their tickers count only while it is
    // itself in view.
    if (item.type === 'section-header' && item.sectionType === 'pendingOrders')
      pendingOrderTickers.forEach((ticker) => tickers.add(ticker));
  }
  return { tickers: [...tickers], pieIds, keys: new Set(items.map(portfolioKeyExtractor)) };
}

/** At least as many as a screen shows. */
const FIRST_ROWS = 15;

/** The rows in view: only their records are followed. The first ones at once, so that their figures fit the sums above them. */
export function useViewable(
  items: readonly PortfolioItem[],
): [Viewable, (info: { viewableItems: readonly { item: PortfolioItem }[] }) => void] {
  const [viewable, setViewable] = useState(nothing);
  const hasReport = useRef(false);
  const groups = usePortfolioTabPendingOrderGroups();
  const handleChange = useDebouncedEventCallback(({ viewableItems }: { viewableItems: readonly { item: PortfolioItem }[] }) => {
    const isCollapsed = selectIsPortfolioSectionCollapsed(usePortfolioSectionsStore.getState(), 'pendingOrders');
    // Unfolded orders bring their tickers through their own rows, so the extra list is needed only
    // when they are folded. The state is read at the time of the call, not at the last render.
    const tickers = isCollapsed ? groups.map(({ ticker }) => ticker) : [];
    setViewable(
      getViewable(
        viewableItems.map(({ item }) => item),
        tickers,
      ),
    );
  }, PortfolioListsViewableItemsChangedDebounceConfig);
  useEffect(() => {
    if (!hasReport.current) setViewable(getViewable(items.slice(0, FIRST_ROWS), []));
  }, [items]);
  return [viewable, handleChange];
}

/**
 * Outside a provider the set is empty, so no row counts as viewable.
 */
const ViewableKeysContext = createContext<ReadonlySet<string>>(nothing.keys);
export const ViewableKeysProvider = ViewableKeysContext.Provider;
/**
 * Uses the same key function as getViewable. Keys made in another way would not match, and rows
 * would pass for being out of view.
 */
export const useIsViewable = (item: PortfolioItem): boolean => useContext(ViewableKeysContext).has(portfolioKeyExtractor(item));
