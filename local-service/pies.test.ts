/*
 * Runs pies through their whole course on a real ledger and market, with only the clock faked:
 * investing, withdrawing, rebalancing, cancelling, plans and orders that the market refuses. Each
 * test builds its own service with start, lets the action's timers run by advancing the clock, and
 * then compares what showPie, the ledger and the history say. Actions work through setTimeout, so
 * nothing is bought or sold until a test advances the time.
 */
import { Time } from '@/core/util/time';
import { getInvestSummary } from './accountSummaries';
import { type Account, createCustomers } from './customers';
import { createLedger } from './ledger';
import { createMarket } from './market';
import { readPieEvents } from './pieEvents';
import { payFirstDeposit, startPlan } from './piePlans';
import {
  type StoredPie,
  cancelAction,
  movePieCash,
  previewInvest,
  previewRebalance,
  previewWithdraw,
  showPie,
  startAction,
  sum,
} from './pies';
import type { Service } from './service';

const account = { id: 101, customerId: 1, type: 'LIVE', tradingType: 'EQUITY', currencyCode: 'GBP', readyToTrade: true } as Account;
/**
 * Adds up to 10,000, so 100 pounds split without a remainder into 33.34, 33.33 and 33.33.
 */
const thirds = { WRLD_EQ: 3334, GILT_EQ: 3333, ALDR_EQ: 3333 };

function start(targets: StoredPie['targets'] = thirds) {
  // Date.now is picked up here, and so must be the faked one: start has to be called inside a
  // test, after beforeEach has run. With no connections in the socket, the messages about actions
  // go to nobody.
  const service = {
    now: Date.now,
    market: createMarket(1, Date.now),
    ledger: createLedger(),
    pendingOrders: [],
    fates: [],
    endedOrders: [],
    pies: [],
    customers: createCustomers(),
    socket: { connections: [], emitToCustomer: () => {} },
  } as unknown as Service;
  // In cents: every test begins with 2000 pounds outside the pie.
  service.ledger.write({ accountId: account.id, at: 0, kind: 'deposit', currency: 'GBP', cents: 200_000 });
  const pie: StoredPie = { id: 1, accountId: account.id, settings: { name: 'Test', creationDate: '2026-01-01T00:00:00Z' }, targets };
  service.pies.push(pie);
  const show = () => showPie(service, account, pie);
  // Enough for a whole action while markets are open: three orders go out 700 ms apart. It is also
  // the time after which an action that found no open market looks again.
  const finish = () => jest.advanceTimersByTime(Time.MINUTE);
  const invest = (amount: number) => {
    const { buys, usedBucketCash } = previewInvest(service, account, pie, amount, 'BY_TARGETS');
    // Moves in only what the pie's own cash doesn't cover, and does so before the orders start,
    // because a buy can't spend more than the pie holds.
    movePieCash(service, account, pie.id, amount - usedBucketCash);
    startAction(service, account, pie, { type: 'INVEST', orders: buys.map((buy) => ({ ...buy, allShares: false, isSale: false })) });
    return buys;
  };
  const getCash = () => getInvestSummary(service, account).cash;
  return { service, pie, show, finish, invest, getCash };
}

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-05-12T12:00:00Z') }));
afterEach(() => jest.useRealTimers());

test('an investment books what its preview said, while the account as a whole keeps adding up', () => {
  const { service, show, finish, invest, getCash } = start();
  const buys = invest(100);
  expect(buys.map(({ change }) => change)).toEqual([33.34, 33.33, 33.33]);
  // Nothing is held yet, and that is checked before the running action, hence NO_INVESTMENT and
  // not ONGOING_ACTION.
  expect(show()).toMatchObject({
    action: { status: 'PENDING', progress: 0 },
    result: { cash: 100 },
    balanceState: { status: 'NO_INVESTMENT' },
  });
  finish();
  const { instruments, result, action } = show();
  expect(action).toMatchObject({ status: 'DONE', progress: 1 });
  expect(instruments.map((slice) => slice.result.priceAvgInvestedValue)).toEqual([33.34, 33.33, 33.33]);
  expect(result.cash).toBe(0);
  expect(result.priceAvgValue).toBe(sum(instruments.map((slice) => slice.result.priceAvgValue)));
  // The 100 has left the account's free cash and is now shares, with nothing left over in the pie.
  // Moving it there was no deposit, so the net deposit stays at 2000.
  const { investPot, stockInvestment, ppl, pieCash, total } = getCash();
  expect([investPot, stockInvestment, pieCash]).toEqual([1900, 100, 0]);
  expect(total).toBe(sum([1900, 100, ppl]));
  expect(service.ledger.netDeposit(account)).toBe(2000);
});

