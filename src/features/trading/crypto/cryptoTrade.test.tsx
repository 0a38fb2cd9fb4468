/*
 * Drives the trade and review screens for coins against a test service, from typing an amount to
 * what is booked on the account. The helpers open a ticket, type into it, take it to its review
 * and close it again. Service controls delay answers, replace them, lose them or set a price, and
 * tests put them back where later ones need the real behaviour. Account, orders and prices carry
 * over from one test to the next, so the order of the tests matters and most sums compare with a
 * balance read beforehand.
 */
import { fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { connectWebSocket, disconnectWebSocket, socketLayerEvents } from '@/core/socket/connection';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { type AssetPendingOrder, getPendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { getEquityPositionForInstrument } from '@/store/account/positions';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { useCreateCryptoQuantityOrder, useGetCryptoQuantityOrderLimits } from '../cryptoOrderEndpoints';
import { cryptoTradeScreen } from '../cryptoTradeScreen';
import { useCancelEquityPendingOrder } from '../pending-orders/useCancelEquityPendingOrder';
import { getOrderState } from '../place-order/orderMachine';
import { trading } from '../registerTrading';
import { closeTradeAndReviewScreens } from '../review-order/closeTradeAndReviewScreens';
import { cryptoTradeSetLimitPriceScreen } from './cryptoTradeSetLimitPriceScreen';
import { changeCryptoTicket, getCryptoTradeScreenState, setCryptoTradeQuantity } from './cryptoTradeStore';

/**
 * One session serves all tests below, so what one buys or leaves pending is there for those after
 * it.
 */
const session = setUpSession({ features: [instruments, trading], email: 'cleo@example.com' });

/** Two presses of one button must be as far apart as a person's. */
const type = (field: HTMLElement, value: string) => {
  // Focus and blur surround the change, as they would when a person enters the field, types and
  // leaves it.
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value } });
  fireEvent.blur(field);
};
/**
 * No position counts as 0, which lets a test compare before a first purchase and after a complete
 * sale.
 */
const getQuantity = () => getEquityPositionForInstrument('NOVA')?.quantity ?? 0;

/**
 * Resolves once the amount field is there, so a test can type straight away. The extra parameters
 * go to the screen as they are.
 */
async function open(direction: 'buy' | 'sell', more = {}) {
  renderInApp(<></>);
  cryptoTradeScreen.open({ ticker: 'NOVA', direction, sourceUI: 'test', ...more });
  return screen.findByTestId('crypto-trade-amount');
}

/**
 * Waits until the ticket's state is gone; a test that opened a new one earlier could still find
 * the old.
 */
async function close() {
  closeTradeAndReviewScreens();
  await waitFor(() => expect(getCryptoTradeScreenState()).toBeUndefined());
}

test('what the receipt says is what is booked, to the penny', async () => {
  // Fetched afresh, because the sums at the end are differences from these figures.
  await fetchAccountTradingData();
  const [funds = 0, quantity] = [getEquityInvestPotFreeFunds(), getQuantity()];
  const amount = await open('buy');
  type(amount, '50');
  // The number of coins appears once a price is known, which shows that the ticket has converted
  // the money.
  await waitFor(() => expect(screen.getByTestId('info-component').textContent).toMatch(/^~0\.0\d+ NOVA$/));
  await press(screen.getByTestId('review-order-button'));
  // Strips the label, the tilde and whatever else isn't a digit or a point, leaving the number.
  const coins = Number((await screen.findByTestId('order-quantity')).textContent?.replace(/[^\d.]/g, ''));
  await screen.findByText('£50.00');
  await press(screen.getByTestId('send-order-button'));
  await screen.findByText('Bought');
  await fetchAccountTradingData();
  // Money has to agree to within 0.000005, while coins get 0.0005, as the review showed them as an
  // estimate.
  expect(getEquityInvestPotFreeFunds()).toBeCloseTo(funds - 50, 5);
  expect(getQuantity() - quantity).toBeCloseTo(coins, 3);
  await close();
});

test('who took the least has it still when the price falls', async () => {
  await open('buy');
  // Sets the measure directly, so no amount is converted on the way.
  changeCryptoTicket((ticket) => ({ ...ticket, isValueOrder: false }));
  // Far below the minimum, to bring up the message that offers the least amount.
  setCryptoTradeQuantity(0.00001);
  await press(await screen.findByText('The minimum is'));
  const least = getCryptoTradeScreenState()?.quantity ?? 0;
  expect(least).toBeGreaterThan(0.00001);
  const path = '/rest/crypto/v1/quantity-order/limits';
  // Doubles the minimum, while the maxima of 1 leave room for it.
  await session.service.control('answer', {
    path,
    status: 200,
    body: { maxBuy: 1, maxSell: 1, maxOpenBuy: 1, maxOpenSell: 1, minTrade: 2 * least },
  });
  // Makes the limits be fetched again, now with the answer set above.
  useGetCryptoQuantityOrderLimits.invalidate(() => true);
  // Had the customer typed this number it would now be too low; taken as the minimum, it moves
  // along with it.
  await waitFor(() => expect(getCryptoTradeScreenState()?.quantity).toBe(2 * least));
  // A path without a status or body lifts the answer that was set for it.
  await session.service.control('answer', { path });
  await close();
});

