/*
 * Plays a touch on a field, the keyboard closing and a second touch, then asks whether that last
 * one counts as unread. The keyboard listener is mocked and called by hand, and the clock is
 * faked.
 */
import { takePress, wasPressedUnread } from '@/core/util/hastyPresses';
import { listenToKeyboard } from '@/platform/keyboard';
import { announceTouch, startNoticingKeyboardKey } from './touches';
import { useWindowMetricsStore } from './windowMetrics';

jest.mock('@/platform/keyboard', () => ({ listenToKeyboard: jest.fn() }));

const field = { x: 180, y: 100 };
const cornerOfButton = { x: 325, y: 590 };
const somethingAbove = { x: 180, y: 400 };

beforeAll(() => void jest.useFakeTimers());

test.each<[what: string, typesFor: number, place: typeof field, isUnread: boolean]>([
  ['its second tap sends nothing', 3000, cornerOfButton, true],
  ['who goes on to something else means it', 3000, somethingAbove, false],
  ['a touch that closed it was seen itself', 200, cornerOfButton, false],
])('"Done" on the keyboard: %s', (_what, typesFor, place, isUnread) => {
  // Module state outlives a row, so this keeps its touches apart from the last row's.
  jest.advanceTimersByTime(10_000);
  useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width: 360, height: 640 } });
  startNoticingKeyboardKey();
  announceTouch(field);
  jest.advanceTimersByTime(typesFor);
  // Calls the handler that this row has just subscribed. After 3000 ms it notes an input at x 360
  // - 45 = 315, near the button's 325; after 200 ms it returns early.
  jest.mocked(listenToKeyboard).mock.lastCall?.[1](0);
  jest.advanceTimersByTime(450);
  announceTouch(place);
  expect([takePress(), wasPressedUnread()]).toEqual([true, isUnread]);
});
