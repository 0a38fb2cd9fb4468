import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { social } from '@/features/social/registerSocial';
import { trading } from '@/features/trading/registerTrading';
import { wallets } from '@/features/wallets/registerWallets';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { holdAnswer, press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { pieInvestWithdrawScreen } from '../invest-withdraw/pieInvestWithdrawScreen';
import {
  type OpenPieInvestWithdraw,
  getOrdersKey,
  selectPieInvestWithdraw,
  selectPieInvestWithdrawOrders,
  pieInvestWithdrawSlice,
} from '../invest-withdraw/pieInvestWithdrawSlice';
import { pieActionOrdersFlyout } from '../orders/pieActionFlyouts';
import { updatePieActionOrders } from '../orders/pieActionOrders';
import { cancelPieAction, useGetPieActionOrders } from '../pieActionEndpoints';
import { useUpdatePieSlices } from '../pieEndpoints';
import { extractIsPieActionInProgress } from '../pieFacts';
import { useExecutePieInvest, useExecutePieWithdraw, useRebalancePie } from '../pieOrderEndpoints';
import { pieGoalFlyout } from '../pieSettingsFlyouts';
import { PiesActions, getPie } from '../pieStore';
import { pies } from '../registerPies';
import { PieDividendDetailsFlyoutContent } from './PieDividendDetailsFlyoutContent';
import { PieInlineNotifications } from './PieInlineNotifications';
import { PieScreenContent } from './PieScreenContent';

const session = setUpSession({ features: [instruments, wallets, trading, pies, social] });
beforeAll(() => session.hasSettled);
const [GROWTH, HOME, SOMEDAY] = [1011, 1012, 1013];

/** Two presses of one button must be as far apart as a person's. */
const show = (pieId: number) =>
  renderInApp(<PieScreenContent pieId={pieId} sourceUI="test" useScreenContext={() => [{ id: 'test' }, () => {}]} />);
const type = async (amount: string) => {
  const field = await screen.findByLabelText('Amount', { selector: 'input' });
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: amount } });
  fireEvent.blur(field);
};
const review = async () => {
  await waitFor(() => {
    const state = getReduxState(selectPieInvestWithdraw);
    expect(state).toMatchObject({ ordersKey: getOrdersKey(state), fetchFailed: false });
  });
  await press(screen.getByTestId('pie-invest-withdraw-review'));
  return screen.findByTestId('review-pie-action-confirm');
};
const isFree = (pieId: number) =>
  waitFor(async () => {
    await fetchPie(pieId, true);
    expect(extractIsPieActionInProgress(getPie(pieId))).toBe(false);
  });
afterEach(closeAllAlerts);

test('a pie that was made on another device since the list came is fetched', async () => {
  await fetchAllPies(true);
  PiesActions.removePie(SOMEDAY);
  show(SOMEDAY);
  const state = await screen.findByText('Ready to be filled');
  // Nothing is read of what stands within a picture.
  expect(state.closest('[role=img]')).toBeNull();
});

test('what the pie says of itself keeps its distance when the banner above it was sent away', async () => {
  PiesActions.updatePie(GROWTH, ({ settings, instruments: [slice] }) => {
    Object.assign(settings.recurringPayment!, { lastPaymentId: 7, lastPaymentError: 'EXPIRED_CARD' });
    slice!.issues = [{ name: 'VIEW_ONLY', severity: 'REVERSIBLE' }];
  });
  renderInApp(<PieInlineNotifications pieId={GROWTH} />);
  const getMargin = () => getComputedStyle(screen.getByTestId(`notification-banner-instruments-issues-${GROWTH}`)).marginTop;
  expect(getMargin()).toBe('10px');
  fireEvent.click(screen.getAllByTestId('dismiss-button')[0]!);
  await waitFor(() => expect(getMargin()).toBe('30px'));
  await fetchPie(GROWTH, true);
});

test('a pie that is gone says so', async () => {
  show(4711);
  expect(await screen.findByText(translate('social.error.PieNotFound')!)).toBeTruthy();
});

