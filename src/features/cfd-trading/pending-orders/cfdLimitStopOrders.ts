import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getCreateCfdLimitStopOrderLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import {
  useCreateCfdLimitStopQuantityOrder,
  useCreateCfdLimitStopValueOrder,
  useModifyCfdLimitStopQuantityOrder,
  useModifyCfdLimitStopValueOrder,
} from '@/features/trading/cfdOrderEndpoints';
import { requestOrReuseVolatileInstrumentConsent } from '@/features/trading/riskConfirmations';
import { type CfdPendingOrder, getCfdPendingOrder, getPendingOrdersForInstrument, isCfdPendingOrder } from '@/store/account/pendingOrders';
import { type Protection, keepUnheardChanges } from '../associatedOrders';
import {
  areFundsAndQuantityValidForCfdOrder,
  areFundsAndValueValidForCfdOrder,
  handleCommonCfdTradingError,
} from '../place-order/cfdOrderErrors';
import { getOpenedCfdTradeSourceUI, handleCfdUnexpectedError, onCfdTradeSuccess } from '../place-order/cfdTradeServices';
import { placeCfdOrder, runOnceUnderLoader } from '../place-order/placeCfdOrder';
import type { CfdTicket } from '../ticket/cfdTicket';
import { getCfdTradeScreenState, getCfdTradeLimitStopPrice, getSuggestedOrderValueLoggingValue } from '../ticket/cfdTradeStore';
import { describeWait } from './describeWait';
import { type Terms, getAmount, getOrderAsShown, getTerms, orderTerms } from './orderTerms';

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

function execute(ticker: string, { isValueOrder, amount, ...prices }: Terms, order?: CfdPendingOrder) {
  if (isValueOrder) {
    const body = { value: amount, ...prices };
    return order
      ? useModifyCfdLimitStopValueOrder.execute({ path: { humanId: order.humanId }, body })
      : useCreateCfdLimitStopValueOrder.execute({ body: { ticker, ...body } });
  }
  const body = { quantity: amount, ...prices };
  return order
    ? useModifyCfdLimitStopQuantityOrder.execute({ path: { orderId: order.orderId }, body })
    : useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker, ...body } });
}

async function change(
  wanted: Terms,
  order: CfdPendingOrder,
  { check, isHere }: { check: () => boolean; isHere: () => boolean },
): Promise<boolean> {
  if (!check()) return false;
  const { code: ticker, orderId } = order;
  const read = () => getTerms(getOrderAsShown(orderId) ?? order);
  const shown = read();
  // A number of units and a sum of money are never mixed.
  const isAmountChanged = wanted.amount !== shown.amount || wanted.isValueOrder !== shown.isValueOrder;
  const amount = isAmountChanged && { isValueOrder: wanted.isValueOrder, amount: wanted.amount };
  const result = await orderTerms.save(
    { orderId, ticker, terms: wanted },
    isHere,
    ({ terms }) => execute(ticker, terms, order),
    async () => {
      const terms = await keepUnheardChanges(wanted, read);
      const isAgreed = terms && (await requestOrReuseVolatileInstrumentConsent(ticker, isHere));
      return isAgreed ? { orderId, ticker, terms: { ...terms, ...amount } } : undefined;
    },
  );
  if (result && !result.ok) handleCommonCfdTradingError(result.error, ticker);
  return result?.ok === true;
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
    const wanted = { isValueOrder, amount: getTicketAmount(ticket), ...protection, targetPrice: limitStopPrice };
    const steps = { check, isHere, isConsentRequired: true };
    const isDone = order
      ? await change(wanted, order, steps)
      : await placeCfdOrder(
          { ticker, direction, quantity, value: isValueOrder ? orderValue : undefined, targetPrice: limitStopPrice },
          () => execute(ticker, wanted),
          steps,
        );
    if (!isDone) return;
    onCfdTradeSuccess(order ? 'modify-pending-order' : 'create');
    const placed = getPendingOrdersForInstrument(ticker, { sorted: true, direction })
      .filter(isCfdPendingOrder)
      .find(({ targetPrice }) => targetPrice === limitStopPrice);
    const wait = placed && describeWait({ ticker, direction, price: limitStopPrice, isStop: /STOP/.test(placed.type) });
    showToast([translate(order ? 'cfd.position.saved' : 'label.order-placed'), wait].filter(Boolean).join('. '));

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
