import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getCreateCfdLimitStopOrderLoader } from '@/core/centralStore/loaders';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { getTradingDirectionFromNumber, getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrument, getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import {
  useCreateCfdLimitStopQuantityOrder,
  useCreateCfdLimitStopValueOrder,
  useModifyCfdLimitStopQuantityOrder,
  useModifyCfdLimitStopValueOrder,
} from '@/features/trading/cfdOrderEndpoints';
import { requestOrReuseVolatileInstrumentConsent } from '@/features/trading/riskConfirmations';
import { useGetCfdAccountTradingData } from '@/store/account/accountTradingData';
import { createChange as createIntent } from '@/store/account/createChange';
import { type CfdPendingOrder, getCfdPendingOrder, getPendingOrdersForInstrument, isCfdPendingOrder } from '@/store/account/pendingOrders';
import { type Protection, describeProtection, keepUnheardChanges } from '../associatedOrders';
import type { CfdTicket } from '../ticket/cfdTicket';
import { getCfdTradeScreenState, getCfdTradeLimitStopPrice, getSuggestedOrderValueLoggingValue } from '../ticket/cfdTradeStore';
import { describeWait } from '../ticket/describeWait';
import { getExistingPendingOrderPriceDistance } from '../ticket/protectiveOrders';
import {
  areFundsAndQuantityValidForCfdOrder,
  areFundsAndValueValidForCfdOrder,
  formatMoney,
  formatQuantity,
  handleCommonCfdTradingError,
} from './cfdOrderErrors';
import { getOpenedCfdTradeSourceUI, handleCfdUnexpectedError, onCfdTradeSuccess } from './cfdTradeServices';
import { placeCfdOrder, runOnceUnderLoader } from './placeCfdOrder';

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

/** All that an order is to be. */
type Terms = Protection & { isValueOrder: boolean; amount: number; targetPrice: number };
const termNames = ['isValueOrder', 'amount', 'targetPrice', 'takeProfit', 'stopLoss', 'trailingStopDistance'] as const;

function getTerms(order: CfdPendingOrder): Terms {
  const { limit, stop } = order.category === 'if-then' ? order : {};
  const digits = getInstrument(order.code)?.digitsPrecision ?? 0;
  return {
    isValueOrder: order.isValueOrder,
    amount: getAmount(order),
    targetPrice: order.targetPrice,
    takeProfit: limit?.targetPrice,
    stopLoss: stop?.targetPrice,
    trailingStopDistance: getExistingPendingOrderPriceDistance('trailing-stop', order, digits),
  };
}

/** In which terms the order is another one. */
function findDifferences(order: CfdPendingOrder, terms: Terms): readonly (keyof Terms)[] {
  const current = getTerms(order);
  return termNames.filter((name) => current[name] !== terms[name]);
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

type Change = { orderId: string; ticker: string; terms: Terms; changed: readonly (keyof Terms)[] };

const changes = createIntent({
  name: 'cfd-order-change',
  getSubject: ({ orderId }: Change) => orderId,
  describe({ ticker, terms: { isValueOrder, amount, targetPrice, ...protection } }) {
    const { currency = '', digitsPrecision = 2, fullName = ticker } = getInstrument(ticker) ?? {};
    const format = NumberFormatters.localised.currency['const-precision'](getCurrentTranslationLanguageCode(), currency, digitsPrecision);
    const what = translate(`cfd-trade.change.${getTradingDirectionFromNumber(amount)}`, {
      amount: isValueOrder ? formatMoney(Math.abs(amount)) : formatQuantity(Math.abs(amount), ticker),
      name: fullName,
      price: format(targetPrice),
    });
    return [what, ...describeProtection(ticker, protection)].join(', ');
  },
  async findTraces({ orderId, ticker, terms }) {
    const summary = await useGetCfdAccountTradingData.execute({ body: [] }, { staleAfterMs: 0 });
    if (!summary.ok || summary.data?.category !== 'cfd') return undefined;
    const { limitStop, ifThen } = summary.data;
    if ([limitStop, ifThen].some(({ unreadable }) => unreadable?.includes(ticker))) return undefined;
    const order = [...limitStop.items, ...ifThen.items].find((each) => each.orderId === orderId);
    // Filled, perhaps.
    if (!order) return [{ id: 'gone' }];
    return findDifferences(order, terms).length === 0 ? [{ id: orderId }] : [];
  },
  isIt: ({ orderId }, [trace]) => trace?.id === orderId,
  replacesEarlier: ({ terms, changed }, earlier) =>
    earlier.changed.every((name) => changed.includes(name) || terms[name] === earlier.terms[name]),
});

async function change(
  wanted: Terms,
  order: CfdPendingOrder,
  { check, isHere }: { check: () => boolean; isHere: () => boolean },
): Promise<boolean> {
  if (!check()) return false;
  const { code: ticker, orderId } = order;
  // Who leaves before it is sent counts on it all the same, but is asked nothing.
  let mayLeave = true;
  const pressWith = (terms: Terms) =>
    changes.press(
      { orderId, ticker, terms, changed: findDifferences(getCfdPendingOrder(orderId) ?? order, terms) },
      () => mayLeave || isHere(),
    );
  const read = () => {
    const current = getCfdPendingOrder(orderId);
    return current && getTerms(current);
  };
  const latest = await keepUnheardChanges(wanted, read, pressWith);
  if (!latest) return false;
  // A number of units and a sum of money are never mixed.
  const isAmountChanged = findDifferences(order, wanted).some((name) => name === 'amount' || name === 'isValueOrder');
  const terms = isAmountChanged ? { ...latest, isValueOrder: wanted.isValueOrder, amount: wanted.amount } : latest;
  const press = await pressWith(terms);
  if (!press) return false;
  if (!(await requestOrReuseVolatileInstrumentConsent(ticker, () => isHere() && press.isWanted()))) {
    mayLeave = false;
    press.tellIfLeft();
    return false;
  }
  const result = await press.send(() => {
    mayLeave = false;
    return execute(ticker, terms, order);
  });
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
    showToast([translate(order ? 'cfd.position.saved' : 'cfd.order.waits'), wait].filter(Boolean).join('. '));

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
