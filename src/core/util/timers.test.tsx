import { act, render } from '@testing-library/react';
import { Text } from 'react-native';
import { startTrackingAppState } from './appState';
import { ServerTime } from './serverTime';
import { setPageVisibility } from './testing';
import { Time } from './time';
import { callAt, useTimeReached } from './timers';

const start = Date.UTC(2026, 0, 1);

beforeEach(() => {
  jest.useFakeTimers({ now: start });
});
afterEach(() => {
  ServerTime.adjust(Date.now());
  jest.useRealTimers();
});

test("the service's clock corrects the device's, less half of the way back", () => {
  ServerTime.adjust(start + Time.HOUR, 200);
  jest.advanceTimersByTime(1000);
  expect(ServerTime.now()).toBe(start + Time.HOUR + 1100);
  expect(ServerTime.nowInSeconds()).toBe((start + Time.HOUR) / 1000 + 1);
});

test('calls once at the time, later than a timer can count, and again by the corrected clock', () => {
  const reached = jest.fn();
  callAt(start + 60 * Time.DAY, reached);
  callAt(NaN, reached);
  callAt(start + Time.DAY, reached)();
  jest.advanceTimersByTime(60 * Time.DAY - 1);
  expect(reached).not.toHaveBeenCalled();
  jest.advanceTimersByTime(Time.DAY);
  expect(reached).toHaveBeenCalledTimes(1);

  callAt(Date.now() + Time.HOUR, reached);
  ServerTime.adjust(Date.now() + 2 * Time.HOUR);
  jest.advanceTimersByTime(0);
  expect(reached).toHaveBeenCalledTimes(2);
});

test('what fell due while the device slept happens on return', () => {
  const reached = jest.fn();
  const stopTracking = startTrackingAppState();
  callAt(start + Time.HOUR, reached);
  setPageVisibility('hidden');
  jest.setSystemTime(start + 2 * Time.HOUR);
  setPageVisibility('visible');
  jest.advanceTimersByTime(0);
  expect(reached).toHaveBeenCalledTimes(1);
  stopTracking();
});

test('a component draws again when the time is reached', () => {
  function Offer({ end }: { end?: Date }) {
    return <Text>{useTimeReached(end) ? 'over' : 'open'}</Text>;
  }
  const view = render(<Offer />);
  const texts = [view.container.textContent];
  view.rerender(<Offer end={new Date(start + Time.MINUTE)} />);
  texts.push(view.container.textContent);
  act(() => void jest.advanceTimersByTime(Time.MINUTE));
  texts.push(view.container.textContent);
  expect(texts).toEqual(['open', 'open', 'over']);
});
