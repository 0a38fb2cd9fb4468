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

const emptiedBy =
  (resetType: string) =>
  ({ name, reducer, empty = () => undefined }: RegisteredSlice): [string, Reducer] => [
    name,
    (state, action: UnknownAction) => reducer(action.type === resetType ? empty(state as never) : state, action),
  ];

/** Built once, at start, from what the features give. */
export function createCentralStore(...features: readonly Feature[]): EnhancedStore {
  const collect = <Item>(pick: (feature: Feature) => readonly Item[] | undefined) => features.flatMap((feature) => pick(feature) ?? []);
  const reducers = [
    ...collect(({ slices }) => slices).map(({ name, reducer }): [string, Reducer] => [name, reducer]),
    ...collect(({ accountSlices }) => accountSlices).map(emptiedBy(accountReset)),
    ...collect(({ customerSlices }) => customerSlices).map(emptiedBy(customerReset)),
  ];
  const runner = createSagaMiddleware({ onError: (error, { sagaStack }) => logException(error, { data: { sagaStack } }) });
  const store: EnhancedStore = configureStore({
    reducer: combineReducers(Object.fromEntries(reducers)),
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
  runner.run(function* root() {
    yield all(collect(({ workflows }) => workflows).map((workflow) => spawn(workflow)));
  });
  return store;
}
