/*
 * Works out what customers earn by lending their shares, pays it into the ledger and answers
 * questions about it. A loan isn't stored while it runs: toLoan derives it from a holding, the
 * demand for the instrument and a price. At each midnight payForLoans writes one ledger entry for
 * an account that has accepted, and keeps the share of each instrument in loansByPayment under
 * that entry's id. The pages about past payments join the two again, so an entry written elsewhere
 * would have no details.
 */
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  type ShareLendingStatus,
  useGetInstrumentShareLendingInfo,
  useGetInstrumentsList,
  useGetInstrumentsShareLendingAnnualPercentageYield,
  useGetShareLendingEstimatedIncome,
  useGetShareLendingOverview,
  useGetShareLendingProjectionLimits,
  useGetShareLendingStatus,
  useSetShareLendingStatus,
} from '@/features/share-lending/shareLendingEndpoints';
import {
  useGetInstrumentShareLendingPaymentDetails,
  useGetInstrumentShareLendingPayments,
  useGetShareLendingDailyPaymentDetails,
  useGetShareLendingDailyPayments,
} from '@/features/share-lending/shareLendingPayments';
import type { ShareLendingDemand } from '@/features/share-lending/shareLendingSchemas';
import { getInstrumentCurrency } from '../accountSummaries';
import { createCustomer } from '../createCustomer';
import { convert } from '../currencies';
import type { Account } from '../customers';
import { getListing } from '../listings';
import { getMidnight, onMidnight } from '../midnights';
import { Refusal, type Service } from '../service';
import { endOffer } from './promotions';

/** What borrowers pay in a year, and in percent how much of a holding they take. */
const demands: Record<Exclude<ShareLendingDemand, 'UNKNOWN'>, { interestRate: number; lentPercent: number }> = {
  HIGH: { interestRate: 0.142, lentPercent: 100 },
  MEDIUM: { interestRate: 0.0365, lentPercent: 60 },
  LOW: { interestRate: 0.0075, lentPercent: 20 },
  NONE: { interestRate: 0, lentPercent: 0 },
};
/**
 * Stocks missing here count as LOW. Listing one as LOW therefore changes only the lists of
 * instruments, which are made from these keys in this order.
 */
const wanted: Partial<Record<string, keyof typeof demands>> = {
  HLCN_EQ: 'HIGH',
  FLNT_EQ: 'HIGH',
  CDNC_EQ: 'MEDIUM',
  BRKL_EQ: 'MEDIUM',
  ALDR_EQ: 'LOW',
  DUNE_EQ: 'NONE',
};
/** Nobody borrows parts of a fund. */
const getDemand = (ticker: string): keyof typeof demands => (getListing(ticker)?.type === 'STOCK' ? (wanted[ticker] ?? 'LOW') : 'NONE');
/** Held for what is lent. */
const COLLATERAL = 1.02;
const PAGE = 30;
/**
 * With 30 to a page, the seeded history alone fills exactly seven pages.
 */
const PAID_DAYS = 210;

type Loan = ReturnType<typeof toLoan>;
/** By the ledger's entry, what each instrument has earned of it. */
type LoansByPayment = Map<number, (Loan & { cents: number })[]>;

/** Of a holding, as it is at that time. */
function toLoan({ market }: Service, { currencyCode }: Account, { ticker, quantity }: { ticker: string; quantity: number }, time?: number) {
  // A holding that nobody wants still gives a loan, with zeros in it. Callers that need real loans
  // have to filter by value.
  const { interestRate, lentPercent: lentOutSharesPercent } = demands[getDemand(ticker)];
  const lentOutShares = round((quantity * lentOutSharesPercent) / 100, 4);
  // Valued at the bid, in the account's currency. Without a price the value is 0, which getLoans
  // and payForLoans then drop.
  const price = convert(market.getPrice(ticker, { time })?.bid ?? 0, getInstrumentCurrency(ticker), currencyCode);
  const lentOutValue = round(lentOutShares * price, 2);
  // Of 25 shares at 40 in MEDIUM demand, 15 are lent, worth 600; they bring 600 * 0.0365 / 365 =
  // 0.06 a day. This stays unrounded, because sums and cents are rounded later and small loans
  // would otherwise lose too much.
  return { ticker, interestRate, lentOutShares, lentOutSharesPercent, lentOutValue, dailyInterest: (lentOutValue * interestRate) / 365 };
}

