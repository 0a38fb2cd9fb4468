/*
 * Computes the interest that lent shares could earn and the steps of the slider for their value,
 * free of any state.
 */
import { round } from '@/core/util/rounding';
import { type SliderStep, getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { getPaymentStepRanges } from '@/features/payments/getPaymentStepRanges';

/** Without interest on interest, so that it never promises too much. */
export function getShareLendingProjection({ amount, interestRate, years }: Record<'amount' | 'interestRate' | 'years', number>) {
  // 5,000 at 0.03 is 150 a year, so 450.00 after three. The daily share stays unrounded for
  // whoever formats it.
  const yearly = amount * interestRate;
  return { projectedInterest: round(yearly * years, 2), dailyInterest: yearly / 365 };
}

export const getShareLendingProjectionChartValueSliderSteps = ({ min, max }: { min: number; max: number }): SliderStep[] =>
  getSliderStepsFromRanges({ min, max, ranges: getPaymentStepRanges(min, max) });
