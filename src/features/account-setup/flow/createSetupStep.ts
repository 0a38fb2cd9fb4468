/*
 * Gives steps of the table a behaviour that the flow can run: defaults first, then whatever the
 * step brings itself. On completion the step is logged with the flow's common properties; to move
 * on, the state is read afresh, turned into facts and put to the table.
 */
import { AmplitudeLogger, type EventProperties } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { getAnalyticsFlowMode, getFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { readSetupFacts } from '../answers/setupFacts';
import { type SetupStepName, accountSetupSteps } from './accountSetupSteps';

/** What every event of the flow carries. */
export const getFlowEventProperties = (state: OpenFlowState): EventProperties => ({
  flowSessionId: state.sessionId,
  sourceUI: state.sourceUI,
  flowMode: getAnalyticsFlowMode(state),
  flowStepNumber: state.graphPath.length,
});

export function logSetupStep(name: SetupStepName, state: OpenFlowState, properties: EventProperties = {}): void {
  const step = accountSetupSteps.toStepId(name);
  // The caller's properties come last and so win over the common ones.
  AmplitudeLogger.logEvent(step, { ...getFlowEventProperties(state), flowStepId: extractFlowStepIdFromStep(step), ...properties });
}

/** The way on as the table has it, from where the flow stands now. */
export async function getNextSetupStep(name: SetupStepName): Promise<Partial<Record<string, boolean>> | undefined> {
  const state = getReduxState(getFlow);
  // Closed meanwhile.
  if (state.flow !== 'account-setup') return undefined;
  const next = accountSetupSteps.getNext(name, await readSetupFacts(state));
  // An outcome has no next name and gives undefined; otherwise the result holds one step id, set
  // to true.
  return next && { [accountSetupSteps.toStepId(next)]: true };
}

/** A step of the table with what it does itself; what follows it the table says. */
export function createSetupStep(name: SetupStepName, own: Partial<FlowStepBehaviour>): FlowStepBehaviour {
  const step = accountSetupSteps.toStepId(name);
  return {
    screenHeaderTitle: '',
    prepareData: () => ({ step, input: {}, state: {} }),
    // Runs only when the flow moves on, so it sees the answers given by then.
    getNextStep: () => getNextSetupStep(name),
    getOutputFromInputAndState: () => ({ step }),
    onDidCompleteLogging(after, before) {
      // Editing is judged by the state before completion: only an earlier visit can have completed
      // the step there.
      logSetupStep(name, after, { isEditingStep: before.visitedSteps[step]?.isCompleted === true });
    },
    ...own,
  };
}
