/*
 * Tests how a ticket keeps quantity and value in step, what payload it gives, which limits it
 * reports and which errors the check finds. `make` builds a ticket, and most tables then run a
 * list of steps on it that change it in place, as typing or an answer of the service would. The
 * fixtures are numbers that nearly meet but differ, so an expected result shows which limit was
 * used. The slider's selector is tested on the same tickets, because its end must agree with the
 * limits.
 */
import { round } from '@/core/util/rounding';
import { selectEquityTradingQuantitiesByQuantity } from '../equityTradeSelectors';
import { type EquityOrderError, checkEquityOrder } from './checkEquityOrder';
import {
  type EquityTicket,
  applyCosts,
  applyMaxFundsStep,
  applyMaxFundsValue,
  applyQuantity,
  applyQuantityOrderLimits,
  applyValue,
  applyValueOrderLimits,
  changeCurrency,
  changeMeasure,
  equityOrderTypes,
  getCurrentData,
  getOrderLimits,
  getOrderPayload,
  getTargetPrice,
} from './equityTicket';

// A share is worth 8, of which fees make 8.04. The customer has 100.37, which buys 12.483830 shares, or holds 12.483831.
const costs = { quantity: 1, value: 8, costs: { STAMP_DUTY: 0.04 }, total: 8.04, exchangeRate: null };
/**
 * The value includes the fees: 12.48383 times 8.04 is just under 100.37, while the shares alone
 * are worth 99.87. One millionth of a share more, as in the holding, would already cost too much.
 * So 12.48383 in a result comes from the funds and 12.483831 from the holding.
 */
const maxFundsStep = { quantity: 12.48383, value: 100.37 };
/**
 * `maxSell` is the holding at 8 a share, 99.870648, cut down to whole pennies. A result of 99.87
 * was thus taken from this limit, and one of 99.870648 was worked out from the quantity.
 */
const valueLimits = { minBuy: 1, maxBuy: 100.37, minSell: 1, maxSell: 99.87, maxSellQuantity: 12.483831, sellThreshold: 0 };
/**
 * 0.000012 shares at 8 are 0.000096, less than a penny. By value nothing can be sold then, though
 * by number there is still something.
 */
const crumb = { ...valueLimits, minSell: 0, maxSell: 0, maxSellQuantity: 0.000012 };
/**
 * The maximums 12, 11 and 40 differ from each other and from what the funds buy, so a test can
 * tell which of them was in force.
 */
const quantityLimits = {
  code: 'ALDR_EQ',
  minTrade: 0.1,
  maxBuy: 12,
  maxMarketOrderBuy: 11,
  maxSell: 12.483831,
  maxOpenBuy: 40,
  maxOpenSell: 12.483831,
};

/**
 * `isValueOrder` and `hasCosts` aren't fields of a ticket; `make` takes them out before it spreads
 * the rest over its defaults.
 */
type Options = Partial<EquityTicket> & { isValueOrder?: boolean; hasCosts?: boolean };

function make({ isValueOrder = false, hasCosts = true, ...rest }: Options = {}): EquityTicket {
  // The step for all funds is copied for each tab, so that a ticket which is changed in place
  // doesn't alter the fixture for the tests after it.
  const createData = (isByValue: boolean): EquityTicket['dataByOrderType']['MARKET'] => ({
    quantity: 0,
    value: 0,
    dropdownSelectedType: { isValueOrder: isByValue, maxFundsStepByCurrency: { GBP: { ...maxFundsStep } } },
    orderCostsByCurrency: hasCosts ? { GBP: costs } : {},
    quantityLimitsByCurrency: { GBP: quantityLimits },
  });
  // Only the market tab follows `isValueOrder`; the other three go by quantity. `rest` comes last
  // and replaces whole fields: a case that gives limits for EUR has none for GBP left in that map.
  const ticket: EquityTicket = {
    open: true,
    opening: 1,
    ticker: 'ALDR_EQ',
    direction: 'buy',
    sourceUI: 'test',
    orderType: 'MARKET',
    orderCurrency: 'GBP',
    currencySelectionType: 'forbidden',
    timeValidity: 'DAY',
    dataByOrderType: {
      MARKET: createData(isValueOrder),
      LIMIT: createData(false),
      STOP: createData(false),
      STOP_LIMIT: createData(false),
    },
    accountType: 'LIVE',
    quantityPrecision: 6,
    freeFundsByCurrency: { GBP: 100.37 },
    valueOrderLimitsByCurrency: { GBP: valueLimits },
    ...rest,
  };
  // Sets a sale to the whole holding, as the limits do when they arrive. It has to follow the
  // spread, since the direction comes from the options. A sale with no steps therefore starts at
  // 12.483831 shares and 99.87.
  if (ticket.direction === 'sell') applyValueOrderLimits(ticket, valueLimits);
  return ticket;
}

