/*
 * Lays a button over the top left corner on the web, which appears when it gets the focus and,
 * when pressed, moves the focus on to the target.
 */
import { type RefObject, useState } from 'react';
import { Platform, type ViewInstance } from 'react-native';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { focusOn } from '@/platform/keyboardFocus';

/** Takes who comes by key past all that stands before `target`. Nobody else sees it. */
export function SkipButton({ text, target }: { text: string; target: RefObject<ViewInstance | null> }) {
  const [isFocused, setIsFocused] = useState(false);
  // Opacity hides it, since an unmounted button could not be reached by key. Without focus it also
  // lets the pointer through to what lies beneath.
  return (
    Platform.OS === 'web' && (
      <CoreView
        position="absolute"
        top={10}
        left={10}
        zIndex={3}
        opacity={isFocused ? 1 : 0}
        pointerEvents={isFocused ? 'auto' : 'none'}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
      >
        <CoreButton.PrimarySmall text={text} onPress={() => target.current && focusOn(target.current)} testID="skip" />
      </CoreView>
    )
  );
}
