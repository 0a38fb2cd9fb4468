/*
 * Checks an order that is about to be sent against limits and funds, and returns the first error
 * found or undefined. A sale and a buy take separate paths: a sale is measured by the holding, a
 * buy by the funds and by how much may be held. The order of the checks decides which message the
 * customer sees.
 */
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import {
  type EquityOrderPayloadInfo,
  type EquityTicket,
  getCurrentData,
  getFreeFunds,
  getOrderLimits,
  isSentByValue,
} from './equityTicket';

export type EquityOrderError =
  | { type: 'amountTooLow'; isValueOrder: boolean; min: number }
  | { type: 'amountTooHigh'; isValueOrder: boolean; max: number }
  | { type: 'exceedingSingleQuantityOrderPercent'; percent: number }
  | { type: 'insufficientFundsBuy'; info?: { direction: TradingDirection; maxAvailableQuantity: number; isValueOrder: boolean } }
  | { type: 'buyLimitExceeded'; max: number }
  | { type: 'notOwned' };

type Context = {
  /** Whether the account holds any of it that can be sold. */
  hasQuantityToSell: boolean;
  /** Of the free money, what one order at a price of its own may take. 0: any part. */
  maxBuyPercent: number;
};

/** The first thing that is wrong with it. Where limits or funds aren't known, the service decides. */
export function checkEquityOrder(
  ticket: EquityTicket,
  { type, payload }: EquityOrderPayloadInfo,
  { hasQuantityToSell, maxBuyPercent }: Context,
): EquityOrderError | undefined {
  const { direction } = ticket;
  const isValueOrder = type === 'value';
  // A sale has a negative amount in its payload, such as -20, while limits are positive.
  const amount = Math.abs(type === 'value' ? payload.value : payload.quantity);
  const limits = getOrderLimits(ticket, type);
  const freeFunds = getFreeFunds(ticket);

  if (direction === 'sell') {
    if (!hasQuantityToSell || limits?.maxAmount === 0) return { type: 'notOwned' };
    // Less than the minimum may be sold if it is everything: with a minimum of 0.1 and a holding
    // of 0.05, 0.05 isn't below the maximum and passes.
    if (limits && amount < limits.minAmount && amount < limits.maxAmount)
      return { type: 'amountTooLow', isValueOrder, min: limits.minAmount };
    return amount === 0 || (limits && amount > limits.maxAmount)
      ? { type: 'amountTooHigh', isValueOrder, max: limits?.maxAmount ?? 0 }
      : undefined;
  }

  if (limits) {
    const { minAmount, maxAmount, maxOpenAmount } = limits;
    if (amount < minAmount) return { type: 'amountTooLow', isValueOrder, min: minAmount };
    if (amount > maxAmount) {
      // Not even the smallest order is affordable, so no largest possible amount is offered.
      if (maxAmount < minAmount) return { type: 'insufficientFundsBuy' };
      const { value } = getCurrentData(ticket);
      // If the order's value fits the free funds, money isn't what is short: 12.4 shares at 8 are
      // 99.2 of 100.37, so the percentage is named. Unknown funds count as -1, which no such value
      // fits.
      const isPercentToBlame =
        ticket.orderType !== 'MARKET' && !isSentByValue(ticket) && maxBuyPercent > 0 && value !== undefined && value <= (freeFunds ?? -1);
      if (isPercentToBlame) return { type: 'exceedingSingleQuantityOrderPercent', percent: maxBuyPercent };
      return { type: 'insufficientFundsBuy', info: { direction, maxAvailableQuantity: maxAmount, isValueOrder } };
    }
    // A value order isn't compared with this limit by its amount, just refused where too little or
    // nothing may still be opened.
    if (maxOpenAmount <= 0 || maxOpenAmount < minAmount || (!isValueOrder && amount > maxOpenAmount)) {
      return { type: 'buyLimitExceeded', max: maxOpenAmount };
    }
  }
  // Comes last, so that a more exact error goes first. Unknown funds raise none.
  return freeFunds !== undefined && freeFunds <= 0 ? { type: 'insufficientFundsBuy' } : undefined;
}
