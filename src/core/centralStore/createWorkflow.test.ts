/*
 * Runs workflows in a real central store under fake timers. It covers how each policy treats a
 * repeated trigger, how a delay waits for quiet, what becomes of a press when the customer leaves,
 * and what shows while a handler's code loads or fails to. The cases wait for set spans and then
 * look at what the handlers have noted, so the lengths of the delays decide the results.
 */
import { createAction, createSlice } from '@reduxjs/toolkit';
import { runPress } from '@/core/ui/pressAction';
import { changeSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress, continuePress, getIsPressTooLate, useIsPressCovered } from '@/core/util/unansweredPresses';
import { dispatch } from './centralStore';
import { createCentralStore } from './createCentralStore';
import { createWorkflow, setMissingHandlerReaction } from './createWorkflow';
import { call, pause, underLoader } from './effects';
import { createLoader, loadersSlice } from './loaders';

type Order = { pie: string; run: number };

const policies = ['latest', 'latest-other', 'latest-per-id', 'first-only', 'every'] as const;
/**
 * The policy's name serves as the action type too, so each policy has a trigger of its own.
 */
const triggers = policies.map((policy) => ({ policy, on: createAction<Order>(policy) }));
const seen: string[] = [];

const workflows = triggers.map(({ policy, on }) =>
  createWorkflow({
    on,
    policy,
    // Runs for the same pie count as the same thing to the policies that compare ids.
    getId: ({ payload }) => payload.pie,
    load: async () =>
      function* handle({ payload }) {
        // Thrown before the delay, so the unlucky run notes nothing and is over when the next
        // trigger comes.
        if (payload.run === 13) throw new Error('unlucky');
        yield delay(20);
        seen.push(`${policy} ${payload.pie}${payload.run}`);
      },
  }),
);

// A clock of its own: on a busy machine real milliseconds change the order of what is seen.
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const slice = createSlice({ name: 'empty', initialState: null, reducers: {} });

test('each policy answers a trigger that comes again, and survives a handler that throws', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  createCentralStore({ slices: [slice], workflows });
  const runs: Order[] = [
    { pie: 'x', run: 13 },
    { pie: 'a', run: 1 },
    { pie: 'b', run: 2 },
    { pie: 'a', run: 3 },
  ];
  for (const { on } of triggers) {
    dispatch(on(runs[0] as Order));
    // Enough for the handler to load and throw, so that the runs after it show whether the
    // workflow is still listening.
    await pass(5);
    for (const run of runs.slice(1)) {
      dispatch(on(run));
      await pass(2);
    }
  }
  await pass(40);
  // The runs a1, b2 and a3 start 2 ms apart and take 20 ms, so they overlap. `latest` keeps the
  // last, and so does `latest-other`, as the pie changes each time. `latest-per-id` lets a3
  // replace a1 but not b2, `first-only` ignores all after a1, and `every` finishes the three.
  expect(seen).toEqual([
    'latest a3',
    'latest-other a3',
    'latest-per-id b2',
    'latest-per-id a3',
    'first-only a1',
    'every a1',
    'every b2',
    'every a3',
  ]);

  seen.length = 0;
  for (const { on } of triggers) dispatch(on({ pie: 'a', run: 1 }));
  await pass(5);
  // Comes 5 ms into handlers that need 20, so the session change must have cancelled them all for
  // nothing to be seen.
  changeSession({ customerId: 1, accountId: 1 });
  await pass(40);
  expect(seen).toEqual([]);
});

test('with a delay it starts once it is quiet, with the last trigger, and a later one still ends it', async () => {
  const type = createAction<string>('type');
  const done: string[] = [];
  const load = async () =>
    function* ({ payload }: { payload: string }) {
      done.push(`asks ${payload}`);
      yield delay(100);
      done.push(`has ${payload}`);
    };
  createCentralStore({ slices: [slice], workflows: [createWorkflow({ on: type, policy: 'latest', delay: 250, load })] });
  for (const [text, wait] of [
    ['1', 200],
    ['12', 200],
    ['123', 260],
    ['12', 240],
    ['1', 400],
  ] as const) {
    dispatch(type(text));
    await pass(wait);
  }
  // The pauses of 200 ms are too short, so the first question is for `123`, after 250. The next
  // trigger comes 10 ms later and ends it before its 100 ms are over. `12` has only 240 ms, and
  // `1` gets enough time both to ask and to finish.
  expect(done).toEqual(['asks 123', 'asks 1', 'has 1']);
});

