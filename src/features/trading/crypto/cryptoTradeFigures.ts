import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { getEquityPositionForInstrument } from '@/store/account/positions';
import { getAccountCurrencyCode, getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import {
  useGetCryptoOrderSuggestedAmounts,
  useGetCryptoQuantityOrderLimits,
  useGetCryptoQuantityOrderReview,
  useGetCryptoValueOrderLimits,
  useGetCryptoValueOrderReview,
} from '../cryptoOrderEndpoints';
import type { OrderCosts } from '../place-order/orderMachine';
import { type CryptoOrderPayloadInfo, type CryptoTicket, getLimitsRequest, getTargetPrice } from './cryptoTicket';
import { setCryptoTradeNewUnitPrice } from './cryptoTradeStore';

/** Enough that the total of a cheap coin still tells what one comes to. */
const ESTIMATED_QUANTITY = 1000;

/** Of what the customer holds, or may buy, the ticket is ready when they ask for it. */
export function prefetchCryptoTradeRequiredData(ticker: string): void {
  const currency = getAccountCurrencyCode();
  if (!getCustomerIsReadyToTradeWithActivationStatusCheck() || !currency) return;
  void import('./CryptoTradeScreenContent').catch(() => {});
  void useGetCryptoOrderSuggestedAmounts.execute({ query: { type: 'ORDER', direction: 'buy', currency } });
  if (!getEquityPositionForInstrument(ticker)) return;
  void useGetCryptoOrderSuggestedAmounts.execute({ query: { type: 'ORDER', direction: 'sell' } });
  void useGetCryptoQuantityOrderLimits.execute({ body: { ticker, currencyCode: currency, orderType: 'MARKET', direction: 'sell' } });
}

/** Those of now, also where the cache holds older ones. Says whether they came. */
export async function fetchLimits(ticket: CryptoTicket): Promise<boolean> {
  const payload = { body: getLimitsRequest(ticket) };
  const [byQuantity, byValue] = await Promise.all([
    useGetCryptoQuantityOrderLimits.execute(payload, { staleAfterMs: 0 }),
    useGetCryptoValueOrderLimits.execute(payload, { staleAfterMs: 0 }),
  ]);
  return byQuantity.ok && byValue.ok;
}

/** Of now, whatever has been entered. */
export const getEstimationPayload = ({ ticker, orderCurrency: currencyCode, direction }: CryptoTicket) => {
  const quantity = getTradingDirectionalValue(ESTIMATED_QUANTITY, direction);
  return { body: { ticker, currencyCode, orderType: 'MARKET' as const, quantity } };
};

/** So that an amount has its other measure from the first digit on. */
export async function fetchOrderReviewForEstimationPurposes(ticket: CryptoTicket): Promise<void> {
  const market = getEstimationPayload(ticket);
  const limitPrice = getTargetPrice(ticket);
  await Promise.all([
    useGetCryptoQuantityOrderReview.execute(market),
    limitPrice && useGetCryptoQuantityOrderReview.execute({ body: { ...market.body, orderType: 'LIMIT', limitPrice } }),
  ]);
}

/** Every review, whoever asked for it, tells the open ticket what a coin comes to. */
export function followReviews(): () => void {
  const stops = [
    useGetCryptoValueOrderReview.onDataUpdated(({ total, orderQuantity }, { body }) =>
      setCryptoTradeNewUnitPrice(body, { total, quantity: orderQuantity }),
    ),
    useGetCryptoQuantityOrderReview.onDataUpdated(({ total }, { body }) =>
      setCryptoTradeNewUnitPrice(body, { total, quantity: body.quantity }),
    ),
  ];
  return () => stops.forEach((stop) => stop());
}

/** What just this order costs or brings now; nothing when nobody knows. */
export async function fetchCryptoTradeOrderReview({ type, payload }: CryptoOrderPayloadInfo): Promise<OrderCosts | undefined> {
  const toCosts = (total: number, quantity: number, price: number): OrderCosts => ({
    quantity: Math.abs(quantity),
    value: Math.abs(total),
    costs: {},
    total: Math.abs(total),
    exchangeRate: null,
    price,
  });
  if (type === 'value') {
    const result = await useGetCryptoValueOrderReview.execute({ body: payload }, { staleAfterMs: 0 });
    return result.ok && result.data ? toCosts(result.data.total, result.data.orderQuantity, result.data.instrumentPrice) : undefined;
  }
  const result = await useGetCryptoQuantityOrderReview.execute({ body: payload }, { staleAfterMs: 0 });
  return result.ok && result.data ? toCosts(result.data.total, payload.quantity, result.data.instrumentPrice) : undefined;
}
