import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { createEquityOrderLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useCurrencyFormatter, useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { runAfterInteractions } from '@/core/layout/interactions';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { ReviewOrderSummaryItem } from '@/core/ui/components/ReviewOrder';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import { ValueText } from '@/core/ui/ValueText';
import { filterFalsy, recordKeys } from '@/core/util/collections';
import { useEventCallback } from '@/core/util/hooks';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { extractInstrumentQuantityType, getQuantityTypeLabelLocalizationKeyByQuantityType } from '@/features/instruments/instrumentFacts';
import { useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { getInstrumentBaseLoggingPropsForTicker, useInstrument } from '@/features/instruments/instrumentsStore';
import { useEquityPositionQuantityInPies } from '@/store/account/positions';
import type { EquityOrderPayloadInfo } from '../equity/equityTicket';
import { useEquityTradeTradingSessionIcon } from '../equity/equityTicketHooks';
import { getEquityTradeSourceUI } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { useIsInstrumentExtendedHoursTradingEnabled } from '../extendedHoursTrading';
import { type ReviewedOrder, useReviewedOrder } from '../place-order/orderMachine';
import { useReviewOrderCostItems } from '../useReviewOrderCostItems';
import {
  getLocalizationOrderTypePartFromAssetOrderType,
  getLocalizedKeyForEquityOrderTimeValidity,
  getReviewDisclaimerKey,
} from './orderTexts';
import { TradingReviewOrder } from './TradingReviewOrder';

type Order = ReviewedOrder<EquityOrderPayloadInfo>;

const useOrder = () => useReviewedOrder() as Order | undefined;
const useOrderInstrument = () => useInstrument(useOrder()?.ticker);

const row = (testID: string, label: string, value: string) => ({ type: 'key-value' as const, testID, label, value });

/** "Buy at the market price", with the sessions in which it may run. */
function OrderTypeItem() {
  const translate = useTranslate();
  const order = useOrder();
  const runsInAllSessions = useIsInstrumentExtendedHoursTradingEnabled(useOrderInstrument());
  const sessionIcon = useEquityTradeTradingSessionIcon(true);
  const isValueBelow = useIsTextLarge();
  if (!order) return null;
  return (
    <CoreView
      minHeight={44}
      {...(isValueBelow
        ? { paddingVertical: 10, gap: 4, alignItems: 'flex-start' }
        : ({ flexDirection: 'row', alignItems: 'center', gap: 12 } as const))}
      testID="order-type"
    >
      <CoreText.DescriptionLight flex={isValueBelow ? undefined : 1} color="text2" lineHeight="compact">
        {translate('UIControls.orderType')}
      </CoreText.DescriptionLight>
      <CoreRow justifyContent="flex-end" gap={5} flexShrink={1}>
        {runsInAllSessions && sessionIcon && <Icon {...sessionIcon} color="icon" />}
        <CoreView flexShrink={1} maxWidth={runsInAllSessions ? '90%' : undefined}>
          <ValueText Text={CoreText.DescriptionRegular} color="text1" testID="review-order-item-value">
            {translate(`EquityOrderType.${getLocalizationOrderTypePartFromAssetOrderType(order.type)}.${order.direction}`)}
          </ValueText>
        </CoreView>
      </CoreRow>
      <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />
    </CoreView>
  );
}

/** What was entered first, and then what it comes to. */
function useQuantityAndValueItems(order: Order | undefined): ReviewOrderSummaryItem[] {
  const translate = useTranslate();
  const instrument = useOrderInstrument();
  const formatQuantity = useNumberFormatter('max-precision', instrument?.quantityPrecision ?? 0);
  const formatEstimatedQuantity = useNumberFormatter('keep-precision');
  const formatMoney = useCurrencyFormatter('precision-2', order?.currency);
  if (!order?.costs) return [];
  const { costs, quantity } = order;
  const quantityType = instrument && extractInstrumentQuantityType(instrument);
  const quantityLabel = translate(
    quantityType ? getQuantityTypeLabelLocalizationKeyByQuantityType(quantityType) : 'UIControls.quantityNoColon',
  );
  const valueLabel = translate('Cost.sharesValue');
  if (quantity !== undefined) {
    return [
      row('order-quantity', quantityLabel, formatQuantity(quantity)),
      row('shares-value', valueLabel, `~${formatMoney(costs.value)}`),
    ];
  }
  const isEstimated = Object.keys(costs.costs).length > 0;
  return [
    row('shares-value', valueLabel, `${isEstimated ? '~' : ''}${formatMoney(costs.value)}`),
    row('order-quantity', quantityLabel, `~${formatEstimatedQuantity(costs.quantity)}`),
  ];
}

/** "All" is without them. */
function useInPiesItem(order: Order | undefined): ReviewOrderSummaryItem[] {
  const translate = useTranslate();
  const quantity = useEquityPositionQuantityInPies(order?.ticker);
  const format = useInstrumentQuantityFormatter(useOrderInstrument());
  return order?.direction === 'sell' && quantity ? [row('quantity-in-pies', translate('trade.stays-in-pies'), format(quantity))] : [];
}

/** What it waits for. */
function usePendingOrderPriceItems(order: Order | undefined): ReviewOrderSummaryItem[] {
  const translate = useTranslate();
  const instrument = useOrderInstrument();
  const format = useCurrencyFormatter('const-precision', instrument?.currency, instrument?.digitsPrecision ?? 0);
  if (order?.request.type !== 'quantity') return [];
  const { stopPrice, limitPrice } = order.request.payload;
  return filterFalsy([
    stopPrice && row('stop-price', translate('AddPendingOrderViewController.stop'), format(stopPrice)),
    limitPrice && row('limit-price', translate('AddPendingOrderViewController.limit'), format(limitPrice)),
  ]);
}

function useExpirationItem(order: Order | undefined): ReviewOrderSummaryItem[] {
  const translate = useTranslate();
  if (!order || order.type === 'MARKET') return [];
  const validity = translate(getLocalizedKeyForEquityOrderTimeValidity(order.request.payload.timeValidity));
  return [row('order-expiration', translate('UIControls.expiration'), validity)];
}

/** For the events of this screen, once it is known what the order costs. */
function useLogging(equityTradeBaseLoggingProperties: object): (name: string) => void {
  const order = useOrder();
  const sourceUI = useReduxState(getEquityTradeSourceUI);
  return useEventCallback((name) => {
    if (!order?.costs || !sourceUI) return;
    AmplitudeLogger.logEvent(name, {
      ...createExchangeBaseLoggingPropsForInstrument(order.ticker),
      ...equityTradeBaseLoggingProperties,
      ...getInstrumentBaseLoggingPropsForTicker(order.ticker),
      sourceUI,
      costs: recordKeys(order.costs.costs),
      orderCurrency: order.currency,
    });
  });
}

const selectIsSending = selectIsLoading(createEquityOrderLoader);
const { createOrder, restartOrderCostsPolling } = equityTradeSlice.actions;

/** The order as it will be sent, and nothing else: what moves meanwhile is only what it costs. */
export function ReviewEquityOrderScreenContent({
  navigation,
  equityTradeBaseLoggingProperties,
}: ScreenProps<{ equityTradeBaseLoggingProperties: object }>) {
  const translate = useTranslate();
  const order = useOrder();
  const instrument = useOrderInstrument();
  const quantityAndValue = useQuantityAndValueItems(order);
  const inPies = useInPiesItem(order);
  const prices = usePendingOrderPriceItems(order);
  const expiration = useExpirationItem(order);
  const costs = useReviewOrderCostItems({ orderCosts: order?.costs, orderType: order?.request.type ?? 'value', hasAbsoluteTotal: true });
  const isSending = useReduxState(selectIsSending);
  const send = useReduxAction(createOrder);
  const keepCostsFresh = useReduxAction(restartOrderCostsPolling);
  const log = useLogging(equityTradeBaseLoggingProperties);
  useEffect(() => {
    log('order-review-opened');
    return runAfterInteractions(keepCostsFresh).cancel;
  }, [log, keepCostsFresh]);

  if (!instrument) return null;
  const isBuy = order?.direction === 'buy';
  const total = costs.at(-1);
  return (
    <TradingReviewOrder
      instrumentTicker={instrument.ticker}
      instrumentFullName={instrument.fullName}
      items={
        order
          ? [{ type: 'custom', Component: OrderTypeItem }, ...quantityAndValue, ...inPies, ...prices, ...expiration, ...costs.slice(0, -1)]
          : []
      }
      total={total && { label: translate(isBuy ? 'trade.total.buy' : 'trade.total.sell'), value: total.value }}
      disclaimerText={order ? translate(getReviewDisclaimerKey(order)) : ''}
      isButtonLoading={isSending}
      submitButtonText={translate(isBuy ? 'EquityOrder.sendBuyOrder' : 'EquityOrder.sendSellOrder')}
      onSubmit={send}
      onClosePress={() => {
        navigation?.close();
        log('order-review-dismissed');
      }}
    />
  );
}
