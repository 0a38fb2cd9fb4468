import { act, render, screen } from '@testing-library/react';
import { Time } from '@/core/util/time';
import { RelativeDate } from './RelativeDate';

beforeEach(() => void jest.useFakeTimers({ now: Date.UTC(2026, 4, 1, 12, 0, 45) }));
afterEach(() => jest.useRealTimers());

test.each([
  [-Time.DAY, 'Just now'],
  [59 * Time.SECOND, 'Just now'],
  [Time.MINUTE, '1 min ago'],
  [Time.DAY, '1d ago'],
  [400 * Time.DAY, '1y ago'],
])('%d ms ago reads "%s"', (age, text) => {
  render(<RelativeDate timestamp={Date.now() - age} />);
  expect(screen.getByText(text)).toBeTruthy();
});

test('a recent one grows older on display', () => {
  render(<RelativeDate timestamp={Date.now() - 50 * Time.SECOND} />);
  act(() => void jest.advanceTimersByTime(15 * Time.SECOND));
  expect(screen.getByText('1 min ago')).toBeTruthy();
});
