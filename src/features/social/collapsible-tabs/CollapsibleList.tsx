/*
 * Turns a list of ids into the rows of one collapsible page: the tab bar as a sticky row, then the
 * items or a single row for the empty state. What a row draws reaches it through two contexts
 * instead of through `renderRow`, which therefore stays the same function. Items read one context
 * and the surroundings the other, so a new tab bar or empty state leaves the items alone.
 */
import { type ComponentType, type ReactNode, createContext, memo, useContext, useMemo } from 'react';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import type { CollapsiblePageBindings } from '../TavoCollapsibleTabView';

type Props = CollapsiblePageBindings & {
  /** Ids of what is listed. */
  ids: readonly string[];
  /** The same at each drawing. */
  Item: ComponentType<{ id: string }>;
  /** In place of the items while there are none. */
  renderEmptyState: () => ReactNode;
  footer?: ReactNode;
  onRefresh: () => void;
  isRefreshing: boolean;
  onEndReached: () => void;
  testID?: string;
};

/**
 * `type` chooses what is drawn and is also the item type given to the list.
 */
type Row = { key: string; type: 'tab-bar' | 'state' | 'item' };
const tabBar: Row = { key: 'tab-bar', type: 'tab-bar' };
const state: Row = { key: 'state', type: 'state' };
/**
 * Position of the tab bar in `rows`; the header is handed to the list apart and isn't one of them.
 */
const tabBarIndices = [0];

// Items stay as they are while what surrounds them changes.
const ItemContext = createContext<Props['Item']>(() => null);
/**
 * Its value is a new object at each drawing of the list, so the tab bar and the empty state are
 * drawn again each time.
 */
const SurroundingsContext = createContext<Pick<Props, 'renderTabBar' | 'renderEmptyState'> | null>(null);

/** A page of a collapsible tab view that lists something: under the shared header, with the tab bar as its sticky first row. */
export function CollapsibleList({ ids, Item, renderEmptyState, footer, onRefresh, isRefreshing, ...props }: Props) {
  const { scrollRef, scrollHandler, renderHeader, renderTabBar, contentContainerStyle, scrollContentInsetTop } = props;
  // Two ids give three rows, none gives the tab bar and the state row. Ids serve as row keys, so
  // they must differ from one another and from the two fixed keys.
  const rows = useMemo<Row[]>(() => [tabBar, ...(ids.length > 0 ? ids.map((key): Row => ({ key, type: 'item' })) : [state])], [ids]);
  return (
    <ItemContext.Provider value={Item}>
      <SurroundingsContext.Provider value={{ renderTabBar, renderEmptyState }}>
        <CoreFlatList
          ref={scrollRef}
          onScroll={scrollHandler}
          contentContainerStyle={contentContainerStyle}
          scrollIndicatorInsets={{ top: scrollContentInsetTop }}
          progressViewOffset={scrollContentInsetTop}
          data={rows}
          renderItem={renderRow}
          keyExtractor={getKey}
          getItemType={getType}
          stickyHeaderIndices={tabBarIndices}
          ListHeaderComponent={<>{renderHeader()}</>}
          ListFooterComponent={<>{footer}</>}
          onRefresh={onRefresh}
          refreshing={isRefreshing}
          onEndReached={props.onEndReached}
          testID={props.testID}
        />
      </SurroundingsContext.Provider>
    </ItemContext.Provider>
  );
}

const getKey = ({ key }: Row) => key;
const getType = ({ type }: Row) => type;
const renderRow = ({ item: { type, key } }: { item: Row }) => (type === 'item' ? <ItemRow id={key} /> : <Surrounding type={type} />);

/**
 * Redrawn from outside just when its id or `Item` changes. A new component function for `Item`
 * would mount the rows afresh, which is why it has to stay the same.
 */
const ItemRow = memo(function ItemRow({ id }: { id: string }) {
  const Item = useContext(ItemContext);
  return <Item id={id} />;
});

function Surrounding({ type }: { type: 'tab-bar' | 'state' }) {
  const { renderTabBar, renderEmptyState } = useContext(SurroundingsContext)!;
  // The bar stays at the top while items pass beneath it, so it needs a background of its own.
  return type === 'state' ? renderEmptyState() : <CoreView backgroundColor="mainBackground">{renderTabBar()}</CoreView>;
}
