import { useEffect, useMemo, useRef, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { continuePress } from '@/core/util/unansweredPresses';
import type { QueryResult } from './createUseEndpoint';
import { createSilentError } from './endpointErrors';

/**
 * For actions that need a query's answer: `waitForResponse` gives the one on display at once, else the first to come. What has
 * failed before is asked for anew. Who leaves the screen meanwhile gets a "cancelled" error.
 */
export function useWaitUntilEndpointHasResponse<Data, Error>({
  data,
  error,
  enabled,
  isLoading,
  isLoadingWithNoData,
  refresh,
}: Omit<QueryResult<Data, Error>, 'isLoadingWithPersistedData'>): {
  waitForResponse: () => Promise<Result<NonNullable<Data> | null, Error>>;
  /** Somebody waits for a query that is still loading. */
  isLoading: boolean;
} {
  type Answer = Result<NonNullable<Data> | null, Error>;
  const waiting = useRef<((answer: Answer) => void)[]>([]);
  const [isWaiting, setIsWaiting] = useState(false);
  // An empty answer is one too.
  const hasLoaded = enabled && !isLoadingWithNoData;
  const answer = useMemo((): Answer | null => {
    if (data === null && error !== null) return isLoading ? null : { ok: false, error };
    return data !== null || hasLoaded ? { ok: true, data } : null;
  }, [data, error, isLoading, hasLoaded]);

  useEffect(() => {
    if (!answer) return;
    for (const resolve of waiting.current.splice(0)) resolve(answer);
    setIsWaiting(false);
  }, [answer]);

  useEffect(
    () => () => {
      for (const resolve of waiting.current.splice(0)) resolve({ ok: false, error: createSilentError('cancelled') as Error });
    },
    [],
  );

  return {
    waitForResponse: useEventCallback(() => {
      if (answer?.ok) return Promise.resolve(answer);
      if (answer) void refresh();
      setIsWaiting(true);
      return continuePress(new Promise((resolve) => waiting.current.push(resolve)));
    }),
    isLoading: isWaiting && isLoading,
  };
}
