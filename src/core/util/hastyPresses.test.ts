/*
 * Plays presses, movements and closings on a fake clock and checks whether a press is dropped,
 * taken as too hasty to send money, or counts. The state lives in the module, so it lasts from one
 * test to the next. Order matters: an input is noted first, `takePress` then judges it, and
 * `wasPressedUnread` tells the rest.
 */
import { noteClosing, noteInput, noteMovement, noteRefusal, takePress, wasPressedUnread } from './hastyPresses';

/**
 * `nearby` is about 9 from `button`, within the 44 of `REACH`. `besideIt` is 95 across but only 8
 * up: another place at the same height.
 */
const button = { x: 195, y: 798 };
const nearby = { x: 200, y: 790 };
const besideIt = { x: 290, y: 790 };
const elsewhere = { x: 195, y: 600 };

beforeAll(() => void jest.useFakeTimers());
beforeEach(() => {
  // Without a place this ends the row, and ten seconds outlast the longest limit, so earlier
  // presses and movements no longer weigh.
  noteInput();
  jest.advanceTimersByTime(10_000);
});

type Place = Parameters<typeof noteInput>[0];

/** A press that opens a page, which slides in for 320 ms, and another press that long after it. */
function pressTwice(first: Place, second: Place, pause: number): 'ignored' | 'sends nothing' | 'counts' {
  noteInput(first);
  takePress();
  // The fake clock hasn't moved since the press, so the row began no later than the movement, and
  // a repeat is held to be meant for the old page.
  noteMovement(320);
  jest.advanceTimersByTime(pause);
  noteInput(second);
  if (!takePress()) return 'ignored';
  return wasPressedUnread() ? 'sends nothing' : 'counts';
}

// The page rests at 320 and must stand still for 1000, so 1200 is too soon (880) and 1400 is
// enough (1080). A tap elsewhere is aimed anew and needs only 450.
test.each<[what: string, first: Place, second: Place, pause: number, outcome: string]>([
  ['a second tap', button, nearby, 200, 'ignored'],
  ['one right after the page has come to rest', button, nearby, 500, 'sends nothing'],
  ['one before the page can have been read', button, nearby, 1200, 'sends nothing'],
  ['one that is meant', button, nearby, 1400, 'counts'],
  ['the other thumb on a button as wide as the page', button, besideIt, 600, 'sends nothing'],
  ['the other thumb once the page can have been read', button, besideIt, 1400, 'counts'],
  ['a tap on something else that still moves', button, elsewhere, 200, 'sends nothing'],
  ['a tap on something else that has just come to rest', button, elsewhere, 400, 'sends nothing'],
  ['a tap on something else', button, elsewhere, 500, 'counts'],
  ['a second Enter', 'focus', 'focus', 500, 'sends nothing'],
  ['Enter behind a click', button, 'focus', 500, 'sends nothing'],
  ['a click behind Enter', 'focus', button, 500, 'counts'],
])('%s', (_what, first, second, pause, outcome) => {
  expect(pressTwice(first, second, pause)).toBe(outcome);
});

test.each([
  ['a second Enter', 'focus', 500, false],
  ['one that is meant', 'focus', 1200, true],
  ['a tap on it', elsewhere, 500, true],
] as const)('what opened a form gets the focus back, and %s after the one that closed it', (_, place, pause, counts) => {
  noteInput('focus');
  takePress();
  noteClosing(320);
  jest.advanceTimersByTime(pause);
  noteInput(place);
  expect(takePress()).toBe(counts);
});

test.each([
  ['a passcode was typed', noteClosing, 500],
  ['somebody has gone on by Tab', noteMovement, 500],
  ['that was long ago', noteClosing, 1400],
])('Enter sends money only once the page has stood still for a second: %s', (_, move, pause) => {
  move(320);
  jest.advanceTimersByTime(pause);
  // Ends the row, so that the Enter begins after the closing and `takePress` lets it through.
  noteInput();
  noteInput('focus');
  expect([takePress(), wasPressedUnread()]).toEqual([true, pause < 1320]);
});

test('what is typed after a hasty press isn’t held to be hasty as well', () => {
  pressTwice(button, nearby, 500);
  expect(wasPressedUnread()).toBe(true);
  noteInput();
  expect(wasPressedUnread()).toBe(false);
});

test('the Enter that closes an alert presses nothing beneath it', () => {
  noteInput('focus');
  noteClosing(0);
  expect(takePress()).toBe(false);
});

test('a button that stays sends twice only for who means it', () => {
  const outcomes = [900, 1100].map((pause) => {
    // In the second round this one is refused, 0 ms after the last, but `takenAt` is that same
    // moment, so the pause still counts from here.
    noteInput(button);
    takePress();
    jest.advanceTimersByTime(pause);
    noteInput(button);
    return takePress() && !wasPressedUnread();
  });
  expect(outcomes).toEqual([false, true]);
});

test.each([
  [900, [false, true, false]],
  [700, [false, false, true, false]],
])('whoever is told that a press did nothing presses again, every %i ms, and it counts once', (pause, outcomes) => {
  noteInput(button);
  takePress();
  noteMovement(320);
  let busyUntil: number | undefined;
  const press = () => {
    jest.advanceTimersByTime(pause);
    noteInput(button);
    const isSent = takePress(busyUntil) && !wasPressedUnread();
    // Only the first refusal sets the time. At 700 ms a press that is told at 700 fails again at
    // 1400, after 700 of the 800 needed, and passes at 2100.
    if (!isSent) noteRefusal();
    busyUntil = performance.now() + 20;
    return isSent;
  };
  expect(outcomes.map(press)).toEqual(outcomes);
});

test('a numpad takes the first digit at once, and the same one again, but no second tap', () => {
  const press = (place: Place) => {
    noteInput(place);
    return takePress(undefined, true);
  };
  noteInput(button);
  takePress();
  jest.advanceTimersByTime(50);
  noteMovement(320);
  jest.advanceTimersByTime(100);
  expect([press(button), press(elsewhere), press(elsewhere)]).toEqual([false, true, true]);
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
