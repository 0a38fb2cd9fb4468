import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { cfdTrading } from '@/features/cfd-trading/registerCfdTrading';
import { useMoveFunds } from '@/features/deposits/moveFundsEndpoints';
import { deposits } from '@/features/deposits/registerDeposits';
import { instruments } from '@/features/instruments/registerInstruments';
import { useAdyenPieInitialDepositSubmit, useAdyenSubmit, useAdyenSubmitRecurring } from '@/features/payments/adyenEndpoints';
import { useGetRecurringPayments, useUpdateRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import { payments } from '@/features/payments/registerPayments';
import { useCreateCustomPie } from '@/features/pie-creation/createPieEndpoints';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { useExecutePieInvest } from '@/features/pies/pieOrderEndpoints';
import { useUpdatePieAutoInvest } from '@/features/pies/piePlanEndpoints';
import { UpdatePieAutoInvestPayloadSchema } from '@/features/pies/piePlanSchemas';
import { getAllPies } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import {
  useCreateCfdLimitStopQuantityOrder,
  useCreateCfdMarketQuantityOrder,
  useModifyCfdPositionQuantity,
} from '@/features/trading/cfdOrderEndpoints';
import { createEquityQuantityOrder, createEquityValueOrder } from '@/features/trading/equityOrderEndpoints';
import { trading } from '@/features/trading/registerTrading';
import { useExchangeFunds } from '@/features/wallets/exchangeEndpoints';
import { wallets } from '@/features/wallets/registerWallets';
import { fetchAccountTradingData, useGetCfdAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityPositionManualQuantityForInstrument } from '@/store/account/positions';
import { findTraces, readEvidence } from '@/store/intents/evidence';
import { loadKind } from '@/store/intents/intentKinds';
import type { Intent } from '@/store/intents/intentRecords';
import { switchAccount } from '@/store/session/switchAccount';
import { setUpSession } from '@/store/testing';

// What is taken for a payment whose answer got lost, while others of the customer's are under way.

const session = setUpSession({ features: [cfdTrading, deposits, instruments, payments, pies, trading, wallets] });

type Sent = { ticker?: string; direction?: string; value?: number; amount?: number; [more: string]: unknown };

/** As it is kept from the moment on in which it is sent. Gives what the records say of it. `asItWas`: what these had on record before. */
async function send(kind: string, sent: Sent, asItWas = (id: string) => id) {
  const subject = sent.ticker ? `${sent.ticker}/${sent.direction}` : '';
  const texts = { id: 'lost', accountName: '', what: '', run: '', kind, subject };
  const intent: Intent = { ...texts, ...getSessionStamp(), sent, state: 'sent', at: Date.now() };
  const earlier = await findTraces(intent, await loadKind(kind));
  const earlierIds = earlier!.map(({ id }) => asItWas(id));
  return async (sentBefore = 0) => (await readEvidence({ ...intent, earlierIds, at: intent.at - sentBefore }))?.outcome;
}

const order = { timeValidity: 'GOOD_TILL_CANCEL', enabledExtendedMarketHours: false } as const;
async function buy(ticker: string, value: number) {
  await fetchAccountTradingData();
  const held = getEquityPositionManualQuantityForInstrument(ticker) ?? 0;
  return send('order', { ticker, direction: 'buy', value, total: value, currency: 'GBP', held });
}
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

test('nor for another one that has traded less or more meanwhile, unless several come to just as much', async () => {
  const reads = [await buy('GILT_EQ', 90), await buy('GILT_EQ', 50)];
  for (const value of [20, 30]) {
    expect((await place('GILT_EQ', value)).ok).toBe(true);
    await delay(Time.SECOND);
  }
  expect(await Promise.all(reads.map((read) => read()))).toEqual(['not-done', 'done']);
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
  const path = '/rest/history/v2/transactions';
  for (const status of ['COMPLETED', 'PENDING', 'RETURNED', 'REJECTED']) {
    const body = { data: [{ ...record, status, amount: { amount: 70, currency: 'GBP' } }], hasNext: false };
    await session.service.control('answer', { path, status: 200, body });
    outcomes.push(await read());
  }
  await session.service.control('answer', { path });
  expect(outcomes).toEqual(['done', 'on-its-way', 'unclear', 'not-done']);
});

test('money between accounts that never moves isn’t taken for a deposit of as much', async () => {
  const [from, to] = [102, 101].map((accountId) => ({ accountId, currency: 'GBP', tradingType: accountId === 102 ? 'ISA' : 'EQUITY' }));
  const read = await send('move-funds', { from, to, amountFrom: 30, amountTo: 30 });
  await useAdyenSubmit.execute({ body: { amount: 30, currency: 'GBP', paymentMethod: { testCard: '4242' } } });
  expect(await read()).toBe('not-done');
  await useMoveFunds.execute({ body: { accountIdFrom: 102, accountIdTo: 101, amountFrom: 30, amountTo: 30 } });
  expect(await read()).toBe('done');
});

test('nor an exchange for one into another currency', async () => {
  const exchange = { potType: 'invest', fromCurrency: 'GBP', fromAmount: 20, toAmount: 25, side: 'from' } as const;
  const read = await send('exchange', { ...exchange, toCurrency: 'USD' });
  const sell = (toCurrency: string) =>
    useExchangeFunds.execute({ path: { potType: 'invest' }, body: { fromCurrency: 'GBP', toCurrency, fromAmount: 20 } });
  await sell('EUR');
  expect(await read()).toBe('not-done');
  await delay(Time.SECOND);
  await sell('USD');
  expect(await read()).toBe('done');
});

test('a deposit that never arrives isn’t taken for the first one of a pie’s plan', async () => {
  const recurringPayment = { amount: 50, paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 } as const;
  const plan = { endDate: '2040-01-01', autoInvestDistributionType: 'SELF_BALANCING', goal: 10_000, recurringPayment } as const;
  const body = { name: 'Savings', instrumentShares: { WRLD_EQ: 1 }, initialInvestment: 60, ...plan };
  const pie = await useCreateCustomPie.execute({ body });
  if (!pie.ok) throw new Error('No pie');
  const read = await send('deposit', { ...deposit, amount: 60 });
  const orders = [await buy('WRLD_EQ', 60), await buy('WRLD_EQ', 61)];
  const paid = await useAdyenPieInitialDepositSubmit.execute({
    path: { pieId: pie.data.id },
    body: { paymentMethod: { testCard: '4242' } },
  });
  expect(paid.ok).toBe(true);
  expect(await read()).toBe('not-done');
  // Nor is an order for what it buys.
  await delay(Time.SECOND);
  expect(await Promise.all(orders.map((read) => read()))).toEqual(['unclear', 'unclear']);
  await place('WRLD_EQ', 60);
  expect(await orders[0]!()).toBe('done');
});

test('of a change of what is collected, the payment itself tells whether it was made', async () => {
  const terms = { currency: 'GBP', periodicity: 'MONTH', executionDayOfMonth: 28 } as const;
  await useAdyenSubmitRecurring.execute({
    body: { paymentDetails: { ...terms, amount: 40 }, selectedRecurringDetailReference: 'card-4242' },
  });
  const list = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  const { id } = list.ok ? list.data.find(({ amount }) => amount === 40)! : { id: 0 };
  const change = (amount: number) => ({ ...terms, amount, paymentMethodId: 'card-4242', paymentProviderId: 1 });
  const reads = [await send('recurring-change', { id, wanted: change(60) }), await send('recurring-change', { id, wanted: change(70) })];
  const readAll = () => Promise.all(reads.map((read) => read()));
  expect(await readAll()).toEqual(['not-done', 'not-done']);
  expect((await useUpdateRecurringPayment.execute({ path: { id }, body: change(60) })).ok).toBe(true);
  expect(await readAll()).toEqual(['done', 'unclear']);
});

test('of a change of a plan, its pie', async () => {
  await fetchAllPies(true);
  const pie = getAllPies().find(({ settings }) => settings.recurringPayment)!;
  const { endDate, autoInvestDistributionType, recurringPayment } = pie.settings;
  const plan = UpdatePieAutoInvestPayloadSchema.parse({
    endDate,
    autoInvestDistributionType,
    recurringPayment: { ...recurringPayment, amount: 170 },
  });
  const read = await send('pie-plan', { pieId: pie.id, plan });
  expect(await read()).toBe('not-done');
  expect((await useUpdatePieAutoInvest.execute({ path: { pieId: pie.id }, body: plan })).ok).toBe(true);
  expect(await read()).toBe('done');
});

test('what never arrived at a pie isn’t taken for what another device has put there later', async () => {
  await fetchAllPies(true);
  const { id: pieId, instruments } = getAllPies().find(({ instruments }) => instruments.length > 0)!;
  const read = await send('pie-action', { pieId, type: 'INVEST', amount: 30 });
  const body = { amount: 30, orders: [{ ticker: instruments[0]!.ticker, change: 30 }] };
  expect((await useExecutePieInvest.execute({ path: { pieId }, query: { distributionType: 'SELF_BALANCING' }, body })).ok).toBe(true);
  ServerTime.adjust(Date.now());
  expect([await read(), await read(20 * Time.SECOND)]).toEqual(['done', 'unclear']);
});

test.each([
  [1302, 'EUR'],
  [1304, 'GBP'],
])('in account %d, which has a history of its own, a deposit is found there', async (accountId, currency) => {
  await session.logIn('lena@example.com');
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId, sourceUI: 'more' });
  const path = '/rest/history/v2/transactions';
  await session.service.control('answer', { path, status: 200, body: { data: [], hasNext: false } });
  const sent = { amount: 40, currency };
  const read = await send('deposit', sent);
  expect(await read()).toBe('not-done');
  expect((await useAdyenSubmit.execute({ body: { ...sent, paymentMethod: { testCard: '4242' } } })).ok).toBe(true);
  expect(await read()).toBe('done');
  await session.service.control('answer', { path });
});

