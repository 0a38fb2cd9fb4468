/*
 * Checks the pure decisions behind a sheet's drag with plain numbers, without a gesture or a
 * rendered sheet.
 */
import { canSheetFollow, isDismissed, isScrolledToEdge, restingScroll } from './sheetDrag';

// The content is 800 high in a view of 300, so a top sheet's end is reached at 500: 300 + 500 >=
// 800.
test.each([
  ['bottom', 0, true],
  ['bottom', 1, false],
  ['top', 0, false],
  ['top', 500, true],
] as const)("a %s sheet's content at %d: a drag moves the sheet %s", (position, y, isAtEdge) => {
  expect(isScrolledToEdge(position, { contentOffset: { y }, layoutMeasurement: { height: 300 }, contentSize: { height: 800 } })).toBe(
    isAtEdge,
  );
});

test('a list scrolls first: the sheet follows only a drag that began at its edge', () => {
  const dragging = { ...restingScroll, isDraggingScroll: true };
  expect([
    canSheetFollow(restingScroll),
    canSheetFollow(dragging),
    canSheetFollow({ ...dragging, isScrolledToTop: false }),
    canSheetFollow({ ...dragging, wasScrolledToTopAtScrollBeginDrag: false }),
  ]).toEqual([true, true, false, false]);
});

// At a height of 400 the distance to pass is min(160, 220) = 160: 170 closes, 60 doesn't, and a
// speed of -400 overrules even 170.
test.each([
  ['a flick', 20, 900, true],
  ['most of the way', 170, 0, true],
  ['a little', 60, 100, false],
  ['far, then flicked back', 170, -400, false],
  ['a flick that hasn’t moved it', 0, 900, false],
])('%s closes a sheet of 400 points: %s', (_name, distance, velocity, isGone) => {
  expect(isDismissed({ distance, velocity, height: 400 })).toBe(isGone);
});
