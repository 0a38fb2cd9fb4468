import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { notBuilt } from '@/core/util/notBuilt';

type Params = { mode: 'create'; tab: 'ORDER'; direction: TradingDirection; ticker: string; sourceUI: string; loaderName?: string };

export const openCfdTradeScreen = (_params: Params): void => notBuilt('the order ticket for CFDs');
