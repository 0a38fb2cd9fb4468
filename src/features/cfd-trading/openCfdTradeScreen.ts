import { createAction } from '@reduxjs/toolkit';
import { dispatch } from '@/core/centralStore/centralStore';
import type { LoaderId } from '@/core/centralStore/loaders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';

/** Null removes the order, and without a word it stays as it is. */
type ProtectivePrices = { takeProfitPrice?: number | null; stopLossPrice?: number | null };

export type OpenCfdTrade = ProtectivePrices & {
  sourceUI: string;
  /** Runs until the ticket is shown; without one, the loader that covers the screen. */
  loaderName?: LoaderId;
} & (
    | {
        mode: 'create';
        tab: 'ORDER';
        direction: TradingDirection;
        ticker: string;
        /** Waits for a price; otherwise it is for the market. */
        isPendingOrder?: boolean;
        initialPrice?: number;
        preselectedQuantity?: number;
      }
    | {
        mode: 'modify-open-position';
        tab: 'INFO' | 'HISTORY' | 'MODIFY-PROFIT-LOSS' | 'MODIFY-POSITION';
        openPositionId: string;
        selectedHistoryItemUniqueId?: string;
      }
    | { mode: 'modify-pending-order'; existingPendingOrderId: string }
  );

export const openCfdTrade = createAction<OpenCfdTrade>('cfdTrade/open');

/** "onTradeResult" tells how it ended, also when there is no ticket to show. */
export const openCfdTradeScreen = (request: OpenCfdTrade): void => dispatch(openCfdTrade(request));