const add = (loans: readonly Loan[], name: 'lentOutValue' | 'dailyInterest') => loans.reduce((sum, loan) => sum + loan[name], 0);
/**
 * An average weighted by value: 600 at 0.0365 and 200 at 0.142 bring 50.3 a year on 800, which is
 * 0.0629. Without any value it is 0, which also avoids a division by zero.
 */
const getRate = (loans: readonly Loan[]) => {
  const value = add(loans, 'lentOutValue');
  return value > 0 ? round((add(loans, 'dailyInterest') * 365) / value, 4) : 0;
};

/** Shares that others borrow. Wilma has lent hers for months, and Edgar, who holds more than anybody, since today. */
export function answerShareLending(service: Service): void {
  const { ledger, customers, now } = service;
  // Has to come before the loop below, or her account would get no status and no pay at midnight.
  customers.push(wilma);
  const statuses = new Map<number, ShareLendingStatus>();
  for (const { firstName, accounts } of customers) {
    if (firstName === 'Edgar' || firstName === 'Wilma') for (const { id } of accounts) statuses.set(id, 'ACCEPTED');
  }
  const loansByPayment: LoansByPayment = new Map();
  seedPayments(service, wilma.accounts[0]!, loansByPayment);

  // EMPTY stands for an account that has never answered.
  const getStatus = (accountId: number) => statuses.get(accountId) ?? 'EMPTY';
  service.answer(useGetShareLendingStatus, ({ account }) => ({
    status: account.tradingType === 'EQUITY' ? getStatus(account.id) : 'NOT_ELIGIBLE',
  }));
  service.answer(useSetShareLendingStatus, ({ account, customer, body }) => {
    statuses.set(account.id, body.status);
    if (body.status === 'ACCEPTED') endOffer(service, customer, 'lending', 'portfolio-header');
  });

  // Computed from the present holdings on each call. It doesn't ask whether the customer has
  // agreed: callers check that themselves, except for the projection, which also serves those who
  // are still thinking about it.
  const getLoans = (account: Account) =>
    ledger
      .holdings(account.id)
      .map((holding) => toLoan(service, account, holding))
      .filter(({ lentOutValue }) => lentOutValue > 0);

  // Customers are looked up when midnight comes, so accounts opened since the start are paid too.
  // The loans are priced at the moment this runs.
  onMidnight(service, (midnight) => {
    for (const account of service.customers.flatMap(({ accounts }) => accounts)) {
      if (getStatus(account.id) === 'ACCEPTED') payForLoans(service, account, midnight, getLoans(account), loansByPayment);
    }
  });

  service.answer(useGetInstrumentShareLendingInfo, ({ account, query }) => {
    const ticker = query.get('ticker') ?? '';
    const demand = getDemand(ticker);
    const { interestRate } = demands[demand];
    // False without consent and undefined when nothing of the instrument is lent; both lead to the
    // short answer with demand and rate alone.
    const loan = getStatus(account.id) === 'ACCEPTED' && getLoans(account).find((each) => each.ticker === ticker);
    if (!loan) return { demand, interestRate };
    return { ...loan, demand, dailyInterest: round(loan.dailyInterest, 4), collateral: round(loan.lentOutValue * COLLATERAL, 2) };
  });

  // Newest first, which getPage relies on when it cuts off a page.
  const getPayments = (account: Account) =>
    ledger
      .entries(account.id)
      .filter(({ kind }) => kind === 'lending')
      .toSorted((a, b) => b.at - a.at);
  // Adds whole cents and divides once at the end, so that no fractions pile up. An entry exactly
  // at "since" counts.
  const total = (account: Account, since = 0) =>
    getPayments(account).reduce((sum, { at, cents }) => sum + (at >= since ? cents : 0), 0) / 100;

  service.answer(useGetShareLendingOverview, ({ account }) => {
    const interest = { lastMonth: total(account, now() - 30 * Time.DAY), total: total(account) };
    // Past interest is told even when nothing is lent any more; only the current figures are left
    // out then.
    const loans = getStatus(account.id) === 'ACCEPTED' ? getLoans(account) : [];
    if (loans.length === 0) return { interest };
    // Rounded before the collateral is taken from it, so that the two figures shown agree: 600
    // gives 612.
    const lentOutValue = round(add(loans, 'lentOutValue'), 2);
    return {
      interest,
      currentStats: {
        lentOutValue,
        collateral: round(lentOutValue * COLLATERAL, 2),
        interestRate: getRate(loans),
        dailyInterest: round(add(loans, 'dailyInterest'), 4),
      },
      investments: loans.toSorted((a, b) => b.lentOutValue - a.lentOutValue),
    };
  });

  /** There is one payment a day, so that no page ends between two of the same. */
  const getPage = <Payment extends { paymentDate: string }>(payments: readonly Payment[], olderThan: string | null) => {
    // Dates written as year, month and day sort as text, so a plain comparison is enough. The last
    // date of one page is the "olderThan" of the next and is itself left out. Of 35 payments the
    // first page has 30 and a next one, the second has 5 and none.
    const left = payments.filter(({ paymentDate }) => !olderThan || paymentDate < olderThan);
    return { payments: left.slice(0, PAGE), pagination: { hasNext: left.length > PAGE } };
  };
  // The day in UTC, whatever the zone of the machine.
  const toDay = (time: number) => new Date(time).toISOString().slice(0, 10);
  const getDay = (account: Account, id: string | undefined) => {
    // Looks among this account's own lending entries, so the id of another account's payment is
    // refused like an unknown one.
    const entry = getPayments(account).find((each) => String(each.id) === id);
    if (!entry) throw new Refusal(404, { code: 'PaymentNotFound' });
    return { entry, paymentDate: toDay(entry.at), lendingDateStart: toDay(entry.at - Time.DAY), loans: loansByPayment.get(entry.id) ?? [] };
  };

  service.answer(useGetShareLendingDailyPayments.endpoint, ({ account, query }) =>
    getPage(
      getPayments(account).map(({ id, at, cents }) => ({ transactionId: String(id), paymentDate: toDay(at), interest: cents / 100 })),
      query.get('olderThan'),
    ),
  );
  service.answer(useGetShareLendingDailyPaymentDetails, ({ account, path }) => {
    // What remains in "dates" is the day of payment and the day before it, when the lending began.
    const { entry, loans, ...dates } = getDay(account, path.id);
    const interestRate = getRate(loans);
    return {
      ...dates,
      lentOutValue: round(add(loans, 'lentOutValue'), 2),
      interestRate,
      dailyInterestRate: round(interestRate / 365, 6),
      interest: entry.cents / 100,
      payments: loans.map(({ ticker, cents }) => ({
        id: `${entry.id}-${ticker}`,
        ticker,
        paymentDate: dates.paymentDate,
        interest: cents / 100,
      })),
    };
  });

  service.answer(useGetInstrumentShareLendingPayments.endpoint, ({ account, query }) => {
    const ticker = query.get('ticker') ?? '';
    const payments = getPayments(account).flatMap(({ id, at }) => {
      // Days on which this instrument earned less than a cent after rounding have no loan here,
      // and so no payment in the list.
      const loan = loansByPayment.get(id)?.find((each) => each.ticker === ticker);
      return loan ? [{ id: `${id}-${ticker}`, ticker, paymentDate: toDay(at), interest: loan.cents / 100 }] : [];
    });
    return getPage(payments, query.get('olderThan'));
  });
  service.answer(useGetInstrumentShareLendingPaymentDetails, ({ account, path }) => {
    // Undoes the ids made above: "57-CDNC_EQ" gives 57 and CDNC_EQ. It needs tickers without a
    // hyphen. With no id both parts are undefined, and getDay refuses.
    const [id, ticker] = path.id?.split('-') ?? [];
    // The entry is taken out by name only to keep it from being spread into the answer.
    const { entry: _entry, loans, ...dates } = getDay(account, id);
    const loan = loans.find((each) => each.ticker === ticker);
    if (!loan) throw new Refusal(404, { code: 'PaymentNotFound' });
    const { interestRate, lentOutShares, lentOutValue, cents } = loan;
    const dailyInterestRate = round(interestRate / 365, 6);
    return { ...dates, ticker: loan.ticker, interestRate, dailyInterestRate, lentOutShares, lentOutValue, interest: cents / 100 };
  });

  service.answer(useGetShareLendingEstimatedIncome, ({ account }) => ({
    earningsByTicker: Object.fromEntries(
      ledger.holdings(account.id).map((holding) => {
        const { ticker, dailyInterest } = toLoan(service, account, holding);
        // Holdings that would earn nothing get undefined instead of 0, which JSON leaves out.
        return [ticker, round(dailyInterest * 365, 2) || undefined];
      }),
    ),
  }));
  service.answer(useGetShareLendingProjectionLimits, ({ account }) => {
    const loans = getLoans(account);
    // Starts from what the holdings would lend, or from 10,000 if that is nothing. Loans worth 40
    // are raised to the minimum of 100 below.
    const defaultValue = Math.round(add(loans, 'lentOutValue')) || 10_000;
    const interestRate = getRate(loans) || demands.LOW.interestRate;
    return {
      amount: { min: 100, defaultValue: Math.max(100, defaultValue), max: 500_000 },
      interestRate: { min: 0, defaultValue: interestRate, max: 1 },
    };
  });

  service.answer(useGetInstrumentsList, ({ path }) => {
    const tickers = Object.keys(wanted).filter((ticker) => wanted[ticker] !== 'NONE');
    // Equal yields keep the order of the table, since the sort is stable.
    return path.name === 'most-yielding' ? tickers.toSorted((a, b) => getYield(b) - getYield(a)) : tickers;
  });
  service.answer(useGetInstrumentsShareLendingAnnualPercentageYield, ({ body }) =>
    Object.fromEntries(body.map((ticker) => [ticker, getYield(ticker)])),
  );
}

