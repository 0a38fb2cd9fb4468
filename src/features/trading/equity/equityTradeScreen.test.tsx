import { act, fireEvent, renderHook, screen, waitFor, within } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import { connectWebSocket, disconnectWebSocket } from '@/core/socket/connection';
import { range } from '@/core/util/collections';
import { Time, delay } from '@/core/util/time';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import { getInstrument, parseInstruments, updateInstruments } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { getWorkingScheduleOpenCloseInfoEndpointPayload, useGetWorkingScheduleOpenCloseInfo } from '@/features/instruments/tradingHours';
import { useMayInstrumentBeSold } from '@/features/instruments/viewOnly';
import { pieScreen } from '@/features/pies/pieScreen';
import { pies } from '@/features/pies/registerPies';
import { wallets } from '@/features/wallets/registerWallets';
import { fetchAccountTradingData, useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { getPendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { setPositions } from '@/store/account/positions';
import { getCustomerDealer } from '@/store/customer/customer';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { selectEquityTicket, selectEquityTradeUnitValue } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { ExtendedMarketHoursInfoFlyoutContent } from '../extended-hours/ExtendedMarketHoursInfoFlyoutContent';
import { openEquityTradeScreen } from '../openEquityTradeScreen';
import { InstrumentPendingOrdersSection } from '../pending-orders/InstrumentOrderSections';
import { PriceSelector } from '../price-and-expiration/PriceSelector';
import { getScaleStops } from '../quantity-slider/SliderScale';
import { trading } from '../registerTrading';
import { closeTradeAndReviewScreens } from '../review-order/closeTradeAndReviewScreens';
import { reviewEquityOrderScreen } from '../review-order/reviewEquityOrderScreen';
import type { EquityOrderType } from './equityTicket';
import { shouldUpdateComponent } from './ticketRedraw';

jest.mock('@/platform/finePointer', () => ({ hasFinePointer: () => true }));

const session = setUpSession({ features: [instruments, pies, wallets, trading] });

/** Two presses of one button must be as far apart as a person's. */
const type = (field: HTMLElement, value: string) => {
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value } });
  fireEvent.blur(field);
};

async function openTab(ticker: string, initialTab: EquityOrderType = 'MARKET', direction: 'buy' | 'sell' = 'buy') {
  openEquityTradeScreen({ ticker, direction, sourceUI: 'test', initialTab });
  return within(await screen.findByTestId(`tab-content-${initialTab}`));
}

const leave = async () => {
  closeTradeAndReviewScreens();
  await waitFor(() => expect(getReduxState(selectEquityTicket)).toBeUndefined());
};
afterEach(leave);

test('an amount is typed, slid or pressed, and a press too soon says what is missing', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ');
  await press(await tab.findByTestId('button-review-order-disabled'));
  await tab.findByText('Choose an amount first.');

  const getAltValue = () => Number(tab.getByTestId('trade-alternative-value').textContent?.replace(/[^\d.]/g, ''));
  type(tab.getByLabelText('Value', { selector: 'input' }), '50');
  await waitFor(() => expect(getAltValue()).toBeGreaterThan(2));
  expect(getReduxState(selectEquityTicket)?.dataByOrderType.MARKET.value).toBe(50);
  fireEvent.keyDown(tab.getByRole('slider'), { key: 'ArrowRight' });
  await waitFor(() => expect(getReduxState(selectEquityTicket)?.dataByOrderType.MARKET.value).toBe(55));

  await press(tab.getByTestId('invest-by-currencyAmount'));
  await press(await screen.findByTestId('invest-by-quantity'));
  const field = await tab.findByLabelText('Shares', { selector: 'input' });
  expect(getReduxState(selectEquityTicket)?.dataByOrderType.MARKET.value).toBeLessThanOrEqual(100);
  await waitFor(() => expect(document.activeElement).toBe(field));
});

