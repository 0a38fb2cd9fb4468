import { createContext, useContext, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import {
  type RecurringPayment,
  type RecurringPaymentId,
  RecurringIntervalBaseSchema,
  getIsSameInterval,
  toPeriodicity,
} from '@/core/schemas/recurringPayments';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { BottomActions } from '@/core/ui/BottomActions';
import { Missing } from '@/core/ui/components/Missing';
import { showToast } from '@/core/ui/components/showToast';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { useArchListener } from '@/core/util/arch';
import { useValueBefore } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { bulletJoinStrings } from '@/features/payments/DepositMethodItems';
import { PiesAddPaymentMethodButton } from '@/features/payments/PiesAddPaymentMethodButton';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { forgetRecurringPayment, useGetRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import { getRecurringPaymentDescription } from '@/features/payments/recurringPaymentErrors';
import { usePieOfRecurringPayment } from '@/features/payments/recurringPaymentPies';
import { recurringPaymentsArch } from '@/features/payments/recurringPaymentsArch';
import { recurringChanges, tellIfUnpaid, usePerformRecurringPaymentUpdate } from '@/features/payments/updateRecurringPayment';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { DepositScreenContentInner } from '../amount/DepositScreenContent';
import { findDepositProblem, useDepositLimits } from '../amount/useDepositLimits';
import { confirmRecurringLimit } from '../confirmRecurringLimit';
import { useDepositFeeText } from '../fees/DepositFeeInfo';
import { DepositMethod } from '../methods/DepositMethod';
import {
  getDepositAmount,
  getDepositFlowState,
  initDepositFlow,
  setDepositAmount,
  setDepositMethod,
  setDepositRecurringInterval,
  useDepositAmount,
  useDepositMethod,
  useDepositRecurringInterval,
  useIsDepositPaying,
  whilePayingDeposit,
} from '../paying/depositFlowStore';
import { checkFee } from '../paying/payDeposit';
import { confirmSippRecurringDeposit } from '../sippDepositWarning';
import { RecurringButton } from './RecurringButton';
import { useGetRecurringPaymentEditDetails } from './recurringPaymentEditDetails';
import { selectPaymentMethodForRecurringPaymentScreen } from './recurringPaymentsScreen';
import { useRecurringPaymentAvailabilityStatus } from './useRecurringPaymentAvailabilityStatus';

const PaymentContext = createContext<RecurringPayment | undefined>(undefined);

function getIsChanged(payment: RecurringPayment): boolean {
  const { depositMethod, amount, recurringInterval } = getDepositFlowState() ?? {};
  if (!recurringInterval) return false;
  const isOtherAmount = !!amount && amount !== payment.amount;
  const isOtherMethod = depositMethod?.type === 'saved' && depositMethod.method.id !== payment.paymentMethodId;
  return isOtherAmount || isOtherMethod || !getIsSameInterval(recurringInterval, payment);
}

export function EditRecurringPaymentScreenContent({ id, navigation }: ScreenProps<{ id: RecurringPaymentId }>) {
  const details = useGetRecurringPaymentEditDetails(id);
  // What was typed outlives the moment in which another device's method isn't known yet.
  const { recurringPayment, paymentMethod, isReady } = useValueBefore(!details.isReady, details);
  const isSaving = useIsDepositPaying();
  const stopAsking = useAskBeforeLosing(() => !isSaving && !!recurringPayment && getIsChanged(recurringPayment));
  const close = () => {
    stopAsking();
    navigation?.close();
  };
  useArchListener(recurringPaymentsArch, 'recurringPaymentDeactivated', ({ recurringPaymentId }) => {
    if (recurringPaymentId === id) close();
  });
  const { error } = useGetRecurringPayment({ path: { id } });
  useEffect(() => {
    if (error?.statusCode !== 404) return;
    // Deleted on another device.
    forgetRecurringPayment(id);
    error.handle();
  }, [error, id]);
  if (!recurringPayment || !isReady) return <Missing of={details.needs} Placeholder={LargeLoader} />;
  return (
    <PaymentContext.Provider value={recurringPayment}>
      <Editor {...{ recurringPayment, paymentMethod }} onDone={close} />
    </PaymentContext.Provider>
  );
}

const LargeLoader = () => <Loader indicatorSize="large" minHeight={300} />;

type EditorProps = {
  recurringPayment: RecurringPayment;
  /** Absent once it is gone. */
  paymentMethod?: SavedDepositMethod | null;
  onDone: () => void;
};

const toChoice = (method: EditorProps['paymentMethod']) =>
  method ? ({ type: 'saved', method, supportsRecurring: true } as const) : undefined;

/** Works on the running deposit, which its pieces read. */
function Editor({ recurringPayment, paymentMethod, onDone }: EditorProps) {
  const shakeable = useShakeableRef();
  const [isReady, setIsReady] = useState(false);
  useLayoutEffect(() => {
    const { amount, currency } = recurringPayment;
    const end = initDepositFlow({
      sourceUI: 'recurring-payments',
      depositMethod: toChoice(paymentMethod),
      currency,
      amount,
      recurringInterval: RecurringIntervalBaseSchema.parse(recurringPayment),
    });
    setIsReady(true);
    return end;
    // oxlint-disable-next-line react/exhaustive-deps -- it begins with what it was opened for
  }, []);
  useFollowPayment(recurringPayment, paymentMethod);
  // One component each for the editor's life, so that they aren't mounted anew with each digit.
  const Notice = useMemo(() => () => <Failure recurringPayment={recurringPayment} />, [recurringPayment]);
  const Footer = useMemo(
    () =>
      function SaveFooter({ currency }: { currency: string }) {
        return (
          <SaveButton {...{ currency, onDone }} onMissing={() => shakeable.current?.shake(getDepositAmount() ? undefined : 'amount')} />
        );
      },
    // oxlint-disable-next-line react/exhaustive-deps -- as above
    [],
  );
  if (!isReady) return null;
  return (
    <DepositScreenContentInner
      currency={recurringPayment.currency}
      shakeableRef={shakeable}
      NoticeComponent={recurringPayment.lastPaymentError ? Notice : undefined}
      InputBottomSupplementComponent={RecurringDepositMethod}
      AmountSupplementComponent={AmountSupplement}
      FooterComponent={Footer}
    />
  );
}

/** What the customer leaves alone is as another device has set it meanwhile; what they have changed stays. */
function useFollowPayment(payment: RecurringPayment, method: EditorProps['paymentMethod']): void {
  const shown = useRef(payment);
  const isPaying = useIsDepositPaying();
  useEffect(() => {
    const before = shown.current;
    if (isPaying || before === payment) return;
    shown.current = payment;
    const { amount, depositMethod, recurringInterval } = getDepositFlowState() ?? {};
    if (amount === before.amount) setDepositAmount(payment.amount);
    if (recurringInterval && getIsSameInterval(recurringInterval, before))
      setDepositRecurringInterval(RecurringIntervalBaseSchema.parse(payment));
    if (!depositMethod || (depositMethod.type === 'saved' && depositMethod.method.id === before.paymentMethodId))
      setDepositMethod(toChoice(method), payment.currency, true);
  }, [payment, method, isPaying]);
}

function Failure({ recurringPayment }: { recurringPayment: RecurringPayment }) {
  const text = getRecurringPaymentDescription(recurringPayment, useTranslationLanguageCode(), useTranslate());
  return text ? (
    <CoreView marginHorizontal={20} padding={15} borderRadius={15} backgroundColor="altBackground" role="alert">
      <CoreText.DescriptionLight color="warning" textAlign="center" lineHeight="compact" testID="recurring-payment-error">
        {text}
      </CoreText.DescriptionLight>
    </CoreView>
  ) : null;
}

function useChangeMethod(currency: string) {
  const recurringPaymentId = useContext(PaymentContext)?.id;
  const { open, isLoading } = selectPaymentMethodForRecurringPaymentScreen.useOpen();
  const change = () => {
    if (!isLoading && recurringPaymentId !== undefined) void open({ recurringPaymentId, currency });
  };
  return { change, isLoading };
}

export function AmountSupplement({ currency }: { currency: string }) {
  const status = useRecurringPaymentAvailabilityStatus();
  const { change } = useChangeMethod(currency);
  const payment = useContext(PaymentContext)!;
  const lastDay = usePieOfRecurringPayment(payment.id)?.lastDay;
  return status === 'unsupported' ? null : (
    <RecurringButton
      currency={currency}
      isUnsupportedByBank={status === 'recurring-limit-unsupported'}
      canClearInterval={false}
      presentPayment={{ ...payment, lastDay }}
      onChangeDepositMethodPress={change}
    />
  );
}

export function RecurringDepositMethod({ currency }: { currency: string }) {
  const depositMethod = useDepositMethod();
  const { change, isLoading } = useChangeMethod(currency);
  const isSaving = useIsDepositPaying();
  return (
    <CoreView paddingHorizontal={20} maxWidth="100%">
      {depositMethod ? (
        <DepositMethod {...{ depositMethod, currency }} onChangeDepositMethodPress={isSaving ? undefined : change} />
      ) : (
        <PiesAddPaymentMethodButton onPress={change} loading={isLoading} />
      )}
    </CoreView>
  );
}

/** All of it is sent: stops where that would take back what another device has set, and says so. The next press agrees to it. */
async function checkIsAsShown(shown: RecurringPayment, isHere: () => boolean): Promise<boolean> {
  const present = await useGetRecurringPayment.execute({ path: { id: shown.id } }, { staleAfterMs: 0 });
  if (!isHere()) return false;
  if (!present.ok) {
    // The editor itself tells that it is gone.
    if (present.error.statusCode !== 404) present.error.handle();
    return false;
  }
  const isAsShown = JSON.stringify(present.data) === JSON.stringify(shown);
  if (!isAsShown) showToast(translate('RecurringPayment.changed'));
  return isAsShown;
}

type SaveProps = Pick<EditorProps, 'onDone'> & { currency: string; onMissing: () => void };

/** What changes stands right above the press that changes it. */
function SaveButton({ currency, onDone, onMissing }: SaveProps) {
  const translate = useTranslate();
  const recurringPayment = useContext(PaymentContext)!;
  const format = useCurrencyFormatter('precision-2', currency);
  const formatShort = useCurrencyFormatter('monetary-precision', currency);
  const formatInterval = useRecurringIntervalFormatter();
  const limits = useDepositLimits();
  const amount = useDepositAmount() ?? 0;
  const depositMethod = useDepositMethod();
  const recurringInterval = useDepositRecurringInterval();
  const { execute, isLoading } = usePerformRecurringPaymentUpdate(recurringPayment);
  const pie = usePieOfRecurringPayment(recurringPayment.id);
  const isUnderWay = recurringChanges.useIsUnderWay(recurringPayment.id);
  const isSaving = useIsDepositPaying() || isUnderWay;
  const waitingText = recurringChanges.useWaitingText(recurringPayment.id);
  const next = useNextPayment({ recurringInterval, presentPayment: { ...recurringPayment, lastDay: pie?.lastDay } });
  const feeText = useDepositFeeText(currency);
  const isRefusedByBank = useRecurringPaymentAvailabilityStatus() === 'recurring-limit-unsupported';
  // What an ISA may still take this year says nothing of the payments to come.
  const isaMax = next.isPaidNow ? limits.isaMax : undefined;
  const problem = findDepositProblem(amount, { ...limits, isaMax, isRecurring: true, isRefusedByBank });
  const method = depositMethod?.type === 'saved' ? depositMethod.method : undefined;
  const mustChooseMethod = !method || method.expired;

  const save: Parameters<typeof whilePayingDeposit<void>>[0] = async (state, isHere) => {
    if (problem || mustChooseMethod || state.depositMethod?.type !== 'saved' || !state.recurringInterval) return onMissing();
    const stamp = getSessionStamp();
    const deposit = { depositMethod: state.depositMethod, amount, currency, recurringInterval: state.recurringInterval };
    const isFeeKnown = !next.isPaidNow || (await checkFee(deposit.depositMethod, deposit, isHere)).ok;
    const isWanted = isFeeKnown && (await checkIsAsShown(recurringPayment, isHere)) && (await confirmRecurringLimit(deposit, isHere));
    if (!isWanted || !isHere() || !isCurrentSession(stamp)) return;
    const terms = { amount, currency, ...state.recurringInterval, paymentMethodId: state.depositMethod.method.id };
    if (!(await confirmSippRecurringDeposit(recurringPayment, terms)) || !isHere() || !isCurrentSession(stamp)) return;
    const outcome = await execute({
      paymentMethod: state.depositMethod.method,
      update: { amount, currency, ...toPeriodicity(state.recurringInterval) },
    });
    if (!outcome || !isCurrentSession(stamp)) return;
    if (!outcome.ok) return outcome.error.handle();
    if (next.isPaidNow) noteMovedMoney({ currencies: [currency] });
    if (!next.isPaidNow || !tellIfUnpaid(outcome.data))
      showToast(translate(next.isPaidNow ? 'RecurringPayment.saved-and-paid' : 'RecurringPayment.saved', { amount: format(amount) }));
    onDone();
  };

  const getDescription = () => {
    if (mustChooseMethod) return translate(method ? 'RecurringPayment.choose-method' : 'RecurringPayment.choose-method.gone');
    if (problem?.type === 'empty') return translate('Deposit.problem.empty');
    if (problem) return translate(`Deposit.problem.${problem.type}`, { limit: formatShort(problem.limit) });
    if (!recurringInterval) return undefined;
    const terms = { amount: format(amount), interval: formatInterval(recurringInterval) };
    return bulletJoinStrings([
      pie ? translate('RecurringPayment.from-now-on.pie', { ...terms, name: pie.name }) : translate('RecurringPayment.from-now-on', terms),
      next.isPaidNow ? feeText : undefined,
    ]);
  };
  return (
    <BottomActions
      description={waitingText ?? getDescription()}
      descriptionColor={!waitingText && (mustChooseMethod || (problem && problem.type !== 'empty')) ? 'warning' : undefined}
      descriptionMinimumLines={2}
      backgroundGradient={false}
      primaryButton={{
        text:
          next.isPaidNow && !problem && !mustChooseMethod
            ? translate('recurring.save-and-pay', { amount: format(amount) })
            : translate('UIControls.save'),
        faded: !!problem || mustChooseMethod,
        loading: isLoading || isSaving || next.isLoading,
        onPress: () => whilePayingDeposit(save),
        testID: 'recurring-payment-save',
      }}
    />
  );
}
