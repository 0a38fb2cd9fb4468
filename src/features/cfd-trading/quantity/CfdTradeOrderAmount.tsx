/*
 * Draws the amount part of the CFD ticket: the input, the same order in the other measure, a row
 * with limits or funds, and the suggestions. The amounts live in the ticket store, so the rows
 * share them without passing props. Typing goes through setters that change the store at once and
 * ask for costs later. One switch handler serves both the button beside the input and the row
 * beneath it. Two separate shake handles exist: the parent's moves the input with its second row,
 * the local one the funds.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useConvertingFormatter, useTypedAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Shakeable, type ShakeableHandle, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { selectChosen } from '@/core/ui/inputs/selectChosen';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { getTranslationKeyByQuantityType } from '@/features/instruments/instrumentFacts';
import { useTradingCurrency } from '@/features/trading/tradingCurrency';
import { CfdMarginHealth } from '../CfdMarginHealth';
import { useCfdTradeAmountInputScalingThresholds, useCfdTradeInstrument } from '../ticket/cfdTradeHooks';
import {
  getCfdTradeInstrumentQuantityType,
  useCfdTradeIsClosingPosition,
  useCfdTradeIsInputZero,
  useCfdTradeIsValueOrder,
  useCfdTradeOrderValue,
  useCfdTradeQuantity,
  useCfdTradeSetIsValueOrder,
} from '../ticket/cfdTradeStore';
import { useCfdMarginHealth } from '../useCfdMarginHealth';
import {
  useCfdTradeSetQuantityWithDebouncedAdditionalInfoFetch,
  useCfdTradeSetValueWithDebouncedAdditionalInfoFetch,
} from './cfdTradeAmounts';
import { useCfdTradeQuantityFractionDigits } from './cfdTradeQuantities';
import { CfdTradeSuggestionList } from './CfdTradeSuggestionList';
import { CfdTradeTertiaryInfoRow } from './CfdTradeTertiaryInfoRow';
import { useLayoutConfig } from './orderAmountLayout';
import { useMarginLevelOfOrder } from './useMarginLevelOfOrder';

/**
 * The parent can ask for focus only; the input itself stays private to this component.
 */
export type CfdTradeOrderAmountHandle = { isFocused: () => boolean };

type Props = {
  ref?: Ref<CfdTradeOrderAmountHandle>;
  /** That it may fill; without one it is as high as its content. */
  availableHeight?: number;
  /**
   * When true there is no switch handler, which takes away the button, the margin circle opposite
   * it and the press on the row beneath.
   */
  disableSwitchingValueQuantity: boolean;
  shakableRef: Ref<ShakeableHandle>;
  parentScrollViewRef: ScrollViewRef;
};

/** Between money and a quantity; later tickets open in the same. */
function useSwitchMeasure(isDisabled: boolean): (() => void) | undefined {
  const isValueOrder = useCfdTradeIsValueOrder();
  const setIsValueOrder = useCfdTradeSetIsValueOrder();
  const keep = useReduxAction(prefsSlice.actions.setAndPersist);
  // Stands after the hooks, because React needs the same hooks to run on each render, also when
  // the flag changes.
  if (isDisabled) return undefined;
  return () => {
    // `isValueOrder` is still the state before the press, so true gives 'quantity': the name is
    // that of the measure switched to. The preference and the logged event both get this new
    // measure.
    const tradeBy = isValueOrder ? 'quantity' : 'value';
    setIsValueOrder(!isValueOrder);
    keep({ type: 'account', key: 'cfdTradeBy', value: tradeBy });
    AmplitudeLogger.logEvent('cfd-trade-by-changed', { tradeBy });
  };
}

type InputProps = {
  ref: Ref<AmountInputHandle>;
  onSwitch?: () => void;
  fontSize: number;
  marginVertical: number;
  parentScrollViewRef: ScrollViewRef;
};

