import type { ViewInstance } from 'react-native';

/**
 * In a browser, lets the arrow keys lead from a search field down the buttons in `view` that `isRow` knows by their test id, and up again;
 * Enter in the field presses the first. Phones have no such keys.
 */
export const listenToArrowKeys =
  (_view: ViewInstance, _isRow: (testId: string) => boolean): (() => void) =>
  () => {};
