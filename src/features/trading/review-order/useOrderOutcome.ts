/*
 * Turns the state of a sent order into what the result page shows: a state, a title, lines and,
 * where they apply, progress and a footnote. `useOrderOutcome` reads the order machine and picks
 * the shape by phase and status, while the hooks below it word the lines for an order that waits
 * and for one that is being filled. Amounts come from two sources, the fill messages and the
 * order's progress record, and the larger quantity wins. The hooks run on every render, whichever
 * shape is returned in the end, so each must cope with an order that isn't there yet.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { formatDateAsTimeLeft } from '@/core/l10n/timeLeft';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import type { PageOutcome } from '@/core/ui/pages/ReviewPage';
import { filterFalsy } from '@/core/util/collections';
import { useEventCallback } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { Dash } from '@/core/util/symbols';
import { Time } from '@/core/util/time';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { useInstrumentCategoryBasedQuantityFormatter, useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { getInstrumentBaseLoggingPropsForTicker, useInstrument } from '@/features/instruments/instrumentsStore';
import { extractIsPieOnlyPosition } from '@/store/account/accountFigures';
import { useEquityPositionForInstrument } from '@/store/account/positions';
import { useAccountTradingType } from '@/store/customer/customer';
import { useTradingSessionInfo } from '../equity/equityTicketHooks';
import {
  type OrderFill,
  type ReviewedOrder,
  getOrderState,
  useOrderFills,
  useOrderPhase,
  usePlacedOrder,
  useReviewedOrder,
} from '../place-order/orderMachine';
import { TOLERANCE } from '../place-order/sentOrder';
import { useIsPriceReached, useReviewedOrderWithPrices } from '../price-and-expiration/RunsAtOnce';

/** Of an order by value each fill tells of its own part; otherwise the last one tells of all. */
export function aggregateFills(fills: readonly OrderFill[]): { quantity?: number; price?: number } {
  // The price is the mean weighted by quantity: 2 at 10 and 3 at 12 are worth 56 together, which
  // gives 5 at 11.2.
  const quantity = fills.reduce((sum, fill) => sum + fill.filledQuantity, 0);
  const worth = fills.reduce((sum, { price, filledQuantity }) => sum + price * filledQuantity, 0);
  // Without fills the sum is 0 and the result is empty, which also keeps the division from running
  // on zero. Rounding to 8 places drops the noise of added floats, such as 0.1 + 0.2.
  return quantity > 0 ? { quantity: round(quantity, 8), price: worth / quantity } : {};
}

/** A little is always to be seen of it, and all of it only at the end. */
export function getShownProgress(progress: number): number {
  const percent = round(progress * 100, 2);
  // 0.004 becomes 0.4 and is raised to 2, 0.985 becomes 98.5 and is held at 98, and 1 stays 100.
  return percent > 98 && percent < 100 ? 98 : Math.max(2, percent);
}

/** What has become of the order that was sent; nothing before it is known to be with the service, or perhaps is. */
export function useOrderOutcome(): PageOutcome | undefined {
  // React needs the same hooks in the same order on every render, so they all stand above the
  // first return.
  const translate = useTranslate();
  const phase = useOrderPhase();
  const order = useReviewedOrder();
  const placed = usePlacedOrder();
  const executed = useExecutedLines();
  const placedLines = usePlacedLines();
  const restInPies = useRestInPies(order);
  useExecutionLog();

  if (!order) return undefined;
  // This phase is answered before `placed` is looked at, so it needs no progress record.
  if (phase === 'perhaps-placed') {
    return { state: 'pending', title: translate('order-unanswered.title'), lines: [translate('order-unanswered.description')] };
  }
  if (!placed) return undefined;
  const { orderStatus } = placed;
  if (orderStatus === 'PLACED') return { state: 'waiting', title: translate('label.order-placed'), lines: placedLines };

  const isFailed = orderStatus === 'CANCELLED' || orderStatus === 'REJECTED';
  // Zero and unknown count alike here. An order cancelled at a progress of 0.4 isn't refused, even
  // when its filled quantity is unknown: it goes on below and ends as 'partly' with 40 shown.
  if (isFailed && !placed.filledQuantity && !placed.progress) {
    return { state: 'refused', title: translate(`order-executing.title.${orderStatus}`) };
  }
  // A failed order that gets this far was filled in part, so it shows its progress as a partly
  // filled one does. The state tells them apart: 'partly' is over, 'pending' still runs.
  const isInPart = orderStatus === 'PARTIALLY_FILLED' || isFailed;
  return {
    state: isFailed ? 'partly' : isInPart ? 'pending' : 'done',
    title: translate(`order-executing.title.${order.direction}`),
    lines: filterFalsy([...executed, restInPies]),
    progress: isInPart && placed.progress !== undefined ? getShownProgress(placed.progress) : undefined,
    footnote: isFailed ? translate(`order-executing.partial-list-item.${orderStatus}.title`) : undefined,
  };
}