test('a goal takes no changes while it is being saved: they would be lost', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  act(() => void pieGoalFlyout.open({ pieId: HOME, sourceUI: 'test' }));
  const field = await screen.findByLabelText(translate('pies.goal')!, { selector: 'input' });
  act(() => field.focus());
  fireEvent.change(field, { target: { value: '7000' } });
  await session.service.control('delay', { path: '/rest/autoinvest', ms: 1000 });
  await press(screen.getByTestId('pie-goal-save'));
  expect([getComputedStyle(field).pointerEvents, document.activeElement === field]).toEqual(['none', false]);
  await session.service.control('delay', { path: '/rest/autoinvest', ms: 0 });
  await waitFor(() => expect(getPie(HOME)?.settings.goal).toBe(7000));
});

test('money for a pie is sent once, however often it is confirmed, and buys what was reviewed', async () => {
  const execute = jest.spyOn(useExecutePieInvest, 'execute');
  show(SOMEDAY);
  await screen.findByText('Ready to be filled');
  expect(screen.queryByTestId('pie-withdraw-button')).toBeNull();
  await press(screen.getByTestId('pie-invest-button'));
  await type('2');
  await screen.findByText('The amount is too small to be split among all holdings.');
  await type('90');
  const confirm = await review();
  expect(screen.getByTestId('order-total').textContent).toContain('£90.00');
  const path = `/rest/autoinvest/buckets/${SOMEDAY}/fund`;
  await session.service.control('delay', { path, ms: 1500 });
  await press(confirm);
  await pressAnyway(confirm);
  expect(getReduxState(selectPieInvestWithdraw).open).toBe(true);
  await screen.findByTestId('pie-ongoing-action');
  await session.service.control('delay', { path, ms: 0 });
  expect(execute).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(false));
  await isFree(SOMEDAY);
  expect(getPie(SOMEDAY)?.result).toMatchObject({ priceAvgInvestedValue: 90, cash: 0 });
  await screen.findByTestId('pie-withdraw-button');
});

test('money reaches the slices that another device has given the pie, before the amount is asked for and after', async () => {
  const change = (instrumentShares: Record<string, number>) =>
    useUpdatePieSlices.endpoint.execute({ path: { pieId: SOMEDAY }, body: { instrumentShares } });
  await fetchAllPies(true);
  const before = Object.fromEntries(getPie(SOMEDAY)!.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare]));
  show(SOMEDAY);
  const invest = await screen.findByTestId('pie-invest-button');
  await change({ BRKL_EQ: 0.5, GILT_EQ: 0.5 });
  await press(invest);
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ tickers: ['BRKL_EQ', 'GILT_EQ'] }));
  await change({ BRKL_EQ: 0.5, WRLD_EQ: 0.5 });
  act(() => void dispatch(pieInvestWithdrawSlice.actions.setDistributionType('BY_TARGETS')));
  await type('50');
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ ordersKey: '50-BY_TARGETS' }));
  expect(getReduxState(selectPieInvestWithdrawOrders)).toMatchObject([
    { ticker: 'BRKL_EQ', change: 25 },
    { ticker: 'WRLD_EQ', change: 25 },
  ]);
  pieInvestWithdrawScreen.closeAllModals();
  await change(before);
  // The next amount would be typed into this page.
  await waitFor(() => expect(screen.queryByTestId('pie-amount')).toBeNull());
});

test('without an answer the pie tells that the money has arrived, and nothing is sent again', async () => {
  const execute = jest.spyOn(useExecutePieInvest, 'execute').mockClear();
  show(SOMEDAY);
  await press(await screen.findByTestId('pie-invest-button'));
  await type('13.13');
  await press(await review());
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(false));
  expect(execute).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('We don’t know yet')).toBeNull();
  await isFree(SOMEDAY);
  expect(getPie(SOMEDAY)?.result.priceAvgInvestedValue).toBe(103.13);
});