/**
 * An unknown value stays undefined and isn't rounded, so that a row can tell "nobody knows" from
 * 0. Rounding the rest to six decimals keeps floating-point noise out of the comparison.
 */
const getAmounts = (ticket: EquityTicket) => {
  const data = getCurrentData(ticket);
  // Derived ones aren't rounded.
  return [data.quantity, data.value && round(data.value, 6)];
};

/**
 * No decimals: shares that can't be divided.
 */
const whole: Options = { quantityPrecision: 0 };

type Step = (ticket: EquityTicket) => void;
/**
 * Takes the amount first and the ticket later, so that a row of a table can list its steps before
 * its ticket exists.
 */
const quantity =
  (amount: number): Step =>
  (ticket) =>
    applyQuantity(ticket, amount);
const value =
  (amount: number): Step =>
  (ticket) =>
    applyValue(ticket, amount);
/**
 * Switches the measure as the customer's choice would, without a new amount; what becomes of the
 * old amount is what the rows check.
 */
const byValue: Step = (ticket) => changeMeasure(ticket, true);
const byQuantity: Step = (ticket) => changeMeasure(ticket, false);

// A row holds the name, the options, the steps in order, and the expected quantity and value. All
// funds are the special case: as a quantity they are 12.48383 shares for 100.37, fees included,
// but by value the same 100.37 is divided by the bare price of 8 and gives 12.54625. Pennies are
// cut, not rounded up: 1.0004 shares are worth 8.0032, which becomes 8 and so exactly one share.
test.each<[string, Options, Step[], [number, number | undefined]]>([
  ['shares and what they are worth', {}, [quantity(2.5)], [2.5, 20]],
  ['money and what it buys', { isValueOrder: true }, [value(20)], [2.5, 20]],
  ['shares whose worth nobody knows yet', { hasCosts: false }, [quantity(2)], [2, undefined]],
  ['nothing', {}, [quantity(3), quantity(0)], [0, 0]],
  ['all funds', {}, [quantity(12.48383)], [12.48383, 100.37]],
  ['all funds, then by value', {}, [quantity(12.48383), byValue], [12.54625, 100.37]],
  ['all funds by value, then by number', { isValueOrder: true }, [value(100.37), byQuantity], [12.48383, 100.37]],
  [
    'all funds, before anybody knows what they buy',
    { isValueOrder: true },
    [(ticket) => (getCurrentData(ticket).dropdownSelectedType.maxFundsStepByCurrency = {}), value(100.37), byQuantity],
    [12.54625, 100.37],
  ],
  ['a third of a penny is cut off', {}, [quantity(1.0004), byValue], [1, 8]],
  [
    'an odd number of shares is cut down',
    { isValueOrder: true },
    [value(1), (ticket) => applyCosts(ticket, 'GBP', { ...costs, quantity: 0.1234567, value: 1 }), byQuantity],
    [0.123456, 0.999994],
  ],
  ['more than there is, cut to the funds', {}, [quantity(40), byValue], [12.54625, 100.37]],
  ['nothing where the account is overdrawn', { freeFundsByCurrency: { GBP: -85.4 } }, [quantity(2), byValue], [0, 0]],
  [
    'all funds, told twice what they buy',
    {},
    [quantity(12.48383), (ticket) => applyMaxFundsStep(ticket, 'GBP', { quantity: 12.4, value: 100.37 })],
    [12.4, 100.37],
  ],
  [
    'all that the limits allow, before anybody knows what all funds buy',
    {},
    [
      (ticket) => (getCurrentData(ticket).dropdownSelectedType.maxFundsStepByCurrency = {}),
      quantity(quantityLimits.maxBuy),
      (ticket) => applyQuantityOrderLimits(ticket, { currency: 'GBP', orderType: 'MARKET', limits: { ...quantityLimits, maxBuy: 12.1 } }),
      (ticket) => applyMaxFundsStep(ticket, 'GBP', { ...maxFundsStep }),
    ],
    [12.48383, 100.37],
  ],
  ['a sale begins with the whole holding', { direction: 'sell' }, [], [12.483831, 99.87]],
  [
    'but not over what was entered before that was known',
    {},
    [quantity(2), (ticket) => applyValueOrderLimits(Object.assign(ticket, { direction: 'sell' }), valueLimits)],
    [2, 16],
  ],
  ['the whole holding stays whole by value and back', { direction: 'sell' }, [byValue, byQuantity, byValue], [12.483831, 99.87]],
  [
    'what is worth less than a penny is sold by its number, also after a look at its value',
    { direction: 'sell', isValueOrder: true, valueOrderLimitsByCurrency: { GBP: crumb } },
    [(ticket) => applyValueOrderLimits(ticket, crumb), byValue, byQuantity],
    [0.000012, 0.000096],
  ],
  ['more than is held, cut to the holding', { direction: 'sell', isValueOrder: true }, [value(200), byQuantity], [12.483831, 99.870648]],
  [
    'the whole holding follows its worth',
    { direction: 'sell', isValueOrder: true },
    [(ticket) => applyValueOrderLimits(ticket, { ...valueLimits, maxSell: 101 })],
    [12.483831, 101],
  ],
  [
    'and grows with it',
    { direction: 'sell' },
    [(ticket) => applyValueOrderLimits(ticket, { ...valueLimits, maxSell: 104, maxSellQuantity: 13 })],
    [13, 104],
  ],
  [
    'but not while somebody types',
    { direction: 'sell', isValueOrder: true },
    [(ticket) => applyValueOrderLimits(Object.assign(ticket, { focusedInputOrderType: 'MARKET' }), { ...valueLimits, maxSell: 101 })],
    [12.483831, 99.87],
  ],
  [
    '"All" is the whole holding, whatever it was worth when the typing began',
    { direction: 'sell', isValueOrder: true, valueOrderLimitsByCurrency: { GBP: { ...valueLimits, maxSell: 101 } } },
    [value(101)],
    [12.483831, 101],
  ],
  [
    'and in another currency it is worth another amount',
    { direction: 'sell', isValueOrder: true, valueOrderLimitsByCurrency: { EUR: { ...valueLimits, maxSell: 116.85 } } },
    [(ticket) => changeCurrency(ticket, 'EUR')],
    [12.483831, 116.85],
  ],
  ['or nobody knows which', { direction: 'sell', isValueOrder: true }, [(ticket) => changeCurrency(ticket, 'EUR')], [0, 0]],
  ['a deposit raises an order for all funds', {}, [quantity(12.48383), (ticket) => applyMaxFundsValue(ticket, 120)], [12.48383, 120]],
])('amounts: %s', (_name, options, steps, amounts) => {
  const ticket = make(options);
  // What a step returns is ignored; some are assignments written as arrow functions and count by
  // their effect on the ticket.
  for (const step of steps) step(ticket);
  expect(getAmounts(ticket)).toEqual(amounts);
});

