/*
 * Carries a flow from opening to closing with generator workflows over the central store.
 * startFlow loads the flow's behaviour and opens its state, then goTo prepares steps and pushes
 * the first that needs the customer. A confirmed step passes through complete, which stores its
 * output and names the next one for goTo. The workflows share the open flow in the store, the
 * behaviour tables that begin fills, and the set of completions under way. A run may end during a
 * wait, so the state is read anew by session id afterwards, and FlowHasGone ends a workflow
 * without a message.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { logException } from '@/core/analytics/crashReporter';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, put, take, underLoader } from '@/core/centralStore/effects';
import { loadersSlice, prepareFlowStepLoader } from '@/core/centralStore/loaders';
import { appArch } from '@/core/util/appArch';
import { handleError } from '@/store/customer/handleError';
import { type FlowStepBehaviour, FlowBehaviours, FlowStepBehaviourById } from '../flowBehaviour';
import { type FlowId, type FlowStepId, generateUniqueFlowId, getFlowDefinition } from '../flowDefinitions';
import { FlowHasGone, flowsSlice, getFlow, selectOpenFlow, readRun } from '../flowsSlice';
import type { FlowStartParams, FlowStepEntry, OpenFlowState } from '../flowState';
import { closeFlow, isFlowOnDisplay } from '../openFlow';
import { clearProgress, getSavedProgress, saveProgress } from './savedProgress';

const actions = flowsSlice.actions;

/**
 * Where the result is dropped, the call stands as a check after a wait: the run must still be
 * there before more is written to the store.
 */
const read = (sessionId: string): OpenFlowState => readRun(getReduxState(getFlow), sessionId);

const behaviourOf = ({ flow }: OpenFlowState) => {
  const behaviour = FlowBehaviours[flow];
  if (!behaviour) throw new Error(`The flow "${flow}" has no behaviour`);
  return behaviour;
};

/**
 * The table is filled by begin once the flow's code has loaded, so a step can't be looked up
 * before that.
 */
function stepBehaviour(step: FlowStepId) {
  const behaviour = FlowStepBehaviourById[step];
  if (!behaviour) throw new Error(`The step "${step}" has no behaviour`);
  return behaviour as FlowStepBehaviour<unknown, FlowStepEntry>;
}

/** Asks a member that may be missing, and may wait. */
function* ask<Args extends unknown[], Result>(member: ((...args: Args) => Result) | undefined, ...args: Args) {
  // A missing member gives undefined, not false. Callers rely on the difference: shouldStart stops
  // a flow only with an explicit false.
  return member && (yield* call(member, ...args));
}

/** Whatever a step fetches to be shown turns the loader on and leaves it to the driver. */
const stopPreparing = () => dispatch(loadersSlice.actions.stopLoading(prepareFlowStepLoader));

/**
 * Three ways out: a running flow returns at once, a run that has gone returns without closing
 * anything, and a refusal or failure goes on to the event and closeFlow. The finally block turns
 * the loader off in all three.
 */
export function* startFlow({ payload: params }: PayloadAction<FlowStartParams>) {
  const { flow, sessionId, loader, isUserInitiated } = params;
  const start = () => (loader ? underLoader(loader, () => begin(params)) : begin(params));
  let error: unknown;
  try {
    if (yield* call(start)) return;
  } catch (thrown) {
    if (thrown instanceof FlowHasGone) return;
    error = thrown;
    logException(error, { team: 'shared', data: { flow } });
    if (isUserInitiated) handleError(error);
  } finally {
    stopPreparing();
  }
  // The error is undefined when begin merely answered false, and also when the customer hadn't
  // asked for the flow, so listeners can't take a missing error for success.
  appArch.emit('flowInitError', { error: isUserInitiated ? error : undefined });
  closeFlow(generateUniqueFlowId(flow, sessionId));
}