test('more than there is free is not sent, and the split can be asked for again', async () => {
  const path = `/rest/autoinvest/buckets/${GROWTH}/fund`;
  show(GROWTH);
  await press(await screen.findByTestId('pie-invest-button'));
  await session.service.control('answer', { path, status: 500, body: {} });
  await type('9000');
  const retry = await screen.findByText('Try again');
  await session.service.control('answer', { path });
  const split = holdAnswer(path, true);
  await press(retry);
  await split.isHeld();
  await waitFor(() => expect(screen.getByTestId('retry-button').getAttribute('aria-busy')).toBe('true'));
  split.letThrough();
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ amount: 9000, fetchFailed: false }));
  await press(screen.getByTestId('pie-invest-withdraw-review'));
  await screen.findByText('Deposit');
  expect(getEquityInvestPotFreeFunds()).toBeLessThan(9000);
  closeAllAlerts();

  // The parts are those of before.
  act(() => void dispatch(pieInvestWithdrawSlice.actions.setDistributionType('CUSTOM')));
  await type('50');
  await press(screen.getByTestId('pie-invest-withdraw-review'));
  await screen.findByText('The parts must add up to the whole amount.');
  pieInvestWithdrawScreen.closeAllModals();
});

test('who wants to review an investment before its split is there sees it as soon as that has come', async () => {
  const split = holdAnswer(`/rest/autoinvest/buckets/${GROWTH}/fund`, true);
  show(GROWTH);
  await press(await screen.findByTestId('pie-invest-button'));
  await type('50');
  await press(screen.getByTestId('pie-invest-withdraw-review'));
  await split.isHeld();
  await waitFor(() => expect(screen.getByTestId('pie-invest-withdraw-review').getAttribute('aria-busy')).toBe('true'));
  split.letThrough();
  expect(await screen.findByTestId('review-pie-action-confirm')).toBeTruthy();
  pieInvestWithdrawScreen.closeAllModals();
});

test('who takes out too little or too much reads the limit, and who takes out nearly everything sees all of it go, and gets it', async () => {
  const execute = jest.spyOn(useExecutePieWithdraw, 'execute');
  show(GROWTH);
  await press(await screen.findByTestId('pie-withdraw-button'));
  const { maxAmount = 0 } = (await waitFor(() => {
    const state = getReduxState(selectPieInvestWithdraw);
    expect(state.open).toBe(true);
    return state;
  })) as OpenPieInvestWithdraw;
  for (const [amount, limit] of [
    ['0.5', 'You need to enter at least £1.'],
    ['9000', /You can enter £.* at most/],
  ] as const) {
    await type(amount);
    await waitFor(() =>
      expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ amount: Number(amount), ordersKey: expect.anything() }),
    );
    await press(screen.getByTestId('pie-invest-withdraw-review'));
    await screen.findByText(limit);
    closeAllAlerts();
  }
  await type((maxAmount * 0.97).toFixed(2));
  const sellsEverything = { withdrawAll: true, ordersKey: expect.anything() };
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject(sellsEverything));
  // The shares have lost a little since the slider was drawn.
  act(() => void dispatch(pieInvestWithdrawSlice.actions.setWithdrawAll(maxAmount - 1)));
  fireEvent.keyDown(screen.getByTestId('pie-withdraw-slider'), { key: 'ArrowRight' });
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject(sellsEverything));
  // A finger that slips off the end of the slider and returns at once.
  const { amount } = getReduxState(selectPieInvestWithdraw) as OpenPieInvestWithdraw;
  for (const passed of [amount / 2, amount]) dispatch(pieInvestWithdrawSlice.actions.setAmount(passed));
  const confirm = await review();
  // Would be sold as well.
  await useExecutePieInvest.execute({
    path: { pieId: GROWTH },
    query: { distributionType: 'CUSTOM' },
    body: { amount: 20, orders: [{ ticker: 'BRKL_EQ', change: 20 }] },
  });
  await isFree(GROWTH);
  await press(confirm);
  await screen.findByText('The pie has changed');
  closeAllAlerts();
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(false));
  expect(execute).not.toHaveBeenCalled();

  await press(await screen.findByTestId('pie-withdraw-button'));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(true));
  await type(String((getReduxState(selectPieInvestWithdraw) as OpenPieInvestWithdraw).maxAmount));
  await press(await review());
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(false));
  expect(execute.mock.lastCall?.[0]).toMatchObject({ body: { all: true, amount: null } });
  await isFree(GROWTH);
  expect(getPie(GROWTH)?.result).toMatchObject({ priceAvgValue: 0, cash: 0 });
});

