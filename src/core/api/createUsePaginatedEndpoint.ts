import { z } from 'zod';
import { createListeners } from '@/core/util/createListeners';
import { useEventCallback } from '@/core/util/hooks';
import { createEndpoint, createPayloadSchema } from './createEndpoint';
import type {
  Endpoint,
  EndpointDescription,
  EndpointError,
  ErrorDescriptors,
  Method,
  ParsedPayload,
  PathWithColons,
  PayloadInput,
  PayloadSchemas,
} from './endpointTypes';
import {
  type CacheResetLevel,
  type Entry,
  type OptimisticChange,
  type RequestKind,
  changeEntries,
  createEntryOptions,
  dropEntry,
  ensureEntry,
  fetchAnew,
  findEntries,
  findEntry,
  invalidateEntry,
  isFetching,
  outdateRequest,
  readEntry,
} from './queryCache';
import { useEntry, useSelected } from './useEntry';

export type PaginatedResult<Data, Entity, Page, Error> = {
  /** The records of all loaded pages, in order; null before the first page. */
  data: Data | null;
  /** The whole answer that began the list. */
  firstPage: Page | null;
  /** There is a payload, and the screen has been focused. */
  enabled: boolean;
  hasNextPage: boolean;
  error: Error | null;
  isLoadingFirstPage: boolean;
  isLoadingNextPage: boolean;
  /** `data` is the previous payload's. */
  isPlaceholderData: boolean;
  isRefreshing: boolean;
  /** Begins the list again with its first page. Never rejects. */
  refresh: () => Promise<void>;
  /** Never rejects. */
  fetchNextPage: () => Promise<void>;
  extractEntityId: (entity: Entity) => string | number;
};

export interface UsePaginatedEndpoint<
  Pagination extends PayloadSchemas,
  Meta extends PayloadSchemas,
  Response extends z.ZodType,
  Errors extends ErrorDescriptors,
  Entity,
> {
  <Selected = Entity[]>(
    payload: PayloadInput<Meta> | null,
    options?: { keepPreviousPayloadData?: boolean; select?: (entities: Entity[]) => Selected },
  ): PaginatedResult<Selected, Entity, z.output<Response>, EndpointError<Errors>>;
  endpoint: Endpoint<Pagination & Meta, Response, Errors>;
  /** Drops the loaded pages: of every list without a payload. */
  reset(payload?: PayloadInput<Meta>): void;
  /** The next one to look at them reads them again. */
  invalidate(isMatch: (payload: ParsedPayload<Meta>) => boolean): void;
  /** For records that have changed: also those on display are read again, page by page. */
  readAgain(): void;
  /** Never rejects. */
  prefetchFirstPage(payload: PayloadInput<Meta>): Promise<void>;
  /** Null when the list was never loaded. */
  getEntities(payload: PayloadInput<Meta>): Entity[] | null;
  /** `isComplete`: there are no further pages, between which and the loaded ones something might be missing. */
  updateEntities(
    isMatch: (payload: ParsedPayload<Meta>) => boolean,
    recipe: (entities: Entity[], isComplete: boolean) => Entity[] | void,
  ): OptimisticChange;
  /** In every loaded list. */
  updateEntity(id: string | number, recipe: (entity: Entity) => void): OptimisticChange;
  /** From every loaded list. */
  deleteEntity(id: string | number): OptimisticChange;
  /** Called for each page that arrives, with the page's whole payload. */
  onNewEntitiesFetched(listener: (entities: Entity[], payload: ParsedPayload<Pagination & Meta>) => void): () => void;
}

/** Of the requests for one list, these are the two that the customer asks for; any other loads the same pages again. */
const FirstPage: RequestKind = {};
const NextPage: RequestKind = { fetchMore: { direction: 'forward' } };

/** Of further pages that bring nothing new, so many are passed over at once: a list asks for more only after it has grown. */
const MOST_KNOWN_PAGES = 5;

/** Declares a list that is read page by page, and gives the hook that shows it. */
export function createUsePaginatedEndpoint<
  Pagination extends PayloadSchemas,
  Meta extends PayloadSchemas,
  Entity,
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
  Path extends string = string,