/** Says whether the flow runs. */
function* begin(params: FlowStartParams) {
  const { flow, sessionId, firstStep } = params;
  const definition = getFlowDefinition(flow);
  if (!definition) throw new Error(`The flow "${flow}" isn't registered`);
  const loaded = yield* call(definition.load);
  // Loading takes time, and the layer may have been closed meanwhile. Without this check, the
  // state would be opened for a flow that is no longer on display.
  if (!isFlowOnDisplay(generateUniqueFlowId(flow, sessionId))) throw new FlowHasGone();
  // Both tables must be filled before the first goTo or hook, as behaviourOf and stepBehaviour
  // throw on a missing entry.
  FlowBehaviours[flow] = loaded.behaviour;
  Object.assign(FlowStepBehaviourById, loaded.steps);

  // These three steer the start alone and are kept out of the stored state; all else that was
  // given becomes part of it.
  const { loader: _loader, firstStep: _first, isUserInitiated: _asked, ...given } = params;
  const state = {
    shouldHideNavigationHeader: false,
    ...given,
    graphPath: [],
    visitedSteps: {},
    stepsToBackfill: [],
  } as OpenFlowState;
  // Opened before shouldStart is asked, so that the reads by session id that follow find this run.
  yield* put(actions.opened(state));
  const { behaviour } = loaded;
  if ((yield* ask(behaviour.shouldStart, state)) === false) return false;
  behaviour.willStart?.();
  const saved = getSavedProgress(flow);
  // A flow without canUseStoredState never resumes, and neither does a saved state with an empty
  // path.
  const canResume = saved && saved.graphPath.length > 0 && behaviour.canUseStoredState?.(read(sessionId), saved);
  // A revision that returns nothing leaves the saved state as it is.
  const kept = canResume ? ((yield* ask(behaviour.reviseStoredState, saved)) ?? saved) : undefined;
  if (kept) {
    const { graphPath, visitedSteps, customFlowSaveableData } = kept;
    // Only the path, the visited steps and the saveable data come from storage. The rest, the
    // session id among it, stays that of the present run; otherwise the next read would look for
    // the wrong one.
    yield* put(actions.opened({ ...read(sessionId), graphPath, visitedSteps, customFlowSaveableData } as OpenFlowState));
  }
  // A resumed path already has its step on top, so goTo is skipped. A revision may have emptied
  // the path, and then the flow begins at its first step.
  if (!kept?.graphPath.length) yield* goTo(firstStep, sessionId);
  yield* ask(behaviour.onStarted, read(sessionId));
  // The path is still empty if the first step had no entry or the steps completed themselves
  // without reaching one to show. startFlow then closes the flow.
  return read(sessionId).graphPath.length > 0;
}

/** Shows the step, or completes it and those after it that need nothing from the customer. */
function* goTo(step: FlowStepId, sessionId: string) {
  let next: FlowStepId | undefined = step;
  // Each round handles one step. If A can complete by itself and leads to B, which needs an
  // answer, the first round completes A and the second pushes B; A isn't pushed here.
  while (next) {
    const behaviour = stepBehaviour(next);
    const entry: FlowStepEntry | void = yield* call(behaviour.prepareData, read(sessionId));
    read(sessionId);
    // No entry means that the step can't be shown. stepStayed tells those who wait for a push,
    // such as the trimming workflows, that none will come.
    if (!entry) return yield* put(actions.stepStayed());
    const isUnseen = yield* ask(behaviour.canCompleteWithoutUserInput, entry, read(sessionId));
    if (!isUnseen) {
      read(sessionId);
      // Pushed before saving and before onWillAppear, so both work with a state read after the
      // push.
      yield* put(actions.pushStep(entry));
      // Whoever comes back finds the question at which they stopped.
      if (behaviourOf(read(sessionId)).savesEachStep) saveProgress(read(sessionId));
      yield* ask(behaviour.onWillAppear, read(sessionId), entry.input);
      return;
    }
    // Kept before completion, since complete moves on to the next step and the entry is at hand
    // here. onBackfillRequested later puts such entries into the path.
    if (behaviour.shouldBackfillNavigationStackAfterAutoComplete?.()) yield* put(actions.keepStepToBackfill(entry));
    next = yield* complete(entry, sessionId);
  }
}

