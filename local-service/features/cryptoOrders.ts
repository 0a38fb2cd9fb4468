/*
 * Answers requests about coin orders: limits, reviews, validation, creation, cancelling, suggested
 * amounts and locked quantities. Amounts are signed throughout, negative for a sale, and an order
 * carries either a value or a quantity. Limits and reviews price an order without placing it.
 * Validation and creation turn the request into a NewOrder and pass through the same check, so
 * both refuse for the same reasons.
 */
import { floor } from '@/core/util/rounding';
import {
  type CryptoOrderLimitsRequestSchema,
  useCancelCryptoPendingOrder,
  useCreateCryptoQuantityOrder,
  useCreateCryptoValueOrder,
  useGetCryptoInstrumentLockedQuantities,
  useGetCryptoOrderSuggestedAmounts,
  useGetCryptoQuantityOrderLimits,
  useGetCryptoQuantityOrderReview,
  useGetCryptoValueOrderLimits,
  useGetCryptoValueOrderReview,
  useValidateCryptoQuantityOrder,
  useValidateCryptoValueOrder,
} from '@/features/trading/cryptoOrderEndpoints';
import { getCryptoSummary, getWallets } from '../accountSummaries';
import type { Account } from '../customers';
import { getAffordableQuantity, priceOrder } from '../orderCosts';
import { type NewOrder, cancelOrder, checkOrder, getLockedQuantities, getSellable, placeOrder, refuseRestricted } from '../orders';
import { Refusal, type Service } from '../service';

/** Less isn't worth an order. In the account's currency. */
const LEAST_VALUE = 1;
/** Of one coin. */
const MOST_HELD = 1_000_000;

/**
 * Taken from the endpoint's own argument, so it follows changes to the request's schema.
 */
type QuantityBody = Parameters<typeof useCreateCryptoQuantityOrder.execute>[0]['body'];
type ValueBody = Parameters<typeof useCreateCryptoValueOrder.execute>[0]['body'];

