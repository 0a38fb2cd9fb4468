import { type Ref, memo, useDeferredValue, useImperativeHandle, useMemo, useRef } from 'react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { ToggleKeyboardButton } from '@/core/ui/components/ToggleKeyboardButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useFontScale, useHeightWithText } from '@/core/ui/fontScale';
import type { PressAction } from '@/core/ui/pressAction';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import { SliderWithInput, type SliderWithInputHandle, type SliderWithInputProps } from '@/core/ui/slider/SliderWithInput';
import { Tag } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';
import {
  type QuantityType,
  getQuantityTypeLabelLocalizationKeyByQuantityType,
  getTranslationKeyByQuantityType,
} from '@/features/instruments/instrumentFacts';
import { getCurrentEquityTradeOrderCost, getTradeSuggestedDepositAmount } from '../equityTradeSelectors';
import type { EquityTradeRoot } from '../equityTradeSlice';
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

type Props = Pick<SliderWithInputProps, 'steps' | 'value' | 'onChange' | 'parentScrollViewRef' | 'onSlidingStart' | 'onSlidingComplete'> & {
  ref?: Ref<SliderWithInputHandle>;
  mainValue: { type: AmountType; quantityType?: QuantityType };
  altValue: AltValue;
  amountInputProps: Omit<SliderWithInputProps['amountInputProps'], 'aria-label'>;
  allowQuantityTypeChange?: boolean;
  onQuantityTypeChange?: PressAction;
  shouldShowDepositButton: boolean;
  freeFunds?: number;
  currency?: string;
  /** What the order costs, in that currency. */
  tradeValue?: number;
  isCurrencyChanging?: boolean;
  depositButtonOnCurrencyPress?: () => void;
  depositButtonDisableFundsIndicator?: boolean;
  onHasAvailableFundsChange?: (hasFunds: boolean) => void;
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

function useTitleText({ type, quantityType }: Props['mainValue']): string {
  const translate = useTranslate();
  if (type === 'currencyAmount') return translate('UIControls.value');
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

const TINY_DIGIT_WIDTH = 6.7;

type DepositButtonProps = Pick<
  Props,
  | 'shouldShowDepositButton'
  | 'freeFunds'
  | 'currency'
  | 'tradeValue'
  | 'isCurrencyChanging'
  | 'depositButtonOnCurrencyPress'
  | 'depositButtonDisableFundsIndicator'
  | 'onHasAvailableFundsChange'
>;

const DepositButton = memo(function DepositButton({
  shouldShowDepositButton,
  freeFunds,
  currency,
  tradeValue,
  isCurrencyChanging,
  depositButtonOnCurrencyPress,
  depositButtonDisableFundsIndicator,
  onHasAvailableFundsChange,
}: DepositButtonProps) {
  const { negative, text2 } = useColors();
  const format = useCurrencyFormatter('precision-2', currency);
  const isShort = freeFunds !== undefined && !depositButtonDisableFundsIndicator && (tradeValue ?? 0) > freeFunds;
  const freeFundsText = freeFunds === undefined ? '' : format(freeFunds);
  // Under the ring's middle, as long as it stays on the page.
  const width = Math.max(SIZE, freeFundsText.length * TINY_DIGIT_WIDTH * useFontScale());
  const left = Math.max(-15, (SIZE - width) / 2);
  return (
    <CoreView width={SIZE} height={SIZE}>
      {shouldShowDepositButton && (
        <>
          <TradeDepositButton
            freeFunds={freeFunds}
            currency={currency}
            tradeValue={tradeValue}
            isCurrencyChanging={isCurrencyChanging}
            onCurrencyPress={depositButtonOnCurrencyPress}
            disableFundsIndicator={depositButtonDisableFundsIndicator}
            onHasAvailableFundsChange={onHasAvailableFundsChange}
            sourceUI="trade"
            getSuggestedDepositAmount={() =>
              getReduxState((state: EquityTradeRoot) =>
                getTradeSuggestedDepositAmount(state, { orderCost: getCurrentEquityTradeOrderCost(state) ?? 0, freeFunds }),
              )
            }
          />
          {freeFundsText !== '' && (
            <CoreView position="absolute" top={53} left={left} width={width} alignItems="center" pointerEvents="none">
              <CoreText.TinyCaption numberOfLines={1} monospacedDigits color={isShort ? negative : text2}>
                {freeFundsText}
              </CoreText.TinyCaption>
            </CoreView>
          )}
        </>
      )}
    </CoreView>
  );
});

/** The amount of an order, to type or to slide, what it comes to, and the money that is there for it. */
export function TradeSliderWithInput({ ref, ...props }: Props) {
  const { mainValue, altValue, amountInputProps, allowQuantityTypeChange = false, onQuantityTypeChange, children } = props;
  const { type } = mainValue;
  const title = useTitleText(mainValue);
  const altValueText = useAltValueText(altValue);
  const { width } = useContainerDimensions();
  const scalingThresholds = useMemo(() => getAmountInputScalingThresholds(width), [width]);
  // The free money reaches under it.
  const altValueMargin = useHeightWithText(4, 22);
  const slider = useRef<SliderWithInputHandle>(null);
  // The figures come first while somebody types.
  const tradeValue = useDeferredValue(props.tradeValue);
  useImperativeHandle(ref, () => slider.current!);
  const keyboardButton = useMemo(
    () => (
      // Its picture ends where the page's other lines do.
      <CoreView left={14}>
        <ToggleKeyboardButton inputRef={slider} />
      </CoreView>
    ),
    [],
  );
  const titleTag = useMemo(
    () => (
      <CoreView alignItems="center">
        {allowQuantityTypeChange ? (
          <Tag.Large
            text={title}
            height={38}
            rightIcon="direction-direction-down-thickness-thick-size-medium"
            rightIconSize={11}
            onPress={onQuantityTypeChange}
            testID={`invest-by-${type}`}
          />
        ) : (
          <Tag.Large text={title} height={38} backgroundColor="transparent" />
        )}
      </CoreView>
    ),
    [title, type, allowQuantityTypeChange, onQuantityTypeChange],
  );
  return (
    <>
      {titleTag}
      <SliderWithInput
        ref={slider}
        layout="vertical"
        // Who has no money yet sees what to pay in; and limits that didn't come are the service's to check.
        isAlwaysTypable
        style={{ flexGrow: 1, marginTop: 10 }}
        steps={props.steps}
        value={props.value}
        onChange={props.onChange}
        valueUpdateModeOnStepsChanged="none"
        valueWhenEmptyOnBlur="zero"
        parentScrollViewRef={props.parentScrollViewRef}
        onSlidingStart={props.onSlidingStart}
        onSlidingComplete={props.onSlidingComplete}
        amountInputProps={{ fontSize: FONT_SIZE, fontWeight: 450, height: 72, scalingThresholds, ...amountInputProps, 'aria-label': title }}
        renderVerticalLayoutLeftContent={() => (
          <DepositButton
            shouldShowDepositButton={props.shouldShowDepositButton}
            freeFunds={props.freeFunds}
            currency={props.currency}
            tradeValue={tradeValue}
            isCurrencyChanging={props.isCurrencyChanging}
            depositButtonOnCurrencyPress={props.depositButtonOnCurrencyPress}
            depositButtonDisableFundsIndicator={props.depositButtonDisableFundsIndicator}
            onHasAvailableFundsChange={props.onHasAvailableFundsChange}
          />
        )}
        renderVerticalLayoutRightContent={() => keyboardButton}
      >
        <CoreText.ContentStrong
          textAlign="center"
          monospacedDigits
          lineHeight="compact"
          marginTop={altValueMargin}
          numberOfLines={1}
          adjustsFontSizeToFit
          testID="trade-alternative-value"
        >
          {altValueText || ' '}
        </CoreText.ContentStrong>
        {children}
      </SliderWithInput>
    </>
  );
}
