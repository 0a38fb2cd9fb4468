/*
 * Places CFD orders at the market, either for a quantity or for an amount of money, and follows a
 * placed one with a confirmation flyout and an analytics event. The open ticket comes in through
 * createMarketOrderFromCfdTradeState, which reads it once, takes the loader and builds the order.
 * The two typed exports take such an order from there, and both are the one function place. That
 * function hands placeCfdOrder two closures, one to check and one to send, and does its follow-up
 * only when a placed order comes back. Amounts stay unsigned on the way and get their sign from
 * the direction when they are sent or shown.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getCreateCfdLimitStopOrderLoader } from '@/core/centralStore/loaders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { useCreateCfdMarketQuantityOrder, useCreateCfdMarketValueOrder } from '@/features/trading/cfdOrderEndpoints';
import { openCfdOrderSuccessFlyout } from '@/features/trading/cfdOrderSuccess';
import { getPosition } from '@/store/account/positions';
import { getCfdTradeScreenState, getSuggestedOrderValueLoggingValue } from '../ticket/cfdTradeStore';
import { areFundsAndQuantityValidForCfdOrder, areFundsAndValueValidForCfdOrder } from './cfdOrderErrors';
import { getOpenedCfdTradeSourceUI, handleCfdUnexpectedError, onCfdTradeSuccess } from './cfdTradeServices';
import { placeCfdOrder, runOnceUnderLoader } from './placeCfdOrder';

type Terms = {
  /** That the customer saw. Without one nothing is sent. */
  currentPrice: number;
  // From that price, without sign
  limitDistance?: number;
  stopDistance?: number;
  trailingStopDistance?: number;
};
type Order = Terms & { ticker: string; direction: TradingDirection };
/** Amounts are without sign. */
type QuantityOrder = Order & { isValueOrder: false; quantity: number; initialSuggestedQuantity?: number };
/**
 * The estimate isn't sent to the service, which gets only the value. It goes to placeCfdOrder as
 * the quantity by which a position can be recognised as this order's.
 */
type ValueOrder = Order & { isValueOrder: true; value: number; initialSuggestedValue?: number; estimatedQuantity?: number };
type Origin = {
  /** Who has left before it was sent wants it no more. */
  isHere: () => boolean;
  onPlaced?: () => void;
};

function send(order: QuantityOrder | ValueOrder) {
  const { ticker, direction, currentPrice, limitDistance, stopDistance, trailingStopDistance } = order;
  // The price goes to the service as targetPrice, but not into the order that placeCfdOrder gets.
  // There a targetPrice would mark the order as one that still waits for its price.
  const terms = { limitDistance, stopDistance, trailingStopDistance, targetPrice: currentPrice };
  return order.isValueOrder
    ? useCreateCfdMarketValueOrder.execute({ body: { ticker, value: getTradingDirectionalValue(order.value, direction), ...terms } })
    : useCreateCfdMarketQuantityOrder.execute({
        body: { instrumentCode: ticker, quantity: getTradingDirectionalValue(order.quantity, direction), ...terms },
      });
}

/** Says whether it was placed. */
type Place<Order> = (order: Order, sourceUI: string, associatedOrderLoggingValue: object, origin: Origin) => Promise<boolean>;

