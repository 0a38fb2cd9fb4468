/*
 * Builds the Redux store from the slices and workflows of the first features, and lets others join
 * while it runs. Plain slices keep their state through session resets, while account and customer
 * slices are emptied by them. `createCentralStore` has to run first: it sets the `join` that
 * `joinCentralStore` calls, and the two share the reducer map through it.
 */
import { type EnhancedStore, type Reducer, type UnknownAction, combineReducers, configureStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { all, spawn } from 'redux-saga/effects';
import { logException } from '@/core/analytics/crashReporter';
import { onAccountReset, onCustomerReset } from '@/core/util/session';
import { setCentralStore } from './centralStore';
import { cancelAccountTasks } from './createWorkflow';
import type { Feature, RegisteredSlice } from './feature';
import { setWorkflowRunner } from './waitForAction';

const accountReset = 'session/accountReset';
const customerReset = 'session/customerReset';

/**
 * The default `empty` gives `undefined`, which makes a slice's reducer start from its initial
 * state. A slice with its own `empty` can carry something over from the old state.
 */
const emptiedBy =
  (resetType: string) =>
  ({ name, reducer, empty = () => undefined }: RegisteredSlice): [string, Reducer] => [
    name,
    (state, action: UnknownAction) => reducer(action.type === resetType ? empty(state as never) : state, action),
  ];

const collectReducers = (features: readonly Feature[]): Record<string, Reducer> =>
  Object.fromEntries([
    ...features.flatMap(({ slices = [] }) => slices).map(({ name, reducer }): [string, Reducer] => [name, reducer]),
    ...features.flatMap(({ accountSlices = [] }) => accountSlices).map(emptiedBy(accountReset)),
    ...features.flatMap(({ customerSlices = [] }) => customerSlices).map(emptiedBy(customerReset)),
  ]);

let join: (features: readonly Feature[]) => void;

/** Built once, at start, from what the first features give. */
export function createCentralStore(...features: readonly Feature[]): EnhancedStore {
  let reducers = collectReducers(features);
  const runner = createSagaMiddleware({ onError: (error, { sagaStack }) => logException(error, { data: { sagaStack } }) });
  const store: EnhancedStore = configureStore({
    reducer: combineReducers(reducers),
    // The library's own checks walk the whole state at every action.
    middleware: () => [runner] as never,
    // Passwords travel in actions: none is recorded.
    devTools: false,
  });
  setCentralStore(store);
  setWorkflowRunner(runner.run);
  onAccountReset(() => {
    // What still runs would write into the emptied slices.
    cancelAccountTasks();
    store.dispatch({ type: accountReset });
  });
  onCustomerReset(() => {
    cancelAccountTasks();
    store.dispatch({ type: customerReset });
  });
  const runWorkflows = (given: readonly Feature[]) =>
    runner.run(function* root() {
      // `spawn` detaches each workflow, so one that fails ends neither the others nor the root.
      yield all(given.flatMap(({ workflows = [] }) => workflows).map((workflow) => spawn(workflow)));
    });
  runWorkflows(features);
  join = (others) => {
    // The earlier reducers stay in the map, because `combineReducers` drops the state of a key it
    // no longer knows. The reducer is replaced before the workflows start, so they find their
    // slices filled.
    reducers = { ...reducers, ...collectReducers(others) };
    store.replaceReducer(combineReducers(reducers));
    runWorkflows(others);
  };
  return store;
}

/** For features that are loaded later. */
export const joinCentralStore = (...features: readonly Feature[]): void => join(features);
