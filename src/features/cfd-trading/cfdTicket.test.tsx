import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import type { IfThenPendingOrder } from '@/core/schemas/pendingOrders';
import { connectWebSocket, disconnectWebSocket, setWebSocketConnectionOptions } from '@/core/socket/connection';
import { getQuote } from '@/core/socket/quotes';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { Time } from '@/core/util/time';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { useModifyCfdLimitStopQuantityOrder } from '@/features/trading/cfdOrderEndpoints';
import { trading } from '@/features/trading/registerTrading';
import { getPendingOrdersForInstrument, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { getPositions } from '@/store/account/positions';
import { getCustomerState, useCustomerStore } from '@/store/customer/customer';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { modifyCfdAssociatedOrders } from './associatedOrders';
import { type OpenCfdTrade, openCfdTradeScreen } from './openCfdTradeScreen';
import { cfdTrading } from './registerCfdTrading';
import { cfdTradeScreen } from './ticket/cfdTradeScreen';
import { getCfdTradeScreenState, setCfdTradeDirection } from './ticket/cfdTradeStore';

const session = setUpSession({ email: 'bruno@example.com', features: [instruments, trading, cfdTrading] });

const ticker = 'GERM40';

/** Two presses of one button must be as far apart as a person's. */
const type = (field: HTMLElement, value: number) => {
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: String(value) } });
  fireEvent.blur(field);
};

async function open(request: OpenCfdTrade, tab = 'ORDER') {
  openCfdTradeScreen(request);
  return within(await screen.findByTestId(`tab-content-${tab}`));
}
const sourceUI = 'test';
const buy = { sourceUI, mode: 'create', tab: 'ORDER', direction: 'buy', ticker, preselectedQuantity: 0.4 } as const;

const isGone = () => waitFor(() => expect(getCfdTradeScreenState()).toBeUndefined());
afterEach(async () => {
  cfdTradeScreen.closeAllModals();
  await isGone();
});

const findPosition = () => getPositions({ sorted: false }).find(({ code }) => code === ticker);
const getOrder = () => getPendingOrdersForInstrument(ticker, { sorted: false })[0];

test('what is typed once the stop loss is switched on isn’t meant for the quantity', async () => {
  renderInApp(<></>);
  const ticket = await open(buy);
  const stopSwitch = await ticket.findByTestId('stop-loss-switch-false');
  await press(stopSwitch);
  fireEvent.keyDown(stopSwitch, { key: '9' });
  expect(ticket.getByTestId<HTMLInputElement>('cfd-trade-amount').value).toBe('0.4');
});

