import { useSyncExternalStore } from 'react';
import { isKeyboardVisible, listenToKeyboard } from '@/platform/keyboard';

const subscribe = (read: () => void) => {
  const removers = (['keyboardDidShow', 'keyboardDidHide'] as const).map((event) => listenToKeyboard(event, read));
  return () => removers.forEach((remove) => remove());
};

/** While it is, a small phone has room for the field, and for little else. */
export const useIsKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isKeyboardVisible);
