import { useEffect, useMemo } from 'react';
import type { PieId } from '@/core/schemas/pies';
import { sortBy } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { useOnce } from '@/core/util/hooks';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import { pieActionOrdersWsClient, useGetPieActionOrders } from '../pieActionEndpoints';
import type { PieActionOrder } from '../pieSchemas';
import { getPieActionId, getPieHoldings, useIsPieActionInProgress, usePieActionId } from '../pieStore';

const toPayload = (pieId: PieId, actionId: number) => ({ path: { pieId, actionId } });

/** Into the pie's current action, whichever room told of them. `lastActionId`: for a pie that has forgotten it. */
export function updatePieActionOrders(pieId: PieId, orders: readonly PieActionOrder[], lastActionId?: number): void {
  const actionId = getPieActionId(pieId) ?? lastActionId;
  if (actionId === undefined) return;
  useGetPieActionOrders.updateData(toPayload(pieId, actionId), ({ ordersById }) => {
    for (const order of orders) ordersById[order.id] = order;
  });
}

/** Keeps the orders of the pie's action current while mounted: of one that was cancelled, they may be told of after it has gone. */
export function useSubscribeForPiesActionOrders(pieId: PieId, openedActionId: number | undefined): void {
  const actionId = usePieActionId(pieId);
  const isRunning = useIsPieActionInProgress(pieId);
  pieActionOrdersWsClient.useJoinRoom([String(actionId ?? openedActionId ?? '')]);
  useEffect(
    () => pieActionOrdersWsClient.subscribe('*', ({ payload }) => updatePieActionOrders(pieId, payload, openedActionId)),
    [pieId, openedActionId],
  );
  // The room never told of those that were done just before it was joined.
  useEffect(() => {
    if (actionId !== undefined && !isRunning) void useGetPieActionOrders.execute(toPayload(pieId, actionId), { staleAfterMs: 0 });
  }, [pieId, actionId, isRunning]);
}

type OrderIds = { buyOrdersIds: readonly number[]; sellOrdersIds: readonly number[] };

/** Sorted as the pie's slices. The lists stay as they were when the caller came, unless there were none: rows don't jump. */
export function usePieActionBuySellOrdersIds(pieId: PieId, actionId: number | undefined): OrderIds {
  const { data: count } = useGetPieActionOrders(actionId === undefined ? null : toPayload(pieId, actionId), {
    select: ({ ordersById }) => Object.keys(ordersById).length,
  });
  const hadNone = useOnce(!count);
  // oxlint-disable-next-line react/exhaustive-deps -- the orders are read from the cache, and their count tells when they have come
  return useMemo(() => findOrderIds(pieId, actionId), [pieId, actionId, hadNone && count]);
}

function findOrderIds(pieId: PieId, actionId: number | undefined): OrderIds {
  const cached = actionId === undefined ? null : useGetPieActionOrders.getData(toPayload(pieId, actionId));
  if (!cached) return { buyOrdersIds: EmptyArray, sellOrdersIds: EmptyArray };
  const orders = Object.values(cached.ordersById);
  const places = new Map(getPieHoldings(pieId)?.map(({ ticker }, place) => [ticker, place]));
  // What has been sold completely is no slice any more.
  const sorted = sortBy(orders, ({ ticker }) => places.get(ticker) ?? places.size);
  const getIds = (direction: 'buy' | 'sell') =>
    sorted.filter(({ value }) => getTradingDirectionFromNumber(value) === direction).map(({ id }) => id);
  return { buyOrdersIds: getIds('buy'), sellOrdersIds: getIds('sell') };
}

export function usePieActionOrder(pieId: PieId, actionId: number, orderId: number): PieActionOrder | undefined {
  const { data } = useGetPieActionOrders(toPayload(pieId, actionId), {
    select: ({ ordersById }) => ordersById[orderId],
  });
  return data ?? undefined;
}
