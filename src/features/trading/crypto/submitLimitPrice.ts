import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { Time, delay } from '@/core/util/time';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { useGetCryptoValueOrderReview } from '../cryptoOrderEndpoints';
import { type CryptoTicket, applyTargetPrice, isEnteredByValue } from './cryptoTicket';
import { fetchOrderReviewForEstimationPurposes } from './cryptoTradeFigures';
import { changeCryptoTicket, getCryptoTradeScreenState } from './cryptoTradeStore';
import { getLimitPriceState, isLimitPriceValid, setIsLimitSaving } from './setLimitPriceStore';

const PATIENCE = 3 * Time.SECOND;

/** How many coins the entered money comes to at that price; nothing when nobody says so in time. */
async function fetchQuantity(
  { ticker, orderCurrency, direction, value = 0 }: CryptoTicket,
  limitPrice: number,
): Promise<number | undefined> {
  const amount = getTradingDirectionalValue(value, direction);
  const body = { ticker, currencyCode: orderCurrency, orderType: 'LIMIT' as const, limitPrice, value: amount };
  const result = await Promise.race([useGetCryptoValueOrderReview.execute({ body }), delay(PATIENCE)]);
  return result?.ok && result.data ? Math.abs(result.data.orderQuantity) : undefined;
}

/** Makes the open ticket a limit order at the price on display. */
export async function submitLimitPrice(): Promise<void> {
  const ticket = getCryptoTradeScreenState();
  const target = getLimitPriceState();
  if (!ticket || !target || !isLimitPriceValid(target)) return;
  const { price = 0, percent = 0, timeValidity } = target;
  setIsLimitSaving(true);
  const quantity = isEnteredByValue(ticket) ? await fetchQuantity(ticket, price) : undefined;
  // Who has closed the page meanwhile leaves the ticket as it was.
  if (!getLimitPriceState()?.isSaving) return;
  changeCryptoTicket((current) => applyTargetPrice(current, { price, percent, timeValidity }, quantity));
  const limited = getCryptoTradeScreenState();
  // The market has moved since it told what a coin comes to: £100 entered next would buy for a little more or less.
  if (limited) void fetchOrderReviewForEstimationPurposes(limited);
  AmplitudeLogger.logEvent('trade-set-target-price-submit', {
    isForceSwitchingToQuantity: ticket.isValueOrder,
    targetPrice: price,
    timeValidity,
  });
}
