/*
 * Builds the button's translation keys from the direction: a pending buy gives
 * `label.place-buy-order`.
 */
import type { TradingDirection } from '@/core/schemas/tradingDirection';

// Of the ticket's button.

export const getCfdTradeMarketOrderConfirmationLocalizationKey = (direction: TradingDirection) => `cfd-trade.confirm.${direction}` as const;
export const getCfdTradePendingOrderConfirmationLocalizationKey = (direction: TradingDirection) =>
  `label.place-${direction}-order` as const;
