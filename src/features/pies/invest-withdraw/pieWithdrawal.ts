import { getLinearRangeForSlider } from '@/core/util/quantities';
import { type SliderStep, getSliderStepsFromRanges } from '@/core/util/sliderSteps';

type Withdrawal = { amount: number; pieCash: number; maxAmount: number; withdrawAllThresholdCoef: number };

/** Nearly all of the holdings counts as all of them: next to nothing would be left. Then the amount is the maximum. */
export function getIsPieOrderWithdrawAll({ amount, pieCash, maxAmount, withdrawAllThresholdCoef }: Withdrawal): boolean {
  const held = maxAmount - pieCash;
  return held > 0 ? amount - pieCash >= withdrawAllThresholdCoef * held : amount >= maxAmount;
}

type Range = { max: number; minInvestment: number; pieCash: number; withdrawAllThresholdCoef: number };

/** What a slider may take out: up to the pie's cash, or enough to sell something, or everything. Half of its way is half of the pie. */
export const getPieWithdrawStepRanges = ({ max, minInvestment, pieCash, withdrawAllThresholdCoef }: Range): SliderStep[] =>
  getSliderStepsFromRanges({ min: 0, max, ranges: [getLinearRangeForSlider(0, max)], requiredValues: [minInvestment, pieCash] }).filter(
    ({ value }) =>
      value === max ||
      !(
        (value > pieCash && value < minInvestment) ||
        getIsPieOrderWithdrawAll({ amount: value, pieCash, maxAmount: max, withdrawAllThresholdCoef })
      ),
  );
