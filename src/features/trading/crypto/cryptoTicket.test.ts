/*
 * Checks the ticket's arithmetic, the order checks and the limit price store without rendering
 * anything. One ticket, its sale and one set of limits serve as the starting point, and the tables
 * change what each case is about. The cases follow an order's course: entering and converting
 * amounts, building the request, taking suggestions and reviews, then validating. The last tests
 * turn to limit prices, whose functions share a store and therefore set it up anew before use.
 */
import { validateAmountLimitsForCryptoOrder, validateFundsForCryptoOrder } from './checkCryptoOrder';
import {
  type CryptoLimits,
  type CryptoTicket,
  applyReview,
  applySuggestion,
  applyTargetPrice,
  changeMeasure,
  enterEverything,
  enterQuantity,
  enterValue,
  getOrderPayload,
} from './cryptoTicket';
import {
  getLimitPriceProblem,
  getLimitPriceState,
  initSetLimitPrice,
  isLimitPriceValid,
  setIsLimitPercentSelected,
  setLimitPercent,
  updateLimitBasePrice,
} from './setLimitPriceStore';

/**
 * One coin comes to 2,400 and quantities have four decimals, so 100 is 0.041666… coins, cut to
 * 0.0416.
 */
const ticket: CryptoTicket = {
  ticker: 'NOVA',
  direction: 'buy',
  sourceUI: 'test',
  orderType: 'MARKET',
  orderCurrency: 'GBP',
  isValueOrder: true,
  isEverything: false,
  timeValidity: 'GOOD_TILL_CANCEL',
  quantityPrecision: 4,
  unitValues: { MARKET: 2400 },
};
const sale: CryptoTicket = { ...ticket, direction: 'sell' };
/**
 * The holding has five decimals where the ticket allows four: cutting it to 0.7512 would leave
 * 0.00003 behind. Its worth is 0.75123 × 2,400 = 1,802.952, cut to 1,802.95.
 */
const limits: CryptoLimits = {
  quantity: { maxBuy: 0.4166, maxSell: 0.75123, maxOpenBuy: 100, maxOpenSell: 0.75123, minTrade: 0.001 },
  value: { maxBuy: 1000, maxSell: 1802.95, maxSellQuantity: 0.75123, minBuy: 1, minSell: 1 },
};

// Some rows meet the cap: 2,000 would be 0.8333 coins but funds allow 0.4166, and 2 coins would be
// 4,800 but end at 1,000. The last two rows enter exactly the maximum of a sale, which makes it a
// sale of everything and spares it the cutting.
test.each([
  ['money to coins, cut to their decimals', enterValue(ticket, 100), false, { quantity: 0.0416 }],
  ['more money than there is', enterValue(ticket, 2000), false, { quantity: 0.4166 }],
  ['coins to money, cut to pence', enterQuantity(ticket, 0.0333), true, { value: 79.92 }],
  ['coins that cost more than there is', enterQuantity(ticket, 2), true, { value: 1000 }],
  ['more coins than are held', enterQuantity(sale, 3), true, { value: 1802.95 }],
  ['the whole holding stays whole', enterQuantity(sale, 0.75123), true, { quantity: 0.75123, isEverything: true }],
  ['so does all that it is worth', enterValue(sale, 1802.95), false, { quantity: 0.75123, isEverything: true }],
])('switching never raises an order: %s', (_name, entered, isValueOrder, expected) => {
  const switched = changeMeasure(entered, isValueOrder, limits);
  expect(switched).toMatchObject({ isValueOrder, ...expected });
});

// A maximum of 0 is treated as no cap. Taken literally, it would turn the entered 100 into 0
// coins, and the amount to pay in for would be lost.
test('who has no money yet keeps the amount that they pay in for', () => {
  const empty = { value: { ...limits.value!, maxBuy: 0 }, quantity: { ...limits.quantity!, maxBuy: 0 } };
  expect(changeMeasure(enterValue(ticket, 100), false, empty).quantity).toBe(0.0416);
});

const base = { ticker: 'NOVA', currencyCode: 'GBP', orderType: 'MARKET', timeValidity: 'GOOD_TILL_CANCEL' };
/**
 * One sixth below 2,400 is 2,000, at which the entered 100 buys 0.05 coins.
 */
const limit = applyTargetPrice(enterValue(ticket, 100), { price: 2000, percent: -1 / 6, timeValidity: 'DAY' });

// Sales are sent with a negative amount. Two rows look like money but go out by quantity, because
// the worth of a whole holding may move before the order is carried out.
test.each([
  ['money', enterValue(ticket, 50), { type: 'value', payload: { ...base, value: 50 } }],
  ['a sale', enterQuantity(sale, 0.5), { type: 'quantity', payload: { ...base, quantity: -0.5 } }],
  ['a sale of everything, shown as money', enterEverything(sale, 0.75123), { type: 'quantity', payload: { ...base, quantity: -0.75123 } }],
  ['a sale for all that it is worth', enterValue(sale, 1802.95), { type: 'quantity', payload: { ...base, quantity: -0.75123 } }],
  [
    'as many coins as the money buys at the limit',
    limit,
    { type: 'quantity', payload: { ...base, orderType: 'LIMIT', limitPrice: 2000, timeValidity: 'DAY', quantity: 0.05 } },
  ],
  ['a limit without its price', { ...enterQuantity(ticket, 1), orderType: 'LIMIT' as const }, undefined],
  ['nothing entered', ticket, undefined],
])('what is sent for %s', (_name, entered, expected) => {
  // Compares the whole body, so a limit price left on a market order would fail here.
  expect(getOrderPayload(entered, limits)).toEqual(expected);
});

