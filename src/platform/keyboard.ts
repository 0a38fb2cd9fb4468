import { Keyboard } from 'react-native';

/** Android reports only what did happen. */
export type KeyboardEventName = 'keyboardWillShow' | 'keyboardDidShow' | 'keyboardWillHide' | 'keyboardDidHide';

export function listenToKeyboard(event: KeyboardEventName, listener: () => void): () => void {
  const subscription = Keyboard.addListener(event, listener);
  return () => subscription.remove();
}

export const isKeyboardVisible = (): boolean => Keyboard.isVisible();

export const dismissKeyboard = (): void => Keyboard.dismiss();
