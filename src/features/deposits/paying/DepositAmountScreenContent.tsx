import { useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreView } from '@/core/ui/CoreView';
import { round } from '@/core/util/rounding';
import { calculateDepositFee } from '@/features/payments/depositFees';
import { bulletJoinStrings } from '@/features/payments/DepositMethodItems';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { DepositScreenContent } from '../amount/DepositScreenContent';
import { findDepositProblem, useDepositLimits } from '../amount/useDepositLimits';
import { changeDepositMethodScreen } from '../depositScreen';
import { useDepositFeeRule, useDepositFeeText } from '../fees/DepositFeeInfo';
import { useLogDepositStep } from '../logging/depositLogging';
import { DepositMethod } from '../methods/DepositMethod';
import { RecurringButton } from '../recurring-payments/RecurringButton';
import { useRecurringPaymentAvailabilityStatus } from '../recurring-payments/useRecurringPaymentAvailabilityStatus';
import { getDepositAmount, useDepositAmount, useDepositMethod, useDepositRecurringInterval } from './depositFlowStore';
import { payDeposit, useDepositWaitingText, useIsDepositUnderWay } from './payDeposit';

/** Drawn before the limits are there, it doesn't know them; the service does. */
function useDepositProblem() {
  const limits = useDepositLimits();
  const isRecurring = useDepositRecurringInterval() !== undefined;
  const isRefusedByBank = useRecurringPaymentAvailabilityStatus() === 'recurring-limit-unsupported';
  return (amount: number) => findDepositProblem(amount, { ...limits, isRecurring, isRefusedByBank });
}

export function DepositAmountScreenContent() {
  const shakeable = useShakeableRef();
  useLogDepositStep('amount');
  // One component for the screen's life, so that the footer isn't mounted anew with each digit.
  const Footer = useMemo(
    () =>
      function DepositFooter({ currency }: { currency: string }) {
        return <PayButton currency={currency} onMissing={() => shakeable.current?.shake(getDepositAmount() ? undefined : 'amount')} />;
      },
    [shakeable],
  );
  return (
    <DepositScreenContent
      shakeableRef={shakeable}
      InputBottomSupplementComponent={MethodTag}
      AmountSupplementComponent={Repetition}
      FooterComponent={Footer}
    />
  );
}

function MethodTag({ currency }: { currency: string }) {
  const depositMethod = useDepositMethod();
  const change = changeDepositMethodScreen.useOpen();
  const isUnderWay = useIsDepositUnderWay();
  return (
    depositMethod && (
      <CoreView paddingHorizontal={20} maxWidth="100%">
        <DepositMethod {...{ depositMethod, currency }} onChangeDepositMethodPress={isUnderWay ? undefined : change} />
      </CoreView>
    )
  );
}

function Repetition({ currency }: { currency: string }) {
  const status = useRecurringPaymentAvailabilityStatus();
  const { open } = changeDepositMethodScreen.useOpen();
  const isRecurring = useDepositRecurringInterval() !== undefined;
  // What was chosen for another method or currency can still be taken back.
  if (status === 'unsupported' && !isRecurring) return null;
  return (
    <RecurringButton
      currency={currency}
      isUnsupportedByBank={status === 'recurring-limit-unsupported'}
      onChangeDepositMethodPress={() => void open()}
    />
  );
}

/** What is paid and what arrives, right above the press that pays. */
function PayButton({ currency, onMissing }: { currency: string; onMissing: () => void }) {
  const translate = useTranslate();
  const amount = useDepositAmount() ?? 0;
  const format = useCurrencyFormatter('precision-2', currency);
  const formatShort = useCurrencyFormatter('monetary-precision', currency);
  const depositFee = useDepositFeeRule(currency);
  const feeText = useDepositFeeText(currency);
  const problem = useDepositProblem()(amount);
  const isUnderWay = useIsDepositUnderWay();
  const waitingText = useDepositWaitingText();
  const recurringInterval = useDepositRecurringInterval();
  const formatInterval = useRecurringIntervalFormatter();
  const { isPaidNow, isLoading } = useNextPayment({ recurringInterval });
  const repeat = isPaidNow ? 'Deposit.repeat-from-today' : 'Deposit.repeat';
  const getDescription = () => {
    const fee = depositFee && calculateDepositFee(amount, depositFee);
    if (!problem && recurringInterval) {
      const repeated = translate('RecurringPayment.from-now-on', { amount: format(amount), interval: formatInterval(recurringInterval) });
      return bulletJoinStrings([repeated, feeText]);
    }
    if (!problem && !depositFee) return feeText;
    if (!problem && !fee) return translate('Deposit.you-pay.no-fee', { amount: format(amount) });
    if (!problem) return translate('Deposit.you-pay', { total: format(round(amount + (fee ?? 0), 2)), amount: format(amount) });
    return problem.type === 'empty'
      ? translate('Deposit.problem.empty')
      : translate(`Deposit.problem.${problem.type}`, { limit: formatShort(problem.limit) });
  };
  return (
    <BottomActions
      description={waitingText ?? getDescription()}
      descriptionColor={problem && problem.type !== 'empty' && !waitingText ? 'warning' : undefined}
      descriptionMinimumLines={2}
      backgroundGradient={false}
      primaryButton={{
        text:
          problem?.type === 'empty'
            ? translate('Deposit.navTitle')
            : translate(recurringInterval ? repeat : 'Deposit.pay', { amount: formatShort(amount) }),
        faded: problem !== undefined,
        loading: isUnderWay || isLoading,
        onPress: problem ? onMissing : payDeposit,
        testID: 'deposit-button',
      }}
    />
  );
}