test('Enter behind an amount or a price leads on to the review, or says what is missing for it', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ', 'LIMIT');
  const typeAndEnter = (label: string, value: string) => {
    const field = tab.getByLabelText(label, { selector: 'input' });
    fireEvent.focus(field);
    fireEvent.change(field, { target: { value } });
    fireEvent.keyDown(field, { key: 'Enter' });
  };
  typeAndEnter('Shares', '2');
  await tab.findByText('Choose a limit price first.');
  typeAndEnter('Price', '5');
  expect(await screen.findByTestId('send-order-button')).toBeTruthy();
});

test('before an amount is entered, what one share costs follows the market', async () => {
  renderInApp(<></>);
  await openTab('DUNE_EQ');
  const waitForPrice = (price: number) => waitFor(() => expect(getReduxState(selectEquityTradeUnitValue)).toBeCloseTo(price, 0));
  await waitForPrice(7.3);
  await session.service.control('price', { ticker: 'DUNE_EQ', price: 9.5 });
  dispatch(equityTradeSlice.actions.refreshOrderCosts());
  await waitForPrice(9.5);
});

test('who goes on to the review as they type, and comes back, sees what their order comes to', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ', 'LIMIT');
  const { setLimitPrice, reviewOrder } = equityTradeSlice.actions;
  fireEvent.change(await tab.findByLabelText('Shares', { selector: 'input' }), { target: { value: '2' } });
  await waitFor(() => expect(getReduxState(selectEquityTicket)?.dataByOrderType.LIMIT.orderCostsByCurrency.GBP?.quantity).toBe(2));
  for (const action of [setLimitPrice(5), reviewOrder()]) dispatch(action);
  await screen.findByTestId('send-order-button');
  // By now the ticket would have asked.
  await delay(400);
  reviewEquityOrderScreen.closeAllModals();
  await waitFor(() => expect(tab.getByTestId('trade-alternative-value').textContent).toBe('~£10.00'));
});

test('who sells all that they hold by value sees exactly how many shares that is', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ', 'MARKET', 'sell');
  dispatch(equityTradeSlice.actions.setIsValueOrderSelectedFromDropdown(true));
  const getLimits = () => getReduxState(selectEquityTicket)!.appliedValueOrderLimits!;
  await waitFor(() => expect(getLimits().maxSell).toBeGreaterThan(10));
  const field = await tab.findByLabelText('Value', { selector: 'input' });
  const getAltValue = () => tab.getByTestId('trade-alternative-value').textContent;
  type(field, '10');
  await waitFor(() => expect(getAltValue()).toMatch(/^~[\d.]+ shares$/));
  // Their price may move before it is typed.
  await waitFor(() => {
    type(field, String(getLimits().maxSell));
    expect(getAltValue()).toBe(`${getLimits().maxSellQuantity} shares`);
  });
});

test('all of a holding is worth what its price is now', async () => {
  renderInApp(<></>);
  await openTab('HLCN_EQ', 'MARKET', 'sell');
  dispatch(equityTradeSlice.actions.setIsValueOrderSelectedFromDropdown(true));
  const getPerShare = () => {
    const { value = 0, quantity } = getReduxState(selectEquityTicket)!.dataByOrderType.MARKET;
    return value / quantity;
  };
  await waitFor(() => expect(getPerShare()).toBeGreaterThan(0));
  await session.service.control('price', { ticker: 'HLCN_EQ', price: 300 });
  dispatch(equityTradeSlice.actions.refreshOrderCosts());
  await waitFor(() => expect(getPerShare()).toBeCloseTo(300, -1));
});

test('a field that reports its last change late leaves the next tab alone', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ', 'MARKET');
  dispatch(equityTradeSlice.actions.setQuantity(7));
  dispatch(equityTradeSlice.actions.setIsValueOrderSelectedFromDropdown(true));
  const field = await tab.findByLabelText('Value', { selector: 'input' });
  fireEvent.focus(field);
  dispatch(equityTradeSlice.actions.setOrderType('LIMIT'));
  fireEvent.change(field, { target: { value: '100' } });
  const { MARKET, LIMIT } = getReduxState(selectEquityTicket)!.dataByOrderType;
  expect([MARKET.value, LIMIT.quantity]).toEqual([100, 7]);
});

