/*
 * Exercises the hooks and the functions attached to them, such as `execute`, `setData` and
 * `invalidate`, against a local test server, together with the cache, the session and the answers
 * kept on the device. Default answers carry a running number, so a `count` shows which answer
 * arrived. The clock stands still unless a test moves `now`, and such a test has to put it back
 * itself. Before each test the session returns to account 11 and the server's answers and counts
 * start afresh, while cached and persisted entries are kept apart by separate paths.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { z } from 'zod';
import { type FocusSource, FocusSourceProvider } from '@/core/layout/screenFocus';
import { setErrorReporter } from '@/core/util/reportError';
import { ServerTime } from '@/core/util/serverTime';
import { announceSessionRenewal, changeSession, onAccountReset } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';
import { Time, delay } from '@/core/util/time';
import { createUseEndpoint } from './createUseEndpoint';
import { deletePersistedAnswers } from './endpointPersistence';
import { type CacheResetLevel, repeatFailedReads, setAppFocused } from './queryCache';
import { type TestAnswer, startTestServer } from './testServer';
import { useWaitUntilEndpointHasResponse } from './useWaitUntilEndpointHasResponse';

let server: Awaited<ReturnType<typeof startTestServer>>;
let count = 0;
const startedAt = Date.now();
/**
 * What `Date.now` returns below. Since it moves by assignment alone, the age of an answer is
 * exact.
 */
let now = startedAt;
/**
 * Taken before the spy is installed, for the one test that needs time to pass by itself.
 */
const readClock = Date.now;
const clock = jest.spyOn(Date, 'now').mockImplementation(() => now);
/**
 * Mirrors the session's account, because the persistence keys below read it. A test that changes
 * the session without this variable empties the cache but still finds the old record on the
 * device.
 */
let accountId = 11;
const reported = jest.fn();
setErrorReporter(reported);

/**
 * The server sends the count alone; the default adds the slices, so an empty list in a result
 * shows that the answer was parsed.
 */
const PieSchema = z.object({ count: z.number(), slices: z.array(z.string()).default([]) });
const route = { method: 'GET', payload: { path: { id: z.number() } }, response: PieSchema } as const;
/** Its own path keeps each test's endpoint apart. */
const declare = (path: string, rest: Partial<Parameters<typeof createUseEndpoint<typeof route.payload, typeof PieSchema>>[0]> = {}) =>
  createUseEndpoint({ endpoint: { route: { ...route, name: 'getPie', path: `/${path}/:id` } }, ...rest });
type UsePie = ReturnType<typeof declare>;
/**
 * The intersection with {} takes undefined out of the optional property's type.
 */
type UseOptions = NonNullable<Parameters<typeof declare>[1]>['options'] & {};
const one = { path: { id: 1 } };
const two = { path: { id: 2 } };

/**
 * The number is given when this runs, not when the request was made.
 */
const answerNext = (): TestAnswer => [200, { count: ++count }];
/** Holds the answers back until they are let go. */
function holdAnswers() {
  const held: (() => void)[] = [];
  // Each request leaves behind the function that will answer it. As the answer is made on release,
  // numbers follow the order of release: the first one held gets the lower count.
  server.answer = () => new Promise((resolve) => held.push(() => resolve(answerNext())));
  return {
    // Asks for the exact number, so it also waits in vain if more requests came than expected.
    waitFor: (length: number) => waitFor(() => expect(held).toHaveLength(length)),
    release: () => {
      // Switched before the held ones are let go, so that a request caused by their answers is
      // answered at once instead of being held without anybody to release it.
      server.answer = answerNext;
      // Empties the list and walks through a copy, so a second release doesn't answer the same
      // requests twice.
      held.splice(0).forEach((release) => release());
    },
  };
}
/**
 * Cutting ':id' off leaves the final slash, which keeps '/overtaken/' from also counting the
 * requests to '/overtaken-accounts/'.
 */
const sent = ({ endpoint }: Pick<UsePie, 'endpoint'>) =>
  server.requests.filter(({ url }) => url.startsWith(endpoint.route.path.replace(':id', ''))).length;

beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.stop());
beforeEach(() => {
  // Wrapped in `act` because hooks that are still mounted may be drawn again. The variable is
  // assigned while the argument is built, so it is up to date before the session changes.
  act(() => void changeSession({ customerId: 1, accountId: (accountId = 11) }));
  server.answer = answerNext;
  server.requests.length = 0;
  count = 0;
  reported.mockClear();
});

