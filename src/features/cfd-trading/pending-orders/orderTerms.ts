import { translate } from '@/core/l10n/translate';
import { getTradingDirectionFromNumber, getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { formatInstrumentPrice } from '@/features/instruments/instrumentFormatters';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useGetCfdAccountTradingData } from '@/store/account/accountTradingData';
import { type CfdPendingOrder, getCfdPendingOrder, useCfdPendingOrder } from '@/store/account/pendingOrders';
import { createSetting } from '@/store/intents/createSetting';
import { type Protection, describeProtection } from '../associatedOrders';
import { formatMoney, formatQuantity } from '../place-order/cfdOrderErrors';
import { getExistingPendingOrderPriceDistance } from '../stop-loss-and-take-profit/protectiveOrders';

/** All that an order which waits is to be. */
export type Terms = Protection & { isValueOrder: boolean; amount: number; targetPrice: number };
const names = ['isValueOrder', 'amount', 'targetPrice', 'takeProfit', 'stopLoss', 'trailingStopDistance'] as const;

export const getAmount = ({ isValueOrder, value, quantity }: CfdPendingOrder): number => (isValueOrder ? value : quantity) ?? 0;

export function getTerms(order: CfdPendingOrder): Terms {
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

/** What a change without an answer makes of an order. */
function overlay(order: CfdPendingOrder, { isValueOrder, amount, targetPrice, ...protection }: Terms): CfdPendingOrder {
  const { takeProfit, stopLoss, trailingStopDistance: distance } = protection;
  const getLeg = (price: number | undefined) => (price ? { humanId: '', targetPrice: price } : undefined);
  return {
    ...order,
    ...{ category: 'if-then', type: 'TRIGGER-LIMIT', isValueOrder, targetPrice },
    value: isValueOrder ? amount : undefined,
    quantity: isValueOrder ? undefined : amount,
    limit: getLeg(takeProfit),
    stop: getLeg(stopLoss),
    trailingStop: getLeg(distance && targetPrice - getTradingDirectionalValue(distance, getTradingDirectionFromNumber(amount))),
  };
}

type Change = { orderId: string; ticker: string; terms: Terms };

export const orderTerms = createSetting({
  name: 'cfd-order-change',
  getSubject: ({ orderId }: Change) => orderId,
  describe({ ticker, terms: { isValueOrder, amount, targetPrice, ...protection } }) {
    const instrument = getInstrument(ticker);
    const what = translate(`cfd-trade.change.${getTradingDirectionFromNumber(amount)}`, {
      amount: isValueOrder ? formatMoney(Math.abs(amount)) : formatQuantity(Math.abs(amount), ticker),
      name: instrument?.fullName ?? ticker,
      price: formatInstrumentPrice(instrument, targetPrice),
    });
    return [what, ...describeProtection(ticker, protection)].join(', ');
  },
  async isSo({ orderId, ticker, terms }) {
    const summary = await useGetCfdAccountTradingData.execute({ body: [] }, { staleAfterMs: 0 });
    if (!summary.ok || summary.data?.category !== 'cfd') return undefined;
    const { limitStop, ifThen } = summary.data;
    if ([limitStop, ifThen].some(({ unreadable }) => unreadable?.includes(ticker))) return undefined;
    const order = [...limitStop.items, ...ifThen.items].find((each) => each.orderId === orderId);
    // Filled, perhaps.
    if (!order) return 'gone';
    const current = getTerms(order);
    return names.every((name) => current[name] === terms[name]);
  },
});

/** As the ticket begins with it: what was last asked for and has no answer yet stands in place of what the order has. */
export function getOrderAsShown(orderId: string): CfdPendingOrder | undefined {
  const order = getCfdPendingOrder(orderId);
  const unanswered = orderTerms.getUnanswered(orderId);
  return order && unanswered ? overlay(order, unanswered.terms) : order;
}

export function useOrderAsShown(orderId = '') {
  const order = useCfdPendingOrder(orderId);
  const unanswered = orderTerms.useUnanswered(orderId);
  return { order: order && unanswered ? overlay(order, unanswered.terms) : order, isConfirmed: !unanswered };
}
