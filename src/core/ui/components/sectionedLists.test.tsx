import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Time } from '@/core/util/time';
import { useGroupedByDateSectionHeaderText } from './dateSections';
import { PaginatedEndpointSectionList, type SectionListEndpoint, type SectionListHandle } from './PaginatedEndpointSectionList';
import { useSections } from './useSections';

const getHeaders = (period: 'day' | 'month', times: (string | number)[]) => {
  const items = times.map((time) => ({ time }));
  const { result } = renderHook(() => useSections(items, useGroupedByDateSectionHeaderText({ period, compareBy: 'time' })));
  return result.current.map(({ headerText, data }) => [headerText, data.length]);
};

test('days and months each get one header', () => {
  jest.useFakeTimers({ now: new Date(2026, 4, 10, 1) });
  const now = Date.now();
  expect(getHeaders('day', [now, now - Time.HOUR / 2, now - 2 * Time.HOUR, '2025-03-03T12:00:00Z'])).toEqual([
    ['Today', 2],
    ['Yesterday', 1],
    ['3 Mar 2025', 1],
  ]);
  expect(getHeaders('month', ['2026-03-05T12:00:00Z', '2026-03-01T12:00:00Z', '2025-03-30T12:00:00Z'])).toEqual([
    ['March', 2],
    ['March', 1],
  ]);
  jest.useRealTimers();
});

test('a list that stays open overnight follows the day', () => {
  jest.useFakeTimers({ now: new Date(2026, 4, 10, 18) });
  const items = [{ time: Date.now() }];
  const { result } = renderHook(() => useSections(items, useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'time' })));
  const headers = [0, Time.DAY, Time.DAY].map((wait) => {
    act(() => void jest.advanceTimersByTime(wait));
    return result.current[0]!.headerText;
  });
  expect(headers).toEqual(['Today', 'Yesterday', '10 May 2026']);
  jest.useRealTimers();
});

type Item = { id: number };
const loaded: SectionListEndpoint<Item> = {
  data: [{ id: 1 }, { id: 2 }, { id: 3 }],
  enabled: true,
  hasNextPage: true,
  error: null,
  isLoadingFirstPage: false,
  isLoadingNextPage: false,
  isPlaceholderData: false,
  isRefreshing: false,
  refresh: jest.fn(async () => {}),
  fetchNextPage: jest.fn(async () => {}),
  extractEntityId: ({ id }) => id,
};

const draw = (endpoint: Partial<SectionListEndpoint<Item>>, ref = createRef<SectionListHandle<Item>>()) => (
  <PaginatedEndpointSectionList
    ref={ref}
    endpoint={{ ...loaded, ...endpoint }}
    getSectionHeaderText={(_, { id }) => (id === 3 ? 'Odd' : '')}
    ItemComponent={({ item, isLastInSection }) => <p>{`${item.id}${isLastInSection ? ' last' : ''}`}</p>}
    LoadingStateComponent={() => 'Loading'}
    EmptyStateComponent={() => <p>Empty</p>}
  />
);

test('a paged list shows what it has, and says what it lacks', () => {
  const ref = createRef<SectionListHandle<Item>>();
  const { rerender, container } = render(draw({ data: null, isLoadingFirstPage: true }));
  expect(container.textContent).toContain('Loading');

  rerender(draw({}, ref));
  expect([...container.querySelectorAll('p')].map(({ textContent }) => textContent)).toEqual(['1', '2 last', '3 last']);
  expect(screen.getByText('Odd')).toBeTruthy();
  expect([typeof ref.current?.scrollToTop, typeof ref.current?.scrollToLocation]).toEqual(['function', 'function']);

  // A further page has failed: its rows are fetched again, not those that are there.
  rerender(draw({ error: new Error() }));
  fireEvent.click(screen.getByTestId('retry-button'));
  expect([loaded.fetchNextPage, loaded.refresh].map((call) => jest.mocked(call).mock.calls.length)).toEqual([1, 0]);
  expect(screen.getByText('1')).toBeTruthy();

  rerender(draw({ data: null, error: new Error() }));
  fireEvent.click(screen.getByTestId('retry-button'));
  expect(loaded.refresh).toHaveBeenCalledTimes(1);

  rerender(draw({ data: [], hasNextPage: false }));
  expect(screen.getByText('Empty')).toBeTruthy();
  rerender(draw({ data: [], hasNextPage: false, isRefreshing: true }));
  expect([screen.queryByText('Empty'), container.textContent]).toEqual([null, expect.stringContaining('Loading')]);

  const askedAgain = render(draw({ data: null, error: new Error(), isLoadingFirstPage: true }));
  expect(askedAgain.container.textContent).not.toContain('Loading');
});
