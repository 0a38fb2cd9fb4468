/*
 * Puts orders through placing, filling and ending against a genuine in-memory ledger and market,
 * with only the socket faked. The tests get a fresh service from start(), change its market or
 * fates where a case needs it, and then compare holdings, pending orders and what the customer was
 * told. Time is faked too, so whatever a course leaves for later happens only when a test advances
 * the timers. Orders that wait for a price or an opening move only once followPrices listens, so
 * it has to be called before movePrice.
 */
import { round } from '@/core/util/rounding';
import { getInvestSummary } from './accountSummaries';
import type { Account, Customer } from './customers';
import type { Fate } from './fates';
import { createLedger } from './ledger';
import { listings } from './listings';
import { createMarket } from './market';
import { priceOrder } from './orderCosts';
import { type NewOrder, fillOrder, followPrices, placeOrder } from './orders';
import type { PendingOrder } from './pendingOrders';
import type { Service } from './service';

const account = { id: 1, customerId: 1, tradingType: 'EQUITY', currencyCode: 'GBP' } as Account;

/**
 * Has to run after the timers are faked, and after any setSystemTime that the market should start
 * from: Date.now is picked up here and serves as the clock of both the service and its market.
 */
function start() {
  const told: string[] = [];
  // With no connections, tellProgress has nobody to reach, so told gets just the names of events
  // sent through emitToCustomer.
  const service = {
    customers: [{ id: 1, accounts: [account] }] as Customer[],
    now: Date.now,
    market: createMarket(1, Date.now),
    ledger: createLedger(),
    pendingOrders: [] as PendingOrder[],
    endedOrders: [],
    fates: [] as Fate[],
    socket: { connections: [], emitToCustomer: (_id: number, _client: unknown, event: string) => void told.push(event) } as never,
  };
  // 100,000 cents are 1000.00 in each currency, which the expected pots and refusals build on.
  for (const currency of ['GBP', 'USD']) service.ledger.write({ accountId: 1, at: 0, kind: 'deposit', currency, cents: 100_000 });
  const place = (order: NewOrder) => placeOrder(service, account, order);
  const getState = () => ({
    held: service.ledger.holdings(1).map(({ quantity }) => quantity),
    pending: service.pendingOrders.length,
    blocked: getInvestSummary(service, account).cash.blockedForStocks,
  });
  // Adds one connected device to the same socket object, so message keys land in told among the
  // event names, in order of sending. Its getJoined gives undefined, which makes tellProgress skip
  // it; otherwise progress events, which carry no message, would break emit.
  const hearMessages = () => {
    const session = { account, customer: service.customers[0] };
    const emit = (_client: unknown, _event: string, { message }: { message: { key: string } }) => void told.push(message.key);
    Object.assign(service.socket, { connections: [{ session, getJoined: () => undefined, emit }] });
  };
  return { service, told, place, getState, hearMessages };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an order by value costs just that value, and selling all of it closes the position', async () => {
  const { service, told, place, getState } = start();
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', value: 250 });
  // 1000 - 250 = 750: the charges are inside the 250, not on top of it.
  expect([service.ledger.wallets(1).GBP?.investPot, getState().pending]).toEqual([750, 0]);
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', quantity: -getState().held[0]! });
  // Each placing sends one 'po'. A fill sends none of its own, only the position event when a
  // holding appears or disappears.
  expect([getState().held, told]).toEqual([[], ['po', 'opened-position', 'po', 'closed-position']]);
});

test('its instrument decides what becomes of an order', async () => {
  const { place, getState } = start();
  await place({ ticker: 'CDNC_EQ', type: 'MARKET', quantity: 2 });
  // Half of 2 is filled at once and the other share stays pending for 3 seconds.
  expect(getState()).toMatchObject({ held: [1], pending: 1 });
  await place({ ticker: 'DUNE_EQ', type: 'MARKET', quantity: 2 });
  expect(getState()).toMatchObject({ held: [1], pending: 2 });
  // Both timers were set at the same faked moment, so one step ends both orders.
  jest.advanceTimersByTime(3000);
  expect(getState()).toEqual({ held: [2, 2], pending: 0, blocked: 0 });
  await expect(place({ ticker: 'ESKR_EQ', type: 'MARKET', quantity: 2 })).rejects.toMatchObject({ body: { code: 'OrderRejected' } });
  // Not awaited, since the answer is held back for a day that the faked clock never reaches. The
  // fill runs before the first await in placeOrder, so its result can be checked right away.
  void place({ ticker: 'FLNT_EQ', type: 'MARKET', quantity: 1 });
  expect(getState()).toMatchObject({ held: [2, 2, 1], pending: 0 });
  const tooDear = { body: { context: { type: 'InsufficientFreeForStocksBuy' } } };
  await expect(place({ ticker: 'ALDR_EQ', type: 'LIMIT', quantity: 1000, limitPrice: 10 })).rejects.toMatchObject(tooDear);
  // Its stop is reached already: it would run at the market.
  await expect(place({ ticker: 'ALDR_EQ', type: 'STOP', quantity: 100, stopPrice: 2 })).rejects.toMatchObject(tooDear);
});

