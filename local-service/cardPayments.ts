/*
 * Takes card payments from an account's spending pot and gives back what they earn: cashback into
 * the pot, and round-ups from the pot into a pie. A payment enters through payByCard, which books
 * its money at once, even while it is pending; completing it later only adds the rewards, and
 * reverting it books the opposite amount. Both leave a payment alone that is no longer pending, so
 * each can be called twice. Records are kept per ledger and account, and listeners hear of each
 * change after it is recorded.
 */
import type { z } from 'zod';
import type { RoundUpsTransaction } from '@/core/schemas/roundUps';
import { ceil, floor, round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import type { CardTransactionSchema, CardsCashback } from '@/features/cards/cardSchemas';
import type { RoundUpsSettings } from '@/features/cards/roundUpsEndpoints';
import { convert } from './currencies';
import type { Account } from './customers';
import { takeFate } from './fates';
import { findPie, isRunning, previewInvest, startAction } from './pies';
import type { Service } from './service';

export type CardPayment = z.input<typeof CardTransactionSchema> & { updatedAt: number };

/** What an account's cards have moved, and what became of it. The money itself is in the ledger alone. */
type Book = {
  /**
   * Declined and reverted ones stay here too, so sums have to filter with counts.
   */
  payments: CardPayment[];
  cashbacks: CardsCashback[];
  settings: RoundUpsSettings[];
  investments: RoundUpsTransaction[];
};

/**
 * For a payment that completes, news of its cashback and investments comes before news of the
 * payment itself, which by then carries both.
 */
export type CardNews =
  | { type: 'payment'; payment: CardPayment }
  | { type: 'investment'; investment: RoundUpsTransaction }
  | { type: 'cashback'; cashback: CardsCashback };

/**
 * Keyed by the ledger, so two services in one process never see each other's payments, and a book
 * can be collected together with its ledger.
 */
const books = new WeakMap<Service['ledger'], Map<number, Book>>();
const listeners = new WeakMap<Service['ledger'], ((account: Account, news: CardNews) => void)[]>();

/**
 * Makes an empty book on first use and stores it before returning it. Callers get the live arrays
 * and push into them, so a copy here would lose their changes.
 */
export function getCardBook({ ledger }: Pick<Service, 'ledger'>, { id }: Account): Book {
  const all = books.get(ledger) ?? new Map<number, Book>();
  books.set(ledger, all);
  const book = all.get(id) ?? { payments: [], cashbacks: [], settings: [], investments: [] };
  all.set(id, book);
  return book;
}

/** Whoever tells customers of their payments hears of each change here. */
export const onCardNews = ({ ledger }: Service, listener: (account: Account, news: CardNews) => void): void =>
  void listeners.set(ledger, [...(listeners.get(ledger) ?? []), listener]);

const tell = ({ ledger }: Service, account: Account, news: CardNews): void =>
  listeners.get(ledger)?.forEach((listener) => listener(account, news));

export const CASHBACK_RATE = 0.005;
/** For who takes part in the campaign. */
export const PROMOTED_CASHBACK_RATE = 0.015;
/** A month, in the account's currency. */
export const CASHBACK_LIMIT = 15;
/** Of a month's cash from machines, in the account's currency: what is above costs a fee. */
export const ATM_FREE_LIMIT = 100;
/** A pending payment takes so long. */
const CLEARING = 8 * Time.SECOND;
/** Payments are rounded up to the next whole unit. */
export const ROUNDING = 1;

/**
 * One sequence for payments, cashbacks and investments. As invest recognises a source by its id
 * alone, a cashback and a payment must never share one.
 */
let lastId = 5000;
export const createCardId = (): number => ++lastId;

export const isIncoming = ({ type }: Pick<CardPayment, 'type'>): boolean => type === 'REFUND' || type === 'PAYOUT';
/** Whether the money has gone, or come. */
export const counts = ({ status, type }: Pick<CardPayment, 'status' | 'type'>): boolean =>
  status !== 'DECLINED' && status !== 'REVERTED' && type !== 'CARD_VERIFICATION';

/**
 * Rounds to whole cents, as 1.1 × 100 gives 110.00000000000001. The entry is in the currency paid
 * in, which needn't be the account's.
 */
const book = ({ ledger }: Service, account: Account, { amount, currencyCode }: CardPayment, at: number, sign: number) =>
  ledger.write({ accountId: account.id, at, kind: 'card', pot: 'spending', currency: currencyCode, cents: sign * round(amount * 100) });

/**
 * A currency without a wallet counts as an empty pot, so a payment in it is declined unless it is
 * incoming.
 */
export const getSpendingPot = ({ ledger }: Pick<Service, 'ledger'>, account: Account, currency: string): number =>
  ledger.wallets(account.id)[currency]?.spendingPot ?? 0;

/** What comes back of a purchase. */
export const getCashback = ({ type = 'PURCHASE', amount }: Pick<NewPayment, 'type' | 'amount'>, rate = CASHBACK_RATE): number =>
  type === 'PURCHASE' ? floor(amount * rate, 2) : 0;

const promoted = new WeakMap<Service['ledger'], Set<number>>();
/**
 * Kept by customer, so the higher rate holds for all of a customer's accounts. The monthly limit
 * stays the same.
 */
export const promoteCashback = ({ ledger }: Service, customerId: number): void =>
  void promoted.set(ledger, new Set(promoted.get(ledger)).add(customerId));
export const isCashbackPromoted = ({ ledger }: Service, customerId: number): boolean => !!promoted.get(ledger)?.has(customerId);
export const getCashbackRate = (service: Service, { customerId }: Pick<Account, 'customerId'>): number =>
  isCashbackPromoted(service, customerId) ? PROMOTED_CASHBACK_RATE : CASHBACK_RATE;

export type NewPayment = Pick<CardPayment, 'cardId' | 'amount' | 'merchant'> & Partial<CardPayment>;

/**
 * A payment with one of the account's cards. Without a reason to decline it there may still be too little money. A pending one holds its
 * money until it clears or is reverted.
 */
export function payByCard(service: Service, account: Account, wanted: NewPayment, past?: number): CardPayment {
  // A given time marks a payment as history: it takes no fate and starts no timer, so a pending
  // one stays so until somebody settles it.
  const at = past ?? service.now();
  const id = createCardId();
  const payment: CardPayment = {
    id,
    clientReferenceId: `card-${id}`,
    timeCreated: new Date(at).toISOString(),
    status: 'COMPLETED',
    type: 'PURCHASE',
    isRecurring: false,
    currencyCode: account.currencyCode,
    statusReason: null,
    statusReasonParams: null,
    paymentChannel: 'POS',
    cashback: null,
    expectedReversalDate: null,
    currencyConversion: null,
    atmWithdrawalFee: null,
    canGenerateStatement: false,
    roundUp: null,
    updatedAt: at,
    ...wanted,
  };
  // Fates are taken by direction, which is why the payment, with its type, has to be built first.
  const fate = past === undefined ? takeFate(service, isIncoming(payment) ? 'card-refund' : 'card-payment') : undefined;
  const isTakenBack = fate?.status === 'REVERTED';
  // One that is to be taken back must first hold its money like any pending payment; the timer
  // below reverts it.
  if (isTakenBack) payment.status = 'PENDING';
  else if (fate) Object.assign(payment, { status: fate.status, statusReason: fate.reason ?? null });
  const isTooMuch = !isIncoming(payment) && payment.amount > getSpendingPot(service, account, payment.currencyCode);
  // Decided before anything is booked, or the payment's own amount would already be missing from
  // the pot. Spending exactly what is there is allowed, and a payment that was declined for
  // another reason keeps that reason.
  if (payment.status !== 'DECLINED' && counts(payment) && isTooMuch) {
    Object.assign(payment, { status: 'DECLINED', statusReason: 'INSUFFICIENT_FUNDS' });
  }
  getCardBook(service, account).payments.push(payment);
  if (counts(payment)) book(service, account, payment, at, isIncoming(payment) ? 1 : -1);
  // After the booking, since a round-up may only use what the payment has left in the pot.
  if (payment.status === 'COMPLETED') giveBack(service, account, payment, at);
  tell(service, account, { type: 'payment', payment });
  if (past !== undefined || payment.status !== 'PENDING') return payment;
  // If the payment was settled by hand in the meantime, the status check in either function makes
  // this do nothing.
  setTimeout(() => {
    if (isTakenBack) revertPayment(service, account, payment, fate.reason ?? 'MERCHANT_CANCELLED');
    else completePayment(service, account, payment);
  }, fate?.afterMs ?? CLEARING);
  return payment;
}

export function completePayment(service: Service, account: Account, payment: CardPayment): void {
  if (payment.status !== 'PENDING') return;
  Object.assign(payment, { status: 'COMPLETED', expectedReversalDate: null, updatedAt: service.now() });
  // The money left the pot when the payment was made. Its rewards carry the time of completion, so
  // one paid on 31 January and cleared on 1 February uses February's limits.
  giveBack(service, account, payment, service.now());
  tell(service, account, { type: 'payment', payment });
}

export function revertPayment(service: Service, account: Account, payment: CardPayment, statusReason: string, at = service.now()): void {
  if (payment.status !== 'PENDING') return;
  // The opposite sign of the first booking: a purchase comes back, a refund goes out again. No
  // cashback has to be undone, as a pending payment hasn't earned any yet.
  book(service, account, payment, at, isIncoming(payment) ? -1 : 1);
  Object.assign(payment, { status: 'REVERTED', statusReason, expectedReversalDate: null, updatedAt: at });
  tell(service, account, { type: 'payment', payment });
}

export const getCashbackSince = (service: Service, account: Account, since: number): number =>
  getCardBook(service, account)
    .cashbacks.filter(({ timeCreated }) => Date.parse(timeCreated) >= since)
    .reduce((sum, { amount, currencyCode }) => round(sum + round(convert(amount, currencyCode, account.currencyCode), 2), 2), 0);

/** Once for each payment: its cashback, and what it is rounded up by. */
function giveBack(service: Service, account: Account, payment: CardPayment, at: number): void {
  if (payment.type !== 'PURCHASE') return;
  const { cashbacks, settings } = getCardBook(service, account);
  const { currencyCode } = payment;
  const left = CASHBACK_LIMIT - getCashbackSince(service, account, getMonthStart(at));
  // The limit is in the account's currency and the cashback in the payment's, so what is left is
  // converted first. Rounding it down keeps the conversion from passing the limit. With 14.50
  // given this month, a purchase of 400 earns 0.50 instead of 2.
  const amount = Math.min(
    getCashback(payment, getCashbackRate(service, account)),
    floor(convert(left, account.currencyCode, currencyCode), 2),
  );
  if (amount > 0) {
    const id = createCardId();
    const cashback = { id, clientReferenceId: `cashback-${id}`, amount, currencyCode, timeCreated: new Date(at).toISOString() };
    cashbacks.push(cashback);
    payment.cashback = { amount, currencyCode };
    const entry = { accountId: account.id, at, kind: 'cashback', pot: 'spending', currency: currencyCode } as const;
    service.ledger.write({ ...entry, cents: round(amount * 100) });
    tell(service, account, { type: 'cashback', cashback });
    const cashbackSettings = settings.find(({ type, enabled }) => type === 'CASHBACK' && enabled);
    // The source is the cashback's own id, not the payment's. This comes before the spare change,
    // which then has to make do with what remains in the pot.
    if (cashbackSettings) invest(service, account, cashbackSettings, id, amount, currencyCode, at);
  }
  const spareChange = settings.find(({ type, enabled }) => type === 'SPARE_CHANGE' && enabled);
  if (!spareChange) return;
  // For 4.20 and a multiplier of 5: 5 − 4.20 is 0.80, times 5 is 4. A whole amount gives 0, which
  // invest turns away.
  const change = round((ceil(payment.amount / ROUNDING, 0) * ROUNDING - payment.amount) * spareChange.multiplier, 2);
  const investment = invest(service, account, spareChange, payment.id, change, payment.currencyCode, at);
  // What was really invested, which may be less than the change and is in the account's currency.
  if (investment) payment.roundUp = { ...investment.investedMoney, pieId: investment.pieId };
}

/** Never twice from one source, never more than the card could spend, and never past the month's limit. */
function invest(
  service: Service,
  account: Account,
  { id: settingsId, pieId, limitAmount }: RoundUpsSettings,
  sourceId: number,
  wanted: number,
  from: string,
  at: number,
): RoundUpsTransaction | undefined {
  const { investments } = getCardBook(service, account);
  if (investments.some((other) => other.settingsId === settingsId && other.sourceId === sourceId)) return undefined;
  const { currencyCode } = account;
  // No limit means no bound, but a limit of 0 allows nothing. The month's sum goes by settings, so
  // it still counts what went into another pie before.
  const left = limitAmount == null ? Infinity : limitAmount - getInvested(service, account, settingsId, { since: getMonthStart(at) });
  const free = getSpendingPot(service, account, currencyCode);
  // Converted first, because the limit and the pot are in the account's currency. Wanting 6 with
  // 0.62 in the pot invests 0.62.
  const amount = floor(Math.min(round(convert(wanted, from, currencyCode), 2), left, free), 2);
  if (amount <= 0) return undefined;
  const entry = { accountId: account.id, at, kind: 'pie', currency: currencyCode } as const;
  // These two entries belong together: what leaves the pot arrives in the pie, to the cent.
  service.ledger.write({ ...entry, pot: 'spending', cents: -round(amount * 100) });
  service.ledger.write({ ...entry, pieId, cents: round(amount * 100) });
  const id = createCardId();
  const investment: RoundUpsTransaction = {
    id,
    settingsId,
    pieId,
    investedMoney: { amount, currencyCode },
    clientReferenceId: `round-up-${id}`,
    sourceId,
    timeCreated: new Date(at).toISOString(),
  };
  investments.push(investment);
  tell(service, account, { type: 'investment', investment });
  // Last, because it reads the pie's cash, which has to include the entry just written.
  spendPieCash(service, account, pieId);
  return investment;
}

/** A pie that is deleted gets nothing more. Gives the settings that this has switched off. */
export function stopRoundUpsInto(service: Service, account: Account, pieId: number): RoundUpsSettings[] {
  // Picked before the switch, as the filter would find none afterwards. The stored objects
  // themselves are returned, so they already read as disabled.
  const stopped = getCardBook(service, account).settings.filter((settings) => settings.enabled && settings.pieId === pieId);
  for (const settings of stopped) settings.enabled = false;
  return stopped;
}

/** Small change waits in the pie until it buys something. */
function spendPieCash(service: Service, account: Account, pieId: number): void {
  const pie = findPie(service, account, pieId);
  // While an action runs the cash stays where it is; a later round-up offers the pie's whole cash
  // again, not just its own share.
  if (isRunning(pie)) return;
  const { buys } = previewInvest(service, account, pie, service.ledger.pieCash(account.id, pieId), 'BY_TARGETS');
  if (buys.length === 0) return;
  startAction(service, account, pie, { type: 'INVEST', orders: buys.map((order) => ({ ...order, allShares: false, isSale: false })) });
}

/**
 * Months begin at midnight UTC, whatever the local time zone: 31 March 23:30 UTC gives 1 March
 * 00:00.
 */
export function getMonthStart(at: number): number {
  const date = new Date(at);
  return Date.UTC(date.getUTCFullYear(), date.getUTCMonth());
}

export function getInvested(
  service: Service,
  account: Account,
  settingsId: number,
  { since = 0, pieId }: { since?: number; pieId?: number } = {},
): number {
  const own = getCardBook(service, account).investments.filter(
    (investment) =>
      investment.settingsId === settingsId &&
      Date.parse(investment.timeCreated) >= since &&
      (pieId === undefined || investment.pieId === pieId),
  );
  // Rounded once at the end, as adding decimals drifts: 0.1 + 0.2 isn't exactly 0.3.
  return round(
    own.reduce((sum, { investedMoney }) => sum + investedMoney.amount, 0),
    2,
  );
}

/** In the account's currency, to the penny: sums of any of them agree. */
export const getSpentAmount = ({ currencyCode }: Account, { amount, currencyCode: paidIn }: CardPayment): number =>
  round(convert(amount, paidIn, currencyCode), 2);

type Spending = { types?: readonly CardPayment['type'][]; since?: number; until?: number };

export const findSpending = (
  service: Service,
  account: Account,
  { types = ['PURCHASE'], since = 0, until = Infinity }: Spending,
): CardPayment[] =>
  getCardBook(service, account).payments.filter((payment) => {
    const at = Date.parse(payment.timeCreated);
    // The end is exclusive, so a payment on the boundary of two adjoining periods counts in one of
    // them. Pending payments count, as their money is already gone.
    return counts(payment) && types.includes(payment.type) && at >= since && at < until;
  });

/** What counts towards the card's limits. */
export const getSpent = (service: Service, account: Account, spending: Spending = {}): number =>
  round(
    findSpending(service, account, spending).reduce((sum, payment) => sum + getSpentAmount(account, payment), 0),
    2,
  );