test('what is held by hand stays apart from the same shares in a pie', () => {
  const { service, finish, invest } = start();
  // Without a pieId the share belongs to the account itself.
  service.ledger.write({
    accountId: account.id,
    at: 0,
    kind: 'buy',
    currency: 'GBP',
    cents: -10_000,
    ticker: 'WRLD_EQ',
    quantity: 1,
    price: 100,
  });
  invest(100);
  finish();
  const [position] = getInvestSummary(service, account, ['WRLD_EQ']).open.items as unknown as Record<string, number>[];
  // The investment is 100 by hand plus the pie's 33.34, while only the share held by hand can be
  // sold.
  expect(position).toMatchObject({ manualInvestment: 100, investment: 133.34, sellableQuantity: 1 });
  expect(position!.quantity).toBeCloseTo(1 + position!.autoInvestQuantity!, 8);
});

test('a withdrawal pays out the cash first, then sells, and nearly all means all', () => {
  const { service, pie, show, finish, invest } = start();
  invest(1000);
  finish();
  movePieCash(service, account, pie.id, 50);
  const { usedBucketCash, sells } = previewWithdraw(service, account, pie, 200, 'BY_TARGETS');
  expect([usedBucketCash, sum(sells.map(({ change }) => change))]).toEqual([50, 150]);
  // Beyond the 50 in cash this needs 96 % of the shares' value, which is over SELL_ALL_THRESHOLD,
  // so every slice is sold whole.
  const everything = previewWithdraw(service, account, pie, 50 + 0.96 * show().result.priceAvgValue, 'BY_TARGETS');
  expect(everything.sells.every(({ allShares }) => allShares)).toBe(true);
  expect(() => previewWithdraw(service, account, pie, 5000, 'BY_TARGETS')).toThrow('400');

  // The preview gives amounts above 0; isSale is what makes startAction turn them negative.
  const orders = everything.sells.map((order) => ({ ...order, isSale: true }));
  // The cash is counted only once the orders are done, so it includes whatever the sales brought
  // by then.
  startAction(service, account, pie, { type: 'WITHDRAW', orders, paysOut: 'everything' });
  finish();
  expect(show()).toMatchObject({ result: { cash: 0, priceAvgValue: 0 }, balanceState: { status: 'NO_INVESTMENT' } });
});

test('rebalancing brings slices back to their targets, and sells what was removed', () => {
  const { service, pie, show, finish, invest } = start();
  invest(1000);
  finish();
  // ALDR_EQ is no longer a target but is still held, so it stays a slice with an expected share of
  // 0 and is sold whole. The other two hold about a third each against a half, so they are only
  // bought.
  pie.targets = { WRLD_EQ: 5000, GILT_EQ: 5000 };
  expect(show().balanceState).toEqual({ status: 'VERY_UNBALANCED', canRebalance: true });
  const { sells, buys } = previewRebalance(service, account, pie);
  expect(sells).toMatchObject([{ ticker: 'ALDR_EQ', allShares: true }]);
  const toOrders = (orders: typeof sells, isSale: boolean) => orders.map((order) => ({ ...order, isSale }));
  // The buys are put first on purpose of the check: the pie has no cash, so they would be rejected
  // if startAction didn't move the sale ahead of them.
  startAction(service, account, pie, { type: 'REBALANCE', orders: [...toOrders(buys, false), ...toOrders(sells, true)] });
  // Refused even without any orders, as the rebalance hasn't run yet.
  expect(() => startAction(service, account, pie, { type: 'INVEST', orders: [] })).toThrow('409');
  finish();
  expect(show()).toMatchObject({ balanceState: { status: 'PERFECTLY_BALANCED' }, instruments: { length: 2 } });
});

test('what is invested while a market is closed waits until that opens', () => {
  jest.setSystemTime(new Date('2026-05-16T12:00:00Z'));
  const { show, finish, invest } = start({ 'BRKL.US_EQ': 5000, WRLD_EQ: 5000 });
  invest(100);
  finish();
  // One of the two orders of 50 is filled even on this Saturday; the other waits with its money in
  // the pie.
  expect(show()).toMatchObject({ action: { status: 'EXECUTING', progress: 0.5 }, result: { cash: 50 } });
  // The timer that was set while nothing could be traded only looks again when it fires; the order
  // goes out one pace later.
  jest.setSystemTime(new Date('2026-05-18T15:00:00Z'));
  finish();
  finish();
  expect(show()).toMatchObject({ action: { status: 'DONE', progress: 1 }, result: { cash: 0 } });
});

