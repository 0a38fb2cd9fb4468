import { act, renderHook, waitFor } from '@testing-library/react';
import { z } from 'zod';
import { changeSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { createUsePaginatedEndpoint } from './createUsePaginatedEndpoint';
import { refetchAll } from './queryCache';
import { startTestServer } from './testServer';

let server: Awaited<ReturnType<typeof startTestServer>>;
const startedAt = Date.now();
let now = startedAt;
/** Newest first. */
let stored: number[] = [];

const useEntries = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getEntries',
      method: 'POST',
      path: '/entries',
      payload: {
        pagination: { query: { size: z.number(), before: z.number().optional() } },
        meta: { query: { kind: z.string().transform((kind) => kind.toUpperCase()) }, body: z.array(z.string()) },
      },
      response: z.object({ total: z.number(), items: z.array(z.object({ id: z.number(), text: z.string() })) }),
    },
  },
  pagination: {
    firstPagePayload: { query: { size: 2 } },
    getNextPagePayload: ({ items }, { query }) => (items.length < query.size ? null : { query: { ...query, before: items.at(-1)?.id } }),
  },
  entities: { extractEntitiesFromResponse: ({ items }) => items, extractEntityId: ({ id }) => id },
});
const meta = { query: { kind: 'card' }, body: ['GBP'] };
const urls = () => server.requests.map(({ url }) => url);
const url = (before?: number) => `/entries?kind=CARD&size=2${before ? `&before=${before}` : ''}`;

beforeAll(async () => {
  server = await startTestServer();
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  server.answer = ({ url: asked }) => {
    const before = Number(new URLSearchParams(asked.split('?')[1]).get('before') ?? Infinity);
    const items = stored.filter((id) => id < before).slice(0, 2);
    return [200, { total: stored.length, items: items.map((id) => ({ id, text: `${id}` })) }];
  };
});
afterAll(() => server.stop());
beforeEach(() => {
  act(() => useEntries.reset());
  changeSession({ customerId: 1, accountId: 11 });
  now = startedAt;
  stored = [5, 4, 3, 2, 1];
  server.requests.length = 0;
});

async function showPages(pageCount: number) {
  const { result } = renderHook(() => useEntries(meta, { select: (entries) => entries.map(({ text }) => text).join(' ') }));
  await waitFor(() => expect(result.current.data).not.toBeNull());
  for (let page = 1; page < pageCount; page++) await act(() => result.current.fetchNextPage());
  return result;
}

test('a list grows page by page up to its end', async () => {
  const heard = jest.fn();
  const remove = useEntries.onNewEntitiesFetched((entries, { query, body }) => heard(entries.length, query, body));
  const result = await showPages(1);
  expect(result.current).toMatchObject({ data: '5 4', firstPage: { total: 5 }, hasNextPage: true, isLoadingFirstPage: false });
  stored = [5, 4, 3, 2];
  act(() => void result.current.fetchNextPage());
  expect(result.current).toMatchObject({ isLoadingNextPage: true, isRefreshing: false });
  await waitFor(() => expect(result.current.isLoadingNextPage).toBe(false));
  await act(() => Promise.all([result.current.fetchNextPage(), result.current.fetchNextPage()]));
  await act(() => result.current.fetchNextPage());
  expect(result.current).toMatchObject({ data: '5 4 3 2', firstPage: { total: 5 }, hasNextPage: false });
  expect(urls()).toEqual([url(), url(4), url(2)]);
  expect(heard.mock.calls[1]).toEqual([2, { kind: 'CARD', size: 2, before: 4 }, ['GBP']]);
  remove();
});

test('records are edited in every list; the next page stays what it was', async () => {
  const result = await showPages(1);
  await useEntries.prefetchFirstPage({ ...meta, body: [] });
  act(() => {
    useEntries.updateEntity(5, (entry) => void (entry.text = 'five'));
    useEntries.deleteEntity(4);
    useEntries.updateEntities(
      ({ body }) => body.length === 0,
      (entries) => [...entries, { id: 9, text: 'nine' }],
    );
  });
  expect(result.current.data).toBe('five');
  expect(useEntries.getEntities({ ...meta, body: [] })?.map(({ text }) => text)).toEqual(['five', 'nine']);
  await act(() => result.current.fetchNextPage());
  expect(result.current.data).toBe('five 3 2');
  expect(useEntries.getEntities({ ...meta, body: ['EUR'] })).toBeNull();
});

