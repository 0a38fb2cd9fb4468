import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { notBuilt } from '@/core/util/notBuilt';

type Prices = { takeProfitPrice?: number; stopLossPrice?: number; sourceUI: string; loaderName?: string };
type Params = Prices &
  (
    | {
        mode: 'create';
        tab: 'ORDER';
        direction: TradingDirection;
        ticker: string;
        isPendingOrder?: boolean;
        initialPrice?: number;
        preselectedQuantity?: number;
      }
    | { mode: 'modify-open-position'; tab: 'INFO' | 'HISTORY' | 'MODIFY-PROFIT-LOSS' | 'MODIFY-POSITION'; openPositionId: string }
    | { mode: 'modify-pending-order'; existingPendingOrderId: string }
  );

export const openCfdTradeScreen = (_params: Params): void => notBuilt('the order ticket for CFDs');
