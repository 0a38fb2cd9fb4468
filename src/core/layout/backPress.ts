import { useEffect } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { asPress } from '@/core/util/unansweredPresses';
import { listenToBackButton } from '@/platform/backButton';
import { useIsFocused } from './screenFocus';

type BackHandler = () => boolean;

const handlers: BackHandler[] = [];

/**
 * The last one added is asked first: the phone's back button, and Escape in a browser, close what was opened last.
 * Answers whether it dealt with the press.
 */
export function addBackPressHandler(handler: BackHandler): () => void {
  handlers.push(handler);
  return () => {
    const index = handlers.lastIndexOf(handler);
    if (index >= 0) handlers.splice(index, 1);
  };
}

export const handleBackPress = (): boolean => asPress(() => handlers.toReversed().some((handler) => handler()));

/** Called once at start-up. */
export const startListeningToBackButton = (): (() => void) => listenToBackButton(handleBackPress);

export function useBackPressHandler(handler: BackHandler, isActive = true): void {
  const call = useEventCallback(handler);
  useEffect(() => (isActive ? addBackPressHandler(call) : undefined), [call, isActive]);
}

/** Closes with the back button while the screen has the focus. With `shouldBubble` false the press goes on to what lies beneath. @public */
export function useCloseOnBackPress(close: () => void, { shouldBubble = true }: { shouldBubble?: boolean } = {}): void {
  useBackPressHandler(() => {
    close();
    return shouldBubble;
  }, useIsFocused());
}
