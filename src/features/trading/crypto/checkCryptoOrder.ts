/*
 * Decides whether an order for coins may go ahead, and if not, which error explains it.
 * getCheckedLimits first picks the limits for the direction and measure of the order.
 * validateFundsForCryptoOrder then asks whether such an order is possible at all, and
 * validateAmountLimitsForCryptoOrder whether this amount fits. Both return undefined when they
 * find no problem, so they can be chained, funds first.
 */
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { EquityOrderError } from '../equity/checkEquityOrder';
import type { CryptoLimits, CryptoOrderType } from './cryptoTicket';

export type CryptoOrderError =
  | EquityOrderError
  | { type: 'insufficientFundsLimitOrder'; limitPrice: number; instrumentCurrency: string; pricePrecision: number };

type Checked = {
  /** In coins or in money, as the order is. */
  limits: { minAmount: number; maxAmount: number; maxOpenAmount: number };
  direction: TradingDirection;
  isValueOrder: boolean;
  /** Without sign. */
  fixedAmount: number;
  /** Where they aren't known, the limits decide. */
  freeFunds?: number;
  /** Whether the account holds any of it that can be sold. */
  canSell: boolean;
  orderType: CryptoOrderType;
  limitPrice?: number;
  instrumentCurrency?: string;
  pricePrecision?: number;
};

/** Nothing while they aren't known. */
export function getCheckedLimits({ quantity, value }: CryptoLimits, direction: TradingDirection, isValueOrder: boolean) {
  const isBuy = direction === 'buy';
  if (!isValueOrder) {
    return (
      quantity && {
        minAmount: quantity.minTrade,
        maxAmount: isBuy ? quantity.maxBuy : quantity.maxSell,
        maxOpenAmount: isBuy ? quantity.maxOpenBuy : quantity.maxOpenSell,
      }
    );
  }
  // How much may be held at all is told in coins alone.
  return (
    value && { minAmount: isBuy ? value.minBuy : value.minSell, maxAmount: isBuy ? value.maxBuy : value.maxSell, maxOpenAmount: Infinity }
  );
}

/**
 * Gives the limit's own details where they are known, and otherwise the general error for a
 * purchase.
 */
function getShortfall({ orderType, limitPrice, instrumentCurrency, pricePrecision }: Checked): CryptoOrderError {
  return orderType === 'LIMIT' && limitPrice && instrumentCurrency && pricePrecision
    ? { type: 'insufficientFundsLimitOrder', limitPrice, instrumentCurrency, pricePrecision }
    : { type: 'insufficientFundsBuy' };
}

export function validateFundsForCryptoOrder(order: Checked): CryptoOrderError | undefined {
  const { minAmount, maxAmount, maxOpenAmount } = order.limits;
  // A sale needs no funds, just something to sell.
  if (order.direction === 'sell') return order.canSell ? undefined : { type: 'notOwned' };
  // Comes before the check of room, so who lacks both hears of the money.
  if (order.freeFunds !== undefined && order.freeFunds <= 0) return getShortfall(order);
  // Room for 0.0005 with a minimum of 0.001 is as good as none. A negative room is reported as 0,
  // and a value order passes with its Infinity.
  if (maxOpenAmount <= 0 || maxOpenAmount < minAmount) return { type: 'buyLimitExceeded', max: Math.max(0, maxOpenAmount) };
  return maxAmount <= 0 || maxAmount < minAmount ? getShortfall(order) : undefined;
}

export function validateAmountLimitsForCryptoOrder(order: Checked): CryptoOrderError | undefined {
  const { limits, direction, isValueOrder, fixedAmount } = order;
  const { minAmount: min, maxAmount: max } = limits;
  if (direction === 'sell') {
    if (!order.canSell) return { type: 'notOwned' };
    // The last crumb may be sold.
    if (fixedAmount < min && fixedAmount !== max) return { type: 'amountTooLow', isValueOrder, min };
    // An amount of 0 gets past the line above when max is 0 as well, so it is refused here.
    return !fixedAmount || fixedAmount > max ? { type: 'amountTooHigh', isValueOrder, max } : undefined;
  }
  if (fixedAmount < min) return { type: 'amountTooLow', isValueOrder, min };
  if (fixedAmount <= max) return undefined;
  // Here even the smallest order is out of reach, so there is no available maximum worth telling.
  if (max < min) return getShortfall(order);
  return { type: 'insufficientFundsBuy', info: { direction, maxAvailableQuantity: max, isValueOrder } };
}
