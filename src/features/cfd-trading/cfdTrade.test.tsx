import { act, screen, waitFor } from '@testing-library/react';
import { getNotifications } from '@/core/api/notificationCalls';
import { dispatch } from '@/core/centralStore/centralStore';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { closeLayers } from '@/core/layout/layers';
import { connectWebSocket, disconnectWebSocket, getWebSocketStatus } from '@/core/socket/connection';
import { type Quote, getQuote } from '@/core/socket/quotes';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { onUpdateAssociatedOrders } from '@/features/charts/advancedChartTrading';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import { useGetInstrumentTradingStatuses } from '@/features/instruments/instrumentEndpoints';
import { useGetInstrumentVolatility } from '@/features/instruments/instrumentVolatility';
import { instruments } from '@/features/instruments/registerInstruments';
import { NotificationBannersManager } from '@/features/notifications/NotificationBannersManager';
import { notifications } from '@/features/notifications/registerNotifications';
import {
  CfdAccountInfoSchema,
  getIsProCfdAccount,
  useGetCfdAccountInfo,
  useSetCfdStopOutStrategy,
} from '@/features/trading/cfdAccountInfo';
import {
  useCreateCfdLimitStopQuantityOrder,
  useCreateCfdMarketQuantityOrder,
  useModifyCfdLimitStopQuantityOrder,
} from '@/features/trading/cfdOrderEndpoints';
import { closeCfdPosition } from '@/features/trading/closeCfdPositions';
import { trading } from '@/features/trading/registerTrading';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getCfdFreeFunds, useCashStore } from '@/store/account/cash';
import { getPendingOrdersForInstrument, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { getPosition, getPositions, setPositions, usePositionsStore } from '@/store/account/positions';
import { setCustomerActivationStatus } from '@/store/customer/customer';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { getProtection, modifyCfdAssociatedOrders } from './associatedOrders';
import { closeCfdPositionFromChart } from './closeCfdPositionFromChart';
import { openCfdTradeScreen } from './openCfdTradeScreen';
import { createCfdLimitStopOrder, modifyCfdLimitStopOrder } from './pending-orders/cfdLimitStopOrders';
import { createMarketOrderFromCfdTradeState } from './place-order/cfdMarketOrders';
import { areFundsAndQuantityValidForCfdOrder } from './place-order/cfdOrderErrors';
import { modifyCfdPositionProfitLoss, modifyCfdPositionQuantity } from './positions/cfdPositionChanges';
import { setCfdTradeQuantity, setCfdTradeValue } from './quantity/cfdTradeAmounts';
import { cfdTrading } from './registerCfdTrading';
import { cfdTradeScreen } from './ticket/cfdTradeScreen';
import { getCfdTradeIsOpen, getCfdTradeScreenState, setCfdTradeDirection, setCfdTradeIsValueOrder } from './ticket/cfdTradeStore';
import { usePositionTickersWithMarketOpen } from './usePositionTickersWithMarketOpen';

const session = setUpSession({ features: [instruments, notifications, trading, cfdTrading], email: 'bruno@example.com' });

const getOf = (ticker: string) => getPositions({ sorted: false }).filter(({ code }) => code === ticker);
const getCosts = () => {
  const { costsByTradingDirection, direction } = getCfdTradeScreenState()!;
  return costsByTradingDirection[direction];
};

async function open(request: Parameters<typeof openCfdTradeScreen>[0]): Promise<Quote> {
  openCfdTradeScreen(request);
  const ticker = await waitFor(() => {
    const ticket = getCfdTradeScreenState();
    expect(ticket && getQuote(ticket.ticker)).toBeTruthy();
    return ticket!.ticker;
  });
  await screen.findByRole('tabpanel');
  return getQuote(ticker)!;
}
const openNew = (ticker: string, direction: 'buy' | 'sell' = 'buy') =>
  open({ mode: 'create', tab: 'ORDER', ticker, direction, sourceUI: 'test', preselectedQuantity: 0 });
const openPosition = (openPositionId: string, tab: 'MODIFY-POSITION' | 'MODIFY-PROFIT-LOSS' = 'MODIFY-POSITION') =>
  open({ mode: 'modify-open-position', tab, openPositionId, sourceUI: 'test' });

async function close() {
  closeAllAlerts();
  cfdTradeScreen.closeAllModals();
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
}
// What one leaves above the ticket would hide it from the next.
afterEach(async () => {
  await close();
  closeLayers();
});

beforeAll(() => fetchAccountTradingData());

test('what the ticket says is what is booked, once, and the stop stands', async () => {
  renderInApp(<></>);
  const results: boolean[] = [];
  const stop = appArch.on('onTradeResult', ({ success }) => void results.push(success));
  const quote = await openNew('GOLD');
  setCfdTradeQuantity(1.5);
  await waitFor(() => expect(getCosts().marginSwapData.margin).toBeGreaterThan(0));
  const { marginSwapData, spread = 0, totalClosingCost = 0 } = getCosts();
  const order = { currentPrice: quote.sell, stopDistance: 50, limitDistance: 80 };
  await Promise.all([createMarketOrderFromCfdTradeState(order), createMarketOrderFromCfdTradeState(order)]);
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
  stop();

  const [position, ...others] = getOf('GOLD');
  expect([others, position?.quantity, results[0]]).toEqual([[], 1.5, true]);
  const { margin, ppl, averagePrice, stopPrice, limitPrice } = position!;
  // Prices move between the answer and the press.
  expect(Math.abs(margin! / marginSwapData.margin! - 1)).toBeLessThan(0.01);
  expect(Math.abs(ppl + spread + totalClosingCost)).toBeLessThan(5);
  expect([stopPrice, limitPrice]).toEqual([averagePrice - 50, averagePrice + 80].map((price) => expect.closeTo(price, 1)));
});

test('a position’s ticket opens with no change, and moving its stop leaves the rest', async () => {
  renderInApp(<></>);
  const { positionId, limitPrice, stopPrice } = getOf('GOLD')[0]!;
  await openPosition(positionId, 'MODIFY-PROFIT-LOSS');
  expect(getCfdTradeScreenState()).toMatchObject({ quantity: 0, orderValue: 0, isSnappedToMaxValue: false });
  await modifyCfdPositionProfitLoss({ takeProfit: limitPrice!, stopLoss: stopPrice! - 10 });
  await screen.findByText('Saved');
  expect(getPosition(positionId)).toMatchObject({ limitPrice, stopPrice: stopPrice! - 10 });

  // On the wrong side it would close at once: the service says why it doesn't take it.
  await openPosition(positionId, 'MODIFY-PROFIT-LOSS');
  await modifyCfdPositionProfitLoss({ stopLoss: limitPrice! });
  await screen.findByText(/would close at once/);
  expect(getPosition(positionId)).toMatchObject({ limitPrice, stopPrice: stopPrice! - 10 });
});

test('a half closes a half, and all of it all, also when it is entered as money', async () => {
  renderInApp(<></>);
  const { positionId } = getOf('GOLD')[0]!;
  const { buy: currentPrice } = await openPosition(positionId);
  setCfdTradeDirection('sell');
  setCfdTradeQuantity(0.75);
  // Nobody trades at a price that nobody knows.
  await modifyCfdPositionQuantity({ currentPrice: 0 });
  expect(getPosition(positionId)?.quantity).toBe(1.5);
  // What reduces needs no funds, not even of who owes some.
  useCashStore.setState(({ cash }) => ({ cash: { ...cash!, free: -100 } }));
  await modifyCfdPositionQuantity({ currentPrice });
  expect(getPosition(positionId)?.quantity).toBe(0.75);
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));

  await openPosition(positionId);
  setCfdTradeDirection('sell');
  const setCloseOnly = (closeOnly: boolean) =>
    act(() => useGetInstrumentTradingStatuses.updateData({ query: { ticker: 'GOLD' } }, (statuses) => ({ ...statuses, closeOnly })));
  // What can only be closed can't be turned.
  setCloseOnly(true);
  setCfdTradeQuantity(1);
  await modifyCfdPositionQuantity({ currentPrice });
  await screen.findByText(/0\.75 .* at most/);
  closeAllAlerts();
  setCloseOnly(false);

  setCfdTradeQuantity(0.75);
  setCfdTradeIsValueOrder(true);
  expect(getCfdTradeScreenState()?.isSnappedToMaxValue).toBe(true);
  await modifyCfdPositionQuantity({ currentPrice });
  expect(getPosition(positionId)).toBeUndefined();
});

