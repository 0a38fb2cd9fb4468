import * as React from 'react';
import { useEffect, useState } from 'react';
import { useIsFocusedRef } from '@/core/layout/screenFocus';
import { reportError } from '@/core/util/reportError';
import { Time } from '@/core/util/time';

type Placeholder = { shownAt: number; isFocused: () => boolean; origin: string };

/** How long a placeholder may stand there while nothing happens. Timers that end one are shorter. */
const PATIENCE = 10 * Time.SECOND;
const shown = new Set<Placeholder>();

function useWatch(): void {
  const isFocused = useIsFocusedRef();
  const [origin] = useState(() => React.captureOwnerStack?.() ?? '');
  useEffect(() => {
    const placeholder = { shownAt: performance.now(), isFocused: () => isFocused.current, origin };
    shown.add(placeholder);
    return () => void shown.delete(placeholder);
  }, [isFocused, origin]);
}

/** Each placeholder calls it. Costs nothing in production. */
export const useWatchedPlaceholder: () => void = __DEV__ ? useWatch : () => {};

/**
 * Reports placeholders that nothing could end any more: for development and tests. `getQuietTime` tells for how long nothing has been
 * under way that could.
 */
export function watchPlaceholders(getQuietTime: () => number): () => void {
  const reported = new Set<string>();
  const timer = setInterval(() => {
    if (getQuietTime() < PATIENCE) return;
    for (const { shownAt, isFocused, origin } of shown) {
      if (performance.now() - shownAt < PATIENCE || !isFocused() || reported.has(origin)) continue;
      reported.add(origin);
      reportError(new Error(`A placeholder waits, and nothing is under way that could end it:${origin}`), 'Placeholders');
    }
  }, Time.SECOND);
  return () => clearInterval(timer);
}
