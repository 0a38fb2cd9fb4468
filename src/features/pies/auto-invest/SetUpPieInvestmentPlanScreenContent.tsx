import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { usePieSetUpAutoInvestSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Pie, PieId } from '@/core/schemas/pies';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { useOnce } from '@/core/util/hooks';
import { generateCreatePieInitialAutoInvestmentPlan } from '../initialPlan';
import { calculatePieTotalValue } from '../pieFacts';
import { type PieInvestmentPlanDepositLimits, usePieInvestmentPlanDepositLimits } from '../pieInvestmentLimits';
import { type EditedPiePlan, PieInvestmentPlanEditor } from '../PieInvestmentPlanEditor';
import { setUpPieInvestmentPlanReviewScreen } from '../piePlanScreens';
import { getPieRecurringPayment, usePie } from '../pieStore';
import { useCloseOnceGone } from '../useCloseOnceGone';
import { usePieInvestmentPlanNavigation } from '../usePieInvestmentPlanNavigation';
import { withFirstDepositOf } from './setUpPlan';
import { usePieReturn } from './usePieReturn';
import { useSetUpPieAutoInvestClosedLogging } from './useSetUpPieAutoInvestClosedLogging';

type Props = ScreenProps<{ pieId: PieId; sourceUI: string }>;

export function SetUpPieInvestmentPlanScreenContent({ pieId, sourceUI, navigation }: Props) {
  const pie = usePie(pieId);
  const limits = usePieInvestmentPlanDepositLimits(pie?.instruments ?? []);
  usePieSetUpAutoInvestSetFocusedScreen();
  // With its plan the pie goes on to the payment.
  useSetUpPieAutoInvestClosedLogging(pieId, sourceUI, () => getPieRecurringPayment(pieId) !== undefined);
  useCloseOnceGone(!!pie, navigation);
  return pie && limits ? <NewPlan pie={pie} limits={limits} sourceUI={sourceUI} /> : null;
}

function NewPlan({ pie, limits, sourceUI }: { pie: Pie; limits: PieInvestmentPlanDepositLimits; sourceUI: string }) {
  const translate = useTranslate();
  const averageReturn = usePieReturn(pie.id);
  const [chosen, setPlan] = useState<EditedPiePlan>(() => ({
    ...generateCreatePieInitialAutoInvestmentPlan(limits),
    additionalInvestment: calculatePieTotalValue(pie),
  }));
  const atFirst = useOnce(chosen);
  useAskBeforeLosing(() => JSON.stringify(chosen) !== JSON.stringify(atFirst) && getPieRecurringPayment(pie.id) === undefined);
  // Who couldn't go on to the payment may come back.
  const { recurringPayment } = pie.settings;
  const plan = withFirstDepositOf(pie.settings, chosen);
  const { onNavigate, isNavigationEnabled } = usePieInvestmentPlanNavigation({
    initialAmount: recurringPayment ? undefined : plan.initialInvestmentAmount,
    recurringAmount: plan.recurringDepositAmount,
    limits,
    onNavigate: () => void setUpPieInvestmentPlanReviewScreen.open({ pieId: pie.id, sourceUI, plan }),
  });
  return (
    <PieInvestmentPlanEditor
      pieId={pie.id}
      plan={plan}
      onChange={(changes) => setPlan((current) => ({ ...current, ...changes }))}
      limits={limits}
      averageReturn={averageReturn}
      hasFirstDeposit={!!recurringPayment}
      bottomActionsProps={{
        primaryButton: { text: translate('UIControls.next'), onPress: onNavigate, faded: !isNavigationEnabled, testID: 'plan-next' },
      }}
    />
  );
}
