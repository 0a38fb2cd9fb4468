import { allocateWidthsToColumnsInRange } from './columnWidths';

type Column = { minWidth?: number; maxWidth?: number; flex?: number; width: number; isHidden?: boolean };

test.each<[string, Column[], number, number[], number]>([
  [
    'gives the rest to whom it has no limit',
    [
      { minWidth: 100, width: 100 },
      { minWidth: 100, maxWidth: 150, width: 100 },
    ],
    200,
    [250, 150],
    0,
  ],
  [
    'shares by flex',
    [
      { minWidth: 100, flex: 3, width: 100 },
      { minWidth: 75, maxWidth: 90, width: 75 },
    ],
    100,
    [185, 90],
    0,
  ],
  [
    'takes no column below its least width',
    [
      { minWidth: 100, width: 120 },
      { minWidth: 110, width: 120 },
    ],
    -50,
    [100, 110],
    -20,
  ],
  [
    'says what nobody could take',
    [
      { minWidth: 50, maxWidth: 50, width: 50 },
      { minWidth: 110, maxWidth: 210, width: 110 },
      { minWidth: 50, maxWidth: 120, width: 50 },
      { minWidth: 50, maxWidth: 120, width: 50 },
      { minWidth: 140, maxWidth: 140, width: 140 },
    ],
    300,
    [50, 210, 120, 120, 140],
    60,
  ],
  ['passes hidden columns by', [{ width: 100 }, { width: 100, isHidden: true }, { flex: 0, width: 100 }], 50, [150, 100, 100], 0],
  ['does nothing for a single column', [{ width: 100 }], 50, [100], 0],
])('%s', (_, columns, amount, widths, left) => {
  const mapColumns = <Value>(get: (column: Column) => Value) =>
    Object.fromEntries(columns.map((column, index) => [`${index}`, get(column)]));
  const given = mapColumns(({ width }) => width);
  const state = { columnsOrder: Object.keys(given), hiddenColumnsById: mapColumns(({ isHidden = false }) => isHidden) };
  const rest = allocateWidthsToColumnsInRange(
    mapColumns((column) => column),
    state,
    given,
    amount,
  );
  expect([...Object.values(given), rest].map((value) => Math.round(value * 100) / 100)).toEqual([...widths, left]);
});
