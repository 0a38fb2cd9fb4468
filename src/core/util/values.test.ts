import {
  arrayDiff,
  filterFalsy,
  findLastIndex,
  pickEntriesByKeys,
  range,
  sortBy,
  sortByDescending,
  sortByKeyDescending,
} from './collections';
import { semver } from './semver';
import { ACCOUNT_NUMBER_DELIMITERS_REGEXP, Base64RegExp, caesar, capitalise, maybeAddPrefixAndSuffix, uncapitalise } from './text';
import { addSchemeToUrlIfNeeded, getQueryParamsFromUrl, getUrlPathLastPart, isUrlToPdfFile, URL_REGEXP } from './urls';

test('a diff holds the next entries and their order', () => {
  const next = [
    { id: 3, price: 1 },
    { id: 1, price: 9 },
  ];
  const byId = (a: { id: number }, b: { id: number }) => a.id === b.id;
  expect(
    arrayDiff(
      [
        { id: 1, price: 5 },
        { id: 2, price: 5 },
      ],
      next,
      byId,
    ),
  ).toEqual({
    added: [next[0]],
    removed: [{ id: 2, price: 5 }],
    remaining: [next[1]],
  });
  expect(arrayDiff(['a', 'b'], ['b', 'a'])).toEqual({ added: [], removed: [], remaining: ['b', 'a'] });
});

test('sorting keeps the input and the order of equals', () => {
  const list = [
    { id: 'a', rank: 2 },
    { id: 'b', rank: 10 },
    { id: 'c', rank: 2 },
  ];
  const ids = (sorted: typeof list) => sorted.map(({ id }) => id).join('');
  expect(ids(sortBy(list, ({ rank }) => rank))).toBe('acb');
  expect(ids(sortByDescending(list, ({ rank }) => rank))).toBe('bac');
  expect(ids(sortByKeyDescending(list, 'id'))).toBe('cba');
  expect(ids(list)).toBe('abc');
});

test('lists', () => {
  expect([range(0, 3), range(3, 1), range(0, 7.35).length]).toEqual([[0, 1, 2], [], 8]);
  expect(findLastIndex([1, 2, 1], (entry) => entry === 1)).toBe(2);
  expect(findLastIndex([1], (entry) => entry === 2)).toBeNull();
  expect(filterFalsy(['a', undefined, '', false, 'b', null])).toEqual(['a', 'b']);
});

test.each([
  ['1.9.0', '1.10.0', -1],
  ['2.0.0', '1.10.9', 1],
  ['1.2.3', '1.2.3', 0],
])('version %s against %s', (a, b, expected) => {
  expect(semver.compare(a, b)).toBe(expected);
});

test('versions', () => {
  expect(['1.2.3', '1.2', '1.2.3 (4)', 'dev'].map(semver.is)).toEqual([true, false, false, false]);
});

test('texts', () => {
  expect([uncapitalise('MaxBuy'), capitalise('maxBuy')]).toEqual(['maxBuy', 'MaxBuy']);
  expect([maybeAddPrefixAndSuffix('5', '(', ')'), maybeAddPrefixAndSuffix('', '(', ')')]).toEqual(['(5)', '']);
  expect([caesar('xyz-XYZ 1é', 3), caesar('abc', -1), caesar(caesar('Hello', 40), -40)]).toEqual(['abc-ABC 1é', 'zab', 'Hello']);
  expect('data:image/png;base64,iVBOR'.replace(Base64RegExp, '')).toBe('iVBOR');
  expect('GB29 NWBK-6016.1331'.replace(ACCOUNT_NUMBER_DELIMITERS_REGEXP, '')).toBe('GB29NWBK60161331');
});

test.each([
  ['See https://example.com/a_(b)?c=1, or www.example.org.', ['https://example.com/a_(b)?c=1', 'www.example.org']],
  ['(http://example.com/x)', ['http://example.com/x']],
  ['(as in www.example.com/Cash_(finance)).', ['www.example.com/Cash_(finance)']],
  ['No link: 12.50 at example', null],
])('links in %j', (text, links) => {
  expect(text.match(URL_REGEXP)).toEqual(links);
});

test('addresses', () => {
  expect(['example.com/a', 'mailto:a@example.com', 'localhost:80/a', 'zelvio://pie'].map(addSchemeToUrlIfNeeded)).toEqual([
    'https://example.com/a',
    'mailto:a@example.com',
    'https://localhost:80/a',
    'zelvio://pie',
  ]);
  expect(['https://example.com/Terms.PDF?v=2', 'example.com/a.pdf#2', 'https://example.com/pdf'].map(isUrlToPdfFile)).toEqual([
    true,
    true,
    false,
  ]);
  expect([getUrlPathLastPart('https://example.com/invite/Ab3/'), getUrlPathLastPart('not an address')]).toEqual(['Ab3', undefined]);
  expect(getQueryParamsFromUrl('zelvio://verify?token=a%20b#end', ['token', 'updateEmail'])).toEqual({ token: 'a b' });
});

test('only entries with a value are picked', () => {
  const record = { a: 0, b: '', c: false, d: 'D', e: 5 };
  expect(Object.entries(pickEntriesByKeys<string, unknown>(record, ['e', 'a', 'b', 'c', 'd', 'f']))).toEqual([
    ['e', 5],
    ['d', 'D'],
  ]);
});