test.each([
  [
    'what the pie held',
    () => {
      const body = { amount: 20, orders: [{ ticker: 'BRKL_EQ', change: 20 }] };
      return useExecutePieInvest.execute({ path: { pieId: HOME }, query: { distributionType: 'CUSTOM' }, body });
    },
  ],
  [
    'the targets it had',
    () => {
      const instrumentShares = { BRKL_EQ: 0.35, AMIN_EQ: 0.4, NETL_EQ: 0.25 };
      return useUpdatePieSlices.endpoint.execute({ path: { pieId: HOME }, body: { instrumentShares } });
    },
  ],
])('orders of a rebalance that were made for %s before aren’t sent', async (_what, change) => {
  const execute = jest.spyOn(useRebalancePie, 'execute');
  show(HOME);
  await press(await screen.findByTestId('pie-balance'));
  await press(await screen.findByTestId('pie-rebalance'));
  await screen.findByTestId('pie-order-item-HLCN_EQ');
  await press(screen.getByTestId('pie-rebalance-next'));
  const confirm = await screen.findByTestId('review-pie-action-confirm');
  await change();
  await isFree(HOME);
  await press(confirm);
  await screen.findByText('The pie has changed');
  expect(execute).not.toHaveBeenCalled();
});

test('the page rests while a point of its chart is held, and no figure is promised where the chart has failed', async () => {
  const path = `/rest/pies/v3/pies/${HOME}/snapshots`;
  await session.service.control('answer', { path, status: 500, body: {} });
  show(HOME);
  await press(await screen.findByText('Performance'));
  const retry = await screen.findByText('Try again');
  await screen.findByText('(-)');
  await session.service.control('answer', { path });
  await press(retry);

  await waitFor(() => expect(document.querySelector('iframe')).toBeTruthy());
  const frame = document.querySelector('iframe')!;
  const tell = (message: object) =>
    act(() => {
      const event = { source: frame.contentWindow, origin: 'null', data: JSON.stringify(message) };
      window.dispatchEvent(new MessageEvent('message', event));
    });
  let list: HTMLElement = frame;
  while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement!;
  tell({ type: 'loaded' });
  tell({ type: 'drawn' });
  await waitFor(() => {
    tell({ type: 'candleSelected', data: 0 });
    expect(getComputedStyle(list).overflowY).toBe('hidden');
  });
  tell({ type: 'candleSelected', data: null });
  expect(getComputedStyle(list).overflowY).toBe('auto');
});

test('a pie’s rate of return is asked for again once money has come in, and not at every price', async () => {
  show(HOME);
  await press(await screen.findByText('Performance'));
  await screen.findByText(/^\([-+\d].*%\)$/);
  const path = `/rest/pies/v3/pies/${HOME}/snapshots`;
  await session.service.control('answer', { path, status: 200, body: { snapshots: [], liveResultCoef: 0.777 } });
  act(() => PiesActions.updatePie(HOME, (pie) => void (pie.result.priceAvgValue += 1)));
  await delay(500);
  expect(screen.queryByText('(+77.7%)')).toBeNull();
  act(() => PiesActions.updatePie(HOME, (pie) => void (pie.result.priceAvgInvestedValue += 50)));
  await screen.findByText('(+77.7%)');
  await session.service.control('answer', { path });
});

test.each([
  ['was cancelled isn’t called done', 200, 'FILLED', null],
  ['couldn’t be cancelled is called done', 409, 'FILLED', null],
  ['lost each of its orders isn’t called done', undefined, 'CANCELLED', { progress: 1, status: 'DONE' }],
  ['ended nobody knows how isn’t called done', undefined, undefined, { progress: 1, status: 'DONE' }],
] as const)('an action that %s', async (outcome, status, orderStatus, end) => {
  const action = { id: 10 + outcome.length, type: 'INVEST', status: 'EXECUTING', progress: 0.5 } as const;
  const ofAction = { path: { pieId: SOMEDAY, actionId: action.id } };
  const order = { id: 1, ticker: 'MWOPR_EQ', isCancellable: false, isCancelling: false, value: 20, allShares: false };
  show(SOMEDAY);
  await isFree(SOMEDAY);
  act(() => PiesActions.updatePie(SOMEDAY, { action }));
  const bar = await screen.findByTestId('pie-ongoing-action');
  if (orderStatus) useGetPieActionOrders.setData(ofAction, { ordersById: { 1: { ...order, status: orderStatus } } });
  if (status) {
    const path = '/rest/autoinvest/v1/pies/';
    await session.service.control('answer', {
      path,
      status,
      body: { bucketActionStats: action, balanceState: { status: 'ONGOING_ACTION', canRebalance: false } },
    });
    await cancelPieAction.execute(ofAction);
    await session.service.control('answer', { path });
  }
  act(() => PiesActions.updatePie(SOMEDAY, { action: end && { ...action, ...end } }));
  await waitFor(() => expect(bar.isConnected).toBe(false));
  expect(bar.textContent?.includes('Done')).toBe(status === 409);
});