/** The step that follows, if one does. */
function* complete(entry: FlowStepEntry, sessionId: string) {
  const { step } = entry;
  const behaviour = stepBehaviour(step);
  // Taken before the output is stored, so the completion hooks can compare the state before and
  // after.
  const before = read(sessionId);
  const result = yield* call(behaviour.getOutputFromInputAndState, entry);
  read(sessionId);
  // Without a result the step isn't completed: no output is stored, no hook runs, and undefined
  // keeps the callers from going on.
  if (!result) {
    yield* put(actions.stepStayed());
    return undefined;
  }
  // Stored ahead of the hooks, each of which gets a freshly read state.
  yield* put(actions.setStepOutput({ step, output: result.output }));
  const { onStepCompleted, onLastStepCompleted, endsWithoutNextStep, savesEachStep } = behaviourOf(before);
  yield* ask(behaviour.onDidComplete, read(sessionId), before);
  behaviour.onDidCompleteLogging?.(read(sessionId), before);
  yield* ask(onStepCompleted, read(sessionId), entry);
  if (savesEachStep) saveProgress(read(sessionId));

  // Read again after the hooks, as they may have changed the state, lastStep included.
  const state = read(sessionId);
  if (step === state.lastStep) {
    // A flow with its own onLastStepCompleted takes over the ending, and completeFlow isn't put
    // here.
    if (onLastStepCompleted) yield* call(onLastStepCompleted, state);
    else yield* put(actions.completeFlow(state.flow));
    return undefined;
  }
  const next = (yield* ask(behaviour.getNextStep, state)) ?? {};
  read(sessionId);
  // The first entry with a true value wins, in the order of the object: { a: false, b: true, c:
  // true } leads to b. An empty object or all false gives no next step.
  const [nextStep] = Object.entries(next).find(([, isNext]) => isNext) ?? [];
  if (!nextStep && endsWithoutNextStep) yield* put(actions.completeFlow(state.flow));
  return nextStep as FlowStepId | undefined;
}

/** Steps send applications and payments: none is completed twice at a time in one run. */
const completing = new Set<string>();
/**
 * The session id is part of the key, so a completion still running for a closed run doesn't block
 * the same step in a new one.
 */
const getCompletionId = (state: OpenFlowState | undefined, step: FlowStepId) => `${state?.sessionId} ${step}`;

/** The answer leads on from the step, so the customer can't leave it meanwhile, except with the whole flow. */
export const getIsCompleting = (step: FlowStepId): boolean => completing.has(getCompletionId(getReduxState(selectOpenFlow), step));

export function* onStepCompleted({ payload: step }: PayloadAction<FlowStepId>) {
  const state = getReduxState(selectOpenFlow);
  const id = getCompletionId(state, step);
  // Stands before the try: a second press must not reach the finally block, which would release
  // the id held by the first.
  if (completing.has(id)) return;
  completing.add(id);
  try {
    if (!state) throw new Error('[onStepCompleted] Expected state.flows.flow to be defined');
    const top = state.graphPath.at(-1);
    // Only the step on top of the path may be completed; an answer for one further back is
    // refused.
    if (top?.step !== step) throw new Error('[onStepCompleted] Expected action.payload to be === lastStepInGraphPath.step');
    const visited = state.visitedSteps[step];
    if (visited?.state === undefined) throw new Error('[onStepCompleted] Expected completedStepState to be defined');
    // The input is the one with which the step was pushed; the state is what has been filled in
    // since.
    const entry = { step, input: top.input, state: visited.state };
    const next = yield* underLoader(prepareFlowStepLoader, () => complete(entry, state.sessionId));
    // complete has stored the output by now. If the next step fails to prepare, the catch reports
    // it and the customer stays where they are, with the output kept.
    if (next) yield* underLoader(prepareFlowStepLoader, () => goTo(next, state.sessionId));
  } catch (error) {
    if (error instanceof FlowHasGone) return;
    // What waits for the next step must not take a later one for it.
    yield* put(actions.stepStayed());
    // Nothing is thrown when the customer declined, or was told already.
    if (error !== undefined) handleError(error);
  } finally {
    // Released on every way out of the try, also when the run has gone; otherwise the step would
    // stay locked for the rest of the session.
    completing.delete(id);
    stopPreparing();
  }
}

export function* onInsertRequested({ payload: { beforeIndex, step } }: PayloadAction<{ beforeIndex: number; step: FlowStepId }>) {
  const state = getReduxState(selectOpenFlow);
  // A step that is in the path already isn't inserted a second time.
  if (!state || state.graphPath.some((entry) => entry.step === step)) return;
  try {
    const stepData = yield* call(stepBehaviour(step).prepareData, state);
    // Preparing may have waited, and the index that was asked for belongs to this run.
    read(state.sessionId);
    // Whoever asked for it hears of it in every case.
    yield* put(stepData ? actions.insertStepBeforeIndex({ beforeIndex, stepData }) : actions.stepStayed());
  } catch (error) {
    if (error instanceof FlowHasGone) return;
    yield* put(actions.stepStayed());
    if (error !== undefined) handleError(error);
  } finally {
    stopPreparing();
  }
}

