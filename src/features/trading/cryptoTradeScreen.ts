import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { TradingDirection } from '@/core/schemas/tradingDirection';

export const cryptoTradeScreen = notBuiltScreen<{ direction: TradingDirection; ticker: string; sourceUI: string; loaderName?: string }>(
  'cryptoTrade',
);