test('a CFD order that never arrives isn’t taken for one that was waiting, nor for a change of another position', async () => {
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 1302, sourceUI: 'more' });
  const order = { ticker: 'GAS', direction: 'buy', quantity: 300 };
  const open = (quantity: number) =>
    useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'GAS', quantity, targetPrice: 2.6 } });
  expect((await useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker: 'GAS', quantity: 300, targetPrice: 2 } })).ok).toBe(true);
  const position = await open(100);
  if (!position.ok) throw new Error('No position');
  const { positionId } = position.data;
  const read = await send('cfd-order', order);
  const readChange = await send('cfd-order', { ...order, position: { positionId, quantity: 100 } });
  await session.service.control('price', { ticker: 'GAS', price: 1.9 });
  await delay(Time.SECOND);
  expect([await read(), await readChange()]).toEqual(['unclear', 'not-done']);
  await open(300);
  expect([await read(), await readChange()]).toEqual(['done', 'not-done']);
});

test('nor for a part of an old position that another device has closed later', async () => {
  await session.logIn('bruno@example.com');
  const summary = await useGetCfdAccountTradingData.execute({ body: [] });
  if (!summary.ok || summary.data?.category !== 'cfd') throw new Error('No positions');
  const { code: ticker, positionId, quantity } = summary.data.open.items.find((each) => each.quantity > 0)!;
  const part = quantity / 2;
  const read = await send('cfd-order', { ticker, direction: 'sell', quantity: part, position: { positionId, quantity } });
  expect((await useModifyCfdPositionQuantity.execute({ path: { id: positionId }, body: { quantity: -part, targetPrice: 1 } })).ok).toBe(
    true,
  );
  ServerTime.adjust(Date.now());
  expect([await read(), await read(20 * Time.SECOND)]).toEqual(['done', 'unclear']);
});