>({
  endpoint: { route, ...description },
  pagination,
  entities: { extractEntitiesFromResponse, extractEntityId },
  writeTo,
  globalCacheResetLevel,
}: {
  endpoint: Pick<EndpointDescription, 'interceptors' | 'options' | 'logging'> & {
    route: {
      name: string;
      method: Method;
      path: PathWithColons<Path>;
      /** `pagination` changes from page to page; `meta` is what the caller gives, and names the list. */
      payload: { pagination: Pagination; meta: Meta };
      response?: Response;
      errors?: Errors;
    };
  };
  pagination: {
    firstPagePayload: PayloadInput<Pagination>;
    /** Null after the last page. */
    getNextPagePayload: (lastPage: z.output<Response>, lastPayload: ParsedPayload<Pagination>) => PayloadInput<Pagination> | null;
  };
  entities: {
    extractEntitiesFromResponse: (page: z.output<Response>) => Entity[];
    extractEntityId: (entity: Entity) => string | number;
  };
  /** Hands each page on, as a listener of `onNewEntitiesFetched` would. */
  writeTo?: (entities: Entity[], payload: ParsedPayload<Pagination & Meta>) => void;
  globalCacheResetLevel?: CacheResetLevel;
}): UsePaginatedEndpoint<Pagination, Meta, Response, Errors, Entity> {
  type Input = PayloadInput<Meta>;
  type Page = PayloadInput<Pagination>;
  /** The next page's payload is taken when a page arrives: the records may change afterwards. */
  type List = { entities: Entity[]; firstPage: z.output<Response>; pageCount: number; nextPage: Page | null };

  const endpoint = createEndpoint<Pagination & Meta, Response, Errors>({
    ...(description as object),
    access: 'read',
    route: { ...route, payload: mergePayloads(route.payload.meta, route.payload.pagination) as Pagination & Meta },
  });
  /** The same path may also be read as a whole. */
  const cacheId = `${endpoint.id} by page`;
  const metaSchema = createPayloadSchema(route.payload.meta);
  const pageSchema = createPayloadSchema(route.payload.pagination);
  const pageListeners = createListeners<(entities: Entity[], payload: ParsedPayload<Pagination & Meta>) => void>(`Page of ${endpoint.id}`);
  if (writeTo) pageListeners.add(writeTo);

  const listOnce = (entities: Entity[]): Entity[] => [...new Map(entities.map((entity) => [extractEntityId(entity), entity])).values()];

  const readPage = async (meta: ParsedPayload<Meta>, input: Page, signal: AbortSignal): Promise<List> => {
    const page = pageSchema.parse(input) as ParsedPayload<Pagination>;
    const payload = mergePayloads(meta, page) as ParsedPayload<Pagination & Meta>;
    const result = await endpoint.executeParsed(payload, { signal });
    if (!result.ok) throw result.error;
    const entities = listOnce(extractEntitiesFromResponse(result.data));
    const next = pagination.getNextPagePayload(result.data, page);
    // One that leads back to itself would be asked for without end, by lists that go on until they are full.
    const nextPage = next && JSON.stringify(pageSchema.parse(next)) === JSON.stringify(page) ? null : next;
    if (!signal.aborted) pageListeners.run(entities, payload);
    return { entities, firstPage: result.data, pageCount: 1, nextPage };
  };

  /** A record that has moved to a later page meanwhile stays in its place. */
  const append = (list: List, page: List): List => ({
    ...page,
    entities: listOnce([...list.entities, ...page.entities]),
    firstPage: list.firstPage,
    pageCount: list.pageCount + 1,
  });

  const grownWhileOld = new WeakSet<Entry>();
  const getList = (entry: Entry | undefined) => entry?.state.data as List | undefined;

  const getOptions = (input: Input | null) => {
    const parsed = input && metaSchema.safeParse(input);
    const meta = (parsed?.success ? parsed.data : input) as ParsedPayload<Meta> | null;
    return createEntryOptions<ParsedPayload<Meta>, List>({
      endpointId: cacheId,
      payload: meta,
      async read(signal, entry) {
        if (parsed?.error) throw parsed.error;
        const kind = entry.state.fetchMeta;
        const { nextPage, pageCount = 1 } = getList(entry) ?? {};
        if (kind === NextPage && nextPage) {
          const page = await readPage(meta!, nextPage, signal);
          const { length: count } = getList(entry)!.entities;
          let list = append(getList(entry)!, page);
          while (list.entities.length === count && list.nextPage && list.pageCount <= pageCount + MOST_KNOWN_PAGES) {
            list = append(list, await readPage(meta!, list.nextPage, signal));
          }
          if (entry.state.isInvalidated) grownWhileOld.add(entry);
          return list;
        }
        let list = await readPage(meta!, pagination.firstPagePayload, signal);
        while (kind !== FirstPage && list.nextPage && list.pageCount < pageCount) {
          list = append(list, await readPage(meta!, list.nextPage, signal));
        }
        return list;
      },
      resetLevel: globalCacheResetLevel,
      isForEverybody: description.options?.isForEverybody,
    });
  };

  const findIndex = (entry: Entry, id: string | number) => getList(entry)!.entities.findIndex((entity) => extractEntityId(entity) === id);

  const payloadOf = (entry: Entry) => entry.queryKey[1] as ParsedPayload<Meta>;

  const useList = (
    input: Input | null,
    { keepPreviousPayloadData, select }: { keepPreviousPayloadData?: boolean; select?: (entities: Entity[]) => unknown } = {},
  ): PaginatedResult<unknown, Entity, z.output<Response>, EndpointError<Errors>> => {
    const options = getOptions(input);
    // Turning stale reloads nothing under the reader's eyes.
    const { result, isEnabled, error } = useEntry(options, { keepPreviousPayloadData, refreshWhenStale: false });
    const { isFetching: isLoading } = result;
    const found = result.data as List | undefined;
    // That another filter found nothing says nothing about this one.
    const isUnknown = result.isPlaceholderData && found?.entities.length === 0;
    const list = isUnknown ? undefined : found;
    const isPlaceholderData = result.isPlaceholderData && !isUnknown;
    const selected = useSelected(list?.entities ?? null, select, endpoint.id);
    const kind = isLoading ? findEntry(options)?.state.fetchMeta : null;
    return {
      data: selected.data,
      firstPage: list?.firstPage ?? null,
      enabled: isEnabled,
      hasNextPage: !isPlaceholderData && !!list?.nextPage,
      error: (selected.error ?? error) as EndpointError<Errors> | null,
      isLoadingFirstPage: input !== null && (result.isPending || isUnknown),
      isLoadingNextPage: kind === NextPage,
      isPlaceholderData,
      isRefreshing: kind === FirstPage && !!list && !isPlaceholderData,
      refresh: useEventCallback(async () => {
        if (input !== null) await fetchAnew(ensureEntry(options), options, FirstPage).catch(() => {});
      }),
      fetchNextPage: useEventCallback(async () => {
        const entry = findEntry(options);
        if (!entry || (isFetching(entry) && entry.state.fetchMeta === NextPage)) return;
        const hasRefreshFailed = () => entry.state.status === 'error' && entry.state.fetchMeta !== NextPage;
        // The next page follows what a refresh brings. One that has failed is what "Try again" beneath the list is about.
        if (isFetching(entry) || hasRefreshFailed()) await entry.fetch(options as never).catch(() => {});
        if (findEntry(options) !== entry || isFetching(entry) || hasRefreshFailed() || !getList(entry)?.nextPage) return;
        await fetchAnew(entry, options, NextPage).catch(() => {});
        // The pages before it are as old as they were.
        if (grownWhileOld.delete(entry)) entry.invalidate();
      }),
      extractEntityId,
    };
  };

  const statics: Omit<UsePaginatedEndpoint<Pagination, Meta, Response, Errors, Entity>, never> = {
    endpoint,
    reset(input) {
      const entries = input ? [findEntry(getOptions(input))] : findEntries(cacheId);
      for (const entry of entries) if (entry) dropEntry(entry);
    },
    invalidate: (isMatch) => {
      for (const entry of findEntries(cacheId)) {
        if (!isMatch(payloadOf(entry))) continue;
        outdateRequest(entry);
        entry.invalidate();
      }
    },
    readAgain: () => findEntries(cacheId).forEach(invalidateEntry),
    prefetchFirstPage: async (input) => void (await readEntry(getOptions(input))),
    getEntities: (input) => getList(findEntry(getOptions(input)))?.entities ?? null,
    updateEntities: (isMatch, recipe) =>
      changeEntries<List>(
        findEntries(cacheId).filter((entry) => isMatch(payloadOf(entry))),
        (list) => void (list.entities = recipe(list.entities, !list.nextPage) ?? list.entities),
      ),
    updateEntity: (id, recipe) =>
      changeEntries<List>(findEntries(cacheId), (list, entry) => {
        const entity = list.entities[findIndex(entry, id)];
        if (entity) recipe(entity);
      }),
    deleteEntity: (id) =>
      changeEntries<List>(findEntries(cacheId), (list, entry) => {
        const index = findIndex(entry, id);
        if (index >= 0) list.entities.splice(index, 1);
      }),
    onNewEntitiesFetched: pageListeners.add,
  };
  return Object.assign(useList, statics) as unknown as UsePaginatedEndpoint<Pagination, Meta, Response, Errors, Entity>;
}

/** Kind by kind, and field by field where both have one. Takes payloads and their schemas. */
function mergePayloads(meta: object, page: object): object {
  const merged: Record<string, unknown> = { ...meta };
  for (const [kind, value] of Object.entries(page)) {
    const other = merged[kind];
    if (other === undefined) merged[kind] = value;
    else merged[kind] = other instanceof z.ZodType ? z.intersection(other, value) : { ...other, ...value };
  }
  return merged;
}
