import { getReduxState } from '@/core/centralStore/centralStore';
import { pause, put, take } from '@/core/centralStore/effects';
import type { FlowStepId } from './flowDefinitions';
import { flowsSlice, selectOpenFlow } from './flowsSlice';

// Workflows that a step starts detached, once what it sent has succeeded: when the next step has come on screen, they take
// steps from the way back. They end with that push, or when it doesn't come.

const { deleteAllStepsExcept, deleteSteps, popStep, pushStep, resetState, stepStayed } = flowsSlice.actions;

/** Until the next screen has covered the last. */
const ANIMATION = 350;

function* waitForPush({ orPop = false, orStay = false, waitForAnimation = true } = {}) {
  const run = getReduxState(selectOpenFlow)?.sessionId;
  const { type } = yield* take(pushStep, resetState, stepStayed, ...(orPop ? [popStep] : []));
  if (type === resetState.type || (type === stepStayed.type && !orStay)) return false;
  if (waitForAnimation && type !== stepStayed.type) yield* pause(ANIMATION);
  // The next run may have begun by then, with the same step.
  return run !== undefined && getReduxState(selectOpenFlow)?.sessionId === run;
}

/** Also when the next step can't be had, and the customer stays: what they change further back would be sent by nobody. */
export const removeAllButLastStepFromGraphPathAfterNextPush = (preserveStateAndOutput = true, waitForAnimation = true) =>
  function* trim() {
    if (!(yield* waitForPush({ orStay: true, waitForAnimation }))) return;
    const top = getReduxState(selectOpenFlow)?.graphPath.at(-1);
    if (top) yield* put(deleteAllStepsExcept({ steps: [top.step], preserveStateAndOutput }));
  };

/** @public */
export const removeAllStepsFromGraphPathExceptStepsAfterNextPush = (steps: readonly FlowStepId[], preserveStateAndOutput = true) =>
  function* trim() {
    if (yield* waitForPush()) yield* put(deleteAllStepsExcept({ steps, preserveStateAndOutput }));
  };

export const removeStepsFromGraphPathAfterNextPush = (steps: readonly FlowStepId[], preserveStateAndOutput = true) =>
  function* trim() {
    if (yield* waitForPush({ orPop: true })) yield* put(deleteSteps({ steps, preserveStateAndOutput }));
  };

/** After what can't be undone: nothing leads back from the next step. */
export const setCannotGoBackFromStepAfterNextPush = removeAllButLastStepFromGraphPathAfterNextPush();
