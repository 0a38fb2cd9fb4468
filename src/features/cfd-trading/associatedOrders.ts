import type { z } from 'zod';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  type AssociatedOrdersSchema,
  useCancelCfdAssociatedOrdersForPosition,
  useModifyCfdAssociatedOrdersForPosition,
} from '@/features/trading/cfdOrderEndpoints';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getPosition, getPositionTicker } from '@/store/account/positions';

export type AssociatedOrders = z.input<typeof AssociatedOrdersSchema>;

/** Whether they are as they were sent. */
function areAsSent(positionId: string, { tp_sl, ts }: AssociatedOrders): boolean {
  const position = getPosition(positionId);
  return (
    !!position &&
    (position.limitPrice ?? undefined) === (tp_sl?.takeProfit ?? undefined) &&
    (position.stopPrice ?? undefined) === (tp_sl?.stopLoss ?? undefined) &&
    (position.trailingStop ?? undefined) === ts?.distance
  );
}

/** What is left out is removed from the position. Tells whether it was done; a refusal has said why. */
export async function modifyCfdAssociatedOrders(positionId: string, orders: AssociatedOrders): Promise<boolean> {
  const session = getSessionStamp();
  const ticker = getPositionTicker(positionId) ?? '';
  const path = { id: positionId };
  const result =
    orders.tp_sl || orders.ts
      ? await useModifyCfdAssociatedOrdersForPosition.execute({ path, body: orders })
      : await useCancelCfdAssociatedOrdersForPosition.execute({ path });
  if (result.ok || !isCurrentSession(session)) return result.ok;
  if (isOutcomeUnknown(result.error)) {
    await fetchAccountTradingData();
    if (!isCurrentSession(session)) return false;
    if (areAsSent(positionId, orders)) return true;
  }
  (await import('./workflows/cfdOrderErrors')).handleCommonCfdTradingError(result.error, ticker);
  return false;
}

export const cancelCfdAssociatedOrders = (positionId: string): Promise<boolean> => modifyCfdAssociatedOrders(positionId, {});
