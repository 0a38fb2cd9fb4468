/*
 * Holds the state of the one open flow, or an empty object while there is none. Reducers built
 * from `nothing` leave the state alone and exist for their actions, which workflows answer; the
 * others write the path, the visited steps or the flow's own data, and `stepCompleted` and
 * `popStep` serve both ends. `graphPath` is the ordered way back, while `visitedSteps` keeps state
 * and output by step, so a step can leave the path and keep its answers. A run begins with
 * `opened` and ends with `resetState`; `readRun` tells code that has waited whether its run is
 * still there.
 */
import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { AccountSetupPhase } from '@/core/schemas/accountSetup';
import type { InformationFlyoutParams } from '@/core/ui/components/generalFlyouts';
import type { FlowId, FlowStepId } from './flowDefinitions';
import type { FlowDataById, FlowStartParams, FlowState, FlowStepEntry, OpenFlowState } from './flowState';

type StepsChange = { steps: readonly FlowStepId[]; preserveStateAndOutput: boolean };

/** Nothing changes while no flow is open. */
const whileOpen =
  <Payload = void>(change: (state: OpenFlowState, payload: Payload) => void) =>
  (state: FlowState, { payload }: PayloadAction<Payload>) => {
    // A setter dispatched after `resetState` finds no `flow` and is dropped, so a late answer
    // can't leave stray fields in the empty state. The check also narrows `state` for `change`.
    if (state.flow) change(state, payload);
  };

/**
 * Returning nothing keeps the same state object, so selectors see no change. The type argument
 * still gives the action creator its payload type.
 */
const nothing = <Payload = void>(_state: FlowState, _action: PayloadAction<Payload>) => {};

/**
 * The entry's state only seeds a step that holds none: if the step already has `{ a: 1 }`, a
 * second visit with `{ a: 0 }` leaves `{ a: 1 }`.
 */
function visit({ visitedSteps }: OpenFlowState, { step, state }: FlowStepEntry): void {
  const visited = (visitedSteps[step] ??= {});
  visited.state ??= state;
}

function removeSteps(state: OpenFlowState, isRemoved: (step: FlowStepId) => boolean): void {
  // The index of the first step that stays equals the number removed in front of it, so this must
  // run before the filter. From A, B, C, D without A, B and D it is 2: D lay ahead and isn't
  // counted. When no step stays it is -1 and the count is left as it was.
  const kept = state.graphPath.findIndex(({ step }) => !isRemoved(step));
  if (kept > 0) state.stepsLeftBehind = (state.stepsLeftBehind ?? 0) + kept;
  state.graphPath = state.graphPath.filter(({ step }) => !isRemoved(step));
}

/**
 * Resolves to `never` for a flow whose data has no `external` part.
 */
type External<Id extends FlowId> = FlowDataById[Id]['data'] extends { external: infer Data } ? Data : never;

/** Writes a field of what the flow has fetched. */
const setExternal = <Id extends 'account-setup' | 'identity-verification', Name extends keyof External<Id>>(
  flow: readonly Id[],
  name: Name,
) =>
  whileOpen<External<Id>[Name]>((state, value) => {
    // The casts are sound only because of the `includes` check: with another flow open the value
    // is dropped. `countries` is written for either of two flows, which is why a list is taken.
    if (flow.includes(state.flow as Id)) (state.customFlowData as { external: External<Id> }).external[name] = value;
  });

const inAccountSetup = <Payload = void>(change: (state: OpenFlowState<'account-setup'>, payload: Payload) => void) =>
  whileOpen<Payload>((state, payload) => {
    if (state.flow === 'account-setup') change(state, payload);
  });

