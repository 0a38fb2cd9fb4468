import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { appArch } from '@/core/util/appArch';
import { useGetCfdInstrumentSettings } from './cfdInstrumentEndpoints';

type Order = {
  ticker: string;
  direction: TradingDirection;
  /** Without sign. */
  quantity: number;
  currentPrice: number;
  initialSuggestedQuantity?: number;
  stopDistance?: number;
  limitDistance?: number;
  trailingStopDistance?: number;
};

/** An order at the market without a ticket, with the checks and questions of one. However it ends, "onTradeResult" says so. */
export async function createHeadlessMarketQuantityOrder(order: Order, sourceUI: string): Promise<void> {
  let isPlaced = false;
  try {
    const { createMarketQuantityOrder } = await import('./workflows/cfdMarketOrders');
    await useGetCfdInstrumentSettings.execute({ body: { ticker: order.ticker } });
    isPlaced = await createMarketQuantityOrder({ ...order, isValueOrder: false }, sourceUI);
  } finally {
    // A placed one has been told.
    if (!isPlaced) appArch.emit('onTradeResult', { success: false });
  }
}
