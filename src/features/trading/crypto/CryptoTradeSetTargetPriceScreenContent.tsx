/*
 * Lets the user set the price of a limit order, either as a price or as a percentage against the
 * current one, along with how long the order stays valid. The outer component fills a store of its
 * own from the ticket on mount, feeds it the current price and resets it on unmount; the inner one
 * is drawn only while that store has state. Edits stay in this store, and it is the save that
 * submits them and then closes the screen. Leaving by another way therefore drops them.
 */
import { useEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { NumpadSuggestionList } from '@/core/ui/numpad/NumpadSuggestionList';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { useShouldHideSuggestionsOnFocus } from '@/core/ui/numpad/useShouldHideSuggestionsOnFocus';
import { ScrollMask } from '@/core/ui/ScrollMask';
import { useOnce } from '@/core/util/hooks';
import { getNumberWithLimitedIntegerDigitsCount, round } from '@/core/util/rounding';
import { useDerived } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { InstrumentPriceMaxIntegerDigits } from '@/features/instruments/instrumentConstants';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useGetCryptoQuantityOrderReview } from '../cryptoOrderEndpoints';
import { RunsAtOnce } from '../price-and-expiration/RunsAtOnce';
import { useTimeValidityOpener } from '../price-and-expiration/useTimeValidityOpener';
import { getLocalizedKeyForEquityOrderTimeValidity } from '../review-order/orderTexts';
import { getEstimationPayload } from './cryptoTradeFigures';
import {
  CryptoTradeAmountInputProps,
  CryptoTradeCustomKeyboard,
  CryptoTradeFooterSelector,
  CryptoTradeHasCustomKeyboard,
  getPriceScalingThresholds,
} from './cryptoTradeInput';
import { getCryptoTradeScreenState, useCryptoTradeDirection, useCryptoTradeInstrument, useCryptoTradeStore } from './cryptoTradeStore';
import { useCryptoTradeSetLimitPriceInputSuggestionProps } from './cryptoTradeSuggestions';
import {
  initSetLimitPrice,
  getLimitPriceProblem,
  isLimitPriceValid,
  resetSetLimitPrice,
  setIsLimitInputEmpty,
  setIsLimitPercentSelected,
  setLimitPercent,
  setLimitPrice,
  setLimitTimeValidity,
  updateLimitBasePrice,
  useLimitPriceState,
} from './setLimitPriceStore';
import { submitLimitPrice } from './submitLimitPrice';

/** The store lives as long as the screen. */
export function CryptoTradeSetTargetPriceScreenContent({ navigation }: ScreenProps) {
  const instrument = useCryptoTradeInstrument();
  const direction = useCryptoTradeDirection();
  const quote = useInstrumentQuote(instrument?.ticker);
  // Without live prices a review tells the current one.
  const payload = useDerived(useCryptoTradeStore, ({ screenState }) => screenState && getEstimationPayload(screenState));
  // The review is asked for only while there is no live quote; once one arrives the payload turns
  // to null. It is polled every 5 seconds, so that the current price keeps moving without a
  // socket.
  const { data: review } = useGetCryptoQuantityOrderReview((!quote && payload) || null, { pollingIntervalMs: 5 * Time.SECOND });
  // A quote has a price for each side, so the direction picks the one this order would meet.
  // Without a quote, or before the direction is known, the price from the review is used, which
  // may still be undefined.
  const basePrice = quote && direction ? getInstrumentPriceByTradingDirection(direction, quote) : review?.instrumentPrice;
  const hasState = useLimitPriceState() !== undefined;
  // The precision is a dependency of the effect below, and a change in it would reset the store
  // and lose what was typed. It is therefore taken once, with 2 decimals if the instrument gives
  // none.
  const precision = useOnce(instrument?.digitsPrecision ?? 2);
  useEffect(() => {
    const ticket = getCryptoTradeScreenState();
    // Without a ticket the store stays empty and the screen draws nothing.
    if (!ticket) return undefined;
    // Starts from what the ticket already holds, so an existing limit price and validity can be
    // edited. The input starts in price mode.
    initSetLimitPrice({
      price: ticket.limitPrice,
      isPercentSelected: false,
      timeValidity: ticket.timeValidity,
      isInputEmpty: false,
      instrumentPricePrecision: precision,
      direction: ticket.direction,
    });
    // The store outlives the component, so it must be emptied here, or the next opening would
    // begin with the state of this one.
    return resetSetLimitPrice;
  }, [precision]);
  useEffect(() => {
    // The price may be known before the store is filled, or come later. With both as dependencies
    // it is handed over in either order, and again on each move. An unknown price or one of 0 is
    // skipped.
    if (hasState && basePrice) updateLimitBasePrice(basePrice);
  }, [hasState, basePrice]);
  return hasState && <TargetPrice close={() => navigation?.close()} />;
}

