import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { connectWebSocket, disconnectWebSocket } from '@/core/socket/connection';
import { localStorageEngine } from '@/core/storage/localStorageEngine';
import { floor, round } from '@/core/util/rounding';
import { getSessionStamp } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { wallets } from '@/features/wallets/registerWallets';
import { getWalletsByCurrency } from '@/features/wallets/walletsSlice';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getPendingOrders } from '@/store/account/pendingOrders';
import { getPositions } from '@/store/account/positions';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, pressButton, renderInApp, setUpSession } from '@/store/testing';
import {
  createEquityQuantityOrder,
  createEquityValueOrder,
  useCancelEquityQuantityPendingOrder,
  useGetEquityQuantityOrderLimits,
} from './equityOrderEndpoints';
import { selectEquityTicket } from './equityTradeSelectors';
import { type OpenEquityTrade, equityTradeSlice } from './equityTradeSlice';
import { openEquityTradeScreen } from './openEquityTradeScreen';
import { getOrderState, orderSlice } from './place-order/orderMachine';
import { findNewWaitingOrder } from './place-order/sentOrder';
import { trading } from './registerTrading';
import { closeTradeAndReviewScreens } from './review-order/closeTradeAndReviewScreens';

const session = setUpSession({ features: [instruments, wallets, trading] });
const { setValue, setQuantity, reviewOrder, createOrder, setIsValueOrderSelectedFromDropdown, setLimitPrice, setOrderType } =
  equityTradeSlice.actions;
const orders = '/rest/v1/equity/value-order';
const byQuantity = '/rest/public/v2/equity/order';

const getTicket = () => getReduxState(selectEquityTicket);
const getPhase = () => getOrderState().phase;
const getHeldQuantity = (ticker: string) =>
  getPositions({ sorted: false }).reduce((sum, { code, quantity }) => (code === ticker ? sum + quantity : sum), 0);
const reach = (phase: string) => waitFor(() => expect(getPhase()).toBe(phase));

/** What the service says that the account has. */
async function getAccount(ticker: string) {
  await fetchAccountTradingData();
  return { free: getEquityInvestPotFreeFunds()!, held: getHeldQuantity(ticker), pending: getPendingOrders({ sorted: false }).length };
}

async function openTicket(options: Partial<OpenEquityTrade> & { ticker: string }) {
  // One that is closing would be taken for the new one, which hears nothing until it is there.
  await waitFor(() => expect(screen.queryByTestId('screen-equityTrade')).toBeNull());
  openEquityTradeScreen({ direction: 'buy', sourceUI: 'test', ...options });
  await waitFor(() => expect(getTicket()?.ticker).toBe(options.ticker));
  await screen.findByTestId('screen-equityTrade');
}

async function review(ticker: string, value = 50) {
  await openTicket({ ticker });
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(value));
  dispatch(reviewOrder());
  await reach('reviewing');
}

async function placeLimitOrder(ticker: string) {
  await openTicket({ ticker, initialTab: 'LIMIT' });
  dispatch(setQuantity(2));
  dispatch(setLimitPrice(5));
  dispatch(reviewOrder());
  await reach('reviewing');
  dispatch(createOrder());
  await reach('placed');
}

async function pressOK() {
  await delay(450);
  fireEvent.click(screen.getAllByRole('button', { name: 'OK' }).at(-1)!);
}

const leave = async () => {
  closeTradeAndReviewScreens();
  await waitFor(() => expect(getTicket()).toBeUndefined());
};

beforeEach(() => {
  renderInApp(<></>);
  // Some of these are volatile, and the customer knows.
  dispatch(prefsSlice.actions.set({ type: 'customer', key: 'volatilityConsentTimestamp', value: Date.now() }));
});
afterEach(leave);

