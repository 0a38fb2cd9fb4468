/*
 * Runs workflows against a central store and checks what is left after a worker has failed and
 * after a handler has been cancelled. Both tests drive the same slice through `dispatch`, and the
 * store has to be created first, since that starts the watchers.
 */
import { createSlice } from '@reduxjs/toolkit';
import { dispatch, getReduxState } from './centralStore';
import { createCentralStore } from './createCentralStore';
import { createWorkflow } from './createWorkflow';
import { pause, takeEveryUpdate, underLoader } from './effects';
import { createLoader, loadersSlice, selectIsLoading } from './loaders';

/**
 * `touch` returns no new state, so it wakes a watcher without changing the amount.
 */
const ticket = createSlice({
  name: 'ticket',
  initialState: { amount: 1 },
  reducers: { setAmount: (_, { payload }: { payload: number }) => ({ amount: payload }), touch() {} },
  selectors: { selectAmount: ({ amount }) => amount },
});
const { setAmount, touch } = ticket.actions;

test('a worker runs when the value has changed, and one that fails keeps none from it', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const seen: unknown[] = [];
  const work = (amount: number, previous: number, { type }: { type: string }) => {
    seen.push([previous, amount, type]);
    if (amount === 2) throw new Error('unlucky');
  };
  createCentralStore({ slices: [ticket], workflows: [() => takeEveryUpdate([setAmount, touch], ticket.selectors.selectAmount, work)] });
  // The amount starts at 1, so `setAmount(1)` and both `touch()` calls run no worker. The worker
  // throws at 2, yet 3 still arrives with 2 as its previous value.
  for (const action of [setAmount(1), touch(), setAmount(2), touch(), setAmount(3)]) dispatch(action);
  expect(seen).toEqual([
    [1, 2, setAmount.type],
    [2, 3, setAmount.type],
  ]);
});

test('a workflow that is cancelled under its loader goes no further', async () => {
  const ended: number[] = [];
  const loader = createLoader('work');
  function* work({ payload }: { payload: number }) {
    yield* underLoader(loader, () => pause(10));
    ended.push(payload);
  }
  const workflow = createWorkflow({ on: setAmount, policy: 'latest', load: async () => work });
  createCentralStore({ slices: [ticket, loadersSlice], workflows: [workflow] });
  for (const amount of [1, 2]) {
    dispatch(setAmount(amount));
    // Lets the promise of `load` resolve, so that the first handler is already pausing under its
    // loader when 2 cancels it.
    await Promise.resolve().then(() => {});
  }
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect([ended, getReduxState(selectIsLoading(loader))]).toEqual([[2], false]);
});
