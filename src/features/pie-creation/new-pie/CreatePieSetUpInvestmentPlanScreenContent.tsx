/*
 * Edits the investment plan of a new pie and leads on to its review. The plan lives in the
 * create-pie store: the editor reports changes, they are merged into the stored plan, and the new
 * plan comes back as a prop.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyArray } from '@/core/util/empty';
import { usePieInvestmentPlanDepositLimits } from '@/features/pies/pieInvestmentLimits';
import { PieInvestmentPlanEditor } from '@/features/pies/PieInvestmentPlanEditor';
import { usePieInvestmentPlanNavigation } from '@/features/pies/usePieInvestmentPlanNavigation';
import { usePieAverageAnnualReturnFromSlices } from '../allocation/usePieAverageAnnualReturnFromSlices';
import { reviewCreateAutoInvestPieScreen } from './createPieScreens';
import { CreatePieActions, type NewPiePlan, useCreatePieSelector } from './createPieStore';

export function CreatePieSetUpInvestmentPlanScreenContent() {
  const plan = useCreatePieSelector('autoInvestmentPlan');
  const limits = usePieInvestmentPlanDepositLimits(useCreatePieSelector('slices') ?? EmptyArray);
  // The editor is mounted once there is both a plan and its limits, so Plan can rely on having
  // them. Until then nothing is shown.
  return plan && limits && <Plan plan={plan} limits={limits} />;
}

type Props = { plan: NewPiePlan; limits: NonNullable<ReturnType<typeof usePieInvestmentPlanDepositLimits>> };

function Plan({ plan, limits }: Props) {
  const translate = useTranslate();
  const averageReturn = usePieAverageAnnualReturnFromSlices(useCreatePieSelector('slices') ?? EmptyArray);
  const review = reviewCreateAutoInvestPieScreen.useOpen();
  // Checks the two amounts against the limits. isNavigationEnabled only fades the button, so a
  // press always reaches onNavigate, and the review opens through the callback given here.
  const { isNavigationEnabled, onNavigate } = usePieInvestmentPlanNavigation({
    initialAmount: plan.initialInvestmentAmount,
    recurringAmount: plan.recurringDepositAmount,
    limits,
    // The promise is dropped on purpose; the button follows review.isLoading instead.
    onNavigate: () => void review.open(),
  });
  return (
    <PieInvestmentPlanEditor
      plan={plan}
      onChange={(changes) => CreatePieActions.setAutoInvestmentPlan({ ...plan, ...changes })}
      limits={limits}
      averageReturn={averageReturn}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.next'),
          faded: !isNavigationEnabled,
          loading: review.isLoading,
          onPress: onNavigate,
          testID: 'plan-next',
        },
      }}
    />
  );
}