/** Orders for coins: what they may come to, what they cost, and placing and cancelling them. */
export function answerCryptoOrders(service: Service): void {
  // A sale is priced at the bid and a purchase at the ask. A ticker without a price gives 0.
  const getPrice = (ticker: string, isSale: boolean) => service.market.getPrice(ticker)?.[isSale ? 'bid' : 'ask'] ?? 0;

  type LimitsRequest = (typeof CryptoOrderLimitsRequestSchema)['_output'];
  // What both kinds of limits start from. A limit price takes precedence over the market's, and a
  // missing wallet or a negative pot counts as no funds.
  const getTerms = (account: Account, { ticker, currencyCode: currency, direction, limitPrice }: LimitsRequest) => ({
    terms: { ticker, currency, price: limitPrice ?? getPrice(ticker, direction === 'SELL') },
    funds: Math.max(0, getWallets(service, account)[currency]?.investPot ?? 0),
    sellable: getSellable(service, account, ticker),
  });
  service.answer(useGetCryptoQuantityOrderLimits, ({ account, body }) => {
    const { terms, funds, sellable } = getTerms(account, body);
    const minTrade = priceOrder(terms, { value: LEAST_VALUE }).quantity;
    const maxBuy = getAffordableQuantity(terms, funds);
    // Someone who holds less than the minimum may still sell all of it: with a minimum of 0.002
    // and 0.0005 sellable, minTrade is 0.0005. With nothing sellable the fallback keeps it at
    // 0.002 instead of 0.
    return { maxBuy, maxSell: sellable, maxOpenBuy: MOST_HELD, maxOpenSell: sellable, minTrade: Math.min(minTrade, sellable || minTrade) };
  });
  service.answer(useGetCryptoValueOrderLimits, ({ account, body }) => {
    const { terms, funds, sellable } = getTerms(account, body);
    // The minus makes this a sale, so it is what the whole sellable quantity would bring in.
    const worth = priceOrder(terms, { quantity: -sellable }).total;
    return {
      maxBuy: floor(funds, 2),
      maxSell: worth,
      maxSellQuantity: sellable,
      minBuy: LEAST_VALUE,
      minSell: Math.min(LEAST_VALUE, worth),
    };
  });

  // Prices an order given by value or by quantity and puts the sign back on the result. A value of
  // -50 is a sale: it is priced at the bid unless there is a limit price, and total and
  // orderQuantity are both multiplied by -1.
  const review = ({
    ticker,
    currencyCode: currency,
    limitPrice,
    ...order
  }: Omit<QuantityBody, 'timeValidity'> | Omit<ValueBody, 'timeValidity'>) => {
    const amount = 'value' in order ? { value: order.value } : { quantity: order.quantity };
    const isSale = (amount.value ?? amount.quantity ?? 0) < 0;
    const instrumentPrice = limitPrice ?? getPrice(ticker, isSale);
    const { total, quantity } = priceOrder({ ticker, currency, price: instrumentPrice }, amount);
    const sign = isSale ? -1 : 1;
    return { total: sign * total, instrumentPrice, orderQuantity: sign * quantity };
  };
  service.answer(useGetCryptoQuantityOrderReview, ({ body }) => review(body));
  service.answer(useGetCryptoValueOrderReview, ({ body }) => review(body));

  const toOrder = (body: QuantityBody | ValueBody): NewOrder => {
    const { ticker, orderType: type, currencyCode: currency, limitPrice, timeValidity } = body;
    const order = { ticker, type, currency, limitPrice, timeValidity };
    // The presence of value decides the kind of order, and later steps rely on just one of the two
    // being set.
    return 'value' in body ? { ...order, value: body.value } : { ...order, quantity: body.quantity };
  };
  /** As these endpoints name what is wrong. */
  const inTheirWords = (refusal: unknown, { value }: NewOrder) => {
    // Other errors pass through unchanged, as they have no body to translate.
    if (!(refusal instanceof Refusal)) return refusal;
    const { context } = refusal.body as { context: { type: string } };
    // Two types are renamed, the second for orders by value alone. The rest keep their name.
    const type =
      context.type === 'SellingEquityNotOwned'
        ? 'InsufficientValueForStocksSell'
        : context.type === 'InsufficientFreeForStocksBuy' && value !== undefined
          ? 'InsufficientFreeForStocksBuyValue'
          : context.type;
    return new Refusal(refusal.status, { code: 'BusinessException', context: { ...context, type } });
  };
  const check = (account: Account, order: NewOrder) => {
    // Applies to purchases, so a restricted account can still get past this step with a sale. It
    // stands outside the try, so its refusal keeps its own wording.
    if ((order.value ?? order.quantity ?? 0) > 0) refuseRestricted(service, account);
    try {
      checkOrder(service, account, order);
    } catch (refusal) {
      throw inTheirWords(refusal, order);
    }
    // Sales by value are negative, hence the absolute value: -0.5 counts as 0.5 and is refused.
    if (order.value !== undefined && Math.abs(order.value) < LEAST_VALUE) {
      throw new Refusal(400, { code: 'BusinessException', context: { type: 'MinValueExceeded', minValue: LEAST_VALUE } });
    }
  };
  service.answer(useValidateCryptoQuantityOrder, ({ account, body }) => check(account, toOrder(body)));
  service.answer(useValidateCryptoValueOrder, ({ account, body }) => check(account, toOrder(body)));

  const create = async (account: Account, order: NewOrder) => {
    // Checked again here, so creation doesn't depend on an earlier validation request.
    check(account, order);
    const { id: orderId } = await placeOrder(service, account, order);
    // Read after the order is placed, so that the summary reflects it.
    return { ...getCryptoSummary(service, account), orderId };
  };
  service.answer(useCreateCryptoQuantityOrder, ({ account, body }) => create(account, toOrder(body)));
  service.answer(useCreateCryptoValueOrder, ({ account, body }) => create(account, toOrder(body)));

  service.answer(useCancelCryptoPendingOrder, ({ account, path }) => {
    cancelOrder(service, account, path.id);
    return getCryptoSummary(service, account);
  });

  // Amounts are fractions: 0.25 stands for 25 percent.
  const percentages = (amounts: readonly number[]) => amounts.map((amount) => ({ type: 'PERCENTAGE' as const, amount }));
  service.answer(useGetCryptoOrderSuggestedAmounts, ({ query }) => {
    const isSale = query.get('direction') === 'SELL';
    // Suggested limits are positive for a sale and negative for a purchase. Any direction other
    // than SELL counts as a purchase.
    if (query.get('type') === 'SET_LIMIT') return percentages(isSale ? [0.01, 0.05, 0.1, 0.2] : [-0.01, -0.05, -0.1, -0.2]);
    const most = { type: 'MAX' as const };
    return isSale
      ? [...percentages([0.25, 0.5, 0.75]), most]
      : [...[50, 100, 250].map((amount) => ({ type: 'VALUE' as const, amount })), most];
  });
  service.answer(useGetCryptoInstrumentLockedQuantities, ({ account, query }) =>
    getLockedQuantities(service, account, query.get('ticker')),
  );
}