test('who leaves a tab while they type can choose a price in the next one', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ');
  dispatch(equityTradeSlice.actions.setQuantity(7));
  // A press doesn't take the focus from a field, as on an iPhone.
  fireEvent.change(await tab.findByRole('textbox'), { target: { value: '0' } });
  await waitFor(() => expect(getReduxState(selectEquityTicket)?.focusedInputOrderType).toBe('MARKET'));
  await press(screen.getByText('Limit'));
  const next = within(await screen.findByTestId('tab-content-LIMIT'));
  await press(await next.findByTestId('stepper-up'));
  await next.findByTestId('button-review-order');
});

test('an order waits for its price, after hours too once the customer has agreed to that, and can be cancelled', async () => {
  const ticker = 'ALDR.US_EQ';
  renderInApp(<></>);
  const tab = await openTab(ticker, 'LIMIT');
  await press(await tab.findByTestId('extended-hours-toggle'));
  await press(await screen.findByText('Enable'));
  expect(getReduxState(selectPref('customer', 'enabledExtendedMarketHoursTradingLive'))).toBeUndefined();
  await press(await screen.findByText(/I understand this/));
  await press(screen.getByText('Enable'));
  await waitFor(() => expect(getReduxState(selectPref('customer', 'enabledExtendedMarketHoursTradingLive'))).toBe(true));

  type(tab.getByLabelText('Shares', { selector: 'input' }), '2');
  await press(await tab.findByTestId('button-review-order-disabled'));
  await tab.findByText('Choose a limit price first.');
  type(within(tab.getByTestId('limit-price-selector')).getByLabelText('Price', { selector: 'input' }), '5');
  await press(within(tab.getByTestId('limit-price-selector')).getByTestId('stepper-up'));
  const price = getReduxState(selectEquityTicket)?.limitPrice ?? 0;
  expect(price).toBeGreaterThan(5);
  await press(await tab.findByTestId('button-review-order'));

  expect((await screen.findByTestId('limit-price')).textContent).toContain(`$${price.toFixed(2)}`);
  expect(screen.getByTestId('order-quantity').textContent).toBe('Shares2');
  expect(screen.getByTestId('order-expiration').textContent).toContain('Until you cancel');
  await press(screen.getByTestId('send-order-button'));
  await screen.findByText('Order placed');

  await fetchAccountTradingData();
  expect(getPendingOrdersForInstrument(ticker, { sorted: true })).toMatchObject([
    { quantity: 2, limitPrice: price, enabledExtendedMarketHours: true },
  ]);
  renderInApp(<InstrumentPendingOrdersSection instrument={getInstrument(ticker)!} sourceUI="test" />);
  await press(await screen.findByRole('button', { name: 'Cancel order: Buy 2 shares', expanded: false }));
  await press(screen.getByTestId('confirm-order-button'));
  await waitFor(() => expect(getPendingOrdersForInstrument(ticker, { sorted: true })).toEqual([]));
});

test('who takes a stop for a limit is told that it sells at once, in the ticket and before it is sent', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR_EQ', 'STOP', 'sell');
  await tab.findByTestId('button-review-order-disabled');
  dispatch(equityTradeSlice.actions.setQuantity(1));
  dispatch(equityTradeSlice.actions.setStopPrice(100));
  await tab.findByText(/£100\.00 isn’t below the price now/);
  dispatch(equityTradeSlice.actions.setStopPrice(1));
  await waitFor(() => expect(tab.queryByTestId('runs-at-once')).toBeNull());
  dispatch(equityTradeSlice.actions.setStopPrice(100));
  await press(await tab.findByTestId('button-review-order'));
  await screen.findByTestId('send-order-button');
  expect(screen.getAllByText(/To sell at £100\.00 or more, choose “Limit”/)).toHaveLength(2);
});

