/*
 * Lays out the reviewed order for a last look before it is sent: its terms, its costs and its
 * total. The order comes from the order machine; useItems turns its terms into rows, while a
 * shared hook turns its costs into further rows, of which the last is the total. Both go to
 * TradingReviewOrder, whose submit button creates the order. While costs are missing the screen
 * still shows the terms, but keeps the button loading.
 */
import { useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import type { ReviewOrderSummaryItem } from '@/core/ui/components/ReviewOrder';
import { filterFalsy } from '@/core/util/collections';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import {
  useInstrumentPriceFormatter,
  useInstrumentQuantityFormatter,
  useInstrumentQuantityWithShortNameFormatter,
} from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { type ReviewedOrder, useReviewedOrder } from '../place-order/orderMachine';
import {
  getLocalizationOrderTypePartFromAssetOrderType,
  getLocalizedKeyForEquityOrderTimeValidity,
  getReviewDisclaimerKey,
} from '../review-order/orderTexts';
import { TradingReviewOrder } from '../review-order/TradingReviewOrder';
import { useReviewOrderCostItems } from '../useReviewOrderCostItems';
import type { CryptoOrderPayloadInfo } from './cryptoTicket';
import { createCryptoOrder } from './cryptoTradeActions';
import { logCryptoTradeReviewOrderEvent } from './cryptoTradeWorkflows';

/**
 * Narrows the request to the crypto bodies, so that its type tells quantity from value and its
 * payload carries the time validity.
 */
type Order = ReviewedOrder<CryptoOrderPayloadInfo>;

/**
 * The testID is also how the tests find a row, for instance order-quantity.
 */
const row = (testID: string, label: string, value: string): ReviewOrderSummaryItem => ({ type: 'key-value', testID, label, value });

/**
 * Builds the rows in the order in which they are shown. A row that doesn't apply is a falsy entry,
 * which is filtered out at the end.
 */
function useItems(order: Order | undefined): ReviewOrderSummaryItem[] {
  const translate = useTranslate();
  const instrument = useInstrument(order?.ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const formatEstimate = useNumberFormatter('keep-precision');
  const formatCoins = useInstrumentQuantityWithShortNameFormatter(instrument);
  // Just a limit takes its price from the live quote; a market order shows the one in its costs,
  // so its ticker isn't passed.
  const quote = useInstrumentQuote(order?.type === 'LIMIT' ? order.ticker : null);
  /** At which the customer began to read: who sets a limit needn't hear of each move. */
  const firstPrice = useRef<number>(undefined);
  // Set once, by the first costs that arrive: if they say 2,400 and later ones 3,000, this stays
  // 2,400 and the label tells what the price was. For a limit it stays undefined, so its label
  // mentions no move.
  if (order?.type === 'MARKET') firstPrice.current ??= order.costs?.price;
  // Comes after the hooks, which have to run without an order as well.
  if (!order) return [];
  const { direction, type, quantity, costs, targetPrice, request } = order;
  // The costs of a limit are those at its own price.
  const price = type === 'MARKET' ? costs?.price : quote && getInstrumentPriceByTradingDirection(direction, quote);

  // An order by quantity shows its exact number of coins; one by value shows the estimate from its
  // costs behind a tilde, or no such row until they are there.
  return filterFalsy([
    row(
      'order-type',
      translate('UIControls.orderType'),
      translate(`EquityOrderType.${getLocalizationOrderTypePartFromAssetOrderType(type)}.${direction}`),
    ),
    quantity !== undefined
      ? row('order-quantity', translate('label.number-of-coins'), formatQuantity(quantity))
      : costs && row('order-quantity', translate('label.number-of-coins'), `~${formatEstimate(costs.quantity)}`),
    targetPrice !== undefined && row('limit-price', translate('AddPendingOrderViewController.limit'), formatPrice(targetPrice)),
    type !== 'MARKET' &&
      row(
        'order-expiration',
        translate('UIControls.expiration'),
        translate(getLocalizedKeyForEquityOrderTimeValidity(request.payload.timeValidity)),
      ),
    price && {
      type: 'key-value' as const,
      testID: 'order-price',
      label:
        firstPrice.current === undefined || firstPrice.current === price
          ? translate('crypto.trade.review-order.price')
          : translate('crypto.trade.review-order.price-moved', { price: formatPrice(firstPrice.current) }),
      value: `${formatCoins(1)}\u00A0=\u00A0${formatPrice(price)}`,
      // The flyout is opened without waiting for its result, hence the void.
      onInfoFlyoutOpen: () => {
        AmplitudeLogger.logEvent('fee-info-open', { feeType: 'SPREAD', sourceUI: 'review-order' });
        void infoFlyout.open({
          title: translate('crypto.trade.review-order.price.title'),
          text: translate(`crypto.trade.review-order.price.description.${direction === 'buy' ? 'BUY' : 'SELL'}`),
          textAlign: 'center',
        });
      },
    },
  ]);
}

/** The order as it will be sent, and nothing else: what moves meanwhile is only what it comes to. */
export function ReviewCryptoOrderScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const order = useReviewedOrder() as Order | undefined;
  const instrument = useInstrument(order?.ticker);
  // Takes an undefined order too, as this hook can't be put behind the return below.
  const items = useItems(order);
  const costs = useReviewOrderCostItems({ orderCosts: order?.costs, orderType: order?.request.type ?? 'value', hasAbsoluteTotal: true });
  const send = useReduxAction(createCryptoOrder);
  // The instrument supplies the name and ticker, so an order without it isn't drawn either.
  if (!instrument || !order) return null;
  const isBuy = order.direction === 'buy';
  // Undefined for an empty list, and then a row that says so takes the total's place. Of three
  // cost rows, the first two join the items and the third becomes the total.
  const total = costs.at(-1);
  const totalLabel = translate(isBuy ? 'trade.total.buy' : 'trade.total.sell');
  return (
    <TradingReviewOrder
      instrumentTicker={instrument.ticker}
      instrumentFullName={instrument.fullName}
      // It is asked for again until it comes.
      items={
        total ? [...items, ...costs.slice(0, -1)] : [...items, row('order-total', totalLabel, translate('label.temporary-unavailable'))]
      }
      total={total && { label: totalLabel, value: total.value }}
      disclaimerText={translate(getReviewDisclaimerKey(order))}
      // Nobody orders without having seen what it comes to.
      isButtonLoading={!order.costs}
      submitButtonText={translate(isBuy ? 'EquityOrder.sendBuyOrder' : 'EquityOrder.sendSellOrder')}
      onSubmit={send}
      onClosePress={() => {
        // Without a navigation object there is nothing to close, but the dismissal is still
        // logged.
        navigation?.close();
        logCryptoTradeReviewOrderEvent('order-review-dismissed');
      }}
    />
  );
}
