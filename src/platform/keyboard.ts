import { Keyboard, type ScrollViewProps } from 'react-native';

/** Android reports only what did happen. */
export type KeyboardEventName = 'keyboardWillShow' | 'keyboardDidShow' | 'keyboardWillHide' | 'keyboardDidHide';

/** Tells how high it is. */
export function listenToKeyboard(event: KeyboardEventName, listener: (height: number) => void): () => void {
  const subscription = Keyboard.addListener(event, ({ endCoordinates }) => listener(endCoordinates.height));
  return () => subscription.remove();
}

export const isKeyboardVisible = (): boolean => Keyboard.isVisible();

export const dismissKeyboard = (): void => Keyboard.dismiss();

/** For a list that is searched: who draws it with a finger no longer types. */
export const dismissKeyboardOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode' | 'onTouchMove'> = { keyboardDismissMode: 'on-drag' };