function CfdTradeAmountInput({ ref, onSwitch, fontSize, marginVertical, parentScrollViewRef }: InputProps) {
  const translate = useTranslate();
  // The store keeps the value in the trading currency. `toShown` converts it for the field and
  // `fromTyped` converts what is typed back before it is stored; leaving out one of them would mix
  // two currencies wherever they differ. Quantities pass through neither.
  const { currency, toShown, fromTyped } = useTypedAmountWithBgnEurConversion(useTradingCurrency());
  const isValueOrder = useCfdTradeIsValueOrder();
  const isClosing = useCfdTradeIsClosingPosition();
  // The field has no state for an unknown amount, so it shows 0 for one. The row beneath keeps an
  // unknown value apart and shows a dash.
  const orderValue = useCfdTradeOrderValue() ?? 0;
  const quantity = useCfdTradeQuantity() ?? 0;
  const setValue = useCfdTradeSetValueWithDebouncedAdditionalInfoFetch();
  const setQuantity = useCfdTradeSetQuantityWithDebouncedAdditionalInfoFetch();
  const scalingThresholds = useCfdTradeAmountInputScalingThresholds();
  const quantityDigits = useCfdTradeQuantityFractionDigits();
  // Without a level the circle is left out, but its 40 wide box remains and keeps the amount
  // centred.
  const hasMarginLevel = useCfdMarginHealth().level !== undefined;
  const levelOfOrder = useMarginLevelOfOrder() ?? null;
  // The circle can get three things: undefined while nothing is entered, null when there is an
  // amount but its resulting level is not known, and otherwise the level that the order leads to.
  const leadsTo = useCfdTradeIsInputZero() ? undefined : levelOfOrder;
  const title = translate(isValueOrder ? 'UIControls.value' : 'UIControls.quantityNoColon');
  // The `key` of the input differs by measure, so a switch mounts a new field instead of carrying
  // typed text over to other digits and another currency. An emptied field reports no amount,
  // which the default turns into 0. A value of 0 asks for no decimals and shows as "0", while 12.5
  // asks for two and shows as "12.50".
  return (
    <>
      <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color="text2">
        {title}
      </CoreText.DescriptionLight>
      <CoreRow justifyContent="center" alignSelf="stretch" marginVertical={marginVertical}>
        {/* As wide as the button opposite, so that the amount stays in the middle. */}
        {onSwitch && (
          <CoreView width={40}>{hasMarginLevel && <CfdMarginHealth.Circle size={40} sourceUI="cfd-trade" leadsTo={leadsTo} />}</CoreView>
        )}
        <CoreView flexGrow={1} flexShrink={1} alignItems="center">
          <AmountInput
            key={isValueOrder ? 'value' : 'quantity'}
            ref={ref}
            aria-label={title}
            value={isValueOrder ? toShown(orderValue) : quantity}
            onChange={(amount = 0) => (isValueOrder ? setValue(fromTyped(amount)) : setQuantity(amount))}
            currency={isValueOrder ? currency : undefined}
            estimated={!!isValueOrder && isClosing && orderValue !== 0}
            maximumIntegerDigits={12}
            {...(isValueOrder ? { minimumFractionDigits: orderValue ? 2 : 0, maximumFractionDigits: 2 } : quantityDigits)}
            valueWhenEmptyOnBlur="zero"
            placeholder="0"
            fontSize={fontSize}
            height={fontSize + 10}
            scalingThresholds={scalingThresholds}
            controlledWhileFocused
            takesKeys
            parentScrollViewRef={parentScrollViewRef}
            testID="cfd-trade-amount"
          />
        </CoreView>
        {onSwitch && (
          <CoreButton.Icon
            icon="32-switch-order-type"
            iconSize={18}
            aria-label={translate('cfd-trade.switch-field')}
            onPress={onSwitch}
            testID={isValueOrder ? 'cfd-trade-by-value' : 'cfd-trade-by-quantity'}
          />
        )}
      </CoreRow>
    </>
  );
}

