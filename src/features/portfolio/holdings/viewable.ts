/*
 * Works out which tickers, pies and row keys are in view, so that only those records need to be
 * followed. The hook takes the visible places from the list's change handler, picks the rows at
 * them and gathers what they name. The context hands the set of keys down to the rows, and each
 * can ask whether it is among them.
 */
import { createContext, useContext, useMemo } from 'react';
import { usePlacesInView } from '@/features/trading/placesInView';
import { useIsPortfolioSectionCollapsed } from '../sections/portfolioSections';
import { usePortfolioTabPendingOrderGroups } from './groups';
import { type PortfolioItem, portfolioKeyExtractor } from './portfolioItems';

export type Viewable = { tickers: readonly string[]; pieIds: readonly number[]; keys: ReadonlySet<string> };

/** Whose figures the rows show. A folded section's sum is of all that is in it. */
export function getViewable(items: readonly PortfolioItem[], pendingOrderTickers: readonly string[]): Viewable {
  // A set, because a group's header and its items name the same ticker.
  const tickers = new Set<string>();
  const pieIds: number[] = [];
  for (const item of items) {
    if ('ticker' in item) tickers.add(item.ticker);
    if (item.type === 'pie') pieIds.push(item.pie.id);
    if (item.type === 'section-header' && item.sectionType === 'pendingOrders')
      pendingOrderTickers.forEach((ticker) => tickers.add(ticker));
  }
  return { tickers: [...tickers], pieIds, keys: new Set(items.map(portfolioKeyExtractor)) };
}

/** The rows in view: only their records are followed. */
export function useViewable(items: readonly PortfolioItem[]): [Viewable, ReturnType<typeof usePlacesInView>[1]] {
  const [places, handleChange] = usePlacesInView();
  const groups = usePortfolioTabPendingOrderGroups();
  const areOrdersCollapsed = useIsPortfolioSectionCollapsed('pendingOrders');
  const viewable = useMemo(() => {
    // Places are indices into items, so the returned handler belongs on the list that shows these
    // same items.
    const rows = items.filter((_, index) => places.has(index));
    // The orders' tickers are added only while the section is folded. Unfolded, each order row
    // brings its own ticker when it comes into view.
    return getViewable(rows, areOrdersCollapsed ? groups.map(({ ticker }) => ticker) : []);
  }, [items, places, groups, areOrdersCollapsed]);
  return [viewable, handleChange];
}

/**
 * Without a provider the set is empty, and no row counts as in view.
 */
const ViewableKeysContext = createContext<ReadonlySet<string>>(new Set());
export const ViewableKeysProvider = ViewableKeysContext.Provider;
export const useIsViewable = (item: PortfolioItem): boolean => useContext(ViewableKeysContext).has(portfolioKeyExtractor(item));