test('a position opens with the stop that was typed; changing its take-profit leaves that, and a part closes only a part', async () => {
  renderInApp(<></>);
  const ticket = await open(buy);
  await press(await ticket.findByTestId('stop-loss-switch-false'));
  const stop = ticket.getByLabelText('Stop loss, Price', { selector: 'input' });
  const price = Math.round(getQuote(ticker)!.buy);
  // Above the price it would close at once.
  type(stop, price + 500);
  await ticket.findByTestId('button-place-order-disabled');
  await ticket.findByText(/^Price < /);
  type(stop, price - 500);
  await ticket.findByTestId('stop-result');
  // What it loses has no minus there: "Result" would be a gain.
  for (const name of ['Distance', 'Loss']) {
    await press(ticket.getByTestId('switch-field-type'));
    expect(Number(ticket.getByLabelText<HTMLInputElement>(`Stop loss, ${name}`, { selector: 'input' }).value)).toBeGreaterThan(0);
  }
  await press(await ticket.findByTestId('button-place-order'));
  await isGone();
  expect(findPosition()).toMatchObject({ quantity: 0.4 });
  expect(findPosition()!.limitPrice ?? undefined).toBeUndefined();
  // It is set from the price at which the position opened, which may have moved a little.
  expect(Math.abs(findPosition()!.stopPrice! - (price - 500))).toBeLessThan(60);

  const { stopPrice: firstStop, positionId } = findPosition()!;
  const change = { sourceUI, mode: 'modify-open-position', openPositionId: positionId } as const;
  const profit = await open({ ...change, tab: 'MODIFY-PROFIT-LOSS' }, 'MODIFY-PROFIT-LOSS');
  await press(await profit.findByTestId('button-place-order-disabled'));
  await profit.findByText('Nothing has changed yet.');
  // Another device moves the stop while the ticket is open.
  const stopPrice = firstStop! - 100;
  await modifyCfdAssociatedOrders(positionId, { stopLoss: stopPrice });
  await profit.findByTestId('button-place-order-disabled');
  await press(profit.getByTestId('take-profit-switch-false'));
  type(await profit.findByLabelText('Take profit, Price', { selector: 'input' }), price + 900);
  await press(await profit.findByTestId('button-place-order'));
  await isGone();
  expect(findPosition()).toMatchObject({ limitPrice: price + 900, stopPrice });

  await modifyCfdAssociatedOrders(positionId, { stopLoss: stopPrice, trailingStopDistance: 900 });
  const both = await open({ ...change, tab: 'MODIFY-PROFIT-LOSS' }, 'MODIFY-PROFIT-LOSS');
  await both.findByLabelText(/^Trailing stop, /, { selector: 'input' });
  await modifyCfdAssociatedOrders(positionId, { stopLoss: stopPrice });
  await both.findByLabelText('Stop loss, Price', { selector: 'input' });
  await modifyCfdAssociatedOrders(positionId, { stopLoss: stopPrice, trailingStopDistance: 900 });
  await press(await both.findByTestId('stop-loss-switch-true'));
  await both.findByTestId('button-place-order');
  await press(both.getByTestId('stop-loss-switch-false'));
  await both.findByTestId('button-place-order-disabled');
  cfdTradeScreen.closeAllModals();
  await isGone();

  const size = await open({ ...change, tab: 'MODIFY-POSITION' }, 'MODIFY-POSITION');
  await press(await size.findByRole('radio', { name: /^Sell/ }));
  type(size.getByTestId('cfd-trade-amount'), 0.7);
  // More than there is would turn it: that is said before it is done.
  expect((await size.findByTestId('turned-position')).textContent).toMatch(/^Sell 0\.3\b/);
  type(size.getByTestId('cfd-trade-amount'), 0.1);
  await waitFor(() => expect(size.queryByTestId('turned-position')).toBeNull());
  await size.findByTestId('realised-result');
  await press(size.getByTestId('button-place-order'));
  await isGone();
  expect(findPosition()).toMatchObject({ quantity: 0.3, stopPrice });
});

test.each([
  [740, false],
  [760, true],
])('on a phone %d high the button stays while an amount is typed: %s', async (height, stays) => {
  const { dimensions } = useWindowMetricsStore.getState();
  useWindowMetricsStore.setState({ dimensions: { width: 320, height } });
  const viewport = Object.assign(new EventTarget(), { height: window.innerHeight, scale: 1 });
  Object.defineProperty(window, 'visualViewport', { configurable: true, value: viewport });
  renderInApp(<></>);
  const ticket = await open(buy);
  const findButtons = () => ticket.queryAllByRole('button', { name: 'Buy now' });
  await waitFor(() => expect(findButtons()).toHaveLength(1));
  const resize = (by: number) =>
    act(() => {
      viewport.height += by;
      viewport.dispatchEvent(new Event('resize'));
    });
  act(() => ticket.getByTestId('cfd-trade-amount').focus());
  resize(-300);
  expect(findButtons()).toHaveLength(stays ? 1 : 0);
  resize(300);
  expect(findButtons()).toHaveLength(1);
  Reflect.deleteProperty(window, 'visualViewport');
  useWindowMetricsStore.setState({ dimensions });
});

