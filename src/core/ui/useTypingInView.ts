import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollViewProps } from 'react-native';
import { getFocusedField } from '@/platform/keyboardFocus';
import { type ScrollViewRef, scrollToElementInScrollView } from './scrollToElementInScrollView';

/** Until the keyboard has come up, and the page has made room for it. */
const SETTLING_TIME = 120;

type Handlers = Pick<ScrollViewProps, 'onFocus' | 'onBlur' | 'onLayout'>;

/** For a scroll view: the field that somebody types in comes into view, and stays there when the keyboard takes room. */
export function useTypingInView(scrollView: ScrollViewRef, { onFocus, onBlur, onLayout }: Handlers): Handlers {
  const isTypedIn = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const follow = () => {
    clearTimeout(timer.current);
    if (!isTypedIn.current) return;
    timer.current = setTimeout(
      () => void scrollToElementInScrollView(scrollView, { current: getFocusedField() }, { scrollBehavior: 'typing' }),
      SETTLING_TIME,
    );
  };
  return {
    onFocus(event) {
      isTypedIn.current = true;
      follow();
      onFocus?.(event);
    },
    onBlur(event) {
      isTypedIn.current = false;
      onBlur?.(event);
    },
    onLayout(event: LayoutChangeEvent) {
      follow();
      onLayout?.(event);
    },
  };
}
