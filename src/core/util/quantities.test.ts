import {
  type QuantityStop,
  getEquityQuantityTradeQuantities,
  getEquityValueTradeQuantities,
  getLinearRangeForSlider,
  getLinearTradeQuantities,
  getMaxLimitQuantity,
  roundQuantity,
} from './quantities';

const write = (stops: readonly QuantityStop[]) => stops.map(({ value, precision }) => value.toFixed(precision)).join(' ');

test.each([
  [0.037, 6, 'iterate', 0.05],
  [2300, 0, 'iterate', 2000],
  [0.0003, 2, 'iterate', 0.01],
  [2200, 2, 'max', 2000],
  [2250, 2, 'max', 3000],
  [0.0225, 4, 'max', 0.03],
  [12, 0, 'base', 15],
  [1, 0, 'base', 1],
] as const)('%d with %d decimals, as "%s", reads %d', (quantity, precision, kind, expected) => {
  expect(roundQuantity(quantity, precision, kind)).toBe(expected);
});

describe('the stops of a slider', () => {
  test.each([
    [{ maximum: 2, limit: 2, minimum: 5, precision: 2 }, '5'],
    [{ maximum: 10, limit: 10, minimum: 1, precision: 0 }, '1 2 3 4 5 6 7 8 9 10'],
    [
      { maximum: 0.3, limit: 0.3, minimum: 0.1, precision: 2 },
      '0.1 0.11 0.12 0.13 0.14 0.15 0.16 0.17 0.18 0.19 0.20 0.21 0.22 0.23 0.24 0.25 0.26 0.27 0.28 0.29 0.30',
    ],
    // Nobody can sell more than they hold.
    [{ maximum: 0.0567, limit: 0.0567, minimum: 0.01, precision: 2 }, '0.01 0.02 0.03 0.04 0.05'],
    // Its own step would be finer than the stops may be.
    [{ maximum: 0.05, limit: 0.05, minimum: 0.001, precision: 3, iterationPrecision: 2 }, '0 0.01 0.02 0.03 0.04 0.05'],
  ])('%j', (request, stops) => {
    expect(write(getLinearTradeQuantities(request))).toBe(stops);
  });

  test('are some forty, ascending, whatever the limits', () => {
    for (let limit = 0.013; limit < 1e9; limit *= 3.7) {
      for (const minimum of [0.0001, 0.1, 1]) {
        const values = getLinearTradeQuantities({ maximum: limit, limit, minimum, precision: 4, iterationPrecision: 2 }).map(
          ({ value }) => value,
        );
        expect(values.length).toBeLessThan(70);
        expect(values).toEqual([...new Set(values)].toSorted((a, b) => a - b));
      }
    }
  });

  const limits = { maxBuy: 8, maxSell: 12.5, maxOpenBuy: 1000, maxOpenSell: 12.5, minTrade: 1 };
  const ticket = { accountType: 'LIVE', stretchRatio: 0, precision: 0, limits, orderType: 'MARKET' } as const;
  test.each([
    [{ direction: 'buy' }, '1 2 3 4 5 6 7 8 9 10 11 12 13 14 15'],
    [{ direction: 'buy', accountType: 'DEMO' }, '1 2 3 4 5 6 7 8'],
    [{ direction: 'sell' }, '1 2 3 4 5 6 7 8 9 10 11 12'],
    [{ direction: 'buy', accountType: 'DEMO', limits: { ...limits, maxMarketOrderBuy: 4 }, maxFundsQuantity: 6 }, '1 2 3 6 7 8'],
  ] as const)('for shares: %j', (given, stops) => {
    expect(write(getEquityQuantityTradeQuantities({ ...ticket, ...given }))).toBe(stops);
  });

  const money = { minBuy: 1, maxBuy: 412.4, minSell: 1, maxSell: 412.37, sellThreshold: 0 };
  test.each([
    ['buy', {}, '0 10 20', '390 400 412.40'],
    ['sell', {}, '0 10 20', '400 410 412.37'],
    ['sell', { limits: { ...money, sellThreshold: 50 } }, '0 2 4', '46 48 412.37'],
    ['sell', { limits: { ...money, minSell: 500 } }, '412.37', '412.37'],
    ['sell', { limits: { ...money, maxSell: 0 } }, '', ''],
  ] as const)('for money, to %s, %j', (direction, given, first, last) => {
    const stops = getEquityValueTradeQuantities({ accountType: 'LIVE', stretchRatio: 0, precision: 2, direction, limits: money, ...given });
    expect([write(stops.slice(0, 3)), write(stops.slice(-3))]).toEqual([first, last]);
  });

  test('hold all the money that there is', () => {
    const request = { accountType: 'LIVE', stretchRatio: 0.5, precision: 2, direction: 'buy' } as const;
    expect(write(getEquityValueTradeQuantities({ ...request, limits: money }))).toContain('380 400 412.40 440');
    expect(write(getEquityValueTradeQuantities({ ...request, limits: { ...money, maxBuy: 409 } }))).toContain('380 409 420');
  });

  test('reach past the funds with real money, and never past what may be opened', () => {
    const end = { accountType: 'LIVE', stretchRatio: 0.5, openMaximum: 1000, maximum: 100, minimum: 1, precision: 2 } as const;
    expect([
      getMaxLimitQuantity(end),
      getMaxLimitQuantity({ ...end, stretchRatio: 0.9 }),
      getMaxLimitQuantity({ ...end, openMaximum: 110 }),
      getMaxLimitQuantity({ ...end, accountType: 'DEMO' }),
    ]).toEqual([150, 200, 110, 100]);
  });

  test('between two whole numbers', () => {
    expect([getLinearRangeForSlider(0, 100), getLinearRangeForSlider(10, 5)]).toEqual([
      { to: 100, step: 2 },
      { to: 5, step: 5 },
    ]);
  });
});
