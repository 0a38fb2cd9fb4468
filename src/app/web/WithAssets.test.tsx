import { act, render, screen } from '@testing-library/react';
import { Prefetch } from '@/core/ui/prefetch';
import { Time } from '@/core/util/time';
import { WithAssets } from './WithAssets';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['there', () => Promise.resolve(), 0],
  ['failed twice', () => Promise.reject(new Error('No picture')), 200],
  ['still on the way', () => new Promise<void>(() => {}), 5 * Time.SECOND],
])('the app is drawn once its pictures are %s', async (_state, load, wait) => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(Prefetch, 'load').mockImplementation(load);
  render(<WithAssets>Welcome</WithAssets>);
  expect(screen.queryByText('Welcome')).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(wait));
  expect(screen.getByText('Welcome')).toBeTruthy();
});
