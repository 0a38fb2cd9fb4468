/*
 * Runs the price alert handlers against a market, a ledger and one connected customer, all built
 * afresh by start, with the clock faked. A test moves prices, which makes the handlers emit on the
 * fake socket, and then counts what was emitted. The counts run from the start of the test, so a
 * later expectation includes the earlier messages.
 */
import { Time } from '@/core/util/time';
import { useCreatePriceAlert } from '@/features/price-alerts/priceAlertEndpoints';
import { setPriceAlertPreferences } from '@/features/price-alerts/priceAlertPreferences';
import { createCustomers } from './customers';
import { answerPriceAlerts } from './features/priceAlerts';
import { createLedger } from './ledger';
import { createMarket } from './market';
import type { Service } from './service';

// 21:00 UTC is 17:00 in New York, an hour after the regular close. The clock must be faked before
// start runs, since start hands Date.now itself to the market and the service.
beforeEach(() => jest.useFakeTimers({ now: new Date('2026-09-15T21:00:00Z') }));
afterEach(() => jest.useRealTimers());

function start() {
  const market = createMarket(1, Date.now);
  const answers = new Map<unknown, (request: object) => unknown>();
  const customers = createCustomers();
  const customer = customers[0]!;
  const account = customer.accounts[0]!;
  const emit = jest.fn();
  const ledger = createLedger();
  const socket = { connections: new Set([{ emit, session: { account, customer } }]) };
  // Registering a handler just puts it in the map under its endpoint, which is how ask finds it
  // without a server.
  const service = { market, now: Date.now, customers, ledger, socket, answer: answers.set.bind(answers) } as unknown as Service;
  answerPriceAlerts(service);
  const ask = (endpoint: unknown, body?: object) => answers.get(endpoint)!({ account, customer, body });
  const getTold = () => emit.mock.calls.flatMap(([, , { message }]) => message?.keyContext.change?.percentage ?? []);
  const countTold = (event: string) => emit.mock.calls.filter(([, name]) => name === event).length;
  return { market, account, ledger, ask, countTold, getTold };
}

test.each([
  [false, 1],
  [true, 0],
])('a price after hours fires the alert of an account that shows it: with them switched off (%s) %i', (ignoresExtendedHours, fired) => {
  const { market, account, ask, countTold } = start();
  account.ignoresExtendedHours = ignoresExtendedHours;
  const instrumentCode = 'ALDR.US_EQ';
  const body = { instrumentCode, direction: 'sell', isRecurring: false, rule: 'target', targetPrice: 100 };
  ask(useCreatePriceAlert, body);
  market.movePrice(instrumentCode, 120);
  expect(countTold('price-alert')).toBe(fired);
});

test('a share that moves strongly is told of once a day, to who holds it and wants to know', () => {
  const { market, account, ledger, ask, countTold, getTold } = start();
  const ticker = 'CDNC_EQ';
  const { price } = market.getReferencePrice(ticker, { isExtended: true })!;
  // The parts are multiples of the price read at the start, not of the current one: 1.06 * 1.2 is
  // 20% above 1.06.
  const move = (...parts: number[]) => {
    for (const part of parts) market.movePrice(ticker, part * price);
    return countTold('platform-message');
  };
  expect(move(1, 1.06)).toBe(0);
  ledger.write({ accountId: account.id, at: 0, kind: 'buy', currency: 'GBP', ticker, quantity: 1, price, cents: -100 });
  jest.advanceTimersByTime(Time.DAY);
  expect(move(1.06, 1.06 * 1.04)).toBe(0);
  // Rises 20%, falls back and rises again within one day, yet only the first rise counts.
  expect(move(1.06 * 1.2, 1.06, 1.06 * 1.2)).toBe(1);
  expect(getTold()).toEqual([expect.closeTo(0.2, 1)]);
  jest.advanceTimersByTime(Time.DAY);
  ask(setPriceAlertPreferences, { volatilityAlertsEnabled: false });
  expect(move(2)).toBe(1);
});

test.each([
  [false, [1, 1, 1]],
  [true, [0, 1, 1]],
])('a strong move before the market opens is told of once: who ignores those hours (%s) hears of it afterwards', (isIgnored, told) => {
  const { market, account, ledger, countTold } = start();
  const ticker = 'ALDR.US_EQ';
  Object.assign(account, { ignoresExtendedHours: isIgnored });
  ledger.write({ accountId: account.id, at: 0, kind: 'buy', currency: 'GBP', ticker, quantity: 1, price: 1, cents: -100 });
  // Here each part multiplies the current price, so the moves compound: 1.2, then 1.1, stands 32%
  // above noon's price.
  const moveAt = (time: string, part: number) => {
    jest.setSystemTime(new Date(time));
    market.movePrice(ticker, part * market.getReferencePrice(ticker, { isExtended: true })!.price);
    return countTold('platform-message');
  };
  moveAt('2026-09-16T12:00:00Z', 1);
  // The array is evaluated in order, and 14:00 UTC is the first time within New York's regular
  // hours.
  expect([moveAt('2026-09-16T12:10:00Z', 1.2), moveAt('2026-09-16T14:00:00Z', 1.1), moveAt('2026-09-16T14:10:00Z', 1.2)]).toEqual(told);
});