test.each([
  { name: 'filled before the answer', ticker: 'ALDR_EQ', phases: ['done'], status: 'FILLED', paid: 50 },
  { name: 'filled in two parts', ticker: 'CDNC_EQ', phases: ['placed', 'done'], status: 'FILLED', paid: 50 },
  { name: 'filled in part, then rejected', ticker: 'GRNB_EQ', phases: ['placed', 'done'], status: 'REJECTED', paid: 25 },
  { name: 'filled after a while', ticker: 'DUNE_EQ', phases: ['placed', 'done'], status: 'FILLED', paid: 50 },
])('an order $name is told as it is booked', async ({ ticker, phases, status, paid }) => {
  const before = await getAccount(ticker);
  await review(ticker);
  expect(getOrderState().order).toMatchObject({ ticker, value: 50, costs: { total: 50 } });
  dispatch(createOrder());
  dispatch(createOrder());
  for (const phase of phases) await reach(phase);
  const after = await getAccount(ticker);
  expect(getOrderState().progress?.orderStatus).toBe(status);
  expect(round(before.free - after.free, 2)).toBe(paid);
  // The account may tell of the last part a moment before the order's own message does.
  const getFilled = () => getOrderState().fills.reduce((sum, { filledQuantity }) => sum + filledQuantity, 0);
  await waitFor(() => expect(getFilled()).toBeCloseTo(after.held - before.held, 6));
  expect(after.pending).toBe(before.pending);
});

test.each<{ name: string; end: Omit<AssetOrderProgress, 'orderId'>; isInferred: boolean; shown: RegExp }>([
  { name: 'that nobody told of', end: { orderStatus: 'FILLED', filledValue: 50 }, isInferred: true, shown: /^Bought£50\.00$/ },
  {
    name: 'whose price nobody told',
    end: { orderStatus: 'FILLED', filledQuantity: 0.235, filledValue: 50 },
    isInferred: true,
    shown: /^Bought0\.235 shares£50\.00$/,
  },
  {
    name: 'whose message was lost between two others',
    end: { orderStatus: 'FILLED', filledQuantity: 0.05, price: 212, filledValue: 50 },
    isInferred: false,
    shown: /^Bought£50\.00$/,
  },
  {
    name: 'that was told twice',
    end: { orderStatus: 'FILLED', filledQuantity: 0.135, price: 212, filledValue: 50 },
    isInferred: false,
    shown: /^Bought0\.235 shares/,
  },
  { name: 'that the order’s end no longer names', end: { orderStatus: 'CANCELLED' }, isInferred: false, shown: /^Bought0\.1 share/ },
])('a part $name is on the receipt all the same', async ({ end, isInferred, shown }) => {
  await review('CDNC_EQ');
  const { sendingStarted, progressed } = orderSlice.actions;
  const hear = (progress: Omit<AssetOrderProgress, 'orderId'>, isInferred: boolean) =>
    dispatch(progressed({ progress: { orderId: '1', ...progress }, isInferred, now: Date.now() }));
  dispatch(sendingStarted(Date.now()));
  hear({ orderStatus: 'PARTIALLY_FILLED', filledQuantity: 0.1, price: 210 }, false);
  hear(end, isInferred);
  hear(end, isInferred);
  await waitFor(() => expect(screen.getByRole('alert').textContent).toMatch(shown));
});

test('a screen reader hears what the ticket and its receipt are for', async () => {
  await openTicket({ ticker: 'ALDR_EQ' });
  expect(await screen.findByLabelText('Buy Alder & Finch Foods')).toBeTruthy();
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(50));
  dispatch(reviewOrder());
  expect(await screen.findByLabelText('Check your order')).toBeTruthy();
});

test('who types on while the order is checked reviews what they see', async () => {
  await openTicket({ ticker: 'ALDR_EQ' });
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(50));
  await session.service.control('delay', { path: `${orders}/validate`, ms: 1500 });
  dispatch(reviewOrder());
  await delay(500);
  dispatch(setValue(70));
  await reach('reviewing');
  expect(getOrderState().order).toMatchObject({ value: 70, costs: { total: 70 }, request: { payload: { value: 70 } } });
  await session.service.control('delay', { path: `${orders}/validate`, ms: 0 });
});

