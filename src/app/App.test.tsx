/*
 * Mounts the app twice within one module lifetime and checks that start() is called only once.
 */
import { render } from '@testing-library/react';
import { App } from './App';
import { start } from './startUp/start';

// With the font never ready, the layers aren't drawn.
jest.mock('@/platform/appFont', () => ({ useIsAppFontReady: () => false }));
jest.mock('./startUp/start', () => ({ ...jest.requireActual('./startUp/start'), start: jest.fn(async () => {}) }));

test('drawn anew in another window, the app doesn’t start a second time', () => {
  render(<App />).unmount();
  render(<App />);
  expect(start).toHaveBeenCalledTimes(1);
});
