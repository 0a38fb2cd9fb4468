import { translate } from '@/core/l10n/translate';
import type { DepositFee, DepositMethod, WalletPaymentMethodType } from '@/core/schemas/depositMethods';
import { getAllowedCardTypes } from '@/core/schemas/paymentMethods';
import { showAlert } from '@/core/ui/components/alerts';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { payWithAlternative, payWithNewCard, payWithPhoneWallet, payWithStoredCard } from './cardPayments';
import { useGetAvailableDepositMethods } from './depositEndpoints';
import { calculateDepositFee } from './depositFees';
import { type PaymentResponse, isPaymentResponseSuccessful } from './paymentResponses';
import { getRefusalText, getRefusalTitle } from './refusals';
import type { PaymentOutcome, PaymentPress } from './runPayment';

// For who has no page of their own for what becomes of a payment. Nothing means that there is nothing more to say: the customer
// left, or has been told.

const worker =
  <Given extends unknown[]>(pay: (...given: Given) => Promise<PaymentOutcome>) =>
  async (...given: Given): Promise<PaymentResponse | undefined> => {
    const outcome = await pay(...given);
    if (outcome.state === 'unknown') outcome.tell();
    return 'response' in outcome ? outcome.response : undefined;
  };

/** To who has left the page that would have shown it. What was answered to a request has been told by then. */
export function tellOutcome(what: string, outcome: Exclude<PaymentOutcome, { state: 'left' | 'failed' }>): void {
  if (outcome.state === 'unknown') return outcome.tell();
  const { response } = outcome;
  const message = isPaymentResponseSuccessful(response)
    ? translate(`payments.sent.${outcome.state === 'paid' ? 'done' : 'on-its-way'}`)
    : getRefusalText(response.refusalReason, translate);
  showAlert({ title: what, message });
}

type WalletRequest = Parameters<typeof payWithPhoneWallet>[1];
type WalletOptions = Parameters<typeof payWithPhoneWallet>[2];

export const executeCardDeposit = worker(payWithNewCard);
export const executeStoredCardDeposit = worker(payWithStoredCard);
/** @public */
export const executeAdyenAlternativeDeposit = worker(payWithAlternative);
export const executeApplePayDeposit = worker((request: WalletRequest, options: WalletOptions, press: PaymentPress) =>
  payWithPhoneWallet('APPLE_PAY', request, options, press),
);
export const executeGooglePayDeposit = worker((request: WalletRequest, press: PaymentPress) =>
  payWithPhoneWallet('GOOGLE_PAY', request, {}, press),
);

async function fetchPieMethods(): Promise<readonly DepositMethod[] | undefined> {
  const methods = await useGetAvailableDepositMethods.execute({ path: { category: 'autoinvest' } });
  if (!methods.ok) methods.error.handle();
  return methods.ok ? methods.data : undefined;
}

/** The first deposit into a pie, with a new card. */
export async function pieInitialDepositUsingAdyen(pieId: number, amount: number, press: PaymentPress): Promise<PaymentOutcome> {
  const methods = await fetchPieMethods();
  if (!methods) return { state: 'failed' };
  return payWithNewCard({ type: 'pie-initial', pieId, amount }, { allowedCardTypes: getAllowedCardTypes(methods, true) }, press);
}

export async function pieInitialDepositUsingWalletCard(
  pieId: number,
  wallet: WalletPaymentMethodType,
  amount: number,
  depositFee: DepositFee,
  press: PaymentPress,
): Promise<PaymentOutcome> {
  const methods = await fetchPieMethods();
  const currency = getAccountCurrencyCode();
  if (!methods || !currency) return { state: 'failed' };
  const request = { type: 'pie-initial', pieId, currency, amount, fee: calculateDepositFee(amount, depositFee) } as const;
  return payWithPhoneWallet(wallet, request, { allowedCardTypes: getAllowedCardTypes(methods, true) }, press);
}

export async function authoriseRecurringPaymentWithWalletCard(
  wallet: WalletPaymentMethodType,
  methods: readonly DepositMethod[],
  press: PaymentPress,
): Promise<PaymentResponse | undefined> {
  const currency = getAccountCurrencyCode();
  if (!currency) return undefined;
  const request = { type: 'zero-auth', currency } as const;
  return wallet === 'APPLE_PAY'
    ? executeApplePayDeposit(request, { allowedCardTypes: getAllowedCardTypes(methods, true) }, press)
    : executeGooglePayDeposit(request, press);
}

/** Answers whether there was a refusal to explain. */
export function maybeShowPaymentResponseRefusalReasonAlert(response: PaymentResponse): boolean {
  if (isPaymentResponseSuccessful(response)) return false;
  const { refusalReason } = response;
  showAlert({ title: getRefusalTitle(refusalReason, translate), message: getRefusalText(refusalReason, translate) });
  return true;
}
