import { Fragment, useMemo } from 'react';
import { joinNeeds } from '@/core/api/joinNeeds';
import { useAccountCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { Missing } from '@/core/ui/components/Missing';
import { ProjectionChart } from '@/core/ui/components/ProjectionChart';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { VerticalSeparator } from '@/core/ui/separators';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { type CalendarDate, countDaysBetween } from '@/core/util/calendarDate';
import type { AverageReturn } from '../annualReturnRates';
import { type ProjectionInput, calculateProjectedValue, projectValues } from '../pieProjection';

type SummaryProps = {
  /** Over the chart, or above what follows. */
  mode: 'absolute' | 'relative';
  projectedAmount: number;
  /** In percent. */
  averageAnnualReturn: number;
  onAverageAnnualReturnPress: () => void;
};

/** Of the chart, where it lies over that. */
const SUMMARY_WIDTH = 0.6;

/** What a plan may come to, and what has to come true for it. */
export function PieAutoInvestValueProjectionSummary({
  mode,
  projectedAmount,
  averageAnnualReturn,
  onAverageAnnualReturnPress,
}: SummaryProps) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('compact', undefined, 0, 1);
  const formatPercent = usePercentFormatter('max-precision', 2);
  const isOverChart = mode === 'absolute';
  return (
    <CoreView
      {...(isOverChart
        ? ({ position: 'absolute', top: 0, left: 0, width: `${100 * SUMMARY_WIDTH}%`, marginTop: 10, zIndex: 1 } as const)
        : { marginTop: 5 })}
    >
      <ValueText color="brand" fontSize={34} lineHeight={40} weight={350} monospacedDigits marginBottom={-5} testID="plan-projected-value">
        {format(projectedAmount < 1000 ? Math.round(projectedAmount) : projectedAmount)}
      </ValueText>
      <CoreText.FinePrint
        color="text2"
        linkColor="text2"
        lineHeight="compact"
        marginTop={5}
        marginRight={10}
        onLinkPress={onAverageAnnualReturnPress}
      >
        {translate('auto-invest.projection.aar-hint', { percent: formatPercent(averageAnnualReturn / 100) })}
      </CoreText.FinePrint>
    </CoreView>
  );
}

const SHORT_PLAN_YEARS = 4;
const MOST_LABELS = 4;
const CHART_HEIGHT = 250;
/** With the summary above it, so that both are as high as the chart alone. */
const LOW_CHART_HEIGHT = 189;

/** Years along the chart; of a short plan, its first and last day. */
function getLabels(points: readonly { at: number; date: CalendarDate }[], years: number, format: (date: CalendarDate) => string) {
  const last = points.length - 1;
  if (years < SHORT_PLAN_YEARS) return [points[0]!, points[last]!].map(({ at, date }) => ({ at, text: format(date) }));
  // Counted from the end, so that they are equally far apart.
  const step = Math.max(1, Math.floor(last / (MOST_LABELS - 1)));
  const indices = Array.from({ length: MOST_LABELS }, (_, index) => last - (MOST_LABELS - 1 - index) * step);
  return indices.map((index) => ({ at: points[index]!.at, text: points[index]!.date.slice(0, 4) }));
}

/**
 * Where a plan leads: its value over time, and how much of that is paid in. What the pie is worth already is its additional investment.
 * Without a return there is nothing to go by.
 */
