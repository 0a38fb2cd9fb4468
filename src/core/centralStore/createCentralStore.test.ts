/*
 * Checks that a slice and a workflow which join after the store was built work beside the first
 * slice, and that a session change empties both slices.
 */
import { createSlice } from '@reduxjs/toolkit';
import { changeSession } from '@/core/util/session';
import { dispatch, getReduxState } from './centralStore';
import { createCentralStore, joinCentralStore } from './createCentralStore';
import { createWorkflow } from './createWorkflow';

const createCounter = <Name extends string>(name: Name) =>
  createSlice({ name, initialState: 0, reducers: { add: (count) => count + 1 }, selectors: { selectCount: (count) => count } });

test('a feature that joins later works like the first ones, and leaves what they hold', async () => {
  const [first, later] = [createCounter('first'), createCounter('later')];
  const handler = jest.fn();
  createCentralStore({ accountSlices: [first] });
  dispatch(first.actions.add());
  joinCentralStore({
    accountSlices: [later],
    workflows: [createWorkflow({ on: later.actions.add, policy: 'every', scope: 'app', load: async () => handler })],
  });
  dispatch(later.actions.add());
  const getCounts = () => [getReduxState(first.selectors.selectCount), getReduxState(later.selectors.selectCount)];
  expect(getCounts()).toEqual([1, 1]);
  // The counts are there at once, but the handler comes from an async `load`, so it needs a turn
  // of the event loop.
  await new Promise((resolve) => setTimeout(resolve));
  expect(handler).toHaveBeenCalledTimes(1);

  // Both are account slices without an `empty` of their own, so they fall back to 0.
  changeSession({ customerId: 1, accountId: 2 });
  expect(getCounts()).toEqual([0, 0]);
});
