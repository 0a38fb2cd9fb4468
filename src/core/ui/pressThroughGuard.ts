import { type RefObject, useRef } from 'react';
import type { GestureResponderEvent, ViewInstance } from 'react-native';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';

type Button = { view: RefObject<ViewInstance | null>; press: () => void };
/** Of the screen in focus. */
const buttonsBeneath = new Set<Button>();

/**
 * For a button that may lie beneath a guard, which asks for consent first: pressed there, it does its work once the customer has agreed,
 * or is known to have.
 */
export function usePressThroughGuard(press: () => void): RefObject<ViewInstance | null> {
  const view = useRef<ViewInstance>(null);
  const pressLatest = useEventCallback(press);
  useFocusEffect(() => {
    const button = { view, press: pressLatest };
    buttonsBeneath.add(button);
    return () => void buttonsBeneath.delete(button);
  });
  return view;
}

/** For the guard: answers what presses the button that lies there now. */
export function holdPress({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): () => void {
  const buttons = [...buttonsBeneath];
  return () => {
    for (const button of buttons) {
      button.view.current?.measureInWindow((x, y, width, height) => {
        const isHit = pageX >= x && pageX <= x + width && pageY >= y && pageY <= y + height;
        if (isHit && buttonsBeneath.has(button)) button.press();
      });
    }
  };
}