/**
 * Runs while the table below is built, so a currency without a listed stock fails the whole file,
 * not one case.
 */
const small = (currency: string) => listings.find((listing) => listing.currency === currency && listing.type === 'STOCK')!.ticker;

// In whatever currency it is listed and paid, whole or in parts.
test.each([
  ...['GBP', 'GBX', 'USD', 'EUR', 'CHF', 'SEK'].map((listed) => ({ ticker: small(listed), currency: 'GBP' })),
  { ticker: small('USD'), currency: 'USD' },
  { ticker: small('EUR'), currency: 'USD' },
  { ticker: 'CDNC_EQ', currency: 'GBP' },
  { ticker: 'PLMW_EQ', currency: 'GBP' },
])('an order for $ticker books in $currency what was told before, to the penny', async ({ ticker, currency }) => {
  const { service, place } = start();
  // Wherever its market is closed.
  service.market.schedules.getPhase = () => ({ type: 'OPEN', start: 0, end: Infinity });
  const quote = service.market.getPrice(ticker)!;
  // A frozen quote, so that the price told and the price booked can't drift apart, not even over
  // the 3 seconds between two parts.
  service.market.getPrice = () => quote;
  const getPot = () => service.ledger.wallets(1)[currency]!.investPot;
  const whole = ticker === 'PLMW_EQ';
  // The order matters: both purchases come first, so that there are shares for the sales.
  for (const amount of [{ quantity: whole ? 7 : 1.37 }, { value: 33.33 }, { value: -20.01 }, { quantity: whole ? -3 : -0.123456 }]) {
    const isSale = (amount.quantity ?? amount.value ?? 0) < 0;
    const price = quote[isSale ? 'bid' : 'ask'];
    const told = priceOrder({ ticker, currency, price }, amount);
    const before = getPot();
    await place({ ticker, type: 'MARKET', currency, ...amount } as NewOrder);
    // Needed for CDNC_EQ, which books 1.37 as 0.685 now and 0.685 later. The last part is charged
    // as the total for all shares less what is booked already, so rounding twice doesn't cost a
    // penny.
    jest.advanceTimersByTime(3000);
    expect(round(getPot() - before, 2)).toBe(isSale ? told.total : -told.total);
  }
});

test('what is sold by value while its market is closed is promised, and never more than there is', async () => {
  const { service, place, getState } = start();
  let quote = service.market.getPrice('ALDR_EQ')!;
  // Reads the variable at each call, so assigning a new quote later changes the price.
  service.market.getPrice = () => quote;
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', quantity: 10 });
  service.market.schedules.getPhase = () => ({ type: 'CLOSED' }) as never;
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', value: -round(9.5 * quote.bid, 2) });
  // About 9.5 of the 10 shares are promised to the waiting sale, which leaves too few for 5 more.
  await expect(place({ ticker: 'ALDR_EQ', type: 'MARKET', quantity: -5 })).rejects.toMatchObject({ status: 400 });
  // By the morning it has fallen.
  quote = { ...quote, bid: quote.bid / 2 };
  // At half the bid the same value would take about 19 shares; the fill is cut to the 10 that are
  // held.
  fillOrder(service, account, service.pendingOrders[0]!);
  expect(getState()).toEqual({ held: [], pending: 0, blocked: 0 });
});

test('what waits for its market is filled once that opens, whatever its instrument', async () => {
  const { service, place, getState } = start();
  followPrices(service as unknown as Service);
  const quote = service.market.getPrice('CDNC_EQ')!;
  service.market.getPrice = () => quote;
  service.market.schedules.getPhase = () => ({ type: 'CLOSED' }) as never;
  await place({ ticker: 'CDNC_EQ', type: 'MARKET', quantity: 2 });
  expect(getState()).toMatchObject({ held: [], pending: 1 });
  service.market.schedules.getPhase = () => ({ type: 'OPEN', start: 0, end: Infinity });
  service.market.movePrice('CDNC_EQ', quote.ask);
  // Both shares at once: an order that has waited doesn't take the half-now course of its ticker.
  expect(getState()).toMatchObject({ held: [2], pending: 0 });
});

