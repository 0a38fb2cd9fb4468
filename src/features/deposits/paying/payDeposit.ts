import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import type { DepositFeesByCurrency } from '@/core/schemas/depositMethods';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getBankVisit } from '@/features/payments/bankVisit';
import { type DepositDeclaration, startKoraDepositDeclarationFlow } from '@/features/payments/depositDeclaration';
import { useGetDepositFees } from '@/features/payments/depositEndpoints';
import { calculateDepositFee, getDepositFeeRule } from '@/features/payments/depositFees';
import {
  type DepositMethodChoice,
  formatDepositMethodNameMasked,
  getDepositMethodType,
  getHasDepositFee,
} from '@/features/payments/depositMethodChoice';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { payIn } from '@/features/payments/payIn';
import { tellOutcome } from '@/features/payments/paymentWorkers';
import type { PaymentPress } from '@/features/payments/runPayment';
import { useLateText } from '@/features/payments/useLateText';
import { getFirstPaymentDay } from '@/features/payments/useNextPayment';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { getAccountTradingType, isTradingTypeSipp } from '@/store/customer/customer';
import { getBeginsThisTaxYear } from '../amount/useDepositLimits';
import { confirmRecurringLimit } from '../confirmRecurringLimit';
import { connectBankForDeposit } from '../connect-bank/connectBankForDeposit';
import { depositResultScreen } from '../depositScreen';
import { getRecord, useDepositResultStore } from '../result/depositResultStore';
import { confirmSippDeposit } from '../sippDepositWarning';
import { type DepositFlowState, useIsDepositPaying, whilePayingDeposit } from './depositFlowStore';
import { type SentDeposit, depositPayments, describeDeposit, explainRecord, findRecord } from './depositPayments';

/** From the press until the outcome is on display, also where the deposit was closed and begun anew. */
export const useIsDepositUnderWay = (): boolean => {
  const isSending = depositPayments.useIsUnderWay();
  return useIsDepositPaying() || isSending;
};

/** For the line above that button, once it has been busy for longer than usual. */
export function useDepositWaitingText(): string | undefined {
  const sentText = depositPayments.useWaitingText();
  const lateText = useLateText(useIsDepositPaying());
  return sentText ?? lateText;
}

/** Pays the running deposit as it is now, and says whether there is an outcome to show. */
export const payRunningDeposit = (): Promise<boolean> => whilePayingDeposit(pay);

/** The same from the deposit screen, which gives way to the outcome. */
export const payDeposit = async (): Promise<void> =>
  void (await whilePayingDeposit(
    async (...pressed) => (await pay(...pressed)) && (await depositResultScreen.open({}, { behaviour: 'replace-all' })).ok,
  ));

async function pay({ depositMethod, currency, amount, recurringInterval }: DepositFlowState, isHere: () => boolean): Promise<boolean> {
  if (!depositMethod || !currency || !amount) return false;
  if (depositMethod.type === 'new' && getDepositMethodType(depositMethod) === 'INSTANT_BANKING') {
    await connectBankForDeposit();
    return false;
  }
  const from = depositMethod.type === 'saved' ? formatDepositMethodNameMasked(depositMethod, translate) : undefined;
  const sent = { amount, currency, recurringInterval, from };
  return (await depositPayments.attempt(sent, isHere, (press) => checkAndPay(sent, depositMethod, press))) ?? false;
}

async function checkAndPay(sent: SentDeposit, depositMethod: DepositMethodChoice, press: PaymentPress): Promise<boolean> {
  const { amount, currency, recurringInterval } = sent;
  const deposit = { amount, currency, recurringInterval };
  const stamp = getSessionStamp();
  const { isWanted } = press;
  const fee = await checkFee(depositMethod, deposit, isWanted);
  if (!fee.ok || !(await confirmRecurringLimit({ depositMethod, ...deposit }, isWanted)) || !isWanted()) return false;
  const allowed = await checkRestrictions(deposit, isWanted);
  if (!allowed.ok) return false;
  const firstDay = getFirstPaymentDay(recurringInterval);
  if (isTradingTypeSipp(getAccountTradingType()) && !(await confirmSippDeposit(amount, currency, firstDay))) return false;

  const outcome = await payIn({ depositMethod, ...deposit, declaration: allowed.data }, press);
  if (outcome.state === 'failed') return false;
  // Also after a payment that was left: a bank may have had the last word.
  noteMovedMoney({ currencies: [currency] });
  if (outcome.state === 'left') return false;
  const paymentMethodType = getDepositMethodType(depositMethod);
  const response = 'response' in outcome ? await findRecord(outcome.response, { paymentMethodType, recurringInterval }) : undefined;
  if (!isWanted()) {
    if (!isCurrentSession(stamp)) return false;
    const record = getRecord(response);
    // What their bank was asked for is followed to its end.
    if (getBankVisit()?.purpose === 'payment') void import('../resumeBankVisit').then(({ findOpenBankPayment }) => findOpenBankPayment());
    else if (record) showAlert({ title: describeDeposit(sent), message: explainRecord(record) });
    else tellOutcome(describeDeposit(sent), outcome);
    return false;
  }
  useDepositResultStore.setState({
    request: {
      paymentMethodType,
      methodName: formatDepositMethodNameMasked(depositMethod, translate),
      fee: fee.data,
      ...deposit,
    },
    response: outcome.state === 'unknown' ? { resultCode: 'Unknown', id: outcome.id, awaitEnd: outcome.awaitEnd } : response,
  });
  return true;
}

/** Stops where more would be charged than was on display, and says so: the next press agrees to it. */
export async function checkFee(
  depositMethod: DepositMethodChoice,
  { amount, currency }: SentDeposit,
  isWanted: () => boolean,
): Promise<Result<number | undefined, 'stopped'>> {
  if (!getHasDepositFee(depositMethod)) return ok(undefined);
  const calculate = (fees: DepositFeesByCurrency | null) => calculateDepositFee(amount, getDepositFeeRule(fees, currency));
  const shown = calculate(useGetDepositFees.getData({})) ?? 0;
  const fees = await useGetDepositFees.execute({});
  if (!isWanted()) return err('stopped');
  if (!fees.ok) {
    fees.error.handle();
    return err('stopped');
  }
  const fee = calculate(fees.data);
  if ((fee ?? 0) <= shown) return ok(fee);
  showToast(translate('Deposit.fee.changed', { fee: formatMoney(fee!, currency) }));
  return err('stopped');
}

async function checkRestrictions(
  { amount, currency, recurringInterval }: SentDeposit,
  isWanted: () => boolean,
): Promise<Result<DepositDeclaration | undefined, 'stopped'>> {
  const result = await useDepositRestrictionsCheck.execute({ body: { amount } });
  if (!isWanted()) return err('stopped');
  if (result.ok) return ok(undefined);
  const { error } = result;
  if (error.type === 'IsaLimitExceeded' && !getBeginsThisTaxYear(getFirstPaymentDay(recurringInterval))) return ok(undefined);
  if (error.type === 'IsaInactive') {
    void isaDeclarationRenewalScreen.open({ sourceUI: 'deposit' });
  } else if (error.type === 'KoraDepositDeclarationRequired') {
    const declaration = await startKoraDepositDeclarationFlow({ mode: 'deposit', depositAmount: amount, currency });
    if (declaration.checked) return ok(declaration);
  } else {
    error.handle();
  }
  return err('stopped');
}