test('a second press for the same thing doesn’t start it over, one for another does', async () => {
  const open = createAction<number>('open');
  const started: number[] = [];
  const load = async () =>
    function* ({ payload }: { payload: number }) {
      started.push(payload);
      // The loader is up for the first 30 ms only, while the handler goes on for another second.
      yield* underLoader(createLoader('open'), () => pause(30));
      // What it has opened may be closing when the next press comes.
      yield delay(1000);
    };
  createCentralStore({ slices: [slice, loadersSlice], workflows: [createWorkflow({ on: open, policy: 'latest-other', load })] });
  // Every press is followed by 3 ms except the fourth, which has 60. The second and fourth presses
  // repeat what is still loading and are ignored. By the fifth the loader has closed, so 2 starts
  // again although its first handler is still running.
  for (const [thing, wait] of [1, 1, 2, 2, 2].map((next, index) => [next, index === 3 ? 60 : 3] as const)) {
    dispatch(open(thing));
    await pass(wait);
  }
  expect(started).toEqual([1, 2, 2]);
});

test('what a press opens is given up once the customer has left, but not when it has opened', async () => {
  const open = createAction('open');
  const done: string[] = [];
  const load = async () =>
    function* () {
      yield* underLoader(createLoader('open'), () => pause(30));
      done.push('opened');
      yield delay(30);
      done.push('closed');
    };
  createCentralStore({ slices: [slice, loadersSlice], workflows: [createWorkflow({ on: open, policy: 'latest-other', load })] });
  // The customer leaves after 10 ms, under the loader, and then after 40, when it has opened. The
  // first round therefore notes nothing but the dash, while the second still runs to `closed`.
  for (const wait of [10, 40]) {
    asPress(() => dispatch(open()));
    await pass(wait);
    asPress(abandonPresses);
    await pass(100);
    done.push('-');
  }
  expect(done).toEqual(['-', 'opened', 'closed', '-']);
});

test('what it asks for first opens nothing either, though its code had to load', async () => {
  const open = createAction('open');
  const told: boolean[] = [];
  const ask = async () => {
    // Keeps the press going over the wait, so that afterwards the code can ask whether it has
    // become too late.
    await continuePress(delay(30));
    told.push(!getIsPressTooLate());
  };
  const load = async () =>
    function* () {
      yield* call(ask);
    };
  createCentralStore({ slices: [slice], workflows: [createWorkflow({ on: open, policy: 'latest-other', load })] });
  // The first round stays on the screen and the second leaves after 10 of the 30 ms, hence `true`
  // and then `false`.
  for (const leave of [() => {}, () => asPress(abandonPresses)]) {
    asPress(() => dispatch(open()));
    await pass(10);
    leave();
    await pass(100);
  }
  expect(told).toEqual([true, false]);
});

test.each(['latest-other', 'latest'] as const)('a press shows that it waits for the code of what it starts: %s', async (policy) => {
  const start = createAction('start-slowly');
  // The code takes 2000 ms to come and its handler does nothing, so what covers the press can only
  // be the loading.
  const load = () => delay(2000).then(() => function* () {});
  createCentralStore({ slices: [slice], workflows: [createWorkflow({ on: start, policy, load })] });
  runPress(() => void dispatch(start()));
  await pass(1000);
  expect(useIsPressCovered.getState()).toBe(true);
  await pass(1000);
  expect(useIsPressCovered.getState()).toBe(false);
  // Dispatched outside `runPress` this time, which is where the two policies differ.
  dispatch(start());
  await pass(1000);
  // Only what opens something is sure to come from a press.
  expect(useIsPressCovered.getState()).toBe(policy === 'latest-other');
  // Lets the second load come to its end before the next case.
  await pass(1000);
});

test('a handler whose script doesn’t come is explained, as a press must not just do nothing, but not what nobody asked for', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const explain = jest.fn();
  // Takes the place of the reaction to a handler that can't be loaded, so its calls can be
  // counted.
  setMissingHandlerReaction(explain);
  const press = createAction('press');
  const load = async () => {
    throw Object.assign(new Error('offline'), { name: 'AsyncRequireError' });
  };
  const passBy = createAction('pass-by');
  createCentralStore({
    slices: [slice],
    workflows: [
      createWorkflow({ on: press, policy: 'first-only', load }),
      createWorkflow({ on: passBy, policy: 'first-only', isUnasked: true, load }),
    ],
  });
  // Both loads fail in the same way, and only the one without `isUnasked` is explained, hence a
  // single call.
  dispatch(press());
  dispatch(passBy());
  await pass(5);
  expect(explain).toHaveBeenCalledTimes(1);
});
