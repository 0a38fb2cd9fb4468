import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { useGetCfdInstrumentSettings } from './cfdInstrumentEndpoints';
import { createMarketQuantityOrder } from './place-order/cfdMarketOrders';
import { ensureCanTradeCfds } from './place-order/cfdTradeServices';

export { useIsCfdOrderUnderWay } from './place-order/placeCfdOrder';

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

/**
 * An order at the market without a ticket, with the checks and questions of one. However it ends, "onTradeResult" says so. Who is no
 * longer here before it was sent wants it no more.
 */
export async function createHeadlessMarketQuantityOrder(order: Order, sourceUI: string, isHere: () => boolean): Promise<void> {
  const session = getSessionStamp();
  let success = false;
  try {
    if (!ensureCanTradeCfds()) return;
    await Promise.race([useGetCfdInstrumentSettings.execute({ body: { ticker: order.ticker } }), delay(PATIENCE)]);
    if (!isCurrentSession(session) || !isHere()) return;
    success = await createMarketQuantityOrder({ ...order, isValueOrder: false }, sourceUI, {}, { isHere });
  } finally {
    appArch.emit('onTradeResult', { success });
  }
}