test('who goes on to another tab while the order is checked reviews none that lacks its price', async () => {
  await openTicket({ ticker: 'ALDR_EQ' });
  dispatch(setIsValueOrderSelectedFromDropdown(false));
  dispatch(setQuantity(2));
  const check = holdAnswer(`${byQuantity}/validate`);
  dispatch(reviewOrder());
  await check.isHeld();
  dispatch(setOrderType('LIMIT'));
  check.letThrough();
  await reach('editing');
  expect(screen.queryByTestId('screen-reviewEquityOrder')).toBeNull();
  dispatch(setLimitPrice(5));
  dispatch(reviewOrder());
  await reach('reviewing');
  expect(getOrderState().order).toMatchObject({ type: 'LIMIT', quantity: 2, targetPrice: 5 });
});

test('a refused order moves nothing, and may be sent again', async () => {
  const before = await getAccount('ESKR_EQ');
  await review('ESKR_EQ');
  dispatch(createOrder());
  expect(await screen.findByText(/Nothing was bought or sold/)).toBeTruthy();
  await pressOK();
  expect(getPhase()).toBe('refused');
  expect(await getAccount('ESKR_EQ')).toEqual(before);
});

test('who may only sell is told so in place of a ticket to buy, and gets the one to sell', async () => {
  const path = '/rest/trading/v1/customers/close-only-reason';
  await session.service.control('answer', { path, status: 200, body: 'RISK_TOLERANCE' });
  await useGetCustomerCloseOnlyReason.execute({}, { staleAfterMs: 0 });
  openEquityTradeScreen({ direction: 'buy', sourceUI: 'test', ticker: 'CDNC_EQ' });
  expect(await screen.findByText(/You can’t buy for now/)).toBeTruthy();
  expect(getTicket()).toBeUndefined();
  await pressButton('Got it');
  await openTicket({ ticker: 'CDNC_EQ', direction: 'sell' });
  await session.service.control('answer', { path });
  useGetCustomerCloseOnlyReason.reset();
});

test('what the service says against an order is told with its figures', async () => {
  await openTicket({ ticker: 'ALDR_EQ' });
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(50));
  const limit = { limitPrice: 5, instrumentCurrency: 'GBP', pricePrecision: 2 };
  for (const [type, context, text, button] of [
    ['MinValueExceeded', { minValue: 60 }, /at least £60/, 'OK'],
    ['MinValueExceeded', {}, /below the minimum/, 'OK'],
    ['InsufficientFreeForStocksBuyLimitOrder', limit, /for this order at £5.00/, 'Cancel'],
    ['InsufficientFreeForStocksBuyLimitOrder', {}, /free cash for this order$/, 'Cancel'],
    ['MaxBuyQuantityExceeded', { max: 1.5 }, /at most 1.5 of this/, 'OK'],
    ['MaxBuyQuantityExceeded', {}, /above the maximum/, 'OK'],
    ['ExtendedHoursTradingNotAllowed', {}, /it will run in the regular hours/, 'OK'],
  ] as const) {
    const body = { code: 'BusinessException', context: { type, ...context } };
    await session.service.control('answer', { path: `${orders}/validate`, status: 400, body });
    dispatch(reviewOrder());
    await screen.findByText(text);
    await delay(450);
    fireEvent.click(screen.getAllByRole('button', { name: button }).at(-1)!);
    await waitFor(() => expect(screen.queryByText(text)).toBeNull());
    await reach('editing');
  }
  await session.service.control('answer', { path: `${orders}/validate` });
});

/** Another device of the same customer. */
const buyElsewhere = (quantity: number) =>
  createEquityQuantityOrder.execute({
    body: {
      instrumentCode: 'ALDR_EQ',
      currencyCode: 'GBP',
      orderType: 'MARKET',
      quantity,
      timeValidity: 'GOOD_TILL_CANCEL',
      enabledExtendedMarketHours: false,
    },
  });