/**
 * Stops at the review with its send button found, and leaves sending or closing to the test.
 */
async function review(amount: string, direction: 'buy' | 'sell' = 'buy') {
  type(await open(direction), amount);
  await press(screen.getByTestId('review-order-button'));
  return screen.findByTestId('send-order-button');
}

test('who types on while the order is checked reviews what they see', async () => {
  const path = '/rest/crypto/v1/value-order/validate';
  // Leaves time to change the amount while the first check, for 50, is still under way.
  await session.service.control('delay', { path, ms: 1500 });
  const amount = await open('buy');
  type(amount, '50');
  await press(screen.getByTestId('review-order-button'));
  type(amount, '70');
  await screen.findByTestId('send-order-button');
  // The amount shown, its costs and the request must all say 70. If one of them still said 50, the
  // customer would send something other than what they read.
  expect(getOrderState().order).toMatchObject({ value: 70, costs: { total: 70 }, request: { payload: { value: 70 } } });
  await session.service.control('delay', { path, ms: 0 });
  await close();
});

test('an order that is done is told so, though the service answers with a failure, and is sent once', async () => {
  const funds = getEquityInvestPotFreeFunds() ?? 0;
  const path = '/rest/crypto/v1/value-order';
  const button = await review('40');
  // The order is booked, but its answer arrives as a 500, so the app has to find out by itself
  // what became of it.
  await session.service.control('lose-answer', { path, status: 500 });
  await press(button);
  // A second click on the same button, which must not become a second order.
  fireEvent.click(button);
  await screen.findByText('Bought');
  await screen.findByText('£40.00');
  await session.service.control('lose-answer', { path });
  await fetchAccountTradingData();
  // Exactly 40 less: an order sent twice would take 80.
  expect(getEquityInvestPotFreeFunds()).toBeCloseTo(funds - 40, 5);
  await close();
});

test('a refused order is explained, and can be sent again', async () => {
  const funds = getEquityInvestPotFreeFunds() ?? 0;
  const button = await review('30');
  const path = '/rest/crypto/v1/value-order';
  // The 12 comes back in the message as the amount that is missing.
  const context = { type: 'InsufficientFreeForStocksBuy', depositAmount: 12 };
  await session.service.control('answer', { path, status: 400, body: { code: 'BusinessException', context } });
  await press(button);
  await screen.findByText('You need £12 more for this order');
  await press(screen.getByText('Cancel'));
  await session.service.control('answer', { path });
  // The same button element still works, because cancelling the message leaves the review open.
  await press(button);
  await screen.findByText('Bought');
  await fetchAccountTradingData();
  expect(getEquityInvestPotFreeFunds()).toBeCloseTo(funds - 30, 5);
  await close();
});

test('a price that moves while the customer reads is told', async () => {
  await review('20');
  // The total shows that the first costs are in. A price changed before that would itself be taken
  // as the first, and no move would be told.
  await screen.findByText(/^£20.00$/);
  expect(screen.queryByText(/^Price, was/)).toBeNull();
  await session.service.control('price', { ticker: 'NOVA', price: 3000 });
  // Asks for a former price from 2,000 to 2,999.99, so the new 3,000 in its place would not match.
  await screen.findByText(/^Price, was £2,\d{3}\.\d\d$/);
  await close();
});

test('an order that nobody can price says so, and is sent once somebody can', async () => {
  const path = '/rest/crypto/v1/value-order/review';
  // Without a review there are no costs, hence neither a total nor a button that can be pressed.
  await session.service.control('answer', { path, status: 500, body: {} });
  const button = await review('20');
  await screen.findByText('Not available right now');
  expect(button.getAttribute('aria-disabled')).toBe('true');
  await session.service.control('answer', { path });
  // Comes without a press: the review is asked for again until it succeeds.
  await screen.findByText(/^£20.00$/);
  await press(button);
  await screen.findByText('Bought');
  await close();
});

