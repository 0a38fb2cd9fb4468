/*
 * Runs the hook on fake timers with no answer arriving, and follows its status through a timeout,
 * a retry, and being disabled and enabled again.
 */
import { act, renderHook } from '@testing-library/react';
import { equityPortfolioWsClient } from '@/core/socket/portfolioRooms';
import { useFetchWalletsFromWebSocket } from './walletHooks';

afterEach(() => jest.useRealTimers());

test('wallets that don’t come are asked for anew by who retries, and by who needs them again', () => {
  jest.useFakeTimers();
  const join = jest.spyOn(equityPortfolioWsClient, 'useJoinRoom');
  const { result, rerender } = renderHook(useFetchWalletsFromWebSocket, { initialProps: true });
  const getStatusAfter = (seconds: number) => {
    act(() => jest.advanceTimersByTime(seconds * 1000));
    return result.current.status;
  };
  // Array entries are evaluated from left to right and the seconds add up, so these are the states
  // at 0, 9 and 10 seconds.
  expect([result.current.status, getStatusAfter(9), getStatusAfter(1)]).toEqual(['loading', 'loading', 'failed']);
  // A connection that takes longer brings them all the same.
  expect(join).toHaveBeenLastCalledWith(['w']);
  act(() => result.current.retryFetch());
  expect([getStatusAfter(9), getStatusAfter(1)]).toEqual(['loading', 'failed']);
  // Disabling clears the failure; otherwise enabling again would start with the old one instead of
  // a new ten seconds.
  rerender(false);
  expect(result.current.status).toBe('not-started');
  expect(join).toHaveBeenLastCalledWith(null);
  rerender(true);
  expect([getStatusAfter(9), getStatusAfter(1)]).toEqual(['loading', 'failed']);
});
