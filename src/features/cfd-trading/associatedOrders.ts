import type { z } from 'zod';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  type AssociatedOrdersSchema,
  useCancelCfdAssociatedOrdersForPosition,
  useModifyCfdAssociatedOrdersForPosition,
} from '@/features/trading/cfdOrderEndpoints';
import { getPositionTicker } from '@/store/account/positions';

export type AssociatedOrders = z.input<typeof AssociatedOrdersSchema>;

/** What is left out is removed from the position. Tells whether it was done; a refusal has said why. */
export async function modifyCfdAssociatedOrders(positionId: string, orders: AssociatedOrders): Promise<boolean> {
  const session = getSessionStamp();
  const ticker = getPositionTicker(positionId) ?? '';
  const path = { id: positionId };
  const result =
    orders.tp_sl || orders.ts
      ? await useModifyCfdAssociatedOrdersForPosition.execute({ path, body: orders })
      : await useCancelCfdAssociatedOrdersForPosition.execute({ path });
  if (!result.ok && isCurrentSession(session)) {
    (await import('./workflows/cfdOrderErrors')).handleCommonCfdTradingError(result.error, ticker);
  }
  return result.ok;
}

export const cancelCfdAssociatedOrders = (positionId: string): Promise<boolean> => modifyCfdAssociatedOrders(positionId, {});
