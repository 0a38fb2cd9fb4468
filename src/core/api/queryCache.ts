import {
  CancelledError,
  type Query,
  QueryCache,
  QueryClient,
  QueryObserver,
  type QueryObserverOptions,
  focusManager,
  hashKey,
} from '@tanstack/query-core';
import { Immer } from 'immer';
import { createListeners } from '@/core/util/createListeners';
import { reportError } from '@/core/util/reportError';
import type { Result } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession, onAccountReset, onCustomerReset, onSessionRenewed } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { getIsOnline, listenToNetwork } from '@/platform/network';
import { createSilentError, isApiError, runCommonErrorReaction } from './endpointErrors';
import type { EndpointError } from './endpointTypes';

export const DefaultStaleAfterMs = 30 * Time.SECOND;
export const DefaultGarbageCollectAfterMs = 5 * Time.MINUTE;
/** A timer can't wait longer. */
const LONGEST_WAIT = 2 ** 31 - 1;
/** Before hooks ask again by themselves for what has failed, however often it did. */
const LONGEST_PAUSE = Time.MINUTE;
const FIRST_PAUSE_BEHIND = 5 * Time.SECOND;
/** How often an answer is asked for anew that something written meanwhile has overtaken. */
const MOST_ATTEMPTS = 3;

export type Duration = number | 'never';

/** What is shown before the service has made it so. */
export type OptimisticChange = {
  undo: () => void;
  /** Reads what is true, and tells whether that worked. */
  refetch: () => Promise<{ ok: boolean }>;
};

/** How long an answer counts as fresh. `dataUpdatedAt` is in server time. */
export type StaleAfter<Payload, Data> = Duration | ((state: { data: Data | null; payload: Payload; dataUpdatedAt: number }) => Duration);

/**
 * When answers are dropped. 1: when the customer changes or logs out. 2, and when absent: also at a log-in and when the
 * account changes.
 */
export type CacheResetLevel = 1 | 2 | 'never';

/** What the cache holds for one payload of one endpoint. */
export type Entry = Query;
/** Tells the kinds of requests of one entry apart. */
export type RequestKind = NonNullable<Entry['state']['fetchMeta']>;

// Once the answer is there: whoever is told of it earlier, by a store, still sees the failure rather than a first load.
const cache = new QueryCache({ onSuccess: (_data, entry) => void failures.delete(entry as Entry) });
const client = new QueryClient({ queryCache: cache });
const entriesByEndpoint = new Map<string, Set<Entry>>();
/** The latest of each entry. With the cache's own signal, the last hook to leave would undo what was written meanwhile. */
const requests = new WeakMap<Entry, { controller: AbortController; startedAt: number; isNew: boolean; isOutdated: boolean }>();
const reads = { underWay: 0, sent: 0 };
/** Those that have failed since they last got an answer: how often, and when and why they did last. */
const failures = new WeakMap<Entry, { count: number; at: number; error: EndpointError }>();
/** How many wait for an entry's answer without a hook. */
const waiting = new WeakMap<Entry, number>();
const restarts = new WeakMap<QueryObserver, () => void>();
/** Leaves data changeable, since `onDataUpdated` listeners may change it. */
const { produce } = new Immer({ autoFreeze: false });

cache.subscribe(({ type, query }) => {
  const id = query.queryKey[0] as string;
  if (type === 'added') entriesByEndpoint.set(id, (entriesByEndpoint.get(id) ?? new Set()).add(query));
  else if (type === 'removed') entriesByEndpoint.get(id)?.delete(query);
  // The next screen may show the same entry: its hooks come right after the last ones have left.
  else if (type === 'observerRemoved') queueMicrotask(() => query.getObserversCount() > 0 || waiting.get(query) || stopRequest(query));
});

export type EntryDescription<Payload, Data> = {
  endpointId: string;
  /** As parsed; null for an entry that stays empty. */
  payload: Payload | null;
  read: (signal: AbortSignal, entry: Entry) => Promise<Data>;
  willStore?: (answer: Data) => void;
  getPersisted?: () => Data | undefined;
  staleAfterMs?: StaleAfter<Payload, Data>;
  garbageCollectAfterMs?: Duration;
  resetLevel?: CacheResetLevel;
  isForEverybody?: boolean;
};
export type EntryOptions = ReturnType<typeof createEntryOptions>;

