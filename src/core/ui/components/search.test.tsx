import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { useState } from 'react';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { translate } from '@/core/l10n/translate';
import { ExpandableSearchBar } from './ExpandableSearchBar';
import { SearchSelectableList } from './SearchSelectableList';
import { useSearchableList } from './useSearchableList';
import { rankSelectableItems } from './useSearchSelectableListItems';

const toItems = (...titles: string[]) => titles.map((title, index) => ({ id: `${index}`, title }));

test.each<[string, string | null, string | undefined, string[]]>([
  ['no query keeps the order', null, undefined, ['Bond', 'Urban', 'Bank']],
  ['the earliest match leads', ' Ban ', undefined, ['Bank', 'Urban']],
  ['the selected one leads, match or not', 'ban', '0', ['Bond', 'Bank', 'Urban']],
  ['an id goes before every title', '0', undefined, ['Bond']],
  ['blanks are no query', '  ', undefined, ['Bond', 'Urban', 'Bank']],
])('%s', (_, query, selected, titles) =>
  expect(rankSelectableItems(toItems('Bond', 'Urban', 'Bank'), selected, query).map(({ title }) => title)).toEqual(titles),
);

test('countries are found by name and by code, and stand by name', () => {
  const items = buildCountriesSelectableItems(
    { SE: { priority: 1 }, DE: { priority: 2 }, AX: { priority: 3 }, XQ: { priority: 4 } },
    translate,
  );
  expect(items.map(({ title }) => title)).toEqual(['Åland Islands', 'Germany', 'Sweden', 'XQ']);
  const { result } = renderHook(() => useSearchableList(items));
  const search = (query?: string) => {
    act(() => result.current.onSearchQueryChange(query));
    return result.current.searchResult.map(({ id }) => id);
  };
  expect([search('de'), search(' is'), search(' germ'), search(' x y'), search('Germany '), search('aland')]).toEqual([
    ['DE', 'SE'],
    ['AX'],
    ['DE'],
    [],
    ['DE'],
    ['AX'],
  ]);
  expect(search()).toEqual(['AX', 'DE', 'SE', 'XQ']);
});

test('nobody goes on with a choice that the search hides', async () => {
  const next = jest.fn();
  const items = toItems('Germany', 'United Kingdom');
  render(
    <SearchSelectableList
      headerText="Where do you live?"
      items={items}
      selectedItemId="1"
      onSelect={() => {}}
      searchBarTestId="field"
      bottomActionsProps={{ primaryButton: { text: 'Next', onPress: next } }}
    />,
  );
  const search = (value: string) => fireEvent.change(screen.getByTestId('field'), { target: { value } });
  search('germ');
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(next).not.toHaveBeenCalled();
  search('king');
  expect(screen.getByRole('status').textContent).toBe('1 result');
  await new Promise((resolve) => setTimeout(resolve, 500));
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(next).toHaveBeenCalledTimes(1);
});

test('a search field that is left with blanks alone closes, and holds no query', () => {
  jest.useFakeTimers();
  function Owner() {
    const [query, setQuery] = useState('');
    return <ExpandableSearchBar testID="field" query={query} onQueryChanged={setQuery} />;
  }
  render(<Owner />);
  const field = screen.getByTestId<HTMLInputElement>('field');
  act(() => field.focus());
  fireEvent.change(field, { target: { value: '  ' } });
  act(() => field.blur());
  act(() => void jest.advanceTimersByTime(200));
  expect(field.value).toBe('  ');
  act(() => void jest.advanceTimersByTime(200));
  expect(field.value).toBe('');
  jest.useRealTimers();
});