test('what was traded is told as it was, though another device has changed the position unheard', async () => {
  renderInApp(<NotificationBannersManager />);
  const { sell: currentPrice } = await openNew('GOLD');
  setCfdTradeQuantity(1);
  await createMarketOrderFromCfdTradeState({ currentPrice });
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
  const { positionId } = getOf('GOLD')[0]!;
  const believe = (quantity: number) =>
    act(() => setPositions(getPositions({ sorted: false }).map((each) => (each.positionId === positionId ? { ...each, quantity } : each))));

  for (const enter of [() => setCfdTradeQuantity(0.5), () => setCfdTradeValue(1000)]) {
    await openPosition(positionId);
    enter();
    await waitFor(() => expect(getCfdTradeScreenState()?.quantity).toBeGreaterThan(0));
    const { quantity } = getCfdTradeScreenState()!;
    believe(7);
    await modifyCfdPositionQuantity({ currentPrice });
    await screen.findAllByText(new RegExp(`^Bought ${quantity} Gold`));
    await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
  }

  const { quantity } = getPosition(positionId)!;
  believe(7);
  await closeCfdPosition(positionId, 'test');
  await screen.findAllByText(new RegExp(`^Closed ${quantity} Gold`));
});

test.each([
  ['closed a part', 3, 'sell', 3, []],
  ['closed more than half', 3, 'sell', 2, []],
  ['closed a part of what is now turned', 3, 'sell', 4, [-1]],
  ['turned it the other way', -2, 'buy', 2, [1.25]],
] as const)('a ticket closes no more than is left, though another device has %s unheard', async (_what, known, direction, amount, left) => {
  renderInApp(<NotificationBannersManager />);
  const { sell: currentPrice } = await openNew('GOLD');
  setCfdTradeQuantity(1.25);
  await createMarketOrderFromCfdTradeState({ currentPrice });
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
  const { positionId } = getOf('GOLD')[0]!;
  await openPosition(positionId);
  act(() =>
    setPositions(getPositions({ sorted: false }).map((each) => (each.positionId === positionId ? { ...each, quantity: known } : each))),
  );
  setCfdTradeDirection(direction);
  setCfdTradeQuantity(amount);
  await modifyCfdPositionQuantity({ currentPrice });
  if (left.length === 0) await screen.findAllByText(/^Closed 1\.25 Gold/);
  await fetchAccountTradingData();
  expect(getOf('GOLD').map(({ quantity }) => quantity)).toEqual(left);
  if (left.length === 0) return;
  if (known < 0) await screen.findByText('Your position in Gold is closed');
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
  await closeCfdPosition(positionId, 'test');
  await screen.findAllByText(/^Closed/);
});

