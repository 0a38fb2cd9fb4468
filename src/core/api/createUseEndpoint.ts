import { useCallback } from 'react';
import type { z } from 'zod';
import { type Transaction, type TransactionOptions, createTransaction } from '@/core/analytics/crashReporter';
import { attempt, createListeners } from '@/core/util/createListeners';
import { useEventCallback } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { continuePress } from '@/core/util/unansweredPresses';
import { createEndpoint } from './createEndpoint';
import { getEndpointFullErrorMessage } from './endpointErrors';
import { EndpointPersistence, type PersistenceOptions } from './endpointPersistence';
import type {
  Endpoint,
  EndpointDescription,
  EndpointError,
  ErrorDescriptors,
  ParsedPayload,
  PathWithColons,
  PayloadInput,
  PayloadSchemas,
} from './endpointTypes';
import {
  type CacheResetLevel,
  type Duration,
  type Entry,
  type OptimisticChange,
  type StaleAfter,
  changeEntries,
  createEntryOptions,
  dropEntry,
  ensureEntry,
  fetchAnew,
  findEntries,
  findEntry,
  invalidateEntry,
  isFetching,
  readEntry,
  subscribeToEntries,
  writeEntry,
} from './queryCache';
import { type EntryUse, useEntry, useSelected, useStoreWhileFocused } from './useEntry';

/** What the cache holds: an empty answer is null. */
export type Answer<Response extends z.ZodType> =
  undefined extends z.output<Response> ? Exclude<z.output<Response>, undefined> | null : z.output<Response>;

export type QueryOptions<Payload, Data> = EntryUse & {
  staleAfterMs?: StaleAfter<Payload, Data>;
  /** How long an answer is kept that no hook uses any more. */
  garbageCollectAfterMs?: Duration;
};

export type QueryUse<Payload, Data, Selected> = QueryOptions<Payload, Data> & {
  /** What it throws becomes the hook's error. */
  select?: (data: NonNullable<Data>) => Selected;
  /** The trace that the fetch is a step of, or a function that gives the options of a trace of its own. */
  tracingTransaction?: Transaction | ((options?: TransactionOptions) => TransactionOptions);
};

export type QueryResult<Data, Error> = {
  data: NonNullable<Data> | null;
  /** There is a payload, and the screen has been focused. */
  enabled: boolean;
  /** Of the last fetch that has ended, when it failed; the data of an earlier one stays. */
  error: Error | null;
  /** Also while data on display is refreshed. */
  isLoading: boolean;
  /** Of the first load only: not again while a failed one is repeated. */
  isLoadingWithNoData: boolean;
  isLoadingWithPersistedData: boolean;
  /** Never rejects. */
  refresh: () => Promise<void>;
};

type Predicate<Payload> = (payload: Payload) => boolean;

export interface UseEndpoint<Payload extends PayloadSchemas, Response extends z.ZodType, Errors extends ErrorDescriptors> {
  <Selected = Answer<Response>>(
    payload: PayloadInput<Payload> | null,
    options?: QueryUse<ParsedPayload<Payload>, Answer<Response>, Selected>,
  ): QueryResult<Selected, EndpointError<Errors>>;
  endpoint: Endpoint<Payload, Response, Errors>;
  /** The answer in the cache while it is fresh, else the service's. With `staleAfterMs` 0 always the service's of after the call. */
  execute(
    payload: PayloadInput<Payload>,
    options?: Pick<QueryUse<ParsedPayload<Payload>, Answer<Response>, unknown>, 'staleAfterMs' | 'tracingTransaction'>,
  ): Promise<Result<Answer<Response>, EndpointError<Errors>>>;
  /** The persisted answer until there is another one. */
  getData(payload: PayloadInput<Payload>): Answer<Response> | null;
  /** As if the service had just answered so. */
  setData(payload: PayloadInput<Payload>, data: Answer<Response>): void;
  /**
   * The recipe changes the data in place or returns other data; it isn't called where there is none. For a change that the service
   * hasn't made yet, hand the result on to a write's `onWillExecute`.
   */
  updateData(
    target: PayloadInput<Payload> | Predicate<ParsedPayload<Payload>>,
    recipe: (data: Answer<Response>, payload: ParsedPayload<Payload>) => Answer<Response> | void,
  ): OptimisticChange;
  /** What is on display is fetched at once, the rest when it is next used. */
  invalidate(target: PayloadInput<Payload> | Predicate<ParsedPayload<Payload>>): void;
  /** Drops answers, the persisted ones too: all without a target. */
  reset(target?: PayloadInput<Payload> | Predicate<ParsedPayload<Payload>>): void;
  /** Called before a new answer is stored, and may change it. */
  onDataUpdated(listener: (data: Answer<Response>, payload: ParsedPayload<Payload>) => void): () => void;
  useIsLoading(target: PayloadInput<Payload> | Predicate<ParsedPayload<Payload>> | null): boolean;
  deprecatedGetIsInvalidated(payload: PayloadInput<Payload>): boolean;
}

