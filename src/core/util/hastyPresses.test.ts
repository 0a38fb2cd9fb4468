import { noteInput, noteMovement, takePress, wasPressedUnread } from './hastyPresses';

const button = { x: 195, y: 798 };
const nearby = { x: 200, y: 790 };
const elsewhere = { x: 195, y: 600 };

beforeEach(() => {
  jest.useFakeTimers();
  noteInput();
  jest.advanceTimersByTime(10_000);
});

type Place = Parameters<typeof noteInput>[0];

/** A press that opens a page, which slides in for 320 ms, and another press that long after it. */
function pressTwice(first: Place, second: Place, pause: number): 'ignored' | 'sends nothing' | 'counts' {
  noteInput(first);
  takePress();
  noteMovement(320);
  jest.advanceTimersByTime(pause);
  noteInput(second);
  if (!takePress()) return 'ignored';
  return wasPressedUnread() ? 'sends nothing' : 'counts';
}

test.each<[what: string, first: Place, second: Place, pause: number, outcome: string]>([
  ['a second tap', button, nearby, 200, 'ignored'],
  ['one right after the page has come to rest', button, nearby, 500, 'ignored'],
  ['one before the page can have been read', button, nearby, 1000, 'sends nothing'],
  ['one that is meant', button, nearby, 1300, 'counts'],
  ['a tap on something else', button, elsewhere, 200, 'counts'],
  ['a second Enter', 'focus', 'focus', 500, 'ignored'],
  ['Enter behind a click', button, 'focus', 500, 'ignored'],
  ['a click behind Enter', 'focus', button, 500, 'counts'],
])('%s', (_what, first, second, pause, outcome) => {
  expect(pressTwice(first, second, pause)).toBe(outcome);
});

test('who goes on by Tab, or has typed, means the next Enter', () => {
  noteInput('focus');
  takePress();
  noteMovement(320);
  noteInput();
  noteInput('focus');
  expect([takePress(), wasPressedUnread()]).toEqual([true, false]);
});

test('a button that stays sends twice only for who means it', () => {
  const outcomes = [600, 1000].map((pause) => {
    noteInput(button);
    takePress();
    jest.advanceTimersByTime(pause);
    noteInput(button);
    return takePress() && !wasPressedUnread();
  });
  expect(outcomes).toEqual([false, true]);
});

test('what has only just come to a place takes no second tap, though nothing moves', () => {
  noteInput(button);
  takePress();
  jest.advanceTimersByTime(1000);
  const appearedAt = performance.now();
  jest.advanceTimersByTime(200);
  noteInput(button);
  expect(takePress(appearedAt)).toBe(false);
});
