/*
 * Checks how far a scroll view is told to move so that an element comes into sight. Plain objects
 * answer the position queries and record the scrolls, so no layout is needed. What is expected are
 * absolute offsets, the 1,000 already scrolled included, and not distances.
 */
import type { ScrollViewInstance, ViewInstance } from 'react-native';
import { hurryTimers } from '@/core/util/testing';
import { scrollIntoSight, scrollToElementInScrollView, setCoveredHeight } from './scrollToElementInScrollView';

// The end of a scroll is told by a timer, and the cases that move wait for it.
hurryTimers();

const at = (y: number, height: number) =>
  ({ measureInWindow: (report: (...box: number[]) => void) => report(0, y, 390, height) }) as unknown as ViewInstance;

/** A window of 500 that stands 60 below the top and has been scrolled by 1,000. */
function createScrollView() {
  const moves: number[] = [];
  const scrollView = Object.assign(at(60, 500), {
    // The content's top is at -940, and 60 - (-940) gives the 1,000 scrolled so far.
    getInnerViewRef: () => at(60 - 1000, 3000),
    scrollTo: ({ y }: { y: number }) => void moves.push(y),
  }) as unknown as ScrollViewInstance;
  return { scrollView, moves };
}

/** To something 100 high. */
async function scrollTo(top: number, options: Parameters<typeof scrollToElementInScrollView>[2] = {}, coveredHeight = 0) {
  const { scrollView, moves } = createScrollView();
  // Heights are kept by object identity, so this has to be the very object that the ref holds.
  setCoveredHeight(scrollView, coveredHeight);
  // Waits for `onFinished`, not for the returned promise: a case in which it isn't called never
  // ends.
  await new Promise<void>((resolve) => {
    void scrollToElementInScrollView({ current: scrollView }, { current: at(top, 100) }, { ...options, onFinished: resolve });
  });
  return moves;
}

// "below" spans 600 to 700 in a view of 60 to 560: 700 + 30 - 560 = 170, hence 1170. With 150
// covered, the view ends at 410: 540 + 30 - 410 = 160.
test.each([
  ['in view', 200, {}, 0, []],
  ['above', 0, {}, 0, [910]],
  ['below', 600, {}, 0, [1170]],
  ['under the bottom actions', 440, {}, 150, [1160]],
  ['under the keyboard', 600, { scrollBehavior: 'typing' }, 0, [1170]],
  ['in which a text longer than the view is typed', 440, { scrollBehavior: 'typing' }, 450, []],
  ['above the very first content', -1200, {}, 0, [0]],
] as const)('scrolls as far as needed to an element %s, and says when it is there', async (_, top, options, covered, expected) => {
  expect(await scrollTo(top, options, covered)).toEqual(expected);
});

// The nearest parent has no `getInnerViewRef`, so the search has to climb on to the second.
test('what has opened in a row finds the list around it', async () => {
  const { scrollView, moves } = createScrollView();
  await scrollIntoSight(Object.assign(at(600, 100), { parentElement: { parentElement: scrollView } }) as ViewInstance);
  expect(moves).toEqual([1170]);
});
