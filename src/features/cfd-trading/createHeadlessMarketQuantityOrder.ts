import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { useGetCfdInstrumentSettings } from './cfdInstrumentEndpoints';
import { createMarketQuantityOrder } from './workflows/cfdMarketOrders';
import { ensureCanTradeCfds } from './workflows/cfdTradeServices';
import { selectIsPlacingCfdOrder } from './workflows/placeCfdOrder';

type Order = {
  ticker: string;
  direction: TradingDirection;
  /** Without sign. */
  quantity: number;
  /** That the customer saw. */
  currentPrice: number;
  initialSuggestedQuantity?: number;
  stopDistance?: number;
  limitDistance?: number;
  trailingStopDistance?: number;
};

/** Without its limits the service decides: a price doesn't wait for them. */
const PATIENCE = 1.5 * Time.SECOND;

/** From the press until it is known what became of it. */
export const useIsPlacingCfdOrder = (): boolean => useReduxState(selectIsPlacingCfdOrder);

/**
 * An order at the market without a ticket, with the checks and questions of one. However it ends, "onTradeResult" says so. Does nothing
 * while another one is on its way.
 */
export async function createHeadlessMarketQuantityOrder(order: Order, sourceUI: string): Promise<void> {
  if (getReduxState(selectIsPlacingCfdOrder)) return;
  const session = getSessionStamp();
  const prepare = async () => {
    if (!ensureCanTradeCfds()) return false;
    await Promise.race([useGetCfdInstrumentSettings.execute({ body: { ticker: order.ticker } }), delay(PATIENCE)]);
    // It was meant for the account that was on display.
    return isCurrentSession(session);
  };
  let isPlaced = false;
  try {
    isPlaced = await createMarketQuantityOrder({ ...order, isValueOrder: false }, sourceUI, undefined, prepare);
  } finally {
    // A placed one has been told.
    if (!isPlaced) appArch.emit('onTradeResult', { success: false });
  }
}
