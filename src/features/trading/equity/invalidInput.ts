/*
 * Names the first field still missing for an order type, checking the amount, then the stop price,
 * then the limit price.
 */
import { getEquityTradeEnteredAmount, getEquityTradeOrderLimitPrice, getEquityTradeOrderStopPrice } from '../equityTradeSelectors';
import type { EquityTradeRoot } from '../equityTradeSlice';
import type { EquityOrderType } from './equityTicket';

export type InvalidInputField = 'quantity' | 'stop-price' | 'limit-price';

/** What the customer has to enter first. */
export const selectInvalidInput =
  (orderType: EquityOrderType) =>
  (state: EquityTradeRoot): InvalidInputField | undefined => {
    // Zero counts as missing, like undefined. A STOP_LIMIT order lacking everything yields
    // 'quantity', then 'stop-price', then 'limit-price' as each is filled.
    if (!getEquityTradeEnteredAmount(state, orderType)) return 'quantity';
    if ((orderType === 'STOP' || orderType === 'STOP_LIMIT') && !getEquityTradeOrderStopPrice(state)) return 'stop-price';
    if ((orderType === 'LIMIT' || orderType === 'STOP_LIMIT') && !getEquityTradeOrderLimitPrice(state)) return 'limit-price';
    return undefined;
  };
