import type * as phone from './windowSize';

/** Of the page, not of what the keyboard and zooming leave in view of it. */
export const getWindowSize: typeof phone.getWindowSize = () => ({ width: window.innerWidth, height: window.innerHeight });

export const listenToWindowSize: typeof phone.listenToWindowSize = (listener) => {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
};