test('too large an order says so, and isn’t sent', async () => {
  renderInApp(<></>);
  const { sell: currentPrice } = await openNew('GOLD');
  setCfdTradeValue((getCfdFreeFunds() ?? 0) * 50);
  await waitFor(() => expect(getCosts().marginSwapData.margin).toBeGreaterThan(getCfdFreeFunds()!));
  await createMarketOrderFromCfdTradeState({ currentPrice });
  await screen.findByText(/enough free cash/);
  expect([getOf('GOLD'), getCfdTradeIsOpen()]).toEqual([[], true]);
});

test('funds that nobody could tell aren’t nothing: the service decides', async () => {
  renderInApp(<></>);
  await openNew('GOLD');
  setCfdTradeQuantity(0.5);
  await waitFor(() => expect(getCosts().marginSwapData.margin).toBeGreaterThan(0));
  act(() => useCashStore.setState({ cash: undefined }));
  expect(screen.getByTestId('free-funds').textContent).toBe('–');
  const order = { ticker: 'GOLD', direction: 'buy', quantity: 0.5, action: 'test', sourceUI: 'test' } as const;
  expect(areFundsAndQuantityValidForCfdOrder(order)).toBe(true);
  await close();
  await fetchAccountTradingData();
});

test('costs that nobody could tell aren’t nothing', async () => {
  renderInApp(<></>);
  await session.service.control('answer', { path: '/rest/v2/trading-additional-info', status: 500, body: {} });
  await openNew('GOLD');
  const getFigures = () =>
    ['fact-spread', 'fact-overnight', 'margin', 'indicative-closing-costs-link'].map((id) => screen.getByTestId(id).textContent);
  for (const figure of getFigures()) expect(figure).toMatch(/£0\.00/);
  setCfdTradeQuantity(1);
  await waitFor(() => {
    for (const figure of getFigures()) expect(figure).toMatch(/–$/);
  });
  await session.service.control('answer', { path: '/rest/v2/trading-additional-info' });
  setCfdTradeQuantity(2);
  await waitFor(() => {
    for (const figure of getFigures()) expect(figure).toMatch(/£\d/);
  });
  // It buys none, and a whole one would be another order.
  setCfdTradeValue(5);
  await waitFor(() => expect(screen.getByTestId('fact-point').textContent).toBe('–'));
});