test('a position that is closed under its ticket is told of, unless the customer closed it there', async () => {
  renderInApp(<></>);
  const first = findPosition()!;
  const openSize = ({ positionId }: typeof first) =>
    open({ sourceUI, mode: 'modify-open-position', openPositionId: positionId, tab: 'MODIFY-POSITION' }, 'MODIFY-POSITION');
  await press(await (await openSize(first)).findByTestId('close-whole-position'));
  await screen.findByText('Close this position?');
  const { buy: price } = getQuote(ticker)!;
  await session.service.control('price', { ticker, price: first.stopPrice! - 50 });
  await screen.findByText('Your position in Germ 40 is closed');
  await waitFor(() => expect(screen.queryByText('Close this position?')).toBeNull());
  await screen.findByText(/^It was closed by its stop loss or take profit, on another device/);
  await press(screen.getByText('OK'));
  await isGone();
  await session.service.control('price', { ticker, price });

  const ticket = await open(buy);
  await press(await ticket.findByTestId('button-place-order'));
  await isGone();
  await press(await (await openSize(findPosition()!)).findByTestId('close-whole-position'));
  await press(await screen.findByText('Confirm'));
  await isGone();
  expect(findPosition()).toBeUndefined();
  expect(screen.queryByText(/is closed$/)).toBeNull();
});

test.each([true, false])(
  'a stop that comes with an order is set, also when the first price comes later (waits: %s)',
  async (isPendingOrder) => {
    renderInApp(<></>);
    const late = isPendingOrder ? 'NORD30' : 'SWISS20';
    disconnectWebSocket();
    const ticket = await open({ ...buy, ticker: late, isPendingOrder, initialPrice: 2000, stopLossPrice: 1500 });
    expect(getQuote(late)).toBeNull();
    connectWebSocket();
    await waitFor(() => expect(getQuote(late)).toBeTruthy());
    await press(await ticket.findByTestId('button-place-order'));
    await isGone();
    const order = getPendingOrdersForInstrument(late, { sorted: false })[0] as IfThenPendingOrder | undefined;
    const position = getPositions({ sorted: false }).find(({ code }) => code === late);
    // That of a market order keeps its distance from the price, which moves.
    expect(Math.abs((isPendingOrder ? order?.stop?.targetPrice : position?.stopPrice)! - 1500)).toBeLessThan(isPendingOrder ? 1 : 60);
  },
);

test('an order waits for its price; opened again it is as it was, and its stop moves along with a new price', async () => {
  renderInApp(<></>);
  const ticket = await open({ ...buy, isPendingOrder: true });
  await press(await ticket.findByTestId('button-place-order-disabled'));
  await ticket.findByText('Enter the price to wait for.');
  await press(ticket.getByTestId('stop-loss-switch-false'));
  expect(ticket.queryByTestId('stop-loss-field')).toBeNull();
  type(ticket.getByLabelText('Wait for a price, Price', { selector: 'input' }), 25_000);
  await ticket.findByText(/^Buys once the price rises to .*25,000/);
  type(ticket.getByLabelText('Wait for a price, Price', { selector: 'input' }), 15_000);
  await ticket.findByText(/^Buys at .*15,000.* or less$/);
  await press(ticket.getByTestId('stop-loss-switch-false'));
  type(await ticket.findByLabelText('Stop loss, Price', { selector: 'input' }), 14_000);
  await press(await ticket.findByTestId('button-place-order'));
  await isGone();
  expect(getOrder()).toMatchObject({ category: 'if-then', targetPrice: 15_000, quantity: 0.4, limit: null, stop: { targetPrice: 14_000 } });

  const again = await open({ sourceUI, mode: 'modify-pending-order', existingPendingOrderId: getOrder()!.orderId });
  await press(await again.findByTestId('button-place-order-disabled'));
  await again.findByText('Nothing has changed yet.');
  type(again.getByLabelText('Wait for a price, Price', { selector: 'input' }), 15_100);
  await press(await again.findByTestId('button-place-order'));
  await isGone();
  expect(getOrder()).toMatchObject({ targetPrice: 15_100, stop: { targetPrice: 14_100 } });
});

