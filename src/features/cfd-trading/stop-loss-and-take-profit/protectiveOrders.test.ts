/*
 * Checks the arithmetic of protective orders against a small set of trades: market orders, pending
 * orders and open positions, in both directions. The tables convert each order between price,
 * distance, result and percentage and probe the limits of what is allowed. The tests after them
 * cover missing quotes, trailing stops already in place, separate point values, and prices that
 * must survive unchanged. They all rest on the shared figures and quote below, so changing those
 * shifts nearly all the expected numbers.
 */
import {
  type ProtectedTrade,
  type ProtectiveField,
  type ProtectiveKind,
  areDistancesEqual,
  getExistingPendingOrderPriceDistance,
  getPositionDistances,
  getProtectivePrices,
  getProtectiveRestriction,
  getProtectiveValues,
  getResultAtPrice,
  getSuggestedDistance,
  isProtectiveOrderAllowed,
  protectMarketOrder,
  protectPendingOrder,
  protectPosition,
  readProtectiveEntry,
} from './protectiveOrders';

/**
 * A result is the price difference × 10 × 0.5, so ten points make 50.
 */
const figures = { pricePrecision: 2, quantity: 10, pointValues: { profit: 0.5, loss: 0.5 } };
/**
 * Named from the market's side: a purchase opens at 100, the sell price, and closes at 99, the buy
 * price. A sale does the reverse.
 */
const quote = { buy: 99, sell: 100 };
const [buying, selling] = [{ ...figures, direction: 'buy' } as const, { ...figures, direction: 'sell' } as const];

const trades: Record<string, ProtectedTrade> = {
  'buy at the market': protectMarketOrder(buying, quote),
  'sell at the market': protectMarketOrder(selling, quote),
  'buy at 80': protectPendingOrder(buying, 80, quote),
  'sell at 120': protectPendingOrder(selling, 120, quote),
  // Both have gained: prices are measured from where they were opened, the trailing stop from now.
  'bought at 90': protectPosition(buying, 90, quote),
  'sold at 110': protectPosition(selling, 110, quote),
};

// The result of a stop counts a loss as positive. Take-profits and stops are measured from the
// opening price, trailing stops from the present closing price. For the market purchase, 94 is 5
// below 99, or 5.05%, yet the result runs from 100: 6 × 5 = 30.
test.each<[trade: string, kind: ProtectiveKind, price: number, distance: number, result: number, percent: number]>([
  ['buy at the market', 'take-profit', 110, 10, 50, 10],
  ['buy at the market', 'stop-loss', 95, 5, 25, 5],
  ['buy at the market', 'trailing-stop', 94, 5, 30, 5.05],
  ['sell at the market', 'take-profit', 89.1, 9.9, 49.5, 10],
  ['sell at the market', 'stop-loss', 108.9, 9.9, 49.5, 10],
  ['sell at the market', 'trailing-stop', 109.9, 9.9, 54.5, 9.9],
  ['buy at 80', 'take-profit', 88, 8, 40, 10],
  ['buy at 80', 'stop-loss', 76, 4, 20, 5],
  ['sell at 120', 'take-profit', 114, 6, 30, 5],
  ['sell at 120', 'stop-loss', 126, 6, 30, 5],
  ['bought at 90', 'take-profit', 108, 18, 90, 20],
  ['bought at 90', 'stop-loss', 81, 9, 45, 10],
  // Secures a gain: what is lost is less than nothing.
  ['bought at 90', 'stop-loss', 94.5, -4.5, -22.5, -5],
  ['bought at 90', 'trailing-stop', 94.05, 4.95, -20.25, 5],
  ['sold at 110', 'take-profit', 99, 11, 55, 10],
  ['sold at 110', 'stop-loss', 121, 11, 55, 10],
  ['sold at 110', 'trailing-stop', 105, 5, -25, 5],
])('%s: a %s at %d', (name, kind, price, distance, result, percentChange) => {
  const trade = trades[name]!;
  const values = { price, distance, result, percentChange };
  expect(getProtectiveValues(kind, trade, distance)).toEqual(values);
  // Whichever of them is typed, it means the same order.
  for (const [field, entry] of Object.entries(values)) {
    // The percentage is rounded, but still leads back to the same distance: 5.05% of 99 is 4.9995,
    // which becomes 5 at two decimals. The field name is compared as well, so a failure tells
    // which conversion broke.
    expect([field, readProtectiveEntry(kind, trade, field as ProtectiveField, entry)]).toEqual([field, distance]);
  }
});

