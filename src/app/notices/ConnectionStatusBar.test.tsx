import { act, render, screen } from '@testing-library/react';
import { connectWebSocket, suspendWebSocket } from '@/core/socket/connection';
import { startTrackingAppState } from '@/core/util/appState';
import { setPageVisibility } from '@/core/util/testing';
import { Time } from '@/core/util/time';
import { ConnectionStatusBar } from './ConnectionStatusBar';

test('a connection is called lost where the app wants one, and for who comes back only once it stays away', () => {
  jest.useFakeTimers();
  startTrackingAppState();
  connectWebSocket();
  render(<ConnectionStatusBar />);
  const pass = (seconds: number) => act(() => void jest.advanceTimersByTime(seconds * Time.SECOND));
  const isShown = () => screen.queryByTestId('connection-status-bar') !== null;
  pass(6);
  expect(isShown()).toBe(true);
  let resume = () => {};
  act(() => void (resume = suspendWebSocket('test')));
  expect(isShown()).toBe(false);
  act(() => resume());
  expect(isShown()).toBe(true);

  setPageVisibility('hidden');
  pass(60);
  setPageVisibility('visible');
  pass(4);
  expect(isShown()).toBe(false);
  pass(2);
  expect(isShown()).toBe(true);
  jest.useRealTimers();
});