test('an order takes another amount while the prices are further apart than its stop, which stays', async () => {
  renderInApp(<></>);
  const path = { orderId: getOrder()!.orderId };
  await useModifyCfdLimitStopQuantityOrder.execute({ path, body: { quantity: 0.4, targetPrice: 15_000, stopLoss: 14_999 } });
  await waitFor(() => expect(getOrder()).toMatchObject({ stop: { targetPrice: 14_999 } }));
  const ticket = await open({ sourceUI, mode: 'modify-pending-order', existingPendingOrderId: path.orderId });
  type(ticket.getByTestId('cfd-trade-amount'), 0.5);
  await press(await ticket.findByTestId('button-place-order'));
  await isGone();
  expect(getOrder()).toMatchObject({ quantity: 0.5, stop: { targetPrice: 14_999 } });
});

test('an order that gets another price keeps the amount and the stop that another device has set meanwhile', async () => {
  renderInApp(<></>);
  const path = { orderId: getOrder()!.orderId };
  const ticket = await open({ sourceUI, mode: 'modify-pending-order', existingPendingOrderId: path.orderId });
  const field = within(await ticket.findByTestId('limit-stop-field'));
  await press(field.getByTestId('switch-field-type'));
  // What is emptied isn't sent as it was.
  fireEvent.change(await field.findByLabelText('Wait for a price, Change', { selector: 'input' }), { target: { value: '' } });
  await ticket.findByTestId('button-place-order-disabled');
  await press(field.getByTestId('switch-field-type'));
  type(await ticket.findByLabelText('Wait for a price, Price', { selector: 'input' }), 15_100);
  await useModifyCfdLimitStopQuantityOrder.execute({ path, body: { quantity: 0.3, targetPrice: 15_000, stopLoss: 14_000 } });
  await waitFor(() => expect(getCfdTradeScreenState()).toMatchObject({ quantity: 0.3, limitStopPrice: 15_100 }));
  await press(await ticket.findByTestId('button-place-order'));
  await isGone();
  expect(getOrder()).toMatchObject({ quantity: 0.3, targetPrice: 15_100, stop: { targetPrice: 14_100 } });
});

test('while its market is closed a position leads to an order that waits', async () => {
  renderInApp(<></>);
  const position = getPositions({ sorted: false })[0]!;
  const id = getInstrument(position.code)!.exchangeId!;
  const nextWorking = new Date(Date.now() + Time.HOUR).toISOString();
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id, status: 'CLOSED', nextWorking }]));
  const request = { sourceUI, mode: 'modify-open-position', tab: 'MODIFY-POSITION', openPositionId: position.positionId } as const;
  const size = await open(request, 'MODIFY-POSITION');
  await size.findByTestId('cfd-trade-market-closed');
  await press(size.getByText('New order'));
  const order = within(await screen.findByTestId('tab-content-ORDER'));
  await order.findByTestId('limit-stop-switch-true');
  expect(getCfdTradeScreenState()).toMatchObject({ mode: 'create', ticker: position.code, isPendingOrder: true });
  // Nor can it be closed from there.
  act(() => setCfdTradeDirection(position.quantity < 0 ? 'buy' : 'sell'));
  expect((await order.findByTestId('opposite-positions')).textContent).not.toContain('Close it instead');
});

test('nothing is bought at a price that was lost from sight', async () => {
  renderInApp(<></>);
  const ticket = await open(buy);
  const before = getPositions({ sorted: false }).length;
  disconnectWebSocket();
  let working: Parameters<Parameters<typeof setWebSocketConnectionOptions>[0]>[0] = null;
  setWebSocketConnectionOptions((options) => (working = options) && Object.assign({ path: '/nowhere' }, options));
  connectWebSocket();
  await ticket.findByTestId('old-prices', {}, { timeout: 60_000 });
  await press(ticket.getByTestId(/^button-place-order/));
  await screen.findByText('No live price');
  await press(screen.getByText('OK'));
  expect(getPositions({ sorted: false })).toHaveLength(before);
  setWebSocketConnectionOptions(() => working);
  disconnectWebSocket();
  connectWebSocket();
  await waitFor(() => expect(ticket.queryByTestId('old-prices')).toBeNull(), { timeout: 60_000 });
  cfdTradeScreen.closeAllModals();
  await isGone();
});

