/*
 * Drives card payments through a hand-made service and checks the spending pot, cashback and
 * round-ups they leave behind. Each test begins with setUp, which puts a deposit into the pot and
 * returns short helpers bound to that account, so no two tests share a ledger. Timers are faked,
 * so a pending payment changes only when the test itself completes or reverts it.
 */
import { completePayment, getCardBook, getInvested, getSpendingPot, getSpent, payByCard, revertPayment } from './cardPayments';
import { createCustomers } from './customers';
import { createLedger } from './ledger';
import { createMarket } from './market';
import type { Service } from './service';

const merchant = { name: 'Orrin Coffee', category: 'RESTAURANTS', address: '' } as const;

function setUp(toSpend: number) {
  const service = {
    now: Date.now,
    market: createMarket(1, Date.now),
    ledger: createLedger(),
    pendingOrders: [],
    pies: [],
    fates: [],
    customers: createCustomers(),
    socket: { connections: [], emitToCustomer: () => {} },
  } as unknown as Service;
  const account = service.customers[0]!.accounts[0]!;
  service.pies.push({
    id: 9,
    accountId: account.id,
    settings: { name: 'Sea', creationDate: '2026-01-01T00:00:00Z' },
    targets: { WRLD_EQ: 10_000 },
  });
  service.ledger.write({ accountId: account.id, at: 0, kind: 'deposit', currency: 'GBP', cents: toSpend * 100, pot: 'spending' });
  const switchOn = (multiplier: number, limitAmount?: number) =>
    getCardBook(service, account).settings.push({ id: 1, pieId: 9, multiplier, limitAmount, enabled: true, type: 'SPARE_CHANGE' });
  const pay = (amount: number, rest = {}) => payByCard(service, account, { cardId: 1, amount, merchant, ...rest });
  return { service, account, switchOn, pay, getPot: () => getSpendingPot(service, account, 'GBP') };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what was spent has left the pot, whatever became of a payment, and what came back is there again', () => {
  const { service, account, pay, getPot } = setUp(100);
  pay(30);
  const held = pay(20, { status: 'PENDING' });
  pay(500);
  pay(10, { type: 'REFUND' });
  pay(5, { type: 'CARD_VERIFICATION' });
  // The declined 500 and the verification move nothing: 100 − 30 − 20 + 10 is 60, and 0.15 is
  // cashback on the completed 30. A refund doesn't lower what was spent.
  expect([getSpent(service, account), getPot()]).toEqual([50, 60.15]);
  revertPayment(service, account, held, 'MERCHANT_CANCELLED');
  revertPayment(service, account, held, 'MERCHANT_CANCELLED');
  expect([getSpent(service, account), getPot()]).toEqual([30, 80.15]);
  // A pending refund is in the pot at once, so reverting it takes the 40 out again.
  revertPayment(service, account, pay(40, { type: 'REFUND', status: 'PENDING' }), 'MERCHANT_CANCELLED');
  expect(getPot()).toBe(80.15);
});

test('no more comes back in a month than its limit', () => {
  const { pay } = setUp(10_000);
  // 400 would earn 2, but after 14.50 only 0.50 is left of 15.
  expect([pay(2900), pay(400), pay(200)].map(({ cashback }) => cashback?.amount)).toEqual([14.5, 0.5, undefined]);
});

test('a payment is rounded up once, with what is there and within the month’s limit', () => {
  const { service, account, pay, switchOn, getPot } = setUp(10);
  switchOn(5, 4);
  const payment = pay(4.2, { status: 'PENDING' });
  expect(payment.roundUp).toBeNull();
  completePayment(service, account, payment);
  completePayment(service, account, payment);
  // 5 × 0.80, all that the month allows.
  expect(payment.roundUp).toMatchObject({ amount: 4, pieId: 9 });
  pay(0.5);
  expect(getInvested(service, account, 1)).toBe(4);

  const poor = setUp(5);
  poor.switchOn(10);
  poor.pay(4.4);
  // 10 × 0.60 was wanted, but the pot holds 0.60 and 0.02 of cashback.
  expect(getInvested(poor.service, poor.account, 1)).toBe(0.62);
  // The first pot: 10 − 4.20 + 0.02 − 4 − 0.50.
  expect([poor.getPot(), getPot()]).toEqual([0, 1.32]);
});
