import { type ReactNode, createContext, useContext, useMemo } from 'react';
import type { TextKey } from '@/core/l10n/textKey';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Loader } from '@/core/ui/Loader';
import { useValueDidUpdate } from '@/core/util/hooks';
import { useAccountTradingDataFailedWithNoData, useAccountTradingDataIsInitiallyLoading } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { usePendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { usePositionsForInstrument } from '@/store/account/positions';
import { CfdOpenPositionItem } from '../CfdOpenPositionItem';
import { PendingOrderItem } from '../PendingOrderItem';
import { usePlacesInView } from '../placesInView';
import { PortfolioListsViewabilityConfig } from '../tradingConstants';
import type { InstrumentOrdersParams } from './instrumentOrderScreens';
import type { TradingOrderItemProps } from './TradingOrderItemContainer';

type RowProps = Pick<TradingOrderItemProps, 'hasBorder' | 'hasBottomSeparator' | 'sourceUI'>;
type Row = { id: string; props: RowProps; render: (id: string, props: RowProps) => ReactNode };

const PlacesInView = createContext<ReadonlySet<number>>(new Set());

/** One that is scrolled away isn't drawn anew. */
const ListRow = ({ id, props, render, index }: Row & { index: number }) => (
  <FocusExtensionProvider isFocused={useContext(PlacesInView).has(index)}>{render(id, props)}</FocusExtensionProvider>
);
const renderItem = ({ item, index }: { item: Row; index: number }) => <ListRow {...item} index={index} />;
const getId = ({ id }: Row) => id;

type ListProps = Pick<ScreenProps<InstrumentOrdersParams>, 'ticker' | 'navigation'> & {
  ids: readonly string[];
  sourceUI: string;
  render: Row['render'];
  /** For who comes by a message, when the orders have gone already. */
  emptyKey: TextKey;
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
    if (count === 0 && previous) navigation?.leave();
  });
  const [placesInView, handleViewableItems] = usePlacesInView();
  const rows = ids.map((id, index) => ({
    id,
    render,
    props: { hasBorder: false, hasBottomSeparator: index < ids.length - 1, sourceUI },
  }));
  return (
    <PlacesInView.Provider value={placesInView}>
      <CoreFlatList
        data={rows}
        keyExtractor={getId}
        renderItem={renderItem}
        viewabilityConfig={PortfolioListsViewabilityConfig}
        onViewableItemsChanged={handleViewableItems}
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={<NothingListed emptyKey={emptyKey} />}
      />
    </PlacesInView.Provider>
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
