import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getCreateCfdLimitStopOrderLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrument, getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import {
  useCreateCfdLimitStopQuantityOrder,
  useCreateCfdLimitStopValueOrder,
  useModifyCfdLimitStopQuantityOrder,
  useModifyCfdLimitStopValueOrder,
} from '@/features/trading/cfdOrderEndpoints';
import { requestOrReuseVolatileInstrumentConsent } from '@/features/trading/riskConfirmations';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { type CfdPendingOrder, getCfdPendingOrder } from '@/store/account/pendingOrders';
import type { CfdTicket } from '../ticket/cfdTicket';
import { getCfdTradeScreenState, getCfdTradeLimitStopPrice, getSuggestedOrderValueLoggingValue } from '../ticket/cfdTradeStore';
import { getExistingPendingOrderPriceDistance } from '../ticket/protectiveOrders';
import { areFundsAndQuantityValidForCfdOrder, areFundsAndValueValidForCfdOrder, handleCommonCfdTradingError } from './cfdOrderErrors';
import { getOpenedCfdTradeSourceUI, handleCfdUnexpectedError, onCfdTradeSuccess } from './cfdTradeServices';
import { placeCfdOrder, runOnceUnderLoader } from './placeCfdOrder';

/** Prices, but for the distance of a trailing stop. What is left out isn't there afterwards. */
type Protection = { takeProfit?: number; stopLoss?: number; trailingStopDistance?: number };

function execute(
  { ticker, direction, isValueOrder, orderValue, quantity }: CfdTicket,
  prices: Protection & { targetPrice: number },
  order?: CfdPendingOrder,
) {
  if (isValueOrder) {
    const body = { value: getTradingDirectionalValue(orderValue, direction), ...prices };
    return order
      ? useModifyCfdLimitStopValueOrder.execute({ path: { humanId: order.humanId }, body })
      : useCreateCfdLimitStopValueOrder.execute({ body: { ticker, ...body } });
  }
  const body = { quantity: getTradingDirectionalValue(quantity, direction), ...prices };
  return order
    ? useModifyCfdLimitStopQuantityOrder.execute({ path: { orderId: order.orderId }, body })
    : useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker, ...body } });
}

const getAmount = ({ isValueOrder, value, quantity }: CfdPendingOrder): number => (isValueOrder ? value : quantity) ?? 0;
const getTicketAmount = ({ isValueOrder, orderValue, quantity, direction }: CfdTicket): number =>
  getTradingDirectionalValue(isValueOrder ? orderValue : quantity, direction);

/** Who has little free must still be able to make an order smaller, or safer. */
function takesNoMore(ticket: CfdTicket, targetPrice: number, order: CfdPendingOrder): boolean {
  const [before, after] = [getAmount(order), getTicketAmount(ticket)];
  const getWorth = (amount: number, price: number) => Math.abs(amount) * (ticket.isValueOrder ? 1 : price);
  return (
    order.isValueOrder === ticket.isValueOrder && before * after > 0 && getWorth(after, targetPrice) <= getWorth(before, order.targetPrice)
  );
}

/** Whether the order is as it was sent. */
function isAsSent(order: CfdPendingOrder | undefined, ticket: CfdTicket, prices: Protection & { targetPrice: number }): boolean {
  const precision = getInstrument(ticket.ticker)?.digitsPrecision;
  if (!order || precision === undefined) return false;
  const { limit, stop } = order.category === 'if-then' ? order : {};
  return (
    order.targetPrice === prices.targetPrice &&
    order.isValueOrder === ticket.isValueOrder &&
    getAmount(order) === getTicketAmount(ticket) &&
    limit?.targetPrice === prices.takeProfit &&
    stop?.targetPrice === prices.stopLoss &&
    getExistingPendingOrderPriceDistance('trailing-stop', order, precision) === prices.trailingStopDistance
  );
}

