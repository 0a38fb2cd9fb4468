import { useEffect, useState } from 'react';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { isTablet } from '@/platform/device';
import { listenToKeyboard } from '@/platform/keyboard';

const FULL_KEYBOARD_HEIGHT = 100;

/** On a tablet that lies, a whole keyboard leaves no room for what stands beneath the field. */
export function useShouldHideSuggestionsOnFocus(isInputFocused: boolean): boolean {
  const { width, height } = useWindowDimensions();
  const [isKeyboardSmall, setIsKeyboardSmall] = useState<boolean>();
  useEffect(
    () => (isTablet() ? listenToKeyboard('keyboardDidShow', (height) => setIsKeyboardSmall(height < FULL_KEYBOARD_HEIGHT)) : undefined),
    [],
  );
  return isInputFocused && isKeyboardSmall === false && width > height;
}