test('what was not bought before an action was cancelled waits in the pie', () => {
  const { service, pie, show, invest } = start();
  invest(300);
  // Orders go out every 700 ms, so just the first, of 100.02, is filled. The other two, of 99.99
  // each, leave 199.98.
  jest.advanceTimersByTime(800);
  cancelAction(service, account, pie);
  expect(show()).toMatchObject({ action: null, result: { cash: 199.98, priceAvgInvestedValue: 100.02 } });
});

test("a plan's payment comes on its day, and goes on into the pie", () => {
  const { service, pie, show, finish } = start();
  const recurringPayment = { amount: 60, paymentPeriodicity: 'MONTH', executionDayOfMonth: 13 } as const;
  const plan = {
    endDate: '2030-05-13',
    goal: 5000,
    initialInvestment: 0,
    autoInvestDistributionType: 'BY_TARGETS',
    recurringPayment,
  } as const;
  // The first answer was lost.
  for (let time = 0; time < 2; time++) startPlan(service, account, pie, plan, 'card-4242');
  // The second start stopped the first plan, so one payment and not two is collected below.
  expect(show().settings.recurringPayment).toMatchObject({ active: true, paymentMethodId: 'card-4242' });
  jest.setSystemTime(new Date('2026-05-13T12:00:00Z'));
  pie.plan?.change(recurringPayment);
  finish();
  expect(show().result.priceAvgInvestedValue).toBe(60);
  expect(service.ledger.netDeposit(account)).toBe(2060);
  const later = { amount: 60, paymentPeriodicity: 'TWO_MONTHS', executionDayOfMonth: 31 } as const;
  // Setting the clock runs no timers, so what falls due is booked by way of these calls to the
  // plan.
  const readNext = (day: string) => {
    jest.setSystemTime(new Date(`${day}T12:00:00Z`));
    pie.plan?.change(later);
    return show().settings.recurringPayment?.nextExecutionDate;
  };
  // Day 31 becomes the 30th in a month that is shorter, and returns to the 31st where there is
  // one.
  expect(['2026-05-14', '2026-05-31', '2026-07-31', '2026-09-30'].map(readNext)).toEqual([
    ...['2026-05-31', '2026-07-31', '2026-09-30', '2026-11-30'],
  ]);
  // Three of those four days were paydays: 2060 and three times 60.
  expect(service.ledger.netDeposit(account)).toBe(2240);
  // After its last day nothing comes any more.
  pie.settings.endDate = '2026-11-29';
  readNext('2026-11-30');
  expect(service.ledger.netDeposit(account)).toBe(2240);
  // It stays so in the history, though the plan goes.
  pie.plan = undefined;
  // The oldest event is last. Its type comes from the mark on the entry, not from the plan.
  expect(readPieEvents(service, account, pie).at(-1)).toMatchObject({ type: 'AUTOINVEST_DEPOSIT' });
});

test('a first payment that comes once its plan has ended stays in the account', () => {
  const { service, pie } = start();
  const recurringPayment = { amount: 60, paymentPeriodicity: 'MONTH', executionDayOfMonth: 13 } as const;
  startPlan(service, account, pie, {
    endDate: '2030-05-13',
    goal: 5000,
    initialInvestment: 100,
    autoInvestDistributionType: 'BY_TARGETS',
    recurringPayment,
  });
  // Ending the plan clears it from the pie, and payFirstDeposit returns before it moves the 100
  // when there is none.
  pie.plan?.stop();
  payFirstDeposit(service, account, pie, 'card-4242');
  expect(service.ledger.pieCash(account.id, pie.id)).toBe(0);
});

test.each([
  { ticker: 'ESKR_EQ', status: 'REJECTED', left: 50, event: 'ORDER_REFUSED' },
  { ticker: 'AMOP_EQ', status: 'CANCELLED', left: 50, event: 'ORDER_CANCELLED' },
  { ticker: 'GRNB_EQ', status: 'REJECTED', left: 25, event: 'ORDER_REFUSED' },
])('what the market leaves of an order for $ticker stays in the pie’s history, and its money in the pie', (order) => {
  // Half of the 100 goes to each ticker, so 50 left means that nothing of the order was filled,
  // and 25 that half of it was before the rest was rejected.
  const { service, pie, show, finish, invest } = start({ [order.ticker]: 5000, WRLD_EQ: 5000 });
  invest(100);
  finish();
  expect(show().result.cash).toBe(order.left);
  // A finished action stays on its pie, so its orders can still be read. The ticker under test is
  // the first target and therefore the first order.
  expect(pie.action?.orders[0]?.status).toBe(order.status);
  expect(readPieEvents(service, account, pie).map(({ type }) => type)).toContain(order.event);
});
