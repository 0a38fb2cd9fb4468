import { useAccountCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ReviewOrderContainer, ReviewOrderSummaryList } from '@/core/ui/components/ReviewOrder';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import type { PieCompositionSlice } from './PieCompositionOverview';
import type { ProjectionInput } from './pieProjection';
import { ReviewPieFooter } from './ReviewPieFooter';
import { ReviewPieHeader } from './ReviewPieHeader';

type Props = {
  title: string;
  icon?: string;
  name: string;
  slices: readonly PieCompositionSlice[];
  projectionInput: ProjectionInput;
  /** What the plan comes to by its end. */
  goal: number;
  /** Above the button. */
  description?: string;
  onSubmit: () => void;
  loading: boolean;
};

/** A pie's plan before it is made, with the pie or for one that is there. */
export function ReviewPieAutoInvestScreenContent({
  title,
  icon,
  name,
  slices,
  projectionInput: plan,
  goal,
  description,
  onSubmit,
  loading,
}: Props) {
  const translate = useTranslate();
  const formatMoney = useAccountCurrencyFormatter('precision-2');
  const formatGoal = useAccountCurrencyFormatter('integer');
  const formatInterval = useRecurringIntervalFormatter();
  const formatDate = useDateFormatter('1 Jan 1970');
  const rows = [
    ['AutoInvest.details.initialDeposit', formatMoney(plan.initialInvestmentAmount)],
    ['create-pie.review.deposit', formatMoney(plan.recurringDepositAmount)],
    ['create-pie.review.interval', formatInterval(plan.recurringInterval)],
    ['UIControls.endDate', formatDate(plan.endDate)],
    ['create-pie.review.goal', `~${formatGoal(goal)}`],
  ] as const;
  return (
    <ReviewOrderContainer title={title}>
      <ReviewPieHeader icon={icon} name={name} slices={slices} />
      <ReviewOrderSummaryList
        items={rows.map(([key, value]) => ({ type: 'key-value', label: translate(key) ?? '', value, testID: key }))}
      />
      <ReviewPieFooter description={description} onPress={onSubmit} loading={loading} testID="submit-button" />
    </ReviewOrderContainer>
  );
}