test('a part of the free money can be chosen also when its limits come only with the press', async () => {
  renderInApp(<></>);
  const path = '/rest/v3/cfd-trading/account/instruments/settings';
  await session.service.control('answer', { path, status: 500, body: {} });
  await openNew('GERM40');
  await session.service.control('answer', { path });
  await press(await screen.findByText('25%'));
  await waitFor(() => expect(getCfdTradeScreenState()?.orderValue).toBeGreaterThan(0));
});

test('what a unit is worth in the account’s currency isn’t guessed from its price in another', async () => {
  renderInApp(<></>);
  const paths = ['/rest/v2/trading-additional-info', '/rest/v2/trading/profit-losses'];
  for (const path of paths) await session.service.control('answer', { path, status: 500, body: {} });
  await openNew('WHEAT');
  setCfdTradeQuantity(1);
  const getWorth = () => screen.getByTestId('cfd-trade-other-measure').textContent;
  await waitFor(() => expect(getWorth()).toBe('-'));
  for (const path of paths) await session.service.control('answer', { path });
  setCfdTradeQuantity(2);
  await waitFor(() => expect(getWorth()).toMatch(/^~£\d/));
});

test('what waits for a price can be made smaller without money, opens there, and closes again at its stop, which is told', async () => {
  renderInApp(<></>);
  const price = 29.43;
  const [targetPrice, stopLoss, movedStop, takeProfit] = [price * 0.9, price * 0.75, price * 0.8, price * 1.1];
  const placed = await useCreateCfdLimitStopQuantityOrder.execute({
    body: { ticker: 'SILVER', quantity: 5, targetPrice, stopLoss, takeProfit },
  });
  expect(placed.ok).toBe(true);
  const [order] = getPendingOrdersForInstrument('SILVER', { sorted: false });
  expect(order).toMatchObject({
    category: 'if-then',
    type: 'TRIGGER-LIMIT',
    limit: { targetPrice: takeProfit },
    stop: { targetPrice: stopLoss },
  });

  const { orderId } = order!;
  await open({ mode: 'modify-pending-order', existingPendingOrderId: orderId, sourceUI: 'test' });
  const spend = () => useCashStore.setState(({ cash }) => ({ cash: { ...cash!, free: 0.01 } }));
  // Also when prices bring it anew.
  const stopSpending = useCashStore.subscribe(({ cash }) => cash && cash.free !== 0.01 && spend());
  spend();
  setCfdTradeQuantity(6);
  await waitFor(() => expect(getCosts().marginSwapData.margin).toBeGreaterThan(0.01));
  await modifyCfdLimitStopOrder({ orderId, stopLoss, takeProfit });
  await screen.findByText(/enough free cash/);
  setCfdTradeQuantity(4);
  // Another device has moved the stop, which nobody has heard.
  const before = usePendingOrdersStore.getState();
  const path = { orderId };
  await useModifyCfdLimitStopQuantityOrder.execute({ path, body: { quantity: 5, targetPrice, stopLoss: movedStop, takeProfit } });
  usePendingOrdersStore.setState(before);
  await modifyCfdLimitStopOrder({ orderId, stopLoss, takeProfit });
  expect(getPendingOrdersForInstrument('SILVER', { sorted: false })).toMatchObject([{ quantity: 4, stop: { targetPrice: movedStop } }]);
  stopSpending();
  await close();

  const moveTo = async (next: number) => {
    await session.service.control('price', { ticker: 'SILVER', price: next });
    await fetchAccountTradingData();
  };
  await moveTo(price * 0.88);
  expect(getOf('SILVER')).toEqual([expect.objectContaining({ quantity: 4, stopPrice: movedStop, limitPrice: takeProfit })]);
  expect(getPendingOrdersForInstrument('SILVER', { sorted: false })).toEqual([]);
  await moveTo(price * 0.79);
  expect(getOf('SILVER')).toEqual([]);
  const messages = await getNotifications.execute({});
  expect(messages.ok && messages.data.slice(0, 2).map(({ key }) => key)).toEqual(['cfd-position-closed-by-stop-loss', 'order-bought']);
});