test.each([
  {
    name: 'by value',
    path: orders,
    status: 500,
    set: () => [setIsValueOrderSelectedFromDropdown(true), setValue(50)],
    shown: /^\d.* shares$/,
  },
  {
    name: 'by quantity',
    path: byQuantity,
    status: 503,
    set: () => [setIsValueOrderSelectedFromDropdown(false), setQuantity(2)],
    shown: /^£3\d\.\d\d$/,
  },
  {
    name: 'that waits',
    path: byQuantity,
    status: 500,
    options: { initialTab: 'LIMIT' as const },
    set: () => [setQuantity(2), setLimitPrice(5)],
    shown: 'Order placed',
  },
])('an order $name that is done is told so, though the service answers with a failure', async ({ path, status, options, set, shown }) => {
  await openTicket({ ticker: 'ALDR_EQ', ...options });
  set().forEach((action) => dispatch(action));
  dispatch(reviewOrder());
  await reach('reviewing');
  await session.service.control('lose-answer', { path, status });
  dispatch(createOrder());
  await buyElsewhere(0.5);
  expect(await within(screen.getByTestId('screen-reviewEquityOrder')).findByText(shown, {}, { timeout: 60_000 })).toBeTruthy();
  await session.service.control('lose-answer', { path });
});

test('an order that went far below its limit is found again, though its answer is lost', async () => {
  await openTicket({ ticker: 'ALDR_EQ', initialTab: 'LIMIT' });
  dispatch(setQuantity(2));
  dispatch(setLimitPrice(30));
  dispatch(reviewOrder());
  await reach('reviewing');
  await session.service.control('fate', { of: 'order', status: 'FILLED', afterMs: 1 });
  await session.service.control('lose-answer', { path: byQuantity, status: 500 });
  dispatch(createOrder());
  await reach('done');
  expect(getOrderState().progress).toMatchObject({ orderStatus: 'FILLED', filledQuantity: 2 });
  await session.service.control('lose-answer', { path: byQuantity });
});

test('the receipt is of one’s own order, whatever another device buys before the answer comes', async () => {
  await review('ALDR_EQ');
  const answer = holdAnswer(orders);
  dispatch(createOrder());
  await answer.isHeld();
  await buyElsewhere(0.5);
  expect(getPhase()).toBe('sending');
  answer.letThrough();
  await reach('done');
  expect(getOrderState().progress).toMatchObject({ filledValue: 50 });
});

test('a review that finds the order placed by another tab doesn’t offer it again', async () => {
  await review('ALDR_EQ', 37);
  const stamp = getSessionStamp();
  const sent = { ticker: 'ALDR_EQ', direction: 'buy', value: 37, currency: 'GBP', total: 37 };
  const record = { id: 'other-tab', kind: 'order', subject: 'ALDR_EQ/buy', ...stamp, accountName: '', what: 'The other tab’s', sent };
  await localStorageEngine.set('intents', [{ ...record, run: 'other', state: 'sent', at: Date.now(), earlierIds: [] }]);
  const order = { instrumentCode: 'ALDR_EQ', currency: 'GBP', orderType: 'MARKET', value: 37, timeValidity: 'GOOD_TILL_CANCEL' } as const;
  await createEquityValueOrder.execute({ body: { ...order, enabledExtendedMarketHours: false } });
  const send = jest.spyOn(createEquityValueOrder, 'execute');
  dispatch(createOrder());
  await screen.findByText('The other tab’s');
  await waitFor(() => expect(getTicket()).toBeUndefined());
  expect([send.mock.calls, screen.queryByText(/wasn’t done/)]).toEqual([[], null]);
  send.mockRestore();
  await pressOK();
});

