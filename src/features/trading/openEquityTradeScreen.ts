import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { notBuilt } from '@/core/util/notBuilt';

type Params = {
  direction: TradingDirection;
  ticker: string;
  sourceUI: string;
  loaderName?: string;
  initialTab?: 'MARKET' | 'LIMIT' | 'STOP';
  initialLimitPrice?: number;
  initialStopPrice?: number;
};

/** The ticket of Invest, ISA and pension accounts. */
export const openEquityTradeScreen = (_params: Params): void => notBuilt('the order ticket for shares and funds');
