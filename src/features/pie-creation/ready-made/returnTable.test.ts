import { getReturnCellsPerRow, getReturnExplanationKey, getReturnRows, joinIntervals } from './returnTable';

const field = (key: string, keyType: 'LOCALIZATION' | 'UNKNOWN' = 'LOCALIZATION') => ({ keyType, key, value: 0.1 });

test.each([
  [1, 1, [1]],
  [2, 2, [2]],
  [3, 3, [3]],
  [4, 2, [2, 2]],
  [5, 3, [3, 2]],
  [6, 3, [3, 3]],
])('%i returns stand in rows of %i', (count, cells, rows) => {
  const fields = Array.from({ length: count }, (_, index) => field(String(index)));
  expect(getReturnCellsPerRow(fields)).toBe(cells);
  expect(getReturnRows(fields).map(({ length }) => length)).toEqual(rows);
});

test('a return of a kind that nobody knows yet takes no cell', () =>
  expect(getReturnRows([field('a'), field('b', 'UNKNOWN'), field('c')])).toEqual([[field('a'), field('c')]]));

test.each([
  [{ inceptionDate: '2023-05-02', backtestedDate: '2010-01-01' }, /\.backtested$/],
  [{ inceptionDate: '2023-05-02' }, /v2\.description$/],
  [{ backtestedDate: '2010-01-01' }, /\.no-inception-date$/],
])('%o is explained as such', (dates, key) => expect(getReturnExplanationKey({ fields: [], ...dates })).toMatch(key));

test.each([
  [[], ''],
  [['3 years'], '3 years'],
  [['3 years', '5 years'], '3 years and 5 years'],
  [['3 years', '5 years', '10 years'], '3 years, 5 years and 10 years'],
])('%j are joined', (intervals, text) => expect(joinIntervals(intervals, 'and')).toBe(text));
