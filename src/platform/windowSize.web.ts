import type * as phone from './windowSize';

/** Of the page, not of what the keyboard and zooming leave in view of it. The local service loads this too, and has none. */
export const getWindowSize: typeof phone.getWindowSize = () =>
  typeof window === 'object' ? { width: window.innerWidth, height: window.innerHeight } : { width: 0, height: 0 };

export const listenToWindowSize: typeof phone.listenToWindowSize = (listener) => {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
};
