import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { useEventCallback } from '@/core/util/hooks';

type ScreenOpener = { open: () => unknown; isLoading: boolean };
type FlyoutOpener = { toggle: (event: GestureResponderEvent) => unknown; isLoading: boolean };

/** What every press property takes, and hands on unwrapped: a function, or what opens a screen or a flyout. */
export type PressAction = ((event: GestureResponderEvent) => unknown) | ScreenOpener | FlyoutOpener;

const DEFAULT_DEBOUNCE = 400;

/** Runs the action of a press. Presses that follow too soon are ignored: a nervous finger sends one order. */
export function usePressAction(
  action: PressAction | undefined,
  debounceDuration = DEFAULT_DEBOUNCE,
): { isLoading: boolean; press: (event: GestureResponderEvent) => void } {
  const lastPressAt = useRef(-Infinity);
  const press = useEventCallback((event: GestureResponderEvent) => {
    const now = performance.now();
    if (!action || now - lastPressAt.current < debounceDuration) return;
    if (typeof action !== 'function' && action.isLoading) return;
    lastPressAt.current = now;
    if (typeof action === 'function') action(event);
    else if ('toggle' in action) action.toggle(event);
    else action.open();
  });
  return { isLoading: typeof action === 'object' && action.isLoading, press };
}
