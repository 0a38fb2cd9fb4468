/*
 * Answers the requests around taking cash out: the methods a customer has, the cash that is free,
 * the declaration for large sums, submitting, listing and cancelling. Submitting checks
 * authorisation, method and amount, takes the money from the ledger at once and records a request,
 * whose status is then moved on by timers through proceed. A request that is refused or cancelled
 * writes the same amount back. Methods aren't stored as a whole: getMethods puts them together for
 * each request from fixed, saved and connected ones, and lays the results of verification over
 * them.
 */
import { randomUUID } from 'node:crypto';
import type { z } from 'zod';
import type { PaymentMethodType } from '@/core/schemas/depositMethods';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { useAddBankAccount } from '@/features/payments/addBankAccountEndpoint';
import {
  type PaymentMethodDetailsSchema,
  useGetPaymentMethodDetails,
  useGetPaymentMethods,
} from '@/features/payments/customerPaymentMethods';
import {
  type PaymentMethodVerificationDocumentSummarySchema,
  useGetAdyenVerificationDocumentSummary,
  useGetBankAccountVerificationDocumentSummary,
} from '@/features/payments/paymentMethodVerification';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import { type WithdrawalStatus, useGetActiveWithdrawals } from '@/features/withdrawals/activeWithdrawals';
import {
  useConnectTrueLayerBankAccountForWithdrawal,
  useGetAddWithdrawalBankAccountOptions,
} from '@/features/withdrawals/addBankAccountOptions';
import { useGetIsAutomaticBankAccountVerificationSupported } from '@/features/withdrawals/automaticBankAccountVerification';
import { useCancelWithdrawalRequest } from '@/features/withdrawals/cancelWithdrawalRequest';
import { useVerifyBankAccountWithTrueLayer } from '@/features/withdrawals/verifyBankAccountWithTrueLayer';
import {
  type WithdrawalTotalCashSchema,
  useCheckWithdrawalDeclaration,
  useGetCustomerWithdrawStatus,
  useGetWithdrawalAccountDetails,
  useGetWithdrawalSettings,
  useGetWithdrawalTotalCash,
  useSubmitWithdrawalRequest,
} from '@/features/withdrawals/withdrawalEndpoints';
import { WithdrawalRequestStatusSchema, useGetWithdrawalRequests } from '@/features/withdrawals/withdrawalRequests';
import { getCfdSummary, getWallets } from '../accountSummaries';
import { convert } from '../currencies';
import type { Account, Customer } from '../customers';
import { type Fate, takeFate } from '../fates';
import { getSaved, save } from '../savedMethods';
import { Refusal, type Service } from '../service';
import { type MadeWithdrawal, addWithdrawal, getWithdrawals } from '../withdrawalRequests';
import { getHasBankShownSome, getShownAccounts } from './bank';
import { sendMessage } from './messages';
import { checkAuthorisation } from './passcode';
import { hasSignedUp } from './signUp';
import { checkSecondFactor } from './twoFactor';
import { getIsProofAccepted, getSentProof } from './verification';

const MINIMUM = 1;
/** In pounds, over a day: whoever withdraws more declares that it is for nothing illegal. */
const DECLARED_ABOVE = 5000;
/** Somebody looks at these first: until then they can be cancelled. */
const CHECKED_FROM = 1000;
/** These are withdrawn, and the answer is lost on its way. */
const AMOUNT_WITHOUT_ANSWER = 13.13;
/** These never arrive, and nobody says so. */
const AMOUNT_THAT_IS_LOST = 14.14;

/**
 * Also the template for other methods: they are spread from it and override what differs, so a
 * connected account is VERIFIED and without a limit because this one is.
 */
const bank = {
  id: 'bank-6819',
  providerId: 4,
  type: 'BANK',
  name: 'GB••••••6819',
  expired: false,
  isVerifiable: true,
  verificationStatus: 'VERIFIED',
  withdrawalLimit: null,
} satisfies Method;
type Method = MadeWithdrawal['method'];
/** Neither the bank nor a document could show that it is the customer's. */
const OF_SOMEBODY_ELSE = 'bank-9034';
/**
 * A withdrawalLimit is the most that one request may take, and null means there is none.
 * Submitting finds a method by id and providerId together, so both must fit.
 */
const known: readonly Method[] = [
  bank,
  { ...bank, id: 'bank-2207', name: 'GB••••••2207', verificationStatus: 'VERIFYING', withdrawalLimit: 2000 },
  { ...bank, id: OF_SOMEBODY_ELSE, name: 'GB••••••9034', verificationStatus: 'UNVERIFIED', withdrawalLimit: 1000 },
  { ...bank, id: 'card-4242', providerId: 1, type: 'VISA', name: '4242', isVerifiable: false, withdrawalLimit: 500 },
];

