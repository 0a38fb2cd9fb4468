import { render, screen } from '@testing-library/react';
import { lazy } from './lazy';

test('what is on display appears by itself once its code can be loaded', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const load = jest
    .fn()
    .mockRejectedValueOnce(new TypeError('No network'))
    .mockResolvedValue(() => 'Settings');
  const Screen = lazy(load);
  render(<Screen />);
  expect(await screen.findByText('Settings')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
});

test('a tab whose code is missing says so, and not that it is there', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Screen = lazy(
    jest
      .fn()
      .mockRejectedValueOnce(new TypeError('No network'))
      .mockResolvedValue(() => 'Search'),
  );
  const seen: string[] = [];
  function Tab() {
    const loading = Screen.useLoading();
    if (seen.at(-1) !== loading) seen.push(loading);
    return loading === 'loaded' && <Screen />;
  }
  render(<Tab />);
  expect(await screen.findByText('Search')).toBeTruthy();
  expect(seen).toEqual(['loading', 'failed', 'loaded']);
});