export function createEntryOptions<Payload, Data>({
  endpointId,
  payload,
  read,
  willStore,
  getPersisted,
  staleAfterMs = DefaultStaleAfterMs,
  garbageCollectAfterMs = DefaultGarbageCollectAfterMs,
  isForEverybody = false,
  resetLevel = isForEverybody ? 'never' : 2,
}: EntryDescription<Payload, Data>) {
  const queryKey = [endpointId, payload] as const;
  const queryHash = hashKey(queryKey);
  return {
    queryKey,
    queryHash,
    async queryFn(): Promise<unknown> {
      const entry = cache.get(queryHash)!;
      const request = { controller: new AbortController(), startedAt: performance.now(), isNew: true, isOutdated: false };
      requests.set(entry, request);
      queueMicrotask(() => (request.isNew = false));
      const { signal } = request.controller;
      reads.underWay += 1;
      try {
        for (let attempt = 1; ; attempt++) {
          reads.sent += 1;
          request.startedAt = performance.now();
          request.isOutdated = false;
          const answer = await read(signal, entry);
          // Nobody waits for it any more, or it would come into another account.
          if (signal.aborted) return answer;
          const { isOutdated } = request;
          if (isOutdated && attempt < MOST_ATTEMPTS) continue;
          // It is written all the time: what is there stays, and counts as stale.
          if (isOutdated && entry.state.data !== undefined) return entry.state.data;
          willStore?.(answer);
          request.isOutdated = isOutdated;
          // Whoever shows it starts counting when it grows stale as it is stored: while a pause lasts, nobody would.
          endPause(entry);
          return answer;
        }
      } catch (thrown) {
        if (!isApiError(thrown)) reportError(thrown, endpointId);
        const error = toEndpointError(thrown, endpointId);
        if (!signal.aborted) failures.set(entry, { count: (failures.get(entry)?.count ?? 0) + 1, at: performance.now(), error });
        throw error;
      } finally {
        reads.underWay -= 1;
      }
    },
    staleTime(entry: Entry): number {
      const { data, dataUpdatedAt } = entry.state;
      const now = Date.now();
      // Holds just a persisted answer; or the device's clock was set back.
      if (dataUpdatedAt === 0 || dataUpdatedAt > now || requests.get(entry)?.isOutdated) return -Infinity;
      if (typeof staleAfterMs !== 'function') return toMs(staleAfterMs);
      const state = { data: (data ?? null) as Data | null, payload: payload!, dataUpdatedAt: dataUpdatedAt + ServerTime.now() - now };
      return toMs(staleAfterMs(state));
    },
    gcTime: garbageCollectAfterMs === 'never' || garbageCollectAfterMs > LONGEST_WAIT ? Infinity : garbageCollectAfterMs,
    initialData: getPersisted,
    initialDataUpdatedAt: 0,
    meta: { resetLevel, isForEverybody },
    networkMode: 'always',
    structuralSharing: false,
    retry: false,
    refetchOnWindowFocus: false,
  } as const;
}

const toMs = (duration: Duration) => (duration === 'never' ? Infinity : duration);
const getMeta = (entry: Entry) => entry.meta as EntryOptions['meta'];

export function toEndpointError(error: unknown, endpointId: string): EndpointError {
  if (isApiError(error)) return error as EndpointError;
  const info = { code: 'ClientError', message: error instanceof Error ? error.message : String(error) };
  const own: EndpointError = { type: 'unknown', statusCode: null, info, endpointId, handle: () => runCommonErrorReaction({ error: own }) };
  return own;
}

export const ensureEntry = (options: EntryOptions): Entry => cache.build(client, options as never);

export const findEntry = ({ queryHash }: EntryOptions): Entry | undefined => cache.get(queryHash);

/** All of an endpoint's but the one for no payload. */
export const findEntries = (endpointId: string): Entry[] =>
  [...(entriesByEndpoint.get(endpointId) ?? [])].filter(({ queryKey }) => queryKey[1] !== null);

export const subscribeToEntries = (endpointId: string, listener: () => void): (() => void) =>
  cache.subscribe(({ type, query }) => {
    if ((type === 'updated' || type === 'removed') && query.queryKey[0] === endpointId) listener();
  });

export const isFetching = (entry: Entry): boolean => entry.state.fetchStatus !== 'idle';

let isFollowingNetwork = false;

/** What is shown is read again when the connection returns: see `refreshOnReconnect`. */
function followNetwork(): void {
  if (isFollowingNetwork) return;
  isFollowingNetwork = true;
  let wasOnline = getIsOnline();
  listenToNetwork(() => {
    const isOnline = getIsOnline();
    if (isOnline && !wasOnline) {
      cache.getAll().forEach(endPause);
      cache.onOnline();
    }
    wasOnline = isOnline;
  });
}