/** The one flow that is open: where the customer is in it, and what they have filled in. The driver writes most of it. */
export const flowsSlice = createSlice({
  name: 'flows',
  initialState: {} as FlowState,
  reducers: {
    requestStart: nothing<FlowStartParams>,
    stepCompleted: whileOpen<FlowStepId>((state) => void (state.isHeldUp = false)),
    requestInsertStepBeforeIndexIfNotExists: nothing<{ beforeIndex: number; step: FlowStepId }>,
    backfillSteps: nothing<void>,
    /** What is given goes to the flow's `shouldClose`. */
    close: nothing<unknown>,
    forceClose: nothing<void>,
    completeFlow: nothing<FlowId>,
    openExtraInfoLink: nothing<{ type: 'information'; params: InformationFlyoutParams }>,
    accountSetupRetryCFDTest: nothing<void>,
    accountSetupRetryFinancialDetailsPhase: nothing<void>,
    accountSetupUpdateInformation: nothing<void>,
    accountSetupMarkEducationalVideoWatched: nothing<string>,

    /** The driver's: a run begins, anew or with what was saved. */
    opened: (_state, { payload }: PayloadAction<OpenFlowState>): FlowState => payload,
    /** A step wasn't completed after all, so none follows it. */
    stepStayed: whileOpen<void>((state) => void (state.isHeldUp = true)),
    // A fresh object takes every field of the run with it, so the next one inherits nothing.
    resetState: (): FlowState => ({}),

    pushStep: whileOpen<FlowStepEntry>((state, entry) => {
      // A step already on the path keeps its place and its first `input`. `visit` runs either way.
      if (!state.graphPath.some(({ step }) => step === entry.step)) state.graphPath.push({ ...entry, didAppear: true });
      visit(state, entry);
    }),
    /** From the only step there is no way back: the driver closes the flow. */
    popStep: whileOpen<void>((state) => {
      // Written on every call, so a later successful step back clears it. With two steps it
      // becomes false and one is popped; with one it becomes true and the path stays, so going
      // back never empties the path.
      state.hasGoneBackFromFirstStep = state.graphPath.length <= 1;
      if (!state.hasGoneBackFromFirstStep) state.graphPath.pop();
    }),
    insertStepBeforeIndex: whileOpen<{ beforeIndex: number; stepData: FlowStepEntry }>((state, { beforeIndex, stepData }) => {
      // A path of three takes indexes 0 to 2. Adding at the end is left to `pushStep`, and a
      // negative index would make `splice` count from the end.
      if (beforeIndex < 0 || beforeIndex >= state.graphPath.length) return;
      // The new step lies beneath a later one, so it hasn't been seen yet; `setStepDidAppear`
      // marks it once it has.
      state.graphPath.splice(beforeIndex, 0, { ...stepData, didAppear: false });
      visit(state, stepData);
    }),
    deleteSteps: whileOpen<StepsChange>((state, { steps, preserveStateAndOutput }) => {
      removeSteps(state, (step) => steps.includes(step));
      // Goes by the names given, so it also clears steps that are no longer on the path.
      if (!preserveStateAndOutput) for (const step of steps) delete state.visitedSteps[step];
    }),
    deleteAllStepsExcept: whileOpen<StepsChange>((state, { steps, preserveStateAndOutput }) => {
      // Taken before `removeSteps`, since afterwards the path no longer tells which steps went.
      const removed = state.graphPath.filter(({ step }) => !steps.includes(step));
      removeSteps(state, (step) => !steps.includes(step));
      // What is no longer on the way back was kept on purpose.
      if (!preserveStateAndOutput) for (const { step } of removed) delete state.visitedSteps[step];
    }),
    setStepDidAppear: whileOpen<FlowStepId>((state, step) => {
      const entry = state.graphPath.find((other) => other.step === step);
      // A step that has left the path in the meantime is passed over.
      if (entry) entry.didAppear = true;
    }),
    setStepState: whileOpen<{ step: FlowStepId; state: object }>(({ visitedSteps }, { step, state }) => {
      const visited = (visitedSteps[step] ??= {});
      // The merge is shallow: `{ a: 1, b: 2 }` with `{ b: 3 }` becomes `{ a: 1, b: 3 }`, but a
      // nested object is replaced whole. A step without state starts from nothing.
      visited.state = { ...(visited.state as object | undefined), ...state };
    }),
    setStepOutput: whileOpen<{ step: FlowStepId; output: unknown }>(({ visitedSteps }, { step, output }) => {
      // Unlike state, output is replaced and not merged; the state beside it stays.
      Object.assign((visitedSteps[step] ??= {}), { output, isCompleted: true });
    }),
    setLastStep: whileOpen<FlowStepId>((state, step) => void (state.lastStep = step)),
    setShouldHideNavigationHeader: whileOpen<boolean>((state, isHidden) => void (state.shouldHideNavigationHeader = isHidden)),
    keepStepToBackfill: whileOpen<FlowStepEntry>((state, entry) => {
      // Who went back and on again has passed it twice.
      state.stepsToBackfill = [...state.stepsToBackfill.filter(({ step }) => step !== entry.step), entry];
    }),
    resetStepsToBackfill: whileOpen<void>((state) => void (state.stepsToBackfill = [])),

    updateCustomerActivationState: whileOpen<FlowDataById['identity-verification']['data']['activationState']>((state, value) => {
      if (state.flow === 'identity-verification') state.customFlowData.activationState = value;
    }),
    setIdConfigs: setExternal(['identity-verification'], 'idConfigs'),
    setPoaConfigs: setExternal(['identity-verification'], 'poaConfigs'),
    accountSetupSetCountries: setExternal(['account-setup', 'identity-verification'], 'countries'),
    accountSetupSetAppropriatenessData: setExternal(['account-setup'], 'appropriatenessData'),
    accountSetupSetCoolingOffReason: setExternal(['account-setup'], 'coolingOffReason'),
    accountSetupSetCoolOffVideoConfigurations: setExternal(['account-setup'], 'coolingOffVideoConfigurations'),
    accountSetupSetForeignNationalitiesByCountryCode: setExternal(['account-setup'], 'foreignNationalitiesByCountryCode'),
    accountSetupSetCddRecheckDetails: setExternal(['account-setup'], 'cddRecheckDetails'),
    accountSetupSetCfdCoolingOffDeadline: inAccountSetup<string | null>(({ customFlowData: { external } }, deadline) => {
      external.coolingOffDeadline = deadline;
      // Without a deadline the reason and the videos are cleared with it. A new deadline leaves
      // both as they are.
      if (deadline === null) Object.assign(external, { coolingOffReason: null, coolingOffVideoConfigurations: null });
    }),
    accountSetupClearExternalStatePart: inAccountSetup<keyof External<'account-setup'>>(({ customFlowData }, name) => {
      // The key itself goes, unlike the nulls written when the deadline is cleared.
      delete customFlowData.external[name];
    }),
    accountSetupSetCfdQuestionPool: inAccountSetup<readonly string[] | undefined>(({ customFlowSaveableData }, pool) => {
      // The state gets an array of its own. An empty pool stays an empty array, and `undefined`
      // removes the pool.
      customFlowSaveableData.cfdQuestionPool = pool && [...pool];
    }),
    accountSetupSetDidFailQuestionnaire: inAccountSetup<boolean>(({ customFlowSaveableData }, didFail) => {
      customFlowSaveableData.didFailQuestionnaire = didFail;
    }),
    accountSetupSetRiskWarningMessage: inAccountSetup<string | undefined>(({ customFlowSaveableData }, message) => {
      customFlowSaveableData.riskWarningMessage = message;
    }),
    /** Where a resumed run begins. */
    accountSetupSetCurrentPhase: inAccountSetup<AccountSetupPhase>(({ customFlowSaveableData }, currentPhase) => {
      // Other mode parameters survive, but the sub-phase is emptied, so one set under the previous
      // phase isn't carried into the new one.
      customFlowSaveableData.modeParams = { ...customFlowSaveableData.modeParams, currentPhase, currentSubPhase: undefined };
    }),
  },
});