test('moving the stop on the chart leaves the take-profit, and closing there says how it ended', async () => {
  const body = { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5, limitDistance: 1, trailingStopDistance: 0.5 };
  await useCreateCfdMarketQuantityOrder.execute({ body });
  const { positionId, limitPrice } = getOf('COPPER')[0]!;
  const chart = { current: { onOrderDialogClosed: jest.fn() } as never };
  const data = { positionId, takeProfitPrice: undefined, stopLossPrice: 3.5 };
  await onUpdateAssociatedOrders({ type: 'updateAssociatedOrders', data } as never, chart);
  expect(getPosition(positionId)).toMatchObject({ limitPrice, stopPrice: 3.5 });
  expect(getPosition(positionId)?.trailingStop).toBeUndefined();

  // One that has both keeps both, whichever is moved.
  await modifyCfdAssociatedOrders(positionId, { takeProfit: limitPrice!, stopLoss: 3.5, trailingStopDistance: 0.5 });
  await onUpdateAssociatedOrders({ type: 'updateAssociatedOrders', data: { positionId, takeProfitPrice: 7 } } as never, chart);
  expect(getPosition(positionId)).toMatchObject({ limitPrice: 7, stopPrice: 3.5, trailingStop: 0.5 });

  // What another device has changed unheard stays, too.
  const before = usePositionsStore.getState();
  await modifyCfdAssociatedOrders(positionId, { takeProfit: 7, stopLoss: 3.75 });
  usePositionsStore.setState(before);
  await onUpdateAssociatedOrders({ type: 'updateAssociatedOrders', data: { positionId, takeProfitPrice: 8 } } as never, chart);
  expect(getPosition(positionId)).toMatchObject({ limitPrice: 8, stopPrice: 3.75 });
  expect(getPosition(positionId)?.trailingStop).toBeUndefined();

  renderInApp(<></>);
  await openPosition(positionId);
  const results: boolean[] = [];
  const stop = appArch.on('onTradeResult', ({ success }) => void results.push(success));
  await closeCfdPositionFromChart(positionId, 'test');
  // Nothing is left to change.
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));
  results.length = 1;
  await closeCfdPositionFromChart(positionId, 'test');
  stop();
  expect([results, getOf('COPPER')]).toEqual([[true, false], []]);
});

test('the account’s terms have defaults, and show a change at once', async () => {
  expect(CfdAccountInfoSchema.parse({ accountType: null })).toMatchObject({
    automaticFuturesRollover: true,
    stopOutStrategy: 'HIGHEST_MARGIN_FIRST',
  });
  await useGetCfdAccountInfo.execute({});
  await useSetCfdStopOutStrategy.execute({ body: { stopOutStrategy: 'LOWEST_RESULT_FIRST' } });
  expect(useGetCfdAccountInfo.getData({})?.stopOutStrategy).toBe('LOWEST_RESULT_FIRST');
  expect(getIsProCfdAccount()).toBe(false);
  useGetCfdAccountInfo.setData({}, CfdAccountInfoSchema.parse({ accountType: 'DEMO_PRO' }));
  expect(getIsProCfdAccount()).toBe(true);
});

test('a position that was closed elsewhere goes once its closing is refused', async () => {
  const body = { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5 };
  await useCreateCfdMarketQuantityOrder.execute({ body });
  const before = usePositionsStore.getState();
  const { positionId } = getOf('COPPER')[0]!;
  await closeCfdPosition(positionId, 'test');
  usePositionsStore.setState(before);
  expect(await closeCfdPosition(positionId, 'test')).toBe(false);
  await waitFor(() => expect(getOf('COPPER')).toEqual([]));
});

test('what was done to a position without an answer is told as done', async () => {
  await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5 } });
  const { positionId } = getOf('COPPER')[0]!;
  const path = '/rest/v2';
  await session.service.control('lose-answer', { path, status: 500 });
  const stopLoss = 1.25;
  expect(await modifyCfdAssociatedOrders(positionId, { stopLoss })).toBe(true);
  expect(getPosition(positionId)?.stopPrice).toBe(stopLoss);
  expect(await modifyCfdAssociatedOrders(positionId, {})).toBe(true);
  expect(await closeCfdPosition(positionId, 'test')).toBe(true);
  await session.service.control('lose-answer', { path });
  expect(getPosition(positionId)).toBeUndefined();
});

