import { randomUUID } from 'node:crypto';
import type { z } from 'zod';
import {
  type RecurringInterval,
  RecurringIntervalBaseSchema,
  type RecurringPaymentSchema,
  RecurringIntervalWeekDaySchema,
  getIsSameInterval,
} from '@/core/schemas/recurringPayments';
import {
  type CalendarDate,
  addDays,
  addMonths,
  getCalendarDateParts,
  getDaysInMonth,
  getWeekday,
  toCalendarDate,
} from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';
import { useAdyenSubmitDetailsRecurring, useAdyenSubmitRecurring, useAdyenSubmitRecurringUpdate } from '@/features/payments/adyenEndpoints';
import type { AdyenRecurringResponseSchema } from '@/features/payments/paymentResponses';
import {
  useDeleteRecurringPayment,
  useGetRecurringPayment,
  useGetRecurringPaymentNextExecution,
  useGetRecurringPayments,
  useUpdateRecurringPayment,
} from '@/features/payments/recurringPaymentEndpoints';
import { getWallets } from '../accountSummaries';
import { createCustomer } from '../createCustomer';
import type { Account, Customer } from '../customers';
import { takeFate } from '../fates';
import { getIsaAllowance } from '../isaAllowance';
import { CARD_PROVIDER, OWN_MONEY_PROVIDER, book, getIsPoor, getSaved } from '../savedMethods';
import { Refusal, type Service } from '../service';
import { sendMessage } from './messages';

type Terms = RecurringInterval & { amount: number; currency: string; methodId: string };
type Collected = Terms & {
  id: number;
  account: Account;
  customer: Customer;
  next: CalendarDate;
  /** Other terms don't collect again what has come already. */
  notBefore?: CalendarDate;
  error?: string;
  lastPaymentId?: number;
  /** For a pie's plan, which puts the money into the pie. */
  onCollected?: (amount: number) => void;
  /** When the customer deletes it. */
  onStopped?: () => void;
  /** Nothing is collected after it. */
  getLastDay?: () => string | undefined;
  isPaused?: boolean;
};

/** Pays a pie's plan from what the account has already, or a practice account's from nowhere. */
export const OwnMoney = { accountCash: 'ACCOUNT_CASH', practice: 'DEMO' };
/** Of a plan that nothing pays yet. */
export const NoMethod = { paymentMethodId: null, paymentProviderId: null };
const getHasEnded = ({ next, getLastDay }: Collected): boolean => next > (getLastDay?.() ?? next);
const getIsWaiting = ({ isPaused, methodId }: Collected): boolean => !!isPaused || !methodId;

const months = { MONTH: 1, TWO_MONTHS: 2, SIX_MONTHS: 6 };
const days = { DAY: 1, WEEK: 7, TWO_WEEKS: 14 };

const getFirstOfMonth = (day: CalendarDate) => addDays(day, 1 - getCalendarDateParts(day).day);
/** A short month has it on its last day. */
const getDayOfMonth = (month: CalendarDate, day: number) => addDays(month, Math.min(day, getDaysInMonth(month)) - 1);

/** The first day of that interval, today included. */
export function findFirstDay(interval: RecurringInterval, today: CalendarDate): CalendarDate {
  if ('executionDayOfWeek' in interval) {
    const wanted = RecurringIntervalWeekDaySchema.options.indexOf(interval.executionDayOfWeek);
    return addDays(today, (wanted - getWeekday(today) + 7) % 7);
  }
  if (!('executionDayOfMonth' in interval)) return today;
  const month = getFirstOfMonth(today);
  const first = getDayOfMonth(month, interval.executionDayOfMonth);
  return first < today ? getDayOfMonth(addMonths(month, 1), interval.executionDayOfMonth) : first;
}

const findNextDay = (interval: RecurringInterval, day: CalendarDate): CalendarDate =>
  'executionDayOfMonth' in interval
    ? getDayOfMonth(addMonths(getFirstOfMonth(day), months[interval.paymentPeriodicity]), interval.executionDayOfMonth)
    : addDays(day, days[interval.paymentPeriodicity]);

const all = new WeakMap<Service['ledger'], Collected[]>();
const getAll = ({ ledger }: Service) => all.get(ledger) ?? [];
const getToday = (service: Service) => toCalendarDate(service.now());
let lastId = 0;

