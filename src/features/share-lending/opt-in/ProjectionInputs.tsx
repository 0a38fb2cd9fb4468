/*
 * Holds the controls and the figures of the lending projection: a slider for the value of the
 * shares, one for the years, and a summary of the interest. The sliders keep no value of their own
 * but show what they are given and report changes, so the parent owns the state and computes the
 * summary's numbers. Both share their layout and the look of their input.
 */
import { type ComponentProps, useMemo } from 'react';
import { formatNumberWithCloseToZeroRounding } from '@/core/l10n/formatNumberWithCloseToZeroRounding';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { SliderWithInput, ThresholdsBesideName } from '@/core/ui/slider/SliderWithInput';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { getShareLendingProjectionChartValueSliderSteps } from './projection';

type Slider = ComponentProps<typeof SliderWithInput>;
/**
 * The sliders hold back an empty or zero value from onValueChange, so while the input is being
 * cleared the parent keeps its last number and the projection doesn't drop to nothing.
 */
type Props = { value: number; onValueChange: (value: number) => void; scrollViewRef: Slider['parentScrollViewRef'] };

const MAX_YEARS = 30;
/**
 * One range with a step of 1 covers the whole slider, as it reaches beyond the 30 years. Built
 * once, since it depends on nothing that changes.
 */
const years = getSliderStepsFromRanges({ min: 1, max: MAX_YEARS, ranges: [{ to: 100, step: 1 }] });

const common = {
  layout: 'vertical',
  valueWhenEmptyOnBlur: 'min',
  sliderContainerHeight: 45,
  sliderPaddingBottom: 7.5,
} satisfies Partial<Slider>;
/**
 * Whole numbers without a sign. Each slider adds its own digits, label and unit to these.
 */
const input = {
  maximumFractionDigits: 0,
  fontSize: 30,
  height: 40,
  sign: 'never',
  color: 'brand',
  scalingThresholds: ThresholdsBesideName,
} satisfies Partial<Slider['amountInputProps']>;

const Label = ({ text }: { text: string }) => (
  <CoreText.ContentLight flex={1} numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
    {text}
  </CoreText.ContentLight>
);

/** What the customer's shares are worth. */
export function ValueSlider({ limits, value, onValueChange, scrollViewRef }: Props & { limits: { min: number; max: number } }) {
  const label = useTranslate()('share-lending.step.projection.slider');
  // Taken apart so that the steps are rebuilt when a limit changes, not whenever the parent passes
  // a new object with the same numbers.
  const { min, max } = limits;
  return (
    <SliderWithInput
      {...common}
      steps={useMemo(() => getShareLendingProjectionChartValueSliderSteps({ min, max }), [min, max])}
      value={value}
      onChange={(next) => next && onValueChange(next)}
      amountInputProps={{ ...input, currency: useAccountCurrencyCode(), maximumIntegerDigits: 8, 'aria-label': label }}
      renderVerticalLayoutLeftContent={() => <Label text={label} />}
      parentScrollViewRef={scrollViewRef}
      testID="share-lending-projection-value"
    />
  );
}

/**
 * Two digits alone would let 99 be typed, so the input also gets the slider's maximum of 30.
 */
export function DurationSlider({ value, onValueChange, scrollViewRef }: Props) {
  const translate = useTranslate();
  const label = translate('AutoInvest.details.duration');
  return (
    <SliderWithInput
      {...common}
      steps={years}
      value={value}
      onChange={(next) => next && onValueChange(next)}
      amountInputProps={{
        ...input,
        maximumIntegerDigits: 2,
        maximum: MAX_YEARS,
        suffix: translate('label.interval.year'),
        suffixGap: 5,
        'aria-label': label,
      }}
      renderVerticalLayoutLeftContent={() => <Label text={label} />}
      parentScrollViewRef={scrollViewRef}
      testID="share-lending-projection-years"
    />
  );
}

/**
 * Expects the daily interest unrounded: a small holding may earn a fraction of a cent a day, and
 * the rounding close to zero happens here, with two decimals. The total is shown in compact form.
 */
export function ShareLendingProjectionSummary({ projectedInterest, dailyInterest }: Record<'projectedInterest' | 'dailyInterest', number>) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatCompact = useAccountCurrencyFormatter('compact');
  return (
    <CoreView testID="share-lending-projection">
      <CoreText.Master plain monospacedDigits fontSize={34} weight={350} lineHeight={50} color="brand">
        {formatCompact(projectedInterest)}
      </CoreText.Master>
      <CoreText.Master plain monospacedDigits fontSize={12} weight={350} lineHeight={20} color="text2" marginTop={-8}>
        {translate('label.daily-amount', { amount: formatNumberWithCloseToZeroRounding(dailyInterest, format, false) })}
      </CoreText.Master>
    </CoreView>
  );
}
