import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { useEventCallback } from '@/core/util/hooks';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import type { PieInvestmentPlanDepositLimits } from './pieInvestmentLimits';

type Plan = {
  initialAmount?: number;
  skipInitialAmountValidation?: boolean;
  recurringAmount: number | undefined;
  limits: PieInvestmentPlanDepositLimits;
};

const check = (value: number, min: number, max: number): 'belowMin' | 'aboveMax' | undefined =>
  value < min ? 'belowMin' : value > max ? 'aboveMax' : undefined;

type Problem = { key: string; amount: number };

/** What is to be told first of a plan that can't be. */
export function findPlanProblem({ initialAmount, skipInitialAmountValidation, recurringAmount = 0, limits }: Plan): Problem | undefined {
  const { initialMin, initialMax, recurringMin } = limits;
  const recurring = check(recurringAmount, recurringMin, initialMax);
  if (recurring === 'belowMin') return { key: 'AmountViewController.alertMin', amount: recurringMin };
  if (recurring === 'aboveMax') return { key: 'AmountViewController.alertMax', amount: initialMax };
  if (skipInitialAmountValidation || initialAmount === undefined) return undefined;
  const initial = check(initialAmount, initialMin, initialMax);
  if (initial === 'belowMin') return { key: 'create-pie.investment-plan.minInitialAmountError', amount: initialMin };
  if (initial === 'aboveMax') return { key: 'create-pie.investment-plan.maxInitialAmountError', amount: initialMax };
  return undefined;
}

/** The way on from a plan: while an amount is out of its limits, a press says so instead. */
export function usePieInvestmentPlanNavigation({ onNavigate, ...plan }: Plan & { onNavigate: () => void }) {
  const problem = findPlanProblem(plan);
  return {
    isNavigationEnabled: problem === undefined,
    onNavigate: useEventCallback(() => {
      if (!problem) return onNavigate();
      const format = NumberFormatters.localised.currency['monetary-precision'](
        getCurrentTranslationLanguageCode(),
        getAccountCurrencyCode(),
      );
      return void showAlert({ message: translate(problem.key, { currencyAmount: format(problem.amount) }) });
    }),
  };
}
