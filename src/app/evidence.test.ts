import { getSessionStamp } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { deposits } from '@/features/deposits/registerDeposits';
import { instruments } from '@/features/instruments/registerInstruments';
import { useAdyenSubmit } from '@/features/payments/adyenEndpoints';
import { payments } from '@/features/payments/registerPayments';
import { createEquityQuantityOrder, createEquityValueOrder } from '@/features/trading/equityOrderEndpoints';
import { trading } from '@/features/trading/registerTrading';
import { findTraces, readEvidence } from '@/store/intents/evidence';
import { loadKind } from '@/store/intents/intentKinds';
import type { Intent } from '@/store/intents/intentRecords';
import { setUpSession } from '@/store/testing';

// What is taken for a payment whose answer got lost, while others of the customer's are under way.

const session = setUpSession({ features: [deposits, instruments, payments, trading] });

type Sent = { ticker?: string; direction?: string; value?: number; amount?: number; [more: string]: unknown };

/** As it is kept from the moment on in which it is sent. Gives what the records say of it. `asItWas`: what these had on record before. */
async function send(kind: string, sent: Sent, asItWas = (id: string) => id) {
  const subject = sent.ticker ? `${sent.ticker}/${sent.direction}` : '';
  const texts = { id: 'lost', accountName: '', what: '', run: '', kind, subject };
  const intent: Intent = { ...texts, ...getSessionStamp(), sent, state: 'sent', at: Date.now() };
  const earlier = await findTraces(intent, await loadKind(kind));
  const earlierIds = earlier!.map(({ id }) => asItWas(id));
  return async () => (await readEvidence({ ...intent, earlierIds }))?.outcome;
}

const order = { timeValidity: 'GOOD_TILL_CANCEL', enabledExtendedMarketHours: false } as const;
const buy = (ticker: string, value: number) => send('order', { ticker, direction: 'buy', value, total: value, currency: 'GBP' });
const place = (instrumentCode: string, value: number) =>
  createEquityValueOrder.execute({ body: { ...order, orderType: 'MARKET', instrumentCode, currency: 'GBP', value } });

test('an order that never arrives isn’t taken for an earlier one whose price has come', async () => {
  const limit = { ...order, orderType: 'LIMIT', instrumentCode: 'ALDR_EQ', currencyCode: 'GBP', quantity: 5, limitPrice: 18 } as const;
  expect((await createEquityQuantityOrder.execute({ body: limit })).ok).toBe(true);
  const read = await buy('ALDR_EQ', 90);
  expect(await read()).toBe('not-done');
  await session.service.control('price', { ticker: 'ALDR_EQ', price: 17.7 });
  await delay(Time.SECOND);
  expect(await read()).toBe('not-done');
  await place('ALDR_EQ', 90);
  expect(await read()).toBe('done');
});

test('nor for the rest of one that is filled in parts', async () => {
  expect((await place('CDNC_EQ', 100)).ok).toBe(true);
  const read = await buy('CDNC_EQ', 50);
  await delay(4 * Time.SECOND);
  expect(await read()).toBe('not-done');
});

test('nor for one that waits for just as much, once a part of that has come', async () => {
  const limit = { ...order, orderType: 'LIMIT', instrumentCode: 'ALDR_EQ', currencyCode: 'GBP', quantity: 3, limitPrice: 15 } as const;
  expect((await createEquityQuantityOrder.execute({ body: limit })).ok).toBe(true);
  const same = { ticker: 'ALDR_EQ', direction: 'buy', quantity: 3, targetPrice: 15, total: 45, currency: 'GBP' };
  const read = await send('order', same, (id) => id.replace(/^(waiting.*)\/3$/, '$1/4'));
  expect(await read()).toBe('not-done');
  await createEquityQuantityOrder.execute({ body: limit });
  expect(await read()).toBe('done');
});

const deposit = { amount: 100, currency: 'GBP' } as const;
const pay = (testCard: string) => useAdyenSubmit.execute({ body: { ...deposit, paymentMethod: { testCard } } });

test('a deposit that never arrives isn’t taken for an equal one that was on its way', async () => {
  const { depositPayments } = await import('@/features/deposits/paying/depositPayments');
  const first = await depositPayments.attempt(
    deposit,
    () => true,
    (press) => press.send(() => pay('3063')),
  );
  expect(first).toMatchObject({ ok: true, data: { resultCode: 'Pending' } });
  const read = await send('deposit', deposit);
  expect(await read()).toBe('not-done');
  await delay(4 * Time.SECOND);
  expect(await read()).toBe('not-done');
  await pay('4242');
  expect(await read()).toBe('done');
});

test('a deposit is paid only where the history says so', async () => {
  const read = await send('deposit', { ...deposit, amount: 70 });
  const record = { date: new Date().toISOString(), detailsPath: 'transactions/9', heading: { key: 'history.record.deposit' } };
  const outcomes = [];
  for (const status of ['COMPLETED', 'PENDING', 'RETURNED', 'REJECTED']) {
    const body = { data: [{ ...record, status, amount: { amount: 70, currency: 'GBP' } }], hasNext: false };
    await session.service.control('answer', { path: '/rest/history/v2/transactions', status: 200, body });
    outcomes.push(await read());
  }
  expect(outcomes).toEqual(['done', 'on-its-way', 'unclear', 'not-done']);
});
