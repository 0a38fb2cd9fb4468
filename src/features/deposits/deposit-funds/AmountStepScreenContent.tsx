import { useEffect } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { NoDepositFee } from '@/core/schemas/depositMethods';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { EmptyArray } from '@/core/util/empty';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useGetAvailableDepositMethods } from '@/features/payments/depositEndpoints';
import { DepositFundsFees } from '@/features/payments/DepositFundsFees';
import { getDepositMethodType } from '@/features/payments/depositMethodChoice';
import { PaymentsSliderWithInput } from '@/features/payments/PaymentsSliderWithInput';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import { selectRecurringIntervalFlyout } from '@/features/payments/selectRecurringIntervalFlyout';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { changeCurrencyFlyout } from '@/features/wallets/changeCurrencyFlyout';
import { setTypedDepositAmount } from '../amount/DepositScreenContent';
import { findDepositProblem, useDepositLimits } from '../amount/useDepositLimits';
import { useDepositFeeRule } from '../fees/DepositFeeInfo';
import { PaymentsDepositSourceSelection } from '../methods/PaymentsDepositSourceSelection';
import {
  getDepositAmount,
  setDepositAmount,
  setDepositMethod,
  setDepositRecurringInterval,
  useDepositAmount,
  useDepositCurrency,
  useDepositMethod,
  useDepositRecurringInterval,
} from '../paying/depositFlowStore';
import { useDepositWaitingText, useIsDepositUnderWay } from '../paying/payDeposit';
import { RecurringRow } from '../recurring-payments/RecurringRow';
import { useRecurringPaymentAvailabilityStatus } from '../recurring-payments/useRecurringPaymentAvailabilityStatus';

export function DepositFundsFlowAmountStepScreenContent({ route }: FlowStepScreenProps) {
  const t = useTranslate();
  const currency = useDepositCurrency() ?? '';
  const depositMethod = useDepositMethod();
  const amount = useDepositAmount() ?? 0;
  const recurringInterval = useDepositRecurringInterval();
  const { depositLimits, isaMax } = useDepositLimits();
  const recurring = useRecurringPaymentAvailabilityStatus();
  const isRefusedByBank = recurring === 'recurring-limit-unsupported';
  const { isPaidNow, isLoading } = useNextPayment({ recurringInterval });
  const repeat = isPaidNow ? 'Deposit.repeat-from-today' : 'Deposit.repeat';
  const isUnderWay = useIsDepositUnderWay();
  const waitingText = useDepositWaitingText();
  const depositFee = useDepositFeeRule(currency);
  const format = useCurrencyFormatter('monetary-precision', currency);
  const shakeable = useShakeableRef();
  const goBack = useReduxAction(flowsSlice.actions.popStep);
  const chooseInterval = selectRecurringIntervalFlyout.useOpen(() => ({
    recurringInterval,
    canClear: true,
    withFirstPayment: true,
    onChange: setDepositRecurringInterval,
  }));
  const type = depositMethod && getDepositMethodType(depositMethod);
  const { data: available } = useGetAvailableDepositMethods({ path: { category: 'deposit' } });
  const currencies = available?.find(({ name }) => name === type)?.supportedCurrencies ?? EmptyArray;
  const flow = useReduxState(selectOpenFlow);
  const isFixed = flow?.flow === 'deposit-funds' && flow.customFlowData.fixedCurrency !== undefined;
  const changeCurrency = changeCurrencyFlyout.useOpen(() => ({
    title: t('payments.change-currency-flyout.title'),
    initialPotType: 'invest',
    loggingProps: { sourceUI: 'deposit' },
    includeLockedCash: false,
    canChangePot: false,
    otherCurrenciesStrategy: 'hide',
    allowedCurrencies: currencies,
    selectedCurrencyCode: currency,
    onCurrencySelect: (code) => setDepositMethod(depositMethod, code, true),
  }));
  const explainUnsupported = infoFlyout.useOpen(() => ({ text: t('payments.recurring-limit.unsupported') }));

  const defaultValue = depositLimits?.defaultValue;
  useEffect(() => {
    if (getDepositAmount() === undefined && defaultValue !== undefined) setDepositAmount(defaultValue);
  }, [defaultValue, currency]);
  if (!depositMethod || !type) return null;

  const problem = findDepositProblem(amount, { depositLimits, isaMax, isRecurring: recurringInterval !== undefined, isRefusedByBank });
  const saved = depositMethod.type === 'saved' ? depositMethod.method : undefined;
  return (
    <FlowStepContent
      route={route}
      onNextPress={() =>
        problem ? shakeable.current?.shake(problem.type === 'empty' ? 'amount' : undefined) : completeFlowStep(route.name)
      }
      isNextEnabled={!problem}
      isNextLoading={isUnderWay || isLoading}
      nextButtonCustomText={
        problem?.type === 'empty' ? t('Deposit.navTitle') : t(recurringInterval ? repeat : 'Deposit.pay', { amount: format(amount) })
      }
      bottomActionsProps={
        waitingText
          ? { description: waitingText }
          : problem && problem.type !== 'empty'
            ? { description: t(`Deposit.problem.${problem.type}`, { limit: format(problem.limit) }), descriptionColor: 'warning' }
            : undefined
      }
    >
      <CoreView gap={15}>
        <PaymentsDepositSourceSelection
          paymentMethodType={type}
          paymentMethodName={saved?.name}
          paymentMethodImageUrl={saved?.providerLogoUrl}
          onChangePress={() => void (isUnderWay || goBack())}
        />
        <PaymentsSliderWithInput
          value={amount}
          onChange={setTypedDepositAmount}
          currency={currency}
          onCurrencyPress={isFixed || currencies.length < 2 ? undefined : changeCurrency}
          sliderMin={0}
          valueMin={depositLimits?.min}
          valueMax={depositLimits && Math.min(depositLimits.max, isaMax ?? Infinity)}
          maximumFractionDigits={2}
          shakeableRef={shakeable}
          isSending={isUnderWay}
        />
        {/* What was chosen for another currency can still be taken back. */}
        {(recurring !== 'unsupported' || recurringInterval) && (
          <RecurringRow
            recurringInterval={recurringInterval}
            unsupported={isRefusedByBank && !recurringInterval}
            onPress={chooseInterval}
            onClearPress={() => setDepositRecurringInterval()}
            onUnsupportedInfoPress={explainUnsupported}
          />
        )}
        {recurringInterval && !isRefusedByBank && <RecurringFirstPayment recurringInterval={recurringInterval} />}
        <DepositFundsFees
          amount={amount}
          currency={currency}
          depositFee={depositFee ?? NoDepositFee}
          isAmountValid={!problem && !!depositFee}
        />
      </CoreView>
    </FlowStepContent>
  );
}
