import { type EnhancedStore, type Reducer, combineReducers, configureStore } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { all, spawn } from 'redux-saga/effects';
import { logException } from '@/core/analytics/crashReporter';
import { setCentralStore } from './centralStore';
import type { Workflow } from './createWorkflow';
import { setWorkflowRunner } from './waitForAction';

export type RegisteredSlice = { name: string; reducer: Reducer };

/** Built once, at start, from what the features registered. */
export function createCentralStore({
  slices,
  workflows,
}: {
  slices: readonly RegisteredSlice[];
  workflows: readonly Workflow[];
}): EnhancedStore {
  const runner = createSagaMiddleware({ onError: (error, { sagaStack }) => logException(error, { data: { sagaStack } }) });
  const store = configureStore({
    reducer: combineReducers(Object.fromEntries(slices.map(({ name, reducer }) => [name, reducer]))),
    // The library's own checks walk the whole state at every action.
    middleware: () => [runner] as never,
    // Passwords travel in actions: none is recorded.
    devTools: false,
  });
  setCentralStore(store);
  setWorkflowRunner(runner.run);
  runner.run(function* root() {
    yield all(workflows.map((workflow) => spawn(workflow)));
  });
  return store;
}
