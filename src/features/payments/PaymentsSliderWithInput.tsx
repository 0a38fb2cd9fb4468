import { type ComponentType, type Ref, useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import type { PressAction } from '@/core/ui/pressAction';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { CoreSlider } from '@/core/ui/slider/CoreSlider';
import { Tag } from '@/core/ui/Tag';
import { getSliderRawValue, getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { dismissKeyboard } from '@/platform/keyboard';
import { AmountInputStaticProps, useAmountInputScalingThresholds } from './amountInputSettings';
import { getPaymentStepRanges } from './getPaymentStepRanges';

export type PaymentsSliderWithInputProps = {
  value: number;
  onChange: (amount: number, isEmpty?: boolean) => void;
  currency: string;
  /** Without it the currency stays. */
  onCurrencyPress?: PressAction;
  sliderMin: number;
  /** Absent until they are known. The slider stops there; what is typed may go beyond. */
  valueMin?: number;
  valueMax?: number;
  maximumFractionDigits: number;
  InputBottomContentComponent?: ComponentType;
  shakeableRef?: Ref<ShakeableHandle>;
  isSending?: boolean;
  testID?: string;
};

/** An amount of money to type or to slide to, and the currency that it is in. */
export function PaymentsSliderWithInput({
  value,
  onChange,
  currency,
  onCurrencyPress,
  sliderMin,
  valueMin,
  valueMax,
  maximumFractionDigits,
  InputBottomContentComponent: BottomContent,
  shakeableRef,
  isSending = false,
  testID = 'payment-amount',
}: PaymentsSliderWithInputProps) {
  const t = useTranslate();
  const format = useCurrencyFormatter('monetary-precision', currency);
  const steps = useMemo(() => {
    if (valueMin === undefined || valueMax === undefined || valueMax <= sliderMin) return [];
    const ranges = getPaymentStepRanges(sliderMin, valueMax);
    // Nothing between none and the least that is possible.
    const all = getSliderStepsFromRanges({ min: sliderMin, max: valueMax, ranges, requiredValues: [valueMin] });
    return all.filter((step) => step.value === sliderMin || step.value >= valueMin);
  }, [sliderMin, valueMin, valueMax]);
  const CurrencyTag = onCurrencyPress ? Tag.LargeArrow : Tag.Large;
  const Avatar = useMemo(() => () => <CurrencyAvatar currencyCode={currency} size={26} round />, [currency]);
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={20}>
      <CoreView alignItems="center" gap={20}>
        <CoreAnimations.Shakeable ref={shakeableRef}>
          <AmountInput
            {...AmountInputStaticProps}
            scalingThresholds={useAmountInputScalingThresholds()}
            {...{ value, currency, maximumFractionDigits }}
            minimumFractionDigits={0}
            onChange={(amount) => onChange(amount ?? 0, amount === undefined)}
            isSending={isSending}
            takesKeys
            aria-label={t('Deposit.amount')}
            testID={testID}
          />
        </CoreAnimations.Shakeable>
        <CurrencyTag
          text={currency}
          stroke
          LeftContentComponent={Avatar}
          onPress={onCurrencyPress}
          disabled={isSending}
          testID={`${testID}-currency`}
        />
      </CoreView>
      <CoreSlider
        value={getSliderRawValue(steps, value)}
        maxValue={Math.max(0, steps.length - 1)}
        disabled={isSending || steps.length < 2}
        onChange={(index) => {
          dismissKeyboard();
          const step = steps[index];
          if (step) onChange(step.value);
        }}
        aria-label={t('Deposit.amount')}
        aria-valuetext={format(value)}
        testID={`${testID}-slider`}
      />
      {BottomContent && <BottomContent />}
    </CoreView>
  );
}
