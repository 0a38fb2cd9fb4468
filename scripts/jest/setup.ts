import 'fake-indexeddb/auto';

// A busy machine may let a test miss its moment. It says so, and what fails twice fails.
if (!process.env.ONE_TEST) jest.retryTimes(1, { logErrorsBeforeRetry: true, retryImmediately: true });

// What a page has and jsdom lacks.
window.matchMedia ??= (media) =>
  ({
    media,
    matches: false,
    onchange: null,
    addEventListener() {},
    removeEventListener() {},
    addListener() {},
    removeListener() {},
    dispatchEvent: () => false,
  }) as MediaQueryList;

globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};
