import type { ReactNode } from 'react';
import { KeyboardProvider as KeyboardController, useKeyboardHandler } from 'react-native-keyboard-controller';
import { makeMutable } from 'react-native-reanimated';

/** How much of the window the keyboard covers from below; follows it frame by frame. */
export const keyboardHeight = makeMutable(0);

/** Stands around the whole app. */
export function KeyboardProvider({ children }: { children?: ReactNode }) {
  return (
    <KeyboardController statusBarTranslucent navigationBarTranslucent>
      <KeyboardFollower />
      {children}
    </KeyboardController>
  );
}

function KeyboardFollower(): null {
  const follow = ({ height }: { height: number }) => {
    'worklet';
    keyboardHeight.value = height;
  };
  useKeyboardHandler({ onMove: follow, onInteractive: follow, onEnd: follow }, []);
  return null;
}
