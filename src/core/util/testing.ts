import { act } from '@testing-library/react';

/** For tests: the app goes to the background or comes back. */
export function setPageVisibility(visibility: 'visible' | 'hidden'): void {
  Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibility });
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
}

/** What waits for long (a retry, a leave that is held back) waits a fifth of that from now on, where a real service rules out a false clock. */
export function hurryTimers(): void {
  const wait = globalThis.setTimeout;
  globalThis.setTimeout = ((callback: () => void, duration = 0, ...values: []) =>
    wait(callback, duration < 300 ? duration : duration / 5, ...values)) as typeof setTimeout;
}
