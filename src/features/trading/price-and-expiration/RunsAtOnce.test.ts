import { isPriceReached } from './RunsAtOnce';

test.each([
  ['STOP', 'sell', { stopPrice: 19 }, true],
  ['STOP', 'sell', { stopPrice: 17 }, false],
  ['STOP', 'buy', { stopPrice: 17 }, true],
  ['STOP', 'buy', { stopPrice: 19 }, false],
  ['LIMIT', 'sell', { limitPrice: 17 }, true],
  ['LIMIT', 'sell', { limitPrice: 19 }, false],
  ['LIMIT', 'buy', { limitPrice: 18 }, true],
  ['LIMIT', 'buy', { limitPrice: 17 }, false],
  ['STOP_LIMIT', 'sell', { stopPrice: 19, limitPrice: 17 }, true],
  ['STOP_LIMIT', 'sell', { stopPrice: 19, limitPrice: 19 }, false],
  ['STOP_LIMIT', 'sell', { stopPrice: 17, limitPrice: 16 }, false],
  // What another tab was given counts for nothing, nor does what isn't set yet.
  ['STOP', 'sell', { limitPrice: 17 }, false],
  ['MARKET', 'buy', { stopPrice: 17, limitPrice: 19 }, false],
] as const)('%s to %s at %j, while the price is 18, runs at once: %s', (type, direction, prices, runsAtOnce) => {
  expect(isPriceReached({ type, direction, ...prices }, 18)).toBe(runsAtOnce);
});
