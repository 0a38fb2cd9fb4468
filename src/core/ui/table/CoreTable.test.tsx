/*
 * Checks the table both as drawn and through its store. The first tests render it with fixed
 * measures in place of layout, let fake time pass with `settle`, and read the names by their
 * position on the screen. The later ones skip rendering: `create` makes an entry in the store, its
 * actions change it, and the widths, order and sorting are read back. The store and the kept
 * layouts outlive a table, which is why the tests use ids of their own.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { StrictMode, useState } from 'react';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import { CoreText } from '../CoreText';
import { CoreTable } from './CoreTable';
import { CoreTableDefaultColumnContentComponent, CoreTableGroupToggle } from './tableCells';
import type { CoreTableColumn } from './tableColumns';
import { useTablesStore } from './tablesStore';

// jsdom lays nothing out.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  // A window 500 high over rows 50 high has room for ten rows.
  measureParentSize: () => ({ width: 400, height: 500 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 50 }),
}));

/**
 * `result` may be missing, which lets the tests see where a sort puts rows without a value.
 */
type Item = { id: string; result?: number };

/**
 * Only the name cell of an item logs here, so a drawing of the result column alone leaves no
 * trace.
 */
const drawn: string[] = [];
const columns: CoreTableColumn<Item, string>[] = [
  {
    id: 'name',
    getTitle: () => 'Name',
    minWidth: 100,
    ContentComponent: ({ row: { item } }) => {
      drawn.push(item.id);
      return <CoreText.DescriptionLight testID="name">{item.id}</CoreText.DescriptionLight>;
    },
    // The result column has no such component, so its cell in a group's row stays empty.
    GroupContentComponent: ({ row }) => (
      <>
        <CoreText.DescriptionLight testID="name">{row.group}</CoreText.DescriptionLight>
        <CoreTableGroupToggle row={row} />
      </>
    ),
  },
  {
    id: 'result',
    getTitle: () => 'Result',
    minWidth: 100,
    maxWidth: 150,
    sortByKey: 'result',
    ContentComponent: ({ row: { item } }) => <CoreTableDefaultColumnContentComponent text={String(item.result)} />,
  },
];

/**
 * Strict mode runs each effect, its cleanup and the effect again on mounting. Each table drawn
 * here therefore loses its entry in the store once and has to create it again.
 */
const draw = (rows: readonly Item[], props: Partial<Parameters<typeof CoreTable<Item, string>>[0]> = {}) => (
  <StrictMode>
    <CoreTable id="test" columns={columns} rows={rows} rowHeight={50} rowKeyExtractor={({ id }) => id} {...props} />
  </StrictMode>
);
/** As they stand below each other. */
const getNames = () =>
  screen
    .getAllByTestId('name')
    .map((name) => ({ name: name.textContent, top: parseFloat(name.closest<HTMLElement>('[style*="top:"]')!.style.top) }))
    .toSorted((a, b) => a.top - b.top)
    .map(({ name }) => name);
const settle = () => act(() => jest.advanceTimersByTimeAsync(500));
/**
 * The `!` only quiets the type: for a deleted table this gives undefined, which the test of a
 * shared id relies on.
 */
const getState = (id = 'test') => useTablesStore.getState().columnsStateByTableId[id]!;

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('draws the rows in view, sorts by a press, and then lets no new value move a row', async () => {
  const rows: Item[] = [{ id: 'a', result: 2 }, { id: 'b' }, { id: 'c', result: 1 }];
  const { rerender, unmount } = render(draw([...rows, ...Array.from({ length: 2000 }, (_, index) => ({ id: `${index}` }))]));
  await settle();
  // Of 2003 rows only those in or near the window may be drawn.
  expect(getNames().length).toBeLessThan(40);

  rerender(draw(rows));
  await settle();
  fireEvent.click(screen.getByText('Result'));
  await settle();
  // Ascending: c has 1, a has 2, and b, without a result, comes last.
  expect(getNames()).toEqual(['c', 'a', 'b']);

  // Only a is a new object; b and c are the same ones as before, so their rows keep their records.
  // By value a would now be first, yet it has to stay second.
  const moved = [{ id: 'a', result: 0 }, rows[1]!, rows[2]!];
  drawn.length = 0;
  rerender(draw(moved));
  await settle();
  expect(getNames()).toEqual(['c', 'a', 'b']);
  // A set, because strict mode may draw the same cell twice.
  expect(new Set(drawn)).toEqual(new Set(['a']));

  // Another item does bring a new sort, which also uses the changed value: a 0, c 1, d 5, and b
  // without one.
  rerender(draw([...moved, { id: 'd', result: 5 }]));
  await settle();
  expect(getNames()).toEqual(['a', 'c', 'd', 'b']);

  // A new width leaves the cells alone.
  drawn.length = 0;
  // The cell's column and key function stay the same, so its content is skipped while the view
  // around it gets the new width.
  act(() => useTablesStore.getState().setColumnWidth('test', 'name', 123));
  expect(drawn).toEqual([]);
  unmount();
  expect(useTablesStore.getState().columnsStateByTableId).toEqual({});
});