test('who leaves an order on its way is told what became of it, before they send another, and it counts as a trade', async () => {
  const events: string[] = [];
  const stop = amplitudeArch.on('logEvent', ({ name }) => void events.push(name));
  // Long enough for the next ticket to be there first, also on a busy machine.
  await session.service.control('delay', { path: orders, ms: 5000 });
  await review('ALDR_EQ');
  const send = jest.spyOn(createEquityValueOrder, 'execute');
  dispatch(createOrder());
  await waitFor(() => expect(send).toHaveBeenCalled());
  await delay(300);
  await leave();
  await session.service.control('delay', { path: orders, ms: 0 });
  await openTicket({ ticker: 'ALDR_EQ' });
  dispatch(setValue(50));
  dispatch(reviewOrder());
  expect(await screen.findByText('Purchase of Alder & Finch Foods, £50.00')).toBeTruthy();
  expect(await screen.findByText('It went through.')).toBeTruthy();
  await waitFor(() => expect(events.filter((name) => name === 'ad-track-trade')).toHaveLength(1));
  stop();
  await pressOK();
  await reach('editing');
});

test('who leaves an order that waits for its price is told so, though they have cancelled another like it since', async () => {
  await placeLimitOrder('ALDR_EQ');
  const id = getOrderState().progress!.orderId;
  await leave();
  await openTicket({ ticker: 'ALDR_EQ', initialTab: 'LIMIT' });
  dispatch(setQuantity(2));
  dispatch(setLimitPrice(5));
  dispatch(reviewOrder());
  await reach('reviewing');
  const answer = holdAnswer(byQuantity);
  dispatch(createOrder());
  await answer.isHeld();
  await leave();
  await useCancelEquityQuantityPendingOrder.execute({ path: { id } });
  answer.letThrough();
  expect(await screen.findByText('The order is placed, and runs as soon as it can.')).toBeTruthy();
  await pressOK();
});

test('who has left an order reads what became of it before its answer came', async () => {
  await review('GRNB_EQ');
  const answer = holdAnswer(orders);
  dispatch(createOrder());
  await answer.isHeld();
  await leave();
  await delay(3500);
  answer.letThrough();
  expect(await screen.findByText('Only £25.00 of it went through.')).toBeTruthy();
  await waitFor(() => expect(getPendingOrders({ sorted: false }).filter(({ code }) => code === 'GRNB_EQ')).toEqual([]));
  await pressOK();
});

test('without the socket the answer and the account tell enough', async () => {
  await review('ALDR_EQ');
  disconnectWebSocket();
  dispatch(createOrder());
  await reach('done');
  expect(getOrderState().progress).toMatchObject({ orderStatus: 'FILLED', filledValue: 50 });
  connectWebSocket();
});

test('an order whose end nobody told of is told as the account’s history has it', async () => {
  await review('GRNB_EQ');
  dispatch(createOrder());
  await waitFor(() => expect(getOrderState().progress?.orderStatus).toBe('PARTIALLY_FILLED'));
  disconnectWebSocket();
  await waitFor(async () => {
    await fetchAccountTradingData();
    expect(getOrderState().progress).toMatchObject({ orderStatus: 'REJECTED', filledValue: 25, progress: 0.5 });
  });
  expect(await screen.findByText('The rest was rejected')).toBeTruthy();
  connectWebSocket();
});

test('what an order just before was filled for isn’t told of the next one', async () => {
  for (const isLost of [false, true]) {
    await review('GRNB_EQ');
    if (isLost) disconnectWebSocket();
    dispatch(createOrder());
    await waitFor(async () => {
      await fetchAccountTradingData();
      expect(getPhase()).toBe('done');
    });
    expect(getOrderState().progress).toMatchObject({ orderStatus: 'REJECTED', filledValue: 25 });
    await leave();
  }
  connectWebSocket();
});

/** How many shares all free money buys. */
const getMost = () => getTicket()!.dataByOrderType.MARKET.dropdownSelectedType.maxFundsStepByCurrency.GBP?.quantity;

