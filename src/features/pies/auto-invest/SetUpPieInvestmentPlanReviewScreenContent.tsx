import { useTranslate } from '@/core/l10n/useTranslate';
import { clearCurrentFocusedScreen, usePieSetUpAutoInvestSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { useBusy } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getAccountType } from '@/store/customer/customer';
import type { EditedPiePlan } from '../PieInvestmentPlanEditor';
import { selectInitialPiePaymentMethodScreen } from '../piePlanScreens';
import { calculateProjectedValue } from '../pieProjection';
import { getPieRecurringPayment, usePie, usePieSlicesWithPercentsOnly } from '../pieStore';
import { ReviewPieAutoInvestScreenContent } from '../ReviewPieAutoInvestScreenContent';
import { setUpPlan, withFirstDepositOf } from './setUpPlan';
import { usePieReturn } from './usePieReturn';

type Props = ScreenProps<{ pieId: PieId; sourceUI: string; plan: EditedPiePlan }>;

export function SetUpPieInvestmentPlanReviewScreenContent({ pieId, sourceUI, plan: edited, navigation }: Props) {
  const translate = useTranslate();
  const settings = usePie(pieId)?.settings;
  const plan = settings ? withFirstDepositOf(settings, edited) : edited;
  const slices = usePieSlicesWithPercentsOnly(pieId);
  // Not over what somebody does who has closed this.
  const openPayment = useBoundScreenOpener(selectInitialPiePaymentMethodScreen.open);
  usePieSetUpAutoInvestSetFocusedScreen();
  const projectionInput = { ...plan, averageAnnualReturn: usePieReturn(pieId).data ?? 0 };
  // A goal that the customer has set stays theirs.
  const goal = settings?.goal || Math.round(calculateProjectedValue(projectionInput));

  const [isSending, submit] = useBusy(async () => {
    const stamp = getSessionStamp();
    const { endDate, autoInvestDistributionType, initialInvestmentAmount: initialInvestment, recurringDepositAmount: amount } = plan;
    const recurringPayment = { ...plan.recurringInterval, amount };
    // Nobody goes back to change the first deposit meanwhile: a plan that the service has keeps it.
    const isSetUp = await holdWhile(setUpPlan(pieId, { endDate, autoInvestDistributionType, initialInvestment, goal, recurringPayment }));
    if (isSetUp && isCurrentSession(stamp)) {
      // Practice money pays by itself, and another device may have paid.
      if (getAccountType() === 'DEMO' || getPieRecurringPayment(pieId)?.paymentMethodId) {
        clearCurrentFocusedScreen('pieSetUpAutoInvest');
        navigation?.close();
      } else {
        await openPayment({ pieId, sourceUI }, { behaviour: 'replace-all' });
      }
    }
  });
  return (
    settings && (
      <ReviewPieAutoInvestScreenContent
        title={translate('pies.plan.review.title')}
        icon={settings.icon ?? undefined}
        name={settings.name}
        slices={slices}
        projectionInput={projectionInput}
        goal={goal}
        onSubmit={submit}
        loading={isSending}
      />
    )
  );
}