// The bounds themselves are excluded. A pending order keeps the present spread of 1: bought at 80,
// it could be sold at 79, so its stop must lie below that.
test.each<[trade: string, kind: ProtectiveKind, sign: '<' | '>', bound: number]>([
  ['buy at the market', 'take-profit', '>', 100],
  // Between both prices it would close at once.
  ['buy at the market', 'stop-loss', '<', 99],
  ['buy at the market', 'trailing-stop', '<', 99],
  ['sell at the market', 'take-profit', '<', 99],
  ['sell at the market', 'stop-loss', '>', 100],
  ['buy at 80', 'take-profit', '>', 80],
  ['buy at 80', 'stop-loss', '<', 79],
  ['sell at 120', 'take-profit', '<', 120],
  ['sell at 120', 'stop-loss', '>', 121],
  ['bought at 90', 'take-profit', '>', 99],
  ['bought at 90', 'stop-loss', '<', 99],
  ['bought at 90', 'trailing-stop', '<', 99],
  ['sold at 110', 'take-profit', '<', 100],
  ['sold at 110', 'stop-loss', '>', 100],
])('%s: a %s must be %s %d', (name, kind, sign, bound) => {
  const trade = trades[name]!;
  const isAllowedAt = (price: number) => isProtectiveOrderAllowed(kind, trade, readProtectiveEntry(kind, trade, 'price', price));
  // One step at two decimals, towards the allowed side. The prices tried are thus just inside the
  // bound, on it and just past it.
  const beyond = sign === '<' ? -0.01 : 0.01;
  expect([isAllowedAt(bound + beyond), isAllowedAt(bound), isAllowedAt(bound - beyond)]).toEqual([true, false, false]);
  const restriction = getProtectiveRestriction(kind, trade, 'price');
  expect([restriction?.type, restriction?.values.price]).toEqual([sign === '<' ? 'too-high' : 'too-low', bound]);
  // What is suggested must itself pass the check, or adding an order would start with an error.
  expect(isProtectiveOrderAllowed(kind, trade, getSuggestedDistance(kind, trade))).toBe(true);
});

test('without a price nothing new is set on a position, and what is there can go', () => {
  // No quote is passed, so there is no present price to compare a stop with.
  const trade = protectPosition(buying, 90);
  expect(isProtectiveOrderAllowed('stop-loss', trade, 5)).toBe(false);
  // Undefined stands for no order, so removing one needs no price.
  expect(isProtectiveOrderAllowed('stop-loss', trade, undefined)).toBe(true);
  // Nor does any order close at less than nothing.
  expect(isProtectiveOrderAllowed('stop-loss', trades['buy at the market']!, 100)).toBe(false);
});

test('a trailing stop in place stays where it has come to while the price turns; another distance counts from now', () => {
  // The stop stands at 97, although 5 below the present 99 would be 94. That difference tells
  // whether the existing price is used.
  const position = { trailingStop: 5, trailingStopPrice: 97 };
  const trade = protectPosition(buying, 90, quote, position);
  const distances = getPositionDistances(trade, position);
  // Secured gain: (90 - 97) × 5 = -35, negative because a stop counts losses as positive.
  expect(getProtectiveValues('trailing-stop', trade, distances['trailing-stop'])).toMatchObject({ price: 97, result: -35 });
  // 6 below 99 is 93, so a changed distance ignores the 97.
  expect(getProtectiveValues('trailing-stop', trade, 6)).toMatchObject({ price: 93, result: -15 });
});

