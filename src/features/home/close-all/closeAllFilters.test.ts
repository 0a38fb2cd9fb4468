/*
 * Checks which positions pass the filters, by running one small set of positions through several
 * filter settings and comparing what is left.
 */
import type { OpenPosition } from '@/core/schemas/openPosition';
import { passesCloseAllFilters } from './closeAllFilters';

/**
 * The widest filter; the cases below spread it and narrow one part each.
 */
const all = { byDirection: { buy: true, sell: true }, byResult: { profit: true, loss: true }, tickers: ['GOLD', 'MERI100'] };
/**
 * Covers a bought winner, a sold loser and a bought position at exactly 0. The cast is needed
 * because just the fields the filter reads are given.
 */
const positions = [
  { code: 'GOLD', quantity: 1, ppl: 12 },
  { code: 'GOLD', quantity: -1, ppl: -3 },
  { code: 'MERI100', quantity: 2, ppl: 0 },
] as OpenPosition[];

// The numbers are indexes into positions, in order.
test.each([
  ['everything', all, [0, 1, 2]],
  ['what was sold', { ...all, byDirection: { buy: false, sell: true } }, [1]],
  ['what has lost, and what has done neither', { ...all, byResult: { profit: false, loss: true } }, [1, 2]],
  ['neither profit nor loss', { ...all, byResult: { profit: false, loss: false } }, []],
  ['one instrument', { ...all, tickers: ['GOLD'] }, [0, 1]],
])('closes %s', (_name, filters, expected) => {
  expect(positions.filter((position) => passesCloseAllFilters(position, filters))).toEqual(expected.map((index) => positions[index]));
});
