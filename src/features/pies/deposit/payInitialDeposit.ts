import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { dispatch } from '@/core/centralStore/centralStore';
import { formatMoney } from '@/core/l10n/formatMoney';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { type DepositMethodType, NoDepositFee, isCardPaymentMethodType, isWalletPaymentMethodType } from '@/core/schemas/depositMethods';
import type { PieAutoInvestRecurringPayment, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { confirmSippDeposit } from '@/features/deposits/sippDepositWarning';
import { payWithStoredCard } from '@/features/payments/cardPayments';
import { startKoraDepositDeclarationFlow } from '@/features/payments/depositDeclaration';
import { useGetAvailableDepositMethods, useGetDepositFees } from '@/features/payments/depositEndpoints';
import { calculateDepositFee, getDepositFeeRule } from '@/features/payments/depositFees';
import { type DepositMethodChoice, getDepositMethodType, getHasDepositFee } from '@/features/payments/depositMethodChoice';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { type PaymentResponse, readPayment } from '@/features/payments/paymentResponses';
import {
  maybeShowPaymentResponseRefusalReasonAlert,
  pieInitialDepositUsingAdyen,
  pieInitialDepositUsingWalletCard,
  tellOutcome,
} from '@/features/payments/paymentWorkers';
import { showPieInitialDepositFeeFlyout } from '@/features/payments/pieInitialDepositFeeFlyout';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { type PaymentOutcome, type PaymentPress, payWithoutQuestion } from '@/features/payments/runPayment';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { AppNativeModule } from '@/platform/shell';
import { noteMovedMoney } from '@/store/account/movedMoney';
import {
  getAccountCurrencyCode,
  getAccountTradingType,
  getCustomerIsReadyToTradeWithActivationStatusCheck,
} from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import { checkPlanIsAsShown } from '../auto-invest/planAsShown';
import { acknowledgePieRisks } from '../confirmPieActionConsents';
import { fetchPie } from '../fetchPies';
import { extractPieSlicesTickers } from '../pieFacts';
import { type PlanTerms, usePieInitialDepositUsingAccountCash } from '../piePlanEndpoints';
import { piesSlice } from '../piesSlice';
import { getPie, getPieInstitutionalPieId, getPieName, getPieRecurringPayment } from '../pieStore';
import { showPieFundsNoticeFlyout } from './pieFundNoticeFlyout';

export type PieDeposit = PlanTerms & {
  pieId: PieId;
  /** In the account's currency. */
  initialAmount: number;
  recurringPayment: PieAutoInvestRecurringPayment;
};

/**
 * "unpaid" is certain, "unknown" isn't: no answer came, and the pie doesn't tell yet. "elsewhere": the plan had a payment method before,
 * whether that has paid or was merely chosen. "changed": it isn't what was shown, and the customer has heard of that.
 */
export type InitialDepositOutcome = 'paid' | 'pending' | 'unpaid' | 'unknown' | 'elsewhere' | 'changed';

type SentDeposit = { pieId: PieId; amount: number };

const describe = ({ pieId, amount }: SentDeposit): string =>
  translate('pies.deposit.what', { amount: formatMoney(amount, getAccountCurrencyCode() ?? ''), name: getPieName(pieId) ?? '' });

const initialDeposits = createIntent({
  name: 'pie-initial-deposit',
  getSubject: ({ pieId }: SentDeposit) => pieId,
  describe,
  async findTraces({ pieId }) {
    const pie = await fetchPie(pieId, true);
    return pie.ok ? findPlanMethod(pieId) : undefined;
  },
  readAnswer: readPayment,
  hasWaitingPage: true,
});

/** If one is, the customer has heard of it. */
export const ensureNoInitialDepositIsUnderWay = (pieId: PieId, isHere: () => boolean): Promise<boolean> =>
  initialDeposits.isFree({ pieId, amount: 0 }, isHere);

/** A plan whose first deposit was paid has the method that pays the next. */
function findPlanMethod(pieId: PieId): Trace<PaymentResponse>[] {
  const { paymentMethodId: id, paymentProviderId: providerId } = getPieRecurringPayment(pieId) ?? {};
  return id ? [{ id: `${pieId}/${id}`, says: 'done', found: { resultCode: 'Authorised', storedPaymentMethodId: id, providerId } }] : [];
}

async function readHasMethod(pieId: PieId): Promise<boolean> {
  await fetchPie(pieId, true);
  return findPlanMethod(pieId).length > 0;
}

type Options = {
  isHere: () => boolean;
  /** After "unknown", if the customer is still there. */
  onLateOutcome: (outcome: InitialDepositOutcome) => void;
};

/** Pays a plan's first deposit. Gives nothing to who has left, or has heard of an earlier one that hasn't paid. */
export async function payInitialDeposit(
  deposit: PieDeposit,
  method: DepositMethodChoice,
  { isHere, onLateOutcome }: Options,
): Promise<InitialDepositOutcome | undefined> {
  const sent = { pieId: deposit.pieId, amount: deposit.initialAmount };
  const stamp = getSessionStamp();
  const isWanted = () => isCurrentSession(stamp) && isHere();
  const asksFirst = getDepositMethodType(method) === 'ACCOUNT_CASH';
  const outcome = await initialDeposits.attempt(sent, isHere, (press) => confirmAndPay(deposit, method, press, onLateOutcome), asksFirst);
  if (outcome || !isWanted()) return outcome;
  return (await readHasMethod(sent.pieId)) && isWanted() ? 'elsewhere' : undefined;
}

async function confirmAndPay(
  deposit: PieDeposit,
  method: DepositMethodChoice,
  press: PaymentPress,
  onLateOutcome: Options['onLateOutcome'],
): Promise<InitialDepositOutcome | undefined> {
  const { pieId, initialAmount: amount } = deposit;
  const { isWanted } = press;
  const stamp = getSessionStamp();
  let hasMethod = await readHasMethod(pieId);
  if (!isWanted()) return undefined;
  if (hasMethod) return 'elsewhere';
  if (!checkPlanIsAsShown(pieId, deposit)) return 'changed';
  if (!(await confirm(deposit, method, isWanted))) return 'unpaid';

  prepareReadyToTradeViaPie();
  // Who was asked for a card may have paid on another device meanwhile. Once this one may have paid, the plan's method may be its own.
  const send: PaymentPress['send'] = async (execute, unsentIs) => {
    hasMethod = unsentIs !== 'unclear' && (await readHasMethod(pieId));
    return hasMethod ? undefined : press.send(execute, unsentIs);
  };
  const outcome = await executeInitialPieDepositWithMethod(deposit, method, { isWanted, send });
  if (!isCurrentSession(stamp)) return undefined;
  // Also after a payment that was left: a bank may have had the last word.
  noteMovedMoney({ currencies: [getAccountCurrencyCode() ?? ''] });
  if (hasMethod || !isWanted()) {
    forgetReadyToTradeViaPie('unknown');
    if ('response' in outcome) tellOutcome(describe({ pieId, amount }), outcome);
    return isWanted() ? 'elsewhere' : undefined;
  }
  if (outcome.state === 'unknown') {
    void outcome.awaitEnd?.(isWanted).then(async (end) => {
      if (end?.ok) onLateOutcome(await readOutcome({ state: 'paid', response: end.data }, deposit, method));
      else if (end?.error.type === 'not-done') onLateOutcome(await readOutcome({ state: 'failed' }, deposit, method));
      else end?.error.handle();
    });
  }
  return readOutcome(outcome, deposit, method);
}

/** All that has to be agreed to or allowed before. */
async function confirm(deposit: PieDeposit, method: DepositMethodChoice, isWanted: () => boolean): Promise<boolean> {
  const { pieId, initialAmount } = deposit;
  if (!(await acknowledgePieRisks(extractPieSlicesTickers(getPie(pieId)), isWanted)) || !isWanted()) return false;
  if (getDepositMethodType(method) === 'ACCOUNT_CASH') {
    const notice = {
      initialAmount,
      recurringAmount: deposit.recurringPayment.amount,
      localizedRecurringInterval: getIntervalText(deposit),
    };
    return (await showPieFundsNoticeFlyout(notice)) === 'confirmed';
  }
  const fee = { currency: getAccountCurrencyCode(), amount: initialAmount };
  if (getHasDepositFee(method) && !(await checkFees(fee, isWanted)).feesConfirmed) return false;
  if (!(await checkRestrictions(initialAmount, isWanted))) return false;
  return getAccountTradingType() !== 'SIPP' || confirmSippDeposit(initialAmount);
}

const getIntervalText = ({ recurringPayment }: PieDeposit): string =>
  getLocalizedRecurringInterval(RecurringIntervalBaseSchema.parse(recurringPayment), getCurrentTranslationLanguageCode(), translate);

/** Where the deposit costs something, the customer agrees to that first. */
export async function checkFees(
  { currency = '', amount }: { currency?: string; amount: number },
  isWanted: () => boolean,
): Promise<{ feesConfirmed: boolean }> {
  const fees = await useGetDepositFees.execute({});
  if (!isWanted()) return { feesConfirmed: false };
  if (!fees.ok) {
    fees.error.handle();
    return { feesConfirmed: false };
  }
  const rule = getDepositFeeRule(fees.data, currency);
  const isFree = !currency || calculateDepositFee(amount, rule) === undefined;
  return { feesConfirmed: isFree || (await showPieInitialDepositFeeFlyout(amount, currency, rule)) };
}

async function checkRestrictions(amount: number, isWanted: () => boolean): Promise<boolean> {
  const result = await useDepositRestrictionsCheck.execute({ body: { amount } });
  if (!isWanted()) return false;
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
  press: PaymentPress,
): Promise<PaymentOutcome> {
  const type = getDepositMethodType(method);
  if (type === 'ACCOUNT_CASH') return payWithoutQuestion(() => usePieInitialDepositUsingAccountCash.execute({ path: { pieId } }), press);
  if (type === 'NEW_CARD') return pieInitialDepositUsingAdyen(pieId, initialAmount, press);
  if (isWalletPaymentMethodType(type)) {
    const rule = getHasDepositFee(method) ? getDepositFeeRule(useGetDepositFees.getData({}), getAccountCurrencyCode() ?? '') : NoDepositFee;
    return pieInitialDepositUsingWalletCard(pieId, type, initialAmount, rule, press);
  }
  if (method.type === 'saved' && isCardPaymentMethodType(type)) {
    return payWithStoredCard({ type: 'pie-initial', pieId, amount: initialAmount, paymentMethodId: method.method.id }, press);
  }
  throw new Error(`${type} doesn't pay a pie's first deposit`);
}

async function readOutcome(outcome: PaymentOutcome, { pieId }: PieDeposit, method: DepositMethodChoice): Promise<InitialDepositOutcome> {
  if ('response' in outcome && outcome.state !== 'refused') {
    notePayment(pieId, outcome.response, method);
    await fetchPie(pieId, true);
    return outcome.state;
  }
  if ('response' in outcome) {
    // Of the account's own cash the service speaks as of a card.
    const isOwnCash = getDepositMethodType(method) === 'ACCOUNT_CASH';
    maybeShowPaymentResponseRefusalReasonAlert(isOwnCash ? { resultCode: 'Refused', refusalReason: 'ACCOUNT_CASH' } : outcome.response);
  }
  const read = outcome.state === 'unknown' ? 'unknown' : 'unpaid';
  forgetReadyToTradeViaPie(read);
  return read;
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

/** An account that this deposit makes ready gets no page of its own for that: the customer is on the way to their pie. */
export function prepareReadyToTradeViaPie(): void {
  if (getCustomerIsReadyToTradeWithActivationStatusCheck()) return;
  dispatch(piesSlice.actions.setHasPendingPieNavigation(true));
  dispatch(piesSlice.actions.setIsBecomingReadyToTradeThroughPie(true));
}

/** Without a success nobody is on the way any more; but an account may still become ready while the outcome is unknown. */
function forgetReadyToTradeViaPie(outcome: 'unpaid' | 'unknown'): void {
  dispatch(piesSlice.actions.setHasPendingPieNavigation(false));
  if (outcome === 'unpaid') dispatch(piesSlice.actions.setIsBecomingReadyToTradeThroughPie(false));
}
