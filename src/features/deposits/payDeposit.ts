import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import type { DepositFeesByCurrency } from '@/core/schemas/depositMethods';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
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
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { useIsPaymentUnderWay } from '@/features/payments/runPayment';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { getAccountTradingType, isTradingTypeSipp } from '@/store/customer/customer';
import { confirmRecurringLimit } from './confirmRecurringLimit';
import { connectBankForDeposit } from './connectBankForDeposit';
import { getDepositFlowState, getIsDepositUnderWay, useDepositPress } from './depositFlowStore';
import { type DepositRequest, type DepositResponse, useDepositResultStore } from './depositResultStore';
import { depositResultScreen } from './depositScreen';
import { describeDepositResult } from './describeDepositResult';
import { confirmSippDeposit } from './sippDepositWarning';

/** From the press until the outcome is on display. */
export const useIsDepositUnderWay = (): boolean => {
  const isPressed = useDepositPress(({ isUnderWay }) => isUnderWay);
  return useIsPaymentUnderWay() || isPressed;
};

/** One press, one payment: any other meanwhile does nothing. */
async function press(work: () => Promise<boolean>): Promise<boolean> {
  if (getIsDepositUnderWay()) return false;
  useDepositPress.setState({ isUnderWay: true });
  try {
    return await work();
  } finally {
    useDepositPress.setState({ isUnderWay: false });
  }
}

/** Pays the running deposit as it is now, and says whether there is an outcome to show. */
export const payRunningDeposit = (): Promise<boolean> => press(pay);

/** The same from the deposit screen, which gives way to the outcome. */
export const payDeposit = async (): Promise<void> =>
  void (await press(async () => (await pay()) && (await depositResultScreen.open({}, { behaviour: 'replace-all' })).ok));

async function pay(): Promise<boolean> {
  const { depositMethod, currency, amount, recurringInterval } = getDepositFlowState() ?? {};
  if (!depositMethod || !currency || !amount) return false;
  if (depositMethod.type === 'new' && getDepositMethodType(depositMethod) === 'INSTANT_BANKING') {
    await connectBankForDeposit();
    return false;
  }
  const stamp = getSessionStamp();
  const account = translate(`Account.${getAccountTradingType()}`) ?? '';
  const fee = await checkFee(depositMethod, amount, currency);
  if (!fee.ok || !isCurrentSession(stamp)) return false;
  if (!(await confirmRecurringLimit({ depositMethod, amount, currency, recurringInterval })) || !isCurrentSession(stamp)) return false;
  const allowed = await checkRestrictions(amount, currency);
  if (!allowed.ok) return false;
  if (isTradingTypeSipp(getAccountTradingType()) && !(await confirmSippDeposit())) return false;
  // What was meant for one account never reaches another.
  if (!isCurrentSession(stamp)) return false;

  const request: DepositRequest = {
    paymentMethodType: getDepositMethodType(depositMethod),
    methodName: formatDepositMethodNameMasked(depositMethod, translate),
    fee: fee.data,
    currency,
    amount,
    recurringInterval,
    sentAt: ServerTime.now(),
  };
  const outcome = await payIn({ depositMethod, amount, currency, recurringInterval, declaration: allowed.data });
  if (outcome.state === 'failed') return false;
  if (isCurrentSession(stamp)) noteMovedMoney({ currencies: [currency] });
  if (outcome.state === 'left') return false;

  const response: DepositResponse = outcome.state === 'unknown' ? { resultCode: 'Unknown', id: outcome.id } : outcome.response;
  if (!isCurrentSession(stamp)) {
    if (isCurrentCustomer(stamp)) tellElsewhere(request, response, account);
    return false;
  }
  useDepositResultStore.setState({ request, response });
  return true;
}

/** Stops where more would be charged than was on display, and says so: the next press agrees to it. */
async function checkFee(
  depositMethod: DepositMethodChoice,
  amount: number,
  currency: string,
): Promise<Result<number | undefined, 'stopped'>> {
  if (!getHasDepositFee(depositMethod)) return ok(undefined);
  const calculate = (fees: DepositFeesByCurrency | null) => calculateDepositFee(amount, getDepositFeeRule(fees, currency));
  const shown = calculate(useGetDepositFees.getData({})) ?? 0;
  const fees = await useGetDepositFees.execute({});
  if (!fees.ok) {
    fees.error.handle();
    return err('stopped');
  }
  const fee = calculate(fees.data);
  if ((fee ?? 0) <= shown) return ok(fee);
  const format = NumberFormatters.localised.currency['precision-2'](getCurrentTranslationLanguageCode(), currency);
  showToast(translate('Deposit.fee.changed', { fee: format(fee!) }));
  return err('stopped');
}

async function checkRestrictions(amount: number, currency: string): Promise<Result<DepositDeclaration | undefined, 'stopped'>> {
  const result = await useDepositRestrictionsCheck.execute({ body: { amount } });
  if (result.ok) return ok(undefined);
  const { error } = result;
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

/** To who has gone to another account meanwhile. */
function tellElsewhere({ amount, currency, recurringInterval }: DepositRequest, response: DepositResponse, account: string): void {
  const format = NumberFormatters.localised.currency['precision-2'](getCurrentTranslationLanguageCode(), currency);
  const interval = recurringInterval && getLocalizedRecurringInterval(recurringInterval, getCurrentTranslationLanguageCode(), translate);
  const { state, title, subtitle } = describeDepositResult(response, format(amount), translate, interval);
  // What to look at isn't what they see now.
  const isNamed = !interval && (state === 'paid' || state === 'unknown');
  const message = isNamed ? translate(`Deposit.result.${state}.elsewhere`, { account, amount: format(amount) }) : subtitle;
  showAlert({ title, message });
}
