import { render } from '@testing-library/react';
import {
  getLastWentToBackgroundAt,
  registerAppStatusChangeListener,
  startTrackingAppState,
  useAppStatus,
  useOnAppDidEnterForeground,
  waitForAppStateChange,
} from './appState';
import { setPageVisibility } from './testing';

let stopTracking: () => void;
beforeEach(() => {
  jest.useFakeTimers({ now: 1000 });
  stopTracking = startTrackingAppState();
});
afterEach(() => {
  setPageVisibility('visible');
  stopTracking();
  jest.useRealTimers();
});

test('reports a change once, and the time of leaving after the listeners', () => {
  const seen: unknown[] = [];
  const remove = registerAppStatusChangeListener((...change) => seen.push([...change, getLastWentToBackgroundAt()]));
  setPageVisibility('hidden');
  jest.setSystemTime(5000);
  setPageVisibility('hidden');
  expect(getLastWentToBackgroundAt()).toBe(1000);
  setPageVisibility('visible');
  remove();
  setPageVisibility('hidden');
  expect(seen).toEqual([
    ['background', 'active', 0],
    ['active', 'background', 1000],
  ]);
});

test('waits for a status, but not for ever', async () => {
  await expect(waitForAppStateChange('active')).resolves.toBe(true);
  setPageVisibility('hidden');
  const tooLate = waitForAppStateChange('active', 1000);
  const inTime = waitForAppStateChange('active', 2000);
  jest.advanceTimersByTime(1000);
  setPageVisibility('visible');
  jest.advanceTimersByTime(2000);
  await expect(Promise.all([tooLate, inTime])).resolves.toEqual([false, true]);
});

test('components follow it', () => {
  const returned = jest.fn();
  function Status() {
    useOnAppDidEnterForeground(returned);
    return useAppStatus();
  }
  const { container } = render(<Status />);
  setPageVisibility('hidden');
  expect(container.textContent).toBe('background');
  expect(returned).not.toHaveBeenCalled();
  setPageVisibility('visible');
  expect(container.textContent).toBe('active');
  expect(returned).toHaveBeenCalledTimes(1);
});
