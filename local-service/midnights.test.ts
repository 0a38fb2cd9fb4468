/*
 * Checks what the passing of midnights, deadlines and tax years does to the service. Tests build a
 * partial service on a faked clock, register the features they need, move the time, and then read
 * the ledger, the messages sent or the answers given. Time moves in two ways:
 * `advanceTimersByTime` also runs the timers that fall due, while `setSystemTime` only changes
 * what the clock says. Features have to be registered before the time moves, or they miss what
 * happens in between.
 */
import type { SippContributions } from '@/core/schemas/sippContributions';
import { Time } from '@/core/util/time';
import { _useGetInstrumentHighLow } from '@/features/instrument-page/highLow';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { useGetTaxOverview } from '@/features/tax/taxOverviewEndpoints';
import { useGetCurrenciesRateChanges } from '@/features/wallets/interestRates';
import { type Account, createCustomers } from './customers';
import { answerAccountSetup } from './features/accountSetup';
import { answerCompanies } from './features/companies';
import { answerGermanTaxes } from './features/germanTaxes';
import { answerInstruments } from './features/instruments';
import { answerInterest } from './features/interest';
import { answerRecurringPayments, findCollected, showCollected, startCollecting } from './features/recurringPayments';
import { answerShareLending } from './features/shareLending';
import { answerWrappers } from './features/wrappers';
import { getIncome } from './incomeTax';
import { createLedger } from './ledger';
import { createMarket } from './market';
import { isRestricted } from './orders';
import type { Service } from './service';

/**
 * Call it only once the clock is faked: `Date.now` is taken here by reference, and the market
 * fixes its start at this moment. The cast hides that just a part of a service is there, so a
 * feature that needs more must be given it by its test.
 */
function start() {
  const service = {
    now: Date.now,
    market: createMarket(1, Date.now),
    ledger: createLedger(),
    pendingOrders: [],
    fates: [],
    customers: createCustomers(),
    interestOnCash: new Map(),
    // Drops the handlers that features register. Tests that want answers put a map in its place.
    answer: () => {},
  } as unknown as Service;
  return { service, ada: service.customers[0]! };
}

// Half a minute before midnight UTC, so that advancing by a minute crosses it exactly once.
beforeEach(() => jest.useFakeTimers({ now: new Date('2026-09-15T23:59:30Z') }));
afterEach(() => jest.useRealTimers());

test('midnight brings interest as it was told, less the tax that is due, and what lent shares have earned', () => {
  const { service, ada } = start();
  answerInterest(service);
  answerShareLending(service);
  const { id: accountId } = ada.accounts[0]!;
  ada.countryCode = 'DE';
  const at = Date.now();
  // 3,650 pounds at 10% a year earn one pound a day: 74 pence are paid and 26 withheld as tax.
  service.ledger.write({ accountId, at, kind: 'transfer', currency: 'GBP', cents: 365_000 });
  const promotion = { rate: 0.1, since: at, expiryDate: '2026-12-01T00:00:00Z' };
  service.interestOnCash.set(accountId, { enabled: true, consentAccepted: true, promotion });
  jest.advanceTimersByTime(60_000);
  const midnight = Date.parse('2026-09-16T00:00:00Z');
  expect(service.ledger.entries(accountId).at(-1)).toMatchObject({ at: midnight, kind: 'interest', cents: 74, tax: 26 });
  const wilma = service.customers.find(({ firstName }) => firstName === 'Wilma')!.accounts[0]!;
  expect(service.ledger.entries(wilma.id).at(-1)).toMatchObject({ at: midnight, kind: 'lending' });
});

test('a recurring payment leaves an ISA within what the year allows, and says so', () => {
  const { service, ada } = start();
  const account = ada.accounts.find(({ tradingType }) => tradingType === 'ISA')!;
  const terms = {
    account,
    customer: ada,
    currency: 'GBP',
    methodId: 'card-4242',
    paymentPeriodicity: 'MONTH',
    executionDayOfMonth: 15,
  } as const;
  // The order matters, as each payment counts towards the next: 15,000 + 5,000.01 goes a penny
  // over 20,000 and is refused, while 15,000 + 5,000 just fits. The refused one must leave nothing
  // in the ledger.
  const errors = [15_000, 5_000.01, 5_000].map((amount) => {
    const id = startCollecting(service, { ...terms, amount });
    return showCollected(findCollected(service, account, String(id))).lastPaymentError;
  });
  expect(errors).toEqual([undefined, 'ISA_LIMIT_EXCEEDED', undefined]);
  expect(service.ledger.netDeposit(account)).toBe(20_000);
});

