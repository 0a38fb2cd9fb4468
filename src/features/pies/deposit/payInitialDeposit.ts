import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch } from '@/core/centralStore/centralStore';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { type DepositMethodType, NoDepositFee, isCardPaymentMethodType, isWalletPaymentMethodType } from '@/core/schemas/depositMethods';
import type { PieAutoInvestRecurringPayment, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { confirmSippDeposit } from '@/features/deposits/sippDepositWarning';
import { payWithStoredCard } from '@/features/payments/cardPayments';
import { startKoraDepositDeclarationFlow } from '@/features/payments/depositDeclaration';
import { useGetAvailableDepositMethods, useGetDepositFees } from '@/features/payments/depositEndpoints';
import { calculateDepositFee, getDepositFeeRule } from '@/features/payments/depositFees';
import {
  type DepositMethodChoice,
  getDepositMethodId,
  getDepositMethodType,
  getHasDepositFee,
} from '@/features/payments/depositMethodChoice';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { type PaymentResponse, getPaymentState } from '@/features/payments/paymentResponses';
import {
  maybeShowPaymentResponseRefusalReasonAlert,
  pieInitialDepositUsingAdyen,
  pieInitialDepositUsingWalletCard,
} from '@/features/payments/paymentWorkers';
import { showPieInitialDepositFeeFlyout } from '@/features/payments/pieInitialDepositFeeFlyout';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import type { PaymentOutcome } from '@/features/payments/runPayment';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { AppNativeModule } from '@/platform/shell';
import { noteMovedMoney } from '@/store/account/movedMoney';
import {
  getAccountCurrencyCode,
  getAccountTradingType,
  getCustomerIsReadyToTradeWithActivationStatusCheck,
} from '@/store/customer/customer';
import { acknowledgePieRisks } from '../confirmPieActionConsents';
import { fetchPie } from '../fetchPies';
import { lookUntilDone } from '../lookUntilDone';
import { extractPieSlicesTickers } from '../pieFacts';
import { usePieInitialDepositUsingAccountCash } from '../piePlanEndpoints';
import { piesSlice } from '../piesSlice';
import { getPie, getPieInstitutionalPieId, getPieRecurringPayment } from '../pieStore';
import { showPieFundsNoticeFlyout } from './pieFundNoticeFlyout';

export type PieDeposit = {
  pieId: PieId;
  /** In the account's currency. */
  initialAmount: number;
  recurringPayment: PieAutoInvestRecurringPayment;
};

/** "unpaid" is certain, "unknown" isn't: no answer came, and the pie doesn't tell yet. */
export type InitialDepositOutcome = 'paid' | 'pending' | 'unpaid' | 'unknown';

const usePress = createAppStore('A payment that was sent goes on, whoever is logged in', () => ({ isUnderWay: false }));

/** A payment that the service has taken shows in the pie by then. */
const LONGEST_PAYMENT = 2 * Time.MINUTE;

/** Since when nobody has known whether a pie was paid: nothing is paid again before that is sure. */
const doubts = new Map<PieId, number>();

/**
 * Pays a plan's first deposit. One press, one payment: any other meanwhile does nothing, and gives nothing. `onPaying` is called
 * with the method as soon as something is under way.
 */
export async function payInitialDeposit(
  deposit: PieDeposit,
  method: DepositMethodChoice,
  { onPaying }: { onPaying: (methodId: string) => void },
): Promise<InitialDepositOutcome | undefined> {
  if (usePress.getState().isUnderWay) return undefined;
  usePress.setState({ isUnderWay: true });
  const stamp = getSessionStamp();
  let outcome: InitialDepositOutcome = 'unpaid';
  try {
    outcome = await pay(deposit, method, onPaying);
    return isCurrentSession(stamp) ? outcome : undefined;
  } finally {
    usePress.setState({ isUnderWay: false });
    if (isCurrentSession(stamp)) forgetReadyToTradeViaPie(outcome);
  }
}

async function pay(deposit: PieDeposit, method: DepositMethodChoice, onPaying: (methodId: string) => void): Promise<InitialDepositOutcome> {
  const { pieId, initialAmount } = deposit;
  const stamp = getSessionStamp();
  const isCash = getDepositMethodType(method) === 'ACCOUNT_CASH';
  onPaying(getDepositMethodId(method));
  // It may have been paid on another device, or by an earlier try of which nobody knew the end.
  const now = await readPayment(pieId);
  if (!isCurrentSession(stamp)) return 'unpaid';
  if (now === 'paid' || doubts.has(pieId)) return now;
  if (!(await acknowledgePieRisks(extractPieSlicesTickers(getPie(pieId))))) return 'unpaid';
  if (isCash) {
    const notice = {
      initialAmount,
      recurringAmount: deposit.recurringPayment.amount,
      localizedRecurringInterval: getIntervalText(deposit),
    };
    if ((await showPieFundsNoticeFlyout(notice)) !== 'confirmed') return 'unpaid';
  } else {
    if (getHasDepositFee(method) && !(await checkFees({ currency: getAccountCurrencyCode(), amount: initialAmount })).feesConfirmed)
      return 'unpaid';
    onPaying(getDepositMethodId(method));
    if (!(await checkRestrictions(initialAmount))) return 'unpaid';
    if (getAccountTradingType() === 'SIPP' && !(await confirmSippDeposit())) return 'unpaid';
  }
  // What was meant for one account never reaches another.
  if (!isCurrentSession(stamp)) return 'unpaid';
  onPaying(getDepositMethodId(method));
  prepareReadyToTradeViaPie();
  const outcome = await executeInitialPieDepositWithMethod(deposit, method);
  if (!isCurrentSession(stamp)) return 'unknown';
  // Also after a payment that was left: a bank may have had the last word.
  noteMovedMoney({ currencies: [getAccountCurrencyCode() ?? ''] });
  return readOutcome(outcome, deposit, method);
}

const getIntervalText = ({ recurringPayment }: PieDeposit): string =>
  getLocalizedRecurringInterval(RecurringIntervalBaseSchema.parse(recurringPayment), getCurrentTranslationLanguageCode(), translate);

/** Where the deposit costs something, the customer agrees to that first. */
export async function checkFees({ currency = '', amount }: { currency?: string; amount: number }): Promise<{ feesConfirmed: boolean }> {
  const fees = await useGetDepositFees.execute({});
  if (!fees.ok) {
    fees.error.handle();
    return { feesConfirmed: false };
  }
  const rule = getDepositFeeRule(fees.data, currency);
  const isFree = !currency || calculateDepositFee(amount, rule) === undefined;
  return { feesConfirmed: isFree || (await showPieInitialDepositFeeFlyout(amount, currency, rule)) };
}

async function checkRestrictions(amount: number): Promise<boolean> {
  const result = await useDepositRestrictionsCheck.execute({ body: { amount } });
  if (result.ok) return true;
  const { error } = result;
  if (error.type === 'IsaInactive') void isaDeclarationRenewalScreen.open({ sourceUI: 'pie-deposit' });
  // It doesn't travel with the payment: the customer declares, and pays then.
  else if (error.type === 'KoraDepositDeclarationRequired') {
    const currency = getAccountCurrencyCode() ?? '';
    await startKoraDepositDeclarationFlow({ mode: 'deposit', depositAmount: amount, currency, isSentAhead: true });
  } else error.handle();
  return false;
}

/** What can pay a first deposit, and those that follow. */
export const getPaysInitialDeposit = (type: DepositMethodType): boolean =>
  type === 'ACCOUNT_CASH' || type === 'NEW_CARD' || isWalletPaymentMethodType(type) || isCardPaymentMethodType(type);

async function executeInitialPieDepositWithMethod(
  { pieId, initialAmount }: PieDeposit,
  method: DepositMethodChoice,
): Promise<PaymentOutcome> {
  const type = getDepositMethodType(method);
  if (type === 'ACCOUNT_CASH') return payFromAccount(pieId);
  if (type === 'NEW_CARD') return pieInitialDepositUsingAdyen(pieId, initialAmount);
  if (isWalletPaymentMethodType(type)) {
    const rule = getHasDepositFee(method) ? getDepositFeeRule(useGetDepositFees.getData({}), getAccountCurrencyCode() ?? '') : NoDepositFee;
    return pieInitialDepositUsingWalletCard(pieId, type, initialAmount, rule);
  }
  if (method.type === 'saved' && isCardPaymentMethodType(type)) {
    return payWithStoredCard({ type: 'pie-initial', pieId, amount: initialAmount, paymentMethodId: method.method.id });
  }
  throw new Error(`${type} doesn't pay a pie's first deposit`);
}

async function payFromAccount(pieId: PieId): Promise<PaymentOutcome> {
  const result = await usePieInitialDepositUsingAccountCash.execute({ path: { pieId } });
  if (result.ok) return { state: getPaymentState(result.data), response: result.data };
  if (isOutcomeUnknown(result.error)) return { state: 'unknown', tell: result.error.handle };
  result.error.handle();
  return { state: 'failed' };
}

async function readOutcome(outcome: PaymentOutcome, { pieId }: PieDeposit, method: DepositMethodChoice): Promise<InitialDepositOutcome> {
  switch (outcome.state) {
    case 'left':
    case 'failed':
      return 'unpaid';
    case 'unknown':
      doubts.set(pieId, Date.now());
      return lookForPayment(pieId);
    case 'refused':
      maybeShowPaymentResponseRefusalReasonAlert(outcome.response);
      return 'unpaid';
    default:
      notePayment(pieId, outcome.response, method);
      await fetchPie(pieId, true);
      return outcome.state;
  }
}

function notePayment(pieId: PieId, response: PaymentResponse, method: DepositMethodChoice): void {
  if (!('storedPaymentMethodId' in response && response.storedPaymentMethodId && response.providerId)) {
    // It is paid all the same. The pie's page asks for a method if the plan has none.
    logException(new Error('Missing response data'), { team: 'payments' });
    return;
  }
  AppNativeModule.pieInitialDepositSucceeded(String(pieId), response.storedPaymentMethodId, String(response.providerId));
  AmplitudeLogger.logEvent('pie-initial-deposit-method-selected', {
    pieId,
    institutionalPieId: getPieInstitutionalPieId(pieId),
    paymentMethod: getDepositMethodType(method),
    isStoredPaymentMethod: method.type === 'saved',
    availablePaymentMethods: (useGetAvailableDepositMethods.getData({ path: { category: 'autoinvest' } }) ?? []).map(({ name }) => name),
  });
}

/** A plan whose first deposit was paid has the method that pays the next. */
async function readPayment(pieId: PieId): Promise<Exclude<InitialDepositOutcome, 'pending'>> {
  const result = await fetchPie(pieId, true);
  if (!result.ok) return 'unknown';
  const isPaid = !!getPieRecurringPayment(pieId)?.paymentMethodId;
  if (!isPaid && Date.now() - (doubts.get(pieId) ?? 0) < LONGEST_PAYMENT) return 'unknown';
  doubts.delete(pieId);
  return isPaid ? 'paid' : 'unpaid';
}

/** No answer came: the pie itself may tell, now or in a moment. */
const lookForPayment = async (pieId: PieId): Promise<InitialDepositOutcome> =>
  (await lookUntilDone(async () => (await readPayment(pieId)) === 'paid')) ? 'paid' : 'unknown';

/** An account that this deposit makes ready gets no page of its own for that: the customer is on the way to their pie. */
export function prepareReadyToTradeViaPie(): void {
  if (getCustomerIsReadyToTradeWithActivationStatusCheck()) return;
  dispatch(piesSlice.actions.setHasPendingPieNavigation(true));
  dispatch(piesSlice.actions.setIsBecomingReadyToTradeThroughPie(true));
}

/** Without a success nobody is on the way any more; but an account may still become ready while the outcome is unknown. */
function forgetReadyToTradeViaPie(outcome: InitialDepositOutcome): void {
  if (outcome === 'paid' || outcome === 'pending') return;
  dispatch(piesSlice.actions.setHasPendingPieNavigation(false));
  if (outcome === 'unpaid') dispatch(piesSlice.actions.setIsBecomingReadyToTradeThroughPie(false));
}
