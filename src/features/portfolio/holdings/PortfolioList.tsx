/*
 * Draws a portfolio as one list and gives its rows two contexts: the search, and the keys of the
 * rows in view. Scrolling changes what is viewable, which feeds both the rows' focus and the rooms
 * that Following joins. A changed query goes to the caller through onQueryChanged, and what it
 * finds comes back as new items.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { type ReactElement, type ReactNode, useCallback, useEffect, useMemo, useRef } from 'react';
import { useScrollToTop } from '@/core/layout/useScrollToTop';
import { equityPortfolioWsClient, getEquityPortfolioWsPieId, useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { CoreFlatList, keepsNoRowInPlace } from '@/core/ui/CoreFlatList';
import { PortfolioListsViewabilityConfig } from '@/features/trading/tradingConstants';
import { InvestmentsSearchProvider } from '../sorting-and-filters/search';
import { renderPortfolioItem } from './PortfolioItemRow';
import { type PortfolioItem, type PortfolioItems, portfolioKeyExtractor } from './portfolioItems';
import { PortfolioTabListFooter } from './PortfolioTabListFooter';
import { useViewable, ViewableKeysProvider } from './viewable';

type Props = {
  items: PortfolioItems;
  query?: string;
  onQueryChanged?: (query: string) => void;
  header?: ReactElement;
  scrollEnabled?: boolean;
};

/**
 * Kept outside the component so that the default is one and the same function. A new one on each
 * render would defeat the useMemo of the search value.
 */
const none = () => {};
const getItemType = ({ type }: PortfolioItem) => type;

/** Every portfolio: sections with their rows, one under the other. */
export function PortfolioList({ items, query = '', onQueryChanged = none, header, scrollEnabled }: Props) {
  const list = useRef<FlashListRef<PortfolioItem>>(null);
  useScrollToTop(list);
  const [viewable, handleViewableItems] = useViewable(items);
  // Lets scrollToToolbar read the current rows and still keep its identity. With items as its
  // dependency, the effect below would scroll on each change of rows during a search, not only on
  // a new query.
  const latestItems = useRef(items);
  latestItems.current = items;

  // Below the field there is room for what it finds, keyboard or not. What is found changes the list, and where it stands.
  const scrollToToolbar = useCallback((animated = true) => {
    const index = latestItems.current.findIndex(({ type }) => type === 'investments-toolbar');
    // The index is -1 when there is no toolbar, for instance in a CFD portfolio or with the
    // investments collapsed.
    if (index >= 0) void list.current?.scrollToIndex({ index, animated });
  }, []);
  useEffect(() => {
    // Clearing the query doesn't scroll, so the list isn't moved from here.
    if (query) scrollToToolbar(false);
  }, [query, scrollToToolbar]);
  const foundCount = items.filter(({ type }) => type === 'investment' || type === 'pie').length;
  // onSearchBarFocus is wrapped so that no focus event reaches scrollToToolbar as its animated
  // argument.
  const search = useMemo(
    () => ({ query, onQueryChanged, foundCount, onSearchBarFocus: () => scrollToToolbar() }),
    [query, onQueryChanged, foundCount, scrollToToolbar],
  );
  return (
    <InvestmentsSearchProvider value={search}>
      <ViewableKeysProvider value={viewable.keys}>
        <Following tickers={viewable.tickers} pieIds={viewable.pieIds} />
        <CoreFlatList
          ref={list}
          data={items}
          keyExtractor={portfolioKeyExtractor}
          getItemType={getItemType}
          renderItem={renderPortfolioItem}
          ListHeaderComponent={header}
          ListFooterComponent={items.length > 1 ? PortfolioTabListFooter : undefined}
          scrollEnabled={scrollEnabled}
          // The account's value stands above the rows: a section that appears must not push it out of sight.
          maintainVisibleContentPosition={keepsNoRowInPlace}
          onViewableItemsChanged={handleViewableItems}
          viewabilityConfig={PortfolioListsViewabilityConfig}
          testID="portfolio-list"
        />
      </ViewableKeysProvider>
    </InvestmentsSearchProvider>
  );
}

/**
 * Draws nothing and exists for its two subscriptions, which follow the rows in view. With no pies
 * among them it passes null in place of an empty list of rooms.
 */
function Following({ tickers, pieIds }: { tickers: readonly string[]; pieIds: readonly number[] }): ReactNode {
  useJoinPositionsRoom(tickers);
  equityPortfolioWsClient.useJoinRoom(pieIds.length > 0 ? pieIds.map(getEquityPortfolioWsPieId) : null);
  return null;
}
