import type { Action, PayloadAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import * as effects from 'redux-saga/effects';
import { type Selector, dispatch } from './centralStore';
import { RUN, type Run, type TriggeredBy } from './createWorkflow';
import { type LoaderId, loadersSlice } from './loaders';

// The workflow runner's effects with the types of their results: `const account = yield* select(selectAccount)`.

/** What a step yields, and is given for it, is the runner's business. */
export type Step<Result> = Generator<unknown, Result, unknown>;
/** What a called function comes to: the result of its workflow, its promise, or itself. */
type Outcome<Value> = Value extends Generator<unknown, infer Result, never> ? Result : Awaited<Value>;

export function* call<Args extends unknown[], Value>(callee: (...args: Args) => Value, ...args: Args): Step<Outcome<Value>> {
  return (yield effects.call(callee as (...args: unknown[]) => unknown, ...args)) as Outcome<Value>;
}

export function* select<Selected>(selector: Selector<Selected>): Step<Selected> {
  return (yield effects.select(selector as (state: unknown) => Selected)) as Selected;
}

export function* put(action: Action): Step<void> {
  yield effects.put(action);
}

/** Starts a child that ends with its parent, however that ends; one that fails ends the parent. */
export function* fork<Args extends unknown[]>(callee: (...args: Args) => unknown, ...args: Args): Step<Task> {
  return (yield effects.fork(callee as (...args: unknown[]) => unknown, ...args)) as Task;
}

export function* cancel(task: Task): Step<void> {
  yield effects.cancel(task);
}

export function* pause(milliseconds: number): Step<void> {
  yield effects.delay(milliseconds);
}

/** The next of these actions. */
export function* take<const Triggers extends readonly { type: string; match: (action: never) => boolean }[]>(
  ...triggers: Triggers
): Step<TriggeredBy<Triggers>> {
  return (yield effects.take(triggers.map(({ type }) => type))) as TriggeredBy<Triggers>;
}

/** Runs steps side by side until the first has ended, and cancels the others: `{ answer }` or `{ isTooLate }`. */
export function* race<Steps extends Record<string, Step<unknown>>>(
  steps: Steps,
): Step<{ [Name in keyof Steps]?: Steps[Name] extends Step<infer Result> ? Result : never }> {
  return (yield effects.race(steps as never)) as never;
}

/** Shows the operation as running until its steps have ended, failed or been cancelled. */
export function* underLoader<Result>(id: LoaderId, work: () => Step<Result>): Step<Result> {
  const run = (yield effects.getContext(RUN)) as Run | undefined;
  yield* put(loadersSlice.actions.startLoading(id));
  try {
    return yield* work();
  } finally {
    if (run) run.isOpening = false;
    // No step: after one in here, whoever called this with `yield*` would go on though cancelled.
    dispatch(loadersSlice.actions.stopLoading(id));
  }
}

/** Starts a child that neither fails nor is cancelled with its parent. */
export function* spawn<Args extends unknown[]>(callee: (...args: Args) => unknown, ...args: Args): Step<Task> {
  return (yield effects.spawn(callee as (...args: unknown[]) => unknown, ...args)) as Task;
}

/** Runs steps side by side; one that fails cancels the others. */
export function* all<const Steps extends readonly Step<unknown>[]>(
  steps: Steps,
): Step<{ -readonly [Index in keyof Steps]: Steps[Index] extends Step<infer Result> ? Result : never }> {
  return (yield effects.all(steps as never)) as never;
}

/** @public */
export function* takeLatest<Payload>(
  creator: { type: string; match: (action: Action) => action is PayloadAction<Payload> },
  handler: (action: PayloadAction<Payload>) => unknown,
): Step<Task> {
  return (yield effects.takeLatest(creator.type, handler as never)) as Task;
}

/**
 * After each of these actions, runs the worker if the selected value is no longer the one before. Earlier runs go on, and a
 * failure of one ends nothing else.
 */
export function* takeEveryUpdate<Selected>(
  actions: readonly { type: string }[],
  selector: Selector<Selected>,
  worker: (value: Selected, previous: Selected, action: Action) => unknown,
): Step<never> {
  let previous = yield* select(selector);
  for (;;) {
    const action = (yield effects.take(actions.map(({ type }) => type))) as Action;
    const value = yield* select(selector);
    if (value !== previous) yield* spawn(worker, value, previous, action);
    previous = value;
  }
}
