import type { ViewInstance } from 'react-native';

/**
 * In a browser, calls back when somebody turns the wheel further up from the beginning of what `view` scrolls with. Phones have a pull
 * of their own.
 */
export const listenToPull =
  (_view: ViewInstance, _onPull: () => void): (() => void) =>
  () => {};