export function* onStepPopped() {
  const state = getReduxState(selectOpenFlow);
  if (!state) return;
  // There is no step left to return to, so going back becomes a request to close.
  if (state.hasGoneBackFromFirstStep) return yield* put(actions.close(undefined));
  const top = state.graphPath.at(-1);
  // An entry marked as having appeared isn't announced again when the customer comes back to it.
  if (!top || top.didAppear) return;
  yield* ask(stepBehaviour(top.step).onWillAppear, state, top.input);
  yield* put(actions.setStepDidAppear(top.step));
}

export function* onBackfillRequested() {
  const state = getReduxState(selectOpenFlow);
  if (!state) return;
  // Each entry goes before the same index, so the last is inserted first to keep the order. With
  // path [S, T] and [A, B] kept, the index is 1: B gives [S, B, T], then A gives [S, A, B, T].
  for (const stepData of state.stepsToBackfill.toReversed()) {
    yield* put(actions.insertStepBeforeIndex({ beforeIndex: state.graphPath.length - 1, stepData }));
  }
  yield* put(actions.resetStepsToBackfill());
}

function* closeLayer(state: OpenFlowState) {
  closeFlow(generateUniqueFlowId(state.flow, state.sessionId));
  // The condition is checked again after each reset, and the wait ends only when this run is no
  // longer the open one. If it has gone already, nothing is waited for.
  while (getReduxState(selectOpenFlow)?.sessionId === state.sessionId) yield* take(actions.resetState);
}

export function* onCloseRequested({ payload }: PayloadAction<unknown>) {
  const atRequest = getReduxState(selectOpenFlow);
  if (!atRequest) return;
  const behaviour = behaviourOf(atRequest);
  const hasOutput = Object.values(atRequest.visitedSteps).some((visited) => visited?.state !== undefined && visited.output !== undefined);
  // The behaviour decides, and may take its time, for instance to ask the customer. It learns
  // whether any visited step has both a state and an output.
  const decision = yield* call(behaviour.shouldClose, atRequest, hasOutput, payload);
  const state = getReduxState(selectOpenFlow);
  // Covers a flow that closed meanwhile and a new run of the same flow: a late decision must not
  // close another session.
  if (state?.sessionId !== atRequest.sessionId || decision === 'dont-close') return;
  // Saves the state as it is after the decision, not as it was at the request.
  if (decision === 'close-and-save') saveProgress(state);
  if (decision === 'close-and-clear-storage') clearProgress(state.flow);
  yield* ask(behaviour.onWillClose, state, { isForced: false });

  const top = atRequest.graphPath.at(-1);
  // With an empty path there is no step to look up, and the empty object leaves both members
  // undefined.
  const { onDidCloseLogging, getOutputFromInputAndState } = top ? stepBehaviour(top.step) : {};
  if (top && onDidCloseLogging && getOutputFromInputAndState) {
    const entry = { step: top.step, input: top.input, state: atRequest.visitedSteps[top.step]?.state };
    const result = yield* call(getOutputFromInputAndState, entry);
    onDidCloseLogging(result?.output, atRequest, state);
  }
  yield* put(loadersSlice.actions.stopLoading(prepareFlowStepLoader));
  yield* closeLayer(state);
  // Gets the state held from before, since the store no longer has this run.
  yield* ask(behaviour.onDidClose, state);
}

export function* onFlowCompleted({ payload: flow }: PayloadAction<FlowId>) {
  const state = getReduxState(selectOpenFlow);
  // A completion that names another flow than the open one is ignored, as is one that comes when
  // none is open.
  if (state?.flow !== flow) return;
  const behaviour = behaviourOf(state);
  yield* ask(behaviour.onWillClose, state, { isForced: false });
  // A finished flow must not be offered for resuming. This comes after onWillClose, so the hook
  // can still find the saved progress.
  clearProgress(flow);
  yield* closeLayer(state);
  yield* ask(behaviour.onDidClose, state);
  yield* put(loadersSlice.actions.stopLoading(prepareFlowStepLoader));
}

export function* onForcedClose() {
  const state = getReduxState(selectOpenFlow);
  if (!state) return;
  // Looked up without behaviourOf, which would throw: a forced close goes through even without a
  // behaviour. shouldClose isn't asked, and saved progress is left alone.
  const behaviour = FlowBehaviours[state.flow];
  yield* ask(behaviour?.onWillClose, state, { isForced: true });
  yield* closeLayer(state);
  yield* ask(behaviour?.onDidClose, state);
}
