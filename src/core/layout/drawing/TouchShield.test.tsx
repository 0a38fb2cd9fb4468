/*
 * Announces a touch, draws the shield, announces a second touch and checks whether the shield is
 * still there.
 */
import { act, render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { announceTouch } from '../touches';
import { TouchShield } from './TouchShield';

test.each([
  ['stays for a second tap', { x: 110, y: 100 }, true],
  ['goes with the first tap elsewhere: who types two digits means both', { x: 200, y: 300 }, false],
])('the shield over what has just come %s', (_what, next, isThere) => {
  // Has to come before the render, since the shield reads the last touch once, as it mounts.
  announceTouch({ x: 100, y: 100 });
  render(<TouchShield style={undefined} />, { wrapper: View });
  act(() => announceTouch(next));
  expect(screen.queryByTestId('touch-shield') !== null).toBe(isThere);
});
