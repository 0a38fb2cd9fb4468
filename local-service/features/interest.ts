/*
 * Works out what uninvested cash earns in a day, pays it into the ledger and answers the requests
 * about it. Whether an account takes part is kept in service.interestOnCash, while past payments
 * exist just as ledger entries of kind 'interest'. At midnight the balance goes through
 * getDailyInterest, is taxed and written, and the overview, the payment list and the payment
 * details read those entries back. Setting up also writes a history for one customer, which needs
 * their interest switched on first.
 */
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { useGetCashDistributionBreakdown, useGetQmmfList } from '@/features/wallets/cashDistribution';
import {
  getInterestOnCashPayments,
  setInterestEnabled,
  useAcceptInterestOnCashConsent,
  useGetInterestConfig,
  useGetInterestMonthlyDistributionEnabled,
  useGetInterestOnCashOverview,
  useGetInterestOnCashPaymentDetails,
} from '@/features/wallets/interestEndpoints';
import { useGetCurrenciesRateChanges, useGetInterestRates } from '@/features/wallets/interestRates';
import type { Account } from '../customers';
import { withholdTax } from '../incomeTax';
import { type LedgerEntry, getPaidInBy } from '../ledger';
import { getMidnight, onMidnight } from '../midnights';
import { Refusal, type Service } from '../service';
import { getUkTaxYearStart } from '../ukTaxYear';

/**
 * Yearly rates as fractions, so 0.0385 is 3.85 %. The keys also decide which currencies are paid
 * at midnight and listed in the answers.
 */
export const interestRates: Record<string, number> = { GBP: 0.0385, USD: 0.0371, EUR: 0.0172 };
const rates = interestRates;
/**
 * A currency without a rate gives 0 instead of failing.
 */
export const getRateInPercent = (currency: string): number => round((rates[currency] ?? 0) * 100, 2);
const funds = [
  { id: 'meridian-liquidity', instrumentId: 'MSLF', description: 'Meridian Sterling Liquidity Fund' },
  { id: 'alder-reserve', instrumentId: 'ALRF', description: 'Alder Reserve Fund' },
];
const bank = { id: 'harrow-vale', type: 'BANK', description: 'Harrow & Vale Bank' } as const;
/** Of the cash that earns interest. */
const SHARE_OF_FUND = 62;
/**
 * Counts the midnights paid for in advance, the latest one included.
 */
const PAID_DAYS = 48;

/**
 * The first call for an account creates its state and stores it. The handlers below change the
 * returned object in place, so it has to be the stored one and not a fresh default.
 */
export function getInterestState(service: Pick<Service, 'interestOnCash'>, { id, tradingType }: Account) {
  const state = service.interestOnCash.get(id) ?? { enabled: tradingType === 'CASH_ISA', consentAccepted: false };
  service.interestOnCash.set(id, state);
  return state;
}

/**
 * From cents to whole units: entries of 1250 and 250 give 15, and no entries give 0.
 */
const total = (entries: readonly LedgerEntry[]) => entries.reduce((sum, { cents }) => sum + cents, 0) / 100;

/** In a day. A promotion is for what was paid in during this tax year, in the account's own currency. */
export function getDailyInterest(service: Service, account: Account, currency: string, cash: number, at: number) {
  // Interest that is off still counts for moments before offSince. Without an offSince the default
  // of 0 makes that test fail for any present date, so nothing is earned.
  const { enabled, offSince = 0, promotion } = getInterestState(service, account);
  const baseRate = rates[currency] ?? 0;
  // A year's rate is spread over 365 days: 1000 at 0.0385 gives 38.5 / 365, rounded to 0.1055.
  // While interest is off the rate and the cash are still reported, with 0 earned.
  const describePart = (eligibleCash: number, rate: number) => ({
    rate,
    eligibleCash,
    dailyInterest: enabled || at < offSince ? round((eligibleCash * rate) / 365, 4) : 0,
  });
  // Both ends of the promotion count. An expiry date that can't be parsed becomes NaN, which fails
  // the comparison and leaves the base rate.
  const isPromoted = currency === account.currencyCode && promotion && promotion.since <= at && at <= Date.parse(promotion.expiryDate);
  if (!isPromoted) return { rate: baseRate, dailyInterest: describePart(cash, baseRate).dailyInterest };
  const paidIn = service.ledger
    .entries(account.id)
    .filter((entry) => getPaidInBy(entry) === 'in' && entry.currency === currency && entry.at >= getUkTaxYearStart(at) && entry.at <= at);
  // The promotion can't cover more than the cash that is there. With 1000 in cash and 600 paid in
  // this tax year, 600 earns the promotional rate and 400 the base rate; with 1500 paid in, all
  // 1000 is promoted.
  const promoted = Math.min(cash, total(paidIn));
  const [promoInterest, baseInterest] = [describePart(promoted, promotion.rate), describePart(round(cash - promoted, 2), baseRate)];
  return {
    rate: promotion.rate,
    dailyInterest: round(promoInterest.dailyInterest + baseInterest.dailyInterest, 4),
    promoInterest: { promoRate: promotion.rate, baseRate, expiryDate: promotion.expiryDate },
    isPromoForCurrentTaxYearFundsOnly: true,
    interestComponents: { promoInterest, baseInterest },
  };
}