test('who pays in regularly is told of each payment that comes by itself, and of one that doesn’t', () => {
  const { service, ada } = start();
  const [account] = ada.accounts as [Account];
  const told: unknown[] = [];
  // Stands in for the socket and keeps only the key of each message, in the order sent.
  const emit = (_client: unknown, _event: string, { message }: { message: { key: string } }) => void told.push(message.key);
  service.socket = { connections: [{ session: { account, customer: ada }, emit }] } as never;
  answerRecurringPayments(service);
  const terms = { account, customer: ada, currency: 'GBP', paymentPeriodicity: 'DAY' } as const;
  startCollecting(service, { ...terms, amount: 10, methodId: 'card-4242' });
  startCollecting(service, { ...terms, amount: 50, methodId: 'ACCOUNT_CASH' });
  // Payments made on starting a plan are not announced, only those that follow.
  expect(told).toEqual([]);
  jest.setSystemTime(Date.now() + Time.DAY);
  // Setting the clock ran no timers, so a minute has to pass for the waiting ones to notice the
  // new day.
  jest.advanceTimersByTime(Time.MINUTE);
  expect(told).toEqual(['adyen-payment.authorised', 'recurring-payment-failed']);
});

test('nothing is collected any more from who has closed their accounts', () => {
  const { service, ada } = start();
  const [leaving, staying] = [ada, service.customers[1]!].map((customer) => {
    const account = customer.accounts[0]!;
    startCollecting(service, { account, customer, amount: 10, currency: 'GBP', methodId: 'DEMO', paymentPeriodicity: 'DAY' });
    return account;
  });
  service.customers = service.customers.filter((customer) => customer !== ada);
  jest.setSystemTime(new Date('2026-09-16T12:00:00Z'));
  // With the first customer gone, this is the one who stays.
  const customer = service.customers[0]!;
  startCollecting(service, { account: staying!, customer, amount: 5, currency: 'GBP', methodId: 'DEMO', paymentPeriodicity: 'DAY' });
  // Who left keeps the 10 of the first day. Who stays has 10 from the 15th, 10 from the 16th and
  // the 5 just started.
  expect([leaving!, staying!].map((account) => service.ledger.netDeposit(account))).toEqual([10, 25]);
});

test('who hasn’t taken the test for CFDs again by its deadline opens no new ones', () => {
  const { service } = start();
  answerAccountSetup(service);
  const sven = service.customers.find(({ firstName }) => firstName === 'Sven')!;
  const before = isRestricted(service, sven.accounts[0]!);
  // No timer runs here, so the restriction has to follow from the clock at the moment of asking.
  jest.setSystemTime(Date.now() + 14 * Time.DAY);
  expect([before, isRestricted(service, sven.accounts[0]!)]).toEqual([false, true]);
});

test('an exemption order is used by real income alone, in euros', () => {
  const { service, ada } = start();
  const entry = { at: Date.now(), kind: 'interest' } as const;
  const [invest, , practice] = ada.accounts;
  service.ledger.write({ ...entry, accountId: practice!.id, currency: 'GBP', cents: 10_000 });
  service.ledger.write({ ...entry, accountId: invest!.id, currency: 'USD', cents: 12_900 });
  // The 12,900 US cents count as 11,700 euro cents. The 10,000 pence on the practice account must
  // add nothing.
  expect(getIncome(service, ada, 2026)).toBeCloseTo(11_700);
});

test('what is due at some time is due then, also for who looks again a day later', () => {
  const { service, ada } = start();
  const answers = new Map<unknown, (request: object) => unknown>();
  // Registering a handler now stores it in the map under its endpoint, so a test can call it
  // directly. `set` has to be bound, as it fails without its map. The copy still shares the ledger
  // and the market with `service`.
  const listening = { ...service, answer: answers.set.bind(answers), answerInWords: () => {} } as unknown as Service;
  answerGermanTaxes(listening);
  answerInterest(listening);
  const look = () => [useGetTaxOverview, useGetCurrenciesRateChanges].map((endpoint) => answers.get(endpoint)!({ customer: ada }));
  const before = look();
  jest.setSystemTime(Date.now() + Time.DAY);
  expect(look()).toEqual(before);
});