test('who presses while the pie is busy hears with what, also where its progress is out of view', async () => {
  show(HOME);
  await press(await screen.findByText('Performance'));
  act(() => PiesActions.updatePie(HOME, { action: { id: 1, type: 'REBALANCE', status: 'EXECUTING', progress: 0.5 } }));
  expect(screen.queryByTestId('pie-ongoing-action')).toBeNull();
  await press('pie-invest-button');
  expect(await screen.findByText(translate('pies.action-in-progress.REBALANCE')!)).toBeTruthy();
  await isFree(HOME);
});

test('the orders that a rebalance shows are those that it sends, once', async () => {
  const execute = jest.spyOn(useRebalancePie, 'execute');
  show(HOME);
  await press(await screen.findByTestId('pie-balance'));
  await press(await screen.findByTestId('pie-rebalance'));
  const order = await screen.findByTestId('pie-order-item-HLCN_EQ');
  expect(order.textContent).toContain('→');
  // Only the titles stay at the top: orders there would lie over the next ones.
  const sticksToTop = (element: Element | null): boolean =>
    !!element && (getComputedStyle(element).position === 'sticky' || sticksToTop(element.parentElement));
  expect([order, screen.getByText('Sell')].map(sticksToTop)).toEqual([false, true]);
  await press(screen.getByTestId('pie-rebalance-next'));
  const confirm = await screen.findByTestId('review-pie-action-confirm');
  fireEvent.click(confirm);
  await pressAnyway(confirm);
  await screen.findByTestId('pie-ongoing-action');
  expect(execute).toHaveBeenCalledTimes(1);
  await isFree(HOME);
  expect(getPie(HOME)?.instruments.some(({ ticker }) => ticker === 'HLCN_EQ')).toBe(false);
});

test('a choice for the dividends is seen on its way, also where the pie had none', async () => {
  await fetchAllPies(true);
  PiesActions.updatePie(HOME!, (pie) => void delete pie.settings.dividendCashAction);
  const path = `/rest/autoinvest/buckets/${HOME}`;
  const choice = holdAnswer(path);
  const close = jest.fn();
  renderInApp(<PieDividendDetailsFlyoutContent pieId={HOME!} close={close} />);
  await press('pie-dividends-TO_ACCOUNT_CASH');
  await waitFor(() => expect(screen.getByTestId('pie-dividends-TO_ACCOUNT_CASH').getAttribute('aria-busy')).toBe('true'));
  await choice.isHeld();
  choice.letThrough();
  await waitFor(() => expect(close).toHaveBeenCalled());
});

test('the orders of an action appear as they come, and stay in view once it is cancelled', async () => {
  renderInApp(<></>);
  await fetchAllPies(true);
  // What is sold completely is no part of the pie any more.
  const tickers = [...getPie(HOME)!.instruments.map(({ ticker }) => ticker), 'DUNE_EQ'];
  PiesActions.updatePie(HOME, { action: { id: 7, type: 'INVEST', status: 'FUNDING', progress: 0 } });
  await session.service.control('answer', { path: `/rest/autoinvest/v1/pies/${HOME}/actions/7/orders`, status: 200, body: [] });
  await pieActionOrdersFlyout.open({ pieId: HOME });
  expect(await screen.findByText('No orders yet')).toBeTruthy();

  const waiting = { status: 'WAITING', isCancellable: true, isCancelling: false, value: 10, allShares: false } as const;
  const orders = tickers.map((ticker, id) => ({ ...waiting, id, ticker }));
  for (const order of orders) act(() => updatePieActionOrders(HOME, [order]));
  const getRows = () => screen.getAllByTestId(/^pie-action-order-(?!cancel)/);
  expect(getRows()).toHaveLength(tickers.length);
  act(() => PiesActions.updatePie(HOME, { action: null }));
  expect(getRows()).toHaveLength(tickers.length);
  expect(screen.queryByTestId(/^pie-action-order-cancel/)).toBeNull();
  // What became of them may be told after the answer.
  const cancelled = orders.map((order) => ({ ...order, status: 'CANCELLED' }));
  act(() => emitMockWebSocketEvent('pies-action-orders', cancelled));
  await waitFor(() => expect(screen.queryByText('Waiting')).toBeNull());
});

