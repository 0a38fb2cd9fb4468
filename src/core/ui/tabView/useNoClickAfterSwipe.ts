/*
 * On the web, keeps the click that ends a swipe from reaching what lies inside a view. The caller
 * attaches `view` and calls `noteSwipe` when a swipe happens; the next pointerdown clears the
 * mark, so an ordinary press still clicks.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { Platform, type ViewInstance } from 'react-native';

/** A browser also calls the end of a mouse's swipe a click, on whatever it began on. */
export function useNoClickAfterSwipe(): { view: RefObject<ViewInstance | null>; noteSwipe: () => void } {
  const view = useRef<ViewInstance>(null);
  const hasSwiped = useRef(false);
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = view.current as unknown as HTMLElement | null;
    const begin = () => {
      hasSwiped.current = false;
    };
    const swallow = (event: Event) => {
      if (hasSwiped.current) event.stopPropagation();
    };
    // Both listen in the capture phase, ahead of handlers further down.
    element?.addEventListener('pointerdown', begin, true);
    element?.addEventListener('click', swallow, true);
    return () => {
      element?.removeEventListener('pointerdown', begin, true);
      element?.removeEventListener('click', swallow, true);
    };
  }, []);
  return { view, noteSwipe: () => (hasSwiped.current = true) };
}