test('an order ends as was chosen, also once its market has opened', async () => {
  const { service, told, place, getState, hearMessages } = start();
  followPrices(service as unknown as Service);
  hearMessages();
  // Taken one by one, in this order. The first has a delay, so it runs at once and fills 2 of 4.
  // The second has none, so it is kept until the closed market opens, and then cancels without
  // buying.
  service.fates.push({ of: 'order', status: 'EXPIRED', part: 0.5, afterMs: 1000 }, { of: 'order', status: 'CANCELLED' });
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', quantity: 4 });
  expect(getState()).toMatchObject({ held: [2], pending: 1 });
  jest.advanceTimersByTime(1000);
  service.market.schedules.getPhase = () => ({ type: 'CLOSED' }) as never;
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', quantity: 4 });
  expect(getState()).toMatchObject({ held: [2], pending: 1 });
  service.market.schedules.getPhase = () => ({ type: 'OPEN', start: 0, end: Infinity });
  service.market.movePrice('ALDR_EQ', 18);
  expect(getState()).toEqual({ held: [2], pending: 0, blocked: 0 });
  expect(told.filter((key) => key.startsWith('pending-order'))).toEqual(['pending-order-expired', 'pending-order-cancelled']);
});

test('who has gone on after an order hears that the rest of it was rejected', async () => {
  const { told, place, hearMessages } = start();
  hearMessages();
  await place({ ticker: 'GRNB_EQ', type: 'MARKET', quantity: 2 });
  // Empties the array in place, because the socket keeps pushing to this very one.
  told.length = 0;
  jest.advanceTimersByTime(3000);
  expect(told).toEqual(['po', 'order-rejected-in-part']);
});

test('what waits is sold, but not bought, for who may only close positions by then', async () => {
  const { service, place, getState } = start();
  const restrictions = { activeCloseOnly: true, closeOnlyReason: 'VERIFICATION_RECHECK' };
  // Restrictions count for LIVE accounts only.
  const live = { ...account, type: 'LIVE' };
  // The copy shares ledger, market and pending orders with the service that places, so only the
  // price follower sees the restricted customer.
  followPrices({ ...service, customers: [{ id: 1, accounts: [live], restrictions }] } as unknown as Service);
  await place({ ticker: 'ALDR_EQ', type: 'MARKET', quantity: 3 });
  await place({ ticker: 'ALDR_EQ', type: 'LIMIT', quantity: 1, limitPrice: 5 });
  await place({ ticker: 'ALDR_EQ', type: 'LIMIT', quantity: -2, limitPrice: 50 });
  service.market.movePrice('ALDR_EQ', 4);
  // At 4 the purchase with limit 5 is reached but rejected, and its blocked money is free again.
  // The sale still waits for 50.
  expect(getState()).toEqual({ held: [3], pending: 1, blocked: 0 });
  service.market.movePrice('ALDR_EQ', 60);
  expect(getState()).toMatchObject({ held: [1], pending: 0 });
});

test('who doesn’t count prices outside the regular hours keeps the value of the last close', () => {
  // New York has just closed.
  jest.setSystemTime(new Date('2026-09-15T19:59:00Z'));
  const { service } = start();
  const ticker = 'ALDR.US_EQ';
  // Written straight to the ledger: 10 shares at 20 are 200.00, with no order or fee involved.
  service.ledger.write({ accountId: 1, at: 0, kind: 'buy', currency: 'GBP', ticker, quantity: 10, price: 20, cents: -20_000 });
  const getValue = (ignoresExtendedHours: boolean) => getInvestSummary(service, { ...account, ignoresExtendedHours }).open.items[0]?.value;
  const atClose = getValue(false)!;
  jest.setSystemTime(new Date('2026-09-15T21:00:00Z'));
  service.market.movePrice(ticker, 100);
  expect(getValue(false)).toBeGreaterThan(2 * atClose);
  // A precision of -1 accepts a difference of less than 5.
  expect(getValue(true)).toBeCloseTo(atClose, -1);
});

// In New York, where the 19th is a Saturday.
test.each([
  ['2026-09-18T15:00:00Z', '2026-09-18T20:00:00Z'],
  ['2026-09-19T12:00:00Z', '2026-09-21T20:00:00Z'],
])('an order for the day that is placed at %s ends at %s, and its customer is told', async (placedAt, endsAt) => {
  jest.setSystemTime(new Date(placedAt));
  const { told, place, getState, hearMessages } = start();
  hearMessages();
  await place({ ticker: 'ALDR.US_EQ', type: 'LIMIT', quantity: 1, limitPrice: 5, timeValidity: 'DAY' });
  // Stops one millisecond short, to show that the order lasts right up to the close. From Saturday
  // noon UTC that is 56 hours, since the day meant is the next one on which the market opens.
  jest.advanceTimersByTime(Date.parse(endsAt) - Date.parse(placedAt) - 1);
  expect([getState().pending, told]).toEqual([1, ['po']]);
  jest.advanceTimersByTime(1);
  // The second 'po' tells that the order has left the pending ones; the message with the reason
  // follows it.
  expect([getState().pending, told]).toEqual([0, ['po', 'po', 'pending-order-expired']]);
});