// A limit of 0 means that none is chosen. A stop-limit order then has no price at all, although
// its stop is 60; with a limit of 62 it has 62. A market order ignores both.
test('an order with a limit is priced by that alone, not by its stop while the limit isn’t chosen', () => {
  const prices = { stopPrice: 60, limitPrice: 0 };
  const getPrice = (orderType: EquityTicket['orderType'], limitPrice = 0) => getTargetPrice(make({ ...prices, orderType, limitPrice }));
  expect([getPrice('STOP'), getPrice('STOP_LIMIT'), getPrice('STOP_LIMIT', 62), getPrice('MARKET', 62)]).toEqual([
    60,
    undefined,
    62,
    undefined,
  ]);
});

test('a quantity counts in every tab that goes by quantity', () => {
  // The market tab goes by value here and the other three by quantity, so the three shares entered
  // in the limit tab reach those three and leave the market tab at 0.
  const ticket = make({ isValueOrder: true, orderType: 'LIMIT' });
  applyQuantity(ticket, 3);
  expect(equityOrderTypes.map((type) => ticket.dataByOrderType[type].quantity)).toEqual([0, 3, 3, 3]);
});

// All funds go out by value, since the quantity was only worked out from them, but whole shares go
// by number even then. A sale of everything goes by number even if entered by value, which leaves
// no fraction behind. Sales are negative. In a market order by number the ticket's DAY becomes
// GOOD_TILL_CANCEL, while a stop order keeps it.
test.each<[string, Options, Step[], object]>([
  ['a number of shares', {}, [quantity(2)], { quantity: 2, currencyCode: 'GBP', timeValidity: 'GOOD_TILL_CANCEL' }],
  ['all funds go by value', {}, [quantity(12.48383)], { value: 100.37, currency: 'GBP' }],
  [
    'whole shares go by number, also as many as all funds buy',
    whole,
    [(ticket) => applyMaxFundsStep(ticket, 'GBP', { quantity: 12, value: 100.37 }), quantity(12)],
    { quantity: 12, currencyCode: 'GBP' },
  ],
  ['a sale of a part by value', { direction: 'sell', isValueOrder: true }, [value(20)], { value: -20 }],
  ['a sale of everything goes by number', { direction: 'sell', isValueOrder: true }, [], { quantity: -12.483831 }],
  [
    'a price of another tab is not in force',
    { orderType: 'STOP', limitPrice: 7, stopPrice: 9 },
    [quantity(1)],
    { stopPrice: 9, limitPrice: undefined, timeValidity: 'DAY' },
  ],
])('what is sent: %s', (_name, options, steps, payload) => {
  const ticket = make(options);
  for (const step of steps) step(ticket);
  // Compares just the fields that the row names; others in the payload don't fail the test.
  expect(getOrderPayload(ticket, false).payload).toMatchObject(payload);
});

