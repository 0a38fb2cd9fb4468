import type { ComponentType } from 'react';
import type { FlowId, FlowStepId } from './flowDefinitions';
import type { FlowStepEntry, OpenFlowState } from './flowState';

/** A member that may wait: a plain function, an async one, or a generator with the steps of a workflow. */
// A caller narrows the state with `assertIsFlow`.
export type MayWait<Args extends unknown[], Result> = (...args: Args) => Result | Promise<Result> | Generator<unknown, Result, never>;

/** What becomes of a flow that the customer wants to close, and of what they filled in. */
export type CloseDecision = 'close' | 'close-and-save' | 'close-and-clear-storage' | 'dont-close';

/** How a flow as a whole behaves. The driver asks these in the order in which they stand here. */
export type FlowBehaviour = {
  shouldStart?: MayWait<[state: OpenFlowState], boolean>;
  /** Whether to go on where the customer stopped; without it the flow is never resumed. */
  canUseStoredState?: (state: OpenFlowState, saved: OpenFlowState) => boolean;
  /** Takes out of what was saved that no longer holds. Without a step left, the flow begins anew, with the answers that stay. */
  reviseStoredState?: MayWait<[saved: OpenFlowState], OpenFlowState>;
  willStart?: () => void;
  onStarted?: MayWait<[state: OpenFlowState], void>;
  /** `hasOutput`: the customer has completed something. `payload` came with the request to close. */
  shouldClose: MayWait<[state: OpenFlowState, hasOutput: boolean, payload: unknown], CloseDecision>;
  /** `isForced` when nobody asked the customer: a session that ended, a link that was followed. */
  onWillClose?: MayWait<[state: OpenFlowState, info: { isForced: boolean }], void>;
  onStepCompleted?: MayWait<[state: OpenFlowState, completed: FlowStepEntry], void>;
  /** Without it the flow is completed. */
  onLastStepCompleted?: MayWait<[state: OpenFlowState], void>;
  onDidClose?: MayWait<[state: OpenFlowState], void>;
  /** Completes the flow when a step names none that follows it. */
  endsWithoutNextStep?: boolean;
  /** Keeps what was filled in after every step: the phone may end the app while the customer fetches a document. */
  savesEachStep?: boolean;
};

export type FlowStepScreenProps<Input = unknown> = { route: { name: FlowStepId; params: Input } };

/** Written for the input and the state of one step; the driver takes each as one for any. */
export type FlowStepBehaviour<Input = never, Entry = never> = {
  /** A text's key, or a text made of the step; "" for none. */
  screenHeaderTitle: string | ((entry: FlowStepEntry) => string);
  noProgressBar?: true;
  /** None for a step that is never shown. */
  screenComponent?: ComponentType<FlowStepScreenProps<never>>;
  /** The step that follows is the one that is true; nothing when none does by itself. */
  getNextStep?: MayWait<[state: OpenFlowState], Partial<Record<FlowStepId, boolean>> | void>;
  /** What the step starts with; nothing when it can't be shown. */
  prepareData: MayWait<[state: OpenFlowState], FlowStepEntry | void>;
  /** Whether to complete it right after its preparation, without showing it. */
  canCompleteWithoutUserInput?: MayWait<[entry: FlowStepEntry, state: OpenFlowState], boolean>;
  /** Whether the way back leads through it all the same. */
  shouldBackfillNavigationStackAfterAutoComplete?: () => boolean;
  /** When it comes on screen for the first time. */
  onWillAppear?: MayWait<[state: OpenFlowState, input: Input], void>;
  /** May send data. Returning nothing keeps the customer on the step. */
  getOutputFromInputAndState: MayWait<[entry: Entry], { step: FlowStepId; output?: unknown } | void>;
  onDidComplete?: MayWait<[after: OpenFlowState, before: OpenFlowState], void>;
  onDidCompleteLogging?: (after: OpenFlowState, before: OpenFlowState) => void;
  /** For the step on which the flow is closed. Only where working out the output sends nothing. */
  onDidCloseLogging?: (output: unknown, atRequest: OpenFlowState, atClose: OpenFlowState) => void;
};

export type FlowStepBehaviours = Readonly<Partial<Record<FlowStepId, FlowStepBehaviour>>>;

/** Of the flows that have started in this run of the app. */
export const FlowBehaviours: Partial<Record<FlowId, FlowBehaviour>> = {};
export const FlowStepBehaviourById: Partial<Record<FlowStepId, FlowStepBehaviour>> = {};
