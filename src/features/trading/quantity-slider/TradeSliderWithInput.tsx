import { type RefObject, memo, useCallback, useDeferredValue, useMemo } from 'react';
import { getReduxState, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { remember } from '@/core/l10n/remember';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { ToggleKeyboardButton } from '@/core/ui/components/ToggleKeyboardButton';
import { CoreText, getLineHeight } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useFontScale, useHeightWithText } from '@/core/ui/fontScale';
import { LayoutIsland } from '@/core/ui/LayoutIsland';
import type { PressAction } from '@/core/ui/pressAction';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import { SliderWithInput, type SliderWithInputHandle, type SliderWithInputProps } from '@/core/ui/slider/SliderWithInput';
import { Tag } from '@/core/ui/Tag';
import {
  type QuantityType,
  extractInstrumentQuantityType,
  getQuantityTypeLabelLocalizationKeyByQuantityType,
  getTranslationKeyByQuantityType,
} from '@/features/instruments/instrumentFacts';
import type { EquityOrderType } from '../equity/equityTicket';
import { useEquityTradeInstrument } from '../equity/equityTicketHooks';
import {
  getCurrentEquityTradeOrderCost,
  getEquityTradeEnteredAmount,
  getEquityTradeFocusedInputOrderType,
  getEquityTradeOrderCurrency,
  getEquityTradeOrderDirection,
  getEquityTradeOrderQuantity,
  getEquityTradeOrderValue,
  getIsEquityValueOrder,
  getIsUpdatingTradingCurrency,
  getTradeSuggestedDepositAmount,
  selectEquityTicketFreeFunds,
  selectEquityTradeCurrencySelectionType,
} from '../equityTradeSelectors';
import { type EquityTradeRoot, equityTradeSlice } from '../equityTradeSlice';
import { TradeDepositButton } from '../TradeDepositButton';

type AmountType = 'currencyAmount' | 'quantity';

type AltValue = {
  value?: number;
  type: AmountType;
  currency?: string;
  minimumFractionDigits: number;
  maximumFractionDigits: number;
  estimated?: boolean;
  quantityType?: QuantityType;
  suffix?: string;
};

type Props = Pick<SliderWithInputProps, 'steps' | 'onChange' | 'parentScrollViewRef' | 'onSlidingStart' | 'onSlidingComplete'> & {
  field: RefObject<SliderWithInputHandle | null>;
  orderType: EquityOrderType;
  isByValue: boolean;
  /** Where there is a choice. */
  onQuantityTypeChange?: PressAction;
  onSubmit: () => void;
  /** What else there is to say of the amount; beneath it the slider. */
  children?: SliderWithInputProps['children'];
};

/** Of what stands on either side of the amount. */
const SIZE = 50;

const SmallPhoneWidthThreshold = 350;
const BigPhoneWidthThreshold = 428;

/** A long amount gets smaller letters, on a small phone sooner. */
export const getAmountInputScalingThresholds = (width: number): ScalingThresholds => {
  if (width <= SmallPhoneWidthThreshold) {
    return [
      [8, 0.8],
      [10, 0.6],
      [12, 0.5],
      [14, 0.4],
      [16, 0.35],
    ];
  }
  if (width >= BigPhoneWidthThreshold) {
    return [
      [12, 0.8],
      [14, 0.65],
      [18, 0.62],
      [20, 0.55],
    ];
  }
  return [
    [10, 0.8],
    [11, 0.72],
    [13, 0.64],
    [15, 0.55],
    [17, 0.49],
    [19, 0.44],
  ];
};

const FONT_SIZE = 54;

/** The same selector for one order type: a new one at each drawing would be followed anew. */
const ofOrderType = <Value,>(select: (state: EquityTradeRoot, orderType: EquityOrderType) => Value) =>
  remember((orderType: EquityOrderType) => (state: EquityTradeRoot) => select(state, orderType));
const selectAmount = ofOrderType(getEquityTradeEnteredAmount);
const selectQuantity = ofOrderType(getEquityTradeOrderQuantity);
const selectValue = ofOrderType(getEquityTradeOrderValue);
const selectIsTyping = ofOrderType((state, orderType) => getEquityTradeFocusedInputOrderType(state) === orderType);

function useTitleText(isByValue: boolean, quantityType: QuantityType | undefined): string {
  const translate = useTranslate();
  if (isByValue) return translate('UIControls.value');
  return translate(quantityType ? getQuantityTypeLabelLocalizationKeyByQuantityType(quantityType) : 'UIControls.quantityNoColon');
}

/** The same order in the other measure: "~0.234 shares". */
export function useAltValueText({ value, type, currency, estimated, quantityType, suffix = '', ...digits }: AltValue): string {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  if (value === undefined) return '';
  const [least, most] = value === 0 ? [0, 0] : [digits.minimumFractionDigits, digits.maximumFractionDigits];
  const isMoney = type === 'currencyAmount';
  const text = NumberFormatters.localised.currency['range-precision'](languageCode, isMoney ? currency : undefined, least, most)(value);
  const unit = isMoney ? '' : ` ${translate(getTranslationKeyByQuantityType(quantityType ?? 'share', value === 1))}`;
  return `${estimated ? '~' : ''}${text}${unit}${suffix}`;
}