/** What the service collects by itself from then on; today already, if that is its day. */
export function startCollecting(
  service: Service,
  terms: Terms & Pick<Collected, 'account' | 'customer' | 'error' | 'onCollected' | 'onStopped' | 'getLastDay'>,
): number {
  const { account, customer, amount, currency, methodId, error, onCollected, onStopped, getLastDay } = terms;
  const interval = RecurringIntervalBaseSchema.parse(terms);
  const id = ++lastId;
  const made: Collected = {
    id,
    account,
    customer,
    amount,
    currency,
    methodId,
    error,
    onCollected,
    onStopped,
    getLastDay,
    next: findFirstDay(interval, getToday(service)),
    ...interval,
  };
  all.set(service.ledger, [...getAll(service), made]);
  if (!error) collectDue(service);
  return id;
}

/** Why it can't be collected. */
function findProblem(service: Service, { account, customer, amount, currency, methodId }: Collected): string | undefined {
  if (methodId === OwnMoney.practice) return undefined;
  const free = getWallets(service, account)[currency]?.investPot ?? 0;
  if (methodId === OwnMoney.accountCash) return amount > free ? 'NOT_ENOUGH_BALANCE' : undefined;
  const { tradingType } = account;
  const isIsa = tradingType === 'ISA' || tradingType === 'CASH_ISA';
  if (isIsa && amount > getIsaAllowance(service, customer).totalAccountRemaining[tradingType]) return 'ISA_LIMIT_EXCEEDED';
  const method = getSaved(customer).find(({ id }) => id === methodId);
  if (!method || method.expired) return 'EXPIRED_CARD';
  return method.name === '0002' || getIsPoor(method) ? 'NOT_ENOUGH_BALANCE' : undefined;
}

function collect(service: Service, payment: Collected): void {
  payment.lastPaymentId = ++lastId;
  const fate = takeFate(service, 'collection');
  const refuse = () => void (payment.error = fate?.reason ?? 'NOT_ENOUGH_BALANCE');
  if (fate?.afterMs) {
    payment.error = undefined;
    setTimeout(() => {
      refuse();
      tellOfCollected(service, payment);
    }, fate.afterMs).unref();
    return;
  }
  if (fate) return refuse();
  payment.error = findProblem(service, payment);
  if (payment.error) return;
  if (payment.methodId !== OwnMoney.accountCash) book(service, payment);
  payment.onCollected?.(payment.amount);
}

/** While nobody looks on. What a plan takes from the account's own cash says so in its pie. */
function tellOfCollected(service: Service, { account, customer, amount, currency, methodId, error }: Collected): void {
  if (!error && Object.values(OwnMoney).includes(methodId)) return;
  const key = error ? 'recurring-payment-failed' : 'adyen-payment.authorised';
  const context = { amount: { amount, currency } };
  sendMessage(service, customer, key, context, { accountId: account.id, type: error ? 'x' : 'check', important: !!error });
}

function collectDue(service: Service, tell?: typeof tellOfCollected): void {
  // Who has closed their accounts pays nothing more.
  for (const payment of getAll(service).filter(({ customer }) => service.customers.includes(customer))) {
    if (getIsWaiting(payment) || getHasEnded(payment) || payment.next > getToday(service)) continue;
    payment.notBefore = addDays(payment.next, 1);
    payment.next = findNextDay(payment, payment.next);
    collect(service, payment);
    tell?.(service, payment);
  }
}

/** From the first day that other terms may still collect on. */
function planNext(payment: Collected, today: CalendarDate): void {
  payment.next = findFirstDay(payment, payment.notBefore && payment.notBefore > today ? payment.notBefore : today);
}

/** A day of the present terms is over with them, also one that they left out. */
function closeToday(payment: Collected, today: CalendarDate): void {
  if (findFirstDay(payment, today) === today) payment.notBefore = addDays(today, 1);
}

