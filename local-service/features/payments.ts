/*
 * Answers the deposit endpoints: which methods an account is offered, which are saved, and card
 * payments from submission to booking. A payment goes from submit to settle, which decides the
 * result, remembers the card, starts collecting and books through arrive. One card is held back
 * for a challenge: its payment waits in a map until readDetails gets the answer and passes it on
 * to settle. The map is in memory and shared by the handlers of one call of answerPayments.
 */
import { randomUUID } from 'node:crypto';
import type { z } from 'zod';
import { isCardPaymentMethodType } from '@/core/schemas/depositMethods';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { Time, delay } from '@/core/util/time';
import { useDisableStoredDepositMethod } from '@/features/deposits/disableStoredDepositMethod';
import {
  useAdyenPieInitialDepositSubmit,
  useAdyenPieSubmitAdditionalDetails,
  useAdyenSubmit,
  useAdyenSubmitAdditionalDetails,
  useGetAdyenInitInfo,
  useGetAdyenStoredCardInitInfo,
} from '@/features/payments/adyenEndpoints';
import type { TestCard } from '@/features/payments/cardCheckoutStandIn';
import {
  useGetAvailableDepositMethods,
  useGetLastUsedDepositMethod,
  useGetSavedDepositMethod,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import {
  type AdyenPaymentResponseSchema,
  PaymentResponseSchema,
  mapAdyenRecurringResponseToPaymentsResponse,
} from '@/features/payments/paymentResponses';
import { type Account, type Customer } from '../customers';
import { takeFate } from '../fates';
import { findUnpaidPie, payFirstDeposit } from '../piePlans';
import type { StoredPie } from '../pies';
import {
  BANK_PROVIDER,
  CARD_PROVIDER,
  OWN_MONEY_PROVIDER,
  book,
  card,
  forget,
  getIsPoor,
  getLastUsed,
  getSaved,
  rememberLastUsed,
  save,
} from '../savedMethods';
import { Refusal, type Service } from '../service';
import { noteDeclaration } from './depositDeclarations';
import { sendMessage } from './messages';
import { answerAgreement, getIsPaying, startCollecting, stopPayingWith } from './recurringPayments';

/**
 * Carried from submission to booking, through a challenge if there is one. The amount is what is
 * paid now: with a recurring payment it is 0, and the sum to collect is in `recurring`.
 */
type Payment = {
  customer: Customer;
  account: Account;
  amount: number;
  currency: string;
  card: TestCard;
  /** What is collected from now on, in place of the amount. */
  recurring?: RecurringInterval & { amount: number };
  /** The pie that this is the first deposit of. */
  pie?: StoredPie;
};

const bankCurrencies = ['GBP', 'EUR'];
const LATER = 3 * Time.SECOND;

/** Only an invest account holds cash in several currencies. */
export const getDepositCurrencies = ({ tradingType, currencyCode }: Account): string[] =>
  tradingType === 'EQUITY' ? [...new Set([currencyCode, 'GBP', 'EUR', 'USD', 'PLN'])] : [currencyCode];

/** Cards, new and saved. What becomes of a payment goes by the card's last digits, which the README lists. */
export function answerPayments(service: Service): void {
  // Payments that wait for the shopper's answer, by the id that was returned with the challenge.
  const challenged = new Map<string, Payment>();

  service.answer(useGetAvailableDepositMethods, ({ account, customer, path }) => {
    const cards = (['VISA', 'MC'] as const).map((name, index) => ({
      providerId: CARD_PROVIDER,
      name,
      supportedCurrencies: getDepositCurrencies(account),
      hasFee: true,
      supportsRecurring: true,
      priorityIndex: index,
    }));
    // Moving funds takes two accounts, so a customer with a single live one isn't offered it.
    const canMoveFunds = account.type === 'LIVE' && customer.accounts.filter(({ type }) => type === 'LIVE').length > 1;
    const ownMoney = {
      providerId: OWN_MONEY_PROVIDER,
      name: 'MOVE_FUNDS' as const,
      supportedCurrencies: [account.currencyCode],
      hasFee: false,
      supportsRecurring: false,
    };
    // An invest account in USD still gets GBP and EUR here. Another kind of account in USD gets an
    // empty list, and with it no bank methods below.
    const currencies = getDepositCurrencies(account).filter((currency) => bankCurrencies.includes(currency));
    const bank = { providerId: BANK_PROVIDER, supportedCurrencies: currencies, hasFee: false };
    const banks =
      account.type === 'LIVE' && currencies.length > 0
        ? [
            { ...bank, name: 'INSTANT_BANKING' as const, supportsRecurring: true, priorityIndex: 5 },
            { ...bank, name: 'BANK' as const, supportsRecurring: false, priorityIndex: 6 },
          ]
        : [];
    if (path.category !== 'autoinvest') return [...cards, ...banks, ...(canMoveFunds ? [ownMoney] : [])];
    // For autoinvest, own money is offered whatever the number of accounts, under another name and
    // as something that can recur.
    return [...cards, ...banks, { ...ownMoney, name: 'ACCOUNT_CASH' as const, supportsRecurring: true }];
  });
  // From a bank account that is only known by its number nothing can be collected.
  service.answer(useGetSavedDepositMethods, ({ customer, path: { category } }) =>
    getSaved(customer)
      .filter(({ type }) => type !== 'BANK' || category === 'deposit')
      .map((method) => ({ ...method, associatedRecurringPayments: getIsPaying(service, customer, method.id) })),
  );
  service.answer(useGetSavedDepositMethod, ({ customer, path }) => {
    const method = getSaved(customer).find(({ id }) => id === path.id);
    if (!method) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    return method;
  });
  service.answer(useDisableStoredDepositMethod, ({ customer, path }) => {
    forget(customer, { providerId: Number(path.providerId), id: path.id });
    // Uses the id from the path, so it doesn't matter that the method has been forgotten by now.
    stopPayingWith(service, customer, path.id);
  });
  service.answer(useGetLastUsedDepositMethod, ({ customer }) => getLastUsed(customer));

  service.answer(useGetAdyenInitInfo, () => ({
    clientKey: randomUUID(),
    paymentMethods: { paymentMethods: [{ type: 'scheme', name: 'Cards' }] },
  }));
  service.answer(useGetAdyenStoredCardInitInfo, ({ customer, path }) => {
    const method = getSaved(customer).find(({ id }) => id === path.paymentMethodId);
    if (!method) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    return { clientKey: randomUUID(), data: { type: 'scheme', name: method.type, lastFour: method.name } };
  });

  // Cards are told apart by their name, which holds the last digits. Paying with '4242' twice
  // therefore saves it once and returns the same id both times; the last used method is updated in
  // either case.
  function remember({ customer, card: name }: Payment): { storedPaymentMethodId: string; providerId: number } {
    const known = getSaved(customer).find((method) => method.name === name);
    const method = known ?? card(name, 'VISA');
    if (!known) save(customer, method);
    rememberLastUsed(customer, method);
    return { storedPaymentMethodId: method.id, providerId: CARD_PROVIDER };
  }

  // Booking goes first: a pie's first deposit is paid on from the account, so the money has to be
  // there before payFirstDeposit is called.
  function arrive(payment: Payment, methodId: string): void {
    book(service, { ...payment, methodId });
    if (payment.pie) payFirstDeposit(service, payment.account, payment.pie, methodId);
  }

  // 'lost' and 'silent' look the same to the client, which waits a day for either. They differ in
  // what has happened by then: 'lost' waits before the card is remembered or anything is booked,
  // 'silent' after both. 'late' answers Pending at once and books when the timer fires.
  async function settle(payment: Payment, outcome: 'paid' | 'refused' | 'late' | 'silent' | 'lost') {
    const id = randomUUID();
    const fate = takeFate(service, 'deposit');
    // An agreement for later payments has an amount of 0 and isn't refused for a poor card.
    const isPoor = payment.amount > 0 && getIsPoor({ id, name: payment.card });
    // A refusal leaves nothing behind: no saved card, no collecting, no booking. A fate goes
    // before the card's own outcome and brings its own reason.
    if (fate || isPoor || outcome === 'refused') {
      const resultCode = fate?.status === 'Error' ? 'Error' : 'Refused';
      return { id, resultCode, refusalReason: fate ? fate.reason : 'NOT_ENOUGH_BALANCE' } as const;
    }
    if (outcome === 'lost') await delay(Time.DAY);
    const method = remember(payment);
    // The order of the spreads matters. For 25 a month the payment has amount 0 and
    // recurring.amount 25; spread last, the 25 replaces the 0.
    if (payment.recurring) startCollecting(service, { ...payment, ...payment.recurring, methodId: method.storedPaymentMethodId });
    if (outcome === 'late') {
      setTimeout(() => {
        arrive(payment, method.storedPaymentMethodId);
        const { customer, account, currency, recurring } = payment;
        const { amount } = recurring ?? payment;
        // A card that only agrees to later payments brings nothing.
        if (amount === 0) return;
        const keyContext = { paymentId: id, amount: { amount, currency } };
        sendMessage(service, customer, 'adyen-payment.authorised', keyContext, { accountId: account.id, type: 'check' });
      }, LATER);
      return { id, resultCode: 'Pending', ...method } as const;
    }
    arrive(payment, method.storedPaymentMethodId);
    if (outcome === 'silent') await delay(Time.DAY);
    return { id, resultCode: 'Authorised', ...method } as const;
  }

  // '3220' has no entry because submit holds it for a challenge. 'paid' is not yet a promise:
  // settle can still refuse for a fate or a poor card.
  const outcomes = { '4242': 'paid', '0002': 'refused', '9995': 'paid', '3063': 'late', '0119': 'silent', '0127': 'lost' } as const;

  type PaidWith = { paymentMethod?: Record<string, unknown>; selectedRecurringDetailReference?: string };
  async function submit(
    payment: Omit<Payment, 'card'>,
    { paymentMethod, selectedRecurringDetailReference: reference }: PaidWith,
  ): Promise<z.input<typeof AdyenPaymentResponseSchema>> {
    const known = getSaved(payment.customer).find(({ id }) => id === reference);
    if (reference && !known) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    // A saved card goes before one typed into the form.
    const name = (known?.name ?? paymentMethod?.testCard) as TestCard | undefined;
    // A saved method that isn't a card is treated like an expired one.
    const isExpired = known?.expired || (known && !isCardPaymentMethodType(known.type));
    // 0 must pass, since agreements are submitted with it. The negated comparison refuses NaN
    // along with negative amounts.
    if (payment.account.type !== 'LIVE' || !name || isExpired || !(payment.amount >= 0))
      throw new Refusal(400, { code: 'PaymentNotPossible' });
    if (name !== '3220') return settle({ ...payment, card: name }, outcomes[name]);
    const id = randomUUID();
    // Until the challenge is answered no card is saved and nothing is booked.
    challenged.set(id, { ...payment, card: name });
    return { id, action: { type: 'threeDS2' }, resultCode: 'ChallengeShopper' };
  }

  service.answer(useAdyenSubmit, ({ customer, account, body }) => {
    const { amount, currency = account.currencyCode, recurring, declaration } = body;
    // Noted before the payment is tried, so it stands even when the payment is refused.
    if (declaration?.checked) noteDeclaration(account);
    const payment = { customer, account, amount: recurring ? 0 : amount, currency, recurring: recurring && { amount, ...recurring } };
    return submit(payment, body);
  });
  service.answer(useAdyenPieInitialDepositSubmit, ({ customer, account, path, body }) => {
    // The amount comes from the pie's settings, not from the request.
    const pie = findUnpaidPie(service, account, path.pieId);
    return submit({ customer, account, pie, amount: pie.settings.initialInvestment ?? 0, currency: account.currencyCode }, body);
  });

  type Details = { customer: Customer; body: { paymentRequestId: string; details: Record<string, unknown> } };
  const readDetails = async ({ customer, body }: Details): Promise<z.input<typeof PaymentResponseSchema>> => {
    const payment = challenged.get(body.paymentRequestId);
    // Taken out before it is judged, so a challenge is answered once. A repeated id is no longer
    // found, and is read as that of an agreement.
    challenged.delete(body.paymentRequestId);
    const { answer } = body.details;
    // With a saved card, what repeats is answered here as well.
    if (!payment)
      return PaymentResponseSchema.parse(
        mapAdyenRecurringResponseToPaymentsResponse(answerAgreement(customer, body.paymentRequestId, answer)),
      );
    if (payment.customer !== customer) throw new Refusal(404, { code: 'PaymentNotFound' });
    if (answer === 'refuse') return { resultCode: 'Refused', refusalReason: 'AUTHENTICATION_FAILED' };
    // Whatever is neither 'refuse' nor 'silent' counts as passed.
    return settle(payment, answer === 'silent' ? 'silent' : 'paid');
  };
  // One handler serves both endpoints, because the waiting payment carries its pie with it.
  service.answer(useAdyenSubmitAdditionalDetails, readDetails);
  service.answer(useAdyenPieSubmitAdditionalDetails, readDetails);
}