type AmountChoice = Pick<Props, 'orderType' | 'isByValue'>;

function AlternativeText({ orderType, isByValue }: AmountChoice) {
  const instrument = useEquityTradeInstrument();
  const quantityType = instrument && extractInstrumentQuantityType(instrument);
  const currency = useReduxState(getEquityTradeOrderCurrency);
  const quantity = useReduxState(selectQuantity(orderType));
  const value = useReduxState(selectValue(orderType));
  /** Only all that is held is sold to the last share, though it was chosen by value. */
  const isEstimated = useReduxState((state: EquityTradeRoot) => getIsEquityValueOrder(state, orderType));
  /** Money always buys something: without any costs to go by nobody knows how much. */
  const knownQuantity = value ? quantity || undefined : quantity;
  const text = useAltValueText(
    isByValue
      ? {
          type: 'quantity',
          value: knownQuantity,
          quantityType,
          estimated: isEstimated && !!quantity,
          minimumFractionDigits: 0,
          maximumFractionDigits: isEstimated ? 6 : 10,
        }
      : { type: 'currencyAmount', value, currency, estimated: !!value, minimumFractionDigits: 2, maximumFractionDigits: 2 },
  );
  return text || ' ';
}

/** For each digit only the words are drawn, not what they stand in. */
const AlternativeValue = (amount: AmountChoice) => (
  // The free money reaches under it.
  <CoreView height={useHeightWithText(getLineHeight('Content', 'compact'))} marginTop={useHeightWithText(4, 22)}>
    <LayoutIsland>
      <CoreText.ContentStrong
        textAlign="center"
        monospacedDigits
        lineHeight="compact"
        numberOfLines={1}
        adjustsFontSizeToFit
        testID="trade-alternative-value"
      >
        <AlternativeText {...amount} />
      </CoreText.ContentStrong>
    </LayoutIsland>
  </CoreView>
);

const selectFundsByCurrency = ({ equityTrade }: EquityTradeRoot) => (equityTrade.open ? equityTrade.freeFundsByCurrency : undefined);

/** Another currency to pay with, or to be paid in. */
function useCurrencyChoice(currency: string | undefined) {
  const translate = useTranslate();
  const selection = useReduxState(selectEquityTradeCurrencySelectionType);
  const funds = useReduxState(selectFundsByCurrency);
  const change = useReduxAction(equityTradeSlice.actions.changeCurrency);
  const languageCode = useTranslationLanguageCode();
  const { toggle } = selectableList.useOpen(() => ({
    title: translate('trade.currency'),
    initialSelectedItemId: currency,
    items: Object.entries(funds ?? {}).map(([id, amount]) => ({
      id,
      title: id,
      description: NumberFormatters.localised.currency['precision-2'](languageCode, id)(amount),
    })),
    onItemSelect: change,
  }));
  const open = useCallback(() => void toggle(), [toggle]);
  return selection === 'enabled' ? open : undefined;
}

const TINY_DIGIT_WIDTH = 6.7;

const DepositButton = memo(function DepositButton({ tradeValue = 0 }: { /** What the order costs. */ tradeValue?: number }) {
  const isBuy = useReduxState(getEquityTradeOrderDirection) !== 'sell';
  const currency = useReduxState(getEquityTradeOrderCurrency);
  const fundsOfTicket = useReduxState(selectEquityTicketFreeFunds);
  const isCurrencyChanging = useReduxState(getIsUpdatingTradingCurrency);
  const chooseCurrency = useCurrencyChoice(currency);
  const format = useCurrencyFormatter('precision-2', currency);
  const freeFunds = isBuy ? fundsOfTicket : undefined;
  const freeFundsText = freeFunds === undefined ? '' : format(freeFunds);
  // Under the ring's middle, as long as it stays on the page.
  const width = Math.max(SIZE, freeFundsText.length * TINY_DIGIT_WIDTH * useFontScale());
  const left = Math.max(-15, (SIZE - width) / 2);
  return (
    <CoreView width={SIZE} height={SIZE}>
      {(isBuy || chooseCurrency) && (
        <TradeDepositButton
          {...{ freeFunds, currency, tradeValue, isCurrencyChanging }}
          onCurrencyPress={chooseCurrency}
          disableFundsIndicator={!isBuy}
          sourceUI="trade"
          getSuggestedDepositAmount={() =>
            getReduxState((state: EquityTradeRoot) =>
              getTradeSuggestedDepositAmount(state, { orderCost: getCurrentEquityTradeOrderCost(state) ?? 0, freeFunds }),
            )
          }
        />
      )}
      {freeFunds !== undefined && (
        <CoreView position="absolute" top={53} left={left} width={width} alignItems="center" pointerEvents="none">
          <CoreText.TinyCaption numberOfLines={1} monospacedDigits color={tradeValue > freeFunds ? 'negative' : 'text2'}>
            {freeFundsText}
          </CoreText.TinyCaption>
        </CoreView>
      )}
    </CoreView>
  );
});

