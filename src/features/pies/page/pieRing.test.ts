import { PieSize } from '../pieSizes';
import { findSliceAt, getPieRing } from './pieRing';

const slice = (ticker: string, expectedShare: number, currentShare: number) => ({ ticker, expectedShare, currentShare });
const asHeld = { renderAllSlicesAsBalanced: false };

test('a slice shows what it lacks, and what it holds beyond its target', () => {
  const { slices } = getPieRing([slice('A', 0.5, 0.25), slice('B', 0.25, 0.25), slice('C', 0.25, 0.5)], PieSize.ExtraExtraLarge, asHeld);
  expect(slices.map(({ channel, excess }) => [!!channel, !!excess])).toEqual([
    [true, false],
    [false, false],
    [false, true],
  ]);
});

test('a pie that holds nothing shows its targets, and no share is ever lost', () => {
  const empty = getPieRing([slice('A', 0.6, 0), slice('B', 0.4, 0)], PieSize.Large, asHeld);
  expect(empty.slices.every(({ channel }) => channel)).toBe(true);
  const fifty = Array.from({ length: 50 }, (_, index) => slice(`T${index}`, 0.02, 0.02));
  for (const size of [PieSize.ExtraExtraSmall, PieSize.Small, PieSize.ExtraExtraLarge]) {
    const { slices, missingFrom } = getPieRing(fifty, size, asHeld);
    expect(slices.every(({ path }) => path && !path.includes('NaN'))).toBe(true);
    expect(missingFrom).toBeCloseTo(2 * Math.PI);
    const [, tiny] = getPieRing([slice('A', 0.999, 0.999), slice('B', 0.001, 0.001)], size, asHeld).slices;
    // Without a width it has no arcs.
    expect(tiny!.path).toContain('A');
  }
  expect(getPieRing([slice('A', 75, 75)], PieSize.Large, { renderAllSlicesAsBalanced: true, total: 100 }).missingFrom).toBeCloseTo(
    1.5 * Math.PI,
  );
});

test.each([
  ['right of the middle', 140, 1, 'A'],
  ['left of the middle', -140, 1, 'B'],
  ['the middle itself', 0, 0, undefined],
])('a finger %s finds its slice', (_, x, y, ticker) => {
  const { slices } = getPieRing([slice('A', 0.5, 0.5), slice('B', 0.5, 0.5)], PieSize.ExtraExtraLarge, asHeld);
  expect(findSliceAt(slices, PieSize.ExtraExtraLarge, x, y)?.ticker).toBe(ticker);
});