/** Interest on cash: who has it, what it pays and where the cash lies meanwhile. */
export function answerInterest(service: Service): void {
  const { ledger, now } = service;
  const getState = (account: Account) => getInterestState(service, account);
  // A currency without a wallet counts as 0, and so does a negative balance, so debt neither earns
  // nor costs interest here.
  const getCash = (account: Account, currency: string) => {
    const { investPot = 0, spendingPot = 0 } = ledger.wallets(account.id)[currency] ?? {};
    return Math.max(0, round(investPot + spendingPot, 2));
  };
  // Newest first, with the higher id first among equal moments. The paging below needs payments of
  // the same moment to stand next to each other.
  const getPayments = (account: Account) =>
    ledger
      .entries(account.id)
      // What a CFD position costs overnight has nothing to do with cash.
      .filter(({ kind, positionId }) => kind === 'interest' && positionId === undefined)
      .toSorted((a, b) => b.at - a.at || b.id - a.id);
  const toPayment = ({ id, currency, at, cents }: LedgerEntry) => ({
    id: String(id),
    currency,
    executionDate: at,
    interestNetAmount: cents / 100,
  });
  // With interest on, 1000 is split into 620 in the fund and 380 at the bank. The bank's part is
  // what remains after rounding, not a rounded share of its own, so that the two add up to the
  // cash.
  const distribute = (account: Account, currency: string) => {
    const cash = getCash(account, currency);
    if (cash === 0) return [];
    if (!getState(account).enabled) return [{ ...bank, amount: cash, percentage: 100 }];
    const inFund = round((cash * SHARE_OF_FUND) / 100, 2);
    return [
      { ...funds[0]!, type: 'QMMF' as const, amount: inFund, percentage: SHARE_OF_FUND },
      { ...bank, amount: round(cash - inFund, 2), percentage: 100 - SHARE_OF_FUND },
    ];
  };

  // Credits one day's interest in each currency that has a rate. The balance is the one the ledger
  // has at the time of the call, whatever moment is passed, so past days have to be paid from the
  // oldest to the newest.
  const pay = (account: Account, at: number) => {
    for (const currency of Object.keys(rates)) {
      const gross = round(getDailyInterest(service, account, currency, getCash(account, currency), at).dailyInterest * 100);
      // The gross amount is in cents. The entry's own cents are what is left after tax, and a
      // currency that earned nothing gets no entry.
      if (gross > 0)
        ledger.write({ accountId: account.id, at, kind: 'interest', currency, ...withholdTax(service, account, gross, currency) });
    }
  };
  // One customer has had it for some time.
  for (const account of service.customers.find(({ firstName }) => firstName === 'Juno')?.accounts ?? []) {
    // Has to come before the payments, as getDailyInterest gives 0 for an account that isn't
    // enabled.
    service.interestOnCash.set(account.id, { enabled: true, consentAccepted: true });
    const midnight = getMidnight(now());
    // Runs from 47 days ago down to the latest midnight, which makes 48 rounds.
    for (let day = PAID_DAYS - 1; day >= 0; day--) {
      // Written in the middle of the loop so that the rounds from here on find the 6000 pounds in
      // the balance and the earlier ones don't. Its date lies one day before this round's
      // midnight.
      if (day === 5) ledger.write({ accountId: account.id, at: midnight - 6 * Time.DAY, kind: 'deposit', currency: 'GBP', cents: 600_000 });
      pay(account, midnight - day * Time.DAY);
    }
  }

  onMidnight(service, (midnight) => {
    for (const account of service.customers.flatMap(({ accounts }) => accounts)) {
      // A cash ISA starts with interest enabled but gets no daily payment here; it is the one type
      // for which monthly distribution is answered with true.
      if (account.tradingType !== 'CASH_ISA') pay(account, midnight);
    }
  });

  // Just the rate is wanted, so the cash passed is 0. In the account's own currency it is the
  // promotional rate while a promotion runs.
  service.answer(useGetInterestRates, ({ account }) =>
    Object.fromEntries(Object.keys(rates).map((currency) => [currency, getDailyInterest(service, account, currency, 0, now()).rate])),
  );
  // Fixed once at the start, so the announced date doesn't move on with each request.
  const dollarChange = { startDate: now() + 9 * Time.DAY, rate: 0.0365 };
  service.answer(useGetCurrenciesRateChanges, () => ({ USD: dollarChange }));
  service.answer(useGetInterestMonthlyDistributionEnabled, ({ account }) => account.tradingType === 'CASH_ISA');

  service.answer(useGetInterestConfig, ({ account, customer }) => {
    const { enabled, consentAccepted } = getState(account);
    // The consent screen is offered just to those who have neither accepted nor switched interest
    // on. A cash ISA starts enabled and so begins without it.
    const isKnown = enabled || consentAccepted;
    // Customers of the dealer 'ZELVAU' need no consent, the same exception that setInterestEnabled
    // makes.
    return {
      enabled,
      consentAccepted,
      higherInterestEnabled: enabled && (consentAccepted || customer.dealer === 'ZELVAU'),
      currencies: ['EQUITY', 'SIPP'].includes(account.tradingType)
        ? Object.keys(rates)
        : account.tradingType === 'CASH_ISA'
          ? []
          : [account.currencyCode],
      consentView: isKnown ? ('none' as const) : ('initial' as const),
    };
  });
  // Consent alone doesn't switch interest on. The void keeps the assigned true from becoming the
  // answer.
  service.answer(useAcceptInterestOnCashConsent, ({ account }) => void (getState(account).consentAccepted = true));
  service.answer(setInterestEnabled, ({ account, customer, body: { enabled } }) => {
    const state = getState(account);
    // Thrown before the state changes, so a refused request leaves it as it was. Switching off
    // needs no consent.
    if (enabled && !state.consentAccepted && customer.dealer !== 'ZELVAU') throw new Refusal(403, { code: 'ConsentRequired' });
    state.enabled = enabled;
  });

  service.answer(useGetInterestOnCashOverview, ({ account, query }) => {
    const currency = query.get('currency') ?? account.currencyCode;
    const payments = getPayments(account).filter((payment) => payment.currency === currency);
    const uninvestedCash = getCash(account, currency);
    // The last month is the past 30 days up to now, not a calendar month. The rate and the
    // promotion's details come from the spread at the end.
    return {
      lastMonthAmount: total(payments.filter(({ at }) => at > now() - 30 * Time.DAY)),
      allTimeAmount: total(payments),
      uninvestedCash,
      interestDistribution: distribute(account, currency),
      ...getDailyInterest(service, account, currency, uninvestedCash, now()),
    };
  });

  service.answer(getInterestOnCashPayments, ({ account, query }) => {
    // Without the parameter, Infinity lets every payment through.
    const olderThan = Number(query.get('olderThan') ?? Infinity);
    const payments = getPayments(account).filter(({ at }) => at < olderThan);
    // Grows while the next payment shares the last one's moment. With size 2 and moments 30, 20,
    // 20, 10 the page takes three; otherwise asking for what is older than 20 would lose the
    // second 20.
    let size = Number(query.get('size'));
    // The next page begins before this one's last moment.
    while (payments[size] && payments[size]!.at === payments[size - 1]?.at) size++;
    return { transactions: payments.slice(0, size).map(toPayment), pagination: { hasNext: payments.length > size } };
  });
  service.answer(useGetInterestOnCashPaymentDetails, ({ account, path }) => {
    // Searched among this account's own interest payments, so the id of another account's entry or
    // of another kind of movement gives 404.
    const entry = getPayments(account).find(({ id }) => String(id) === path.id);
    if (!entry) throw new Refusal(404, { code: 'PaymentNotFound' });
    // The entry holds the net amount, so tax is added back: 80 cents and 20 of tax make 100 gross
    // and a rate of 0.2. An entry without tax counts as 0.
    const { cents, tax = 0 } = entry;
    const gross = cents + tax;
    // Hides the imported function of the same name within this handler.
    const withholdTax = tax / 100;
    return {
      ...{ ...toPayment(entry), interestGrossAmount: gross / 100, withholdTax, tax: withholdTax },
      ...{ taxRate: round(tax / gross, 4), isTaxPending: false },
    };
  });

  service.answer(useGetCashDistributionBreakdown, ({ account, query }) =>
    distribute(account, query.get('currency') ?? account.currencyCode),
  );
  // The address is built from the host that the client itself asked, and just the first fund has a
  // document.
  service.answer(useGetQmmfList, ({ headers }) =>
    funds.map((fund, index) => ({ ...fund, kidUrl: index === 0 ? `http://${headers.host}/live/documents/terms.pdf` : null })),
  );
}