async function findMost(): Promise<number> {
  dispatch(setIsValueOrderSelectedFromDropdown(false));
  await waitFor(() => expect(getMost()).toBeDefined());
  return getMost()!;
}

test('almost all free money is too little for a price that may rise, and a deposit is offered', async () => {
  await openTicket({ ticker: 'ALDR_EQ' });
  dispatch(setQuantity(floor(0.98 * (await findMost()), 2)));
  dispatch(reviewOrder());
  expect(await screen.findByText(/Deposit £\d+ to be on the safe side/)).toBeTruthy();
  await delay(450);
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  expect(getPhase()).toBe('editing');
});

test('who comes to the market from another tab can buy for all that there is', async () => {
  dispatch(prefsSlice.actions.set({ type: 'account', key: 'investBy', value: 'quantity' }));
  await openTicket({ ticker: 'ALDR_EQ', initialTab: 'LIMIT' });
  dispatch(equityTradeSlice.actions.setOrderType('MARKET'));
  await waitFor(() => expect(getMost()).toBeGreaterThan(0));
});

test('who last sold by number buys by value all the same, and sells by number again', async () => {
  const getIsByValue = () => getTicket()?.dataByOrderType.MARKET.dropdownSelectedType.isValueOrder;
  dispatch(prefsSlice.actions.set({ type: 'account', key: 'investBy', value: 'value' }));
  await openTicket({ ticker: 'CDNC_EQ', direction: 'sell' });
  dispatch(setIsValueOrderSelectedFromDropdown(false));
  const outcomes = [];
  for (const direction of ['buy', 'sell'] as const) {
    await leave();
    await openTicket({ ticker: 'CDNC_EQ', direction });
    outcomes.push(getIsByValue());
  }
  expect(outcomes).toEqual([true, false]);
});

test('once a price has fallen, the same money buys more than the ticket first knew', async () => {
  await openTicket({ ticker: 'BRKL_EQ' });
  const most = await findMost();
  await session.service.control('price', { ticker: 'BRKL_EQ', price: 32 });
  dispatch(setQuantity(floor(1.2 * most, 2)));
  dispatch(reviewOrder());
  await reach('reviewing');
  expect(getOrderState().order).toMatchObject({ quantity: floor(1.2 * most, 2) });
});

test('what was reviewed is sent, whatever moves meanwhile', async () => {
  await openTicket({ ticker: 'ALDR_EQ' });
  dispatch(setQuantity(await findMost()));
  dispatch(reviewOrder());
  await reach('reviewing');
  const all = getEquityInvestPotFreeFunds()!;
  expect(getOrderState().order).toMatchObject({ value: all, costs: { total: all } });
  dispatch(equityTradeSlice.actions.freeFundsDidUpdate({ GBP: 10 }));
  dispatch(setQuantity(1));
  dispatch(equityTradeSlice.actions.setOrderCurrency('EUR'));
  expect(getOrderState().order).toMatchObject({ value: all });
  const receipt = within(await screen.findByTestId('screen-reviewEquityOrder'));
  await receipt.findByText('You pay');
  expect(receipt.queryByText(/€/)).toBeNull();
  dispatch(createOrder());
  await reach('done');
  expect((await getAccount('ALDR_EQ')).free).toBe(0);
});

test('everything is sold to the last crumb, and a limit order waits', async () => {
  await openTicket({ ticker: 'ALDR_EQ', direction: 'sell' });
  dispatch(reviewOrder());
  await reach('reviewing');
  expect(getOrderState().order).toMatchObject({ direction: 'sell', quantity: getHeldQuantity('ALDR_EQ') });
  dispatch(createOrder());
  await reach('done');
  expect((await getAccount('ALDR_EQ')).held).toBe(0);
  await leave();

  await placeLimitOrder('ALDR_EQ');
  expect(getPendingOrders({ sorted: true })[0]).toMatchObject({ code: 'ALDR_EQ', type: 'LIMIT', quantity: 2, limitPrice: 5 });
});