/** Who has sold all that can be sold here may still hold some. */
function useRestInPies(order: ReviewedOrder | undefined): string | undefined {
  // The position is looked up by ticker and gives a line just for a sale whose remaining position
  // is held in pies alone.
  const translate = useTranslate();
  const position = useEquityPositionForInstrument(order?.ticker);
  const format = useInstrumentCategoryBasedQuantityFormatter(useInstrument(order?.ticker));
  if (order?.direction !== 'sell' || !position || !extractIsPieOnlyPosition(position)) return undefined;
  return translate('order-executing.rest-in-pies', { quantity: format(position.quantity) });
}

/** Of an order by value, whose messages tell of their own parts alone: too few for what it was filled for. */
function isPartMissing(quantity: number, order: ReviewedOrder | undefined, { orderStatus, progress = 0 }: AssetOrderProgress): boolean {
  // An order without a value expects 0, and no quantity falls below that, so nothing counts as
  // missing. With a value and 10 expected from the costs, a FILLED order is measured against 10
  // and one at a progress of 0.5 against 5, each less the tolerance.
  const expected = order?.value === undefined ? 0 : (order.costs?.quantity ?? 0);
  return quantity < expected * (orderStatus === 'FILLED' ? 1 : progress) * (1 - TOLERANCE);
}

/** How much, and for how much. What nobody has told isn't made up. */
function useExecutedLines(): string[] {
  const translate = useTranslate();
  const order = useReviewedOrder();
  const placed = usePlacedOrder();
  const fills = aggregateFills(useOrderFills());
  const instrument = useInstrument(order?.ticker);
  const tradingType = useAccountTradingType();
  const formatQuantity = useInstrumentCategoryBasedQuantityFormatter(instrument);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatValue = useCurrencyFormatter('precision-2', order?.currency);
  // When the message of a later part is lost, the account knows all of it, but not at which price.
  const quantity = Math.max(fills.quantity ?? 0, placed?.filledQuantity ?? 0);
  // If the fills add up to 5 and the progress record says 8, the mean price of the fills covers
  // just those 5. The record's own price is taken then, and it may be undefined.
  const price = quantity > (fills.quantity ?? 0) ? placed?.price : fills.price;
  const value = placed?.filledValue;
  // The account's history alone has told of it, or the message of an earlier part is lost.
  if (value && (!placed.filledQuantity || isPartMissing(quantity, order, placed))) return [formatValue(Math.abs(value))];
  // From here each unknown shortens the answer: no quantity gives no lines, no value gives the
  // quantity alone, and no price gives quantity and value side by side without a sentence.
  if (!quantity) return [];
  if (!value) return [formatQuantity(quantity)];
  if (!price) return [formatQuantity(quantity), formatValue(Math.abs(value))];
  const values = {
    quantity: formatQuantity(quantity),
    price: formatPrice(price),
    value: formatValue(Math.abs(value)),
  };
  // The wording for the trading type is named first, then the general one. If the text comes back
  // empty, the quantity stands alone.
  const text = translate([`order-executing.description.${tradingType}`, 'order-executing.description'], values);
  return text ? [values.quantity, text] : [values.quantity];
}

