import type { Action } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { call, cancel, fork, setContext, take } from 'redux-saga/effects';
import { logException } from '@/core/analytics/crashReporter';
import { debounce } from '@/core/util/debounce';
import { continuePress, coverUnlessAnswered, joinPress, onPressAbandoned } from '@/core/util/unansweredPresses';
import { isMissingScript } from '@/platform/appScripts';

type Trigger = { type: string; match: (action: never) => boolean };
export type TriggeredBy<On> = On extends readonly (infer One)[]
  ? TriggeredBy<One>
  : On extends { match: (action: any) => action is infer Triggered }
    ? Triggered
    : never;

/**
 * What happens when the trigger comes again while its handler runs:
 * - "latest": the running one is cancelled;
 * - "latest-other": the same, but until the first loader of the handler has stopped, what asks for just the same again is dropped:
 *   whoever presses a second time because it takes long mustn't start it over. Until then it also ends when the customer leaves
 *   where they had pressed. For whatever a press opens;
 * - "latest-per-id": the same among actions of one id (`getId`): one pie, post or alert;
 * - "first-only": the new one is dropped, as befits whatever sends money, orders or forms;
 * - "every": they run side by side.
 */
type Policy = 'latest' | 'latest-other' | 'latest-per-id' | 'first-only' | 'every';

type Options<On, Triggered> = {
  on: On;
  policy: Policy;
  getId?: (action: Triggered) => string | number;
  /**
   * In milliseconds, for "latest" after what somebody types: a handler starts once nothing has triggered it for so long, and until
   * then another trigger costs next to nothing.
   */
  delay?: number;
  /** Nobody has pressed anything for it: without its code nothing needs to be explained. */
  isUnasked?: boolean;
} & (
  | {
      scope?: 'account';
      /**
       * Loaded when the trigger first comes: `async () => (await import('./workflows/placeOrder')).placeOrder`. A generator, which
       * can be cancelled between its steps: it is when the account changes, and when "latest" has a newer trigger.
       */
      load: () => Promise<(action: Triggered) => Generator<unknown, unknown, never>>;
    }
  | {
      /** For handlers that change the account themselves, or concern none: nothing cancels them when it changes. */
      scope: 'app';
      load: () => Promise<(action: Triggered) => unknown>;
    }
);

export type Workflow = () => Generator;

/** Of the handler that runs: what its steps find under `RUN` in their context. */
export type Run = { isOpening: boolean };
export const RUN = 'run';

/** Over once it hasn't been disturbed for so long. */
function createSilence(wait: number) {
  let end = () => {};
  const over = new Promise<void>((resolve) => (end = resolve));
  const disturb = debounce(() => end(), { wait });
  disturb();
  return { over, disturb };
}

/** What a handler is called with, which may still change while it waits. */
type Start<Triggered> = { action: Triggered; silence?: ReturnType<typeof createSilence> };

const accountTasks = new Set<Task>();

export function cancelAccountTasks(): void {
  for (const task of [...accountTasks]) task.cancel();
}

let explainMissingHandler = (): unknown => undefined;
/** A press whose handler can't be loaded must not just do nothing. */
export const setMissingHandlerReaction = (next: typeof explainMissingHandler): void => void (explainMissingHandler = next);

/** A watcher for the life of the app. A handler that throws is reported, and the watcher goes on. */
export function createWorkflow<const On extends Trigger | readonly Trigger[]>({
  on,
  policy,
  getId,
  delay,
  isUnasked = false,
  load,
  scope = 'account',
}: Options<On, TriggeredBy<On>>): Workflow {
  type Triggered = TriggeredBy<On> & Action;
  const triggers = [on].flat() as Trigger[];

  function* run(start: Start<Triggered>, state: Run, onEnd: () => void) {
    try {
      yield setContext({ [RUN]: state });
      if (start.silence) yield start.silence.over;
      start.silence = undefined;
      const loading = load();
      // The handler's own loader starts with its code: until that is here, the press would look dead.
      if (policy === 'latest-other') coverUnlessAnswered(() => loading);
      else void joinPress(loading);
      // What an opener asks for first is asked for by the press.
      const handler: (action: Triggered) => unknown = yield policy === 'latest-other' ? continuePress(loading) : loading;
      yield call(handler, start.action);
    } catch (error) {
      logException(error, { data: { workflow: start.action.type } });
      if (isMissingScript(error) && !isUnasked) explainMissingHandler();
    } finally {
      onEnd();
    }
  }

  return function* watch() {
    const running = new Map<string | number, Task>();
    let latest: (Run & { request: string }) | undefined;
    let start: Start<Triggered> | undefined;
    for (;;) {
      const action: Triggered = yield take(triggers.map((trigger) => trigger.type));
      const id = policy === 'latest-per-id' ? (getId?.(action) ?? '') : '';
      const earlier = running.get(id);
      if (earlier?.isRunning()) {
        if (start?.silence) {
          start.action = action;
          start.silence.disturb();
          continue;
        }
        if (policy === 'first-only') continue;
        if (policy === 'latest-other' && latest?.isOpening && latest.request === JSON.stringify(action)) continue;
        if (policy !== 'every') yield cancel(earlier);
      }
      const isOpener = policy === 'latest-other';
      const state: Run = { isOpening: true };
      if (isOpener) latest = Object.assign(state, { request: JSON.stringify(action) });
      const stopWaiting = isOpener ? onPressAbandoned(() => state.isOpening && task.cancel()) : undefined;
      start = { action, silence: delay === undefined ? undefined : createSilence(delay) };
      const task: Task = yield fork(run, start, state, () => {
        stopWaiting?.();
        accountTasks.delete(task);
        if (running.get(id) === task) running.delete(id);
      });
      running.set(id, task);
      if (scope === 'account') accountTasks.add(task);
    }
  };
}
