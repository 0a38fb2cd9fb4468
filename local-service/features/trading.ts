/*
 * Answers the requests around share and fund orders: costs, limits, checking, placing and
 * cancelling them, and the pots that pay for them. A request body is first brought into one order
 * shape, whether it names a quantity or a value, and that order goes on to the pricing and order
 * modules. A negative quantity is a sale. Placing starts with the same check that validating runs,
 * and both placing and cancelling read the account summary afterwards, so the order of those steps
 * matters. The one thing remembered here is which accounts have dismissed the awareness notice.
 */
import type { z } from 'zod';
import type { EquityCreateOrderResponseSchema, InstrumentSettings } from '@/core/schemas/orders';
import { floor } from '@/core/util/rounding';
import {
  createEquityQuantityOrder,
  createEquityValueOrder,
  getEquityQuantityOrderCosts,
  getEquityValueOrderCosts,
  useCancelEquityQuantityPendingOrder,
  useCancelEquityValuePendingOrder,
  useGetEquityInstrumentLockedQuantities,
  useGetEquityQuantityOrderLimits,
  useGetEquityValueOrderLimits,
  useGetOrderFees,
  useGetPotsMoveFundsLimits,
  validateEquityQuantityOrder,
  validateEquityValueOrder,
} from '@/features/trading/equityOrderEndpoints';
import {
  useDismissNonAppropriatenessTestAwareness,
  useGetNonAppropriatenessTestAwarenessStatus,
  useLogNonAppropriatenessTestAwarenessShown,
} from '@/features/trading/nonAppropriatenessTestEndpoints';
import { getInvestSummary, getWallets } from '../accountSummaries';
import { convert, getRate } from '../currencies';
import type { Account } from '../customers';
import { getListing } from '../listings';
import { getAffordableQuantity, getLeastQuantity, priceOrder } from '../orderCosts';
import {
  type NewOrder,
  cancelOrder,
  checkOrder,
  getLockedQuantities,
  getOrderPrice,
  getSellable,
  placeOrder,
  refuseRestricted,
} from '../orders';
import { Refusal, type Service } from '../service';

/** At the market, the rest is kept for a price that moves. */
const MOST_OF_FUNDS_AT_MARKET = 0.95;
/** Of one instrument, in pounds. */
const MOST_HELD = 1_000_000;

type QuantityBody = Parameters<typeof createEquityQuantityOrder.execute>[0]['body'];
type ValueBody = Parameters<typeof createEquityValueOrder.execute>[0]['body'];