test('who may trade no more still reaches what they hold', async () => {
  await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5 } });
  renderInApp(<></>);
  setCustomerActivationStatus({ activationStatus: 'REJECTED' });
  openCfdTradeScreen({ mode: 'create', tab: 'ORDER', ticker: 'COPPER', direction: 'buy', sourceUI: 'test' });
  await screen.findByText('You can’t trade CFDs yet');
  closeAllAlerts();
  await openPosition(getOf('COPPER')[0]!.positionId, 'MODIFY-PROFIT-LOSS');
  expect(screen.getByTestId('tab-content-MODIFY-PROFIT-LOSS')).toBeTruthy();
  await close();
  setCustomerActivationStatus({ activationStatus: 'ACTIVE' });
});

test('a position can still be closed while nobody knows its market', async () => {
  await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5 } });
  dispatch(exchangesSlice.actions.resetState());
  closeModallyPresentedUI();
  const Closable = () => <div data-testid="closable">{usePositionTickersWithMarketOpen()}</div>;
  renderInApp(<Closable />);
  await openPosition(getOf('COPPER')[0]!.positionId);
  expect(await screen.findByTestId('close-whole-position')).toBeTruthy();
  expect(screen.getByTestId('closable').textContent).toContain('COPPER');
});

test('what the service has done counts as done, also when it answers with a failure', async () => {
  renderInApp(<NotificationBannersManager />);
  const paths = ['/rest/v2/trading/open-positions', '/rest/v2/cfd-trading/orders', '/rest/v3/cfd/pending-orders'];
  for (const path of paths) await session.service.control('lose-answer', { path, status: 500 });
  const isGone = () => waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));

  const { sell, buy } = await openNew('GOLD');
  setCfdTradeQuantity(2);
  await createMarketOrderFromCfdTradeState({ currentPrice: sell });
  await isGone();
  expect(getOf('GOLD').map(({ quantity }) => quantity)).toEqual([2]);
  const { positionId } = getOf('GOLD')[0]!;

  await openPosition(positionId);
  setCfdTradeDirection('sell');
  setCfdTradeQuantity(0.5);
  await modifyCfdPositionQuantity({ currentPrice: buy });
  await isGone();
  expect(getPosition(positionId)?.quantity).toBe(1.5);

  await openPosition(positionId);
  setCfdTradeDirection('sell');
  setCfdTradeQuantity(1.5);
  await modifyCfdPositionQuantity({ currentPrice: buy });
  // At what price nobody has said.
  await screen.findAllByText('Closed 1.5 Gold');
  await isGone();

  await openNew('GOLD');
  setCfdTradeValue(9000);
  await waitFor(() => expect(getCfdTradeScreenState()?.quantity).toBeGreaterThan(0));
  await createMarketOrderFromCfdTradeState({ currentPrice: sell });
  await isGone();
  expect(getOf('GOLD')).toHaveLength(1);

  await open({
    mode: 'create',
    tab: 'ORDER',
    ticker: 'GOLD',
    direction: 'buy',
    isPendingOrder: true,
    initialPrice: 1000,
    sourceUI: 'test',
  });
  setCfdTradeIsValueOrder(false);
  setCfdTradeQuantity(1);
  await createCfdLimitStopOrder({});
  await isGone();
  expect(getPendingOrdersForInstrument('GOLD', { sorted: false })).toMatchObject([{ quantity: 1, targetPrice: 1000 }]);
  for (const path of paths) await session.service.control('lose-answer', { path });
});

test('who closes the ticket before its order was sent buys nothing, is told so, and orders anew at once', async () => {
  renderInApp(<></>);
  const path = '/instrumentarium/v3/instruments-compliance/volatility';
  await session.service.control('delay', { path, ms: 3000 });
  const order = async (quantity: number) => {
    const { sell: currentPrice } = await openNew('WHEAT');
    setCfdTradeQuantity(quantity);
    return createMarketOrderFromCfdTradeState({ currentPrice });
  };
  const first = order(20);
  await waitFor(() => expect(getCfdTradeScreenState()?.quantity).toBe(20));
  await close();
  await first;
  await screen.findByText('Order to buy 20 units of Wheat');
  closeAllAlerts();
  await order(2);
  await delay(1000);
  expect(getOf('WHEAT').map(({ quantity }) => quantity)).toEqual([2]);
  await session.service.control('delay', { path, ms: 0 });
});

