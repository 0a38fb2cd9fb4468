/*
 * Checks where content lands beside an anchor of 50 × 40 and how high it may be, one table row for
 * each rule.
 */
import { type AnchorOptions, positionRectNextToAnchor } from './anchoredPlacement';

/**
 * Less the insets and the default margin of 10, x may run from 10 to 990 and y from 30 to 756.
 */
const window = { width: 1000, height: 800, insets: { top: 20, right: 0, bottom: 34, left: 0 } };
const menu = { width: 200, height: 300 };

test.each<[string, { x: number; y: number }, typeof menu, AnchorOptions, object]>([
  ['below, in the middle', { x: 400, y: 100 }, menu, {}, { side: 'bottom', x: 325, y: 150 }],
  ['above, where below is too little room', { x: 400, y: 600 }, menu, {}, { side: 'top', x: 325, y: 290 }],
  ['as wished', { x: 400, y: 400 }, menu, { preferredSide: 'top', preferredAlignment: 'end' }, { side: 'top', x: 250, y: 90 }],
  ['within the window', { x: 950, y: 100 }, menu, { preferredAlignment: 'start' }, { side: 'bottom', x: 790 }],
  ['beside', { x: 400, y: 300 }, menu, { preferredSide: 'right', preferredAlignment: 'start' }, { side: 'right', x: 460, y: 300 }],
  ['on the left, where the right has no room', { x: 900, y: 300 }, menu, { preferredSide: 'right' }, { side: 'left', x: 690 }],
  [
    'too high for either side: as high as the roomier one',
    { x: 400, y: 500 },
    { width: 200, height: 900 },
    {},
    { side: 'top', y: 30, maxHeight: 460 },
  ],
  ['no wider gap than asked', { x: 400, y: 100 }, menu, { spaceBetweenAnchorAndContent: 0 }, { y: 140 }],
])('%s', (_name, anchor, content, options, expected) => {
  // Rows name only the values they are about. In the first, x is 400 + (50 - 200) / 2 = 325 and y
  // is 100 + 40 + 10 = 150.
  expect(positionRectNextToAnchor(content, { ...anchor, width: 50, height: 40 }, window, options)).toMatchObject(expected);
});

test('an anchor that fills the window is covered rather than the content squeezed', () => {
  // Both sides have negative room, -40 above and -54 below, so the whole 756 - 30 = 726 is
  // allowed.
  expect(positionRectNextToAnchor(menu, { x: 0, y: 0, width: 1000, height: 800 }, window)).toMatchObject({ maxHeight: 726, y: 30 });
});