test('a row that scrolls in takes over views, but neither what a cell kept nor a press or the focus that another row had', async () => {
  // `first` keeps the id that the cell was mounted with. Were the cell reused for another item
  // without a fresh start, it would say that one id shows another.
  const Price = ({ row: { item } }: { row: { item: Item } }) => {
    const [first] = useState(item.id);
    return <CoreText.DescriptionLight testID="name">{first === item.id ? item.id : `${item.id} shows ${first}`}</CoreText.DescriptionLight>;
  };
  const rows = Array.from({ length: 200 }, (_, index) => ({ id: `${index}` }));
  const onRowPress = jest.fn();
  const { container } = render(draw(rows, { id: 'scrolled', columns: [{ id: 'price', ContentComponent: Price }], onRowPress }));
  await settle();
  const getRow = (id: string) => screen.getByText(id).closest<HTMLElement>('[role=button], button')!;
  // Three rows that start in view: one is left alone, one is pressed without being released, and
  // one has the focus.
  const [untouched, pressed, focused] = [getRow('1'), getRow('2'), getRow('3')];
  fireEvent.pointerDown(screen.getByText('2'));
  focused.focus();
  expect(document.activeElement).toBe(focused);
  // The list is found by its computed style, as the element that scrolls vertically.
  const list = [...container.querySelectorAll('div')].find((element) => getComputedStyle(element).overflowY === 'auto')!;
  // Steps of 250 are half a window, so rows pass through view one after the other. The last
  // offset, 5000, puts row 100 at the top, as 100 * 50 = 5000.
  for (let top = 0; top <= 5000; top += 250) {
    fireEvent.scroll(list, { target: { scrollTop: top } });
    await settle();
  }
  expect(getNames()).toContain('100');
  expect(getNames().filter((name) => name!.includes('shows'))).toEqual([]);
  // The untouched row's element is still in the document and now serves another item. The pressed
  // and the focused ones have left it, so neither state passes to a new item.
  expect([untouched, pressed, focused].map((row) => row.isConnected)).toEqual([true, false, false]);
  fireEvent.click(untouched);
  // The handler must get the item that the element shows now, not row 1, which it began with.
  expect(onRowPress.mock.calls).toEqual([[{ id: untouched.textContent }]]);
});

test('a table that opens sorted by prices sorts its rows once they come', async () => {
  const prices: Record<string, number> = {};
  const sortable = [columns[0]!, { id: 'price', minWidth: 50, sortBy: ({ id }: Item) => prices[id] }];
  // `create` and `store` are declared further down, which works because this runs only after the
  // whole module has been evaluated. Creating, sorting and deleting the table leaves a kept
  // sorting for the rendered one to take up.
  create('late', 400, sortable);
  store().setAppliedSorting('late', { columnId: 'price', sortDirection: 'descending' });
  store().deleteTable('late');
  render(draw([{ id: 'a' }, { id: 'b' }, { id: 'c' }], { id: 'late', columns: sortable }));
  await settle();
  // No price is known yet, so the rows stay in the order given.
  expect(getNames()).toEqual(['a', 'b', 'c']);
  // The same object is filled in place and nothing is rendered again from here: the table has to
  // read the prices anew by itself. Descending, 3, 2, 1 gives b, c, a.
  Object.assign(prices, { a: 1, b: 3, c: 2 });
  await settle();
  await settle();
  expect(getNames()).toEqual(['b', 'c', 'a']);
});

