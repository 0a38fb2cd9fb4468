/*
 * Checks which presentation a layout comes to for a container's size, with and without an anchor.
 */
import { TabletLayoutDimensionsConstraint } from '../windowThresholds';
import { type FlyoutPresentationOptions, resolveFlyoutPresentation } from './flyoutPresentation';

/**
 * Width alone doesn't decide here: at 700 wide it is a modal with a height of 600 and a sheet with
 * 400.
 */
const country: FlyoutPresentationOptions = {
  type: 'condition',
  if: TabletLayoutDimensionsConstraint,
  then: { type: 'modal', staticHeight: true },
  else: { type: 'flyout', staticHeight: true },
};
/**
 * Has no fallback, so without an anchor the default options decide, and 1000 × 800 gives a modal.
 */
const info: FlyoutPresentationOptions = { type: 'condition', if: { minWidth: 690 }, then: { type: 'anchored' }, else: { type: 'flyout' } };

test.each<[FlyoutPresentationOptions | undefined, number, number, boolean, string]>([
  [country, 700, 600, false, 'modal'],
  [country, 700, 400, false, 'flyout'],
  [info, 690, 400, true, 'anchored'],
  [info, 689, 400, true, 'flyout'],
  [info, 1000, 800, false, 'modal'],
  [{ type: 'anchored', fallback: { type: 'flyout' } }, 1000, 800, false, 'flyout'],
  [undefined, 390, 800, true, 'flyout'],
])('%j at %d × %d, next to something: %s', (layout, width, height, hasAnchor, type) => {
  expect(resolveFlyoutPresentation(layout, { width, height }, hasAnchor).type).toBe(type);
});