/** Other terms, or another method. What it missed is collected at once. */
export function changeCollecting(service: Service, payment: Collected, terms: Partial<Terms>): void {
  const today = getToday(service);
  collectDue(service);
  // One that had ended begins anew.
  const keepsRhythm = !getIsWaiting(payment) && payment.next > today && (!terms.paymentPeriodicity || getIsSameInterval(payment, terms));
  if (!getIsWaiting(payment)) closeToday(payment, today);
  // A day of the month says nothing of weeks, nor the other way round.
  if (terms.paymentPeriodicity) for (const day of ['executionDayOfWeek', 'executionDayOfMonth']) Reflect.deleteProperty(payment, day);
  // The reason was the other method's; a pause skips what was missed.
  if (payment.isPaused && terms.methodId && terms.methodId !== payment.methodId) payment.error = undefined;
  Object.assign(payment, terms);
  const hadFailed = payment.error !== undefined && !getIsWaiting(payment);
  if (hadFailed) payment.notBefore = addDays(today, 1);
  if (!keepsRhythm) planNext(payment, today);
  if (hadFailed) collect(service, payment);
  else collectDue(service);
}

/** What it missed before the pause is still to be collected. */
export function resumeCollecting(service: Service, payment: Collected): void {
  const today = getToday(service);
  // Nothing has come yet to a plan that nothing pays.
  if (payment.methodId) closeToday(payment, today);
  payment.isPaused = false;
  if (payment.next <= today) planNext(payment, today);
}

/** With the method that has just paid the first deposit, which is today's payment. */
export function collectFromTomorrow(service: Service, payment: Collected, methodId: string): void {
  const today = getToday(service);
  Object.assign(payment, { methodId, isPaused: false, error: undefined, notBefore: addDays(today, 1) });
  planNext(payment, today);
}

export function stopCollecting(service: Service, payment: Collected): void {
  all.set(
    service.ledger,
    getAll(service).filter((other) => other !== payment),
  );
  payment.onStopped?.();
}

export const getIsCollected = (service: Service, payment: Collected): boolean => getAll(service).includes(payment);

export const getIsPaying = (service: Service, customer: Customer, methodId: string): boolean =>
  getAll(service).some((payment) => payment.customer === customer && payment.methodId === methodId);

/** The method is gone: a pie's plan waits for another one, all else ends. */
export function stopPayingWith(service: Service, customer: Customer, methodId: string): void {
  for (const payment of getAll(service)) {
    if (payment.customer !== customer || payment.methodId !== methodId) continue;
    if (payment.onCollected) payment.methodId = '';
    else stopCollecting(service, payment);
  }
}

export function findCollected(service: Service, account: Account, id: string): Collected {
  const payment = getAll(service).find((candidate) => candidate.account === account && candidate.id === Number(id));
  if (!payment) throw new Refusal(404, { code: 'RecurringPaymentNotFound' });
  return payment;
}

export function showCollected(payment: Collected): z.input<typeof RecurringPaymentSchema> {
  const { id, amount, currency, methodId, error, customer, notBefore } = payment;
  const ownProviderId = methodId === OwnMoney.accountCash ? OWN_MONEY_PROVIDER : CARD_PROVIDER;
  const paymentProviderId = getSaved(customer).find((method) => method.id === methodId)?.providerId ?? ownProviderId;
  return {
    id,
    amount,
    currency,
    active: !payment.isPaused,
    paymentMethodId: methodId,
    paymentProviderId,
    lastPaymentId: payment.lastPaymentId,
    lastPaymentError: error,
    notBefore,
    nextExecutionDate: methodId ? payment.next : undefined,
    ...RecurringIntervalBaseSchema.parse(payment),
  };
}