test('a sale for which no limits came asks for them again', async () => {
  const path = `${orders}/min-max`;
  await session.service.control('answer', { path, status: 500, body: {} });
  await openTicket({ ticker: 'CDNC_EQ', direction: 'sell' });
  expect(getTicket()?.dataByOrderType.MARKET.quantity).toBe(0);
  await session.service.control('answer', { path });
  dispatch(equityTradeSlice.actions.refreshOrderCosts());
  await waitFor(() => expect(getTicket()?.dataByOrderType.MARKET.quantity).toBe(getHeldQuantity('CDNC_EQ')));
});

test('a sale of everything follows what is left to sell', async () => {
  await openTicket({ ticker: 'CDNC_EQ', direction: 'sell' });
  const held = getHeldQuantity('CDNC_EQ');
  await waitFor(() => expect(getTicket()?.dataByOrderType.MARKET.quantity).toBe(held));
  // Another device promises one to an order.
  const order = { instrumentCode: 'CDNC_EQ', currencyCode: 'GBP', orderType: 'LIMIT', timeValidity: 'GOOD_TILL_CANCEL' } as const;
  await createEquityQuantityOrder.execute({ body: { ...order, quantity: -1, limitPrice: 9999, enabledExtendedMarketHours: false } });
  await waitFor(() => expect(getTicket()?.dataByOrderType.MARKET.quantity).toBe(round(held - 1, 8)));
});

test('a receipt names no time for a market of which nobody knows when it opens', async () => {
  await placeLimitOrder('ALDR_EQ');
  await session.service.control('answer', { path: '/rest/working-schedules', status: 500, body: {} });
  const { exchangeId: id } = getInstrument('ALDR_EQ')!;
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id, status: 'CLOSED', nextWorking: null }]));
  expect(await within(screen.getByTestId('screen-reviewEquityOrder')).findByText('The market is closed.')).toBeTruthy();
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id, status: 'OPEN' }]));
  await session.service.control('answer', { path: '/rest/working-schedules' });
});

test('who looks at a review while the market closes reads that the order will wait', async () => {
  await review('ALDR_EQ');
  const receipt = within(await screen.findByTestId('screen-reviewEquityOrder'));
  expect(receipt.queryByTestId('order-execution-notice')).toBeNull();
  const { exchangeId: id } = getInstrument('ALDR_EQ')!;
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id, status: 'CLOSED', nextWorking: null }]));
  expect((await receipt.findByTestId('order-execution-notice')).textContent).toMatch(/^(The market is|Market) closed\./);
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id, status: 'OPEN' }]));
});

test('an order of one account never reaches the next', async () => {
  await review('ALDR_EQ', 5);
  await switchAccount({ type: 'by-trading-type', tradingType: 'ISA', subSystem: 'LIVE', sourceUI: 'test' } as never);
  expect([getPhase(), getTicket()]).toEqual(['editing', undefined]);
  const before = await getAccount('ALDR_EQ');
  dispatch(createOrder());
  expect(await getAccount('ALDR_EQ')).toEqual(before);
});

test('what is listed abroad is paid from the wallet of its currency, to the cent', async () => {
  await session.logIn('hana@example.com');
  const getDollars = () => getReduxState(getWalletsByCurrency).USD!.investPot;
  await openTicket({ ticker: 'ALDR.US_EQ' });
  const before = getDollars();
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(50));
  dispatch(reviewOrder());
  // New York also trades at night.
  fireEvent.click(await screen.findByRole('button', { name: 'Not now' }));
  await reach('reviewing');
  const { currency, costs } = getOrderState().order!;
  expect([currency, costs?.costs, costs?.total]).toEqual(['USD', {}, 50]);
  dispatch(createOrder());
  // Should its market be closed, just as much is kept for it.
  await waitFor(() => expect(round(before - getDollars(), 2)).toBe(50));
});