/** `restart` is called when the entry was dropped: a new observer begins with nothing of the old one. */
export function createObserver(options: QueryObserverOptions, restart: () => void): QueryObserver {
  followNetwork();
  const observer = new QueryObserver(client, options);
  restarts.set(observer, restart);
  return observer;
}

/** Sends a request even if one is under way, since that one's answer may be from before what made the caller ask. */
export function fetchAnew(entry: Entry, options?: EntryOptions, meta?: RequestKind): Promise<unknown> {
  if (isFetching(entry) && !requests.get(entry)?.isNew) abortRequest(entry);
  return entry.fetch(options as never, { meta });
}

/** The returned function tells whether anything has been read since, or was being read. */
export function watchReads(): () => boolean {
  const { underWay, sent } = reads;
  return () => underWay > 0 || reads.sent > sent;
}

/**
 * How long a hook that mounts, or whose screen gains the focus, leaves alone what has failed: longer after each failure. Screens that
 * take their content away while they load would else ask without end.
 */
export function getPause(entry: Entry): number {
  const failure = failures.get(entry);
  if (!failure) return 0;
  return Math.max(0, failure.at + Math.min(Time.SECOND * 2 ** (failure.count - 1), LONGEST_PAUSE) - performance.now());
}

/** The failure itself stays on display until there is an answer. */
function endPause(entry: Entry): void {
  const failure = failures.get(entry);
  if (failure) failures.set(entry, { ...failure, count: 0, at: -Infinity });
}

/** Stays while the next request is under way. */
export function getLatestError(options: EntryOptions): EndpointError | undefined {
  const entry = findEntry(options);
  return entry && failures.get(entry)?.error;
}

/** How long ago the latest request was sent. */
export const getRequestAge = (entry: Entry): number => performance.now() - (requests.get(entry)?.startedAt ?? -Infinity);

/** Whoever waits for it gets the answer of the next request, or a `CancelledError` when none follows at once. */
function abortRequest(entry: Entry): void {
  requests.get(entry)?.controller.abort();
  void entry.cancel({ silent: true });
}

function stopRequest(entry: Entry): void {
  if (!isFetching(entry)) return;
  abortRequest(entry);
  entry.setState({ fetchStatus: 'idle' });
}

/** The entry's data while it is fresh, else the service's answer: when forced, one to a request of after the call. */
export async function readEntry(options: EntryOptions, isForced = false): Promise<Result<unknown, EndpointError>> {
  const session = getSessionStamp();
  for (;;) {
    const entry = ensureEntry(options);
    if (!entry.isStaleByTime(options.staleTime(entry))) return { ok: true, data: entry.state.data };
    waiting.set(entry, (waiting.get(entry) ?? 0) + 1);
    try {
      return { ok: true, data: await (isForced ? fetchAnew(entry, options) : entry.fetch(options as never)) };
    } catch (error) {
      if (!(error instanceof CancelledError)) return { ok: false, error: error as EndpointError };
    } finally {
      waiting.set(entry, waiting.get(entry)! - 1);
    }
    // The entry was dropped meanwhile: what is asked for now is another one's answer, or the same one's of after that.
    if (!options.meta.isForEverybody && !isCurrentSession(session)) {
      return { ok: false, error: createSilentError('overtaken', options.queryKey[0]) };
    }
  }
}

/** It is made once more, since its answer may be from before something that is known by now. */
export function outdateRequest(entry: Entry): void {
  const request = requests.get(entry);
  if (request && isFetching(entry)) request.isOutdated = true;
}

/** As if the service had just answered so: a request that is under way could only bring something older. */
export function writeEntry(entry: Entry, data: unknown): void {
  const request = requests.get(entry);
  if (request) request.isOutdated = false;
  failures.delete(entry);
  entry.setData(data, { manual: true });
  stopRequest(entry);
}

/** A changed part doesn't make the rest fresh: the entry's time stays. When the recipe throws, nothing has changed. */
export function changeEntries<Data>(
  entries: Entry[],
  recipe: (data: Data, entry: Entry) => Data | void,
  willChange?: (data: Data, entry: Entry) => void,
): OptimisticChange {
  const changes = entries
    .filter(({ state }) => state.data !== undefined)
    .map((entry) => {
      const before = entry.state.data as Data;
      return { entry, before, data: (produce(before, (draft) => recipe(draft as Data, entry) as never) ?? null) as Data };
    })
    .filter(({ before, data }) => data !== before);
  entries.forEach(outdateRequest);
  const write = (entry: Entry, data: Data) => {
    willChange?.(data, entry);
    entry.setState({ data });
  };
  for (const { entry, data } of changes) write(entry, data);
  return {
    undo() {
      for (const { entry, before, data } of changes) {
        if (entry.state.data === data) write(entry, before);
        else invalidateEntry(entry);
      }
    },
    async refetch() {
      for (const { entry } of changes) entry.invalidate();
      const outcomes = await Promise.all(changes.map(({ entry }) => readEntry(entry.options as EntryOptions, true)));
      return { ok: outcomes.every(({ ok }) => ok) };
    },
  };
}

