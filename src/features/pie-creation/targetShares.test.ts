/*
 * Pins down the arithmetic of target shares, in whole parts of which 10,000 make a pie. It covers
 * equal and weighted sharing, exact sums, and what becomes of the targets when instruments are
 * picked or dropped.
 */
import type { EditedSlice } from './new-pie/createPieStore';
import { WholePie, areSharedEqually, divide, pickTickers, shareEqually, shareOut, sumParts, toParts } from './targetShares';

/**
 * A currentShare of 0 or undefined leaves the key out altogether, as for a slice of which nothing
 * is held.
 */
const slice = (ticker: string, expectedShare: number, currentShare?: number): EditedSlice => ({
  ticker,
  expectedShare,
  issues: [],
  ...(currentShare && { currentShare }),
});
/**
 * Keyed by ticker, so the comparison below says nothing about the order of the slices.
 */
const show = (slices: readonly EditedSlice[]) => Object.fromEntries(slices.map((one) => [one.ticker, toParts(one)]));

// For seven, 10,000 / 7 is 1428.57; rounding down leaves 4 parts over, which go to the first four.
test.each([
  [3, [3334, 3333, 3333]],
  [7, [1429, 1429, 1429, 1429, 1428, 1428, 1428]],
  [1, [10_000]],
])('%i equal slices make up the whole pie', (count, parts) => {
  // The 0.1 is arbitrary but must be above 0, as shareEqually passes over slices without a target.
  const slices = shareEqually(Array.from({ length: count }, (_, index) => slice(`T${index}`, 0.1)));
  expect(slices.map(toParts)).toEqual(parts);
  expect(areSharedEqually(slices)).toBe(true);
});

// In the last case the small slice's ideal is 0.9999 parts; it is raised to 1, and the large one
// is rounded down to 9999.
test.each([
  ['what is left', [0.3, 0.2], [6000, 4000]],
  ['what is too much', [0.9, 0.9, 0.2], [4500, 4500, 1000]],
  ['nothing of the smallest', [1, 0.0001], [9999, 1]],
])('sharing out gives %s by weight', (_, shares, parts) => {
  expect(shareOut(shares.map((share, index) => slice(`T${index}`, share))).map(toParts)).toEqual(parts);
});

test('fifty slices of any weights add up exactly, and none is lost', () => {
  // The first weight is 0, so this also shows that divide gives at least one part to a slice that
  // weighs nothing.
  const weights = Array.from({ length: 50 }, (_, index) => (index * 7919) % 97);
  const parts = divide(WholePie, weights);
  expect(parts.reduce((sum, part) => sum + part, 0)).toBe(WholePie);
  expect(Math.min(...parts)).toBeGreaterThan(0);
});

const own = [slice('A', 0.6), slice('B', 0.4)];
/**
 * Same targets as above, but with shares held: that makes pickTickers keep a dropped slice at 0
 * instead of removing it.
 */
const held = [slice('A', 0.6, 0.5), slice('B', 0.4, 0.5)];
test.each([
  ['the first are equal', [], ['A', 'B', 'C'], { A: 3334, B: 3333, C: 3333 }],
  ['untouched targets stay equal', shareEqually(own), ['A', 'B', 'C'], { A: 3334, B: 3333, C: 3333 }],
  ['targets that were set stay, and the new one is small', own, ['A', 'B', 'C'], { A: 6000, B: 4000, C: 100 }],
  ['a new one takes what is left', [slice('A', 0.6)].concat(slice('B', 0.1)), ['A', 'B', 'C'], { A: 6000, B: 1000, C: 3000 }],
  ['who goes leaves a gap', own, ['A'], { A: 6000 }],
  ['who goes while its shares are held stays without a target', held, ['A'], { A: 6000, B: 0 }],
  ['who was removed comes back in its place', [held[0]!, slice('B', 0, 0.5)], ['A', 'B'], { A: 6000, B: 4000 }],
])('picking instruments: %s', (_, slices, tickers, expected) => {
  expect(show(pickTickers(slices, tickers))).toEqual(expected);
});

// Each share is rounded to parts before adding: 1000 + 2000 + 7000.
test('a sum is exact where fractions are not', () => {
  expect(sumParts([slice('A', 0.1), slice('B', 0.2), slice('C', 0.7)])).toBe(WholePie);
});