test('an order that was changed elsewhere and waits under another id is not placed a second time', async () => {
  renderInApp(<></>);
  const order = getOrder()!;
  const ticket = await open({ sourceUI, mode: 'modify-pending-order', existingPendingOrderId: order.orderId });
  type(ticket.getByTestId('cfd-trade-amount'), 0.6);
  disconnectWebSocket();
  const orders = new Map(usePendingOrdersStore.getState().pendingOrdersById);
  orders.delete(order.orderId);
  act(() => usePendingOrdersStore.setState({ pendingOrdersById: orders.set('another', { ...order, orderId: 'another' }) }));
  await press(ticket.getByTestId(/^button-place-order/));
  await screen.findByText('This order isn’t waiting any more');
  await isGone();
  expect(getPendingOrdersForInstrument(ticker, { sorted: false })).toHaveLength(1);
});

test('a pause in trading is over as soon as the ticket opens again, and soon on one that stays open', async () => {
  const path = '/instrumentarium/v1/instrument-trading-statuses';
  await session.service.control('answer', { path, status: 200, body: { suspended: true, closeOnly: false } });
  renderInApp(<></>);
  // Of which nobody has asked before.
  const other = { ...buy, ticker: 'ASIA50' };
  openCfdTradeScreen(other);
  await screen.findByText('Trading is paused');
  cfdTradeScreen.closeAllModals();
  await isGone();
  await session.service.control('answer', { path, status: 200, body: { suspended: false, closeOnly: true } });
  jest.useFakeTimers({ doNotFake: ['Date', 'setTimeout', 'clearTimeout', 'setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  const ticket = await open({ ...other, direction: 'sell' });
  // Who has sold such a contract closes it by buying.
  await screen.findByText('Closing only for now');
  await session.service.control('answer', { path, body: {} });
  const longAgo = jest.spyOn(performance, 'now').mockReturnValue(performance.now() + Time.MINUTE);
  act(() => jest.advanceTimersByTime(Time.MINUTE));
  longAgo.mockRestore();
  jest.useRealTimers();
  expect(await ticket.findByTestId(/^button-place-order/)).toBeTruthy();
});

test('who sees an account in lev as euro finds no lev in its tickets', async () => {
  const { dealer, currencyCode, currentAccount } = getCustomerState();
  useCustomerStore.setState({ dealer: 'KORA', currencyCode: 'BGN' });
  await appLocalStorage.set('isEurDisplayConversionEnabledByAccountId', { [currentAccount!.id]: true });
  renderInApp(<></>);
  const { positionId, code } = getPositions({ sorted: false }).find(({ quantity }) => quantity < 0)!;
  const change = { sourceUI, mode: 'modify-open-position', openPositionId: positionId } as const;
  const order = { ...buy, ticker: code, preselectedQuantity: 0.01 };
  for (const [request, tab, shown] of [
    [order, 'ORDER', /^The least you can buy is/],
    [{ ...change, tab: 'MODIFY-POSITION' }, 'MODIFY-POSITION', /€/],
    [{ ...change, tab: 'MODIFY-PROFIT-LOSS' }, 'MODIFY-PROFIT-LOSS', /€/],
  ] as const) {
    const ticket = await open(request, tab);
    if (tab !== 'MODIFY-PROFIT-LOSS') await press(await ticket.findByTestId('cfd-trade-other-measure'));
    await ticket.findAllByText(shown);
    const { textContent } = screen.getByTestId(`tab-content-${tab}`);
    expect(textContent).toMatch(/€/);
    expect(textContent).not.toMatch(/BGN|лв/);
    cfdTradeScreen.closeAllModals();
    await isGone();
  }
  useCustomerStore.setState({ dealer, currencyCode });
});