test('who comes back to a sorted table finds it in the order of the new values', async () => {
  // The position in `results` decides the id, so [3, 2, 1] gives a 3, b 2 and c 1.
  const drawFor = (isFocused: boolean, results: number[]) => (
    <FocusExtensionProvider isFocused={isFocused}>
      {draw(
        results.map((result, index) => ({ id: 'abc'[index]!, result })),
        { id: 'back' },
      )}
    </FocusExtensionProvider>
  );
  const { rerender } = render(drawFor(true, [1, 2, 3]));
  await settle();
  fireEvent.click(screen.getByText('Result'));
  await settle();
  // While the screen is out of focus, new values leave the order as it was. The focus coming back
  // is what sorts them again.
  rerender(drawFor(false, [3, 2, 1]));
  await settle();
  expect(getNames()).toEqual(['a', 'b', 'c']);
  rerender(drawFor(true, [3, 2, 1]));
  await settle();
  expect(getNames()).toEqual(['c', 'b', 'a']);
});

test('a table keeps its columns when another of its id, which lay over it, goes', async () => {
  // Both tables use one entry in the store. When the upper one unmounts, the lower one has to have
  // the entry still or again, or it would have no columns to draw.
  const drawBoth = (isCovered: boolean) => (
    <>
      {draw([{ id: 'beneath' }], { id: 'shared' })}
      {isCovered && draw([{ id: 'above' }], { id: 'shared' })}
    </>
  );
  const { rerender, unmount } = render(drawBoth(true));
  await settle();
  rerender(drawBoth(false));
  await settle();
  expect(getNames()).toEqual(['beneath']);
  unmount();
  expect(getState('shared')).toBeUndefined();
});

test('a group hides its items, and one alone has nothing to hide', async () => {
  // The first letter is the key of the group, so a1 and a2 belong together even though b1 stands
  // between them.
  const groupingConfig = { getGroupKey: ({ id }: Item) => id[0]!, getGroup: (key: string) => `group ${key}` };
  const { rerender } = render(draw([{ id: 'a1' }, { id: 'b1' }, { id: 'a2' }], { id: 'groups', groupingConfig }));
  await settle();
  expect(getNames()).toEqual(['group a', 'a1', 'a2', 'group b', 'b1']);
  // `getByRole` throws if it finds more than one, so this also proves that group b, with its
  // single item, has no toggle.
  fireEvent.click(screen.getByRole('button', { name: 'Expand or collapse' }));
  await settle();
  expect(getNames()).toEqual(['group a', 'group b', 'b1']);
  // Group a was closed, but with a2 gone it has one item left, and that one shows again.
  rerender(draw([{ id: 'a1' }, { id: 'b1' }], { id: 'groups', groupingConfig }));
  await settle();
  expect(getNames()).toEqual(['group a', 'a1', 'group b', 'b1']);
});

const store = () => useTablesStore.getState();
/**
 * Returns the widths that the store worked out. Kept settings are read unless the last argument is
 * false.
 */
const create = (
  id: string,
  containerWidth: number,
  given: readonly CoreTableColumn<Item, string>[] = columns,
  hydrateFromLocalStorage = true,
) => {
  store().createTable(id, { containerWidth, columns: given, hydrateFromLocalStorage });
  return getState(id).columnWidthsById;
};

