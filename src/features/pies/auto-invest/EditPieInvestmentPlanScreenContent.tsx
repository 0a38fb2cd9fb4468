import { useMemo, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Pie, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { addYears, getToday } from '@/core/util/calendarDate';
import { useOnce } from '@/core/util/hooks';
import { confirmSippRecurringDeposit } from '@/features/deposits/sippDepositWarning';
import { useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { describeDepositFee, getDepositFeeRule } from '@/features/payments/depositFees';
import { doubtFailure } from '@/features/payments/runPayment';
import { tellIfUnpaid } from '@/features/payments/updateRecurringPayment';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { calculatePieTotalValue } from '../pieFacts';
import { type PieInvestmentPlanDepositLimits, usePieInvestmentPlanDepositLimits } from '../pieInvestmentLimits';
import { type EditedPiePlan, PieInvestmentPlanEditor } from '../PieInvestmentPlanEditor';
import { NotModifiedPieAutoInvestErrorCode, getHasPlan, useUpdatePieAutoInvest } from '../piePlanEndpoints';
import { usePie } from '../pieStore';
import { useCloseOnceGone } from '../useCloseOnceGone';
import { usePieInvestmentPlanNavigation } from '../usePieInvestmentPlanNavigation';
import { ensurePlanIsAsShown } from './planAsShown';
import { planChanges } from './planChanges';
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

/** What a payment with that method costs on top; nothing where it is free. */
function useFeeText(amount: number, methodId: string | null | undefined): string | undefined {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const currency = useAccountCurrencyCode() ?? '';
  const { data: saved } = useGetSavedDepositMethods({ path: { category: 'autoinvest' } });
  const { data: fees } = useGetDepositFees({});
  const method = saved?.find(({ id }) => id === methodId);
  if (!method || method.hasDepositFee === false) return undefined;
  return describeDepositFee(amount, fees ? getDepositFeeRule(fees, currency) : undefined, { translate, format });
}

type Props = { pie: Pie; limits: PieInvestmentPlanDepositLimits; onSaved: () => void };

function Plan({ pie, limits, onSaved }: Props) {
  const translate = useTranslate();
  const averageReturn = usePieReturn(pie.id);
  const present = useMemo(() => readPlan(pie.settings), [pie.settings]);
  // What the customer leaves alone follows the pie: another device may change it meanwhile.
  const [changes, setChanges] = useState<Partial<EditedPiePlan>>({});
  const plan = { ...present, ...changes };
  // What it is worth now goes on growing.
  const additionalInvestment = useOnce(calculatePieTotalValue(pie));
  const format = useAccountCurrencyFormatter('precision-2');
  const { endDate, recurringDepositAmount: amount, recurringInterval, autoInvestDistributionType } = plan;
  const body = { endDate, autoInvestDistributionType, recurringPayment: { ...recurringInterval, amount } };
  const payment = pie.settings.recurringPayment;
  // A plan that stays as it is isn't sent, and so nothing that it missed is collected.
  const presentPayment = payment && getHasPlan(pie.id, body) ? { ...payment, lastPaymentError: undefined } : payment;
  const next = useNextPayment({ recurringInterval, presentPayment });
  const feeText = useFeeText(amount, payment?.paymentMethodId);
  const isFeeNews = next.isPaidNow || amount !== present.recurringDepositAmount;

  const save = async (isHere: () => boolean) => {
    const result = await planChanges.attempt({ pieId: pie.id, plan: body }, isHere, async ({ isWanted, send }) => {
      // All of it is sent. The next press agrees to what has changed.
      if (!(await holdWhile(ensurePlanIsAsShown(pie.id, pie.settings))) || !isWanted()) return undefined;
      if (payment && !(await confirmSippRecurringDeposit(payment, { ...payment, ...body.recurringPayment }))) return undefined;
      return send(() => doubtFailure(useUpdatePieAutoInvest.execute({ path: { pieId: pie.id }, body })));
    });
    if (!result) return undefined;
    if (result.ok && next.isPaidNow) tellIfUnpaid(result.data.settings.recurringPayment);
    const isAsWanted = result.ok || (result.error.info as { code?: string } | null)?.code === NotModifiedPieAutoInvestErrorCode;
    return isAsWanted ? close() : result.error.handle();
  };
  const { onNavigate: tellProblem, isNavigationEnabled } = usePieInvestmentPlanNavigation({
    recurringAmount: amount,
    limits,
    onNavigate() {},
  });
  const { isSending, getBottomActions } = planChanges.useForm({
    submit: async (isHere) => (isNavigationEnabled ? save(isHere) : tellProblem()),
    describe: () => ({ isReady: isNavigationEnabled, hint: isFeeNews && isNavigationEnabled ? feeText : undefined }),
    clear: () => setChanges({}),
    subject: pie.id,
  });
  const noteSaved = useAskBeforeLosing(() => !isSending && JSON.stringify(plan) !== JSON.stringify(present));
  const close = () => {
    noteSaved();
    onSaved();
  };
  const { primaryButton, ...bottomActions } = getBottomActions({
    text:
      next.isPaidNow && isNavigationEnabled
        ? translate('recurring.save-and-pay', { amount: format(amount) })
        : translate('UIControls.save'),
    testID: 'plan-save',
  });
  return (
    <PieInvestmentPlanEditor
      pieId={pie.id}
      plan={{ ...plan, additionalInvestment }}
      onChange={(next) => isSending || setChanges((before) => ({ ...before, ...next }))}
      limits={limits}
      averageReturn={averageReturn}
      hasFirstDeposit
      presentPayment={presentPayment}
      bottomActionsProps={{ ...bottomActions, primaryButton: { ...primaryButton, loading: primaryButton.loading || next.isLoading } }}
    />
  );
}
