import { useMemo } from 'react';
import { useAccountCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Pie, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { NotificationBanner } from '@/core/ui/components/NotificationBanner';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ListItem } from '@/core/ui/ListItem';
import { getToday } from '@/core/util/calendarDate';
import { useIsTradingRestricted } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { PiesAddPaymentMethodButton } from '@/features/payments/PiesAddPaymentMethodButton';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { useAccountType } from '@/store/customer/customer';
import { PieGoalStatus } from '../goal/PieGoalStatus';
import { usePiePaymentsNotification } from '../page/pieNotifications';
import { calculatePieTotalValue } from '../pieFacts';
import { getPieGoalStatusColor, getPieGoalStatusLocalisationKey, usePieGoalStatus } from '../pieGoalStatus';
import { editPieInvestmentPlanScreen, selectPiePaymentMethodScreen } from '../piePlanScreens';
import { pieGoalFlyout } from '../pieSettingsFlyouts';
import { usePie, usePieDepositOnItsWay, usePieHasMissingPaymentMethod } from '../pieStore';
import { useCloseOnceGone } from '../useCloseOnceGone';
import { getFundDistributionTypeTitleKey } from './fundDistributionTexts';
import { PieInvestmentPlanProjection } from './PieInvestmentPlanProjection';
import { usePieReturn } from './usePieReturn';
import { usePlanMethodName } from './usePlanMethodName';
import { useTogglePieAutoInvest } from './useTogglePieAutoInvest';

const SOURCE = 'pie-auto-invest';

export function PieAutoInvestScreenContent({ pieId, navigation }: ScreenProps<{ pieId: PieId; sourceUI: string }>) {
  const pie = usePie(pieId);
  useCloseOnceGone(!!pie?.settings.recurringPayment, navigation);
  return pie?.settings.recurringPayment ? <Plan pie={pie} payment={pie.settings.recurringPayment} /> : null;
}

type PlanProps = { pie: Pie; payment: NonNullable<Pie['settings']['recurringPayment']> };

/** Where the plan leads, what it does next, and what can be changed about it. */
function Plan({ pie, payment }: PlanProps) {
  const { id: pieId, institutionalPieId } = pie;
  const { endDate, autoInvestDistributionType, goal } = pie.settings;
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatGoal = useAccountCurrencyFormatter('monetary-precision');
  const formatDate = useDateFormatter('1 Jan 1970');
  const formatInterval = useRecurringIntervalFormatter();
  const interval = useMemo(() => RecurringIntervalBaseSchema.parse(payment), [payment]);
  const { dateToCome } = useNextPayment({ recurringInterval: interval, presentPayment: payment });
  const isRestricted = useIsTradingRestricted();
  // An interval says nothing of who may only sell: for them only the service knows whether a payment comes.
  const coming = isRestricted ? payment.nextExecutionDate : dateToCome;
  const hasEnded = !!endDate && endDate < getToday();
  const averageReturn = usePieReturn(pieId);
  const status = usePieGoalStatus(pieId);
  const lacksPaymentMethod = usePieHasMissingPaymentMethod(pieId);
  const depositOnItsWay = usePieDepositOnItsWay(pieId);
  // Real money never pays a practice plan.
  const hasPaymentMethod = useAccountType() !== 'DEMO' && !!payment.paymentMethodId;
  const failure = usePiePaymentsNotification(pieId, SOURCE);
  const toggle = useTogglePieAutoInvest(pieId);
  const methodName = usePlanMethodName(payment.paymentMethodId);
  const changeMethod = selectPiePaymentMethodScreen.useOpen({ pieId, recurringPayment: payment });
  const getDescription = () => {
    if (hasEnded) return translate('pies.autoinvest.ended.description');
    if (!payment.active) return translate('pies.autoinvest.paused');
    if (isRestricted) return translate('limited-trading.reducing');
    return depositOnItsWay === undefined ? undefined : translate('pies.deposit.pending', { amount: format(depositOnItsWay) });
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingTop: 10 }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('pies.autoinvest.edit'),
          onPress: editPieInvestmentPlanScreen.useOpen({ pieId, sourceUI: SOURCE }),
          testID: 'pie-edit-plan',
        },
      }}
    >
      {endDate && endDate > getToday() && (
        <CoreView opacity={payment.active && !lacksPaymentMethod ? 1 : 0.5}>
          <PieInvestmentPlanProjection
            startDate={getToday()}
            endDate={endDate}
            initialInvestmentAmount={0}
            additionalInvestment={calculatePieTotalValue(pie)}
            recurringDepositAmount={payment.amount}
            recurringInterval={interval}
            nextDepositDate={dateToCome}
            averageReturn={averageReturn}
          />
        </CoreView>
      )}
      <PieGoalStatus pieId={pieId} />
      {failure && <NotificationBanner.Negative key={failure.banner.id} marginHorizontal={20} marginTop={20} {...failure.banner} />}
      {lacksPaymentMethod && (
        <CoreView paddingHorizontal={20} alignItems="flex-start">
          <PiesAddPaymentMethodButton marginTop={20} loading={changeMethod.isLoading} onPress={() => void changeMethod.open()} />
        </CoreView>
      )}
      <CoreView paddingHorizontal={20} paddingVertical={10}>
        <KeyValueItem.HorizontalV2 keyText={formatInterval(interval)} valueText={format(payment.amount)} />
        {payment.active && !lacksPaymentMethod && coming && coming <= (endDate ?? coming) && (
          <KeyValueItem.HorizontalV2 keyText={translate('pies.autoinvest.next')} valueText={formatDate(coming)} />
        )}
        {endDate && (
          <KeyValueItem.HorizontalV2
            keyText={translate(hasEnded ? 'pies.autoinvest.ended' : 'pies.autoinvest.ends')}
            valueText={formatDate(endDate)}
          />
        )}
        {autoInvestDistributionType && autoInvestDistributionType !== 'UNKNOWN' && (
          <KeyValueItem.HorizontalV2
            keyText={translate('label.distribution')}
            valueText={translate(getFundDistributionTypeTitleKey(autoInvestDistributionType))}
          />
        )}
      </CoreView>
      <ListItem.Master
        title={translate('pies.autoinvest.running')}
        description={getDescription()}
        switch
        selected={payment.active}
        onPress={toggle}
        bottomSeparator
        testID="pie-plan-switch"
      />
      <ListItem.RightArrow
        title={translate('pies.goal')}
        rightText={[goal ? formatGoal(goal) : translate('pies.goal.none'), status && translate(getPieGoalStatusLocalisationKey(status))]
          .filter(Boolean)
          .join(' · ')}
        rightTextColor={status && getPieGoalStatusColor(status)}
        onPress={pieGoalFlyout.useOpen(() => ({ pieId, institutionalPieId: institutionalPieId ?? undefined, sourceUI: SOURCE }))}
        bottomSeparator={hasPaymentMethod}
      />
      {hasPaymentMethod && (
        <ListItem.RightArrow
          title={translate('pies.autoinvest.payment-method')}
          rightText={methodName}
          onPress={changeMethod}
          testID="pie-plan-method"
        />
      )}
    </CoreScrollView>
  );
}
