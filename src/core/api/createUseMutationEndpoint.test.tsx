import { act, renderHook, waitFor } from '@testing-library/react';
import { z } from 'zod';
import { setErrorReporter } from '@/core/util/reportError';
import { changeSession } from '@/core/util/session';
import { createUseEndpoint } from './createUseEndpoint';
import { createUseMutationEndpoint } from './createUseMutationEndpoint';
import { type TestAnswer, startTestServer } from './testServer';

let server: Awaited<ReturnType<typeof startTestServer>>;
let steps: unknown[] = [];
let canRefetch = true;
const reported = jest.fn();
setErrorReporter(reported);

const useBuy = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'buy',
      method: 'POST',
      path: '/orders',
      payload: { body: z.object({ side: z.string().transform((side) => side.toUpperCase()) }) },
      response: z.object({ id: z.number() }),
    },
  },
});
for (const name of ['first', 'second']) {
  useBuy.onWillExecute(({ body }) => {
    steps.push(`${name} ${body.side}`);
    return {
      undo: () => steps.push(`undo ${name}`),
      refetch: async () => {
        steps.push(`refetch ${name}`);
        return { ok: canRefetch };
      },
    };
  });
}
useBuy.onWillExecute(() => {
  throw new Error('A listener of somebody else');
});
useBuy.onDidExecute(({ id }, { body }) => steps.push(`did ${id} ${body.side}`));

beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.stop());
beforeEach(() => {
  changeSession({ customerId: 1, accountId: 11 });
  steps = [];
  canRefetch = true;
  server.requests.length = 0;
});

const will = ['first BUY', 'second BUY'];
const undone = ['undo second', 'undo first'];
const refetched = ['refetch first', 'refetch second'];

test.each<[string, TestAnswer, object, unknown[]]>([
  ['a success', [200, { id: 7 }], { ok: true, data: { id: 7 } }, [...will, 'did 7 BUY']],
  ['a refusal', [400, { code: 'TooMuch' }], { ok: false, error: { statusCode: 400 } }, [...will, ...undone]],
  ['no answer', null, { ok: false, error: { statusCode: null } }, [...will, ...refetched]],
  ["a gateway's answer", [504], { ok: false, error: { statusCode: 504 } }, [...will, ...refetched]],
])('%s is told to those who follow, before the caller goes on', async (_, answer, outcome, expected) => {
  server.answer = () => answer;
  await expect(useBuy.execute({ body: { side: 'buy' } }).finally(() => steps.push('caller'))).resolves.toMatchObject(outcome);
  expect(steps).toEqual([...expected, 'caller']);
  expect(server.requests).toHaveLength(1);
});

test('what can neither be confirmed nor read is shown as it was', async () => {
  server.answer = () => null;
  canRefetch = false;
  await useBuy.execute({ body: { side: 'buy' } });
  await waitFor(() => expect(steps).toEqual([...will, ...refetched, 'undo first', 'undo second']));
});

describe('a change that is shown before the service has made it', () => {
  const pies = { path: '/pies', payload: {}, response: z.object({ name: z.string() }) } as const;
  const usePie = createUseEndpoint({
    endpoint: { route: { ...pies, name: 'getPie', method: 'GET' } },
    options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
  });
  const useRename = createUseMutationEndpoint({
    endpoint: { route: { name: 'renamePie', method: 'PUT', path: '/pies', payload: { body: z.object({ name: z.string() }) } } },
  });
  useRename.onWillExecute(({ body }) => usePie.updateData({}, () => body));

  test.each<[string, { isMade: boolean; answer: TestAnswer; isReadMeanwhile?: boolean }, string, number]>([
    ['stays when it was made', { isMade: true, answer: [204] }, 'new', 0],
    ['goes when it was refused', { isMade: false, answer: [400, {}] }, 'old', 0],
    ['stays when it was made but not answered', { isMade: true, answer: null }, 'new', 1],
    ['goes when it was neither made nor answered', { isMade: false, answer: null }, 'old', 1],
    ['outlasts what was read before it was made', { isMade: true, answer: [204], isReadMeanwhile: true }, 'new', 2],
  ])('%s', async (_, { isMade, answer, isReadMeanwhile }, shown, readCount) => {
    let stored = 'old';
    usePie.setData({}, { name: stored });
    server.answer = async ({ method }) => {
      if (method === 'GET') return [200, { name: stored }];
      if (isReadMeanwhile) await usePie.execute({}, { staleAfterMs: 0 });
      if (isMade) stored = 'new';
      return answer;
    };
    const execution = useRename.execute({ body: { name: 'new' } });
    expect(usePie.getData({})).toEqual({ name: 'new' });
    await execution;
    await waitFor(() => expect([usePie.getData({}), server.requests.length - 1]).toEqual([{ name: shown }, readCount]));
  });
});

test.each<[TestAnswer, object]>([
  [[200, { id: 7 }], { ok: true, data: { id: 7 } }],
  [[400, {}], { ok: false, error: { statusCode: 400 } }],
])('after a change of account only the caller hears of %j', async (answer, outcome) => {
  server.answer = () => {
    changeSession({ customerId: 1, accountId: 12 });
    return answer;
  };
  await expect(useBuy.execute({ body: { side: 'buy' } })).resolves.toMatchObject(outcome);
  expect(steps).toEqual(will);
});

test('a payload that does not fit is refused before anybody hears of it', async () => {
  await expect(useBuy.execute({} as never)).resolves.toMatchObject({ ok: false, error: { info: { code: 'InvalidRequest' } } });
  expect([steps, server.requests]).toEqual([[], []]);
});

test('the hook shows its own executions, and others can follow those of a payload', async () => {
  let release = () => {};
  server.answer = () => new Promise((resolve) => (release = () => resolve([200, { id: 7 }])));
  const { result } = renderHook(() => {
    const [own, other] = [useBuy(), useBuy()];
    const loading = [own.isLoading, other.isLoading, useBuy.useIsLoading(), useBuy.useIsLoading({ body: { side: 'sell' } })];
    return { execute: own.execute, loading };
  });
  let execution: Promise<unknown> | undefined;
  act(() => void (execution = result.current.execute({ body: { side: 'buy' } })));
  expect(result.current.loading).toEqual([true, false, true, false]);
  await act(async () => {
    while (server.requests.length === 0) await new Promise((resolve) => setTimeout(resolve, 5));
    release();
    await execution;
  });
  expect(result.current.loading).toEqual([false, false, false, false]);
});

test.each<[string, TestAnswer, boolean, boolean]>([
  ['whose answer was lost, and that is done', null, true, true],
  ['of what another device has removed', [404], true, true],
  ['whose answer was lost, and that isn’t done', [504], false, false],
  ['that is refused', [400, { code: 'InUse' }], true, false],
])('a removal %s', async (_, answer, isDone, isSuccess) => {
  const onDidExecute = jest.fn();
  const useRemove = createUseMutationEndpoint({
    endpoint: { route: { name: 'remove', method: 'DELETE', path: '/cards/:id', payload: { path: { id: z.string() } } } },
    isDone: async ({ path }) => isDone && path.id === '7',
    onDidExecute,
  });
  server.answer = () => answer;
  expect((await useRemove.execute({ path: { id: '7' } })).ok).toBe(isSuccess);
  expect(onDidExecute).toHaveBeenCalledTimes(isSuccess ? 1 : 0);
});
