/*
 * Lets the customer try out what lending could earn. The limits and the interest rate are loaded
 * first, with a loader or a retry in their place until they are there, and the next button works
 * throughout. The chosen amount and years live in the step's state. From these the projection is
 * computed at each render and handed to the title, the summary and the chart, so that they agree
 * with each other.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ProjectionChart } from '@/core/ui/components/ProjectionChart';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { getCalendarDateParts, getToday } from '@/core/util/calendarDate';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { useGetShareLendingProjectionLimits } from '../shareLendingEndpoints';
import { getShareLendingProjection } from './projection';
import { DurationSlider, ShareLendingProjectionSummary, ValueSlider } from './ProjectionInputs';

const DEFAULT_YEARS = 10;

/** What lending could bring. Whoever can't load it goes on without. */
export function ShareLendingFlowProjectionStepScreenContent({ route }: FlowStepScreenProps) {
  // Shared by the page and both sliders, which need to know the scroll view they lie in.
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const { data, isLoading, isLoadingWithNoData, refresh } = useGetShareLendingProjectionLimits({});
  // The empty object leaves both undefined before the data is there, which leads to the loader or
  // the retry below. Data that is already there stays on screen during a refresh.
  const { amount, interestRate } = data ?? {};
  return (
    <FlowStepContent route={route} scrollViewRef={scrollViewRef} onNextPress={() => completeFlowStep(route.name)} isNextEnabled>
      {amount && interestRate ? (
        <Projection step={route.name} limits={amount} interestRate={interestRate.defaultValue} scrollViewRef={scrollViewRef} />
      ) : isLoadingWithNoData ? (
        <Loader />
      ) : (
        <Retry isLoading={isLoading} onRetry={refresh} />
      )}
    </FlowStepContent>
  );
}

type ProjectionProps = {
  step: FlowStepScreenProps['route']['name'];
  limits: { min: number; defaultValue: number; max: number };
  /**
   * As a fraction, not in percent: it is multiplied with the amount as it is, so 0.02 stands for
   * 2% a year.
   */
  interestRate: number;
  scrollViewRef: Parameters<typeof ValueSlider>[0]['scrollViewRef'];
};

function Projection({ step, limits, interestRate, scrollViewRef }: ProjectionProps) {
  const translate = useTranslate();
  const formatCompact = useAccountCurrencyFormatter('compact');
  const formatRate = usePercentFormatter('const-precision', 2);
  // The defaults apply until a slider has been moved. They aren't written to the state, so an
  // untouched amount follows the default that the service gives.
  const [{ amount = limits.defaultValue, years = DEFAULT_YEARS }, change] = useStepState<{ amount?: number; years?: number }>(step);
  // An amount of 10,000 at 0.02 for 10 years gives 2,000 in all and about 0.55 a day. The daily
  // figure doesn't depend on the years.
  const { projectedInterest, dailyInterest } = getShareLendingProjection({ amount, interestRate, years });
  // The chart starts at zero this year and ends with the full interest in the year after the
  // chosen duration. Two points are enough, as interest without compounding grows in a straight
  // line.
  const { year } = getCalendarDateParts(getToday());
  // A single year has a text of its own, since the other one is worded for a number of years.
  const title = translate(years === 1 ? 'share-lending.step.projection.title.one' : 'share-lending.step.projection.title', { years });
  return (
    <CoreView gap={20}>
      <CoreView>
        <CoreText.DescriptionLight color="text2" lineHeight="compact" role="heading">
          {title}
        </CoreText.DescriptionLight>
        <ShareLendingProjectionSummary projectedInterest={projectedInterest} dailyInterest={dailyInterest} />
      </CoreView>
      <ProjectionChart
        height={180}
        points={[
          { at: 0, value: 0 },
          { at: 1, value: projectedInterest },
        ]}
        labels={[
          { at: 0, text: String(year) },
          { at: 1, text: String(year + years) },
        ]}
        formatValue={formatCompact}
        aria-label={`${title} ${formatCompact(projectedInterest)}`}
      />
      <ValueSlider limits={limits} value={amount} onValueChange={(next) => change({ amount: next })} scrollViewRef={scrollViewRef} />
      <DurationSlider value={years} onValueChange={(next) => change({ years: next })} scrollViewRef={scrollViewRef} />
      <CoreText.FinePrint color="text2" lineHeight="compact">
        {translate('share-lending.step.projection.disclaimer', { rate: formatRate(interestRate) })}
      </CoreText.FinePrint>
    </CoreView>
  );
}
