import { useEffect, useRef } from 'react';
import { registerOnFlyoutDidCloseListener, registerOnFlyoutDidOpenListener } from '@/core/layout/flyouts/registerFlyout';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { registerOnAlertDidCloseListener, registerOnAlertDidShowListener } from '@/core/ui/components/alerts';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import { dismissKeyboard } from '@/platform/keyboard';

/** Gives the field its focus back once nothing stands over the screen any more. */
export function useInputRefocus(getInput: () => { focus: () => void } | null | undefined) {
  const blockers = useRef(0);
  const isMounted = useIsMounted();

  const refocus = useEventCallback(async () => {
    await delayUntilInteractionsFinished();
    if (blockers.current === 0 && isMounted()) getInput()?.focus();
  });
  const addInputFocusBlocker = useEventCallback(() => {
    blockers.current++;
    dismissKeyboard();
  });
  const removeInputFocusBlocker = useEventCallback(() => {
    // What was open before the screen came isn't counted.
    blockers.current = Math.max(0, blockers.current - 1);
    if (blockers.current === 0) void refocus();
  });

  useFocusEffect(() => void refocus());
  useEffect(() => {
    const removers = [
      registerOnFlyoutDidOpenListener(addInputFocusBlocker),
      registerOnAlertDidShowListener(addInputFocusBlocker),
      registerOnFlyoutDidCloseListener(removeInputFocusBlocker),
      registerOnAlertDidCloseListener(removeInputFocusBlocker),
    ];
    return () => removers.forEach((remove) => remove());
  }, [addInputFocusBlocker, removeInputFocusBlocker]);

  return { addInputFocusBlocker, removeInputFocusBlocker };
}
