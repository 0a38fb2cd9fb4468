import { useMemo, useState } from 'react';

/** True while the field has the focus, and while the keyboard has gone on into what it opened. */
export function useIsWithinReach(isInputFocused: boolean) {
  const [hasFocus, setHasFocus] = useState(false);
  const handlers = useMemo(() => ({ onFocus: () => setHasFocus(true), onBlur: () => setHasFocus(false) }), []);
  return [isInputFocused || hasFocus, handlers] as const;
}
