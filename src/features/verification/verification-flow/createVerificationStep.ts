import { type EventProperties, AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { getAnalyticsFlowMode, getFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { readVerificationFacts } from './verificationFacts';
import { type VerificationStepName, verificationSteps } from './verificationSteps';

export function logVerificationStep(
  name: VerificationStepName,
  state: OpenFlowState,
  properties: EventProperties = {},
  event?: string,
): void {
  const step = verificationSteps.toStepId(name);
  AmplitudeLogger.logEvent(event ?? step, {
    sourceUI: state.sourceUI,
    flowStepId: extractFlowStepIdFromStep(step),
    flowMode: getAnalyticsFlowMode(state),
    flowSessionId: state.sessionId,
    flowStepNumber: state.graphPath.length,
    ...properties,
  });
}

/** A step of the table with what it does itself; what follows it the table says. */
export function createVerificationStep(name: VerificationStepName, own: Partial<FlowStepBehaviour>): FlowStepBehaviour {
  const step = verificationSteps.toStepId(name);
  return {
    screenHeaderTitle: '',
    noProgressBar: true,
    prepareData: () => ({ step, input: {}, state: {} }),
    getNextStep() {
      const state = getReduxState(getFlow);
      const next = state.flow && verificationSteps.getNext(name, readVerificationFacts(state));
      return next ? { [verificationSteps.toStepId(next)]: true } : undefined;
    },
    getOutputFromInputAndState: () => ({ step }),
    ...own,
  };
}