test('gains and losses are worth what the service says of each', () => {
  const trade = { ...trades['buy at the market']!, pointValues: { profit: 0.8, loss: 0.9 } };
  // Here a loss is negative, unlike in the figures of a stop. Ten points up give 10 × 10 × 0.8 =
  // 80, ten down 10 × 10 × 0.9 = 90.
  expect([getResultAtPrice(trade, 110), getResultAtPrice(trade, 90)]).toEqual([80, -90]);
});

test('what nobody touched is unchanged, and stays to the last digit when another changes', () => {
  // The third decimal is deliberate test data: with a precision of 2, a price worked out again
  // from a rounded distance could come out different.
  const position = { limitPrice: 110.005, stopPrice: 80, trailingStop: null };
  const trade = protectPosition(buying, 100.125, quote);
  const distances = getPositionDistances(trade, position);
  expect(areDistancesEqual(distances, getPositionDistances(trade, position))).toBe(true);
  // The position is passed along as the source of the exact prices for distances that haven't
  // changed.
  expect(getProtectivePrices(trade, distances, position)).toMatchObject({ takeProfit: 110.005, stopLoss: 80 });
  const moved = { ...distances, 'stop-loss': readProtectiveEntry('stop-loss', trade, 'price', 85) };
  expect(areDistancesEqual(distances, moved)).toBe(false);
  // The changed stop takes its new price, while the take-profit beside it keeps all three
  // decimals.
  expect(getProtectivePrices(trade, moved, position)).toEqual({ takeProfit: 110.005, stopLoss: 85, trailingStopDistance: undefined });
  const without = { ...distances, 'take-profit': undefined };
  expect(getProtectivePrices(trade, without, position)).toMatchObject({ takeProfit: undefined, stopLoss: 80 });

  // With another distance it would begin anew, and lose the way that it has followed the price.
  const trailing = { ...position, trailingStop: 5.125 };
  const trailed = getPositionDistances(trade, trailing);
  // Removing the take-profit must leave the trailing distance at 5.125, not rounded to the
  // precision of prices.
  expect(getProtectivePrices(trade, { ...trailed, 'take-profit': undefined }, trailing)).toMatchObject({ trailingStopDistance: 5.125 });
  expect(getProtectivePrices(trade, { ...trailed, 'trailing-stop': 4 }, trailing)).toMatchObject({ trailingStopDistance: 4 });
});

test('the protective orders of a pending order', () => {
  // A leg carries its own target price; the distance is the gap between that and the target price
  // of the order, 100.
  const leg = (targetPrice: number) => ({ humanId: '1', quantity: -1, targetPrice });
  const order = { code: 'A', orderId: '1', humanId: '1', targetPrice: 100, value: undefined, isValueOrder: false } as const;
  const buy = {
    ...order,
    quantity: 1,
    category: 'if-then',
    type: 'TRIGGER-LIMIT',
    limit: leg(110),
    stop: leg(100),
    trailingStop: null,
  } as const;
  const sell = { ...buy, quantity: -1, limit: leg(90), stop: leg(103), trailingStop: leg(104) };
  const read = (pending: typeof buy | typeof sell) =>
    (['take-profit', 'stop-loss', 'trailing-stop'] as const).map((kind) => getExistingPendingOrderPriceDistance(kind, pending, 2));
  // A stop at the order's own price gives 0, which is a real distance and must not be confused
  // with undefined for a missing leg.
  expect(read(buy)).toEqual([10, 0, undefined]);
  // Distances are positive for a sale too: the limit lies 10 below 100, the stops 3 and 4 above.
  expect(read(sell)).toEqual([10, 3, 4]);
  // An order of this category has no legs to read, so the answer is undefined rather than an
  // error.
  expect(
    getExistingPendingOrderPriceDistance('take-profit', { ...order, quantity: 1, category: 'limit-stop', type: 'LIMIT' }, 2),
  ).toBeUndefined();
});
