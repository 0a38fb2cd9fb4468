import { getMaxRoundedQuantity, getPredefinedQuantity } from './predefinedQuantity';

describe('the quantity that a ticket opens with', () => {
  const stops = [1, 5, 10, 20, 25].map((value) => ({ value }));
  const request = {
    accountType: 'LIVE',
    direction: 'buy',
    gate: 1,
    fallback: 7,
    stops,
    limits: { minTrade: 1, maxBuy: 22, maxSell: 22, maxOpenBuy: 100, maxOpenSell: 100 },
    profitLoss: { profit: 10, loss: 5 },
    unitPrices: { buy: 2, sell: 2 },
    divisor: 1,
    factorA: 1,
    factorB: 1,
  } as const;
  test.each([
    ['stands just above what fits', {}, 10, 'suggested-calculated'],
    ['is 0 where suggestions are off', { gate: 0 }, 0, 'admin-disabled'],
    ['is the fallback on a practice account where they are off', { gate: 0, accountType: 'DEMO' }, 7, 'admin-disabled'],
    ['is the fallback without limits', { limits: { minTrade: 1, maxBuy: 0, maxSell: 5 } }, 7, 'no-data'],
    ['is nothing when the fallback is too much', { profitLoss: undefined, fallback: 30 }, 0, 'no-data'],
    ['is the first stop without a price', { unitPrices: { buy: 0, sell: 0 } }, 1, 'suggested-min-trade'],
    ['is round when the funds are less', { factorA: 100 }, 20, 'suggested-max-trade'],
    ['stays below a stop that is too much', { factorA: 4.2 }, 20, 'suggested-calculated'],
    ['is whole beyond all stops', { factorA: 2.5, stops: stops.slice(0, 3) }, 13, 'unexpected-error'],
  ] as const)('%s', (_name, given, value, reason) => {
    expect(getPredefinedQuantity({ ...request, ...given })).toEqual({ value, reason });
  });

  test('is the stop before one that is not round', () => {
    const limits = { maximum: 25, minTrade: 1 };
    expect([
      getMaxRoundedQuantity(stops, limits),
      getMaxRoundedQuantity(stops, { ...limits, maxOpenBuy: 25 }),
      getMaxRoundedQuantity([], limits),
      getMaxRoundedQuantity([{ value: 50 }], limits),
    ]).toEqual([20, 25, 1, 50]);
  });
});
