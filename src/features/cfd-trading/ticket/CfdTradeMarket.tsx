/*
 * Draws the ticket for an order at the market, a new one that waits or a change to one that waits
 * already, and sends it. The store's ticket becomes a trade, and the starting distances go through
 * `useProtectiveDistances`, which adds what the customer changes in `AdditionalOrderSection` and
 * names the first kind that isn't allowed. `getMissing` boils all obstacles down to one, which
 * fades the button; `press` then shakes the section concerned, or sends distances for a market
 * order and prices for a waiting one.
 */
import { memo, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { useEventCallback } from '@/core/util/hooks';
import { marketClosedFlyout } from '@/features/instruments/marketClosedFlyout';
import { InstrumentTradingRestricted } from '@/features/trading/InstrumentTradingRestricted';
import { useInstrumentTradingRestrictedStatus } from '@/features/trading/instrumentTradingRestriction';
import { extractPendingOrderDirection } from '@/store/account/pendingOrders';
import { createCfdLimitStopOrder, modifyCfdLimitStopOrder } from '../pending-orders/cfdLimitStopOrders';
import { useOrderAsShown } from '../pending-orders/orderTerms';
import { createMarketOrderFromCfdTradeState } from '../place-order/cfdMarketOrders';
import { selectIsPlacingCfdOrder, useIsCfdOrderUnderWay } from '../place-order/placeCfdOrder';
import { OppositePositions } from '../positions/OppositePositions';
import { CfdTradeOrderAmount } from '../quantity/CfdTradeOrderAmount';
import { AdditionalOrderSection, useAssociatedSectionQuantity } from '../stop-loss-and-take-profit/AdditionalOrderSection';
import { CfdTradeOutcome } from '../stop-loss-and-take-profit/CfdTradeOutcome';
import {
  type ProtectiveDistances,
  type ProtectiveKind,
  areDistancesEqual,
  getExistingPendingOrderPriceDistance,
  getProtectiveDistance,
  getProtectivePrices,
} from '../stop-loss-and-take-profit/protectiveOrders';
import { useProtectedTrade } from '../stop-loss-and-take-profit/useProtectedTrade';
import { protectiveKinds, useProtectiveDistances } from '../stop-loss-and-take-profit/useProtectiveDistances';
import { CfdTradeDirectionControl } from './CfdTradeDirectionControl';
import { CfdTradeFooter } from './CfdTradeFooter';
import { useCfdTradeInstrument, useExplainOldPrice, useInstrumentPriceForTradingDirection, useIsCfdMarketClosed } from './cfdTradeHooks';
import { cfdTradeScreen } from './cfdTradeScreen';
import { usePartialCfdTradeScreenState, useCfdTradeIsInputZero, useCfdTradeKnownQuantity } from './cfdTradeStore';
import { getCfdTradeMarketOrderConfirmationLocalizationKey, getCfdTradePendingOrderConfirmationLocalizationKey } from './confirmationKeys';

type Props = {
  footerPortalName: string;
  /** That the chart already knows. */
  takeProfitPrice?: number | null;
  stopLossPrice?: number | null;
};

/**
 * Each is also the end of a translation key and a key of `sections` below, so a new one needs
 * both. 'change' means that an existing order would be saved just as it is.
 */
type Missing = 'amount' | 'price' | ProtectiveKind | 'change';

/** An order at the market or one that waits, new or changed, with what closes it again. */
export const CfdTradeMarket = memo(function CfdTradeMarket({ footerPortalName, ...preset }: Props) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const ticket = usePartialCfdTradeScreenState([
    'ticker',
    'direction',
    'existingPendingOrderId',
    'isPendingOrder',
    'limitStopPrice',
    'isValueOrder',
    'orderValue',
    'quantity',
  ]);
  // Without a ticket it counts as a buy at the market, so that the hooks below have something to
  // work with. An `orderId` means that an order is being changed.
  const { direction = 'buy', isPendingOrder = false, limitStopPrice, existingPendingOrderId: orderId } = ticket ?? {};
  const { order: existing, isConfirmed } = useOrderAsShown(orderId);
  const trade = useProtectedTrade(direction, useAssociatedSectionQuantity());
  const isQuantityKnown = useCfdTradeKnownQuantity() !== undefined;
  const currentPrice = useInstrumentPriceForTradingDirection(instrument, direction);
  const isInputZero = useCfdTradeIsInputZero();
  const isMarketClosed = useIsCfdMarketClosed(instrument);
  // A closed market holds up only orders at the market; one that waits can still be placed.
  const isClosed = isMarketClosed && !isPendingOrder;
  const explainOldPrice = useExplainOldPrice();
  const restriction = useInstrumentTradingRestrictedStatus(instrument);

  // Measured from the order's own target price, not from the prices now: a buy at 100 with its
  // limit at 110 and its stop at 95 gives 10 and 5. An order that isn't 'if-then' has none.
  const getExistingDistances = (): ProtectiveDistances =>
    Object.fromEntries(
      protectiveKinds.map((kind) => [
        kind,
        existing && instrument && getExistingPendingOrderPriceDistance(kind, existing, instrument.digitsPrecision),
      ]),
    );
  /** As the order has them now, or the new one began; a preset has a distance once there is a price. */
  const opened = useRef<ProtectiveDistances>(undefined);
  // Renewed on every render, so that the distances follow the order if it changes meanwhile. If
  // the order goes away, `??=` below leaves its last distances in place.
  if (existing) opened.current = getExistingDistances();
  else if (trade) {
    // Filled once, at the first render with a trade: later quotes move the price but not the
    // distance. With a buy that opens at 100, a preset take-profit of 110 becomes 10 and stays 10.
    opened.current ??= {
      'take-profit': getProtectiveDistance('take-profit', trade, preset.takeProfitPrice),
      'stop-loss': getProtectiveDistance('stop-loss', trade, preset.stopLossPrice),
    };
  }
  const initial = opened.current ?? {};
  // The distances were accepted for this target price and this direction. If either differs,
  // `kept` is empty and each distance is checked anew.
  const opensAsBefore = existing && existing.targetPrice === limitStopPrice && extractPendingOrderDirection(existing) === direction;
  // However far apart the prices are now.
  const kept = opensAsBefore ? getExistingDistances() : {};
  const { distances, changeDistance, wrong } = useProtectiveDistances(trade, initial, kept);
  const [isLimitStopValid, setIsLimitStopValid] = useState(true);

  // A new order always counts as changed, and so does one that isn't confirmed, so that it can be
  // sent again. Value and quantity carry the direction as their sign, which the ticket doesn't: -5
  // there equals 5 here.
  const getIsOrderChanged = () =>
    !existing ||
    !ticket ||
    !isConfirmed ||
    existing.targetPrice !== limitStopPrice ||
    extractPendingOrderDirection(existing) !== direction ||
    !areDistancesEqual(distances, getExistingDistances()) ||
    existing.isValueOrder !== ticket.isValueOrder ||
    (existing.isValueOrder ? Math.abs(existing.value ?? 0) !== ticket.orderValue : Math.abs(existing.quantity ?? 0) !== ticket.quantity);

  // The first obstacle wins: amount, then target price, then the protective orders in the order of
  // `protectiveKinds`, and last that nothing has changed.
  const getMissing = (): Missing | undefined => {
    if (isInputZero) return 'amount';
    if (!isLimitStopValid) return 'price';
    return wrong ?? (getIsOrderChanged() ? undefined : 'change');
  };
  const missing = getMissing();

  const scrollView = useRef<ScrollViewInstance>(null);
  const [amount, limitStop, takeProfit, stopLoss] = [useShakeableRef(), useShakeableRef(), useShakeableRef(), useShakeableRef()];
  // What the last press complained of. The footer tells it only while it is still what's missing,
  // so the text goes as soon as that is put right, and the next obstacle waits for another press.
  const [shown, setShown] = useState<Missing>();
  const showMissing = useEventCallback((what: Missing | undefined) => {
    setShown(what);
    // The trailing stop shares the section of the stop-loss. For 'change' there is nothing to
    // shake.
    const sections = {
      amount,
      price: limitStop,
      'take-profit': takeProfit,
      'stop-loss': stopLoss,
      'trailing-stop': stopLoss,
      change: null,
    };
    if (what) sections[what]?.current?.shake();
  });

  const isPlacing = useReduxState(selectIsPlacingCfdOrder);
  const isUnderWay = useIsCfdOrderUnderWay(ticket?.ticker);
  const press = () => {
    if (orderId && !existing) {
      // Changed elsewhere it may wait under another id: a new one would be a second.
      cfdTradeScreen.closeAllModals();
      return showSomethingWentWrongAlert({ title: translate('BusinessException.orderNotFound') });
    }
    // Also when nothing is missing: that clears an earlier complaint. A faded button still takes
    // presses, which is how the customer learns the reason.
    showMissing(missing);
    if (missing || !trade) return;
    if (isClosed) return void marketClosedFlyout.open({ ticker: instrument?.ticker });
    if (!isPendingOrder && explainOldPrice) return explainOldPrice();
    const { 'take-profit': limitDistance, 'stop-loss': stopDistance, 'trailing-stop': trailingStopDistance } = distances;
    if (!isPendingOrder)
      return void createMarketOrderFromCfdTradeState({ currentPrice, limitDistance, stopDistance, trailingStopDistance });
    // With the stored prices an untouched leg is sent exactly as it was. If the target moves, the
    // distance is what stays: a buy at 100 with its limit at 110, moved to 102, is sent with 112,
    // as 110 would now be only 8 away.
    const legs = existing?.category === 'if-then' ? { limitPrice: existing.limit?.targetPrice, stopPrice: existing.stop?.targetPrice } : {};
    const prices = getProtectivePrices(trade, distances, legs);
    if (existing) void modifyCfdLimitStopOrder({ orderId: existing.orderId, ...prices });
    else void createCfdLimitStopOrder(prices);
  };

  const unconfirmed = isConfirmed ? undefined : translate('cfd-trade.unconfirmed');
  // The height of the scroll view and that of everything below the amount. The amount gets the
  // difference: 600 and 350 leave it 250, and never less than 0.
  const [height, setHeight] = useState<number>();
  const [restHeight, setRestHeight] = useState(0);
  // Only after all hooks, since a restriction may come or go between renders.
  if (restriction) return <InstrumentTradingRestricted instrument={instrument} />;
  return (
    <>
      <CfdTradeDirectionControl />
      <CoreScrollView
        ref={scrollView}
        contentContainerStyle={{ flexGrow: 1 }}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      >
        <CfdTradeOrderAmount
          // Until it is measured there is enough: what grows later pushes the rest away.
          availableHeight={height ? Math.max(0, height - restHeight) : Infinity}
          disableSwitchingValueQuantity={false}
          shakableRef={amount}
          parentScrollViewRef={scrollView}
        />
        <CoreView onLayout={({ nativeEvent }) => setRestHeight(nativeEvent.layout.height)}>
          {instrument && !existing && <OppositePositions instrument={instrument} direction={direction} canClose={!isMarketClosed} />}
          <AdditionalOrderSection
            isPendingOrder={isPendingOrder}
            takeProfitDistance={initial['take-profit']}
            stopLossDistance={initial['stop-loss']}
            trailingStopDistance={initial['trailing-stop']}
            onDistanceChanged={changeDistance}
            onLimitStopValidityChanged={setIsLimitStopValid}
            onDisablePress={() => showMissing(isInputZero ? 'amount' : 'price')}
            limitStopRef={limitStop}
            takeProfitRef={takeProfit}
            stopLossRef={stopLoss}
            parentScrollViewRef={scrollView}
          />
        </CoreView>
      </CoreScrollView>
      <CfdTradeFooter
        footerPortalName={footerPortalName}
        missing={shown && shown === missing ? translate(`cfd-trade.missing.${shown}`) : unconfirmed}
        buttonText={translate(
          orderId
            ? 'label.save-changes'
            : isPendingOrder
              ? getCfdTradePendingOrderConfirmationLocalizationKey(direction)
              : getCfdTradeMarketOrderConfirmationLocalizationKey(direction),
        )}
        isFaded={missing !== undefined || isClosed || (!isPendingOrder && !!explainOldPrice)}
        // Without a price nobody knows what they would agree to.
        isDisabled={!isPendingOrder && !currentPrice}
        isLoading={isPlacing || (isUnderWay && !orderId)}
        onPress={press}
      >
        <CfdTradeOutcome trade={isQuantityKnown ? trade : undefined} distances={distances} isAtMarket={!isPendingOrder} />
      </CfdTradeFooter>
    </>
  );
});
