import type { QueryObserverOptions, QueryObserverResult } from '@tanstack/query-core';
import { useCallback, useEffect, useMemo, useReducer, useRef, useState, useSyncExternalStore } from 'react';
import { useFocusEffect, useIsFocusedOnMount, useIsFocusedRef } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';
import { onSessionRenewed } from '@/core/util/session';
import { Time } from '@/core/util/time';
import type { EndpointError } from './endpointTypes';
import {
  type Entry,
  type EntryOptions,
  createObserver,
  getLatestError,
  getPause,
  getRequestAge,
  isAppFocused,
  onDoubt,
  toEndpointError,
} from './queryCache';

export type EntryUse = {
  /** Refetch a stale answer when the screen gains the focus: true when absent. */
  refreshOnFocus?: boolean;
  /** "always": refetch on every return of the connection, fresh or not. */
  refreshOnReconnect?: 'always';
  pollingIntervalMs?: number;
  /** "while-focused" when absent. */
  pollingStrategy?: 'while-focused' | 'always';
  /** While a new payload's first answer loads, show the previous payload's. */
  keepPreviousPayloadData?: boolean;
};

const drawnProps = ['data', 'dataUpdatedAt', 'error', 'errorUpdatedAt', 'isFetching', 'isLoading', 'isStale', 'isPlaceholderData'] as const;
/** A customer who presses "Try again" is mostly faster. */
const PAUSE_ON_DISPLAY = 5 * Time.SECOND;
const keepPrevious = (data: unknown) => data;

/** A screen that isn't focused isn't drawn again: what changed meanwhile is drawn when the focus returns. */
export function useStoreWhileFocused<Snapshot>(subscribe: (listener: () => void) => () => void, getSnapshot: () => Snapshot): Snapshot {
  const isFocused = useIsFocusedRef();
  const redraw = useRef<() => void>(undefined);
  const subscribeFocused = useCallback(
    (draw: () => void) => {
      redraw.current = draw;
      return subscribe(() => isFocused.current && draw());
    },
    [subscribe, isFocused],
  );
  const snapshot = useSyncExternalStore(subscribeFocused, getSnapshot);
  useFocusEffect(() => redraw.current?.());
  return snapshot;
}

