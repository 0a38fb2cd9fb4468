import { useMemo, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Pie, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { addYears, getToday } from '@/core/util/calendarDate';
import { useOneAtATime, useOnce } from '@/core/util/hooks';
import { confirmSippRecurringDeposit } from '@/features/deposits/sippDepositWarning';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { fetchPie } from '../fetchPies';
import { calculatePieTotalValue } from '../pieFacts';
import { type PieInvestmentPlanDepositLimits, usePieInvestmentPlanDepositLimits } from '../pieInvestmentLimits';
import { type EditedPiePlan, PieInvestmentPlanEditor } from '../PieInvestmentPlanEditor';
import { NotModifiedPieAutoInvestErrorCode, getHasPlan, useUpdatePieAutoInvest } from '../piePlanEndpoints';
import { usePie } from '../pieStore';
import { useCloseOnceGone } from '../useCloseOnceGone';
import { usePieInvestmentPlanNavigation } from '../usePieInvestmentPlanNavigation';
import { ensurePlanIsAsShown } from './planAsShown';
import { usePieReturn } from './usePieReturn';

export function EditPieInvestmentPlanScreenContent({ pieId, navigation }: ScreenProps<{ pieId: PieId; sourceUI: string }>) {
  const pie = usePie(pieId);
  const limits = usePieInvestmentPlanDepositLimits(pie?.instruments ?? []);
  useCloseOnceGone(!!pie?.settings.recurringPayment, navigation);
  return pie?.settings.recurringPayment && limits ? <Plan pie={pie} limits={limits} onSaved={() => navigation?.goBack()} /> : null;
}

/** As of today. */
function readPlan(settings: Pie['settings']): EditedPiePlan {
  const startDate = getToday();
  const { recurringPayment, endDate, autoInvestDistributionType: planned } = settings;
  return {
    startDate,
    // One that has ended can only go on.
    endDate: endDate && endDate > startDate ? endDate : addYears(startDate, 1),
    initialInvestmentAmount: 0,
    recurringDepositAmount: recurringPayment!.amount,
    recurringInterval: RecurringIntervalBaseSchema.parse(recurringPayment),
    // As the picker shows it: a way that only newer versions know can't be asked for.
    autoInvestDistributionType: planned && planned !== 'UNKNOWN' ? planned : 'SELF_BALANCING',
  };
}

type Props = { pie: Pie; limits: PieInvestmentPlanDepositLimits; onSaved: () => void };

function Plan({ pie, limits, onSaved }: Props) {
  const translate = useTranslate();
  const averageReturn = usePieReturn(pie.id);
  const present = useMemo(() => readPlan(pie.settings), [pie.settings]);
  // What the customer leaves alone follows the pie: another device may change it meanwhile.
  const [changes, setChanges] = useState<Partial<EditedPiePlan>>({});
  const plan = { ...present, ...changes };
  const noteSaved = useAskBeforeLosing(() => JSON.stringify(plan) !== JSON.stringify(present));
  // What it is worth now goes on growing.
  const additionalInvestment = useOnce(calculatePieTotalValue(pie));
  const close = () => {
    noteSaved();
    onSaved();
  };
  const { execute, isLoading } = useUpdatePieAutoInvest();
  const format = useAccountCurrencyFormatter('precision-2');
  const presentPayment = pie.settings.recurringPayment;
  const next = useNextPayment({ recurringInterval: plan.recurringInterval, presentPayment });

  const save = useOneAtATime(async () => {
    const { endDate, recurringDepositAmount: amount, recurringInterval, autoInvestDistributionType } = plan;
    const body = { endDate, autoInvestDistributionType, recurringPayment: { ...recurringInterval, amount } };
    // All of it is sent. The next press agrees to what has changed.
    if (!(await holdWhile(ensurePlanIsAsShown(pie.id, pie.settings)))) return;
    if (presentPayment && !(await confirmSippRecurringDeposit(presentPayment, { ...presentPayment, ...body.recurringPayment }))) return;
    // What was changed meanwhile would be lost: the page closes with the answer.
    const result = await holdWhile(execute({ path: { pieId: pie.id }, body }));
    const isAsWanted = result.ok || (result.error.info as { code?: string } | null)?.code === NotModifiedPieAutoInvestErrorCode;
    if (isAsWanted) return close();
    if (isOutcomeUnknown(result.error)) {
      await fetchPie(pie.id, true);
      // It was saved after all.
      if (getHasPlan(pie.id, body)) return close();
    }
    return result.error.handle();
  });
  const { onNavigate, isNavigationEnabled } = usePieInvestmentPlanNavigation({
    recurringAmount: plan.recurringDepositAmount,
    limits,
    onNavigate: save,
  });
  return (
    <PieInvestmentPlanEditor
      pieId={pie.id}
      plan={{ ...plan, additionalInvestment }}
      onChange={(next) => setChanges((before) => ({ ...before, ...next }))}
      limits={limits}
      averageReturn={averageReturn}
      hasFirstDeposit
      presentPayment={presentPayment}
      bottomActionsProps={{
        primaryButton: {
          text:
            next.isPaidNow && isNavigationEnabled
              ? translate('recurring.save-and-pay', { amount: format(plan.recurringDepositAmount) })
              : translate('UIControls.save'),
          onPress: onNavigate,
          faded: !isNavigationEnabled,
          loading: isLoading || next.isLoading,
          testID: 'plan-save',
        },
      }}
    />
  );
}