/** The figures come first while somebody types. */
const FollowingDepositButton = () => <DepositButton tradeValue={useDeferredValue(useReduxState(getCurrentEquityTradeOrderCost))} />;

const renderDepositButton = () => <FollowingDepositButton />;

const { setFocusedInputOrderType } = equityTradeSlice.actions;
const MONEY_DECIMALS = 2;

type AmountProps = Omit<SliderWithInputProps, 'value' | 'amountInputProps'> & AmountChoice & { title: string; onSubmit: () => void };

const AmountAndSlider = memo(function AmountAndSlider({
  amount,
  isTyping,
  orderType,
  isByValue,
  title,
  onSubmit,
  ...props
}: AmountProps & { amount: number | undefined; isTyping: boolean }) {
  const currency = useReduxState(getEquityTradeOrderCurrency);
  const quantityPrecision = useEquityTradeInstrument()?.quantityPrecision ?? 0;
  const setTyping = useReduxAction(setFocusedInputOrderType);
  const { onChange } = props;
  const change = useCallback<typeof onChange>(
    (next, source) => {
      if (source === 'input') setTyping(orderType);
      onChange(next, source);
    },
    [onChange, orderType, setTyping],
  );
  const { width } = useContainerDimensions();
  // Pennies stand whole, but for who types them.
  const hasPennies = isByValue && !isTyping && !!amount && !Number.isInteger(amount);
  const amountInputProps = useMemo(
    () => ({
      fontSize: FONT_SIZE,
      fontWeight: 450 as const,
      height: 72,
      scalingThresholds: getAmountInputScalingThresholds(width),
      currency: isByValue ? currency : undefined,
      placeholder: '0',
      minimumFractionDigits: hasPennies ? MONEY_DECIMALS : 0,
      maximumFractionDigits: isByValue ? MONEY_DECIMALS : quantityPrecision,
      maximumIntegerDigits: 10,
      takesKeys: true,
      // Until somebody types, "All" follows the price.
      controlledWhileFocused: !isTyping,
      onSubmit,
      onBlur: () => setTyping(undefined),
      'aria-label': title,
    }),
    [width, isByValue, currency, hasPennies, quantityPrecision, isTyping, setTyping, title, onSubmit],
  );
  return <SliderWithInput {...props} onChange={change} value={amount || undefined} amountInputProps={amountInputProps} />;
});

/** What is typed stands in the field by itself: the figures come first, and then whatever else follows the amount. */
function Amount(props: AmountProps) {
  const { orderType } = props;
  const amount = useReduxState(selectAmount(orderType));
  const isTyping = useReduxState(selectIsTyping(orderType));
  const amountBefore = useDeferredValue(amount);
  return <AmountAndSlider {...props} isTyping={isTyping} amount={isTyping ? amountBefore : amount} />;
}

const amountStyle = { flexGrow: 1, marginTop: 10 };

/** The amount of an order, to type or to slide, what it comes to, and the money that is there for it. */
export function TradeSliderWithInput({ field, onQuantityTypeChange, children, ...props }: Props) {
  const { orderType, isByValue } = props;
  const instrument = useEquityTradeInstrument();
  const title = useTitleText(isByValue, instrument && extractInstrumentQuantityType(instrument));
  return (
    <>
      <CoreView alignItems="center">
        {onQuantityTypeChange ? (
          <Tag.Large
            text={title}
            height={38}
            rightIcon="direction-direction-down-thickness-thick-size-medium"
            rightIconSize={11}
            onPress={onQuantityTypeChange}
            testID={`invest-by-${isByValue ? 'currencyAmount' : 'quantity'}`}
          />
        ) : (
          <Tag.Large text={title} height={38} backgroundColor="transparent" />
        )}
      </CoreView>
      <Amount
        {...props}
        ref={field}
        title={title}
        layout="vertical"
        // Who has no money yet sees what to pay in; and limits that didn't come are the service's to check.
        isAlwaysTypable
        style={amountStyle}
        valueUpdateModeOnStepsChanged="none"
        // It shows a 0 all the same, which nobody has typed.
        valueWhenEmptyOnBlur="none"
        renderVerticalLayoutLeftContent={renderDepositButton}
        renderVerticalLayoutRightContent={useCallback(
          () => (
            // Its picture ends where the page's other lines do.
            <CoreView left={14}>
              <ToggleKeyboardButton inputRef={field} />
            </CoreView>
          ),
          [field],
        )}
      >
        <AlternativeValue orderType={orderType} isByValue={isByValue} />
        {children}
      </Amount>
    </>
  );
}
