import { type ReactNode, createContext, useContext, useMemo, useState } from 'react';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Loader } from '@/core/ui/Loader';
import { useDebouncedEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { useAccountTradingDataFailedWithNoData, useAccountTradingDataIsInitiallyLoading } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { usePendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { usePositionsForInstrument } from '@/store/account/positions';
import { CfdOpenPositionItem } from '../CfdOpenPositionItem';
import type { InstrumentOrdersParams } from '../instrumentOrderScreens';
import { PendingOrderItem } from '../PendingOrderItem';
import { PortfolioListsViewabilityConfig, PortfolioListsViewableItemsChangedDebounceConfig } from '../tradingConstants';
import type { TradingOrderItemProps } from '../TradingOrderItemContainer';

type RowProps = Pick<TradingOrderItemProps, 'hasBorder' | 'hasBottomSeparator' | 'sourceUI'>;
type Row = { id: string; props: RowProps; render: (id: string, props: RowProps) => ReactNode };

const VisibleIds = createContext<ReadonlySet<string>>(new Set());

/** One that is scrolled away isn't drawn anew. */
const ListRow = ({ id, props, render }: Row) => (
  <FocusExtensionProvider isFocused={useContext(VisibleIds).has(id)}>{render(id, props)}</FocusExtensionProvider>
);
const renderItem = ({ item }: { item: Row }) => <ListRow {...item} />;
const getId = ({ id }: Row) => id;

type ListProps = Pick<ScreenProps<InstrumentOrdersParams>, 'ticker' | 'navigation'> & {
  ids: readonly string[];
  sourceUI: string;
  render: Row['render'];
  /** Who comes by a message may come too late. */
  emptyKey: string;
};

/** A message may open the list before anybody knows what the account holds. */
function NothingListed({ emptyKey }: Pick<ListProps, 'emptyKey'>) {
  const isLoading = useAccountTradingDataIsInitiallyLoading();
  if (useAccountTradingDataFailedWithNoData()) return <AccountTradingDataRetryComponent />;
  return isLoading ? <Loader /> : <EmptyState textKey={emptyKey} />;
}

/** Goes back when its last row has gone. */
function InstrumentOrdersList({ ticker, navigation, ids, sourceUI, render, emptyKey }: ListProps) {
  useJoinPositionsRoom(useMemo(() => [ticker], [ticker]));
  useValueDidUpdate(ids.length, (count, previous) => {
    if (count === 0 && previous) navigation?.goBack();
  });
  const [visibleIds, setVisibleIds] = useState<ReadonlySet<string>>(() => new Set(ids));
  const follow = useDebouncedEventCallback(
    ({ viewableItems }: { viewableItems: readonly { item: Row }[] }) => setVisibleIds(new Set(viewableItems.map(({ item }) => item.id))),
    PortfolioListsViewableItemsChangedDebounceConfig,
  );
  const rows = ids.map((id, index) => ({
    id,
    render,
    props: { hasBorder: false, hasBottomSeparator: index < ids.length - 1, sourceUI },
  }));
  return (
    <VisibleIds.Provider value={visibleIds}>
      <CoreFlatList
        data={rows}
        keyExtractor={getId}
        renderItem={renderItem}
        viewabilityConfig={PortfolioListsViewabilityConfig}
        onViewableItemsChanged={follow}
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={<NothingListed emptyKey={emptyKey} />}
      />
    </VisibleIds.Provider>
  );
}

const renderOrder: Row['render'] = (orderId, props) => <PendingOrderItem orderId={orderId} {...props} />;
const renderPosition: Row['render'] = (positionId, props) => <CfdOpenPositionItem positionId={positionId} {...props} />;

export const InstrumentPendingOrdersScreenContent = ({ ticker, instrumentSourceUI, navigation }: ScreenProps<InstrumentOrdersParams>) => (
  <InstrumentOrdersList
    ticker={ticker}
    navigation={navigation}
    ids={usePendingOrdersForInstrument(ticker, { sorted: true }).map(({ orderId }) => orderId)}
    sourceUI={`instrument-pending-orders-screen-${instrumentSourceUI ?? 'unknown'}`}
    render={renderOrder}
    emptyKey="pending-orders-details.empty"
  />
);

export const InstrumentCfdPositionsScreenContent = ({ ticker, instrumentSourceUI, navigation }: ScreenProps<InstrumentOrdersParams>) => (
  <InstrumentOrdersList
    ticker={ticker}
    navigation={navigation}
    ids={usePositionsForInstrument(ticker, { sorted: true }).map(({ positionId }) => positionId)}
    sourceUI={`instrument-positions-screen-${instrumentSourceUI ?? 'unknown'}`}
    render={renderPosition}
    emptyKey="positions-details.empty"
  />
);