type Summary = z.input<typeof PaymentMethodVerificationDocumentSummarySchema>;
const refundable = [
  { currency: 'GBP', amount: 250 },
  { currency: 'EUR', amount: 120.5 },
  { currency: 'USD', amount: 80 },
  { currency: 'PLN', amount: 400 },
  { currency: 'CHF', amount: 35.25 },
];

/** How a request under way is called in the short list. */
const active: Partial<Record<MadeWithdrawal['status'], WithdrawalStatus>> = {
  UNDER_REVIEW: 'UNDER_REVIEW',
  IN_EXECUTION: 'PROCESSING',
  ACTION_REQUIRED: 'ACTION_REQUIRED',
};
/** These end badly, seconds after they were accepted. */
const badEnds: Record<number, Omit<Fate, 'of'>> = {
  21.21: { status: 'REFUSED', afterMs: 4 * Time.SECOND },
  22.22: { status: 'ACTION_REQUIRED', afterMs: 4 * Time.SECOND },
  /** By the bank. */
  23.23: { status: 'FAILED', afterMs: 8 * Time.SECOND },
};
/**
 * A status without an entry, such as IN_EXECUTION or CANCELLED, sends the customer no message.
 */
const told: Partial<Record<MadeWithdrawal['status'], string>> = {
  EXECUTED: 'withdrawal-executed',
  REFUSED: 'withdrawal-refused',
  ACTION_REQUIRED: 'withdrawal-action-required',
};
/** Until somebody has looked at it. */
const REVIEW = 5 * Time.MINUTE;
/** Until the bank has it. */
const EXECUTION = Time.MINUTE;

