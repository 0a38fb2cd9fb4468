import { type RefObject, useEffect, useId, useRef, useState } from 'react';
import type { TextInputInstance, ViewInstance } from 'react-native';
import { useEventCallback } from '@/core/util/hooks';
import { useShakeableRef } from '../animations/Shakeable';
import { type ScrollViewRef, getScrollResponderFromScrollViewRef } from '../scrollToElementInScrollView';
import { focusAtFirst } from './focusAtFirst';

/** What the return key of the field before may focus. */
export type FocusableRef = Readonly<RefObject<{ focus: () => void } | null>>;

type Options = {
  value: unknown;
  /** Nothing for a valid value, "" for an invalid one that needs no message: it is just missing. */
  getError: () => string | undefined;
  /** Hears of the validity at first, and of its changes. */
  onIsValidChange?: (isValid: boolean) => void;
  scrollViewRef?: ScrollViewRef;
  scrollToOnFocus?: boolean;
  elementToScrollTo?: Readonly<RefObject<ViewInstance | null>>;
  takesFocusAtFirst?: boolean;
};

const KEYBOARD_DISTANCE = 200;

/** What all labelled fields share: focus, validity, and coming into view. */
export function useField({
  value,
  getError,
  onIsValidChange,
  scrollViewRef,
  scrollToOnFocus,
  elementToScrollTo,
  takesFocusAtFirst,
}: Options) {
  const errorId = useId();
  const input = useRef<TextInputInstance>(null);
  const box = useRef<ViewInstance>(null);
  const shakeable = useShakeableRef();
  const [isFocused, setIsFocused] = useState(false);
  const [shown, setShown] = useState<{ error: string; value: unknown }>();
  // An error is that of the value it was found for.
  if (shown && !Object.is(shown.value, value)) setShown(undefined);

  const isValid = getError() === undefined;
  const report = useEventCallback((valid: boolean) => onIsValidChange?.(valid));
  const isFollowed = onIsValidChange !== undefined;
  useEffect(() => report(isValid), [isValid, isFollowed, report]);

  useEffect(() => {
    if (takesFocusAtFirst) return focusAtFirst(() => input.current);
    // oxlint-disable-next-line react/exhaustive-deps -- as it was at first
  }, []);

  const scrollTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(scrollTimer.current), []);
  const scrollIntoView = () => {
    const responder = getScrollResponderFromScrollViewRef(scrollViewRef);
    if (!responder || scrollTimer.current) return;
    scrollTimer.current = setTimeout(() => {
      scrollTimer.current = undefined;
      const element = elementToScrollTo?.current ?? box.current;
      if (element) responder.scrollResponderScrollNativeHandleToKeyboard(element, KEYBOARD_DISTANCE, true);
    }, 125);
  };

  return {
    input,
    box,
    shakeable,
    isFocused,
    errorId,
    // What it has to be may have changed since.
    error: isValid ? undefined : shown?.error,
    onFocus() {
      setIsFocused(true);
      if (scrollToOnFocus) scrollIntoView();
    },
    onBlur: () => setIsFocused(false),
    /** Shows what is wrong. What is still being typed may be missing without a shake. */
    validate(scrolls = true): boolean {
      const error = getError();
      if (error !== undefined && (error || !isFocused || scrolls)) {
        if (scrolls) scrollIntoView();
        shakeable.current?.shake();
      }
      setShown(error === undefined ? undefined : { error, value });
      return error === undefined;
    },
  };
}

export type Field = ReturnType<typeof useField>;

/** Who comes back to the field hears again what is wrong. One is for browsers, the other for phones. */
export const describeError = ({ error, errorId }: Pick<Field, 'error' | 'errorId'>) =>
  error === undefined ? undefined : { 'aria-invalid': true, 'aria-describedby': errorId, accessibilityHint: error || undefined };