/** Orders for shares and funds: what they may come to, what they cost, and placing and cancelling them. */
export function answerTrading(service: Service): void {
  const toOrder = (body: QuantityBody | ValueBody): NewOrder => {
    const { instrumentCode: ticker, timeValidity, enabledExtendedMarketHours } = body;
    const common = { ticker, timeValidity, enabledExtendedMarketHours };
    // The presence of value is what tells the two bodies apart. Such an order carries no quantity
    // or set prices and counts as a market order.
    if ('value' in body) return { ...common, type: 'MARKET', currency: body.currency, value: body.value };
    const { orderType: type, currencyCode: currency, quantity, limitPrice, stopPrice } = body;
    return { ...common, type, currency, quantity, limitPrice, stopPrice };
  };
  // A currency without a wallet counts as 0, and so does a pot below zero, so no limit turns
  // negative.
  const getFunds = (account: Account, currency: string) => Math.max(0, getWallets(service, account)[currency]?.investPot ?? 0);
  // Purchases are priced at the ask and sales at the bid. Without a price the result is 0, which
  // callers must expect.
  const getPrice = (ticker: string, isSale = false) => service.market.getPrice(ticker)?.[isSale ? 'bid' : 'ask'] ?? 0;

  const getExchangeRate = (ticker: string, currency: string) => {
    // An unlisted ticker is taken to be in the asked currency, so it gives null like an order that
    // needs no conversion.
    const own = getListing(ticker)?.currency ?? currency;
    return own === currency ? null : { fromCurrency: own, rate: getRate(own, currency), toCurrency: currency };
  };
  const getCosts = (order: NewOrder, currency: string) => {
    const price = getOrderPrice(service, order);
    const { quantity, sharesValue, costs, total } = priceOrder({ ticker: order.ticker, currency, price }, order);
    return { quantity, sharesValue, costs, total, exchangeRate: getExchangeRate(order.ticker, currency) };
  };
  service.answer(getEquityQuantityOrderCosts, ({ body }) => {
    const { sharesValue: orderValue, costs, total, exchangeRate } = getCosts(toOrder(body), body.currencyCode);
    return { orderValue, costs, total, exchangeRate };
  });
  service.answer(getEquityValueOrderCosts, ({ body }) => {
    const { quantity: orderQuantity, ...costs } = getCosts(toOrder(body), body.currency);
    return { orderQuantity, ...costs };
  });

  const getLimits = (account: Account, ticker: string, currency: string, price: number): InstrumentSettings => {
    const listing = getListing(ticker);
    const precision = listing?.quantityPrecision ?? 6;
    const terms = { ticker, currency, price };
    const maxSell = getSellable(service, account, ticker);
    const getMaxBuy = (funds: number) => (terms.price > 0 ? getAffordableQuantity(terms, funds) : 0);
    const funds = getFunds(account, currency);
    // The 1,000,000 pounds are converted into the instrument's currency and divided by the price:
    // at 8 pounds a share that is 125,000. A price of 0 can't be divided by, so the purchase
    // limits become 0 and minTrade 1.
    const most = terms.price > 0 ? floor(convert(MOST_HELD, 'GBP', listing?.currency ?? 'GBP') / terms.price, precision) : 0;
    return {
      code: ticker,
      maxBuy: getMaxBuy(funds),
      maxMarketOrderBuy: getMaxBuy(funds * MOST_OF_FUNDS_AT_MARKET),
      maxSell,
      maxOpenBuy: most,
      maxOpenSell: maxSell,
      minTrade: terms.price > 0 ? getLeastQuantity(terms) : 1,
    };
  };
  service.answer(useGetEquityQuantityOrderLimits, ({ account, body: { ticker, currencyCode, orderType, targetPrice } }) => {
    // A purchase of 1 is enough here, since the limits need just the price. A STOP order takes the
    // target as its stop price, other types as their limit price, and a target of 0 counts as
    // none.
    const order = { ticker, type: orderType, quantity: 1, [orderType === 'STOP' ? 'stopPrice' : 'limitPrice']: targetPrice || undefined };
    const limits = getLimits(account, ticker, currencyCode, getOrderPrice(service, order));
    return orderType === 'MARKET' ? limits : { ...limits, maxMarketOrderBuy: undefined };
  });
  service.answer(useGetEquityValueOrderLimits, ({ account, query }) => {
    const [ticker, currency] = [query.get('instrumentCode') ?? '', query.get('currencyCode') ?? account.currencyCode];
    const maxSellQuantity = getSellable(service, account, ticker);
    // The holding is priced as a sale, hence the bid and the minus sign.
    const worth = priceOrder({ ticker, currency, price: getPrice(ticker, true) }, { quantity: -maxSellQuantity }).sharesValue;
    // One pound in the asked currency, or 1 of that currency where rounding down leaves nothing. A
    // holding worth less, say 0.40, lowers minSell to 0.40, so the limits still let it be sold.
    const least = floor(convert(1, 'GBP', currency)) || 1;
    return {
      minBuy: least,
      maxBuy: getFunds(account, currency),
      minSell: Math.min(least, worth),
      maxSell: worth,
      maxSellQuantity,
      sellThreshold: 0,
    };
  });

  const check = (account: Account, order: NewOrder) => {
    const { ticker, currency = account.currencyCode, quantity = 0, value = 0 } = order;
    // Restricted accounts are refused purchases here; a sale has a sum below zero and goes past.
    if (quantity + value > 0) refuseRestricted(service, account);
    checkOrder(service, account, order);
    const funds = getFunds(account, currency);
    const { total } = priceOrder({ ticker, currency, price: getPrice(ticker) }, { quantity });
    // Value orders leave here because their quantity is 0, and so do sales and orders that aren't
    // of type MARKET.
    if (order.type !== 'MARKET' || quantity <= 0 || total <= funds * MOST_OF_FUNDS_AT_MARKET) return;
    // With 100 in funds and a total of 97, the 95 allowed are exceeded. 97 / 0.95 is about 102.11,
    // less 100 leaves 2.11, rounded up to a deposit of 3; 95% of 103 then covers the 97.
    const depositAmount = Math.ceil(total / MOST_OF_FUNDS_AT_MARKET - funds);
    const percent = String(100 * MOST_OF_FUNDS_AT_MARKET);
    throw new Refusal(400, { code: 'BusinessException', context: { type: 'InsufficientFreeForStocksBuy', depositAmount, percent } });
  };
  service.answer(validateEquityQuantityOrder, ({ account, body }) => check(account, toOrder(body)));
  service.answer(validateEquityValueOrder, ({ account, body }) => check(account, toOrder(body)));

  const create = async (account: Account, order: NewOrder): Promise<z.input<typeof EquityCreateOrderResponseSchema>> => {
    // Checked again, as nothing ties this request to an earlier validation.
    check(account, order);
    const { id: orderId } = await placeOrder(service, account, order);
    return { account: getInvestSummary(service, account), orderId };
  };
  service.answer(createEquityQuantityOrder, ({ account, body }) => create(account, toOrder(body)));
  service.answer(createEquityValueOrder, ({ account, body }) => create(account, toOrder(body)));

  const cancel = (account: Account, id: string) => {
    cancelOrder(service, account, id);
    return getInvestSummary(service, account);
  };
  service.answer(useCancelEquityQuantityPendingOrder, ({ account, path }) => cancel(account, path.id));
  service.answer(useCancelEquityValuePendingOrder, ({ account, path }) => cancel(account, path.id));

  service.answer(useGetEquityInstrumentLockedQuantities, ({ account, query }) =>
    getLockedQuantities(service, account, query.get('ticker')),
  );

  service.answer(useGetOrderFees, () => ({}));
  service.answer(useGetPotsMoveFundsLimits, ({ account }) =>
    Object.fromEntries(
      Object.entries(getWallets(service, account)).map(([currency, { investPot, spendingPot }]) => [
        currency,
        { investPot: Math.max(0, investPot), spendingPot: Math.max(0, spendingPot) },
      ]),
    ),
  );
  // Simple shares and funds: German customers are told once more each time, until they want no more of it.
  const informed = new Set<number>();
  service.answer(useGetNonAppropriatenessTestAwarenessStatus, ({ account }) => ({ shouldShow: !informed.has(account.id) }));
  // Showing the notice leaves the set untouched, so just a dismissal ends it.
  service.answer(useLogNonAppropriatenessTestAwarenessShown, () => {});
  service.answer(useDismissNonAppropriatenessTestAwareness, ({ account }) => void informed.add(account.id));
}
