/*
 * Reports how the screen is turned, at once and after each change, rather than measuring gravity.
 */
import { useEffect } from 'react';
import type * as phone from './orientation';

/** The browser decides. */
export const setCanPhoneTurn: typeof phone.setCanPhoneTurn = () => {};

export const useHeldOrientation: typeof phone.useHeldOrientation = (report) => {
  // Another `report` function subscribes anew and is called at once, so callers should keep theirs
  // stable.
  useEffect(() => {
    const { orientation } = window.screen;
    if (!orientation) return;
    const follow = () => report(orientation.type.startsWith('landscape') ? 'LANDSCAPE' : 'PORTRAIT');
    follow();
    orientation.addEventListener('change', follow);
    return () => orientation.removeEventListener('change', follow);
  }, [report]);
};
