/*
 * Pays with a new card, a stored card, a country's own method or a phone wallet. Each way builds a
 * set of steps for its request and hands them, with the press, to runPayment. Preparing fetches
 * what the sheet needs, submitting sends the chosen method to the endpoint that fits the request's
 * type, and the details step sends what is asked for after that. Recurring answers are mapped to
 * the shape of single ones, so that runPayment deals with one kind. Failed results are passed on
 * unchanged.
 */
import type { CardPaymentMethodType, WalletPaymentMethodType } from '@/core/schemas/depositMethods';
import type { RecurringInterval, RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { ok } from '@/core/util/result';
import { round } from '@/core/util/rounding';
import { payWithPhoneWallet as showPhoneWallet } from '@/platform/phoneWallets';
import { getAccountCurrencyCode, getCustomerDealer } from '@/store/customer/customer';
import {
  useAdyenPieInitialDepositSubmit,
  useAdyenPieSubmitAdditionalDetails,
  useAdyenSubmit,
  useAdyenSubmitAdditionalDetails,
  useAdyenSubmitDetailsRecurring,
  useAdyenSubmitRecurring,
  useAdyenSubmitRecurringUpdate,
  useGetAdyenInitInfo,
  useGetAdyenStoredCardInitInfo,
  useGetApplePayInitInfo,
  useGetGooglePayInitInfo,
} from './adyenEndpoints';
import type { DepositDeclaration } from './depositDeclaration';
import { type AdyenPaymentResponse, mapAdyenRecurringResponseToPaymentsResponse } from './paymentResponses';
import { type PaymentOutcome, type PaymentPress, type SheetSteps, runPayment } from './runPayment';
import { withSecondFactor } from './secondFactor';

type AccountFunds = {
  type: 'account-funds';
  currency: string;
  amount: number;
  recurringInterval?: RecurringInterval;
  declaration?: DepositDeclaration;
};
/** The service knows what the pie's first deposit is; the amount is for the sheet. */
type PieInitial = { type: 'pie-initial'; pieId: number; amount: number };
/** Lets a card pay later, and takes nothing now. */
type ZeroAuth = { type: 'zero-auth' };

export type CardPaymentRequest = AccountFunds | PieInitial | ZeroAuth;
/**
 * Each kind carries a currency here, because the wallet's sheet reads it straight from the request
 * and not through getSum.
 */
export type WalletPaymentRequest =
  | (AccountFunds & { fee?: number })
  | (PieInitial & { currency: string; fee?: number })
  | (ZeroAuth & { currency: string });
export type StoredCardPaymentRequest = { paymentMethodId: string } & (
  | AccountFunds
  | PieInitial
  /** The card agrees to what a recurring payment will take from now on. */
  | { type: 'recurring-update'; recurringPaymentId: RecurringPaymentId; update: Record<string, unknown> }
);

export type AlternativePaymentMethodType = 'BLIK' | 'DIRECT_EBANKING' | 'GIROPAY' | 'IDEAL' | 'ONLINE_BANKING_PL';

/**
 * Spread into the request body as it is. A sheet fills paymentMethod, a phone wallet fills wallet
 * and walletToken, and a stored card gives its id as selectedRecurringDetailReference.
 */
type PaidWith = {
  paymentMethod?: Record<string, unknown>;
  wallet?: WalletPaymentMethodType;
  walletToken?: string;
  selectedRecurringDetailReference?: string;
};
type Submission = ReturnType<SheetSteps['submit']>;

/**
 * Takes the pending answer, so that callers can wrap the endpoint call directly. Only a success is
 * mapped.
 */
const mapRecurring = async (answer: ReturnType<typeof useAdyenSubmitRecurring.execute>): Submission => {
  const result = await answer;
  return result.ok ? ok<AdyenPaymentResponse>(mapAdyenRecurringResponseToPaymentsResponse(result.data)) : result;
};

/**
 * For payments without an interval on a stored card, and for all those with a new card, a wallet
 * or a country's own method. A zero-auth goes to the same endpoint as a deposit, with amount 0 and
 * the account's currency, even where the wallet request names one.
 */
function submit(request: CardPaymentRequest, paidWith: PaidWith): Submission {
  if (request.type === 'pie-initial') return useAdyenPieInitialDepositSubmit.execute({ path: { pieId: request.pieId }, body: paidWith });
  if (request.type === 'zero-auth') return useAdyenSubmit.execute({ body: { currency: getAccountCurrencyCode(), amount: 0, ...paidWith } });
  const { currency, amount, declaration, recurringInterval: recurring } = request;
  return useAdyenSubmit.execute({ body: { currency, amount, declaration, recurring, ...paidWith } });
}

/**
 * The parameter is typed loosely so that card, stored card and wallet requests all fit, which is
 * why pieId has to be checked beside the type. A recurring update expects the payment request's id
 * under another name, and its answer needs mapping as its submission's does.
 */
const getDetailsStep = (request: { type: string; pieId?: number }): SheetSteps['submitDetails'] => {
  const { type, pieId } = request;
  if (type === 'pie-initial' && pieId !== undefined) return (body) => useAdyenPieSubmitAdditionalDetails.execute({ path: { pieId }, body });
  if (type === 'recurring-update')
    return ({ paymentRequestId, ...rest }) =>
      mapRecurring(useAdyenSubmitDetailsRecurring.execute({ body: { authorizingPaymentRequestId: paymentRequestId, ...rest } }));
  return (body) => useAdyenSubmitAdditionalDetails.execute({ body });
};

/** For the sheet. A pie is paid in the account's currency. */
const getSum = (request: CardPaymentRequest | StoredCardPaymentRequest) => ({
  amount: 'amount' in request ? request.amount : 0,
  currency: 'currency' in request ? request.currency : getAccountCurrencyCode(),
});

/**
 * The call is passed as a function, so that withSecondFactor decides when it is made.
 */
const startCheckout = (allowedMethods: string[], amount: number) =>
  withSecondFactor(() => useGetAdyenInitInfo.execute({ body: { allowedMethods, amount } }));

/** With a card that the customer types into the acquirer's sheet. */
export const payWithNewCard = (
  request: CardPaymentRequest,
  { allowedCardTypes }: { allowedCardTypes: readonly CardPaymentMethodType[] },
  press: PaymentPress,
): Promise<PaymentOutcome> => {
  const steps: SheetSteps = {
    kind: `card ${request.type}`,
    async prepare() {
      const sum = getSum(request);
      const start = await startCheckout([...allowedCardTypes], sum.amount);
      // The sum is spread after the service's data, so the request's own amount and currency win
      // over fields of the same name.
      return start.ok ? ok({ ...start.data, ...sum, allowedCardTypes }) : start;
    },
    submit: (paymentMethod) => submit(request, { paymentMethod }),
    submitDetails: getDetailsStep(request),
  };
  return runPayment(steps, press);
};

/**
 * Without a paymentMethod this is the payment at once; with one, it is what the sheet gave. The
 * type decides the endpoint: an update of a recurring payment, a single payment or pie deposit
 * through submit, or a new recurring payment.
 */
function submitStoredCard(request: StoredCardPaymentRequest, paymentMethod?: Record<string, unknown>): Submission {
  const paidWith = { selectedRecurringDetailReference: request.paymentMethodId, paymentMethod };
  if (request.type === 'recurring-update') {
    const { recurringPaymentId, update } = request;
    // The card's id isn't sent here, unlike in the other branches. Being last, paymentMethod
    // replaces a field of that name in the update.
    return mapRecurring(useAdyenSubmitRecurringUpdate.execute({ path: { recurringPaymentId }, body: { ...update, paymentMethod } }));
  }
  if (request.type === 'pie-initial' || !request.recurringInterval) return submit(request, paidWith);
  const { amount, currency, recurringInterval } = request;
  // The endpoint calls the field periodicity and wants the rest of the interval flat beside it,
  // next to amount and currency.
  const { paymentPeriodicity: periodicity, ...day } = recurringInterval;
  return mapRecurring(
    useAdyenSubmitRecurring.execute({ body: { paymentDetails: { amount, currency, periodicity, ...day }, ...paidWith } }),
  );
}

/** What is paid again and again is always agreed to in the acquirer's sheet. */
const canPayAtOnce = (request: StoredCardPaymentRequest): boolean =>
  request.type === 'pie-initial' || (request.type === 'account-funds' && !request.recurringInterval);

/** With a card that the service keeps: at once where its bank allows it. */
export const payWithStoredCard = (request: StoredCardPaymentRequest, press: PaymentPress): Promise<PaymentOutcome> => {
  const steps: SheetSteps = {
    kind: `stored card ${request.type}`,
    payAtOnce: canPayAtOnce(request) ? () => submitStoredCard(request) : undefined,
    async prepare() {
      const start = await useGetAdyenStoredCardInitInfo.execute({ path: { paymentMethodId: request.paymentMethodId } });
      if (!start.ok) return start;
      const { clientKey, data } = start.data;
      return ok({ clientKey, ...getSum(request), paymentMethods: { paymentMethods: [], storedPaymentMethods: [data] } });
    },
    submit: (paymentMethod) => submitStoredCard(request, paymentMethod),
    submitDetails: getDetailsStep(request),
  };
  return runPayment(steps, press);
};

/** With a method of the customer's country, which leads them to their bank and back. */
export const payWithAlternative = (
  { currency, amount, declaration }: { currency: string; amount: number; declaration?: DepositDeclaration },
  { paymentMethod: type }: { paymentMethod: AlternativePaymentMethodType },
  press: PaymentPress,
): Promise<PaymentOutcome> => {
  const steps: SheetSteps = {
    kind: type,
    async prepare() {
      const start = await startCheckout([type], amount);
      // Of the service's answer only the key is needed, since the method is already chosen.
      return start.ok ? ok({ clientKey: start.data.clientKey, amount, currency }) : start;
    },
    // There is nothing to ask: the type alone is the payment method that submit receives.
    choose: async () => ({ type }),
    canPayElsewhere: true,
    // Built without an interval, so this is a single payment into the account.
    submit: (paymentMethod) => submit({ type: 'account-funds', currency, amount, declaration }, { paymentMethod }),
    submitDetails: (body) => useAdyenSubmitAdditionalDetails.execute({ body }),
  };
  return runPayment(steps, press);
};

const networks: Record<CardPaymentMethodType, readonly string[]> = {
  VISA: ['visa', 'electron'],
  MC: ['masterCard'],
  MAESTRO: ['maestro'],
  CARTES_BANCAIRES: ['cartesBancaires'],
};
/**
 * VISA and MC give visa, electron and masterCard. For the ZELVDE dealer girocard is added whatever
 * the card types are, even for an empty list.
 */
export const getApplePaySupportedNetworks = (cardTypes: readonly CardPaymentMethodType[]): string[] => [
  ...cardTypes.flatMap((type) => networks[type]),
  ...(getCustomerDealer() === 'ZELVDE' ? ['girocard'] : []),
];

/** With a card that the phone holds. */
export function payWithPhoneWallet(
  wallet: WalletPaymentMethodType,
  request: WalletPaymentRequest,
  { allowedCardTypes }: { allowedCardTypes?: readonly CardPaymentMethodType[] },
  press: PaymentPress,
): Promise<PaymentOutcome> {
  // Filled by prepare and read by choose, so prepare must have succeeded before the wallet is
  // shown. It belongs to this one call, and payments don't share it.
  let merchant: Record<string, string> = {};
  const { currency } = request;
  // The fee is only added for the wallet's sheet: with 100 and a fee of 0.7 it shows 100.7, while
  // submit sends the 100. Rounding removes floating-point remainders, as 0.1 + 0.2 would leave. A
  // zero-auth has no amount and shows 0.
  const amount = 'amount' in request ? round(request.amount + (request.fee ?? 0), 2) : 0;
  const steps: SheetSteps = {
    kind: `${wallet} ${request.type}`,
    async prepare() {
      const start = await (wallet === 'APPLE_PAY'
        ? withSecondFactor(() => useGetApplePayInitInfo.execute({}))
        : withSecondFactor(() => useGetGooglePayInitInfo.execute({})));
      if (!start.ok) return start;
      merchant = start.data;
      return ok({ clientKey: merchant.adyenClientKey ?? '', amount, currency });
    },
    async choose() {
      // Without allowedCardTypes this stays undefined, which is not the same as an empty list of
      // networks.
      const allowedNetworks = allowedCardTypes && getApplePaySupportedNetworks(allowedCardTypes);
      const walletToken = await showPhoneWallet({ wallet, amount, currency, merchant, allowedNetworks });
      // No token has to give undefined and not an object around it, or String() in submit would
      // make the text "undefined" of it.
      return walletToken === undefined ? undefined : { walletToken };
    },
    submit: ({ walletToken }) => submit(request, { wallet, walletToken: String(walletToken) }),
    submitDetails: getDetailsStep(request),
  };
  return runPayment(steps, press);
}