/** A screen whose focus comes and goes without anything around the hook being drawn. */
function createScreen(isFocused: boolean) {
  const listeners = new Set<() => void>();
  // The object stays the same for the life of the screen. A change of focus is therefore known
  // through the subscription alone, not through a new context value.
  const source: FocusSource = {
    get: () => isFocused,
    subscribe: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  return {
    wrapper: ({ children }: { children: ReactNode }) => <FocusSourceProvider value={source}>{children}</FocusSourceProvider>,
    setFocused: (next: boolean) =>
      act(() => {
        // The value has to change before the listeners are called, since they learn the new state
        // by calling `get`.
        isFocused = next;
        listeners.forEach((listener) => listener());
      }),
  };
}

function reconnect() {
  // The browser's flag and its event have to agree: it says false during 'offline' and is restored
  // before 'online' is sent.
  const onLine = jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  window.dispatchEvent(new Event('offline'));
  onLine.mockRestore();
  window.dispatchEvent(new Event('online'));
}

describe('a request under way', () => {
  test('is shared, outlives those who leave, and ends with the last of them', async () => {
    const usePie = declare('shared');
    const updated = jest.fn();
    usePie.onDataUpdated(updated);
    const answers = holdAnswers();
    const first = renderHook(() => usePie(one));
    const second = renderHook(() => usePie(one));
    // Asks for the same payload as the two hooks and joins their request. It stays when they
    // leave, and so keeps that request alive.
    const execution = usePie.execute(one);
    const third = renderHook(() => usePie(two));
    // Four askers, two requests: one shared by three of them, one for the other payload.
    await answers.waitFor(2);
    first.unmount();
    second.unmount();
    // Nobody else wants the second payload, so its request ends here and leaves no data behind.
    third.unmount();
    answers.release();
    await expect(execution).resolves.toMatchObject({ ok: true, data: { slices: [] } });
    await execution;
    // Any number will do for the first: the abandoned request may or may not have used up one.
    expect([usePie.getData(one), usePie.getData(two)]).toEqual([{ count: expect.any(Number), slices: [] }, null]);
    expect(updated).toHaveBeenCalledTimes(1);
    expect(sent(usePie)).toBe(2);
  });

  // Each row asks anew in its own way while the first request is still open.
  test.each([
    ['a forced read', (usePie: UsePie) => usePie.execute(one, { staleAfterMs: 0 })],
    ['an invalidation', async (usePie: UsePie) => usePie.invalidate(one)],
    ['a reset', async (usePie: UsePie) => usePie.reset(one)],
  ])('is no answer to %s that comes later: whoever waits gets the newer one', async (name, ask) => {
    const usePie = declare(`anew-${name.replaceAll(' ', '-')}`);
    const answers = holdAnswers();
    const execution = usePie.execute(one);
    await answers.waitFor(1);
    const asked = ask(usePie);
    await answers.waitFor(2);
    // Lets both go: the older answer gets count 1, the newer one 2. The first caller must receive
    // 2 as well, since what it was waiting for has been declared out of date.
    answers.release();
    await asked;
    await expect(execution).resolves.toMatchObject({ data: { count: 2 } });
    expect(usePie.getData(one)?.count).toBe(2);
  });

  test('is not heard of when it is answered after a reset', async () => {
    const answers: (() => void)[] = [];
    // An interceptor answers in place of the server, so that the answer begun before the reset
    // really does arrive and has to be ignored, instead of being lost with its connection.
    const usePie = createUseEndpoint({
      endpoint: {
        route: { ...route, name: 'getPie', path: '/late/:id' },
        interceptors: [(_, { ok }) => new Promise((resolve) => answers.push(() => resolve(ok({ count: ++count, slices: [] }))))],
      },
    });
    const updated = jest.fn();
    usePie.onDataUpdated(({ count: heard }) => updated(heard));
    const execution = usePie.execute(one);
    usePie.reset(one);
    // The second one appears because somebody is still waiting: the reset asks again on behalf of
    // the open execution.
    await waitFor(() => expect(answers).toHaveLength(2));
    answers.forEach((answer) => answer());
    await expect(execution).resolves.toMatchObject({ data: { count: 2 } });
    // The older answer, number 1, reached no listener.
    expect(updated.mock.calls).toEqual([[2]]);
  });

  test('is overtaken by a change of account: it reaches neither cache, listener nor device', async () => {
    const usePie = declare('overtaken', { persistence: { key: () => accountId } });
    // Data of level 1 survives a change of account, but a read that is still open at that moment
    // is started again all the same.
    const useAccounts = declare('overtaken-accounts', { globalCacheResetLevel: 1 });
    const updated = jest.fn();
    usePie.onDataUpdated((data) => updated(accountId, data.count));
    const answers = holdAnswers();
    const { result } = renderHook(() => ({ pie: usePie(one), accounts: useAccounts(one) }));
    const execution = usePie.execute(one);
    void useAccounts.execute(one);
    await answers.waitFor(2);
    // Changes the session and the persistence key together, as a real change of account does.
    act(() => void changeSession({ customerId: 1, accountId: (accountId = 12) }));
    // The execution isn't moved over to the new account; its caller asked about the old one.
    await expect(execution).resolves.toMatchObject({ ok: false, error: { type: 'overtaken', statusCode: null } });
    // Two held since before the change and two that the mounted hooks have asked for since. The
    // old ones are let go as well, to show that they have no effect.
    await answers.waitFor(4);
    answers.release();
    await waitFor(() =>
      expect(result.current).toMatchObject({ pie: { data: { count: expect.any(Number) } }, accounts: { error: null, data: {} } }),
    );
    // One update, heard under account 12 and with the very count on display; the abandoned answer
    // was not passed on.
    expect(updated.mock.calls).toEqual([[12, result.current.pie.data!.count]]);
    accountId = 11;
    act(() => void changeSession({ customerId: 1, accountId }));
    // Back at account 11 there is nothing on the device either, so the overtaken answer was not
    // written under the old key.
    expect(usePie.getData(one)).toBeNull();
  });
});

test('what reads an answer while an account leaves brings none of it back from the device', async () => {
  const usePie = declare('leaving', { persistence: { key: () => accountId } });
  usePie.setData(one, { count: 5, slices: [] });
  // As a getter does that also follows an account's store.
  const stop = onAccountReset(() => void usePie.getData(one));
  // The key moves by this callback, as part of the change itself, and not before it.
  changeSession({ customerId: 1, accountId: 12 }, () => (accountId = 12));
  stop();
  // If the listener's read had put count 5 back into the cache, account 12 would see the data of
  // account 11 here.
  expect(usePie.getData(one)).toBeNull();
});

// The last two columns are the age of the answer at the second execution and the requests expected
// in total: 1 means that the first answer was used again, 2 that it was fetched anew. Without
// options the border is 30 seconds, tested from both sides. The function of the answer gets count
// 1 and so allows one minute, of which 59 seconds have passed.
test.each<[string, UseOptions, number, number]>([
  ['for half a minute', {}, 29 * Time.SECOND, 1],
  ['no longer than that', {}, 31 * Time.SECOND, 2],
  ['never with 0', { staleAfterMs: 0 }, 0, 2],
  ['always with "never"', { staleAfterMs: 'never' }, Time.YEAR, 1],
  ['not when the clock was set back', { staleAfterMs: 'never' }, -Time.HOUR, 2],
  ['as long as a function of the answer says', { staleAfterMs: ({ data }) => data!.count * Time.MINUTE }, 59 * Time.SECOND, 1],
  ['by server time', { staleAfterMs: ({ dataUpdatedAt }) => (dataUpdatedAt === now + Time.DAY ? 'never' : 0) }, 0, 1],
])('an answer is fresh %s', async (name, options, age, requests) => {
  // Puts the server a day ahead of the device, so that the last row can tell which of the two
  // clocks `dataUpdatedAt` follows.
  ServerTime.adjust(now + Time.DAY);
  const usePie = declare(`fresh-${name.replaceAll(/\W/g, '')}`, { options });
  await usePie.execute(one);
  now += age;
  await usePie.execute(one);
  expect(sent(usePie)).toBe(requests);
  // The clock is shared by the tests, and `beforeEach` doesn't touch it.
  now = startedAt;
});

describe('written data', () => {
  // Shared by the tests of this group, hence the reset and the fresh entry before each of them.
  const usePie = declare('written', { persistence: { key: () => accountId }, options: { staleAfterMs: 'never' } });
  const heard = jest.fn();
  // Runs before the new data is stored: `getData` still returns the old count in here, and what
  // the listener changes in `data` becomes part of what is stored.
  usePie.onDataUpdated((data, payload) => {
    heard(payload.path.id, usePie.getData(payload)?.count);
    data.slices = [...data.slices, 'heard'];
  });
  // The entry that `beforeEach` leaves behind: it writes 'old', and the listener adds 'heard'.
  const old = { count: 5, slices: ['old', 'heard'] };

  beforeEach(() => {
    usePie.reset();
    usePie.setData(one, { count: 5, slices: ['old'] });
    // Comes last, because the `setData` above has already called the listener once.
    heard.mockClear();
  });

  // The columns are the write, the resulting data and the calls as [id, count stored at that
  // moment]. In the second row 'new' is pushed behind 'old' and 'heard', then the listener adds
  // another 'heard'. A recipe that leaves everything equal calls no listener, so no second 'heard'
  // appears.
  test.each<[string, () => void, object | null, unknown[][]]>([
    ['setData', () => usePie.setData(one, { count: 6, slices: [] }), { count: 6, slices: ['heard'] }, [[1, 5]]],
    [
      'a recipe that changes it',
      () => usePie.updateData(one, (data) => void data.slices.push('new')),
      { count: 5, slices: ['old', 'heard', 'new', 'heard'] },
      [[1, 5]],
    ],
    [
      'a recipe that returns it',
      () =>
        usePie.updateData(
          ({ path }) => path.id === 1,
          () => ({ count: 7, slices: [] }),
        ),
      { count: 7, slices: ['heard'] },
      [[1, 5]],
    ],
    ['a recipe that changes nothing', () => usePie.updateData(one, (data) => void (data.count = 5)), old, []],
    ['a recipe for what is not there', () => usePie.updateData(two, () => ({ count: 7, slices: [] })), old, []],
    ['a reset', () => usePie.reset(({ path }) => path.id === 1), null, []],
    ['a reset of another', () => usePie.reset(two), old, []],
  ])('%s: listeners change it first, and the device keeps it', (_, write, data, calls) => {
    write();
    expect(usePie.getData(one)).toEqual(data);
    expect(heard.mock.calls).toEqual(calls);
    // Empties the cache, while the persistence key stays at 11 because the variable isn't changed.
    // What is read next therefore comes from the device and has to equal what was in the cache.
    changeSession({ customerId: 1, accountId: 12 });
    expect(usePie.getData(one)).toEqual(data);
    expect(usePie.getData(two)).toBeNull();
  });

  test('a recipe that fails reaches its caller and has changed no entry', () => {
    // Gives the recipe two entries to go through: the one with count 5 is changed without trouble,
    // the one with 6 throws.
    usePie.setData(two, { count: 6, slices: [] });
    const fail = () =>
      usePie.updateData(
        () => true,
        (data) => {
          if (data.count === 6) throw new Error('No such slice');
          data.count = 0;
        },
      );
    expect(fail).toThrow('No such slice');
    // Although the recipe set this entry's count to 0, nothing of it was stored: the changes take
    // effect together or not at all.
    expect(usePie.getData(one)).toEqual(old);
  });

  test('is fresh after setData alone: a changed part says nothing of the rest', async () => {
    usePie.invalidate(one);
    usePie.updateData(one, (data) => void (data.count = 6));
    // A recipe touches a part, so the rest may be as outdated as before and the mark stays.
    expect(usePie.deprecatedGetIsInvalidated(one)).toBe(true);
    // A whole value replaces everything that was out of date, so the execution that follows needs
    // no request.
    usePie.setData(one, { count: 7, slices: [] });
    await usePie.execute(one);
    expect(sent(usePie)).toBe(0);
    usePie.invalidate(one);
    await usePie.execute(one);
    expect(sent(usePie)).toBe(1);
  });
});

describe('what is written while a request is under way', () => {
  // Makes its change through a recipe, which without an entry has nothing to work on; the third
  // row tests just that, while the first load is open.
  const change = (usePie: UsePie) => usePie.updateData(one, (data) => void (data.count = 9));

  test.each<[string, boolean, (usePie: UsePie) => void]>([
    ['a whole value', true, (usePie) => usePie.setData(one, { count: 9, slices: [] })],
    ['a part', true, change],
    ['a part of what is only loading', false, change],
  ])('outlasts the older answer: %s', async (name, hasData, write) => {
    const usePie = declare(`raced-${name.replaceAll(' ', '-')}`, { options: { staleAfterMs: 'never' } });
    const updated = jest.fn();
    // Written before the listener is registered, so count 1 can be heard later only if the
    // outdated answer gets through.
    if (hasData) usePie.setData(one, { count: 1, slices: [] });
    usePie.onDataUpdated((data) => updated(data.count));
    let stored = 1;
    const answers: (() => void)[] = [];
    server.answer = () => {
      // Read when the request arrives, as a service would: the first answer says 1 even if it is
      // delivered after the change.
      const count = stored;
      return new Promise((resolve) => answers.push(() => resolve([200, { count }])));
    };
    const execution = usePie.execute(one, { staleAfterMs: 0 });
    // In the first round the local write comes between request and answer, so that answer is older
    // than the data and is discarded. The second round is the request made in its place, which
    // already sees the 9.
    for (const length of [1, 2]) {
      await waitFor(() => expect(answers).toHaveLength(length));
      if (length === 1) write(usePie);
      stored = 9;
      answers[length - 1]!();
    }
    await expect(execution).resolves.toMatchObject({ ok: true, data: { count: 9 } });
    expect(usePie.getData(one)?.count).toBe(9);
    expect(updated).not.toHaveBeenCalledWith(1);
  });

  test('stays when it never ends, and nobody waits for ever', async () => {
    const usePie = declare('raced-always', { options: { staleAfterMs: 'never' } });
    usePie.setData(one, { count: 1, slices: [] });
    // Each request is met by another local change, so each answer is outdated on arrival.
    server.answer = () => {
      usePie.updateData(one, (data) => void data.count++);
      return [200, { count: 0 }];
    };
    // Starting from 1, a count of 4 means three requests; then the repetition ends and the caller
    // gets the local value, not the server's 0.
    await expect(usePie.execute(one, { staleAfterMs: 0 })).resolves.toMatchObject({ data: { count: 4 } });
    server.answer = () => [200, { count: 7 }];
    // Despite 'never' the entry isn't taken for fresh, as no answer has confirmed it; the next
    // execution asks again.
    await expect(usePie.execute(one)).resolves.toMatchObject({ data: { count: 7 } });
  });
});

// The four words belong to the levels in the order of the list below: none, 1, 2 and 'never'.
// Level 1 outlasts a change of account but not one of customer. A renewal drops nothing, as the
// customer is the same; it just marks the data as outdated.
test.each<[string, () => void, string]>([
  ['a log-in', () => changeSession({ customerId: 1, accountId: 11 }), 'dropped kept dropped kept'],
  ['a change of account', () => changeSession({ customerId: 1, accountId: 12 }), 'dropped kept dropped kept'],
  ['a change of customer', () => changeSession({ customerId: 2, accountId: 21 }), 'dropped dropped dropped kept'],
  ['a log-out', () => changeSession({ customerId: null, accountId: null }), 'dropped dropped dropped kept'],
  ['a renewal', announceSessionRenewal, 'stale stale stale kept'],
])('after %s, answers without a level, of level 1, 2 and "never"', (name, happen, expected) => {
  // The tests start with account 11 logged in, so without this step the log-in would change
  // nothing.
  if (name === 'a log-in') changeSession({ customerId: null, accountId: null });
  const levels: (CacheResetLevel | undefined)[] = [undefined, 1, 2, 'never'];
  const hooks = levels.map((globalCacheResetLevel) =>
    declare(`${name.replaceAll(' ', '-')}-${globalCacheResetLevel}`, { globalCacheResetLevel }),
  );
  // Written before the event, so that what is missing afterwards was dropped by it.
  hooks.forEach((usePie) => usePie.setData(one, { count: 1, slices: [] }));
  happen();
  const states = hooks.map((usePie) => (!usePie.getData(one) ? 'dropped' : usePie.deprecatedGetIsInvalidated(one) ? 'stale' : 'kept'));
  expect(states.join(' ')).toBe(expected);
});

describe('a screen', () => {
  test('asks for nothing before it is first focused, and is drawn again only while it is', async () => {
    const usePie = declare('focus', { options: { staleAfterMs: Time.MINUTE } });
    // Starts out of focus, like a screen that is mounted in the background before anybody has seen
    // it.
    const screen = createScreen(false);
    let draws = 0;
    const { result } = renderHook(() => {
      draws++;
      return [usePie(one), usePie.useIsLoading(one)] as const;
    }, screen);
    // Nothing is being loaded, yet `isLoadingWithNoData` is true: the screen should look as if it
    // were waiting, not as if there were nothing to show.
    expect(result.current).toMatchObject([{ enabled: false, isLoading: false, isLoadingWithNoData: true }, false]);
    expect(sent(usePie)).toBe(0);

    screen.setFocused(true);
    expect(result.current).toMatchObject([{ enabled: true, isLoading: true }, true]);
    await waitFor(() => expect(result.current).toMatchObject([{ data: { count: 1 }, isLoading: false }, false]));

    screen.setFocused(false);
    draws = 0;
    // Changes the data behind the screen's back. The new answer goes into the cache without a
    // draw, and the screen catches up when its focus returns.
    await act(() => usePie.execute(one, { staleAfterMs: 0 }));
    expect(draws).toBe(0);
    screen.setFocused(true);
    expect(result.current[0].data?.count).toBe(2);

    screen.setFocused(false);
    // Two minutes are more than the one for which the answer is fresh, so this return of the focus
    // causes a request, unlike the one before it.
    now += 2 * Time.MINUTE;
    screen.setFocused(true);
    await waitFor(() => expect(result.current[0].data?.count).toBe(3));
    now = startedAt;
    expect(sent(usePie)).toBe(3);
  });

  test.each<[string, (usePie: UsePie) => void]>([
    ['an invalidation', (usePie) => usePie.invalidate(() => true)],
    ['a renewal of the session', announceSessionRenewal],
    ['the return of the connection', reconnect],
  ])('reads again after %s, also what failed', async (name, happen) => {
    // With 'never' the data doesn't age, so a new request can only come from the event under test.
    const usePie = declare(`again-${name.replaceAll(' ', '-')}`, { options: { staleAfterMs: 'never', refreshOnReconnect: 'always' } });
    const { result } = renderHook(() => [usePie(one), usePie(two)]);
    await waitFor(() => expect(result.current).toMatchObject([{ data: {} }, { data: {} }]));
    server.answer = () => [401, {}];
    // The third request, after the first load of both payloads; it leaves an error beside the data
    // of one of them.
    await act(() => result.current[0]!.refresh());
    server.answer = answerNext;
    act(() => happen(usePie));
    await waitFor(() => expect(result.current).toMatchObject([{ error: null, isLoading: false }, { isLoading: false }]));
    // Two first loads, the failed refresh and one new read for each of the two hooks.
    expect(sent(usePie)).toBe(5);
  });

  test('reads again as soon as its answer turns stale', async () => {
    // The age must grow by itself here, so the real clock replaces the fixed one until the end of
    // the test.
    clock.mockImplementation(readClock);
    const usePie = declare('turning-stale', { options: { staleAfterMs: 100 } });
    const { result } = renderHook(() => usePie(one));
    await waitFor(() => expect(result.current.data?.count).toBe(2));
    clock.mockImplementation(() => now);
  });

  test('polls while it is focused and the app is in front, once for all its hooks', async () => {
    const usePie = declare('polled', { options: { pollingIntervalMs: 10 * Time.SECOND, staleAfterMs: 'never' } });
    const useAlways = declare('polled-always', { options: { pollingIntervalMs: 10 * Time.SECOND, pollingStrategy: 'always' } });
    // What isn't listed is faked, `setInterval` among it, so the test drives the polling by hand.
    // `setTimeout` stays real because the short delays below have to pass while the server
    // answers.
    jest.useFakeTimers({ doNotFake: ['Date', 'setTimeout', 'clearTimeout', 'setImmediate', 'nextTick', 'queueMicrotask'] });
    const screen = createScreen(true);
    const first = renderHook(() => [usePie(one), useAlways(one)], screen);
    // Returns how many requests both endpoints sent in the given span. It moves in steps of two
    // seconds with a short real pause after each, so that an answer can arrive before the next
    // interval falls due.
    const countAfter = async (ms: number) => {
      server.requests.length = 0;
      for (let passed = 0; passed < ms; passed += 2 * Time.SECOND) {
        await act(async () => {
          jest.advanceTimersByTime(2 * Time.SECOND);
          await delay(10);
        });
      }
      await act(() => delay(50));
      return [usePie, useAlways].map(sent);
    };
    // Mounts the second hook four seconds after the first. Were each to keep its own interval,
    // they would fall due at different moments, and ten seconds would bring two requests.
    await countAfter(4 * Time.SECOND);
    const second = renderHook(() => usePie(one), screen);
    expect(await countAfter(10 * Time.SECOND)).toEqual([1, 1]);
    expect(await countAfter(10 * Time.SECOND)).toEqual([1, 1]);
    screen.setFocused(false);
    // The strategy 'always' ignores the focus of the screen, but not the app going to the
    // background, as the next step shows.
    expect(await countAfter(10 * Time.SECOND)).toEqual([0, 1]);
    screen.setFocused(true);
    setAppFocused(false);
    expect(await countAfter(10 * Time.SECOND)).toEqual([0, 0]);
    // This state belongs to the module; left at false it would stop the polling of later tests.
    setAppFocused(true);
    first.unmount();
    second.unmount();
    expect(await countAfter(10 * Time.SECOND)).toEqual([0, 0]);
    jest.useRealTimers();
  });
});

describe('the hook', () => {
  test('without a payload asks for nothing and holds nothing', () => {
    const usePie = declare('idle', { options: { keepPreviousPayloadData: true } });
    // Gives the hook something to show for its first payload, so that no request is needed and the
    // previous data would be at hand for null.
    usePie.setData(one, { count: 1, slices: [] });
    const { result, rerender } = renderHook(({ payload }) => usePie(payload), { initialProps: { payload: one as typeof one | null } });
    rerender({ payload: null });
    expect(result.current).toMatchObject({ data: null, enabled: false, error: null, isLoading: false, isLoadingWithNoData: false });
    expect(sent(usePie)).toBe(0);
  });

  test('keeps its data when a refresh fails, and repeats it only when asked', async () => {
    const usePie = declare('failing');
    const { result } = renderHook(() => usePie(one));
    await waitFor(() => expect(result.current.data?.count).toBe(1));
    server.answer = () => [500, { code: 'Busy' }];
    // The extra 50 ms leave room for a hasty repetition, which would raise the count below to
    // three.
    await act(() => result.current.refresh().then(() => delay(50)));
    expect(sent(usePie)).toBe(2);
    expect(result.current).toMatchObject({ data: { count: 1 }, error: { type: 'unknown', statusCode: 500, info: { code: 'Busy' } } });
    // A failure isn't kept like an answer: although there is still data of the same age, an
    // execution asks the service again.
    await act(() => expect(usePie.execute(one)).resolves.toEqual({ ok: false, error: expect.objectContaining({ statusCode: 500 }) }));
    expect(sent(usePie)).toBe(3);
    server.answer = answerNext;
    await act(() => result.current.refresh());
    expect(result.current).toMatchObject({ data: { count: 2 }, error: null });
  });

  describe('a failure is no end', () => {
    // Here `setTimeout` is faked as well, so the wait before a repetition can be skipped.
    beforeEach(() => jest.useFakeTimers({ doNotFake: ['Date', 'performance', 'setImmediate', 'nextTick', 'queueMicrotask'] }));
    afterEach(() => jest.useRealTimers());
    const waitLonger = () => act(() => jest.advanceTimersByTimeAsync(6 * Time.SECOND));

    // A 500 may pass, so a second request follows. A 404 is a decision and would be the same
    // again.
    test.each([
      [500, 2],
      [404, 1],
    ])('a hook on display asks again, unless it is refused (%i)', async (statusCode, count) => {
      const usePie = declare(`failing-${statusCode}`);
      server.answer = () => [statusCode, { code: 'Busy' }];
      const { result } = renderHook(() => usePie(one));
      await waitFor(() => expect(result.current.error).not.toBeNull());
      // Set before the time is moved, so that a repetition would succeed.
      server.answer = answerNext;
      await waitLonger();
      await waitFor(() => expect(result.current.isLoading).toBe(false));
      expect(sent(usePie)).toBe(count);
    });

    test('what a log-in read without a hook is read again', async () => {
      const usePie = declare('failing-behind');
      server.answer = () => [503];
      await usePie.execute(one);
      // Stands in for the moment at which such a read is taken up again. It isn't awaited, because
      // the faked timers move only in `waitLonger`.
      void repeatFailedReads(Date.now());
      server.answer = answerNext;
      await waitLonger();
      await waitFor(() => expect(usePie.getData(one)).toMatchObject({ count: 1 }));
    });
  });

  test('is asked again at growing distances by a screen that takes its content away while it loads', async () => {
    const usePie = declare('remounted');
    server.answer = () => [500, { code: 'Busy' }];
    const first = renderHook(() => usePie(one));
    await waitFor(() => expect(first.result.current.error).not.toBeNull());
    first.unmount();
    // Mounts twenty times, five milliseconds apart, like a screen that swaps its content for a
    // spinner. Each new hook must show the known failure in its first draw and not ask at once, or
    // the failure would turn into an endless loop of requests.
    for (let count = 0; count < 20; count++) {
      const { result, unmount } = renderHook(() => usePie(one));
      expect(result.current).toMatchObject({ error: { statusCode: 500 }, isLoadingWithNoData: false });
      await act(() => delay(5));
      unmount();
    }
    expect(sent(usePie)).toBe(1);

    server.answer = answerNext;
    const { result } = renderHook(() => usePie(one));
    // Mounted for longer, the hook does ask again by itself once the distance has passed.
    await waitFor(() => expect(result.current).toMatchObject({ data: { count: 1 }, error: null }));
    expect(sent(usePie)).toBe(2);
  });

  test.each<[string, (usePie: UsePie, refresh: () => Promise<void>) => void]>([
    ['a press', (_usePie, refresh) => void refresh()],
    ['an invalidation', (usePie) => usePie.invalidate(one)],
  ])('shows why there is nothing until the next try has ended: %s', async (name, tryAgain) => {
    const usePie = declare(`tried-again-by-${name.replace(' ', '-')}`);
    server.answer = () => [500, { code: 'Busy' }];
    const { result } = renderHook(() => usePie(one));
    await waitFor(() => expect(result.current.error).not.toBeNull());
    // Holds the next try open, so that the state during it can be looked at.
    const answers = holdAnswers();
    act(() => tryAgain(usePie, result.current.refresh));
    await answers.waitFor(1);
    // Loading and error at the same time: the explanation stays on the screen until there is
    // something better to show.
    expect(result.current).toMatchObject({ error: { statusCode: 500 }, isLoading: true, isLoadingWithNoData: false });
    answers.release();
    await waitFor(() => expect(result.current).toMatchObject({ data: { count: 1 }, error: null, isLoading: false }));
  });

  test('never takes for a first load what its store gets after a failure', async () => {
    const useCount = createAppStore('what an answer is written to', () => 0);
    // The store is written by the answer itself, which can draw the component before or after the
    // query's own change does.
    const usePie = declare('tried-again-for-a-store', { writeTo: (pie) => useCount.setState(pie.count, true) });
    server.answer = () => [500, { code: 'Busy' }];
    const drawn: boolean[] = [];
    const { result } = renderHook(() => {
      const pie = usePie(one);
      // Records each draw, because the state to be excluded would last for a single one and be
      // gone by the time of the check.
      drawn.push(pie.isLoadingWithNoData);
      return { ...pie, count: useCount() };
    });
    await waitFor(() => expect(result.current.error).not.toBeNull());
    // The first load did set the flag, rightly; only the draws from here on count.
    drawn.length = 0;
    server.answer = answerNext;
    act(() => void result.current.refresh());
    await waitFor(() => expect(result.current).toMatchObject({ data: { count: 1 }, count: 1, error: null }));
    expect(drawn).not.toContain(true);
  });

  test('tells an empty answer from none', async () => {
    const useOrder = createUseEndpoint({
      endpoint: { route: { name: 'getOrder', method: 'GET', path: '/order', payload: {}, response: PieSchema.optional() } },
    });
    // A 200 without a body, which the optional schema accepts.
    server.answer = () => [200];
    const { result } = renderHook(() => {
      const query = useOrder({});
      return { ...query, ...useWaitUntilEndpointHasResponse(query) };
    });
    expect(result.current.isLoadingWithNoData).toBe(true);
    await act(() => expect(result.current.waitForResponse()).resolves.toEqual({ ok: true, data: null }));
    // The data is null before and after, so `isLoadingWithNoData` is what tells the two apart.
    expect(result.current).toMatchObject({ data: null, isLoadingWithNoData: false });
  });

  test('lets an action wait for the first answer, not for a refresh', async () => {
    const usePie = declare('awaited');
    const answers = holdAnswers();
    const { result } = renderHook(() => {
      const query = usePie(one);
      return { query, ...useWaitUntilEndpointHasResponse(query) };
    });
    let answer: Promise<unknown> | undefined;
    // Keeps the promise without awaiting it: it can't settle until the held answer is released.
    act(() => void (answer = result.current.waitForResponse()));
    expect(result.current.isLoading).toBe(true);
    await answers.waitFor(1);
    answers.release();
    await act(() => expect(answer).resolves.toMatchObject({ ok: true, data: { count: 1 } }));

    const next = holdAnswers();
    act(() => void result.current.query.refresh());
    // Settles although the refresh is still held, since an answer is already there; `isLoading` of
    // the wait stays false while that of the query is true.
    await expect(result.current.waitForResponse()).resolves.toMatchObject({ ok: true, data: { count: 1 } });
    expect(result.current).toMatchObject({ query: { isLoading: true }, isLoading: false });
    await next.waitFor(1);
    // Lets the refresh finish, so that no request is left open behind the test.
    next.release();
  });

  test('asks anew for what failed before an action needed it', async () => {
    const usePie = declare('failed-before');
    server.answer = () => [500];
    const { result } = renderHook(() => {
      const query = usePie(one);
      return { query, ...useWaitUntilEndpointHasResponse(query) };
    });
    await waitFor(() => expect(result.current.query.error).not.toBeNull());
    // The known error isn't simply handed back: the action causes a new request, which fails this
    // time. The next call shows the same with a success.
    await act(() => expect(result.current.waitForResponse()).resolves.toMatchObject({ ok: false, error: { statusCode: 500 } }));
    server.answer = () => [200, { count: 1 }];
    await act(() => expect(result.current.waitForResponse()).resolves.toMatchObject({ ok: true, data: { count: 1 } }));
  });

  test('ends the wait for an answer with its screen', async () => {
    const usePie = declare('left');
    const answers = holdAnswers();
    const { result, unmount } = renderHook(() => useWaitUntilEndpointHasResponse(usePie(one)));
    let answer: Promise<unknown> | undefined;
    act(() => void (answer = result.current.waitForResponse()));
    await answers.waitFor(1);
    unmount();
    // The promise settles at once, with the server's answer still held, so code that awaits it
    // doesn't hang after its screen has gone.
    await expect(answer).resolves.toMatchObject({ ok: false, error: { type: 'cancelled' } });
    answers.release();
  });

  test('selects from the data, and shows what fails there as its error', async () => {
    const usePie = declare('selected');
    // Returns a new function for each draw, as an inline selector does; the hook must cope with
    // that.
    const select = (id: number) => (pie: { count: number }) => {
      if (id === 2) throw new Error('No such slice');
      return pie.count * 10;
    };
    const { result, rerender } = renderHook(({ id }) => usePie(one, { select: select(id) }), { initialProps: { id: 1 } });
    await waitFor(() => expect(result.current.data).toBe(10));
    rerender({ id: 2 });
    // The failure is caught and shown as an error instead of breaking the draw. No data is given,
    // although the cache still has the pie.
    expect(result.current).toMatchObject({ data: null, error: { type: 'unknown', info: { message: 'No such slice' } } });
  });

  test('shows the previous payload meanwhile, but never another account', async () => {
    const usePie = declare('previous', { options: { keepPreviousPayloadData: true } });
    const { result, rerender } = renderHook(({ payload }) => usePie(payload), { initialProps: { payload: one } });
    await waitFor(() => expect(result.current.data?.count).toBe(1));
    const answers = holdAnswers();
    rerender({ payload: two });
    // The old data covers the gap, so the screen isn't taken for an empty one although a request
    // is under way.
    expect(result.current).toMatchObject({ data: { count: 1 }, isLoading: true, isLoadingWithNoData: false });
    await answers.waitFor(1);
    act(() => void changeSession({ customerId: 1, accountId: 12 }));
    // The previous data belonged to account 11, so the wait for the new account starts with
    // nothing on display.
    expect(result.current).toMatchObject({ data: null, isLoadingWithNoData: true });
    // One held for the old account and one that was asked for the new.
    await answers.waitFor(2);
    answers.release();
    await waitFor(() => expect(result.current.data).not.toBeNull());
  });

  test('shows a failure, not the previous payload, while it is tried again', async () => {
    const usePie = declare('previous-failed', { options: { keepPreviousPayloadData: true } });
    const { result, rerender } = renderHook(({ payload }) => usePie(payload), { initialProps: { payload: one } });
    await waitFor(() => expect(result.current.data?.count).toBe(1));
    server.answer = () => [500, { code: 'Busy' }];
    rerender({ payload: two });
    await waitFor(() => expect(result.current).toMatchObject({ data: null, error: { statusCode: 500 } }));
    server.answer = answerNext;
    const answers = holdAnswers();
    act(() => void result.current.refresh());
    await answers.waitFor(1);
    // The setting would allow the first payload's data here, but that would hide that the second
    // one has failed.
    expect(result.current).toMatchObject({ data: null, error: { statusCode: 500 }, isLoading: true });
    answers.release();
    await waitFor(() => expect(result.current).toMatchObject({ data: { count: 2 }, error: null }));
  });

  test('shows the persisted answer until the fresh one is there', async () => {
    const usePie = declare('persisted', { persistence: { key: () => accountId }, options: { staleAfterMs: 'never' } });
    await usePie.execute(one);
    // Empties the memory, while the key still leads to the stored answer, much as after a new
    // start of the app.
    changeSession({ customerId: 1, accountId: 12 });
    const { result } = renderHook(() => usePie(one));
    // The stored answer is there in the first draw and marked as such. Even with 'never' it
    // doesn't count as fresh, so a request follows.
    expect(result.current).toMatchObject({ data: { count: 1 }, isLoadingWithPersistedData: true, isLoadingWithNoData: false });
    await waitFor(() => expect(result.current).toMatchObject({ data: { count: 2 }, isLoadingWithPersistedData: false }));
    // Not awaited: the check after the log-out expects the stored answer to be out of reach
    // already.
    void deletePersistedAnswers();
    act(() => void changeSession({ customerId: null, accountId: null }));
    expect(usePie.getData(one)).toBeNull();
  });

  test('refuses a payload that does not fit, without a request', async () => {
    const usePie = declare('refused');
    // The cast gets a text past the type checker, as wrong data could at run time; the schema
    // wants a number.
    const { result } = renderHook(() => usePie({ path: { id: 'one' as never } }));
    await waitFor(() => expect(result.current.error).toMatchObject({ type: 'unknown', info: { code: 'InvalidRequest' } }));
    expect(sent(usePie)).toBe(0);
  });
});

test('a fetch is a step of the given trace', async () => {
  const usePie = declare('traced', { options: { tracing: { samplingRate: 0.5 } } });
  const step = { child: jest.fn(), addData: jest.fn(), updateName: jest.fn(), finish: jest.fn() };
  // The trace has its own `child`, which returns the shared step. What happens to the step can
  // thus be told from what is asked of the trace.
  const trace = { ...step, child: jest.fn(() => step) };
  server.answer = () => [404, { code: 'NoPie' }];
  await usePie.execute(one, { tracingTransaction: trace });
  // The step is named after the route, and its sampling rate comes from the endpoint's options,
  // not from the call.
  expect(trace.child.mock.calls).toEqual([['endpoint/getPie', { samplingRate: 0.5, data: { payload: one } }]]);
  expect(step.addData).toHaveBeenCalledWith({ error: expect.stringContaining('NoPie') });
  // A failed fetch still has to finish its step, here marked as an error, or the trace would be
  // left with an open part.
  expect(step.finish).toHaveBeenCalledWith('error');
});
