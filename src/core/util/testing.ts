import { act } from '@testing-library/react';

/** For tests: the app goes to the background or comes back. */
export function setPageVisibility(visibility: 'visible' | 'hidden'): void {
  Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibility });
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
}