/** Cash that goes home. */
export function answerWithdrawals(service: Service): void {
  // Accounts connected through TrueLayer. Both maps have the customer object as their key, so a
  // lookup needs that same object and not a copy with the same id.
  const addedBy = new WeakMap<Customer, Method[]>();
  // Ids of the methods that the bank has confirmed; getMethods turns them into a status.
  const verifiedBy = new WeakMap<Customer, Set<string>>();
  /** Hana has only ever paid by card, and hasn't shown yet that it is hers. */
  const getKnown = (customer: Customer): readonly Method[] => {
    // Somebody who has signed up starts without methods: a fixed one counts only once it is among
    // their saved ones.
    if (hasSignedUp(customer)) return known.filter(({ id }) => getSaved(customer).some((method) => method.id === id));
    return customer.email === 'hana@example.com'
      ? known
          .filter(({ type }) => type === 'VISA')
          .map((card) => ({ ...card, isVerifiable: true, verificationStatus: 'UNVERIFIED', documentsRequested: true }))
      : known;
  };
  /** A bank account that has paid in is known, too, and one that was only named. */
  const getBanksPaidFrom = (customer: Customer): Method[] =>
    getSaved(customer)
      .filter(
        ({ id, type }) => (type === 'INSTANT_BANKING' || type === 'BANK') && !addedBy.get(customer)?.some((method) => method.id === id),
      )
      .map(({ id, providerId, type, name, providerLogoUrl }) => ({
        ...{ ...bank, id, providerId, name, providerLogoUrl, type: type as Method['type'] },
        verificationStatus: type === 'BANK' ? 'UNVERIFIED' : 'VERIFIED',
      }));
  // An account that was both saved and connected comes once, from the connected ones, as
  // getBanksPaidFrom leaves those ids out.
  const getMethods = (customer: Customer): Method[] =>
    [...getKnown(customer), ...getBanksPaidFrom(customer), ...(addedBy.get(customer) ?? [])].map((method) => {
      // Proof lifts the limit as well: bank-2207 goes from VERIFYING with 2000 to VERIFIED with
      // none. This comes before the look at sent documents, so that an accepted one can't be shown
      // as still being checked.
      if (verifiedBy.get(customer)?.has(method.id) || getIsProofAccepted(customer, method.id))
        return { ...method, verificationStatus: 'VERIFIED', withdrawalLimit: null };
      // While a document is being looked at, the method's limit stays as it was.
      return getSentProof(customer, method.id) ? { ...method, verificationStatus: 'VERIFYING' } : method;
    });

  const getTotal = (account: Account, currency: string): z.input<typeof WithdrawalTotalCashSchema> => {
    if (account.tradingType === 'CFD') {
      // A CFD account has cash to withdraw in its own currency only. Free cash can be below zero
      // or not known, and both count as 0.
      return { amount: currency === account.currencyCode ? Math.max(0, getCfdSummary(service, account).cash.free ?? 0) : 0 };
    }
    const amount = getWallets(service, account)[currency]?.investPot ?? 0;
    // The ledger has the whole pot, getWallets what is left of it, and the difference is reported
    // as blocked: 500 in the ledger and 420 in the wallet give 80. A difference of 0 becomes
    // undefined, so the field stays unset.
    const blocked = round((service.ledger.wallets(account.id)[currency]?.investPot ?? 0) - amount, 2);
    return { amount, blockedForOrders: blocked || undefined };
  };
  /** In pounds. */
  const getPastDay = ({ accounts }: Customer) =>
    accounts
      .flatMap(({ id }) => service.ledger.entries(id))
      .filter(({ kind, at }) => kind === 'withdrawal' && at > service.now() - Time.DAY)
      .reduce((sum, { cents, currency }) => sum - convert(cents / 100, currency, 'GBP'), 0);

  service.answer(useGetCustomerWithdrawStatus, () => ({ canWithdraw: true }));
  service.answer(useGetWithdrawalSettings, () => ({ canWithdrawStatus: 'YES' as const }));
  service.answer(useGetWithdrawalAccountDetails, ({ query }) => ({
    minimum: MINIMUM,
    bankAccountInfoDescriptors:
      query.get('currency') === 'GBP'
        ? [{ accountNumber: 'BBAN' as const, code: 'SORT' as const }, { accountNumber: 'IBAN' as const }]
        : [{ accountNumber: 'IBAN' as const, code: 'SWIFT' as const }],
    sepaCountryCodes: ['DE', 'ES', 'FR', 'GB', 'IE', 'IT', 'NL', 'PL'],
  }));
  service.answer(useGetWithdrawalTotalCash, ({ account, query }) => getTotal(account, query.get('currency') ?? ''));
  service.answer(useGetWithdrawalMethods, ({ customer }) => getMethods(customer));
  service.answer(useGetAddWithdrawalBankAccountOptions, () => ['MANUAL_BANK_ACCOUNT' as const, 'TRUE_LAYER' as const]);
  service.answer(useConnectTrueLayerBankAccountForWithdrawal, ({ customer, path }) => {
    // Only an account that the bank has shown to this customer can be connected.
    const account = getShownAccounts(customer).find(({ id }) => id === path.bankAccountId);
    if (!account) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    const { id, providerId, type, name } = account;
    // Connecting the same account again replaces its entry and doesn't add a second.
    const others = (addedBy.get(customer) ?? []).filter((method) => method.id !== id);
    addedBy.set(customer, [...others, { ...bank, id, providerId, type: type as Method['type'], name }]);
  });
  service.answer(useAddBankAccount, (request) => {
    const { customer, body } = request;
    // The result isn't used, so this can stop the request only by throwing, and has to come before
    // the account is saved.
    checkSecondFactor(service, request);
    // Of the IBAN only the last four characters are kept. Saved with the type BANK, the account
    // then comes back through getBanksPaidFrom as UNVERIFIED.
    const method = {
      ...{ id: randomUUID(), providerId: bank.providerId, type: 'BANK' as const },
      ...{ name: `••••••${body.iban.slice(-4)}`, expired: false, hasDepositFee: false },
    };
    save(customer, method);
    return method;
  });
  service.answer(useGetWithdrawalRequests, ({ account, query }) => {
    // A missing offset counts as 0, and so does a missing limit, which gives an empty page.
    const offset = Number(query.get('offset'));
    return getWithdrawals(account).slice(offset, offset + Number(query.get('limit')));
  });

  service.answer(useGetActiveWithdrawals, ({ account }) =>
    getWithdrawals(account).flatMap(({ id, currency, quantity, status, refusal, method }) => {
      // A refused request stays in the short list for a day, as FAILED or REJECTED. After that it
      // drops out, because active has no entry for REFUSED.
      const activeStatus = refusal && refusal.at > service.now() - Time.DAY ? refusal.status : active[status];
      const { type, name: methodName } = method;
      return activeStatus && type !== 'UNKNOWN'
        ? [{ withdrawalRequestId: id, methodType: type as PaymentMethodType, methodName, currency, amount: quantity, status: activeStatus }]
        : [];
    }),
  );

  /** Those that were paid in with, too. */
  const getPaymentMethods = (customer: Customer): Method[] => {
    const methods = getMethods(customer);
    // These extra methods are for looking at only: submitting searches getMethods, where they
    // aren't found.
    const paidInWith = getSaved(customer).filter(({ id }) => !methods.some((method) => method.id === id));
    return [...methods, ...paidInWith.map((card) => ({ ...bank, ...card, type: card.type as Method['type'], isVerifiable: false }))];
  };
  service.answer(useGetPaymentMethods, ({ customer }) => getPaymentMethods(customer));
  service.answer(useGetPaymentMethodDetails, ({ customer, path }): z.input<typeof PaymentMethodDetailsSchema> => {
    // Parts of a path are text, so the provider's id has to become a number before it is compared.
    const method = getPaymentMethods(customer).find(({ id, providerId }) => id === path.id && providerId === Number(path.providerId));
    if (!method) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    // Type MC is the one that can't be paid out to: its answer lists balances by currency instead.
    if (method.type !== 'MC') return { supportsPayouts: true, withdrawalLimit: method.withdrawalLimit };
    return { supportsPayouts: false, withdrawalLimit: 250, balances: refundable };
  });
  service.answer(useGetIsAutomaticBankAccountVerificationSupported, () => true);
  service.answer(useVerifyBankAccountWithTrueLayer, ({ customer, path: { bankAccountId } }) => {
    // The customer must have connected a bank first, and the account of somebody else is refused
    // even then.
    if (bankAccountId === OF_SOMEBODY_ELSE || !getHasBankShownSome(customer)) return { resultCode: 'REFUSED' as const };
    verifiedBy.set(customer, new Set([...(verifiedBy.get(customer) ?? []), bankAccountId]));
    return { resultCode: 'VERIFIED' as const };
  });
  const summarise = ({ customer, path }: { customer: Customer; path: { id: string } }): Summary => {
    const method = getMethods(customer).find(({ id }) => id === path.id);
    const documentType = getSentProof(customer, path.id);
    // A document the customer has sent comes first, with the status that getMethods derived from
    // it.
    if (method && documentType) return { verificationStatus: method.verificationStatus, documentType };
    // Of the others no document was ever sent.
    if (method?.id !== OF_SOMEBODY_ELSE) throw new Refusal(404, { code: 'DocumentNotFound' });
    // Reached only for bank-9034, while the customer has sent nothing new for it: it starts out
    // with a statement in the wrong name.
    return { verificationStatus: method.verificationStatus, documentType: 'BANK_STATEMENT', feedback: 'NAME_MISMATCH' };
  };
  service.answer(useGetBankAccountVerificationDocumentSummary, summarise);
  service.answer(useGetAdyenVerificationDocumentSummary, summarise);

  // The way back has the kind 'withdrawal' too, but a positive amount. That way the sum of the
  // past day nets out: 3000 taken and given back within it count as 0.
  const giveBack = ({ id: accountId }: Account, { currency, quantity }: MadeWithdrawal) =>
    service.ledger.write({ accountId, at: service.now(), kind: 'withdrawal', currency, cents: round(quantity * 100) });
  service.answer(useCancelWithdrawalRequest, ({ account, path }) => {
    const request = getWithdrawals(account).find(({ id }) => id === path.requestId);
    // An id that isn't found leaves request undefined and ends in the same 409. What is in
    // execution can't be called back.
    if (request?.status !== 'UNDER_REVIEW' && request?.status !== 'ACTION_REQUIRED')
      throw new Refusal(409, { code: 'WithdrawalNotCancellable' });
    // The new status is what keeps a second cancel from giving the money back again.
    request.status = 'CANCELLED';
    giveBack(account, request);
  });
  /** What becomes of it after its answer. */
  const proceed = (customer: Customer, account: Account, made: MadeWithdrawal, status: string) => {
    const { id, currency, quantity } = made;
    // FAILED isn't a status of the request itself: it becomes REFUSED, and the difference survives
    // only in refusal. Other values go through the schema, which throws on an unknown one before
    // any money moves.
    made.status = status === 'FAILED' ? 'REFUSED' : WithdrawalRequestStatusSchema.parse(status);
    if (made.status === 'REFUSED') made.refusal = { at: service.now(), status: status === 'FAILED' ? status : 'REJECTED' };
    // With ACTION_REQUIRED the money stays out of the account until the customer cancels.
    if (made.status === 'REFUSED' || made.status === 'CANCELLED') giveBack(account, made);
    const event = { type: 'WithdrawRequestStatusChanged', requestId: id, status: made.status };
    service.socket.emitToCustomer(customer.id, paymentsWsClient, 'account-events', event);
    const key = told[made.status];
    if (!key) return;
    const isGood = made.status === 'EXECUTED';
    const more = isGood
      ? { type: 'check' }
      : { type: made.status === 'REFUSED' ? 'x' : 'alert', important: true, navigation: { screen: 'withdrawalRequests' } };
    sendMessage(service, customer, key, { amount: { amount: quantity, currency } }, { accountId: account.id, ...more });
  };

  service.answer(useCheckWithdrawalDeclaration, ({ customer, query }) => {
    // Entries of withdrawals are negative, and getPastDay subtracts them, so this is a positive
    // sum in pounds over all the customer's accounts.
    const pastDayWithdrawn = getPastDay(customer);
    const currency = query.get('currency') ?? '';
    // Exactly the limit still passes: after 4200 pounds in the past day another 800 needs no
    // declaration, and 800.01 does. The refusal below is how the app learns that it must ask, with
    // the sum converted back into the currency of the request.
    if (pastDayWithdrawn + convert(Number(query.get('amount')), currency, 'GBP') <= DECLARED_ABOVE) return;
    const context = {
      type: 'WithdrawCheckExceeded',
      date: new Date(service.now() - Time.DAY).toISOString(),
      pastDayWithdrawn: round(convert(pastDayWithdrawn, 'GBP', currency), 2),
    };
    throw new Refusal(409, { code: 'BusinessException', context });
  });

  service.answer(useSubmitWithdrawalRequest, (request) => {
    const { account, customer, body } = request;
    const { amount, currency, withdrawMethod, token } = body;
    const refuse = (code: string) => new Refusal(400, { code });
    // Both checks come before anything is looked up or written, so a request that fails them
    // leaves no trace in the ledger.
    checkAuthorisation(service, customer, token, 'WITHDRAWAL');
    checkSecondFactor(service, request);
    const method = getMethods(customer).find(({ id, providerId }) => id === withdrawMethod.id && providerId === withdrawMethod.providerId);
    if (!method) throw refuse('PaymentMethodNotFound');
    const { amount: free } = getTotal(account, currency);
    if (account.tradingType === 'SIPP') throw new Refusal(403, { code: 'WithdrawalNotAllowed' });
    // Whoever has less than the minimum may take out all of it: with 0.40 free, 0.40 passes and
    // 0.30 is refused. The negated comparison also catches NaN, which a plain amount <= 0 would
    // let through.
    if (!(amount > 0) || amount < Math.min(MINIMUM, free)) throw refuse('InvalidAmount');
    if (amount > free) throw refuse('InsufficientFunds');
    if (method.withdrawalLimit !== null && amount > method.withdrawalLimit) throw refuse('WithdrawalLimitExceeded');
    // Thrown before the ledger is touched, so nothing has been withdrawn. The customer gets the
    // same 504 as for the amount whose answer is lost at the end.
    if (amount === AMOUNT_THAT_IS_LOST) throw new Refusal(504, undefined);
    const at = service.now();
    // The money leaves when the request is accepted and not when it is executed, so it can't be
    // spent twice meanwhile. The entry's id becomes the id of the request.
    const { id } = service.ledger.write({ accountId: account.id, at, kind: 'withdrawal', currency, cents: -round(amount * 100) });
    // A fate that was set beforehand wins over the one that belongs to the amount.
    const end = takeFate(service, 'withdrawal') ?? badEnds[amount];
    // Where a bad end is due, the start has to suit it: 21.21 is refused by a person and begins
    // under review, while 23.23 fails at the bank and begins in execution. Without one the amount
    // decides: 999.99 goes straight on, 1000 is checked.
    const isChecked = end ? end.status !== 'FAILED' : amount >= CHECKED_FROM;
    const made: MadeWithdrawal = {
      method,
      id: String(id),
      currency,
      quantity: amount,
      status: isChecked ? 'UNDER_REVIEW' : 'IN_EXECUTION',
      time: new Date(at).toISOString(),
    };
    addWithdrawal(account, made);
    const follow = (from: MadeWithdrawal['status'], ms: number, to: string, andThen?: () => void) =>
      setTimeout(() => {
        // The status may have changed while the timer ran. Then this step is dropped, and so are
        // those that would follow it.
        if (made.status !== from) return;
        proceed(customer, account, made, to);
        andThen?.();
      }, ms);
    const execute = () => follow('IN_EXECUTION', EXECUTION, 'EXECUTED');
    // A bad end with a delay waits for it, and one without happens before the answer is given.
    // Otherwise 1500 is under review for five minutes and in execution for one, so it is executed
    // after six; 50 is executed after one minute.
    if (end?.afterMs) follow(made.status, end.afterMs, end.status);
    else if (end) proceed(customer, account, made, end.status);
    else if (isChecked) follow('UNDER_REVIEW', REVIEW, 'IN_EXECUTION', execute);
    else execute();
    // By now the withdrawal is written and its timers run, so it goes on although the customer
    // sees an error.
    if (amount === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
  });
}