test('limits are those of the funds, the holding and the instrument', () => {
  // With shares that can be divided, what all funds buy is the maximum, even above the 11 and 12
  // of the instrument's limits.
  expect(getOrderLimits(make(), 'quantity')).toEqual({ minAmount: 0.1, maxAmount: 12.48383, maxOpenAmount: 40 });
  // A practice account with a limit order stays at the instrument's 12, and what may be opened is
  // 12 too instead of 40.
  expect(getOrderLimits(make({ accountType: 'DEMO', orderType: 'LIMIT' }), 'quantity')).toEqual({
    minAmount: 0.1,
    maxAmount: 12,
    maxOpenAmount: 12,
  });
  expect(getOrderLimits(make({ direction: 'sell' }), 'value')).toEqual({ minAmount: 1, maxAmount: 99.87, maxOpenAmount: 99.87 });
  // Undefined stands for limits that aren't known, and `checkEquityOrder` then skips its
  // comparisons with them.
  expect(getOrderLimits(make({ valueOrderLimitsByCurrency: {} }), 'value')).toBeUndefined();
});

test('the slider of a sale ends with all that is held, whatever decimals an order may have', () => {
  // Cut to two decimals the holding would be 12.48, and 0.003831 shares could never be sold with
  // the slider.
  const equityTrade = make({ direction: 'sell', quantityPrecision: 2 });
  expect(selectEquityTradingQuantitiesByQuantity({ equityTrade }).at(-1)?.value).toBe(12.483831);
});

