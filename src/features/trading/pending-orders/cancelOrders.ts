import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { type Ok, type Result, ok } from '@/core/util/result';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { type PendingOrder, getPendingOrders } from '@/store/account/pendingOrders';
import { getPositions } from '@/store/account/positions';

const listHoldings = (orders: readonly PendingOrder[]): string =>
  getPositions({ sorted: false })
    .filter((position) => orders.some(({ code }) => code === position.code))
    .map(({ positionId, quantity }) => `${positionId}/${quantity}`)
    .toSorted()
    .join();

/** Without an answer the account tells whether it was done: they are gone, and nothing was traded in their place. */
export async function cancelOrders<Answer extends Result<unknown, Parameters<typeof isOutcomeUnknown>[0]>>(
  orders: readonly PendingOrder[],
  execute: () => Promise<Answer>,
): Promise<Answer | Ok<undefined>> {
  const holdings = listHoldings(orders);
  const result = await execute();
  if (result.ok || orders.length === 0 || !isOutcomeUnknown(result.error)) return result;
  await fetchAccountTradingData();
  const isLeft = getPendingOrders({ sorted: false }).some(({ orderId }) => orders.some((order) => order.orderId === orderId));
  return isLeft || listHoldings(orders) !== holdings ? result : ok(undefined);
}