const getYield = (ticker: string) => demands[getDemand(ticker)].interestRate;

/** Bought before the first loan, and paid for every day since. What each instrument earned adds up to the payment. */
function seedPayments(service: Service, account: Account, loansByPayment: LoansByPayment): void {
  const { ledger, market, now } = service;
  const { id: accountId, currencyCode: currency } = account;
  const midnight = getMidnight(now());
  // Two days more than are paid for leave room for the deposit and the purchases, which follow it
  // 10 to 14 hours later. The first loan is priced 209 and a half days before the last midnight,
  // when all of them are held.
  const start = midnight - (PAID_DAYS + 2) * Time.DAY;
  ledger.write({ accountId, at: start, kind: 'deposit', currency, cents: 1_200_000 });
  const holdings = Object.entries({ CDNC_EQ: 18, HLCN_EQ: 14, BRKL_EQ: 25, ALDR_EQ: 120, DUNE_EQ: 40 }).map(([ticker, quantity], index) => {
    const at = start + (index + 10) * Time.HOUR;
    const price = market.getPrice(ticker, { time: at })?.ask ?? 0;
    // Negative, because the money leaves the account: 25 shares at 40 in the same currency are
    // -100,000 cents. The entry's price stays in the instrument's currency.
    const cents = -round(convert(price * quantity, getInstrumentCurrency(ticker), currency) * 100);
    ledger.write({ accountId, at, kind: 'buy', currency, ticker, quantity, price, cents });
    return { ticker, quantity };
  });
  // Counts down to 0, which is the latest midnight itself, so that onMidnight can go on with the
  // next.
  for (let day = PAID_DAYS - 1; day >= 0; day--) {
    const at = midnight - day * Time.DAY;
    // Priced twelve hours before the payment, within the day that was lent.
    const loans = holdings.map((holding) => toLoan(service, account, holding, at - Time.DAY / 2));
    payForLoans(service, account, at, loans, loansByPayment);
  }
}

/**
 * Rounds each instrument to cents before adding, since the details have to add up to the payment:
 * 6.4 and 3.4 cents are paid as 6 + 3 = 9, not as 10. What rounds to nothing is dropped, and a day
 * without any cents gets no entry.
 */
function payForLoans({ ledger }: Service, account: Account, at: number, loans: readonly Loan[], loansByPayment: LoansByPayment): void {
  const paid = loans.map((loan) => ({ ...loan, cents: round(loan.dailyInterest * 100) })).filter(({ cents }) => cents > 0);
  const cents = paid.reduce((sum, loan) => sum + loan.cents, 0);
  if (cents > 0)
    loansByPayment.set(ledger.write({ accountId: account.id, at, kind: 'lending', currency: account.currencyCode, cents }).id, paid);
}

const wilma = createCustomer(171, 'Wilma', 'Thorpe', {}, [{ tradingType: 'EQUITY' }]);