test('the slider of whole shares ends with what an order by number may take of the funds', () => {
  // The funds would buy 12 whole shares, but a market order by number may take 11. Slider and
  // limits must both say 11, or the slider would end at an order that the check refuses.
  const equityTrade = make(whole);
  applyQuantityOrderLimits(equityTrade, { currency: 'GBP', orderType: 'MARKET', limits: quantityLimits });
  expect(selectEquityTradingQuantitiesByQuantity({ equityTrade }).at(-1)?.value).toBe(11);
  expect(getOrderLimits(equityTrade, 'quantity')?.maxAmount).toBe(11);
});

// A row without an error expects the order to pass. In the row with a percentage, 12.4 shares at 8
// cost 99.2, which the funds of 100.37 cover, so the 20 percent must be named and not the funds.
// In the row for what may be held, funds and `maxBuy` are raised to 900 and 100 first, so that 50
// shares meet no other limit before the 40.
test.each<{
  name: string;
  options?: Options;
  steps?: Step[];
  error?: EquityOrderError;
  context?: { hasQuantityToSell?: boolean; maxBuyPercent?: number };
}>([
  { name: 'what is possible', steps: [quantity(2)] },
  { name: 'too few', steps: [quantity(0.05)], error: { type: 'amountTooLow', isValueOrder: false, min: 0.1 } },
  { name: 'too little', options: { isValueOrder: true }, steps: [value(0.5)], error: { type: 'amountTooLow', isValueOrder: true, min: 1 } },
  {
    name: 'more than the funds buy',
    steps: [quantity(13)],
    error: { type: 'insufficientFundsBuy', info: { direction: 'buy', maxAvailableQuantity: 12.48383, isValueOrder: false } },
  },
  {
    name: 'without any money',
    options: {
      isValueOrder: true,
      freeFundsByCurrency: { GBP: 0 },
      valueOrderLimitsByCurrency: { GBP: { ...valueLimits, maxBuy: 0 } },
    },
    steps: [value(5)],
    error: { type: 'insufficientFundsBuy' },
  },
  { name: 'what may be possible, while nobody knows how much money there is', options: { freeFundsByCurrency: {} }, steps: [quantity(2)] },
  {
    name: 'a limit order for more than its share of the funds',
    options: { orderType: 'LIMIT', limitPrice: 8 },
    steps: [quantity(12.4)],
    error: { type: 'exceedingSingleQuantityOrderPercent', percent: 20 },
    context: { maxBuyPercent: 20 },
  },
  {
    name: 'more than may be held',
    options: { orderType: 'LIMIT', freeFundsByCurrency: { GBP: 900 } },
    steps: [(ticket) => (getCurrentData(ticket).quantityLimitsByCurrency = { GBP: { ...quantityLimits, maxBuy: 100 } }), quantity(50)],
    error: { type: 'buyLimitExceeded', max: 40 },
  },
  { name: 'a sale of everything', options: { direction: 'sell' } },
  {
    name: 'a sale of more',
    options: { direction: 'sell' },
    steps: [quantity(13)],
    error: { type: 'amountTooHigh', isValueOrder: false, max: 12.483831 },
  },
  {
    name: 'a sale of what is held, but can’t be sold',
    options: {
      direction: 'sell',
      isValueOrder: true,
      valueOrderLimitsByCurrency: { GBP: { ...valueLimits, maxSell: 0, maxSellQuantity: 0 } },
    },
    steps: [value(5)],
    error: { type: 'notOwned' },
  },
  {
    name: 'a sale of what isn’t held',
    options: { direction: 'sell' },
    steps: [quantity(1)],
    error: { type: 'notOwned' },
    context: { hasQuantityToSell: false },
  },
])('checks: $name', ({ options, steps = [], error, context }) => {
  const ticket = make(options);
  for (const step of steps) step(ticket);
  // The row's context goes over the defaults: something to sell, and 0 for no percentage rule.
  // That error can therefore come up only where a row sets a percentage.
  const found = checkEquityOrder(ticket, getOrderPayload(ticket, false), { hasQuantityToSell: true, maxBuyPercent: 0, ...context });
  expect(found).toEqual(error);
});
