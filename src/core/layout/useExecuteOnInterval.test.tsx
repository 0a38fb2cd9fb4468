/*
 * Runs the hook on a fake clock that starts at 12:00:45, a quarter of a minute before a full one,
 * so that ticks on the full minute and ticks counted from the start fall at different times.
 */
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Time } from '@/core/util/time';
import { FocusExtensionProvider } from './screenFocus';
import { useExecuteOnInterval } from './useExecuteOnInterval';

beforeEach(() => jest.useFakeTimers({ now: Date.parse('2026-03-02T12:00:45Z') }));
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * Time.SECOND));

test('ticks fall on the full minutes, and one that was missed out of focus is made up for', () => {
  const ticks: string[] = [];
  let isFocused = true;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <FocusExtensionProvider isFocused={isFocused}>{children}</FocusExtensionProvider>
  );
  const { rerender, unmount } = renderHook(
    () => useExecuteOnInterval(Time.MINUTE, () => void ticks.push(new Date().toISOString().slice(14, 19))),
    { wrapper },
  );
  const focus = (next: boolean) => {
    isFocused = next;
    rerender();
  };
  // Ticks come after 15 and 75 seconds; the clock then stands at 02:01.
  pass(76);
  expect(ticks.splice(0)).toEqual(['01:00', '02:00']);
  focus(false);
  // Now it is 05:11. The ticks of 03:00, 04:00 and 05:00 were missed, yet the return makes up for
  // them with one call, and the next falls on 06:00.
  pass(190);
  expect(ticks).toEqual([]);
  focus(true);
  pass(60);
  expect(ticks.splice(0)).toEqual(['05:11', '06:00']);
  // Back before the next one was due.
  focus(false);
  // The tick due at 07:00 is still ahead, so coming back calls nothing.
  focus(true);
  expect(ticks).toEqual([]);
  unmount();
  expect(jest.getTimerCount()).toBe(0);
});

test('without a common beat the interval counts from the start; with null there is none', () => {
  const ticks: number[] = [];
  // A synced interval would tick after 15 seconds already; this one needs the whole 60.
  renderHook(() => useExecuteOnInterval(Time.MINUTE, () => void ticks.push(Date.now()), { disableIntervalSyncing: true }));
  renderHook(() =>
    useExecuteOnInterval(
      () => null,
      () => void ticks.push(0),
    ),
  );
  pass(59);
  expect(ticks).toEqual([]);
  pass(1);
  expect(ticks).toHaveLength(1);
});

test('an interval that there was none of begins with what needs it', () => {
  const tick = jest.fn();
  const { rerender } = renderHook(({ isRecent }) => useExecuteOnInterval(() => (isRecent ? Time.MINUTE : null), tick), {
    initialProps: { isRecent: false },
  });
  // The interval changes from null to a minute, which starts the effect anew without a change of
  // focus; the first tick is 15 seconds away.
  rerender({ isRecent: true });
  pass(15);
  expect(tick).toHaveBeenCalledTimes(1);
});