test('while another filter’s records load, those on display stay, but not their absence', async () => {
  const draw = () =>
    renderHook(({ body }) => useEntries({ ...meta, body }, { keepPreviousPayloadData: true }), { initialProps: { body: ['GBP'] } });
  const some = draw();
  await waitFor(() => expect(some.result.current.data).toHaveLength(2));
  some.rerender({ body: ['EUR'] });
  expect(some.result.current).toMatchObject({ data: [{ id: 5 }, { id: 4 }], isPlaceholderData: true });
  some.unmount();

  stored = [];
  act(() => useEntries.reset());
  const none = draw();
  await waitFor(() => expect(none.result.current.data).toEqual([]));
  none.rerender({ body: ['EUR'] });
  expect(none.result.current).toMatchObject({ data: null, isLoadingFirstPage: true, isPlaceholderData: false });
  await waitFor(() => expect(none.result.current.data).toEqual([]));
});

test('a refresh begins anew; a return to what is stale brings back as many pages, each record once', async () => {
  const result = await showPages(2);
  stored = [6, ...stored];
  act(() => void result.current.refresh());
  expect(result.current).toMatchObject({ data: '5 4 3 2', isRefreshing: true });
  // Asked for while the refresh is under way, it follows what that brings.
  await act(() => result.current.fetchNextPage());
  expect(result.current).toMatchObject({ data: '6 5 4 3', isRefreshing: false });

  stored = [7, ...stored];
  now += Time.HOUR;
  const second = await showPages(1);
  await waitFor(() => expect(second.current.data).toBe('7 6 5 4'));
  expect(result.current.data).toBe('7 6 5 4');
});

test('a refresh that failed is made up for before the next page', async () => {
  const result = await showPages(2);
  stored = [6, ...stored];
  const { answer } = server;
  server.answer = () => [400, {}];
  await act(() => result.current.refresh());
  expect(result.current).toMatchObject({ data: '5 4 3 2', error: { statusCode: 400 } });
  server.answer = answer;
  await act(() => result.current.fetchNextPage());
  expect(result.current).toMatchObject({ data: '6 5 4 3 2 1', error: null });
});

test('a record that a page names twice is listed once', async () => {
  stored = [5, 5, 4];
  expect((await showPages(1)).current.data).toBe('5');
});

test('a further page on which nothing is new is followed by the next one', async () => {
  const result = await showPages(2);
  const answer = server.answer;
  // As where the service counts from the top, and some have come there meanwhile.
  server.answer = (request) => {
    server.answer = answer;
    return answer({ ...request, url: request.url.replace('before=2', 'before=5') });
  };
  await act(() => result.current.fetchNextPage());
  expect(result.current.data).toBe('5 4 3 2 1');
});

test('a page that leads back to itself is the last', async () => {
  const answer = server.answer;
  server.answer = (request) => answer({ ...request, url: url() });
  const result = await showPages(2);
  server.answer = answer;
  expect([result.current.hasNextPage, urls()]).toEqual([false, [url(), url(4)]]);
});

test('a list that was made old is read again for who looks next', async () => {
  const readNewest = async () => {
    await useEntries.prefetchFirstPage(meta);
    return useEntries.getEntities(meta)?.[0]?.id;
  };
  expect(await readNewest()).toBe(5);
  stored = [6, ...stored];
  expect(await readNewest()).toBe(5);
  const markOld = () => useEntries.invalidate(({ query }) => query.kind === 'CARD');
  markOld();
  expect(await readNewest()).toBe(6);

  // While it is being read: what is on its way may be from before.
  markOld();
  const answer = server.answer;
  server.answer = async (request) => {
    const older = await answer(request);
    if (stored[0] === 6) {
      stored = [7, ...stored];
      markOld();
    }
    return older;
  };
  expect(await readNewest()).toBe(7);
  server.answer = answer;

  // A further page doesn't make it new, whenever it was asked for.
  const result = await showPages(1);
  const since = performance.now();
  for (const [newest, makeOld] of [markOld, markOld, () => refetchAll({ since })].entries()) {
    stored = [8 + newest, ...stored];
    if (newest === 0) makeOld();
    const growing = act(() => result.current.fetchNextPage());
    if (newest > 0) makeOld();
    await growing;
    expect(await act(readNewest)).toBe(8 + newest);
  }
});

test('a page that was asked for before a record changed or went does not bring it back', async () => {
  const result = await showPages(1);
  const answer = server.answer;
  server.answer = async (request) => {
    const older = await answer(request);
    if (stored.includes(3)) {
      stored = stored.filter((id) => id !== 3);
      useEntries.deleteEntity(3);
    }
    return older;
  };
  await act(() => result.current.fetchNextPage());
  server.answer = answer;
  expect(result.current.data).toBe('5 4 2 1');
});

test('a page of the old account never joins the list of the new one', async () => {
  const result = await showPages(1);
  act(() => {
    void result.current.fetchNextPage();
    stored = [90, 80];
    changeSession({ customerId: 1, accountId: 12 });
  });
  expect(result.current).toMatchObject({ data: null, isLoadingFirstPage: true });
  await waitFor(() => expect(result.current.data).toBe('90 80'));
});
