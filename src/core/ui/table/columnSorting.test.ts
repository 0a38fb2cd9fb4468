import { sortItems } from './columnSorting';
import type { CoreTableColumnSort } from './tableColumns';

type Item = { result?: number | null; name?: string };
const items: Item[] = [{ result: 3 }, { name: 'none' }, { result: 1 }, { result: null }, { result: NaN }, { result: 2 }, { result: 0 }];

test.each<[CoreTableColumnSort<Item>]>([[{ sortByKey: 'result' }], [{ sortBy: ({ result }) => result }]])(
  'what has no value comes last in both directions',
  (column) => {
    const sort = (direction: 'ascending' | 'descending') => sortItems(items, column, direction).map(({ result }) => result);
    expect(sort('ascending')).toEqual([0, 1, 2, 3, undefined, null, NaN]);
    expect(sort('descending')).toEqual([3, 2, 1, 0, undefined, null, NaN]);
  },
);

test('a comparer of its own goes before a value, and equal items keep their order', () => {
  const names = ['b', 'A', 'a', 'B'].map((name) => ({ name }));
  const column: CoreTableColumnSort<Item> = {
    sort: (a, b) => Math.sign(a.name!.toLowerCase().localeCompare(b.name!.toLowerCase())) as -1 | 0 | 1,
    sortByKey: 'name',
  };
  expect(sortItems(names, column, 'descending').map(({ name }) => name)).toEqual(['b', 'B', 'A', 'a']);
});