/** What it waits for. */
function usePlacedLines(): string[] {
  const translate = useTranslate();
  const order = useReviewedOrderWithPrices();
  const instrument = useInstrument(order?.ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const { isMarketClosed, nextTradingSessionStart } = useTradingSessionInfo();
  const isPlaced = usePlacedOrder()?.orderStatus === 'PLACED';
  // Then it waits for the opening alone.
  const isPriceReached = useIsPriceReached(isMarketClosed ? order : undefined);
  // The time left shrinks while the page stays open, so the lines are worded anew each minute.
  useUpdateOnInterval(Time.MINUTE);
  const reportLateStart = useEventCallback(() => {
    // A missing start counts as 0, which makes the difference negative and reports nothing. A
    // start 3 days ahead is passed over, one 6 days ahead is reported.
    if (!isMarketClosed || !order || Number(nextTradingSessionStart ?? 0) - ServerTime.now() <= 5 * Time.DAY) return;
    const data = { nextTradingSessionStart: Number(nextTradingSessionStart), serverDate: ServerTime.now(), ticker: order.ticker };
    logException(new Error('Invalid trading session start'), { team: 'trading', data });
  });
  // This hook also runs for orders that are unsent or already filled, so the report waits until
  // the status is PLACED.
  useEffect(() => {
    if (isPlaced) reportLateStart();
  }, [isPlaced, reportLateStart]);
  // Coins are traded at once, at any hour.
  if (!order || (instrument?.category === 'CRYPTO' && order.type === 'MARKET')) return [];
  const timeRemaining = nextTradingSessionStart && formatDateAsTimeLeft(translate, nextTradingSessionStart);
  if (isMarketClosed && !timeRemaining) return [translate('trade.market-closed')];
  // With the market closed the time is known by now, since the line above has returned otherwise.
  // The dash for it serves an open market without a known next start.
  const values = { price: order.targetPrice === undefined ? Dash : formatPrice(order.targetPrice), timeRemaining: timeRemaining || Dash };
  // An order whose price is already reached while the market is closed is worded like a market
  // order, with 'order-placed.MARKET.market-closed'.
  const type = isPriceReached ? 'MARKET' : order.type;
  const text = translate(`order-placed.${type}.${isMarketClosed ? 'market-closed' : 'market-open'}`, values);
  return text ? [text] : [];
}

function useExecutionLog(): void {
  const status = usePlacedOrder()?.orderStatus;
  // CANCELLED and REJECTED count here too: any known status but PLACED does.
  const isExecuting = status !== undefined && status !== 'PLACED';
  const log = useEventCallback((name: string) => {
    const { order, progress, userActionTimestamp, responseReceivedTimestamp } = getOrderState();
    // One instant serves both durations, and a timestamp that is missing falls back to it, which
    // logs 0.
    const now = ServerTime.now();
    AmplitudeLogger.logEvent(name, {
      ...(order && {
        ...getInstrumentBaseLoggingPropsForTicker(order.ticker),
        ...createExchangeBaseLoggingPropsForInstrument(order.ticker),
      }),
      orderId: progress?.orderId ?? '',
      orderStatus: progress?.orderStatus ?? 'UNKNOWN',
      durationInMsSinceUserAction: now - (userActionTimestamp ?? now),
      durationInMsSinceResponse: now - (responseReceivedTimestamp ?? now),
    });
  });
  // It hangs on the boolean, not on the status, so going from PARTIALLY_FILLED to FILLED doesn't
  // log the opening again.
  useEffect(() => {
    if (isExecuting) log('invest-order-pending-execution-screen-open');
  }, [isExecuting, log]);
  // Effects run in the order they are written, so an order first seen as FILLED logs the opening
  // and then this.
  useEffect(() => {
    if (status === 'FILLED') log('invest-order-filled');
  }, [status, log]);
}
