import type { Action } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { take } from 'redux-saga/effects';

let run: ((workflow: () => Generator) => Task) | undefined;

export const setWorkflowRunner = (next: typeof run): void => void (run = next);

type Creator = { type: string };

/** The next action of one of these kinds, for code that isn't a workflow itself. */
export function waitForAction(...creators: readonly Creator[]): Promise<Action> {
  if (!run) throw new Error('The central store is built before anything waits for its actions');
  const task = run(function* () {
    return (yield take(creators.map((creator) => creator.type))) as Action;
  });
  return task.toPromise() as Promise<Action>;
}
