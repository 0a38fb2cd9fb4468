/*
 * Checks how a layout structure becomes cell frames in a container of a given size: how columns
 * share the width within their bounds, what a customer's sizes and collapsed cells change, and
 * which screens get a cell of their own. The build helper turns on the safe area borders on all
 * four sides.
 */
import { type ColumnCell, LayoutPresets, type LayoutStructure } from '../layoutModel';
import { TabletLayoutDimensionsConstraint } from '../windowThresholds';
import { buildLayout, getDetachedScreenIds } from './buildLayout';

const all = { top: true, right: true, bottom: true, left: true };
const build = (structure: LayoutStructure, width: number, height = 800, cellOverridesByCellId = {}) =>
  buildLayout(structure, { containerDimensions: { width, height }, containerSafeAreaBorders: all, cellOverridesByCellId });
const column = (rest: Partial<ColumnCell>): ColumnCell => ({ type: 'column', content: { type: 'screen-stack' }, ...rest });

const settings: LayoutStructure = {
  type: 'condition',
  if: TabletLayoutDimensionsConstraint,
  then: {
    type: 'columns',
    columns: [
      column({
        id: 'list',
        content: { type: 'detached-screen', id: 'settings' },
        width: { min: 300, max: 360 },
        separators: { top: 1, left: 1, right: 1 },
      }),
      column({ id: 'details', width: { min: 320, max: 600 }, separators: { top: 1, right: 1 } }),
    ],
  },
  else: LayoutPresets.SingleColumn().default.structure as never,
};

// At 1002 the column stops at 600, and the other 402 are split into 201 on each side.
test.each([
  [390, 0, 390],
  [1002, 201, 600],
])("a tab's column in a window of %i starts at %i and is %i wide", (width, x, expected) => {
  const [{ frame } = { frame: undefined }] = build(LayoutPresets.TabColumn().default.structure, width);
  expect([frame?.position.x, frame?.dimensions.width]).toEqual([x, expected]);
});

// Separators take 3 of the width: two beside the list and one after the details. At 700 that
// leaves 697, so 348.5 each, and the details start at 1 + 348.5 + 1. At 1203 the cells stop at 360
// and 600; of the 240 left over, 120 and a separator come before the list.
test.each([
  ['a phone has one column', 390, {}, [[0, 390]]],
  [
    'a narrow tablet shares evenly, within the bounds',
    700,
    {},
    [
      [1, 348.5],
      [350.5, 348.5],
    ],
  ],
  [
    'a wide one leaves the rest on both sides',
    1203,
    {},
    [
      [121, 360],
      [482, 600],
    ],
  ],
  [
    "the customer's own size holds, within the bounds",
    800,
    { list: { size: 310 } },
    [
      [1, 310],
      [312, 487],
    ],
  ],
  [
    'a collapsed cell gives its space away',
    600 + 91,
    { list: { collapsed: true } },
    [
      [45, 0],
      [45, 600],
    ],
  ],
])('%s', (_name, width, overrides, expected) => {
  // A list of 310 leaves 797 - 310 = 487 for the details. A collapsed list keeps a frame of width
  // 0 but loses its separators: 691 - 1 - 600 = 90, or 45 on each side.
  expect(build(settings, width, 800, overrides).map(({ frame }) => [frame.position.x, frame.dimensions.width])).toEqual(expected);
});

test('a cell that needs more than an even part still gets what the others may not have', () => {
  const structure: LayoutStructure = {
    type: 'columns',
    columns: [column({ width: { max: 320 } }), column({ width: { min: 340 } }), column({ id: 'folded', width: { min: 320 } })],
  };
  const widths = build(structure, 1000, 800, { folded: { collapsed: true } }).map(({ frame }) => frame.dimensions.width);
  // An even half would be 500. The first cell stops at 320, the second takes the other 680, and
  // the minimum of the folded one doesn't count.
  expect(widths).toEqual([320, 680, 0]);
});

test('two cells that the customer has made wide leave the one between them what it needs', () => {
  const side = (id: string) => column({ id, width: { min: 260, max: 360 } });
  const overrides = { left: { size: 360 }, right: { size: 360 } };
  const cells = build({ type: 'columns', columns: [side('left'), column({ width: { min: 340 } }), side('right')] }, 1000, 800, overrides);
  // Both wishes and the middle's minimum make 1060. The 60 too many come off the right cell, which
  // remains above its minimum of 260.
  expect(cells.map(({ frame }) => frame.dimensions.width)).toEqual([360, 340, 300]);
});

test('cells inside others have frames of their own, and know where the window ends', () => {
  const cells = build(
    {
      type: 'columns',
      columns: [
        column({}),
        column({
          content: {
            type: 'rows',
            rows: [
              { type: 'row', content: { type: 'screen-stack' } },
              { type: 'row', content: { type: 'screen-stack' } },
            ],
          },
        }),
      ],
    },
    800,
    400,
  );
  // The column that holds the rows has a frame too, listed before theirs.
  expect(cells.map(({ frame }) => [frame.position, frame.dimensions])).toEqual([
    [
      { x: 0, y: 0 },
      { width: 400, height: 400 },
    ],
    [
      { x: 400, y: 0 },
      { width: 400, height: 400 },
    ],
    [
      { x: 400, y: 0 },
      { width: 400, height: 200 },
    ],
    [
      { x: 400, y: 200 },
      { width: 400, height: 200 },
    ],
  ]);
  // The lower row meets the container's edge only on the right and at the bottom.
  expect(cells.at(-1)?.frame.safeAreaBorders).toEqual({ top: false, right: true, bottom: true, left: false });
});

test('names the screens with a cell of their own', () => {
  // The condition fails at a height of 499, and the single column it falls back to has no detached
  // screen.
  expect([
    getDetachedScreenIds(settings, { width: 700, height: 600 }),
    getDetachedScreenIds(settings, { width: 700, height: 499 }),
  ]).toEqual([['settings'], []]);
});