/** The same order in the other measure: "~30.98 shares". */
function SecondaryInfoRow({ onPress }: { onPress?: () => void }) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const isValueOrder = useCfdTradeIsValueOrder();
  const isClosing = useCfdTradeIsClosingPosition();
  const quantity = useCfdTradeQuantity() ?? 0;
  // Stays undefined when unknown, unlike the quantity above it, because a value of 0 and a missing
  // one read differently here.
  const orderValue = useCfdTradeOrderValue();
  const { minimumFractionDigits, maximumFractionDigits } = useCfdTradeQuantityFractionDigits();
  const formatQuantity = useNumberFormatter('range-precision', quantity ? minimumFractionDigits : 0, maximumFractionDigits);
  const formatValue = useConvertingFormatter(useTradingCurrency(), 'const-precision', [orderValue ? 2 : 0]);
  // The singular is for exactly 1, so 0.5 takes the plural. Until the instrument is there the unit
  // is undefined, and the text goes without it.
  const unit = instrument && translate(getTranslationKeyByQuantityType(getCfdTradeInstrumentQuantityType(instrument), quantity === 1));
  // What one is worth may not be known yet.
  const isUnknown = isValueOrder ? !quantity && !!orderValue : orderValue === undefined;
  // In a value order, 500 with a quantity of 0 means that the quantity is still to come and gives
  // "-", whereas 0 with 0 gives a plain zero with its unit. In a quantity order only an undefined
  // value gives "-".
  const text = isUnknown ? '-' : isValueOrder ? `${formatQuantity(quantity)} ${unit ?? ''}` : formatValue(orderValue ?? 0);
  // The quantity of a value order counts as exact when the order closes the position, and as an
  // estimate otherwise. The value of a quantity order is an estimate whenever it is not 0. The
  // dash gets no "~": in both unknown cases the amount tested here is 0 or undefined.
  const isEstimate = isValueOrder ? quantity !== 0 && !isClosing : !!orderValue;
  return (
    <CoreView onPress={onPress} noPressFeedback hitSlop={8} testID="cfd-trade-other-measure">
      <CoreText.DescriptionStrong plain textAlign="center" monospacedDigits lineHeight="compact" color="text2">
        {isEstimate ? `~${text}` : text}
      </CoreText.DescriptionStrong>
    </CoreView>
  );
}

/** How much: the largest thing on the ticket. */
export function CfdTradeOrderAmount({ ref, availableHeight, disableSwitchingValueQuantity, shakableRef, parentScrollViewRef }: Props) {
  const input = useRef<AmountInputHandle>(null);
  // Links the suggestions to the funds row: a suggestion that cannot be used shakes it. While a
  // limit row stands there instead, the ref is empty and the optional call does nothing.
  const funds = useShakeableRef();
  // Reads the ref when asked, not when rendered, so the answer is right also after a switch has
  // mounted a new field. With no field mounted it is false.
  useImperativeHandle(ref, () => ({ isFocused: () => input.current?.isFocused() ?? false }));
  const onSwitch = useSwitchMeasure(disableSwitchingValueQuantity);
  const hasMaxHeight = availableHeight !== undefined;
  const { fontSize, inputVerticalMargin, maxHeight, verticalSpace, suggestionsMinWidth } = useLayoutConfig(hasMaxHeight);
  // With a height given, the block grows into it but asks for no more than the layout's maximum:
  // 300 available and a maximum of 260 give a minimum height of 260. With none, both settings stay
  // undefined and the content decides.
  return (
    <CoreView
      alignItems="center"
      justifyContent="center"
      paddingHorizontal={20}
      paddingVertical={verticalSpace}
      flexGrow={hasMaxHeight ? 1 : undefined}
      minHeight={hasMaxHeight ? Math.min(availableHeight, maxHeight) : undefined}
    >
      <Shakeable ref={shakableRef} parentScrollViewRef={parentScrollViewRef} style={{ alignSelf: 'stretch' }}>
        <CfdTradeAmountInput
          ref={input}
          onSwitch={onSwitch}
          fontSize={fontSize}
          marginVertical={inputVerticalMargin}
          parentScrollViewRef={parentScrollViewRef}
        />
        <SecondaryInfoRow onPress={onSwitch} />
      </Shakeable>
      <CoreView marginTop={12} marginBottom={16} minHeight={16}>
        <CfdTradeTertiaryInfoRow shakableRef={funds} />
      </CoreView>
      <CfdTradeSuggestionList
        minWidth={suggestionsMinWidth}
        onPress={() => selectChosen(input)}
        onInvalidAmountSuggestion={() => funds.current?.shake('funds')}
      />
    </CoreView>
  );
}