test('what the customer changes comes back with the table, unless its columns are others', () => {
  // Result stops at its maximum of 150, and name takes the other 250 of 400.
  expect(create('kept', 400)).toEqual({ name: 250, result: 150 });
  store().setContainerWidth('kept', 300);
  store().moveColumn('kept', { fromVisibleIndex: 1, toVisibleIndex: 0 });
  store().setAppliedSorting('kept', { columnId: 'result', sortDirection: 'descending' });
  const { columnWidthsById: kept } = getState('kept');
  expect(kept.name! + kept.result!).toBeCloseTo(300);
  // Deleting drops the entry but not what was kept, so the next `create` brings it back.
  store().deleteTable('kept');

  // The restored widths still add up to 300 although the container is 900 wide: they aren't
  // stretched to fill it.
  expect(create('kept', 900)).toEqual(kept);
  expect(getState('kept')).toMatchObject({ columnsOrder: ['result', 'name'], appliedSorting: { columnId: 'result' }, containerWidth: 900 });

  // The same columns, of which one has come to need more room.
  const wider = columns.map((column) => (column.id === 'result' ? { ...column, minWidth: 150 } : column));
  // Minimum and maximum are both 150 now, so the narrower kept width can't stand.
  expect(create('kept', 900, wider).result).toBe(150);

  // The kept sorting names a column that can no longer be sorted by, so it has to be dropped.
  const unsortable = columns.map(({ sortByKey: _sort, ...column }) => column);
  create('kept', 900, unsortable);
  expect(getState('kept').appliedSorting).toBeNull();

  // With another set of columns nothing kept applies: price is fixed at 50 and name gets 400 - 50
  // = 350.
  expect(create('kept', 400, [columns[0]!, { id: 'price', minWidth: 50, maxWidth: 50 }])).toEqual({ name: 350, price: 50 });
  expect(create('kept', 400, columns, false)).toEqual({ name: 250, result: 150 });
});

test('columns move and hide among hidden ones, and widths add up', () => {
  const abc = ['A', 'h', 'B', 'C'].map((id) => ({ id, minWidth: 50, hiddenByDefault: id === 'h' }));
  // Each move starts from A, h, B, C, because `create` is told not to read what was kept.
  const move = (fromVisibleIndex: number, toVisibleIndex: number) => {
    create('abc', 300, abc, false);
    store().moveColumn('abc', { fromVisibleIndex, toVisibleIndex });
    return getState('abc').columnsOrder.join('');
  };
  // Indexes count visible columns only, so B is 1, not 2. Moving 0 to 1 puts A behind B, moving 2
  // to 0 puts C in front, and 7 lies past the end and counts as the last place.
  expect([move(0, 1), move(2, 0), move(0, 7)]).toEqual(['hBAC', 'CAhB', 'AhBC']);

  // Hidden columns keep a width in the state, so they have to be left out of the sum.
  const getTotal = () => {
    const { columnsOrder, hiddenColumnsById, columnWidthsById } = getState('abc');
    return columnsOrder.reduce((sum, id) => sum + (hiddenColumnsById[id] ? 0 : columnWidthsById[id]!), 0);
  };
  // Taken before hiding, to show that B comes back exactly as wide as it was.
  const width = getState('abc').columnWidthsById.B;
  store().toggleColumnVisibility('abc', 'B');
  expect(getTotal()).toBeCloseTo(300);
  store().toggleColumnVisibility('abc', 'B');
  expect(getState('abc').columnWidthsById.B).toBe(width);
  expect(getTotal()).toBeCloseTo(300);

  // As far as the others make room; the way back is the same.
  store().setColumnWidth('abc', 'A', 250);
  // B and C shrink to their minimum of 50 and no further: 250 + 50 + 50 = 350, wider than the
  // container.
  expect(getTotal()).toBeCloseTo(350);
  store().toggleColumnVisibility('abc', 'C');
  // Without C, 250 + 50 fills the 300 exactly, and A keeps the width it was given.
  expect([getTotal(), getState('abc').columnWidthsById.A]).toEqual([300, 250]);
  store().toggleColumnVisibility('abc', 'C');
  expect(getTotal()).toBeCloseTo(300);
  store().setColumnWidth('abc', 'A', 100);
  expect(getTotal()).toBeCloseTo(300);
  store().resetToDefault('abc');
  // The default is an equal share for three visible columns: 300 / 3.
  expect(getState('abc').columnWidthsById.A).toBeCloseTo(100);

  store().setContainerWidth('abc', 100);
  // Three minimums of 50 make 150, so the table is wider than its container of 100.
  expect(getTotal()).toBeCloseTo(150);
  store().setContainerWidth('abc', 300);
  expect(getTotal()).toBeCloseTo(300);
});