test('no order seems to wait once all are done, though the room was joined too late for some', async () => {
  renderInApp(<></>);
  await fetchAllPies(true);
  const { ticker } = getPie(HOME)!.instruments[0]!;
  const answer = (status: string) => {
    const order = { id: 1, ticker, status, isCancellable: false, isCancelling: false, value: 10, allShares: false };
    return session.service.control('answer', { path: `/rest/autoinvest/v1/pies/${HOME}/actions/8/orders`, status: 200, body: [order] });
  };
  const action = { id: 8, type: 'INVEST', status: 'EXECUTING', progress: 0.5 } as const;
  PiesActions.updatePie(HOME, { action });
  await answer('WAITING');
  await pieActionOrdersFlyout.open({ pieId: HOME });
  await screen.findByText('Waiting');
  await answer('FILLED');
  act(() => PiesActions.updatePie(HOME, { action: { ...action, status: 'DONE', progress: 1 } }));
  await waitFor(() => expect(screen.queryByText('Waiting')).toBeNull());
  PiesActions.updatePie(HOME, { action: null });
});

test('who wants everything out of a pie that has lost value since gets what it is worth now', async () => {
  show(HOME);
  await press(await screen.findByTestId('pie-withdraw-button'));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(true));
  await type((getReduxState(selectPieInvestWithdraw) as OpenPieInvestWithdraw).maxAmount!.toFixed(2));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ withdrawAll: true, ordersKey: expect.anything() }));
  const before = getPie(HOME)!;
  for (const { ticker, result, ownedQuantity } of before.instruments)
    await session.service.control('price', { ticker, price: (0.8 * result.priceAvgValue) / ownedQuantity });
  await fetchPie(HOME, true);
  const { priceAvgValue, cash } = getPie(HOME)!.result;
  expect(priceAvgValue).toBeLessThan(0.9 * before.result.priceAvgValue);
  act(() => void dispatch(pieInvestWithdrawSlice.actions.setDistributionType('BY_TARGETS')));
  await waitFor(() => {
    const state = getReduxState(selectPieInvestWithdraw) as OpenPieInvestWithdraw;
    expect(state).toMatchObject({ withdrawAll: true, fetchFailed: false, ordersKey: getOrdersKey(state) });
    expect(state.amount / (priceAvgValue + cash)).toBeCloseTo(1, 1);
  });
  pieInvestWithdrawScreen.closeAllModals();
});

test('everything can be taken out of a pie whose value never stands still', async () => {
  show(HOME);
  await press(await screen.findByTestId('pie-withdraw-button'));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(true));
  let value = getPie(HOME)!.result.priceAvgValue;
  const moving = setInterval(() => PiesActions.updatePie(HOME, ({ result }) => void (result.priceAvgValue = value += 0.01)), 100);
  await type((getReduxState(selectPieInvestWithdraw) as OpenPieInvestWithdraw).maxAmount!.toFixed(2));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ withdrawAll: true, ordersKey: expect.anything() }));
  clearInterval(moving);
  pieInvestWithdrawScreen.closeAllModals();
});

test('who takes out what was all of a pie gets no more than that once it is worth much more', async () => {
  show(HOME);
  await press(await screen.findByTestId('pie-withdraw-button'));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(true));
  const amount = (getReduxState(selectPieInvestWithdraw) as OpenPieInvestWithdraw).maxAmount!;
  for (const { ticker, result, ownedQuantity } of getPie(HOME)!.instruments)
    await session.service.control('price', { ticker, price: (2 * result.priceAvgValue) / ownedQuantity });
  await fetchPie(HOME, true);
  await type(amount.toFixed(2));
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ ordersKey: expect.anything() }));
  expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ amount, withdrawAll: false });
  pieInvestWithdrawScreen.closeAllModals();
});