export type UseEndpointConfiguration<Payload extends PayloadSchemas, Response extends z.ZodType, Errors extends ErrorDescriptors> = {
  endpoint: EndpointDescription<Payload, Response, Errors>;
  /** Hands each answer to the store that is its home, as a listener of `onDataUpdated` would. */
  writeTo?: (data: Answer<Response>, payload: ParsedPayload<Payload>) => void;
  /** Keeps answers on the device. */
  persistence?: PersistenceOptions;
  globalCacheResetLevel?: CacheResetLevel;
  options?: QueryOptions<ParsedPayload<Payload>, Answer<Response>> & { tracing?: true | TransactionOptions };
};

/** Declares a read, and gives the hook that shows its answer. */
export function createUseEndpoint<
  Payload extends PayloadSchemas = {},
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
  Path extends string = string,
>({
  endpoint: description,
  writeTo,
  persistence: persistenceOptions,
  globalCacheResetLevel,
  options: defaults = {},
}: UseEndpointConfiguration<Payload, Response, Errors> & { endpoint: { route: { path: PathWithColons<Path> } } }): UseEndpoint<
  Payload,
  Response,
  Errors
> {
  type Input = PayloadInput<Payload>;
  type Parsed = ParsedPayload<Payload>;
  type Data = Answer<Response>;
  type Target = Input | Predicate<Parsed>;
  type Use = QueryUse<Parsed, Data, unknown>;

  const endpoint = createEndpoint({ ...description, access: 'read' });
  const persistence = persistenceOptions && new EndpointPersistence(endpoint.id, persistenceOptions, description.route.response);
  const dataListeners = createListeners<(data: Data, payload: Parsed) => void>(`Update of ${endpoint.id}`);
  if (writeTo) dataListeners.add(writeTo);

  /** Before it is stored. */
  const announce = (data: Data, payload: Parsed) => {
    dataListeners.run(data, payload);
    attempt(() => void persistence?.persistData(payload, data), `Keeping the answer of ${endpoint.id}`);
  };

  const withDefaults = (use: Use | undefined): Use => {
    if (!use) return defaults;
    const merged: Record<string, unknown> = { ...defaults };
    for (const [name, value] of Object.entries(use)) if (value !== undefined) merged[name] = value;
    return merged;
  };

  const openTrace = (payload: Parsed, wanted: Use['tracingTransaction']): Transaction | undefined => {
    if (!defaults.tracing && !wanted) return undefined;
    const configured = typeof defaults.tracing === 'object' ? defaults.tracing : undefined;
    const options = { ...(typeof wanted === 'function' ? wanted(configured) : configured), data: { payload } };
    const name = `endpoint/${description.route.name}`;
    return typeof wanted === 'object' ? wanted.child(name, options) : createTransaction(name, options);
  };

  const getOptions = (input: Input | null, { staleAfterMs, garbageCollectAfterMs, tracingTransaction }: Use = defaults) => {
    let payload: Parsed | null = null;
    let send: (options: { signal: AbortSignal }) => Promise<Result<unknown, EndpointError<Errors>>>;
    try {
      payload = input && endpoint.parsePayload(input);
      send = (options) => endpoint.executeParsed(payload!, options);
    } catch {
      // The plain endpoint reports and refuses it.
      payload = input as Parsed;
      send = (options) => endpoint.execute(input!, options);
    }
    return createEntryOptions<Parsed, Data>({
      endpointId: endpoint.id,
      payload,
      async read(signal) {
        const trace = openTrace(payload!, tracingTransaction);
        const result = await send({ signal });
        if (!result.ok) trace?.addData({ error: getEndpointFullErrorMessage(result.error) });
        trace?.finish(result.ok ? 'success' : 'error');
        if (!result.ok) throw result.error;
        return (result.data ?? null) as Data;
      },
      willStore: (data) => announce(data, payload!),
      getPersisted: persistence && payload ? () => persistence.getData(payload) as Data | undefined : undefined,
      staleAfterMs,
      garbageCollectAfterMs,
      resetLevel: globalCacheResetLevel,
      isForEverybody: description.options?.isForEverybody,
    });
  };

  const payloadOf = (entry: Entry) => entry.queryKey[1] as Parsed;

  /** A persisted answer becomes an entry when it is first asked for. */
  const restoreEntry = (input: Input): Entry | undefined => {
    const options = getOptions(input);
    return findEntry(options) ?? (options.initialData?.() === undefined ? undefined : ensureEntry(options));
  };

  const findMatches = (target: Target): Entry[] => {
    if (typeof target === 'function') return findEntries(endpoint.id).filter((entry) => target(payloadOf(entry)));
    const entry = findEntry(getOptions(target));
    return entry ? [entry] : [];
  };

  const useEndpoint = (input: Input | null, ownUse?: Use): QueryResult<unknown, EndpointError<Errors>> => {
    const use = withDefaults(ownUse);
    const options = getOptions(input, use);
    const { result, isEnabled, error, isFirstLoad } = useEntry(options, use);
    const { isFetching: isLoading } = result;
    const data = (result.data ?? null) as NonNullable<Data> | null;
    const selected = useSelected(data, use.select, endpoint.id);
    return {
      data: selected.data ?? null,
      enabled: isEnabled,
      error: (selected.error ?? error) as EndpointError<Errors> | null,
      isLoading,
      isLoadingWithNoData: isFirstLoad,
      isLoadingWithPersistedData: isLoading && data !== null && result.dataUpdatedAt === 0 && !result.isPlaceholderData,
      refresh: useEventCallback(async () => {
        if (input !== null) await fetchAnew(ensureEntry(options), options).catch(() => {});
      }),
    };
  };

  const statics: Omit<UseEndpoint<Payload, Response, Errors>, never> = {
    endpoint,
    execute(input, ownUse) {
      const use = withDefaults(ownUse);
      return continuePress(readEntry(getOptions(input, use), use.staleAfterMs === 0)) as Promise<Result<Data, EndpointError<Errors>>>;
    },
    getData: (input) => (restoreEntry(input)?.state.data ?? null) as Data | null,
    setData(input, data) {
      const options = getOptions(input);
      announce(data, options.queryKey[1]!);
      writeEntry(ensureEntry(options), data);
    },
    updateData(target, recipe) {
      if (typeof target !== 'function') restoreEntry(target);
      return changeEntries<Data>(
        findMatches(target),
        (data, entry) => recipe(data, payloadOf(entry)),
        (data, entry) => announce(data, payloadOf(entry)),
      );
    },
    invalidate: (target) => findMatches(target).forEach(invalidateEntry),
    reset(target) {
      const entries = target === undefined ? findEntries(endpoint.id) : findMatches(target);
      persistence?.resetData(typeof target === 'object' ? endpoint.parsePayload(target) : (target as Predicate<object> | undefined));
      entries.forEach(dropEntry);
    },
    onDataUpdated: dataListeners.add,
    useIsLoading(target) {
      const subscribe = useCallback((listener: () => void) => subscribeToEntries(endpoint.id, listener), []);
      return useStoreWhileFocused(subscribe, () => target !== null && findMatches(target).some(isFetching));
    },
    deprecatedGetIsInvalidated: (input) => findEntry(getOptions(input))?.state.isInvalidated ?? false,
  };
  return Object.assign(useEndpoint, statics) as unknown as UseEndpoint<Payload, Response, Errors>;
}
