import { type RefObject, useEffect, useRef } from 'react';

/** Whether the customer has gone back meanwhile: nothing opens for a step that they have left. */
export function useHasLeft(): Readonly<RefObject<boolean>> {
  const hasLeft = useRef(false);
  useEffect(() => {
    hasLeft.current = false;
    return () => void (hasLeft.current = true);
  }, []);
  return hasLeft;
}