export function PieInvestmentPlanProjection({
  averageReturn,
  ...plan
}: Omit<ProjectionInput, 'averageAnnualReturn'> & { averageReturn: AverageReturn }) {
  const colors = useColors();
  const isTextLarge = useIsTextLarge();
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('integer');
  const formatResult = useAccountCurrencyFormatter('integer', 'exceptZero');
  const formatScale = useAccountCurrencyFormatter('compact', undefined, 0, 1);
  const formatDate = useDateFormatter('1 Jan 1970');
  const explainReturn = infoFlyout.useOpen(() => ({
    title: translate('auto-invest.projection.return.title'),
    text: translate('auto-invest.projection.return.description'),
  }));
  const { startDate, endDate } = plan;
  const averageAnnualReturn = averageReturn.data;
  const isKnown = averageAnnualReturn !== undefined;
  const input = { ...plan, averageAnnualReturn: averageAnnualReturn ?? 0 };
  const key = JSON.stringify(input);
  const { points, labels } = useMemo(() => {
    const days = Math.max(1, countDaysBetween(startDate, endDate));
    const years = days / 365.2425;
    const isShort = years < SHORT_PLAN_YEARS;
    const all = projectValues(input, Math.max(2, Math.round(isShort ? 12 * years : years) + 1), isShort).map((point) => ({
      ...point,
      at: countDaysBetween(startDate, point.date) / days,
    }));
    return { points: all, labels: getLabels(all, years, formatDate) };
    // oxlint-disable-next-line react/exhaustive-deps -- the plan by its values
  }, [key, formatDate]);

  const projectedAmount = points.at(-1)!.value;
  if (Number.isNaN(projectedAmount)) return null;
  const { additionalInvestment: worthNow = 0 } = plan;
  // The line would run through the words.
  const isHighEarly = worthNow > 0 || points.some(({ at, value }) => at <= SUMMARY_WIDTH && value > 0.65 * projectedAmount);
  const paidIn = calculateProjectedValue({ ...input, averageAnnualReturn: 0 }) - worthNow;
  // Of rounded amounts: they add up to what is shown.
  const growth = Math.round(projectedAmount) - Math.round(worthNow) - Math.round(paidIn);
  const facts = [
    ...(worthNow > 0 ? [{ key: 'auto-invest.projection.worth-now', value: format(worthNow) }] : []),
    { key: 'auto-invest.projection.paid-in', value: format(paidIn) },
    ...(isKnown
      ? [
          {
            key: 'auto-invest.projection.growth',
            value: formatResult(growth),
            color: colors[getThemeColorNameForNumber(growth, 0, 'text1')],
          },
        ]
      : []),
  ];
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={15}>
      {isKnown ? (
        <CoreView>
          <PieAutoInvestValueProjectionSummary
            mode={isHighEarly ? 'relative' : 'absolute'}
            projectedAmount={projectedAmount}
            averageAnnualReturn={averageAnnualReturn}
            onAverageAnnualReturnPress={() => void explainReturn.toggle()}
          />
          <ProjectionChart
            points={points}
            labels={labels}
            formatValue={formatScale}
            height={isHighEarly ? LOW_CHART_HEIGHT : CHART_HEIGHT}
            aria-label={translate('auto-invest.projection.chart', { amount: format(projectedAmount), date: formatDate(endDate) })}
          />
        </CoreView>
      ) : joinNeeds(averageReturn).data === null ? (
        <CoreView height={CHART_HEIGHT}>
          <Missing of={[averageReturn]} />
        </CoreView>
      ) : (
        <CoreText.DescriptionLight color="text2" testID="plan-projection-unknown">
          {translate('auto-invest.projection.unknown')}
        </CoreText.DescriptionLight>
      )}
      <CoreView
        flexDirection={isTextLarge ? 'column' : 'row'}
        gap={isTextLarge ? 5 : 15}
        paddingHorizontal={20}
        paddingVertical={10}
        borderWidth={1}
        borderColor="stroke"
        borderRadius={20}
      >
        {facts.map(({ key, value, color }, index) => (
          <Fragment key={key}>
            {index > 0 && !isTextLarge && <VerticalSeparator marginVertical={10} />}
            <CoreView flex={isTextLarge ? 'unset' : 1}>
              <KeyValueItem.Vertical variant="compact" keyText={translate(key)} valueText={value} valueColor={color} />
            </CoreView>
          </Fragment>
        ))}
      </CoreView>
    </CoreView>
  );
}
