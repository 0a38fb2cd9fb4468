import { notBuilt } from '@/core/util/notBuilt';

export type AssociatedOrders = { tp_sl?: { takeProfit?: number; stopLoss?: number }; ts?: { distance: number } };

/** What is left out is removed from the position. Tells whether it was done; a refusal has said why. */
export const modifyCfdAssociatedOrders = async (_positionId: string, _orders: AssociatedOrders): Promise<boolean> =>
  notBuilt("changing a CFD position's take-profit and stop-loss", false);

export const cancelCfdAssociatedOrders = async (_positionId: string): Promise<boolean> =>
  notBuilt("removing a CFD position's take-profit and stop-loss", false);
