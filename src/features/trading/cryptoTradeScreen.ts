import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { TradingDirection } from '@/core/schemas/tradingDirection';

type Params = {
  direction: TradingDirection;
  ticker: string;
  sourceUI: string;
  loaderName?: string;
  initialOrderType?: 'MARKET' | 'LIMIT';
  initialLimitPrice?: number;
  shouldPrefillMaxSellQuantity?: boolean;
};

export const cryptoTradeScreen = notBuiltScreen<Params>('cryptoTrade');
