/*
 * Works out from the ledger what cash ISAs and pensions hold, earn and have taken in, and adds the
 * customers who have them. Pending interest isn't stored: getHistory replays the entries day by
 * day, and the summary, the chart, the monthly payment and the payment on closing read its
 * snapshots. The two accounts are filled before the listener on the ledger is registered, so their
 * past entries aren't announced by it. Later payments in and out are told to the customer by
 * socket.
 */
import type { z } from 'zod';
import type { SippContributions } from '@/core/schemas/sippContributions';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { useDisableCashIsaInterest } from '@/features/accounts/disableCashIsaInterest';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { useAcceptIsaCashbackConsent } from '@/features/settings/consentScreens';
import { useGetIsaCashbackDetails } from '@/features/tax/isaCashback';
import { portfolioTransfersWsClient } from '@/features/tax/portfolioTransfersWsClient';
import { type CashIsaChartSnapshotSchema, useGetCashIsaChartSnapshots, useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { createCustomer } from '../createCustomer';
import type { Account } from '../customers';
import { onMidnight } from '../midnights';
import type { Service } from '../service';
import { getUkTaxYearStart } from '../ukTaxYear';
import { getDailyInterest, getInterestState, interestRates } from './interest';

type Snapshot = z.input<typeof CashIsaChartSnapshotSchema>;

/** The state adds a quarter to what is paid into a pension, some weeks later. */
const TAX_RELIEF = 0.25;
/**
 * Also the link between a payment and its relief: getContributions looks for an entry at exactly
 * this distance, so both have to be written with the same span.
 */
const RELIEF_AFTER = 42 * Time.DAY;
const CASHBACK = 200;

/**
 * In days.
 */
const periods = { LAST_MONTH: 30, LAST_YEAR: 365, LAST_FIVE_YEARS: 5 * 365, ALL: Infinity };
const MOST_POINTS = 120;

const toMonthStart = (time: number) => Date.UTC(new Date(time).getUTCFullYear(), new Date(time).getUTCMonth(), 1);

/** ISAs and pensions: what they hold, earn and have taken in this tax year. */
export function answerWrappers(service: Service): void {
  const { ledger, now } = service;
  service.customers.push(theo, sara, percy);
  seedCashIsa(service, theo.accounts[0]!);
  seedPension(service, percy.accounts[0]!);

  /** Day by day up to now. Interest is earned every day, and paid with the first of the month. */
  const getHistory = (account: Account): Snapshot[] => {
    // Entries may be written with a time in the past, while the loop below needs them in order of
    // time.
    const entries = ledger.entries(account.id).toSorted((a, b) => a.at - b.at);
    const end = now();
    const days: Snapshot[] = [];
    let [cents, next, pending, month] = [0, 0, 0, 0];
    // Begins at the time of the first entry and goes on in steps of a day, the last one cut short
    // to end exactly now. Without entries there is a single snapshot, so the result is never empty
    // and callers may take the last one.
    for (let time = entries[0]?.at ?? end; ; time = Math.min(end, time + Time.DAY)) {
      // A new month or an entry of interest means that the pending sum has been paid out. It then
      // starts again from 0, or it would be counted in cash and as pending at once.
      let isPaid = toMonthStart(time) !== month;
      // The index runs on from day to day, so an entry is added once, with the first snapshot at
      // or after its time.
      for (; entries[next] && entries[next]!.at <= time; next++) {
        cents += entries[next]!.cents;
        isPaid ||= entries[next]!.kind === 'interest';
      }
      // What lies there now has earned nothing yet today.
      pending = isPaid ? 0 : pending + (days.at(-1)?.dailyEarnings ?? 0);
      month = toMonthStart(time);
      const [cash, pendingInterest] = [cents / 100, round(pending, 2)];
      const { rate, dailyInterest: dailyEarnings } = getDailyInterest(service, account, account.currencyCode, cash, time);
      const totalValue = round(cash + pendingInterest, 2);
      days.push({ time: new Date(time).toISOString(), cash, pendingInterest, totalValue, dailyEarnings, dailyInterest: rate });
      if (time === end) return days;
    }
  };
  const pay = (account: Account, at: number, amount: number) => {
    const cents = round(amount * 100);
    // Less than half a cent rounds to 0 and writes no entry.
    if (cents > 0) ledger.write({ accountId: account.id, at, kind: 'interest', currency: account.currencyCode, cents });
  };
  /** With the first of the month comes what the one before has earned. */
  onMidnight(service, (midnight) => {
    if (midnight !== toMonthStart(midnight)) return;
    for (const account of service.customers.flatMap(({ accounts }) => accounts)) {
      if (account.tradingType !== 'CASH_ISA') continue;
      // A snapshot's pending sum leaves out what its own day earns, so that is added: 30.10
      // pending and 1.05 for the last day pay 31.15. Snapshots from midnight on don't serve, as
      // pending has started again there.
      const last = getHistory(account).findLast(({ time }) => Date.parse(time) < midnight);
      pay(account, midnight, (last?.pendingInterest ?? 0) + (last?.dailyEarnings ?? 0));
    }
  });
  /** For who closes their accounts: what was earned until then comes at once. */
  service.answer(useDisableCashIsaInterest, ({ customer }) => {
    for (const account of customer.accounts) {
      const state = getInterestState(service, account);
      // An account that is off already is passed over, so asking twice doesn't pay twice.
      if (account.tradingType !== 'CASH_ISA' || !state.enabled) continue;
      pay(account, now(), getHistory(account).at(-1)?.pendingInterest ?? 0);
      Object.assign(state, { enabled: false, offSince: now() });
    }
  });

  service.answer(useGetCashIsaSummary, ({ account }) => {
    const { totalValue, cash, pendingInterest } = getHistory(account).at(-1)!;
    return { total: totalValue, cash, pendingInterest, stocksIsaPromoEnabled: true };
  });
  service.answer(useGetCashIsaChartSnapshots, ({ account, query }) => {
    // One more than the days, to have both ends: 30 days take 31 snapshots.
    const length = periods[query.get('period') as keyof typeof periods] + 1;
    const days = getHistory(account).slice(-Math.min(length, Number.MAX_SAFE_INTEGER));
    const step = Math.ceil(days.length / MOST_POINTS);
    // Counted from the end, so that the newest snapshot is kept whatever the step. For 366 days
    // the step is 4, which keeps the indexes 365, 361 and so on down to 1: 92 points.
    return days.filter((_, index) => (days.length - 1 - index) % step === 0);
  });

  const receivers = new WeakSet([sara]);
  service.answer(useAcceptIsaCashbackConsent, ({ customer }) => void receivers.add(customer));
  service.answer(useGetIsaCashbackDetails, ({ customer, account }) => {
    if (!receivers.has(customer)) return { enabled: false };
    const distributedPercentage = customer === sara ? 37.5 : 0;
    // With 37.5 percent of 200 this is 75, and 125 remain.
    const distributedCashback = (CASHBACK * distributedPercentage) / 100;
    const remainingCashback = CASHBACK - distributedCashback;
    return { enabled: true, distributedPercentage, distributedCashback, remainingCashback, currency: account.currencyCode };
  });

  const getContributions = ({ id, customerId }: Pick<Account, 'id' | 'customerId'>): SippContributions => {
    const entries = ledger.entries(id);
    const monthlyBreakdown = Array.from({ length: 12 }, () => ({ depositedAmount: 0, receivedTaxRelief: 0, pendingTaxRelief: 0 }));
    for (const { kind, at, cents } of entries) {
      // What comes from another account of theirs is paid in, too.
      if ((kind !== 'deposit' && kind !== 'transfer') || at < getUkTaxYearStart(now())) continue;
      const date = new Date(at);
      // The first days of April end the year that begins with it.
      const isAtEnd = date.getUTCMonth() === 3 && date.getUTCDate() < 6;
      // The tax year's first place is April's: month 3 gives (3 + 9) % 12 = 0, January 9 and March
      // 11.
      const month = monthlyBreakdown[isAtEnd ? 11 : (date.getUTCMonth() + 9) % 12]!;
      const hasRelief = entries.some((entry) => entry.kind === 'tax-relief' && entry.at === at + RELIEF_AFTER);
      month.depositedAmount = round(month.depositedAmount + cents / 100, 2);
      const relief = hasRelief ? 'receivedTaxRelief' : 'pendingTaxRelief';
      // A payment of 240 counts 60 here, as received if the ledger has its relief and as pending
      // if not.
      month[relief] = round(month[relief] + (cents * TAX_RELIEF) / 100, 2);
    }
    const add = (part: keyof (typeof monthlyBreakdown)[number]) =>
      round(
        monthlyBreakdown.reduce((sum, month) => sum + month[part], 0),
        2,
      );
    return {
      contributionRestrictionReason: customerId === percy.id ? 'MPAA' : 'NONE',
      depositedAmount: add('depositedAmount'),
      receivedTaxRelief: add('receivedTaxRelief'),
      pendingTaxRelief: add('pendingTaxRelief'),
      monthlyBreakdown,
    };
  };
  service.answer(useGetSippContributions, ({ account }) => getContributions(account));

  ledger.onWrite(({ accountId, kind }) => {
    // Interest and tax relief aren't announced here.
    if (kind !== 'deposit' && kind !== 'withdrawal' && kind !== 'transfer') return;
    const account = service.customers.flatMap(({ accounts }) => accounts).find(({ id }) => id === accountId);
    if (account?.tradingType === 'SIPP') {
      // The pension's event carries the new sums, the ISA's none.
      service.socket.emitToCustomer(account.customerId, paymentsWsClient, 'sipp-details-updated', { details: getContributions(account) });
    } else if (account?.tradingType === 'ISA' || account?.tradingType === 'CASH_ISA') {
      service.socket.emitToCustomer(account.customerId, portfolioTransfersWsClient, 'isa-allowance-updated', {});
    }
  });
}

/** Some years' savings, a part of this year's allowance, and something taken out that may go back. */
function seedCashIsa({ ledger, now }: Service, { id: accountId, currencyCode: currency }: Account): void {
  const start = now() - 900 * Time.DAY;
  // The first three are more than a year old, so that no day of the year counts them in its allowance.
  const moves = new Map([
    [0, 12000],
    [300, 4000],
    [530, 3200],
    [815, 5000],
    [850, 3500],
    [880, -1200],
  ]);
  let [balance, pending] = [0, 0];
  // Ends a day before now. What the running month has earned is left unwritten, for getHistory to
  // show as pending.
  for (let day = 0; day < 900; day++) {
    const at = start + day * Time.DAY;
    const move = moves.get(day);
    if (move) {
      ledger.write({ accountId, at, kind: move > 0 ? 'deposit' : 'withdrawal', currency, cents: move * 100 });
      balance += move;
    }
    // True on the first day of the loop that falls in a new month. The interest paid then comes
    // from the days before, as today's is added only afterwards.
    if (day > 0 && toMonthStart(at) !== toMonthStart(at - Time.DAY)) {
      const cents = round(pending * 100);
      if (cents > 0) ledger.write({ accountId, at, kind: 'interest', currency, cents });
      // The rounded amount is added, so that the balance agrees with the ledger and earns interest
      // on interest.
      balance += cents / 100;
      pending = 0;
    }
    pending += (balance * interestRates[currency]!) / 365;
  }
}

function seedPension({ ledger, now }: Service, { id: accountId, currencyCode: currency }: Account): void {
  for (let month = 8; month >= 0; month--) {
    // Nine payments 30 days apart, oldest first, the last of them an hour ago.
    const at = now() - month * 30 * Time.DAY - Time.HOUR;
    const amount = month === 4 ? 1200 : 240;
    ledger.write({ accountId, at, kind: 'deposit', currency, cents: amount * 100 });
    const reliefAt = at + RELIEF_AFTER;
    // Relief is written only where its time has passed. The two latest payments, an hour and 30
    // days old, have none yet and show as pending.
    if (reliefAt < now()) ledger.write({ accountId, at: reliefAt, kind: 'tax-relief', currency, cents: amount * TAX_RELIEF * 100 });
  }
}

/**
 * The accounts that the seed functions fill start with a deposit of 0, as their money comes from
 * those entries. The savers below are constants, so answerWrappers can run only after the module
 * has loaded.
 */
const createSaver = (id: number, firstName: string, lastName: string, accounts: Pick<Account, 'tradingType' | 'start'>[]) =>
  createCustomer(
    id,
    firstName,
    lastName,
    {},
    accounts.map((account) => ({ ...account, createdDate: '2024-07-01T09:00:00.000Z' })),
  );

/** Has used a part of his allowance. */
const theo = createSaver(141, 'Theo', 'Lark', [
  { tradingType: 'CASH_ISA', start: { deposit: 0 } },
  { tradingType: 'EQUITY', start: { deposit: 3000 } },
]);
/** Has used all of hers. */
const sara = createSaver(142, 'Sara', 'Finch', [{ tradingType: 'ISA', start: { deposit: 20000, holdings: { WRLD_EQ: 80 } } }]);
/** Has taken money out of a pension before, which limits what he may pay in. */
const percy = createSaver(143, 'Percy', 'Vale', [{ tradingType: 'SIPP', start: { deposit: 0 } }]);