/**
 * The form itself. It reads the store directly and gets only the way to close from outside, so it
 * does not depend on navigation.
 */
function TargetPrice({ close }: { close: () => void }) {
  const translate = useTranslate();
  const instrument = useCryptoTradeInstrument();
  const direction = useCryptoTradeDirection();
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatPercent = usePercentFormatter('const-precision', 2, 'always');
  const input = useRef<AmountInputHandle>(null);
  const scrollView = useRef<ScrollViewInstance>(null);
  const shakeable = useShakeableRef();
  const [isInputFocused, setIsInputFocused] = useState(false);
  const [isProblemShown, setIsProblemShown] = useState(false);
  const { numpadInput, replaceWithNextDigit, replaceChosen, isReplaced } = useNumpadInput(input);
  // Suggestions act in two ways: one kind replaces the whole input through replaceChosen, the
  // other appends its text and leaves the user to type on.
  const suggestions = useCryptoTradeSetLimitPriceInputSuggestionProps(CryptoTradeHasCustomKeyboard, replaceChosen, (text) => {
    // Digits follow it.
    numpadInput.current?.append(text);
  });
  const isFooterHidden = useShouldHideSuggestionsOnFocus(isInputFocused);
  const { width } = useContainerDimensions();
  const state = useLimitPriceState();
  const validityOpener = useTimeValidityOpener(state?.timeValidity, setLimitTimeValidity);
  // The store is reset as the screen goes away, so a last render without state is possible and
  // must draw nothing.
  if (!state || !direction) return null;

  const { price, percent, basePrice, isPercentSelected, instrumentPricePrecision } = state;
  // The store keeps the percentage as a fraction, the input shows it times 100. A stored 0.07
  // gives 7.000000000000001 in floating point, which the rounding brings back to 7; typing 7
  // stores 7 / 100 = 0.07, rounded to 4 decimals to match the 2 on screen. An undefined percentage
  // passes through and leaves the input empty.
  const mainValue = isPercentSelected ? percent && round(100 * percent, 2) : price;
  const isValid = isLimitPriceValid(state);
  // The problem is kept back until a save was tried, so nobody is corrected halfway through
  // typing. From then on it follows the input: it goes once the price is valid and returns if it
  // stops being so.
  const problem = isProblemShown && !isValid && getLimitPriceProblem(state);
  // An invalid price shakes the input and goes no further. A valid one is submitted first, and the
  // screen closes only after that has finished; if the submission throws, close is not reached and
  // the entries stay on screen.
  const save = async () => {
    setIsProblemShown(!isValid);
    if (!isValid) return shakeable.current?.shake();
    await submitLimitPrice();
    close();
  };
  // The key remounts the input when the mode changes, since sign, currency and decimals all
  // differ: a percentage may carry a sign, a price may not. Emptiness is reported from the text
  // and not from the value, because an empty field turns into zero on blur and the two would look
  // alike. A submit from the keyboard does not pass through the button, so it checks isSaving
  // itself. RunsAtOnce is drawn only for a valid price.
  return (
    <>
      <CoreScrollView ref={scrollView} contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 20 }}>
        <CoreView alignItems="center">
          <KeyValueItem.HorizontalV2
            keyText={translate('PositionDetailsViewController.current')}
            valueText={formatPrice(basePrice ?? 0)}
            loading={basePrice === undefined}
            gap={8}
            testID="current-price"
          />
        </CoreView>
        <CoreView flexGrow={1} justifyContent="center" paddingVertical={5}>
          <CoreText.DescriptionLight textAlign="center" color="text2" marginBottom={12}>
            {translate(`crypto.trade.target-price.description.${direction}`)}
          </CoreText.DescriptionLight>
          <CoreAnimations.Shakeable ref={shakeable}>
            <AmountInput
              key={String(isPercentSelected)}
              ref={input}
              parentScrollViewRef={scrollView}
              {...CryptoTradeAmountInputProps}
              isReplaced={isReplaced}
              fontSize={60}
              height={60}
              scalingThresholds={getPriceScalingThresholds(width)}
              currency={isPercentSelected ? undefined : instrument?.currency}
              percent={isPercentSelected}
              sign={isPercentSelected ? 'input' : 'never'}
              maximumIntegerDigits={InstrumentPriceMaxIntegerDigits}
              maximumFractionDigits={isPercentSelected ? 2 : instrumentPricePrecision}
              value={mainValue && getNumberWithLimitedIntegerDigitsCount(mainValue, InstrumentPriceMaxIntegerDigits)}
              valueWhenEmptyOnBlur="zero"
              onChange={(next) => (isPercentSelected ? setLimitPercent(next && round(next / 100, 4)) : setLimitPrice(next))}
              onTextChange={(text) => setIsLimitInputEmpty(text === '')}
              onFocus={() => setIsInputFocused(true)}
              onBlur={() => setIsInputFocused(false)}
              onSubmit={() => void (!state.isSaving && save())}
              aria-label={translate('UIControls.priceNoColon')}
              testID="target-price-amount"
            />
          </CoreAnimations.Shakeable>
          <CoreRow
            alignSelf="center"
            gap={6}
            minHeight={44}
            noPressFeedback
            onPress={() => {
              // Logs the mode that is being switched to, not the one being left.
              AmplitudeLogger.logEvent('trade-set-target-price-switch-input-type', {
                inputType: isPercentSelected ? 'PRICE' : 'PERCENTAGE',
              });
              // The input now shows the same target in the other measure, so the next digit begins
              // a new number. Added to the end of a converted 5.25, it would make little sense.
              replaceWithNextDigit();
              // Only the mode changes here. Price and percentage are both in the store, so the one
              // that was in the input moves to this row and the other takes its place.
              setIsLimitPercentSelected(!isPercentSelected);
            }}
            testID="switch-input-type"
          >
            <CoreText.DescriptionStrong color="text2" lineHeight="compact" monospacedDigits numberOfLines={1}>
              {isPercentSelected ? formatPrice(price ?? 0) : formatPercent(percent ?? 0)}
            </CoreText.DescriptionStrong>
            <Icon name="32-switch-order-type" size={12} color="altIcon" />
          </CoreRow>
        </CoreView>
        {!isFooterHidden && (
          <CoreView gap={10} paddingBottom={15}>
            <CryptoTradeFooterSelector
              leftText={translate('label.expiration-colon')}
              rightText={translate(getLocalizedKeyForEquityOrderTimeValidity(state.timeValidity))}
              onPress={validityOpener}
              testID="order-time-validity"
            />
            {!CryptoTradeHasCustomKeyboard && suggestions && <NumpadSuggestionList {...suggestions} />}
          </CoreView>
        )}
      </CoreScrollView>
      <ScrollMask skipSafeAreaHandling={CryptoTradeHasCustomKeyboard}>
        <CoreView paddingHorizontal={20} paddingBottom={CryptoTradeHasCustomKeyboard ? 15 : 0}>
          {instrument && isValid && (
            <RunsAtOnce ticker={instrument.ticker} type="LIMIT" direction={direction} limitPrice={price} marginVertical={10} />
          )}
          {problem && (
            <CoreText.FinePrint textAlign="center" color="text2" marginBottom={10} aria-live="polite">
              {translate(problem)}
            </CoreText.FinePrint>
          )}
          <CoreButton.Primary
            text={translate('UIControls.save')}
            faded={!isValid}
            loading={state.isSaving}
            onPress={save}
            testID="save-target-price"
          />
        </CoreView>
      </ScrollMask>
      <CryptoTradeCustomKeyboard inputRef={numpadInput} {...suggestions} />
    </>
  );
}