test('a ticket opened anew doesn’t keep the amount of which a message says that it was bought', async () => {
  renderInApp(<></>);
  const { sell: currentPrice } = await openNew('COPPER');
  setCfdTradeQuantity(7);
  const purchase = holdAnswer('/rest/v2/trading/open-positions');
  void createMarketOrderFromCfdTradeState({ currentPrice });
  await purchase.isHeld();
  await close();
  await openNew('COPPER');
  setCfdTradeValue(500);
  purchase.letThrough();
  expect(await screen.findByText('It went through.', {}, { timeout: 60_000 })).toBeTruthy();
  // Still in money: what is typed next mustn't become a number of units.
  expect(getCfdTradeScreenState()).toMatchObject({ quantity: 0, orderValue: 0, isValueOrder: true });
});

test('who has left an order that waits for its price isn’t told that it went through', async () => {
  renderInApp(<></>);
  await open({
    mode: 'create',
    tab: 'ORDER',
    ticker: 'GOLD',
    direction: 'buy',
    isPendingOrder: true,
    initialPrice: 1000,
    sourceUI: 'test',
  });
  setCfdTradeIsValueOrder(false);
  setCfdTradeQuantity(1);
  const order = holdAnswer('/rest/v3/cfd/pending-orders');
  void createCfdLimitStopOrder({});
  await order.isHeld();
  await close();
  order.letThrough();
  expect(await screen.findByText('It was submitted. You can follow it in your account.')).toBeTruthy();
  closeAllAlerts();
});

test('what was bought without an answer, and closed again at once, isn’t called not done', async () => {
  renderInApp(<></>);
  const path = '/rest/v2/trading/open-positions';
  await session.service.control('lose-answer', { path, status: 500 });
  await session.service.control('delay', { path, ms: 2000 });
  const { sell: currentPrice } = await openNew('COPPER');
  setCfdTradeQuantity(10);
  const send = jest.spyOn(globalThis, 'fetch');
  const placing = createMarketOrderFromCfdTradeState({ currentPrice, stopDistance: 0.1 });
  await waitFor(() => expect(send).toHaveBeenCalledWith(expect.stringContaining(path), expect.objectContaining({ method: 'POST' })));
  send.mockRestore();
  // It is opened before its answer is held back.
  await delay(500);
  await session.service.control('price', { ticker: 'COPPER', price: currentPrice - 0.2 });
  await placing;
  expect(await screen.findByText(/^We couldn’t find out whether it went through/)).toBeTruthy();
  await session.service.control('lose-answer', { path });
  await session.service.control('delay', { path, ms: 0 });
});

test('a stop that waits without a connection doesn’t take the place of one that was set since', async () => {
  await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5 } });
  const { positionId } = getOf('COPPER').at(-1)!;
  const path = '/rest/trading/v1/cfd/accounts/summary';
  await session.service.control('delay', { path, ms: 15_000 });
  disconnectWebSocket();
  const first = modifyCfdAssociatedOrders(positionId, { stopLoss: 1.26 });
  connectWebSocket();
  await waitFor(() => expect(getWebSocketStatus()).toBe('connected'));
  await Promise.all([first, modifyCfdAssociatedOrders(positionId, { stopLoss: 1.27 })]);
  await session.service.control('delay', { path, ms: 0 });
  await fetchAccountTradingData();
  expect(getPosition(positionId)?.stopPrice).toBe(1.27);
});

test('a take-profit that is set while a stop is on its way leaves that stop', async () => {
  const { positionId } = getOf('COPPER').at(-1)!;
  const first = modifyCfdAssociatedOrders(positionId, { stopLoss: 1.29 });
  await waitFor(() => expect(getProtection(positionId)?.stopLoss).toBe(1.29));
  await Promise.all([first, modifyCfdAssociatedOrders(positionId, { ...getProtection(positionId), takeProfit: 9 })]);
  await fetchAccountTradingData();
  expect(getPosition(positionId)).toMatchObject({ stopPrice: 1.29, limitPrice: 9 });
});

