import { useContext, useMemo, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { LayerIdContext, useLayersStore } from '@/core/layout/layers';
import { takePress } from '@/core/util/hastyPresses';
import { useEventCallback } from '@/core/util/hooks';
import { reportError } from '@/core/util/reportError';
import { coverUnlessAnswered } from '@/core/util/unansweredPresses';

type ScreenOpener = { open: () => unknown; isLoading: boolean };
type FlyoutOpener = { toggle: (event: GestureResponderEvent) => unknown; isLoading: boolean };

/** What every press property takes, and hands on unwrapped: a function, or what opens a screen or a flyout. */
export type PressAction = ((event: GestureResponderEvent) => unknown) | ScreenOpener | FlyoutOpener;

const DEFAULT_DEBOUNCE = 400;

/**
 * Runs what a press does. One that takes long, or fails, now or later, must not look as if it had done nothing: return the promise that
 * the customer waits for, and no other. `getLook` tells how the pressed thing looks, for what changes at once.
 */
export function runPress(action: () => unknown, getLook?: () => unknown): void {
  const run = async () => {
    try {
      await action();
    } catch (error) {
      reportError(error, 'A press');
      // Loaded then, since an alert has buttons itself.
      const { showSomethingWentWrongAlert } = await import('./components/alerts');
      showSomethingWentWrongAlert();
    }
  };
  coverUnlessAnswered(run, getLook);
}

/** Runs the action of a press. Presses that follow too soon are ignored: a nervous finger sends one order. */
export function usePressAction(
  action: PressAction | undefined,
  debounceDuration = DEFAULT_DEBOUNCE,
  look?: string,
): { isLoading: boolean; press: (event: GestureResponderEvent) => void } {
  const lastPressAt = useRef(-Infinity);
  const layerId = useContext(LayerIdContext) ?? '';
  const getLook = useEventCallback(() => look);
  // Another name makes another button of it; another price doesn't.
  const words = look?.replace(/[\d.,]+/g, '');
  // oxlint-disable-next-line react/exhaustive-deps -- when these words came on display
  const appearedAt = useMemo(() => performance.now(), [words]);
  const press = useEventCallback((event: GestureResponderEvent) => {
    const now = performance.now();
    if (!action || now - lastPressAt.current < debounceDuration) return;
    if (typeof action !== 'function' && action.isLoading) return;
    // A busy phone still takes presses on what closes.
    if (useLayersStore.getState().layersById[layerId]?.isClosing) return;
    if (!takePress(appearedAt, debounceDuration === 0)) return;
    lastPressAt.current = now;
    runPress(() => (typeof action === 'function' ? action(event) : 'toggle' in action ? action.toggle(event) : action.open()), getLook);
  });
  return { isLoading: typeof action === 'object' && action.isLoading, press };
}