test('the whole holding is sold, also when nobody knows the limits', async () => {
  // Both answers stay in force after this test; the one on a sale that keeps up with the price
  // lifts them.
  await session.service.control('answer', { path: '/rest/crypto/v1/quantity-order/limits', status: 500, body: {} });
  await session.service.control('answer', { path: '/rest/crypto/v1/value-order/limits', status: 500, body: {} });
  await open('sell', { shouldPrefillMaxSellQuantity: true });
  await press(screen.getByTestId('review-order-button'));
  await press(await screen.findByTestId('send-order-button'));
  await screen.findByText('Sold');
  await fetchAccountTradingData();
  // Exactly 0 and not merely close to it, since no crumb may be left.
  expect(getQuantity()).toBe(0);
  await close();
});

test('a limit waits for its price, and can be cancelled', async () => {
  // Typed as a number of coins, because a limit can't be entered as money.
  type(await open('buy', { initialOrderType: 'LIMIT' }), '0.1');
  const save = await screen.findByTestId('save-target-price');
  const price = screen.getByTestId('target-price-amount');
  // Neither price is accepted, so the page stays open and its field can be used for the next try.
  for (const [entered, problem] of [
    ['0', 'Choose a limit price first.'],
    ['99999999', 'That’s too far above the current price.'],
  ] as const) {
    type(price, entered);
    await press(save);
    await screen.findByText(problem);
  }
  type(price, '1900');
  await press(save);
  await press(screen.getByTestId('review-order-button'));
  expect((await screen.findByTestId('limit-price')).textContent).toMatch(/£1,900\.00$/);
  // The price row follows the live quote; the lookahead rules out that it repeats the limit of
  // 1,900.
  expect((await screen.findByTestId('order-price')).textContent).toMatch(/^Price1\sNOVA\s=\s£(?!1,900)/);
  await press(await screen.findByTestId('send-order-button'));
  await screen.findByText('Order placed');
  await close();
  const getOrders = () => getPendingOrdersForInstrument('NOVA', { sorted: true });
  // The match also fixes the length of the list: the new order and one at 2,100, which a later
  // test relies on.
  await waitFor(() => expect(getOrders()).toMatchObject([{ quantity: 0.1, timeValidity: 'GOOD_TILL_CANCEL' }, { limitPrice: 2100 }]));
  const { result } = renderHook(() => useCancelEquityPendingOrder(getOrders()[0] as AssetPendingOrder, 'test'));
  await result.current.cancel();
  await waitFor(() => expect(getOrders()).toMatchObject([{ limitPrice: 2100 }]));
});

test('a limit stays as it was saved, and who closes its page instead keeps their ticket', async () => {
  const path = '/rest/crypto/v1/value-order/review';
  // Entered as money on purpose: the number of coins at the limit is then asked of the review,
  // whose delay gives the test time to act.
  type(await open('buy'), '100');
  const openLimit = async () => {
    void cryptoTradeSetLimitPriceScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
    const price = await screen.findByTestId<HTMLInputElement>('target-price-amount');
    type(price, '1900');
    await session.service.control('delay', { path, ms: 1500 });
    await press('save-target-price');
    return price;
  };
  await openLimit();
  cryptoTradeSetLimitPriceScreen.closeAllModals();
  // Longer than the delay of 1.5 seconds, so a late answer has come by now and must not have
  // turned the ticket into a limit.
  await delay(2000);
  expect(getCryptoTradeScreenState()).toMatchObject({ orderType: 'MARKET', value: 100 });
  const price = await openLimit();
  type(price, '1500');
  // What is typed during saving is undone, so the field shows the price that is being saved.
  await waitFor(() => expect(price.value).toBe('1,900'));
  await waitFor(() => expect(getCryptoTradeScreenState()?.limitPrice).toBe(1900), { timeout: 60_000 });
  await session.service.control('delay', { path, ms: 0 });
  await close();
});

test('without live prices a limit can still be set, and what a coin comes to at it is known at once', async () => {
  disconnectWebSocket();
  // Cached quotes go as well; otherwise the last one could still serve as the live price.
  socketLayerEvents.emit('resetRoomEventDataCache');
  await open('buy', { initialOrderType: 'LIMIT' });
  const save = await screen.findByTestId('save-target-price');
  // A digit other than zero means that a real price is shown, though no connection delivers any.
  await waitFor(() => expect(screen.getByTestId('current-price').textContent).toMatch(/[1-9]/));
  changeCryptoTicket((ticket) => ({ ...ticket, unitValues: { MARKET: 1000 } }));
  await press(save);
  await waitFor(() => {
    const { limitPrice, unitValues } = getCryptoTradeScreenState()!;
    expect(limitPrice).toBeGreaterThan(0);
    // Two decimals here mean a difference of less than 0.005.
    expect(unitValues.LIMIT).toBeCloseTo(limitPrice!, 2);
  });
  await close();
  // The tests below move prices and wait for the app to notice, so the connection has to be back.
  connectWebSocket();
});

