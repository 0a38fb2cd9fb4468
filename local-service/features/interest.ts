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
import type { LedgerEntry } from '../ledger';
import { Refusal, type Service } from '../service';
import { getUkTaxYearStart } from '../ukTaxYear';

export const interestRates: Record<string, number> = { GBP: 0.0385, USD: 0.0371, EUR: 0.0172 };
const rates = interestRates;
export const getRateInPercent = (currency: string): number => round((rates[currency] ?? 0) * 100, 2);
const funds = [
  { id: 'meridian-liquidity', instrumentId: 'MSLF', description: 'Meridian Sterling Liquidity Fund' },
  { id: 'alder-reserve', instrumentId: 'ALRF', description: 'Alder Reserve Fund' },
];
const bank = { id: 'harrow-vale', type: 'BANK', description: 'Harrow & Vale Bank' } as const;
/** Of the cash that earns interest. */
const SHARE_OF_FUND = 62;
const PAID_DAYS = 48;

export function getInterestState(service: Pick<Service, 'interestOnCash'>, { id, tradingType }: Account) {
  const state = service.interestOnCash.get(id) ?? { enabled: tradingType === 'CASH_ISA', consentAccepted: false };
  service.interestOnCash.set(id, state);
  return state;
}

/** Interest on cash: who has it, what it pays and where the cash lies meanwhile. */
export function answerInterest(service: Service): void {
  const { ledger, now } = service;
  const states = service.interestOnCash;
  const getState = (account: Account) => getInterestState(service, account);
  const getCash = (account: Account, currency: string) => {
    const { investPot = 0, spendingPot = 0 } = ledger.wallets(account.id)[currency] ?? {};
    return Math.max(0, round(investPot + spendingPot, 2));
  };
  const getPayments = (account: Account) =>
    ledger
      .entries(account.id)
      // What a CFD position costs overnight has nothing to do with cash.
      .filter(({ kind, positionId }) => kind === 'interest' && positionId === undefined)
      .toSorted((a, b) => b.at - a.at || b.id - a.id);
  const total = (entries: readonly LedgerEntry[]) => entries.reduce((sum, { cents }) => sum + cents, 0) / 100;
  const toPayment = ({ id, currency, at, cents }: LedgerEntry) => ({
    id: String(id),
    currency,
    executionDate: at,
    interestNetAmount: cents / 100,
  });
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

  /** A promotion is for what was paid in during this tax year, in the account's own currency. */
  const describePromotion = (account: Account, currency: string, cash: number) => {
    const { enabled, promotion } = getState(account);
    const baseRate = rates[currency] ?? 0;
    if (!promotion || currency !== account.currencyCode || Date.parse(promotion.expiryDate) < now()) return undefined;
    const paidIn = total(
      ledger
        .entries(account.id)
        .filter((entry) => entry.kind === 'deposit' && entry.currency === currency && entry.at >= getUkTaxYearStart(now())),
    );
    const promoted = Math.min(cash, paidIn);
    const describePart = (eligibleCash: number, rate: number) => ({
      rate,
      eligibleCash,
      dailyInterest: enabled ? round((eligibleCash * rate) / 365, 4) : 0,
    });
    return {
      promoInterest: { promoRate: promotion.rate, baseRate, expiryDate: promotion.expiryDate },
      isPromoForCurrentTaxYearFundsOnly: true,
      interestComponents: {
        promoInterest: describePart(promoted, promotion.rate),
        baseInterest: describePart(round(cash - promoted, 2), baseRate),
      },
    };
  };

  // One customer has had it for some time.
  for (const account of service.customers.find(({ firstName }) => firstName === 'Juno')?.accounts ?? []) {
    states.set(account.id, { enabled: true, consentAccepted: true });
    const midnight = Math.floor(now() / Time.DAY) * Time.DAY;
    for (let day = PAID_DAYS - 1; day >= 0; day--) {
      if (day === 5) ledger.write({ accountId: account.id, at: midnight - 6 * Time.DAY, kind: 'deposit', currency: 'GBP', cents: 600_000 });
      for (const [currency, rate] of Object.entries(rates)) {
        const cents = round((getCash(account, currency) * rate * 100) / 365);
        if (cents > 0) ledger.write({ accountId: account.id, at: midnight - day * Time.DAY, kind: 'interest', currency, cents });
      }
    }
  }

  let paidUntil = Math.floor(now() / Time.DAY) * Time.DAY;
  const payDaily = () => {
    for (; paidUntil + Time.DAY <= now(); paidUntil += Time.DAY) {
      for (const account of service.customers.flatMap(({ accounts }) => accounts)) {
        if (account.tradingType === 'CASH_ISA' || !states.get(account.id)?.enabled) continue;
        for (const [currency, rate] of Object.entries(rates)) {
          const cents = round((getCash(account, currency) * rate * 100) / 365);
          if (cents > 0) ledger.write({ accountId: account.id, at: paidUntil + Time.DAY, kind: 'interest', currency, cents });
        }
      }
    }
  };
  setInterval(payDaily, Time.MINUTE).unref();

  service.answer(useGetInterestRates, () => rates);
  service.answer(useGetCurrenciesRateChanges, () => ({ USD: { startDate: now() + 9 * Time.DAY, rate: 0.0365 } }));
  service.answer(useGetInterestMonthlyDistributionEnabled, ({ account }) => account.tradingType === 'CASH_ISA');

  service.answer(useGetInterestConfig, ({ account, customer }) => {
    const { enabled, consentAccepted } = getState(account);
    const isKnown = enabled || consentAccepted;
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
  service.answer(useAcceptInterestOnCashConsent, ({ account }) => void (getState(account).consentAccepted = true));
  service.answer(setInterestEnabled, ({ account, customer, body: { enabled } }) => {
    const state = getState(account);
    if (enabled && !state.consentAccepted && customer.dealer !== 'ZELVAU') throw new Refusal(403, { code: 'ConsentRequired' });
    state.enabled = enabled;
  });

  service.answer(useGetInterestOnCashOverview, ({ account, query }) => {
    const currency = query.get('currency') ?? account.currencyCode;
    const payments = getPayments(account).filter((payment) => payment.currency === currency);
    const uninvestedCash = getCash(account, currency);
    const rate = rates[currency] ?? 0;
    const { enabled } = getState(account);
    const split = describePromotion(account, currency, uninvestedCash);
    const dailyInterest = enabled ? round((uninvestedCash * rate) / 365, 4) : 0;
    return {
      lastMonthAmount: total(payments.filter(({ at }) => at > now() - 30 * Time.DAY)),
      allTimeAmount: total(payments),
      uninvestedCash,
      rate,
      dailyInterest: split
        ? round(split.interestComponents.baseInterest.dailyInterest + split.interestComponents.promoInterest.dailyInterest, 4)
        : dailyInterest,
      interestDistribution: distribute(account, currency),
      ...split,
    };
  });

  service.answer(getInterestOnCashPayments, ({ account, query }) => {
    const olderThan = Number(query.get('olderThan') ?? Infinity);
    const payments = getPayments(account).filter(({ at }) => at < olderThan);
    let size = Number(query.get('size'));
    // The next page begins before this one's last moment.
    while (payments[size] && payments[size]!.at === payments[size - 1]?.at) size++;
    return { transactions: payments.slice(0, size).map(toPayment), pagination: { hasNext: payments.length > size } };
  });
  service.answer(useGetInterestOnCashPaymentDetails, ({ account, path }) => {
    const entry = getPayments(account).find(({ id }) => String(id) === path.id);
    if (!entry) throw new Refusal(404, { code: 'PaymentNotFound' });
    const { cents, tax = 0 } = entry;
    const gross = cents + tax;
    const withholdTax = tax / 100;
    return {
      ...{ ...toPayment(entry), interestGrossAmount: gross / 100, withholdTax, tax: withholdTax },
      ...{ taxRate: round(tax / gross, 4), isTaxPending: false },
    };
  });

  service.answer(useGetCashDistributionBreakdown, ({ account, query }) =>
    distribute(account, query.get('currency') ?? account.currencyCode),
  );
  service.answer(useGetQmmfList, ({ headers }) =>
    funds.map((fund, index) => ({ ...fund, kidUrl: index === 0 ? `http://${headers.host}/live/documents/terms.pdf` : null })),
  );
}