test('what goes into a pension from 1 to 5 April is the last of its tax year', () => {
  jest.setSystemTime(new Date('2027-04-03T12:00:00Z'));
  const { service, ada } = start();
  const answers = new Map<unknown, (request: object) => SippContributions>();
  answerWrappers({ ...service, answer: answers.set.bind(answers) } as unknown as Service);
  const account = ada.accounts[0]!;
  for (const [cents, day] of [
    [10_000, '2026-04-20'],
    [20_000, '2027-04-02'],
  ] as const)
    service.ledger.write({ accountId: account.id, at: Date.parse(day), kind: 'transfer', currency: 'GBP', cents });
  const { monthlyBreakdown } = answers.get(useGetSippContributions)!({ account });
  // Months are counted from the start of the tax year: 20 April 2026 falls into the first, with
  // 100 pounds, and 2 April 2027 into the twelfth, with 200, though both are in April.
  expect([0, 11].map((month) => monthlyBreakdown[month]!.depositedAmount)).toEqual([100, 200]);
});

test('who watches coins over midnight is told from where the new day’s change is measured', () => {
  const { service } = start();
  const emit = jest.fn();
  const connection = { emit, getJoined: () => new Set(['NOVA']) };
  const none = () => {};
  const socket = { connections: new Set([connection]), onConnect: none, onJoin: none, emitToRoom: none };
  answerInstruments({ ...service, answerAnyone: none, answerInWords: none, socket } as unknown as Service);
  jest.advanceTimersByTime(20_000);
  // It is 23:59:50 now, so nothing may have been sent yet.
  expect(emit).not.toHaveBeenCalled();
  jest.advanceTimersByTime(40_000);
  const midnight = Date.parse('2026-09-16T00:00:00Z');
  // Coins are open before and after midnight, so the message must come although the status stays
  // the same.
  const coins = { id: 210, status: 'OPEN', previousStatus: 'OPEN' };
  expect(emit).toHaveBeenCalledWith(expect.anything(), 'working-schedule', expect.objectContaining(coins));
  expect(emit).toHaveBeenCalledWith(expect.anything(), 'dvn', `NOVA|${service.market.getReferencePrice('NOVA')!.price}|${midnight}`);
});

test.each([
  ['BRKL.US_EQ', false, '2026-09-11T00:00:00Z'],
  ['ALDR.US_EQ', true, '2026-09-11T20:00:00Z'],
])(
  'before a market opens, the day’s range of %s is that of its last session, or with extended hours (%s) that since its close',
  (ticker, isExtended, from) => {
    // A Monday, 3 in the morning in New York. The last regular session was on Friday 11 September
    // and closed at 20:00 UTC. The clock is set before `start`, so the market begins here and
    // earlier prices are worked out backwards.
    jest.setSystemTime(new Date('2026-09-14T07:00:00Z'));
    const { service } = start();
    const answers = new Map<unknown, (request: object) => Record<'1d', { high: number; low: number }>>();
    answerCompanies({ ...service, answer: answers.set.bind(answers), answerInWords: () => {} } as unknown as Service);
    const query = new URLSearchParams({ ticker, extHours: String(isExtended) });
    const { high, low } = answers.get(_useGetInstrumentHighLow)!({ query })['1d'];
    const prices = new Set<number>();
    // Prices tremble every half second, so this looks at one in 21 of them.
    for (let time = Date.parse(from); time <= Date.now(); time += 10_500) {
      const { at, bid } = service.market.getPrice(ticker, { time, isExtended })!;
      // While the market is closed, a quote carries the moment of the last trade. Those from
      // before the range began don't belong to it.
      if (at >= Date.parse(from)) prices.add(bid);
    }
    expect([...prices].filter((price) => price < low || price > high)).toEqual([]);
    // The samples can miss the true extreme, so the range may be wider than they are, but by less
    // than 0.05%.
    expect(high / Math.max(...prices)).toBeCloseTo(1, 3);
    expect(low / Math.min(...prices)).toBeCloseTo(1, 3);
  },
);
