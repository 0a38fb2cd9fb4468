import { getExceptionName, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { type Ok, type Result, ok } from '@/core/util/result';
import { listInstrumentNames } from '@/features/instruments/instrumentsStore';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { watchForLeaving } from '@/store/account/leftAccount';
import { type PendingOrder, getPendingOrders } from '@/store/account/pendingOrders';
import { getPositions } from '@/store/account/positions';
import { tellOrderEnded } from '../endedMeanwhile';

const listHoldings = (orders: readonly PendingOrder[]): string =>
  getPositions({ sorted: false })
    .filter((position) => orders.some(({ code }) => code === position.code))
    .map(({ positionId, quantity }) => `${positionId}/${quantity}`)
    .toSorted()
    .join();

type Answered = Record<string, unknown> & { failedToCancelOrderIds?: readonly string[] };

/**
 * Without an answer the account tells whether it was done: they are gone, and nothing was traded in their place. Nothing when another
 * account is open by then, or the customer has heard that they came too late.
 */
export async function cancelOrders<Answer extends Result<Answered, Parameters<typeof isOutcomeUnknown>[0]>>(
  orders: readonly PendingOrder[],
  execute: () => Promise<Answer>,
): Promise<Answer | Ok<undefined> | undefined> {
  const holdings = listHoldings(orders);
  const hasLeft = watchForLeaving(translate('pending-orders.cancel.button'), listInstrumentNames(orders.map(({ code }) => code)));
  const result = await execute();
  const isUnknown = !result.ok && orders.length > 0 && isOutcomeUnknown(result.error);
  if (isUnknown) await fetchAccountTradingData();
  if (await hasLeft(result, result.ok ? result.data.failedToCancelOrderIds : [])) return undefined;
  // "Not waiting any more" alone would be read as cancelled.
  if (!result.ok && orders.length > 0 && getExceptionName(result.error.info) === 'OrderNotFound') {
    void fetchAccountTradingData();
    return void orders.forEach(tellOrderEnded);
  }
  if (!isUnknown) return result;
  const isLeft = getPendingOrders({ sorted: false }).some(({ orderId }) => orders.some((order) => order.orderId === orderId));
  return isLeft || listHoldings(orders) !== holdings ? result : ok(undefined);
}
