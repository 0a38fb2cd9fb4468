import type { Instrument } from '@/features/instruments/instrument';
import { getPointSize } from '../order-details/CfdTradeFacts';
import { getFormattedOvernightInterest } from '../order-details/getFormattedOvernightInterest';
import { getLayoutConfig } from '../quantity/orderAmountLayout';
import { getAssociatedSectionQuantity } from '../stop-loss-and-take-profit/AdditionalOrderSection';
import { getOutcome } from '../stop-loss-and-take-profit/CfdTradeOutcome';
import { getEntryDistance } from '../stop-loss-and-take-profit/protectiveEntry';
import { protectMarketOrder, protectPosition } from '../stop-loss-and-take-profit/protectiveOrders';

const figures = { direction: 'buy', pricePrecision: 2, quantity: 10, pointValues: { profit: 1, loss: 1 } } as const;
const trade = protectMarketOrder(figures, { buy: 99, sell: 100 });

test('a typed price stays while the market moves, all else moves along', () => {
  const typed = { distance: 5, price: 95, direction: 'buy' } as const;
  const later = protectMarketOrder(figures, { buy: 101, sell: 102 });
  expect(getEntryDistance('stop-loss', later, typed)).toBe(7);
  expect(getEntryDistance('stop-loss', later, { distance: 5 })).toBe(5);
  // The other way round it would lie on the wrong side.
  expect(getEntryDistance('stop-loss', protectMarketOrder({ ...figures, direction: 'sell' }, { buy: 99, sell: 100 }), typed)).toBe(5);
});

test('what a ticket is set to lose and to gain', () => {
  expect(getOutcome({ trade, distances: { 'stop-loss': 5, 'take-profit': 15 } })).toEqual({ loss: -50, profit: 150, share: 0.2 });
  expect(getOutcome({ trade, distances: { 'take-profit': 15 } })).toEqual({ loss: undefined, profit: 150, share: undefined });
  // Of two stops the nearer one closes.
  expect(getOutcome({ trade, distances: { 'stop-loss': 5, 'trailing-stop': 2 } }).loss).toBe(-30);
  // One that has passed the price of opening secures a gain.
  const position = protectPosition(figures, 90, { buy: 99, sell: 100 });
  expect(getOutcome({ trade: position, distances: { 'stop-loss': -4 } }).loss).toBe(40);
  // What can't be set promises nothing.
  expect(getOutcome({ trade, distances: { 'stop-loss': -900, 'take-profit': -5 } })).toEqual({});
});

test('results are told for one unit until a value has its quantity', () => {
  const cases = [
    [false, undefined, 3],
    [false, 50, undefined],
    [true, 50, 0],
    [true, 50, 2],
    [true, 0, 2],
  ] as const;
  expect(cases.map(([isValueOrder, value, quantity]) => getAssociatedSectionQuantity(isValueOrder, value, quantity))).toEqual([
    3, 0, 1, 2, 0,
  ]);
});

test('a move is the last usual digit of a currency pair, and one of all else', () => {
  const pair = { type: 'FOREX', digitsPrecision: 5 } as Instrument;
  expect([pair, { ...pair, type: 'STOCK', digitsPrecision: 2 } as Instrument].map(getPointSize)).toEqual([0.0001, 1]);
});

test.each([
  [1.234, -0.0001, '£1.23 (0.01%)'],
  [0.004, -0.0001, '£0.00'],
  [-0.004, 0.0001, '£0.00'],
  [2, 0, '£2.00'],
  [undefined, 0.1, '£0.00'],
])('an interest of %p at %p is written %s', (interest, dailyRate, text) => {
  const written = getFormattedOvernightInterest({ interest, dailyRate, fixedPrecision: 2, currency: 'GBP', translationLanguageCode: 'en' });
  expect(written).toBe(text);
});

test('the amount gives way on small phones', () => {
  const narrow = getLayoutConfig(375, false);
  expect([narrow.fontSize, narrow.suggestionsMinWidth, narrow.verticalSpace]).toEqual([50, 275, 50]);
  expect(getLayoutConfig(391, true)).toMatchObject({ fontSize: 70, maxHeight: 364, inputVerticalMargin: 5, verticalSpace: 20 });
});
