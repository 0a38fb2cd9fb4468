import type * as phone from './windowSize';

/** Of the page, not of what the keyboard and zooming leave in view of it. The local service loads this too, and has none. */
export const getWindowSize: typeof phone.getWindowSize = () => {
  if (typeof window !== 'object') return { width: 0, height: 0 };
  // A phone that was turned counts in `innerWidth` what still runs out of the page, and never lets it become narrow again.
  const { clientWidth, clientHeight } = document.documentElement;
  return { width: clientWidth || window.innerWidth, height: clientHeight || window.innerHeight };
};

export const listenToWindowSize: typeof phone.listenToWindowSize = (listener) => {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
};
