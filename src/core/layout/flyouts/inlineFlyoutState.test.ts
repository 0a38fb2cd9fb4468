/*
 * Checks the pure functions that decide whether a drag moves the panel or the list inside it. Each
 * case builds a drag by chaining calls in the order gestures would arrive, since every function
 * returns a new state for the next to take. The first tests look at `movePan`, the later ones at
 * where `endPan` sends the panel.
 */
import {
  type InlineFlyoutDrag,
  type InlineFlyoutState,
  beginScroll,
  endPan,
  endScroll,
  movePan,
  restingDrag,
  scroll,
  setOut,
  startPan,
} from './inlineFlyoutState';

const at = (y: number) => ({ contentOffset: { y } });
/**
 * `setOut` alone leaves it 'expanding'; the override makes it settled.
 */
const expanded: InlineFlyoutDrag = { ...setOut(restingDrag, 'expanded'), flyoutState: 'expanded' };
/**
 * The finger has left before the list reaches 80, so `hasPannedUpSinceDragStart` stays false
 * though the list is off its top.
 */
const rolledOn = scroll(endScroll(beginScroll(expanded, at(0))), at(80));

test.each<[string, InlineFlyoutDrag, InlineFlyoutState, boolean]>([
  ['collapsed: the panel', restingDrag, 'draggingFromCollapsed', true],
  ['expanded, beside the list: the panel', expanded, 'draggingFromExpanded', true],
  ['expanded, beside a list that has rolled on: the panel', rolledOn, 'draggingFromExpanded', true],
  ['a list at its top: the panel', beginScroll(expanded, at(0)), 'draggingFromExpanded', true],
  ['a list scrolled away: the list', beginScroll(expanded, at(80)), 'expanded', false],
  ['a list scrolled away that feels the finger later: the list', beginScroll(startPan(rolledOn), at(80)), 'expanded', false],
  ['a list at its top that scrolls on first: the list', scroll(beginScroll(expanded, at(0)), at(5)), 'expanded', false],
])('whom a drag moves: %s', (_name, drag, flyoutState, doesFollow) => {
  const moved = movePan(startPan(drag));
  expect([moved.drag.flyoutState, moved.doesFollow]).toEqual([flyoutState, doesFollow]);
});

test('a list that scrolls on during the drag takes it from the panel, until it ends', () => {
  let drag = startPan(beginScroll(expanded, at(0)));
  drag = scroll(drag, at(12));
  expect(movePan(drag)).toMatchObject({ drag: { flyoutState: 'expanded' }, doesFollow: false });
  // `beginScroll` doesn't clear `hasPannedUpSinceDragStart`; without `endScroll` the next drag
  // would still be the list's.
  drag = scroll(endScroll(movePan(drag).drag), at(0));
  expect(movePan(startPan(beginScroll(drag, at(0))))).toMatchObject({ doesFollow: true });
});

// A fling must exceed 300: at -300 position decides, and 390 > 200 collapses. Exactly 200 isn't
// past the middle, so it expands.
test.each<[string, InlineFlyoutDrag, number, number, ReturnType<typeof endPan>]>([
  ['a fling up expands it from anywhere', restingDrag, -301, 390, { target: 'expanded', velocity: -301, isChange: true }],
  ['slower, the nearer side counts', restingDrag, -300, 390, { target: 'collapsed', velocity: 0, isChange: false }],
  ['the middle expands it', restingDrag, 0, 200, { target: 'expanded', velocity: 0, isChange: true }],
  ['a fling down collapses it', expanded, 500, 20, { target: 'collapsed', velocity: 500, isChange: true }],
  ['back on its own side nothing changes', expanded, 0, 20, { target: 'expanded', velocity: 0, isChange: false }],
])('%s', (_name, drag, velocityY, translateY, result) => {
  expect(endPan(startPan(drag), { velocityY, translateY, midpointY: 200 })).toEqual(result);
});

test('a drag that was the list’s leaves the panel alone', () => {
  // `startPan` leaves the state 'expanded', so `endPan` returns before it weighs the 900.
  expect(endPan(startPan(beginScroll(expanded, at(80))), { velocityY: 900, translateY: 0, midpointY: 200 })).toBeUndefined();
});
