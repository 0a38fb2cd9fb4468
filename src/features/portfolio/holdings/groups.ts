/*
 * Turns flat lists of pending orders and open positions into list rows: a header for each ticker,
 * then that ticker's records. One generic function does the grouping, and the hooks feed it from
 * the stores or from their argument. They depend on a joined string of ids, not on the records, so
 * a change inside a record doesn't rebuild the rows. What is built goes through useRows, which
 * hands back the former list while the content is equal.
 */
import { getInstrument, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getManualPendingOrders, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { getPositions, usePositionsStore } from '@/store/account/positions';
import { useIsPortfolioSectionCollapsed } from '../sections/portfolioSections';
import { type GroupPlace, type PendingOrderGroupItem, type PortfolioItem, type PositionGroupItem } from './portfolioItems';
import { useRows } from './useRows';

type TradingRecord = { code: string };

/** A header for each instrument, by name, and its records in the order given. The ticker stands for a name that isn't known yet. */
function group<Record extends TradingRecord, Item>(
  records: readonly Record[],
  toHeader: (ticker: string) => Item,
  toItem: (record: Record, place: GroupPlace) => Item,
): Item[] {
  // A Map keeps its keys in order of first insertion and each array keeps the order of its
  // records, so sorted input stays sorted within its group.
  const groups = new Map<string, Record[]>();
  for (const record of records) {
    const own = groups.get(record.code);
    if (own) own.push(record);
    else groups.set(record.code, [record]);
  }
  const getName = (ticker: string) => (getInstrument(ticker)?.fullName ?? ticker).toLowerCase();
  const named = [...groups].map(([ticker, own]) => ({ ticker, own, name: getName(ticker) }));
  // Names are compared in lower case. Equal names give 0, and as the sort is stable those groups
  // stay in order of first appearance.
  named.sort((a, b) => (a.name < b.name ? -1 : a.name > b.name ? 1 : 0));
  // For records A1, B1, A2 where A is named "Zeta" and B "Acme", the rows are header B, B1, header
  // A, A1, A2. B1 is alone, so it is both first and last in its group.
  return named.flatMap(({ ticker, own }) => [
    toHeader(ticker),
    ...own.map((record, index) => toItem(record, { isFirstItemInGroup: index === 0, isLastItemInGroup: index === own.length - 1 })),
  ]);
}

type PendingOrderRecord = TradingRecord & { orderId: string };

/** Also those that can't be traded any more: their money stays reserved until the customer cancels them. */
export const groupPendingOrders = (orders: readonly PendingOrderRecord[]): PendingOrderGroupItem[] =>
  group<PendingOrderRecord, PendingOrderGroupItem>(
    orders,
    (ticker) => ({ type: 'pending-order-group-header', ticker }),
    ({ orderId, code }, place) => ({ type: 'pending-order-group-item', orderId, ticker: code, ...place }),
  );

/** @public */
export function usePendingOrderGroups(orders: readonly PendingOrderRecord[]): readonly PendingOrderGroupItem[] {
  const instruments = useInstrumentsByTicker();
  // Instruments are a dependency because the names, and so the order of the groups, are looked up
  // in them during the build.
  return useRows(() => groupPendingOrders(orders), [orders.map(({ orderId }) => orderId).join(' '), instruments]);
}

export function usePortfolioTabPendingOrderGroups(): readonly PendingOrderGroupItem[] {
  const instruments = useInstrumentsByTicker();
  // A string is equal by value, while an array of ids would be a new one at each call of the
  // selector.
  const ids = usePendingOrdersStore(({ pendingOrdersById }) => [...pendingOrdersById.keys()].join(' '));
  // The ids are those of the whole map. A change that doesn't touch the listed orders runs the
  // build again, and useRows then returns the same list.
  return useRows(() => groupPendingOrders(getManualPendingOrders({ sorted: true })), [ids, instruments]);
}

export function usePendingOrderItems(): readonly PortfolioItem[] {
  const groups = usePortfolioTabPendingOrderGroups();
  const isCollapsed = useIsPortfolioSectionCollapsed('pendingOrders');
  return useRows<PortfolioItem>(() => {
    // Without orders there is no header either; a collapsed section keeps its header alone.
    if (groups.length === 0) return [];
    return [{ type: 'section-header', sectionType: 'pendingOrders' }, ...(isCollapsed ? [] : groups)];
  }, [groups, isCollapsed]);
}

export function useCfdPortfolioOpenPositionGroups(): readonly PositionGroupItem[] {
  const instruments = useInstrumentsByTicker();
  const ids = usePositionsStore(({ positionsById }) => [...positionsById.keys()].join(' '));
  return useRows(
    () =>
      group(
        getPositions({ sorted: true }),
        (ticker): PositionGroupItem => ({ type: 'position-group-header', ticker }),
        ({ positionId, code }, place) => ({ type: 'position-group-item', positionId, ticker: code, ...place }),
      ),
    [ids, instruments],
  );
}