test('an order that won’t wait for its price still waits for its market, as its receipt says', async () => {
  renderInApp(<></>);
  const tab = await openTab('LNTN_EQ', 'LIMIT', 'buy');
  const { setQuantity, setLimitPrice, reviewOrder } = equityTradeSlice.actions;
  for (const action of [setQuantity(1), setLimitPrice(1000)]) dispatch(action);
  await tab.findByText(/so this won’t wait for it: it buys as soon as the market opens\./);
  dispatch(reviewOrder());
  await press(await screen.findByTestId('send-order-button'));
  expect(await screen.findByText(/^It runs when the market opens, in /)).toBeTruthy();
});

test('before the regular hours an order waits for them, unless its customer trades then', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR.US_EQ', 'LIMIT');
  const { exchangeId: id } = getInstrument('ALDR.US_EQ')!;
  const { updateExchangeWorkingSchedule } = exchangesSlice.actions;
  const trade = (value: boolean) => prefsSlice.actions.set({ type: 'customer', key: 'enabledExtendedMarketHoursTradingLive', value });
  for (const action of [trade(false), updateExchangeWorkingSchedule([{ id, status: 'PRE_MARKET' }])]) act(() => dispatch(action));
  dispatch(equityTradeSlice.actions.setLimitPrice(1000));
  await tab.findByText(/it buys as soon as the market opens\./);
  act(() => dispatch(trade(true)));
  expect(await tab.findByText(/it buys at once\./)).toBeTruthy();
  act(() => dispatch(updateExchangeWorkingSchedule([{ id, status: 'OPEN' }])));
});

test('what isn’t traded at night waits for the morning, also for who trades after hours', async () => {
  renderInApp(<></>);
  const tab = await openTab('ALDR.US_EQ');
  const instrument = getInstrument('ALDR.US_EQ')!;
  const set = (enabledTradingSessions: typeof instrument.enabledTradingSessions, status: 'OPEN' | 'OVERNIGHT') => {
    updateInstruments(parseInstruments([{ ...instrument, enabledTradingSessions }]));
    dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id: instrument.exchangeId, status }]));
  };
  dispatch(prefsSlice.actions.set({ type: 'customer', key: 'enabledExtendedMarketHoursTradingLive', value: true }));
  act(() => set('REGULAR_EXTENDED_OVERNIGHT', 'OVERNIGHT'));
  await waitFor(() => expect(tab.queryByTestId('order-execution-notice')).toBeNull());
  act(() => set('REGULAR_EXTENDED', 'OVERNIGHT'));
  await tab.findByTestId('order-execution-notice');
  const [from, to] = [new Date(), new Date(Date.now() + Time.HOUR)];
  const sessions = (['AFTER_HOURS', 'OVERNIGHT'] as const).map((type) => ({ start: from, end: to, type }));
  useGetWorkingScheduleOpenCloseInfo.setData(getWorkingScheduleOpenCloseInfoEndpointPayload(instrument.exchangeId), { from, to, sessions });
  const { container, unmount } = renderInApp(<ExtendedMarketHoursInfoFlyoutContent ticker={instrument.ticker} close={() => {}} />);
  const hours = within(container);
  await hours.findAllByText('After hours');
  expect(hours.queryAllByText('Overnight')).toEqual([]);
  unmount();
  act(() => set(instrument.enabledTradingSessions, 'OPEN'));
});

test('a typed price can be stepped before the market’s is known', () => {
  const change = jest.fn();
  const props = { basePrice: 0, precision: 2, onPriceChange: change, label: 'Price', formatPrice: String };
  const { rerender } = renderInApp(<PriceSelector {...props} selectedPrice={200} />);
  fireEvent.click(screen.getByTestId('stepper-up'));
  expect(change).toHaveBeenLastCalledWith(201);
  rerender(<PriceSelector {...props} selectedPrice={undefined} />);
  expect(screen.queryByTestId('stepper-up')).toBeNull();
});

test('a price that is drawn under the needle replaces the one that is being typed', () => {
  const props = { basePrice: 180, precision: 2, onPriceChange: jest.fn(), label: 'Price', formatPrice: String };
  const { rerender } = renderInApp(<PriceSelector {...props} selectedPrice={200} />);
  fireEvent.focus(screen.getByDisplayValue('200.00'));
  rerender(<PriceSelector {...props} selectedPrice={190} />);
  expect(screen.getByDisplayValue('190.00')).toBeTruthy();
});