test('so does one that is set once the stop has had no answer for long', async () => {
  const { positionId } = getOf('COPPER').at(-1)!;
  const send = globalThis.fetch;
  let lose = () => {};
  const line = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation((url, init) =>
      String(url).includes('/associated/') ? new Promise((_, reject) => (lose = () => reject(new TypeError('lost')))) : send(url, init),
    );
  expect(await modifyCfdAssociatedOrders(positionId, { stopLoss: 1.28 })).toBe(false);
  line.mockRestore();
  await modifyCfdAssociatedOrders(positionId, { ...getProtection(positionId), takeProfit: 8 });
  lose();
  await fetchAccountTradingData();
  expect(getPosition(positionId)).toMatchObject({ stopPrice: 1.28, limitPrice: 8 });
});

test('who leaves while a change to their order has no answer hears what became of it', async () => {
  renderInApp(<></>);
  const path = '/rest/v2/pending-orders';
  await useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker: 'COPPER', quantity: 10, targetPrice: 1 } });
  const { orderId } = getPendingOrdersForInstrument('COPPER', { sorted: false })[0]!;
  await session.service.control('lose-answer', { path, status: 504 });
  await open({ mode: 'modify-pending-order', existingPendingOrderId: orderId, sourceUI: 'test' });
  setCfdTradeQuantity(12);
  const change = holdAnswer(path);
  void modifyCfdLimitStopOrder({ orderId, stopLoss: 0.5 });
  await change.isHeld();
  await close();
  change.letThrough();
  expect(
    await screen.findByText(/^Change to your order: buy 12 .* of Copper at \$1\.00.*, Stop loss \$0\.50/, {}, { timeout: 60_000 }),
  ).toBeTruthy();
  expect(screen.getByText('It went through.')).toBeTruthy();
  await session.service.control('lose-answer', { path });
});

test('who leaves before their stop was sent gets it all the same, and hears of it', async () => {
  renderInApp(<></>);
  await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'COPPER', quantity: 10, targetPrice: 4.5 } });
  const { positionId } = getOf('COPPER').at(-1)!;
  await openPosition(positionId, 'MODIFY-PROFIT-LOSS');
  const reading = holdAnswer('/rest/trading/v1/cfd/accounts/summary');
  void modifyCfdPositionProfitLoss({ stopLoss: 1.25 });
  await reading.isHeld();
  await close();
  // It doesn't wait for a service that keeps silent.
  expect(await screen.findByText('It went through.', {}, { timeout: 60_000 })).toBeTruthy();
  reading.letThrough();
  expect(getPosition(positionId)?.stopPrice).toBe(1.25);
});

test('who leaves before they were asked about a volatile instrument hears that their order wasn’t changed', async () => {
  renderInApp(<></>);
  const ticker = 'WHEAT';
  await useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker, quantity: 10, targetPrice: 1 } });
  const { orderId } = getPendingOrdersForInstrument(ticker, { sorted: false })[0]!;
  const path = '/instrumentarium/v3/instruments-compliance/volatility';
  await session.service.control('answer', { path, status: 200, body: 'HIGH' });
  useGetInstrumentVolatility.reset();
  await open({ mode: 'modify-pending-order', existingPendingOrderId: orderId, sourceUI: 'test' });
  setCfdTradeQuantity(12);
  const reading = holdAnswer(path, true);
  void modifyCfdLimitStopOrder({ orderId });
  await reading.isHeld();
  await close();
  reading.letThrough();
  expect(await screen.findByText(/^It wasn’t done/, {}, { timeout: 60_000 })).toBeTruthy();
  closeAllAlerts();
  await session.service.control('answer', { path });
});

test('who changes to another account before their stop was sent hears that it wasn’t', async () => {
  renderInApp(<></>);
  const { positionId } = getOf('COPPER').at(-1)!;
  const reading = holdAnswer('/rest/trading/v1/cfd/accounts/summary');
  const setting = modifyCfdAssociatedOrders(positionId, { stopLoss: 1.28 });
  await reading.isHeld();
  changeSession({ ...getSessionStamp(), accountId: 1 });
  reading.letThrough();
  expect(await setting).toBe(false);
  expect(await screen.findByText('Copper: Stop loss $1.280 (CFD)')).toBeTruthy();
  expect(screen.getAllByText(/^It wasn’t done/)[0]).toBeTruthy();
});
