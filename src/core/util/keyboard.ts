import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { dismissKeyboard, isKeyboardVisible, listenToKeyboard } from '@/platform/keyboard';
import { getFocusedField } from '@/platform/keyboardFocus';

type Transition = 'appear' | 'disappear';
type KeyboardState = { isShown: boolean; transition?: Transition };

const initialState: KeyboardState = { isShown: false };

export const keyboardSlice = createSlice({
  name: 'keyboard',
  initialState,
  reducers: {
    shown(state) {
      state.isShown = true;
    },
    hidden(state) {
      state.isShown = false;
    },
    /** Without a direction the keyboard stands still. */
    inTransition(state, { payload }: PayloadAction<Transition | undefined>) {
      state.transition = payload;
    },
  },
  selectors: {
    selectIsKeyboardShown: ({ isShown }) => isShown,
    selectKeyboardTransition: ({ transition }) => transition,
    /** Also while it appears, and no longer while it disappears. */
    selectIsKeyboardVisible: ({ isShown, transition }) => transition === 'appear' || (isShown && transition !== 'disappear'),
  },
});

export const { selectIsKeyboardShown, selectKeyboardTransition, selectIsKeyboardVisible } = keyboardSlice.selectors;

/** In which another field may bring it back. */
const SWITCHING_TIME = 100;

/** "Back" leaves the field its focus, and whoever asks for the keyboard again would get none. */
function blurUnlessTypedIn(field: unknown): void {
  // Another one's keyboard may still be on its way.
  if (!isKeyboardVisible() && getFocusedField() === field) dismissKeyboard();
}

/** Keeps the slice current; the app's root holds the only one. */
export function KeyboardListener(): null {
  const keyboardShown = useReduxAction(keyboardSlice.actions.shown);
  const keyboardHidden = useReduxAction(keyboardSlice.actions.hidden);
  const setKeyboardInTransition = useReduxAction(keyboardSlice.actions.inTransition);
  const isReportedAsShown = useRef(false);

  useEffect(() => {
    const removers = [
      listenToKeyboard('keyboardWillShow', () => setKeyboardInTransition('appear')),
      listenToKeyboard('keyboardWillHide', () => setKeyboardInTransition('disappear')),
      listenToKeyboard('keyboardDidShow', () => {
        if (!isReportedAsShown.current) keyboardShown();
        isReportedAsShown.current = true;
        setKeyboardInTransition(undefined);
      }),
      listenToKeyboard('keyboardDidHide', () => {
        if (isReportedAsShown.current) keyboardHidden();
        isReportedAsShown.current = false;
        setKeyboardInTransition(undefined);
        if (Platform.OS === 'android') setTimeout(blurUnlessTypedIn, SWITCHING_TIME, getFocusedField());
      }),
    ];
    return () => removers.forEach((remove) => remove());
  }, [keyboardShown, keyboardHidden, setKeyboardInTransition]);
  return null;
}