const place: Place<QuantityOrder | ValueOrder> = async (order, sourceUI, associatedOrderLoggingValue, { isHere, onPlaced }) => {
  const { ticker, direction, currentPrice } = order;
  // A price of 0 stops the order just as a missing one does. No alert is shown here.
  if (!currentPrice) return false;
  // Read before anything is awaited, because the ticket it comes from may be closed by the time
  // the event is logged.
  const suggestion = getSuggestedOrderValueLoggingValue();
  const terms = { ticker, direction, sourceUI };
  // Without an estimate the quantity is 0. No position then passes for this order, as its
  // difference would have to be below 5% of 0.
  const placed = await placeCfdOrder(
    order.isValueOrder
      ? { ticker, direction, quantity: order.estimatedQuantity ?? 0, value: order.value }
      : { ticker, direction, quantity: order.quantity },
    () => send(order),
    {
      isHere,
      // Shows its own alert and logs the error when it fails, so a false result needs no further
      // message here.
      check: () =>
        order.isValueOrder
          ? areFundsAndValueValidForCfdOrder({ ...terms, value: order.value, action: 'create-market-value' })
          : areFundsAndQuantityValidForCfdOrder({ ...terms, quantity: order.quantity, action: 'create-market-quantity' }),
      isConsentRequired: true,
    },
  );
  if (!placed) return false;
  onPlaced?.();
  const { positionId, executedPrice } = placed;
  // An order for money learns its quantity only from the answer, where a sale is negative. The
  // sign is dropped because the flyout applies the direction again: a sale answered with -3
  // becomes 3 here. Without a quantity in the answer it is 0.
  const quantity = order.isValueOrder ? Math.abs(placed.quantity ?? 0) : order.quantity;
  void openCfdOrderSuccessFlyout({
    ticker,
    quantity: getTradingDirectionalValue(quantity, direction),
    price: executedPrice,
    ppl: getPosition(positionId)?.ppl,
    showRateOurAppBanner: false,
    action: 'create',
  });
  // Later spreads win where keys are the same, so the suggestion read at the start has the last
  // word.
  AmplitudeLogger.logEvent('trade-cfd', {
    ...getInstrumentBaseLoggingPropsForTicker(ticker),
    ...createExchangeBaseLoggingPropsForInstrument(ticker),
    ...associatedOrderLoggingValue,
    ...{ direction, positionId, currentPrice, isModifying: false, sourceUI },
    ...(order.isValueOrder
      ? { tradeBy: 'value', value: order.value, isSuggestedValueUsed: order.value === order.initialSuggestedValue }
      : { tradeBy: 'quantity', quantity, isSuggestedQuantityUsed: order.quantity === order.initialSuggestedQuantity }),
    ...suggestion,
  });
  return true;
};

/**
 * One function under two narrower types, so that a caller can't pass a value where a quantity is
 * meant.
 */
export const createMarketQuantityOrder: Place<QuantityOrder> = place;
export const createMarketValueOrder: Place<ValueOrder> = place;

/** What the open ticket says, at the market. */
export async function createMarketOrderFromCfdTradeState(extra: Terms): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return handleCfdUnexpectedError('missing cfdTradeState');
  const { ticker, direction, isValueOrder, orderValue, quantity, associatedOrderLoggingValue } = ticket;
  const sourceUI = getOpenedCfdTradeSourceUI(ticket);
  // An amount of 0 counts as missing too. Only the amount the ticket is entered by is looked at.
  if (!(isValueOrder ? orderValue : quantity)) return handleCfdUnexpectedError(isValueOrder ? 'missing orderValue' : 'missing quantity');
  await runOnceUnderLoader(getCreateCfdLimitStopOrderLoader(ticker), async (isHere) => {
    // place calls onPlaced before it opens the success flyout, so the ticket's modals are closed
    // first.
    const origin = { isHere, onPlaced: () => onCfdTradeSuccess('create') };
    const order = { ticker, direction, ...extra };
    if (isValueOrder) {
      const { initialSuggestedValue } = ticket;
      // In a ticket by value the quantity is only what the money should buy, so it goes along as
      // the estimate.
      const amount = { isValueOrder, value: orderValue, initialSuggestedValue, estimatedQuantity: quantity };
      await createMarketValueOrder({ ...order, ...amount }, sourceUI, associatedOrderLoggingValue, origin);
    } else {
      const { initialSuggestedQuantity } = ticket;
      const amount = { isValueOrder, quantity, initialSuggestedQuantity };
      await createMarketQuantityOrder({ ...order, ...amount }, sourceUI, associatedOrderLoggingValue, origin);
    }
  });
}
