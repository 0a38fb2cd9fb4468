import { useEffect } from 'react';
import { useIsFocusedRef } from '@/core/layout/screenFocus';
import { holdPresses, releasePresses } from '@/core/util/unansweredPresses';

/** A loader that comes later belongs to something else. */
const LATEST = 350;

/** For whatever appears because something was pressed, and says so: a loader, a placeholder, a tick. */
export function useAnswersPress(): void {
  const isFocused = useIsFocusedRef();
  useEffect(() => {
    if (!isFocused.current) return;
    const answer = {};
    holdPresses(answer, LATEST);
    return () => releasePresses(answer);
  }, [isFocused]);
}