test.each([
  ['a part of a holding', sale, { type: 'PERCENTAGE', amount: 0.5 }, { value: 901.47 }],
  ['all funds', enterQuantity(ticket, 1), { type: 'MAX' }, { isValueOrder: true, value: 1000 }],
  ['all funds at a limit', limit, { type: 'MAX' }, { isValueOrder: false, quantity: 0.4166 }],
  ['money at a limit', limit, { type: 'VALUE', amount: 250 }, { isValueOrder: false, quantity: 0.125 }],
  ['a whole holding', sale, { type: 'MAX' }, { isEverything: true, quantity: 0.75123 }],
  ['a crumb', { ...sale, unitValues: { MARKET: 0.01 } }, { type: 'MAX' }, { isValueOrder: false, quantity: 0.75123 }],
  ['a whole holding of unknown worth', { ...sale, unitValues: {} }, { type: 'MAX' }, { isValueOrder: false, quantity: 0.75123 }],
] as const)('a suggestion fills in %s', (_name, before, suggestion, expected) => {
  expect(applySuggestion(before, suggestion, limits)).toMatchObject(expected);
});

// 5,000 for 2 coins makes 2,500 each and replaces 2,400. The other rows must leave it alone; the
// last would give 0.02 / 0.00001 = 2,000, a figure made mostly by the rounding to pence.
test.each([
  ['this order', {}, { total: 5000, quantity: 2 }, 2500],
  ['another coin', { ticker: 'AURI' }, { total: 5000, quantity: 2 }, 2400],
  ['a sale', {}, { total: -5000, quantity: -2 }, 2400],
  ['a limit', { orderType: 'LIMIT' as const, limitPrice: 1 }, { total: 5000, quantity: 2 }, 2400],
  ['an amount too small to tell', {}, { total: 0.02, quantity: 0.00001 }, 2400],
])('a review of %s tells the price only where it is this one', (_name, request, answer, expected) => {
  const reviewed = applyReview(ticket, { ticker: 'NOVA', currencyCode: 'GBP', orderType: 'MARKET', ...request }, answer);
  expect(reviewed.unitValues.MARKET).toBe(expected);
});

/**
 * Passes both checks as it stands, so the outcome of a row is due to what that row changes.
 */
const order = {
  limits: { minAmount: 1, maxAmount: 100, maxOpenAmount: 500 },
  direction: 'buy' as const,
  isValueOrder: true,
  fixedAmount: 50,
  freeFunds: 100,
  canSell: true,
  orderType: 'MARKET' as const,
};
const priced = { orderType: 'LIMIT' as const, limitPrice: 20, instrumentCurrency: 'GBP', pricePrecision: 2 };

test.each([
  ['fine', {}, undefined],
  ['too little', { fixedAmount: 0.5 }, 'amountTooLow'],
  ['more than there is', { fixedAmount: 101 }, 'insufficientFundsBuy'],
  ['no money', { freeFunds: 0 }, 'insufficientFundsBuy'],
  ['money that nobody knows of', { freeFunds: undefined }, undefined],
  ['no money for a limit', { freeFunds: 0, ...priced }, 'insufficientFundsLimitOrder'],
  ['no room to hold more', { limits: { ...order.limits, maxOpenAmount: 0 } }, 'buyLimitExceeded'],
  ['a sale of nothing held', { direction: 'sell' as const, canSell: false }, 'notOwned'],
  ['a sale of too much', { direction: 'sell' as const, fixedAmount: 101 }, 'amountTooHigh'],
  ['the last crumb', { direction: 'sell' as const, fixedAmount: 0.1, limits: { ...order.limits, maxAmount: 0.1 } }, undefined],
])('an order is checked: %s', (_name, change, expected) => {
  const checked = { ...order, ...change };
  // The amount is looked at just where the funds raise no objection. The last crumb of 0.1 lies
  // below the minimum of 1 and passes because it equals the maximum.
  expect((validateFundsForCryptoOrder(checked) ?? validateAmountLimitsForCryptoOrder(checked))?.type).toBe(expected);
});

test.each([
  ['none', {}],
  ['one below nothing', { price: -50, percent: -1.5 }],
  ['one that nobody can compare yet', { price: 50 }],
  ['the current one', { price: 50, percent: 0 }],
  ['one far above', { price: 5000, percent: 99 }],
])('a limit price that can’t be waited for says why: %s', (_name, target) => {
  // Both answers are compared at once, so a price can't be refused without a text that explains
  // it.
  expect([isLimitPriceValid(target), getLimitPriceProblem(target)]).toEqual([false, expect.any(String)]);
});

// The choice is made while no current price is known. When 2,000 arrives, a distance of -0.1 gives
// 1,800 and the preset -0.05 gives 1,900; for a purchase, better means lower.
test.each([
  ['a distance that was chosen stays', () => setLimitPercent(-0.1), { price: 1800, percent: -0.1 }],
  ['without one it is a little better', () => setIsLimitPercentSelected(true), { price: 1900, percent: -0.05 }],
])('once the current price comes, so does the limit: %s', (_name, choose, expected) => {
  const terms = { timeValidity: 'DAY', isInputEmpty: false, instrumentPricePrecision: 2, direction: 'buy' } as const;
  initSetLimitPrice({ ...terms, isPercentSelected: false });
  choose();
  updateLimitBasePrice(2000);
  expect(getLimitPriceState()).toMatchObject(expected);
});
