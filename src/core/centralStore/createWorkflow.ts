import type { Action } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { call, cancel, fork, take } from 'redux-saga/effects';
import { logException } from '@/core/analytics/crashReporter';
import { onAccountReset } from '@/core/util/session';

type Trigger<Triggered extends Action> = { type: string; match: (action: Action) => action is Triggered };

/**
 * What happens when the trigger comes again while its handler runs:
 * - "latest": the running one is cancelled;
 * - "latest-per-id": the same among actions of one id (`getId`): one pie, post or alert;
 * - "first-only": the new one is dropped, as befits whatever sends money, orders or forms;
 * - "every": they run side by side.
 */
type Policy = 'latest' | 'latest-per-id' | 'first-only' | 'every';

type Options<Triggered extends Action> = {
  on: Trigger<Triggered> | readonly Trigger<Triggered>[];
  policy: Policy;
  getId?: (action: Triggered) => string | number;
  /** Loaded when the trigger first comes: `() => import('./workflows/placeOrder').then((module) => module.placeOrder)`. */
  load: () => Promise<(action: Triggered) => unknown>;
  /** An account's handlers are cancelled when it changes; "app" is for those that change it. */
  scope?: 'account' | 'app';
};

export type Workflow = () => Generator;

const accountTasks = new Set<Task>();

export function startCancellingAccountTasks(): void {
  onAccountReset(() => {
    for (const task of [...accountTasks]) task.cancel();
  });
}

/** A watcher for the life of the app. A handler that throws is reported, and the watcher goes on. */
export function createWorkflow<Triggered extends Action>({ on, policy, getId, load, scope = 'account' }: Options<Triggered>): Workflow {
  const triggers = [on].flat() as Trigger<Triggered>[];

  function* run(action: Triggered, onEnd: () => void) {
    try {
      const handler: (action: Triggered) => unknown = yield call(load);
      yield call(handler, action);
    } catch (error) {
      logException(error, { data: { workflow: action.type } });
    } finally {
      onEnd();
    }
  }

  return function* watch() {
    const running = new Map<string | number, Task>();
    for (;;) {
      const action: Triggered = yield take(triggers.map((trigger) => trigger.type));
      const id = policy === 'latest-per-id' ? (getId?.(action) ?? '') : '';
      const earlier = running.get(id);
      if (earlier?.isRunning()) {
        if (policy === 'first-only') continue;
        if (policy !== 'every') yield cancel(earlier);
      }
      const task: Task = yield fork(run, action, () => {
        accountTasks.delete(task);
        if (running.get(id) === task) running.delete(id);
      });
      running.set(id, task);
      if (scope === 'account') accountTasks.add(task);
    }
  };
}