type StoreState = { flows: FlowState };

export const getFlow = (state: StoreState): FlowState => state.flows;
/** The open flow, for those who draw in it. */
export const selectOpenFlow = ({ flows }: StoreState): OpenFlowState | undefined => (flows.flow ? flows : undefined);

/** The flow was closed while one of its steps was waited for: nobody is told. */
export class FlowHasGone extends Error {}

/** The state after a wait: of this run, or nobody's business any more. */
export function readRun(flows: FlowState, sessionId: string): OpenFlowState {
  // An open flow isn't proof enough: the first may have closed and another opened during the wait,
  // and only the session id tells them apart.
  if (!flows.flow || flows.sessionId !== sessionId) throw new FlowHasGone();
  return flows;
}

/** Narrows the state of a flow to that of one. Its behaviour calls it first, with its own name as context. */
export function assertIsFlow<Id extends FlowId>(state: FlowState, flow: Id, context?: string): asserts state is OpenFlowState<Id> {
  // The two failures differ in class, so a caller can pass over a flow that has closed and still
  // hear of a wrong one.
  if (!state.flow) throw new FlowHasGone(`${context ?? flow}: no flow is open`);
  if (state.flow !== flow) throw new Error(`${context ? `${context} ` : ''}Expected the flow "${flow}", and "${state.flow}" is open`);
}

export const getAndAssertFlowState =
  <Id extends FlowId>(flow: Id) =>
  ({ flows }: StoreState): OpenFlowState<Id> => {
    assertIsFlow(flows, flow);
    return flows;
  };

/** What a step's screen merges into what the step holds. */
export const setStepStateCreator =
  <State extends object>(step: FlowStepId) =>
  (state: Partial<State>) =>
    flowsSlice.actions.setStepState({ step, state });

/** As the events of a flow carry it. */
export function getAnalyticsFlowMode(state: OpenFlowState): string {
  // The mode lives in a different place in each of these two flows; any other flow reports its own
  // name.
  if (state.flow === 'share-lending') return state.customFlowData.mode;
  return state.flow === 'account-setup' ? state.customFlowSaveableData.mode : state.flow;
}

/** @public */
export function getFromOutputOrThrow<Value>(
  visitedSteps: OpenFlowState['visitedSteps'],
  step: FlowStepId,
  key: string,
  context = '',
): Value {
  const output = visitedSteps[step]?.output as Record<string, Value> | undefined;
  if (!output) throw new Error(`${context} "${step}" has no output to read "${key}" from`.trim());
  // Only a missing output throws. A key the output lacks comes back as `undefined` in spite of the
  // type, so the caller must know the key is there.
  return output[key] as Value;
}
