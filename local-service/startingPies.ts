import { addDays, addYears, getCalendarDateParts, toCalendarDate } from '@/core/util/calendarDate';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { divide } from '@/features/pie-creation/targetShares';
import type { Account } from './customers';
import { findCollected } from './features/recurringPayments';
import { smallCompanies } from './listings';
import { priceOrder } from './orderCosts';
import { startPlan } from './piePlans';
import type { StoredPie } from './pies';
import type { Service } from './service';

type Start = Pick<StoredPie, 'targets'> & {
  accountId: number;
  settings: Partial<StoredPie['settings']> & { name: string };
  /** How many months ago money came, and how much. */
  deposits: Record<number, number>;
  /** How it was spent, where not by the targets of today. */
  bought?: Record<string, number>;
  /** Waits in the pie. */
  cash?: number;
  /** Collects so much on this day of every month. */
  plan?: { amount: number; goal: number; methodId: string; isDue?: boolean };
};

const equal = (tickers: readonly string[]) => {
  const parts = divide(
    10_000,
    tickers.map(() => 1),
  );
  return Object.fromEntries(tickers.map((ticker, index) => [ticker, parts[index]!]));
};

const starts: Start[] = [
  {
    accountId: 101,
    settings: { name: 'Steady growth', icon: 'Tree', iconType: 'ICON' },
    targets: { WRLD_EQ: 4000, MAMSH_EQ: 2500, GILT_EQ: 2000, MEMSH_EQ: 1500 },
    deposits: { 2: 1600, 1: 150 },
    plan: { amount: 150, goal: 32_000, methodId: 'card-4242' },
  },
  {
    accountId: 101,
    settings: { name: 'Home team', icon: 'BRKL_EQ', iconType: 'TICKER' },
    targets: { BRKL_EQ: 4000, AMIN_EQ: 3500, NETL_EQ: 2500 },
    deposits: { 2: 640 },
    // One slice has left the pie, and the others have grown apart.
    bought: { BRKL_EQ: 5200, AMIN_EQ: 1800, NETL_EQ: 1500, HLCN_EQ: 1500 },
    cash: 42.5,
  },
  {
    accountId: 101,
    settings: { name: 'Someday', icon: 'Boat', iconType: 'ICON' },
    targets: equal(['MWOPR_EQ', 'MWODI_EQ', 'MWOGO_EQ']),
    deposits: {},
  },
  {
    accountId: 501,
    settings: { name: 'Fifty small companies', icon: 'Star', iconType: 'ICON' },
    targets: equal(smallCompanies.slice(0, 50).map(({ ticker }) => ticker)),
    deposits: { 2: 10_000 },
  },
  {
    // The card that pays it has expired.
    accountId: 2101,
    settings: { name: 'House by the sea', icon: 'House', iconType: 'ICON' },
    targets: { WRLD_EQ: 5000, GILT_EQ: 3000, MEMSH_EQ: 2000 },
    deposits: { 3: 500, 2: 250, 1: 250 },
    plan: { amount: 250, goal: 50_000, methodId: 'card-1881', isDue: true },
  },
];

/** The pies that accounts start with, paid with money of their own: the rest of the account stays as it is without them. */
export function openPies(service: Service): void {
  const { customers, ledger, market, now, pies } = service;
  for (const { accountId, settings, targets, deposits, bought = targets, cash = 0, plan } of starts) {
    const account = customers.flatMap(({ accounts }) => accounts).find(({ id }) => id === accountId) as Account;
    const id = accountId * 10 + 1 + pies.filter((pie) => pie.accountId === accountId).length;
    const months = Object.keys(deposits)
      .map(Number)
      .toSorted((a, b) => b - a);
    const opened = now() - ((months[0] ?? 0) * Time.MONTH + Time.DAY);
    const pie: StoredPie = {
      id,
      accountId,
      settings: { creationDate: new Date(opened).toISOString(), dividendCashAction: 'REINVEST', ...settings },
      targets,
    };
    pies.push(pie);
    const entry = { accountId, currency: account.currencyCode };
    for (const month of months) {
      const at = now() - month * Time.MONTH;
      const cents = round(deposits[month]! * 100);
      ledger.write({ ...entry, at, kind: 'deposit', cents });
      ledger.write({ ...entry, at, kind: 'pie', cents: -cents });
      ledger.write({ ...entry, at, kind: 'pie', cents, pieId: id, isPlanned: !!plan });
      const amounts = divide(cents - round(cash * 100), Object.values(bought));
      for (const [index, ticker] of Object.keys(bought).entries()) {
        const price = market.getPrice(ticker, { time: at })!.ask;
        const { quantity, total } = priceOrder({ ticker, currency: account.currencyCode, price }, { value: amounts[index]! / 100 });
        ledger.write({ ...entry, at, kind: 'buy', cents: -round(total * 100), ticker, quantity, price, pieId: id });
      }
    }
    if (!plan) continue;
    const today = toCalendarDate(now());
    const recurringPayment = {
      amount: plan.amount,
      paymentPeriodicity: 'MONTH',
      executionDayOfMonth: getCalendarDateParts(plan.isDue ? today : addDays(today, 1)).day,
    } as const;
    const terms = { recurringPayment, goal: plan.goal, initialInvestment: deposits[months[0]!]!, endDate: addYears(today, 12) };
    startPlan(service, account, pie, { ...terms, autoInvestDistributionType: 'SELF_BALANCING' }, plan.methodId);
    // The first deposit isn't collected: what came after it is.
    if (months.length > 1) findCollected(service, account, String(pie.plan!.show().id)).lastPaymentId ??= 1;
  }
}
