import { type ComponentProps, useMemo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useAccountCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AutoInvestDistributionType } from '@/core/schemas/pies';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { datePickerScreen } from '@/core/ui/datePicker/datePickerScreen';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { SliderWithInput, ThresholdsBesideName } from '@/core/ui/slider/SliderWithInput';
import { type CalendarDate, addDays, addYears, calculateYearsBetweenDates } from '@/core/util/calendarDate';
import { useOnce } from '@/core/util/hooks';
import { ceil } from '@/core/util/rounding';
import { type SliderStep, getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { getPaymentStepRanges } from '@/features/payments/getPaymentStepRanges';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { selectRecurringIntervalFlyout } from '@/features/payments/selectRecurringIntervalFlyout';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import type { PieInvestmentPlanDepositLimits } from '../pieInvestmentLimits';
import { usePieInstitutionalPieId } from '../pieStore';
import { getFundDistributionTypeDescriptionKey, getFundDistributionTypeTitleKey } from './fundDistributionTexts';

// What a pie's plan is set with, on whichever screen. The screen keeps the values.

type Slider = ComponentProps<typeof SliderWithInput>;
type Scroll = Pick<Slider, 'parentScrollViewRef' | 'onSlidingStart' | 'onSlidingComplete'>;

const PieInvestmentPlanSliderCommonProps = {
  layout: 'vertical',
  valueWhenEmptyOnBlur: 'min',
  // What the customer chose stays, whatever the limits become: the checks say when it no longer fits.
  valueUpdateModeOnStepsChanged: 'none',
  sliderContainerHeight: 40,
  sliderPaddingTop: 5,
  sliderPaddingBottom: 15,
  style: { marginTop: 10, marginHorizontal: 20 },
} satisfies Partial<Slider>;

const amountProps = { maximumFractionDigits: 0, fontSize: 24, height: 40, sign: 'never', color: 'brand' } as const;
const usePieInvestmentPlanSliderAmountInputProps = (label: string, amount: number | undefined): Slider['amountInputProps'] => ({
  ...useOnce({
    ...amountProps,
    currency: getAccountCurrencyCode(),
    maximumIntegerDigits: 9,
    scalingThresholds: ThresholdsBesideName,
    'aria-label': label,
  } satisfies Slider['amountInputProps']),
  // Whole amounts are chosen here; one that was set elsewhere, or a limit, may have pence, and is what will be paid.
  maximumFractionDigits: Number.isInteger(amount ?? 0) ? 0 : 2,
});

/** Steps of an amount, whole and within what is allowed. */
const useAmountSteps = (least: number, most: number): SliderStep[] =>
  useMemo(() => {
    const min = ceil(least);
    return getSliderStepsFromRanges({ min, max: most, ranges: getPaymentStepRanges(min, most) });
  }, [least, most]);

type InitialDepositProps = Scroll & {
  limits: PieInvestmentPlanDepositLimits;
  initialAmount: number | undefined;
  onInitialAmountChange: (amount: number) => void;
};

/** What is paid into the pie first. */
export function PieInvestmentPlanInitialDepositInput({ limits, initialAmount, onInitialAmountChange, ...scroll }: InitialDepositProps) {
  const label = useTranslate()('AutoInvest.details.initialDeposit');
  return (
    <SliderWithInput
      {...PieInvestmentPlanSliderCommonProps}
      {...scroll}
      steps={useAmountSteps(limits.initialMin, limits.initialMax)}
      value={initialAmount}
      // The checks tell that it is too little.
      onChange={(amount = 0) => onInitialAmountChange(amount)}
      amountInputProps={usePieInvestmentPlanSliderAmountInputProps(label, initialAmount)}
      renderVerticalLayoutLeftContent={() => <CoreText.ContentLight>{label}</CoreText.ContentLight>}
      testID="initial-deposit-input"
    />
  );
}

type DepositProps = Scroll & {
  limits: PieInvestmentPlanDepositLimits;
  recurringAmount: number | undefined;
  onRecurringAmountChange: (amount: number) => void;
  recurringInterval: RecurringInterval;
  onRecurringIntervalChange: (interval: RecurringInterval) => void;
  /** Nothing beneath it has to make room for the notice. */
  isLastItem?: boolean;
};

/** How much the plan pays in, and how often. */
export function PieInvestmentPlanRecurringDepositInput({
  limits,
  recurringAmount,
  onRecurringAmountChange,
  recurringInterval,
  onRecurringIntervalChange,
  isLastItem = false,
  ...scroll
}: DepositProps) {
  const translate = useTranslate();
  return (
    <SliderWithInput
      {...PieInvestmentPlanSliderCommonProps}
      {...scroll}
      steps={useAmountSteps(limits.recurringMin, limits.initialMax)}
      value={recurringAmount}
      onChange={(amount = 0) => onRecurringAmountChange(amount)}
      amountInputProps={usePieInvestmentPlanSliderAmountInputProps(translate('label.amount'), recurringAmount)}
      renderVerticalLayoutLeftContent={() => <IntervalButton interval={recurringInterval} onChange={onRecurringIntervalChange} />}
      testID="monthly-deposit-input"
    >
      <MinimumNotice isShown={(recurringAmount ?? 0) < limits.minInvestment} minInvestment={limits.minInvestment} isLastItem={isLastItem} />
    </SliderWithInput>
  );
}

function IntervalButton({ interval, onChange }: { interval: RecurringInterval; onChange: (interval: RecurringInterval) => void }) {
  const format = useRecurringIntervalFormatter('short');
  const choose = selectRecurringIntervalFlyout.useOpen(() => ({
    recurringInterval: interval,
    withFirstPayment: false,
    canClear: false,
    onChange: (next) => next && onChange(next),
  }));
  return (
    <CoreRow gap={6} flexShrink={1} hitSlop={10} onPress={choose} testID="recurring-interval">
      <CoreText.ContentLight monospacedDigits numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
        {format(interval)}
      </CoreText.ContentLight>
      <Icon name="direction-direction-down-thickness-default" size={14} color="icon" />
    </CoreRow>
  );
}

function MinimumNotice({ isShown, minInvestment, isLastItem }: { isShown: boolean; minInvestment: number; isLastItem: boolean }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const explain = infoFlyout.useOpen(() => ({
    title: translate('AutoInvest.minimumInvestmentRequired.title'),
    text: translate('AutoInvest.minimumInvestmentRequired.recurringDepositInfo'),
  }));
  const notice = (
    <CoreRow justifyContent="flex-end" onPress={explain} testID="plan-minimum-investment">
      <CoreText.FinePrint color="text2" monospacedDigits lineHeight="compact">
        {`${translate('AutoInvest.minInvestment')} ${format(minInvestment)}`}
      </CoreText.FinePrint>
      <Icon name="info" size={14} containerSize={25} color="icon" />
    </CoreRow>
  );
  return isLastItem ? (
    <CoreAnimations.FadeInOut condition={isShown} minHeight={25}>
      {notice}
    </CoreAnimations.FadeInOut>
  ) : (
    <CoreAnimations.Collapsible collapsed={!isShown}>{notice}</CoreAnimations.Collapsible>
  );
}

const offeredTypes = ['SELF_BALANCING', 'BY_TARGETS'] as const;

/** How each payment is spread over the slices. */
export function PieInvestmentPlanAutoInvestDistributionTypePicker({
  pieId,
  distributionType,
  onDistributionTypeChange,
}: {
  /** A pie that is being made has none yet. */
  pieId: number | undefined;
  distributionType: AutoInvestDistributionType;
  onDistributionTypeChange: (type: (typeof offeredTypes)[number]) => void;
}) {
  const translate = useTranslate();
  const institutionalPieId = usePieInstitutionalPieId(pieId);
  const selected = distributionType === 'UNKNOWN' ? 'SELF_BALANCING' : distributionType;
  const choose = selectableList.useOpen(
    () => ({
      title: translate('label.distribution'),
      initialSelectedItemId: selected,
      insertInitialSelectedItemAtTop: false,
      items: offeredTypes.map((type) => ({
        id: type,
        title: translate(getFundDistributionTypeTitleKey(type)) ?? '',
        description: translate(getFundDistributionTypeDescriptionKey(type, 'buy')),
      })),
      onItemSelect(id) {
        const type = offeredTypes.find((offered) => offered === id);
        if (!type) return;
        onDistributionTypeChange(type);
        AmplitudeLogger.logEvent('pie-autoinvest-fund-distribution-changed', { pieId, institutionalPieId, distribution: type });
      },
    }),
    { preferredAlignment: 'end' },
  );
  return (
    <ListItem.DownArrow
      title={translate('label.distribution')}
      titleNumberOfLines={1}
      rightText={translate(getFundDistributionTypeTitleKey(selected))}
      onPress={choose}
      testID="plan-distribution"
    />
  );
}

/** In years: a plan lasts at least and at most so long. */
export const PieInvestmentPlanNumberOfYearsLimits = { min: 1, max: 40 };
const yearSteps: readonly SliderStep[] = Array.from({ length: PieInvestmentPlanNumberOfYearsLimits.max }, (_, index) => ({
  value: index + PieInvestmentPlanNumberOfYearsLimits.min,
}));

type EndProps = { startDate: CalendarDate; endDate: CalendarDate; onEndDateChange: (date: CalendarDate) => void };

/** The plan's last day. */
export function PieInvestmentPlanDatePicker({ startDate, endDate, onEndDateChange }: EndProps) {
  const translate = useTranslate();
  const format = useDateFormatter('1 Jan 1970');
  const choose = datePickerScreen.useOpen(
    () => ({
      initiallySelectedDate: endDate,
      minDate: addDays(startDate, 1),
      maxDate: addYears(startDate, PieInvestmentPlanNumberOfYearsLimits.max),
      onSelect: onEndDateChange,
    }),
    { preferredSide: 'top', preferredAlignment: 'end' },
  );
  return <ListItem.DownArrow title={translate('UIControls.endDate')} rightText={format(endDate)} onPress={choose} testID="plan-end-date" />;
}

/** How long the plan runs, in whole years. */
export function PieInvestmentPlanYearsInput({ startDate, endDate, onEndDateChange, ...scroll }: EndProps & Scroll) {
  const label = useTranslate()('Date.period.years.description');
  const years = calculateYearsBetweenDates(startDate, endDate);
  return (
    <SliderWithInput
      {...PieInvestmentPlanSliderCommonProps}
      {...scroll}
      // The end date stands below it, and is what is sent.
      valueWhenEmptyOnBlur="none"
      steps={yearSteps}
      value={years || null}
      onChange={(years) => years && onEndDateChange(addYears(startDate, years))}
      amountInputProps={{
        ...amountProps,
        maximumIntegerDigits: 2,
        maximum: PieInvestmentPlanNumberOfYearsLimits.max,
        placeholder: years === 0 ? '<1' : undefined,
        'aria-label': label,
      }}
      renderVerticalLayoutLeftContent={() => <CoreText.ContentLight>{label}</CoreText.ContentLight>}
      testID="years-input"
    />
  );
}