/** Money that comes by itself. */
export function answerRecurringPayments(service: Service): void {
  service.customers.push(nora);
  const account = nora.accounts[0]!;
  const at = service.now() - 90 * Time.DAY;
  service.ledger.write({ accountId: account.id, at, kind: 'deposit', currency: 'GBP', cents: 300_000 });
  const monthly = { account, customer: nora, currency: 'GBP', paymentPeriodicity: 'MONTH' } as const;
  startCollecting(service, { ...monthly, amount: 250, executionDayOfMonth: 1, methodId: 'card-1881', error: 'EXPIRED_CARD' });
  startCollecting(service, { ...monthly, amount: 50, executionDayOfMonth: 28, methodId: 'card-4242' });
  // Whichever day it is, nothing has been collected yet from the card that is gone.
  const { day } = getCalendarDateParts(addDays(getToday(service), 14));
  startCollecting(service, { ...monthly, amount: 75, executionDayOfMonth: day, methodId: 'card-0341' });
  setInterval(() => collectDue(service, tellOfCollected), Time.SECOND).unref?.();

  service.answer(useGetRecurringPayments, (request) =>
    getAll(service)
      .filter((payment) => payment.account === request.account && !payment.isPaused && !getHasEnded(payment))
      .map((payment) => ({ ...showCollected(payment), ...(!payment.methodId && NoMethod) })),
  );
  service.answer(useGetRecurringPayment, ({ account: owner, path }) => showCollected(findCollected(service, owner, path.id)));
  service.answer(useGetRecurringPaymentNextExecution, ({ body }) => ({ nextExecutionDate: findFirstDay(body, getToday(service)) }));
  service.answer(useDeleteRecurringPayment, ({ account: owner, path }) => stopCollecting(service, findCollected(service, owner, path.id)));

  type Update = { paymentMethodId?: string; amount?: number; currency?: string; periodicity?: string };
  const change = (payment: Collected, { paymentMethodId: methodId = payment.methodId, ...body }: Update) => {
    const { amount = payment.amount, currency = payment.currency } = body;
    const isOwnMoney = methodId === OwnMoney.accountCash;
    if (!isOwnMoney && !getSaved(payment.customer).some(({ id, expired }) => id === methodId && !expired))
      throw new Refusal(400, { code: 'PaymentMethodNotFound' });
    const interval = body.periodicity ? RecurringIntervalBaseSchema.parse(body) : {};
    changeCollecting(service, payment, { amount, currency, methodId, ...interval });
  };
  service.answer(useUpdateRecurringPayment, ({ account: owner, path, body }) => {
    const payment = findCollected(service, owner, path.id);
    change(payment, body);
    return showCollected(payment);
  });

  // Cards agree to it first; that of 3220 has its bank ask.
  const ask = (customer: Customer, methodId: string, agree: () => string): Answer => {
    const name = getSaved(customer).find(({ id }) => id === methodId)?.name;
    if (name === '0002') return { status: 'FAILED', data: { resultCode: 'Refused', refusalReason: 'NOT_ENOUGH_BALANCE' } };
    if (name !== '3220') return { status: 'SUCCESSFUL', data: { paymentProviderId: CARD_PROVIDER, paymentMethodId: agree() } };
    const id = randomUUID();
    agreements.set(id, { customer, agree });
    return { status: 'AUTHORIZATION_REQUIRED', data: { id, action: { type: 'threeDS2' } } };
  };
  service.answer(useAdyenSubmitRecurring, ({ account: owner, customer, body }) => {
    const { amount, currency = owner.currencyCode, periodicity, ...day } = body.paymentDetails;
    const methodId = body.selectedRecurringDetailReference ?? '';
    return ask(customer, methodId, () => {
      const interval = RecurringIntervalBaseSchema.parse({ periodicity, ...day });
      startCollecting(service, { account: owner, customer, amount, currency, methodId, ...interval });
      return methodId;
    });
  });
  service.answer(useAdyenSubmitRecurringUpdate, ({ account: owner, customer, path, body }) => {
    const payment = findCollected(service, owner, path.recurringPaymentId);
    const update = body as Update;
    const methodId = update.paymentMethodId ?? payment.methodId;
    return ask(customer, methodId, () => {
      change(payment, update);
      return methodId;
    });
  });
  service.answer(useAdyenSubmitDetailsRecurring, ({ customer, body }) =>
    answerAgreement(customer, body.authorizingPaymentRequestId, body.details.answer),
  );
}

type Answer = z.output<typeof AdyenRecurringResponseSchema>;
const agreements = new Map<string, { customer: Customer; agree: () => string }>();

/** What the customer told the bank that asked. */
export function answerAgreement(customer: Customer, id: string, answer: unknown): Answer {
  const agreement = agreements.get(id);
  agreements.delete(id);
  if (agreement?.customer !== customer) throw new Refusal(404, { code: 'PaymentNotFound' });
  if (answer === 'refuse') return { status: 'FAILED', data: { resultCode: 'Refused', refusalReason: 'AUTHENTICATION_FAILED' } };
  return { status: 'SUCCESSFUL', data: { paymentProviderId: CARD_PROVIDER, paymentMethodId: agreement.agree() } };
}

/** Pays in every month. Her first card has expired, and another one is gone at its provider. */
const nora = createCustomer(21, 'Nora', 'Whitlock', {}, [{ tradingType: 'EQUITY' }]);