const doubts = createListeners<() => void>('Doubt about what is on display');

/** Called when a write got no answer and the customer is told to look what became of it, and when they have chosen another language. */
export const onDoubt = doubts.add;

/** What is on display is read again at once, the rest when it is next used; what was asked for after `since` is new already. */
export function refetchAll({ since = Infinity } = {}): void {
  // A part of it, as a list's next page, makes the rest no newer.
  const isNew = (entry: Entry) => (requests.get(entry)?.startedAt ?? -Infinity) > since && !entry.state.fetchMeta;
  for (const entry of cache.getAll()) {
    endPause(entry);
    if (getMeta(entry).resetLevel === 'never' || isNew(entry)) continue;
    outdateRequest(entry);
    entry.invalidate();
  }
  doubts.run();
}

/** What mounted hooks wait for in vain: a screen draws more than what stands beside its way to try again. */
export async function refetchFailed(): Promise<void> {
  const isMissed = (entry: Entry) =>
    failures.has(entry) && entry.state.data === undefined && entry.getObserversCount() > 0 && !isFetching(entry);
  await Promise.allSettled(
    cache
      .getAll()
      .filter(isMissed)
      .map((entry) => fetchAnew(entry)),
  );
}

/**
 * What has failed since that moment is read again until it is there, or somebody else is: much is looked up without a hook, and nothing
 * else would ask. A refusal would only come again.
 */
export async function repeatFailedReads(since: number): Promise<void> {
  const session = getSessionStamp();
  const isMissed = (entry: Entry) => {
    const { statusCode } = (entry.state.error as EndpointError | null) ?? { statusCode: null };
    return entry.state.status === 'error' && (statusCode === null || statusCode >= 500) && cache.get(entry.queryHash) === entry;
  };
  let missed = cache.getAll().filter((entry) => isMissed(entry) && entry.state.errorUpdatedAt >= since);
  for (let pause = FIRST_PAUSE_BEHIND; missed.length > 0; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    await delay(pause);
    if (!isCurrentSession(session)) return;
    await Promise.allSettled(missed.filter((entry) => isMissed(entry) && !isFetching(entry)).map((entry) => fetchAnew(entry)));
    missed = missed.filter(isMissed);
  }
}

/** Those that a mounted hook shows are fetched at once, the others at their next use. */
export function invalidateEntry(entry: Entry): void {
  endPause(entry);
  entry.invalidate();
  if (isFetching(entry) || entry.isActive()) fetchAnew(entry).catch(() => {});
}

/** Mounted hooks begin anew. */
export function dropEntry(entry: Entry): void {
  abortRequest(entry);
  cache.remove(entry);
  restartHooks(entry);
}

function restartHooks(entry: Entry): void {
  for (const observer of [...entry.observers]) restarts.get(observer)?.();
}

let customerId = getSessionStamp().customerId;

onCustomerReset(() => {
  const wasLoggedIn = customerId !== null;
  customerId = getSessionStamp().customerId;
  // What was read before a log-in was nobody's.
  if (!wasLoggedIn) return;
  for (const entry of cache.getAll()) if (getMeta(entry).resetLevel === 1) dropEntry(entry);
});

onAccountReset(() => {
  for (const entry of cache.getAll()) {
    const { resetLevel, isForEverybody } = getMeta(entry);
    if (resetLevel === 2) {
      dropEntry(entry);
    } else if (isFetching(entry) && !isForEverybody) {
      stopRequest(entry);
      restartHooks(entry);
    }
  }
});

onSessionRenewed(() => {
  for (const entry of cache.getAll()) {
    endPause(entry);
    if (getMeta(entry).resetLevel !== 'never') entry.invalidate();
  }
});

/** While the app is in the background nothing is polled. */
export function setAppFocused(isFocused: boolean): void {
  focusManager.setFocused(isFocused);
}

export const isAppFocused = (): boolean => focusManager.isFocused();
