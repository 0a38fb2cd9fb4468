import { joinNeeds } from './joinNeeds';

test('what a screen needs is there once all of it is, and trying again asks for what is missing alone', async () => {
  const ask = jest.fn();
  const state = (data: unknown, error: unknown, isLoading: boolean) => ({
    data,
    error,
    isLoading,
    isLoadingWithNoData: data === null && error === null && isLoading,
    refresh: () => ask(data ?? (error ? 'failed' : 'awaited')),
  });
  const known = state('known', null, false);
  const awaited = state(null, null, true);
  const failed = state(null, 'Busy', false);
  const stale = state('stale', 'Busy', true);
  const empty = state(null, null, false);
  const cases = [
    [[known, stale, empty], { data: true, error: null, isLoading: false, isLoadingWithNoData: false }],
    [[known, awaited], { data: null, error: null, isLoading: true, isLoadingWithNoData: true }],
    [[known, awaited, failed], { data: null, error: 'Busy', isLoading: true, isLoadingWithNoData: false }],
    [[joinNeeds(known, failed), known], { data: null, error: 'Busy', isLoading: false, isLoadingWithNoData: false }],
  ] as const;
  for (const [needs, expected] of cases) expect(joinNeeds(...needs)).toMatchObject(expected);
  await joinNeeds(known, stale, awaited, failed).refresh();
  expect(ask.mock.calls).toEqual([['awaited'], ['failed']]);
});