test.each([
  [100, 'center'],
  [92, 'flex-end'],
  [108, 'flex-start'],
])('beside a chosen price of %d the market’s isn’t cut off by the end of the ruler', (selectedPrice, alignItems) => {
  const props = { basePrice: 100, precision: 2, onPriceChange: jest.fn(), label: 'Price', formatPrice: String };
  renderInApp(<PriceSelector {...props} selectedPrice={selectedPrice} />);
  expect(getComputedStyle(screen.getByText('Now 100').parentElement!).alignItems).toBe(alignItems);
});

test('who sells learns what is held back, and why', async () => {
  renderInApp(<></>);
  const tab = await openTab('HLCN_EQ', 'MARKET', 'sell');
  await press(await tab.findByText('2 shares can’t be sold now'));
  expect((await screen.findByTestId('flyout-instrumentLockedQuantities')).textContent).toContain('2');
});

test('what a pie holds is sold there: who wants to sell it is led to the pie', async () => {
  renderInApp(<></>);
  expect(renderHook(() => useMayInstrumentBeSold(getInstrument('GILT_EQ')!)).result.current).toBe(true);
  openEquityTradeScreen({ ticker: 'GILT_EQ', direction: 'sell', sourceUI: 'test' });
  await press(await screen.findByText('Steady growth'));
  expect(await screen.findByTestId('screen-pie')).toBeTruthy();
  pieScreen.closeAllModals();
});

test('what there is to sell has no empty decimals', async () => {
  renderInApp(<></>);
  const tab = await openTab('HLCN_EQ', 'LIMIT', 'sell');
  expect(await tab.findByDisplayValue('6.25')).toBeTruthy();
});

test('who holds what couldn’t be read can sell it all the same', async () => {
  renderInApp(<></>);
  await openTab('ALDR_EQ', 'MARKET', 'sell');
  act(() => {
    disconnectWebSocket();
    setPositions([]);
    useAccountTradingDataStore.setState({ dataInitialStatus: 'failed' });
  });
  const { setQuantity, reviewOrder } = equityTradeSlice.actions;
  for (const action of [setQuantity(1), reviewOrder()]) dispatch(action);
  expect(await screen.findByTestId('send-order-button')).toBeTruthy();
  connectWebSocket();
  await fetchAccountTradingData();
});

test('no more is bought of what is held and not offered any longer', async () => {
  renderInApp(<></>);
  const instrument = getInstrument('ALDR_EQ')!;
  const keep = (record: typeof instrument) => updateInstruments(parseInstruments([record]));
  act(() => keep({ ...instrument, dealerExclusions: [getCustomerDealer()!] }));
  openEquityTradeScreen({ ticker: 'ALDR_EQ', direction: 'buy', sourceUI: 'test' });
  expect(await screen.findByText('Where else to trade it')).toBeTruthy();
  expect(getReduxState(selectEquityTicket)).toBeUndefined();
  act(() => keep(instrument));
});

test.each([
  ['between the least and the most', range(0, 21).map((index) => index * 50), 1000, [50, 300, 500, 800, 1000]],
  ['up to what there is, though the slider goes on', [0, 10, 20, 30, 40], 30, [10, 30]],
  ['none without a choice', [1], 1, []],
])('a scale names steps %s', (_name, steps, most, expected) => {
  const stops = getScaleStops(
    steps.map((value) => ({ value })),
    most,
  );
  expect(stops.map(({ value }) => value)).toEqual(expected);
});

test('while one tab is slid or typed in, the others keep their drawing', () => {
  const isDrawn = (slidingForOrderType?: 'MARKET' | 'LIMIT', inputFocusedForOrderType?: 'LIMIT') =>
    shouldUpdateComponent({ orderType: 'LIMIT', slidingForOrderType, inputFocusedForOrderType });
  expect([isDrawn(), isDrawn('MARKET'), isDrawn('LIMIT'), isDrawn('MARKET', 'LIMIT')]).toEqual([true, false, true, true]);
});
