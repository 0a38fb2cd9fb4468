import { type RefObject, useEffect } from 'react';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { useEventCallback } from '@/core/util/hooks';
import { useIsFocusedRef } from './screenFocus';
import { onTabPressedAgain } from './tabs';

type Options = { animated?: boolean };
type Scrollable = { scrollTo: (to: { y: number } & Options) => void } | { scrollToTop: (options: Options) => void };

/** Returns what scrolls to the top. A press on the tab that is open does so too, for what is on display there. */
export function useScrollToTop(scrollViewRef: Readonly<RefObject<Scrollable | null>>): (options?: Options) => void {
  const isFocused = useIsFocusedRef();
  const scrollToTop = useEventCallback(({ animated = true }: Options = {}) => {
    const view = scrollViewRef.current;
    const options = { animated: animated && !isMotionReduced() };
    if (view && 'scrollToTop' in view) view.scrollToTop(options);
    else view?.scrollTo({ y: 0, ...options });
  });
  useEffect(() => onTabPressedAgain(() => isFocused.current && scrollToTop()), [isFocused, scrollToTop]);
  return scrollToTop;
}
