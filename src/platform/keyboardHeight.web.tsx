/*
 * Takes the covered height from the browser's visual viewport and animates the shared value to it,
 * until the provider unmounts. Without a visual viewport it stays 0.
 */
import { type ReactNode, useEffect } from 'react';
import { makeMutable, withTiming } from 'react-native-reanimated';

export const keyboardHeight = makeMutable(0);

export function KeyboardProvider({ children }: { children?: ReactNode }) {
  useEffect(() => {
    const viewport = window.visualViewport;
    if (!viewport) return;
    let covered = 0;
    const follow = () => {
      const { height, offsetTop, scale } = viewport;
      // Zooming in leaves a part of the page in view too.
      const next = scale > 1.01 ? 0 : Math.max(0, Math.round(window.innerHeight - height - offsetTop));
      // With 800 inside, 500 visible and an offset of 100, `next` is 200. An unchanged result must
      // not restart the animation.
      if (next !== covered) keyboardHeight.value = withTiming(next, { duration: 200 });
      covered = next;
    };
    viewport.addEventListener('resize', follow);
    viewport.addEventListener('scroll', follow);
    return () => {
      viewport.removeEventListener('resize', follow);
      viewport.removeEventListener('scroll', follow);
    };
  }, []);
  return children;
}