/** Follows an entry and keeps it fresh while its screen has the focus. */
export function useEntry(
  options: EntryOptions,
  {
    refreshOnFocus = true,
    refreshOnReconnect,
    pollingIntervalMs,
    pollingStrategy = 'while-focused',
    keepPreviousPayloadData,
    refreshWhenStale = true,
  }: EntryUse & { refreshWhenStale?: boolean },
): { result: QueryObserverResult; isEnabled: boolean; error: EndpointError | null; isFirstLoad: boolean } {
  const isFocused = useIsFocusedRef();
  const [hasBeenFocused, setHasBeenFocused] = useState(useIsFocusedOnMount());
  const hasPayload = options.queryKey[1] !== null;
  const isEnabled = hasPayload && hasBeenFocused;
  const observerOptions = {
    ...options,
    enabled: (entry: Entry) => isEnabled && getPause(entry) === 0,
    notifyOnChangeProps: drawnProps,
    // While what has failed is tried again, the failure stays on display.
    placeholderData: keepPreviousPayloadData && hasPayload && !getLatestError(options) ? keepPrevious : undefined,
    refetchOnReconnect: refreshOnReconnect ?? (() => isFocused.current),
    _optimisticResults: 'optimistic',
  } as unknown as QueryObserverOptions;

  const [run, restart] = useReducer((count: number) => count + 1, 0);
  // oxlint-disable-next-line react/exhaustive-deps -- later options are set below
  const observer = useMemo(() => createObserver(observerOptions, restart), [run]);
  const result = observer.getOptimisticResult(observerOptions as never);
  useEffect(() => observer.setOptions(observerOptions));
  const subscribe = useCallback(
    (listener: () => void) => {
      const unsubscribe = observer.subscribe(listener);
      // What changed before.
      observer.updateResult();
      return unsubscribe;
    },
    [observer],
  );
  useStoreWhileFocused(subscribe, () => observer.getCurrentResult());

  const refreshIfStale = useEventCallback(() => {
    const entry = observer.getCurrentQuery();
    const isDue = refreshOnFocus && getPause(entry) === 0 && entry.isStaleByTime(options.staleTime(entry));
    if (isEnabled && isDue) void observer.refetch({ cancelRefetch: false });
  });
  useFocusEffect(() => {
    if (!hasBeenFocused) setHasBeenFocused(true);
    refreshIfStale();
  });
  const repeatFailed = (shortestPause: number, isRefreshMissed = refreshOnFocus) => {
    const hasFailed = () => observer.getCurrentResult()[isRefreshMissed ? 'isError' : 'isLoadingError'];
    if (!isEnabled || !hasFailed()) return;
    const askAgain = () => hasFailed() && void observer.refetch({ cancelRefetch: false });
    const timer = setTimeout(askAgain, Math.max(shortestPause, getPause(observer.getCurrentQuery())));
    return () => clearTimeout(timer);
  };
  // What had failed before this hook came, or before its screen gained the focus.
  useFocusEffect(() => repeatFailed(0), [observer, options.queryHash, isEnabled]);
  // What fails on display: not every figure has a way to try again beside it. A refusal would only come again.
  useFocusEffect(() => {
    const { statusCode } = getLatestError(options) ?? { statusCode: null };
    const isRefused = statusCode !== null && statusCode < 500;
    const isFurtherPage = observer.getCurrentQuery().state.fetchMeta?.fetchMore !== undefined;
    return isRefused ? undefined : repeatFailed(PAUSE_ON_DISPLAY, refreshOnFocus && !isFurtherPage);
  }, [observer, result.errorUpdateCount]);
  useFocusEffect(() => {
    // A failure makes the entry stale too, and is repeated above.
    if (refreshWhenStale && result.isStale && !observer.getCurrentResult().isError) refreshIfStale();
  }, [result.isStale]);
  useEffect(() => {
    const refresh = () => void (isFocused.current && refreshIfStale());
    const removers = [onSessionRenewed(refresh), onDoubt(refresh)];
    return () => removers.forEach((remove) => remove());
  }, [isFocused, refreshIfStale]);

  const poll = () => {
    if (!pollingIntervalMs || !isEnabled) return;
    const timer = setInterval(() => {
      // Another hook may poll the same entry.
      const entry = observer.getCurrentQuery();
      const isDue = getRequestAge(entry) > pollingIntervalMs / 2;
      if (isDue && isAppFocused()) void observer.refetch({ cancelRefetch: false });
    }, pollingIntervalMs);
    return () => clearInterval(timer);
  };
  const polling = [observer, pollingIntervalMs, isEnabled, pollingStrategy];
  useFocusEffect(() => (pollingStrategy === 'while-focused' ? poll() : undefined), polling);
  // oxlint-disable-next-line react/exhaustive-deps -- `poll` reads nothing else
  useEffect(() => (pollingStrategy === 'always' ? poll() : undefined), polling);

  // Without data a failure stays on display while the next try runs: a screen that took it for a first load would go to and fro.
  const lasting = result.isPending ? getLatestError(options) : undefined;
  const error = (result.error as EndpointError | null) ?? lasting ?? null;
  return { result, isEnabled, error, isFirstLoad: hasPayload && result.isPending && error === null };
}

/** What `select` throws becomes the error. */
export function useSelected<Data, Selected>(
  data: Data | null,
  select: ((data: Data) => Selected) | undefined,
  endpointId: string,
): { data: Data | Selected | null; error?: EndpointError } {
  return useMemo(() => {
    if (!select || data === null) return { data };
    try {
      return { data: select(data) ?? null };
    } catch (error) {
      return { data: null, error: toEndpointError(error, endpointId) };
    }
  }, [data, select, endpointId]);
}