/** Sent twice it would be the same: no trace of it has to be looked for. */
async function change(
  ticket: CfdTicket,
  prices: Protection & { targetPrice: number },
  order: CfdPendingOrder,
  { check, isHere }: { check: () => boolean; isHere: () => boolean },
): Promise<boolean> {
  const session = getSessionStamp();
  const isWanted = () => isCurrentSession(session) && isHere();
  if (!check() || !(await requestOrReuseVolatileInstrumentConsent(ticket.ticker, isWanted)) || !isWanted()) return false;
  const result = await execute(ticket, prices, order);
  if (!result.ok && isOutcomeUnknown(result.error)) await fetchAccountTradingData();
  if (!isCurrentSession(session)) return false;
  if (result.ok || (isOutcomeUnknown(result.error) && isAsSent(getCfdPendingOrder(order.orderId), ticket, prices))) return true;
  handleCommonCfdTradingError(result.error, ticket.ticker);
  return false;
}

/** Sends the ticket as it is now, whatever becomes of it meanwhile. */
async function sendLimitStopOrder(ticket: CfdTicket, protection: Protection, order?: CfdPendingOrder): Promise<void> {
  const { ticker, direction, isValueOrder, orderValue, quantity, associatedOrderLoggingValue } = ticket;
  const limitStopPrice = getCfdTradeLimitStopPrice();
  const suggestion = getSuggestedOrderValueLoggingValue();
  const sourceUI = getOpenedCfdTradeSourceUI(ticket);
  const mode = order ? 'modify' : 'create';
  const needsNoFunds = !!order && !!limitStopPrice && takesNoMore(ticket, limitStopPrice, order);
  const terms = { ticker, direction, sourceUI, limitStopPrice, needsNoFunds };
  const check = () =>
    isValueOrder
      ? areFundsAndValueValidForCfdOrder({ ...terms, value: orderValue, action: `${mode}-limit-stop-value` })
      : areFundsAndQuantityValidForCfdOrder({ ...terms, quantity, action: `${mode}-limit-stop-quantity` });

  await runOnceUnderLoader(getCreateCfdLimitStopOrderLoader(ticker), async (isHere) => {
    if (!limitStopPrice) return;
    const prices = { ...protection, targetPrice: limitStopPrice };
    const steps = { check, isHere, isConsentRequired: true };
    const isDone = order
      ? await change(ticket, prices, order, steps)
      : await placeCfdOrder(
          { ticker, direction, quantity, value: isValueOrder ? orderValue : undefined, targetPrice: limitStopPrice },
          () => execute(ticket, prices),
          steps,
        );
    if (!isDone) return;
    // A change may be done after its customer has left.
    if (isHere()) onCfdTradeSuccess(order ? 'modify-pending-order' : 'create');
    showToast(translate(order ? 'cfd.position.saved' : 'cfd.order.waits'));

    const { initialSuggestedQuantity, initialSuggestedValue } = ticket;
    AmplitudeLogger.logEvent('pending-order-cfd', {
      ...getInstrumentBaseLoggingPropsForTicker(ticker),
      ...createExchangeBaseLoggingPropsForInstrument(ticker),
      ...associatedOrderLoggingValue,
      sourceUI,
      tradeBy: isValueOrder ? 'value' : 'quantity',
      ...(isValueOrder ? { value: orderValue } : { quantity }),
      direction,
      type: 'LIMIT-STOP',
      limitStopPrice,
      tpPrice: protection.takeProfit,
      slPrice: protection.stopLoss,
      tsDistance: protection.trailingStopDistance,
      isModifying: !!order,
      ...(order
        ? { pendingOrderId: order.orderId }
        : isValueOrder
          ? { suggestedValue: initialSuggestedValue, isSuggestedValueUsed: initialSuggestedValue === orderValue }
          : { suggestedQuantity: initialSuggestedQuantity, isSuggestedQuantityUsed: initialSuggestedQuantity === quantity }),
      ...suggestion,
    });
  });
}

/** An order that waits for the ticket's price. */
export async function createCfdLimitStopOrder(protection: Protection): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (ticket) await sendLimitStopOrder(ticket, protection);
  else handleCfdUnexpectedError('missing cfdTradeState');
}

/** One that has gone meanwhile, or that is for another instrument, is left alone. */
export async function modifyCfdLimitStopOrder({ orderId, ...protection }: Protection & { orderId: string }): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return handleCfdUnexpectedError('missing cfdTradeState');
  const order = getCfdPendingOrder(orderId);
  if (order?.code === ticket.ticker) await sendLimitStopOrder(ticket, protection, order);
}
