import type { TradingDirection } from '@/core/schemas/tradingDirection';

/** As requests carry an amount: negative to sell. */
export const getTradingDirectionalValue = (amount: number, direction: TradingDirection): number => (direction === 'buy' ? amount : -amount);

export const getTradingDirectionFromNumber = (amount: number): TradingDirection => (amount < 0 ? 'sell' : 'buy');

export const getOppositeTradingDirection = (direction: TradingDirection): TradingDirection => (direction === 'buy' ? 'sell' : 'buy');

export const getTradingDirectionLocalizationKey = (direction: TradingDirection) =>
  direction === 'buy' ? ('BuySellView.buy' as const) : ('BuySellView.sell' as const);

/** Takes the instrument's `name`: languages differ in which word comes first. */
export const getTradeTitleLocalizationKey = (direction: TradingDirection) =>
  direction === 'buy'
    ? ('advanced-chart.trade.market-buy.with-placeholders' as const)
    : ('advanced-chart.trade.market-sell.with-placeholders' as const);

/** @public */
export const getMultiplierForTradingDirection = (direction: TradingDirection): 1 | -1 => (direction === 'buy' ? 1 : -1);