test('who goes on just after choosing another currency orders in that one', async () => {
  await session.logIn('hana@example.com');
  await openTicket({ ticker: 'ALDR_EQ' });
  const path = '/rest/v1/equity/order/instruments/settings';
  await session.service.control('delay', { path, ms: 900 });
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(50));
  dispatch(equityTradeSlice.actions.changeCurrency('USD'));
  dispatch(reviewOrder());
  await reach('reviewing');
  expect(getOrderState().order).toMatchObject({ currency: 'USD', value: 50, request: { payload: { currency: 'USD' } } });
  await session.service.control('delay', { path, ms: 0 });
});

test('who closes the ticket while its risks are looked up isn’t asked about them', async () => {
  await openTicket({ ticker: 'CDNC_EQ' });
  dispatch(prefsSlice.actions.set({ type: 'customer', key: 'volatilityConsentTimestamp', value: 0 }));
  await session.service.control('delay', { path: '/instrumentarium/v3/instruments-compliance/volatility', ms: 500 });
  dispatch(setIsValueOrderSelectedFromDropdown(true));
  dispatch(setValue(50));
  dispatch(reviewOrder());
  await reach('validating');
  await leave();
  await delay(1000);
  expect(screen.queryByText('This price moves a lot')).toBeNull();
});

test('who has left an order hears why it was refused', async () => {
  await review('ALDR_EQ');
  const body = { code: 'BusinessException', context: { type: 'MinValueExceeded', minValue: 60 } };
  await session.service.control('answer', { path: orders, status: 400, body });
  const { execute } = createEquityValueOrder;
  const send = jest.spyOn(createEquityValueOrder, 'execute').mockImplementationOnce(async (payload) => {
    await leave();
    return execute(payload);
  });
  dispatch(createOrder());
  await waitFor(() => expect(send).toHaveBeenCalled());
  expect(await screen.findByText(/nothing was booked.*at least £60/, {}, { timeout: 60_000 })).toBeTruthy();
  await session.service.control('answer', { path: orders });
  await pressOK();
});

test('an order that waits for another price isn’t the one that was sent', async () => {
  const body = { instrumentCode: 'BRKL_EQ', currencyCode: 'GBP', orderType: 'LIMIT', quantity: 3, limitPrice: 40 } as const;
  const result = await createEquityQuantityOrder.execute({
    body: { ...body, timeValidity: 'GOOD_TILL_CANCEL', enabledExtendedMarketHours: false },
  });
  const sent = { ticker: 'BRKL_EQ', direction: 'buy', quantity: 3, currency: 'GBP' } as const;
  expect(findNewWaitingOrder({ ...sent, targetPrice: 50 }, [])).toBeUndefined();
  expect(findNewWaitingOrder({ ...sent, targetPrice: 40 }, [])).toBe(result.ok && result.data.orderId);
});

// It blocks others like it for a while.
test('what another device buys is never taken for an order that the service failed to do', async () => {
  await review('ALDR_EQ');
  await session.service.control('answer', { path: orders, status: 500, body: {} });
  dispatch(createOrder());
  await reach('sending');
  await delay(1000);
  await buyElsewhere(0.5);
  expect(await screen.findByText(/^It wasn’t done, and nothing was booked/, {}, { timeout: 60_000 })).toBeTruthy();
  await session.service.control('answer', { path: orders });
  await leave();
});

test('a stop below the market buys no more than the cash pays for at the market', async () => {
  const getMost = async (orderType: 'LIMIT' | 'STOP', targetPrice?: number) => {
    const result = await useGetEquityQuantityOrderLimits.execute({
      body: { ticker: 'ALDR_EQ', currencyCode: 'GBP', orderType, targetPrice },
    });
    return result.ok ? result.data.maxBuy : undefined;
  };
  const most = await getMost('STOP');
  // The price moves between the two.
  expect((await getMost('STOP', 1))! / most!).toBeCloseTo(1, 1);
  expect(await getMost('LIMIT', 1)).toBeGreaterThan(2 * most!);
});
