/*
 * Checks the pure calculations behind the map and the list: sizes, layout, colours, ring angles
 * and the breaking of long names. Nothing is rendered, so the hooks and components aren't covered.
 */
import { getLeastOthersPercent } from './allocationSizes';
import { generateColorNuances, getNuance } from './colorNuances';
import { getRingLength, getRingStart } from './EquityPortfolioAllocationDetailsItem';
import { toAllocationRows } from './EquityPortfolioAllocationScreenContent';
import { layOutTiles } from './Treemap';
import { splitLongKey } from './UnrealisedResultKVI';

// At a width of 390 the base is 2 and the start 3.5. Three tiles take off 3.5 * 2 / 5 = 1.4 from
// 5.5, which leaves 4.1; from six tiles on the base alone is left. No tiles give the same as one,
// as the part taken off can't be negative.
test.each([
  [0, 390, 5.5],
  [1, 390, 5.5],
  [3, 390, 4.1],
  [6, 390, 2],
  [60, 390, 2],
  [2, 429, 3],
  [6, 800, 1],
])('beside %i tiles in %i points the others get %f percent', (count, width, percent) => {
  expect(getLeastOthersPercent(count, width)).toBeCloseTo(percent);
});

// The gap is 0 here because gaps would take area from the tiles, and their shares would no longer
// match exactly.
test('tiles fill the map by their shares, and what weighs nothing has none', () => {
  const tiles = layOutTiles([60, 30, 10, 0], (value) => value, { width: 300, height: 200 }, 'binary', 0);
  expect(tiles.map(({ item }) => item)).toEqual([60, 30, 10]);
  for (const { item, width, height } of tiles) expect((100 * width * height) / (300 * 200)).toBeCloseTo(item);
});

test('the colour tells the direction of the smallest change, and grows no stronger than the strongest', () => {
  const nuances = generateColorNuances(0, 40, 'up', 'down', 'none', (color, weight) => `${color} ${weight}`);
  expect(getNuance(nuances, 0)).toBe('none');
  expect(getNuance(nuances, 0.02)).toBe('up 40');
  expect(getNuance(nuances, -90)).toBe('down 0');
});

test("a row's ring begins where the one before it ends, and shows the smallest holding", () => {
  // The order differs from that of the allocations on purpose: the starts must follow the order.
  const rows = toAllocationRows(
    ['B', 'A'],
    [
      { ticker: 'A', percent: 99.7 },
      { ticker: 'B', percent: 0.3 },
    ],
  );
  expect(rows.map(({ startingPercent }) => startingPercent)).toEqual([0, 0.3]);
  expect([getRingLength(0.3), getRingStart(99)]).toEqual([2, 352.8]);
});

test.each([
  ['Return', 'Return'],
  ['Not yet realised result', 'Not yet realised\nresult'],
  ['Nichtrealisierterkursgewinn', 'Nichtrealisierterkursgewinn'],
])('"%s" is broken at its last blank when it is long', (text, expected) => expect(splitLongKey(text)).toBe(expected));
