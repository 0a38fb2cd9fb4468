/*
 * Draws the ticket on which a crypto order gets its amount, its order type and, for a limit order,
 * its price, or a notice in its place while trading is restricted. The order itself sits in the
 * trade store: components read what they need from it through hooks, and the amount input writes
 * back through setters. What passes between siblings are refs held by the ticket: a submit in the
 * input presses the review button, and the button in turn focuses or shakes the input. The review
 * starts only once there is an amount and, for a limit order, a price.
 */
import { type Ref, type RefObject, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { runAfterInteractions } from '@/core/layout/interactions';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { type ShakeableHandle, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { NumpadSuggestionList } from '@/core/ui/numpad/NumpadSuggestionList';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { useShouldHideSuggestionsOnFocus } from '@/core/ui/numpad/useShouldHideSuggestionsOnFocus';
import { ScrollMask } from '@/core/ui/ScrollMask';
import { Tag } from '@/core/ui/Tag';
import { useValueDidUpdate } from '@/core/util/hooks';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { dismissKeyboard } from '@/platform/keyboard';
import { InstrumentTradingRestricted } from '../InstrumentTradingRestricted';
import { useInstrumentTradingRestrictedStatus } from '../instrumentTradingRestriction';
import { useInvalidateLockedQuantitiesBreakdown } from '../locked-quantities/useLockedQuantities';
import { useOrderPhase } from '../place-order/orderMachine';
import { reviewCryptoOrder } from './cryptoTradeActions';
import { useCryptoTradeScreenContentPolling, useFundsAndHoldingUpdateEffect } from './cryptoTradeHooks';
import {
  CryptoTradeAmountInputProps,
  CryptoTradeCustomKeyboard,
  CryptoTradeFooterSelector,
  CryptoTradeHasCustomKeyboard,
  getAmountScalingThresholds,
} from './cryptoTradeInput';
import { CryptoTradeScreenSecondaryInfo } from './CryptoTradeScreenSecondaryInfo';
import { cryptoTradeSetLimitPriceScreen } from './cryptoTradeSetLimitPriceScreen';
import {
  setCryptoTradeQuantity,
  setCryptoTradeToMarketOrder,
  setCryptoTradeValue,
  useCryptoTradeDirection,
  useCryptoTradeInstrument,
  useCryptoTradeIsValueOrder,
  useCryptoTradeOrderCurrency,
  useCryptoTradeOrderType,
  useCryptoTradeQuantity,
  useCryptoTradeTargetPrice,
  useCryptoTradeValue,
} from './cryptoTradeStore';
import { useCryptoTradeScreenContentInputSuggestionProps } from './cryptoTradeSuggestions';
import { FreeFundsTile } from './FreeFundsTile';

/** In its place, while the instrument can't be traded. */
export function CryptoTradeScreenContent() {
  const instrument = useCryptoTradeInstrument();
  const direction = useCryptoTradeDirection();
  const status = useInstrumentTradingRestrictedStatus(instrument);
  // Without a direction there is no order to draw. The check stands after the hooks because React
  // needs them called in the same order on each render.
  if (!direction) return null;
  // What can only be closed may still be sold.
  const isRestricted = status === 'suspended' || (status === 'close-only' && direction === 'buy');
  // Returning here keeps the ticket unmounted, and with it the polling and the subscriptions that
  // run inside it. A suspended instrument ends up here on either side, a close-only one on a buy
  // alone.
  if (isRestricted) return <InstrumentTradingRestricted instrument={instrument} />;
  return <Ticket />;
}

/** What follows the ticket while it is open, without drawing it. */
function Followers() {
  const instrument = useCryptoTradeInstrument();
  const isSale = useCryptoTradeDirection() === 'sell';
  // These hooks sit in a component that returns null, so a state change inside them re-renders
  // this one alone and not the input and the footer.
  useCryptoTradeScreenContentPolling();
  useFundsAndHoldingUpdateEffect();
  // The positions room and the locked quantities concern a sale, whose size is bounded by what is
  // held. On a buy both hooks are still called, as React requires, but get null and undefined in
  // place of an instrument.
  useJoinPositionsRoom(isSale && instrument ? [instrument.ticker] : null);
  useInvalidateLockedQuantitiesBreakdown(isSale ? instrument : undefined);
  return null;
}

/**
 * Owns what its children share: the input, the handle of the review button, the wrapper that
 * shakes and whether the input has focus. The refs let the children reach each other without
 * knowing where the other is drawn.
 */
function Ticket() {
  const input = useRef<AmountInputHandle>(null);
  const reviewButton = useRef<ReviewButtonHandle>(null);
  const shakeable = useShakeableRef();
  const [isInputFocused, setIsInputFocused] = useState(false);
  const { numpadInput, replaceWithNextDigit, replaceChosen, isReplaced } = useNumpadInput(input);
  // The same suggestions go to one of two places: into the list above the footer where there is no
  // custom keyboard, or into that keyboard as props. A tap comes back through replaceChosen.
  const suggestions = useCryptoTradeScreenContentInputSuggestionProps(replaceChosen);
  // After a switch between value and quantity the number on screen is a converted one, so the next
  // digit starts a new number instead of being added to its end.
  useValueDidUpdate(useCryptoTradeIsValueOrder(), replaceWithNextDigit);
  const isFooterHidden = useShouldHideSuggestionsOnFocus(isInputFocused);
  const orderType = useCryptoTradeOrderType();
  const targetPrice = useCryptoTradeTargetPrice();
  // A target price of 0 counts as missing, just like undefined. A market order never lacks one.
  const lacksPrice = orderType === 'LIMIT' && !targetPrice;
  // Runs once, on mount, with lacksPrice as it was then: choosing a limit order later must not
  // open the price screen from here. The returned cancel is the effect's cleanup, so a ticket
  // closed before the interactions end does not open a modal over whatever comes next.
  useEffect(() => {
    // Who asked for a limit says first at which price.
    if (lacksPrice) return runAfterInteractions(() => void openTargetPrice('open-trade')).cancel;
    // oxlint-disable-next-line react/exhaustive-deps -- as it was opened
  }, []);
  return (
    <>
      <Followers />
      <CoreScrollView contentContainerStyle={{ flexGrow: 1 }}>
        <OrderTypeTag />
        <CoreView flexGrow={1} justifyContent="center" paddingVertical={CryptoTradeHasCustomKeyboard ? 5 : 20} paddingHorizontal={20}>
          <CoreAnimations.Shakeable ref={shakeable}>
            <Amount
              inputRef={input}
              isReplaced={isReplaced}
              onFocusChange={setIsInputFocused}
              onSubmit={() => reviewButton.current?.press()}
            />
          </CoreAnimations.Shakeable>
          <CryptoTradeScreenSecondaryInfo />
          <CoreView marginTop={10}>
            <FreeFundsTile />
          </CoreView>
        </CoreView>
        {!isFooterHidden && (
          <CoreView gap={10} paddingBottom={15}>
            <TargetPriceSelector />
            {!CryptoTradeHasCustomKeyboard && suggestions && <NumpadSuggestionList {...suggestions} marginHorizontal={20} />}
          </CoreView>
        )}
      </CoreScrollView>
      <ScrollMask skipSafeAreaHandling={CryptoTradeHasCustomKeyboard}>
        <ReviewButton ref={reviewButton} inputRef={input} shakeable={shakeable} lacksPrice={lacksPrice} />
      </ScrollMask>
      <CryptoTradeCustomKeyboard inputRef={numpadInput} {...suggestions} />
    </>
  );
}

/**
 * Opens the price screen from outside a hook, so effects and press handlers can call it. The
 * sourceUI tells which of them did.
 */
const openTargetPrice = (sourceUI: string) => cryptoTradeSetLimitPriceScreen.open({ sourceUI }, { strategy: 'modal' });

/**
 * Shows the current order type and lets the user pick another from a flyout. The title and
 * description keys are built from the ids, so a new id needs both translations.
 */
function OrderTypeTag() {
  const translate = useTranslate();
  const orderType = useCryptoTradeOrderType();
  const isEnabled = useFeaturesEdgeFlag('cryptoLimitOrdersEnabled');
  const opener = selectableList.useOpen(() => {
    AmplitudeLogger.logEvent('trade-select-order-type-flyout-open', { orderType });
    return {
      title: translate('UIControls.orderType'),
      items: (['MARKET', 'LIMIT'] as const).map((id) => ({
        id,
        title: translate(`crypto.trade.order-type.${id}`),
        description: translate(`crypto.trade.order-type.${id}.description`),
      })),
      initialSelectedItemId: orderType,
      insertInitialSelectedItemAtTop: false,
      // The two choices are not alike. A market order needs nothing more and is set at once, while
      // a limit order needs a price first: this handler only opens the price screen, and closing
      // that without saving leaves the order type as it was.
      onItemSelect: (id) => (id === 'MARKET' ? setCryptoTradeToMarketOrder() : openTargetPrice('order-type')),
    };
  });
  // With the flag off the tag is hidden, but the ticket still handles an order that is already a
  // limit order, since the price selector and the review button look at the order type and not at
  // the flag.
  if (!orderType || !isEnabled) return null;
  return (
    <Tag.Master
      alignSelf="center"
      text={translate(`crypto.trade.order-type.${orderType}`)}
      height={38}
      rightIcon="direction-direction-down-thickness-thick-size-medium"
      rightIconSize={12}
      onPress={opener}
      testID={`order-type-${orderType.toLowerCase()}`}
    />
  );
}

/**
 * One input serves both measures. The key changes with the measure, so React mounts a fresh input
 * and no half-typed text carries over from euros or dollars to coins. A value takes 2 decimals, a
 * quantity as many as the instrument's quantityPrecision, or none while there is no instrument.
 * The short name below stands in for the currency sign that a quantity lacks.
 */
function Amount({
  inputRef,
  isReplaced,
  onFocusChange,
  onSubmit,
}: {
  inputRef: RefObject<AmountInputHandle | null>;
  isReplaced: boolean;
  onFocusChange: (isFocused: boolean) => void;
  onSubmit: () => void;
}) {
  const translate = useTranslate();
  const { width } = useContainerDimensions();
  const instrument = useCryptoTradeInstrument();
  const isValueOrder = useCryptoTradeIsValueOrder();
  const value = useCryptoTradeValue();
  const quantity = useCryptoTradeQuantity();
  const currency = useCryptoTradeOrderCurrency();
  return (
    <>
      <AmountInput
        key={String(isValueOrder)}
        ref={inputRef}
        {...CryptoTradeAmountInputProps}
        isReplaced={isReplaced}
        fontSize={70}
        height={76}
        scalingThresholds={getAmountScalingThresholds(width)}
        value={isValueOrder ? value : quantity}
        onChange={isValueOrder ? setCryptoTradeValue : setCryptoTradeQuantity}
        currency={isValueOrder ? currency : undefined}
        maximumIntegerDigits={9}
        maximumFractionDigits={isValueOrder ? 2 : (instrument?.quantityPrecision ?? 0)}
        valueWhenEmptyOnBlur="none"
        onFocus={() => onFocusChange(true)}
        onBlur={() => onFocusChange(false)}
        onSubmit={onSubmit}
        aria-label={isValueOrder ? translate('UIControls.value') : translate('label.number-of-coins')}
        testID="crypto-trade-amount"
      />
      {!isValueOrder && (
        <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color="text2" plain>
          {instrument?.shortName}
        </CoreText.DescriptionLight>
      )}
    </>
  );
}

/** What the order waits for. */
function TargetPriceSelector() {
  const translate = useTranslate();
  const orderType = useCryptoTradeOrderType();
  const targetPrice = useCryptoTradeTargetPrice();
  const formatPrice = useInstrumentPriceFormatter(useCryptoTradeInstrument());
  const opener = cryptoTradeSetLimitPriceScreen.useOpen({ sourceUI: 'edit-limit-price-selector' }, { strategy: 'modal' });
  // A market order waits for no price, so the selector is left out. For a limit order without one
  // it says that the price is missing, and a tap opens the same screen as the other ways in.
  if (orderType !== 'LIMIT') return null;
  return (
    <CryptoTradeFooterSelector
      leftText={translate('UIControls.limit')}
      rightText={targetPrice ? formatPrice(targetPrice) : translate('crypto.trade.target-price.missing')}
      onPress={opener}
      testID="limit-price-selector"
    />
  );
}

/**
 * The one thing the ticket may ask of the button, so that a submit from the keyboard runs the same
 * checks as a tap.
 */
type ReviewButtonHandle = { press: () => void };
type ReviewButtonProps = {
  ref: Ref<ReviewButtonHandle>;
  inputRef: RefObject<AmountInputHandle | null>;
  shakeable: RefObject<ShakeableHandle | null>;
  lacksPrice: boolean;
};

/** Leads to the review, or to what is missing for it. */
function ReviewButton({ ref, inputRef, shakeable, lacksPrice }: ReviewButtonProps) {
  const translate = useTranslate();
  const value = useCryptoTradeValue();
  const quantity = useCryptoTradeQuantity();
  // Both undefined and 0 count as no amount. Only the measure in use is looked at, since the other
  // one is derived and may not be known.
  const hasAmount = !!(useCryptoTradeIsValueOrder() ? value : quantity);
  const isValidating = useOrderPhase() === 'validating';
  const review = useReduxAction(reviewCryptoOrder);
  const [isMissingShown, setIsMissingShown] = useState(false);
  // Runs when the target price changes while the ticket is mounted underneath. The shake waits for
  // the interactions to end, as it would otherwise play behind the closing price screen.
  useValueDidUpdate(useCryptoTradeTargetPrice(), (price) => {
    // Back from there, that is what is still missing.
    if (price && !hasAmount) runAfterInteractions(() => shakeable.current?.shake());
  });
  // The checks go in the order in which the ticket is filled in: amount, then price, then review.
  // With both missing, the first press focuses the input and shakes it; once an amount is typed,
  // the next press opens the price screen. The keyboard is dismissed only when the review really
  // starts.
  const press = () => {
    // The hint also checks hasAmount when it is drawn, so typing hides it at once. If the amount
    // is deleted again it comes back without a press, until a press with an amount clears the
    // flag.
    setIsMissingShown(!hasAmount);
    if (!hasAmount) {
      inputRef.current?.focus();
      return shakeable.current?.shake();
    }
    if (lacksPrice) return openTargetPrice('review-order');
    dismissKeyboard();
    review();
  };
  // There is no dependency list, so the handle is rebuilt on each render and calls the latest
  // press. A submit from the keyboard bypasses the button and its loading state, so the check for
  // a running validation is made here.
  useImperativeHandle(ref, () => ({ press: () => void (!isValidating && press()) }));
  return (
    <CoreView paddingHorizontal={20} paddingBottom={CryptoTradeHasCustomKeyboard ? 15 : 0}>
      {isMissingShown && !hasAmount && (
        <CoreText.FinePrint textAlign="center" color="text2" marginBottom={10} aria-live="polite">
          {translate('trade.missing.quantity')}
        </CoreText.FinePrint>
      )}
      <CoreButton.Primary
        text={translate('UIControls.reviewOrder')}
        faded={!hasAmount || lacksPrice}
        loading={isValidating}
        onPress={press}
        testID="review-order-button"
      />
    </CoreView>
  );
}