test('a sale keeps up with the price and with older orders', async () => {
  // Lifts the failing limits that were set for the sale of the whole holding.
  for (const path of ['/rest/crypto/v1/quantity-order/limits', '/rest/crypto/v1/value-order/limits']) {
    await session.service.control('answer', { path });
  }
  await press(await review('100'));
  await screen.findByText('Bought');
  await close();

  cryptoTradeScreen.open({ ticker: 'NOVA', direction: 'sell', sourceUI: 'test' });
  type(await screen.findByTestId('crypto-trade-amount'), '90');
  await press(screen.getByTestId('review-order-button'));
  const button = await screen.findByTestId('send-order-button');
  // Falls after the review was opened. Bought at 3,000, for example, 100 gives 0.0333 coins, which
  // at 2,200 are worth about 73 and can't cover a sale of 90.
  await session.service.control('price', { ticker: 'NOVA', price: 2200 });
  await press(button);
  await screen.findByText(/^What you hold is no longer enough/);
  await press(screen.getByText('OK'));
  await press(screen.getByTestId('review-order-close'));

  await press(screen.getByText('All'));
  const quantity = getQuantity();
  // Below 2,100, so the order still pending there is carried out and adds 0.1 to the holding while
  // the ticket is open.
  await session.service.control('price', { ticker: 'NOVA', price: 2050 });
  // The ticket was set to everything, so its quantity grows with the holding. Eight decimals leave
  // room for the error of adding fractions.
  await waitFor(() => expect(getCryptoTradeScreenState()?.quantity).toBeCloseTo(quantity + 0.1, 8));
  await press(screen.getByTestId('review-order-button'));
  await press(await screen.findByTestId('send-order-button'));
  await screen.findByText('Sold');
  await fetchAccountTradingData();
  expect(getQuantity()).toBe(0);
  await close();
});

test('a sale of everything is still one for who comes back from its review, though another device has bought more', async () => {
  const order = { ticker: 'NOVA', currencyCode: 'GBP', orderType: 'MARKET', timeValidity: 'GOOD_TILL_CANCEL' } as const;
  // Calls the endpoint directly and so bypasses ticket and review, as a purchase made elsewhere
  // would.
  const buy = () => useCreateCryptoQuantityOrder.execute({ body: { ...order, quantity: 0.01 } });
  await buy();
  await waitFor(() => expect(getQuantity()).toBeGreaterThan(0));
  const quantity = getQuantity();
  await open('sell');
  await press(await screen.findByText('All'));
  await press(screen.getByTestId('review-order-button'));
  await screen.findByTestId('send-order-button');
  await buy();
  // The larger holding must have reached the store before the review is closed, or the ticket
  // would have nothing new to take over.
  await waitFor(() => expect(getQuantity()).toBeGreaterThan(quantity));
  await press(screen.getByTestId('review-order-close'));
  // Reads the holding anew at each attempt, so the two are compared as they are at that moment.
  await waitFor(() => expect(getCryptoTradeScreenState()?.quantity).toBe(getQuantity()));
  await close();
});

test('only its own customer is told of an order, also when somebody else has logged in meanwhile', async () => {
  const button = await review('20');
  // Holds back the answer for 1.5 seconds, long enough for the change of customer to fall in
  // between.
  await session.service.control('delay', { path: '/rest/crypto/v1/value-order', ms: 1500 });
  await press(button);
  // Until it has left.
  await new Promise((resolve) => setTimeout(resolve, 500));
  await session.logIn('ada@example.com');
  // Outlasts the delay, so the answer has come by the time the screen is searched for the coin's
  // name.
  await new Promise((resolve) => setTimeout(resolve, 2500));
  expect(screen.queryByText(/Novacoin/)).toBeNull();
  await session.service.control('delay', { path: '/rest/crypto/v1/value-order', ms: 0 });
  await session.logIn('cleo@example.com');
  // Back in the first session, the message names the order, as its review is no longer on the
  // screen to explain it.
  await screen.findByText('Purchase of Novacoin, £20.00');
  await screen.findByText('It was submitted. You can follow it in your account.');
  await press(screen.getByText('OK'));
});

// A coin that can only be closed refuses a purchase. The second row sets both flags and expects
// the pause to be told, so that one takes precedence.
test.each([
  ['buy', { suspended: false, closeOnly: true }, 'Only selling for now'],
  ['sell', { suspended: true, closeOnly: true }, 'Trading is paused'],
] as const)('who wants to %s learns that it isn’t possible now', async (direction, body, title) => {
  await session.service.control('answer', { path: '/instrumentarium/v1/instrument-trading-statuses', status: 200, body });
  cryptoTradeScreen.open({ ticker: 'AURI', direction, sourceUI: 'test' });
  renderInApp(<></>);
  await screen.findByText(title);
  expect(screen.queryByTestId('review-order-button')).toBeNull();
  await close();
});
